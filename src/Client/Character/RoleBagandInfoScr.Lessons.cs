using Mofeng.Client.Game;
using Mofeng.Client.Net;

namespace Mofeng.Client.Character;

/// <summary>Two lessons: the hero puts on his first weapon and the coat that came with it, and he reads his first manual.</summary>
public sealed partial class RoleBagandInfoScr
{
    private const int NothingToWear = 26;

    /// <summary>The lesson has put the weapon on, and the server has not answered yet.</summary>
    private bool _isArming;

    private bool _hasBegun;

    /// <summary>
    /// Called whenever the page shows something new. If the player has sold or used the thing of a lesson meanwhile, the lesson is skipped.
    /// </summary>
    private void BeginLesson()
    {
        if (Lesson.Value == Lesson.AtNewGear && !Lesson.Holds(Lesson.FirstWeapon))
            Lesson.Value = NothingToWear;
        if (Lesson.Value == Lesson.AtManual && !Lesson.Holds(Lesson.FirstManual))
            Lesson.Value = Lesson.ManualIsRead;
        if (_isArming && !Lesson.Holds(Lesson.FirstWeapon))
            ShowWhatIsBetter();
        if (_hasBegun || !Lesson.LeadsThroughBag)
            return;
        _hasBegun = true;
        if (Lesson.Value == Lesson.AtNewGear)
            ChooseBagyindao();
        else
            ChooseBagyindao_2();
    }

    private void ChooseBagyindao() => Lesson.Point(26, _sides.Element.Find("bag"), "点击[背包]，看看村长送了我们哪些新东西。", () =>
    {
        BagOnclick();
        StartItemyindao();
    }, at: (459, 156));

    private void StartItemyindao() => Lesson.Point(27, _tabs.Element.Find("equip"), "选择[装备]栏，可以看到新获得的装备。", () =>
    {
        FillBagData(EquipmentTab);
        Choosechaidaoyindao();
    }, at: (459, 125));

    private void Choosechaidaoyindao()
    {
        if (chaidao is not { } cell)
            return;
        var weapon = Game.Bag.Find(int.Parse(Lesson.FirstWeapon))?.Onlyid ?? 0;
        Lesson.Point(28, cell, "点击[柴刀]，能看到详细的信息。", () =>
        {
            bagEquipOnclick(weapon);
            Lesson.Point(29, itematt.Wear.Element, "快穿上试试吧！", () =>
            {
                WearEquip(weapon);
                Stage.KeepPicture(static () => Lesson.IsPointing, StNetworkController.FramesForAnswer); // else the page would flash up in full light meanwhile
                _isArming = true;
            }, at: (-200, -110));
        }, at: (-241, 125));
    }

    /// <summary>The village head has given a coat as well. A player who knows the green arrow finds all later pieces by himself.</summary>
    private void ShowWhatIsBetter()
    {
        _isArming = false;
        if (Game.GetBagData().Values.FirstOrDefault(static thing => thing.Type == BpItemType.Equipment && Game.Gear.IsBetter(thing)) is not { } piece
            || !_cellOf.TryGetValue(piece.Id, out var cell))
            return;
        var key = piece.Onlyid;
        Lesson.Point(null, cell, $"有绿箭头的，比身上的好。\n[{piece.Name}]也穿上吧！", () =>
        {
            bagEquipOnclick(key);
            Lesson.Point(null, itematt.Wear.Element, "穿上它，挨打也少疼些。", () => WearEquip(key), at: (-200, -110));
        }, at: (-241, 125));
    }

    private void ChooseBagyindao_2() => Lesson.Point(42, _sides.Element.Find("bag"), "点击[背包]", () =>
    {
        BagOnclick();
        StartSkillyindao();
    }, at: (459, 156));

    private void StartSkillyindao() => Lesson.Point(43, _tabs.Element.Find("skill"), "在[武学]分类中，可以看到获得的武功秘籍。", () =>
    {
        FillBagData(ManualTab);
        ChooseTunayindao();
    }, at: (459, 125));

    private void ChooseTunayindao()
    {
        if (tunafa is not { } cell)
            return;
        Lesson.Point(44, cell, "就是这本，点击看看这是什么武学。", () =>
        {
            bagitemOnclick(FirstManual);
            ChooseXuexi();
        }, at: (-260, 37));
    }

    private void ChooseXuexi() => Lesson.Point(45, itemPre.Use.Element, "[使用]后便能学会这门功夫啦。", () =>
    {
        UseItem(FirstManual, 1);
        ReturnWorldMap();
    }, at: (387, 125));

    private void ReturnWorldMap() => Lesson.Point(Lesson.ManualIsRead, _title.Element.Find("return"), "点击[返回]", quitBtnOnclick, at: (-470, 351), isWayOut: true);
}
