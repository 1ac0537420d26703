using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Game;

public sealed class HintLinesTests
{
    [Theory]
    [InlineData("点击[学习]，让彪子传授武功。", "点击[学习]，让彪子传授武功。")] // fits into one line
    [InlineData("辛掌门送了你一本武功秘籍，快去[角色]中看看。", "辛掌门送了你一本武功秘籍，\n快去[角色]中看看。")]
    [InlineData("哎呀，村长生气了。点击[村长头像]，快去找他吧！", "哎呀，村长生气了。\n点击[村长头像]，快去找他吧！")]
    [InlineData("太好了，村长同意出村啦！点击[角色]，去穿上新装备吧。", "太好了，村长同意出村啦！\n点击[角色]，去穿上新装备吧。")]
    [InlineData("学到的武学还需要勤加练习才能发挥更大的威力，点击[练功]。", "学到的武学还需要勤加练习才能发挥更大的威\n力，点击[练功]。")] // the only pause comes too late for a break
    [InlineData("点击[地图名称]，打开小地图\n查看目标位置", "点击[地图名称]，打开小地图\n查看目标位置")] // has a break of its own already
    public void Long_words_break_where_a_reader_pauses(string words, string lines) => Assert.Equal(Coloured(lines), HintLines.Of(Coloured(words)));

    private static string Coloured(string words) => words.Replace("[", "<color=red>").Replace("]", "</color>");
}
