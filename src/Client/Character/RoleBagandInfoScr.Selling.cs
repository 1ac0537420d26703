using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Msg.Bag;

namespace Mofeng.Client.Character;

/// <summary>Sells things, and takes equipment apart for its materials.</summary>
public sealed partial class RoleBagandInfoScr
{
    private const string StrengthIsLost = "，强化的工夫不退。";

    /// <summary>More names than these would make the question hard to read.</summary>
    private const int MostNames = 3;

    [Part("fenjie")] private readonly Dismantling _dismantling = null!;

    /// <summary>
    /// Asks the player before a single thing is sold. If he had several, he has just chosen a number, and that was question enough.
    /// </summary>
    private void ThrowItem(long index, int num)
    {
        if (Game.GetBagData($"{index}") is not { } thing)
            return;
        if (thing.Type == BpItemType.Equipment)
            Ask("是否出售物品？", thing, () => Sell(new RewardItem { Onlyid = index, NumBag = 1 }, itematt.Sell));
        else if (thing.NumBag == 1)
            Ask("是否出售物品？", thing, () => Sell(new RewardItem { Id = thing.Id, NumBag = 1 }, itemPre.Sell));
        else
            Sell(new RewardItem { Id = thing.Id, NumBag = num }, itemPre.Sell);
    }

    private void Fenjieone(long index)
    {
        if (Game.GetBagData($"{index}") is not { } piece || Tables.GetDataEquipment($"{piece.Id}") is not { } row)
            return;
        Ask("是否分解物品？", piece, () =>
        {
            if (Tables.GetDataItemBag(row.GetData(DataEquipment.DataHeader.fenjie)) is not null)
                TakeApart(new DecomposeEquipment { OnlyId = index }, itematt.TakeApart);
        });
    }

    private void OnekeyToFenjie()
    {
        if (!_dismantling.Pieces.Any())
        {
            Game.Tips.Show("没有可分解的装备！");
            return;
        }

        var what = new DecomposeEquipment { Quality = { _dismantling.Chosen } };
        Game.AskForGood("是否分解所有选择的物品？" + TellStrengthened() + TellBetter(), () =>
        {
            TakeApart(what, _takeApart);
            _dismantling.Element.Active = false;
        });
    }

    private string TellStrengthened()
    {
        string[] names = [.. _dismantling.Pieces.Where(static piece => piece.StrengthenCount > 0).Select(static piece => piece.FullName())];
        return names.Length == 0 ? "" : $"\n其中{string.Join('、', names.Take(MostNames))}{(names.Length > MostNames ? $"等{names.Length}件" : "")}{StrengthIsLost}";
    }

    /// <summary>Counts the pieces that outdo what the hero wears, also those that he can only wear later, and names the best of them.</summary>
    private string TellBetter()
    {
        var better = _dismantling.Pieces.Where(Game.Gear.OutdoesWorn).OrderByDescending(static piece => piece.EquipScore).ToList();
        string[] names = [.. better.Select(static piece => piece.FullName()).Distinct()];
        return names.Length == 0 ? "" : $"\n有{better.Count}件比身上穿的还好：\n{string.Join('、', names.Take(MostNames))}{(names.Length > MostNames ? "等" : "")}。";
    }

    private void Sell(RewardItem thing, Button by) => Link.Ask(this, new C2GS { SellItem = new sellItem { Item = { thing } } }, by: by);

    private void TakeApart(DecomposeEquipment what, Button by) => Link.Ask(this, new C2GS { DecomposeEquipment = what }, by: by);

    /// <summary>Asks the player before a thing is gone. The question names it, and says what would be lost with it.</summary>
    private void Ask(string question, BpBagData thing, Action yes) => Game.AskForGood($"{question}\n{thing.FullName()}{LossOf(thing)}", () =>
    {
        HideCards();
        yes();
    }, HideCards);

    private static string LossOf(BpBagData thing)
    {
        if (thing.Type != BpItemType.Equipment)
            return Game.Consumables.IsUnread(thing) ? "，还没读过。" : "";
        var better = Game.Gear.OutdoesWorn(thing) ? "，比身上穿的还好" : "";
        return thing.StrengthenCount > 0 ? better + StrengthIsLost : better.Length > 0 ? better + "。" : "";
    }
}
