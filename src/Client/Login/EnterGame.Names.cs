using Mofeng.Rules.Sums;

namespace Mofeng.Client.Login;

/// <summary>Proposes names for a new hero.</summary>
public sealed partial class EnterGame
{
    private const string OneCharacter =
        "赵钱孙李周吴郑王冯陈卫蒋沈韩杨朱秦许何吕张孔曹严华金魏陶姜谢邹柏水云苏潘范彭鲁韦马苗凤花方俞任袁柳史唐雷贺罗安乐于齐康余元顾孟平黄和" +
        "萧尹姚汪米贝明成宋庞舒项祝董梁杜蓝路江郭林徐高夏田胡凌万卢莫应丁洪左石吉程陆荣松井段富巴山车全秋仲伊宫宁仇甘刘景龙叶幸印白卓乔苍双" +
        "申桂牛连艾向古易居文广东冷辛简空曾沙关楚法岳伯哈爱阳";

    private const string manname =
        "世主仓任众信修俊伟刚创前剑守宽宾宗宣实峻崇川帅才承昌玮琛琮瑜生石磊示祥竣绪轼轩子杰天乐东锋旭骏骄诚赐慕端征坚建强彦昂健凯柴木林森朴寒" +
        "函高鹰备密封山峰彪旁明胜汉涵汗浩涛清澎瀚沧虚豪迈合部阔雄霆震韩风马亮仑利力卓哲展弛彰德志忠思振昊朗段泰滕炎选玄勇贤谊金鑫辉墨欧有友闻问";

    private const string womanname =
        "倩佳亿仪寒宜好姗姿娇娟嫣婕婧娴婉娜妍妙婷玟环珊珠玲瑛琼瑶瑾瑞珍琦玫琪琳琬瑗琰薇珂芬芳芯花茜荷莲莉莹芝萍燕苹荣蕊芮蓝莎菀菁苑芸芊茗菲蓉" +
        "英蓓蕾颖蔓曼水淼滟滢淑洁清波渺漩汇冰冷霜雪霞霖香馥秋秀露飘筠柔竹凝晓欢枫巧美静惠翠雅红春岚兰羽素云华丽囡彩彤怜晴月明晶昭星可青灵慧盈眉" +
        "艳凡凤风叶黛怡情林梦越悦希宁欣容丹颜影韵音银纯纹思丝纤爽舒伊依园文心火炎烟然冉平宛玉雨";

    private static readonly string[] familyname =
    [
        .. OneCharacter.Select(character => character.ToString()),
        "司马", "上官", "欧阳", "夏侯", "诸葛", "闻人", "东方", "尉迟", "公孙", "轩辕", "长孙", "慕容", "司徒", "司空", "端木", "百里", "西门", "南宫",
    ];

    /// <summary>Words that no name may contain. The server checks names with the same list.</summary>
    private static string nameku => Assets.GetText("banned.txt") ?? "";

    /// <summary>Draws names until one contains no forbidden word: the server must not refuse a name that the game has proposed.</summary>
    private string RandomName()
    {
        var given = sex == Sex.Man ? manname : womanname;
        string name;
        do
            name = familyname[ro.Next(familyname.Length)] + string.Concat(ro.GetItems(given.AsSpan(), ro.Next(1, 3)));
        while (RoleName.Refusal(name, nameku) is not null);
        return name;
    }
}
