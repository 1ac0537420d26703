using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Contests;

/// <summary>
/// The ladder of masters, the easiest at the bottom. A fight against a master costs nothing and can be repeated. The first victory over
/// each brings a gift.
/// </summary>
public sealed partial class Rank
{
    /// <summary>The list opens so that this many masters above the next opponent are in view.</summary>
    private const int MastersAhead = 3;

    [Part("Right/mingwang/ScrollView")] private readonly Rows _ladder = null!;

    private void ShowLadder()
    {
        var beaten = Game.GetUser().Mingwangceng;
        var place = 0;
        _ladder.Show(Tables.data_BiwuNpc.Values, (RankLine line, DataBiwuNpc row) =>
        {
            var here = place++;
            var master = Tables.data_npc.GetValueOrDefault(row.GetData(DataBiwuNpc.DataHeader.npcid));
            var fame = Tables.data_fame.GetValueOrDefault(row.GetData(DataBiwuNpc.DataHeader.shili))?.GetData(DataFame.DataHeader.NAME) ?? "";
            line.Show(Tables.data_BiwuNpc.Count - here, master?.GetInt(DataNPC.DataHeader.ICON) ?? 0, NameOf(master), fame,
                beaten.ElementAtOrDefault(here) >= 1, PriceBag.Of(row.GetData(DataBiwuNpc.DataHeader.REWARD), Tables).Item.FirstOrDefault());
            line.SetClick(() => Challenge.Begin(this, () =>
                Game.Ask($"是否与{NameOf(master)}一决高下？\n对面是{fame}，你是{Game.Title}。", "确认", "取消", () => Game.BeginMaster(row.GetInt(DataBiwuNpc.DataHeader.npcid), here))));
        });
        var next = Enumerable.Range(0, _ladder.Count).FirstOrDefault(here => beaten.ElementAtOrDefault(here) < 1);
        var list = _ladder.Element.Get<ScrollList>();
        list.Position = Vector2.Zero;
        list.ScrollTo(_ladder[Math.Min(next + MastersAhead, _ladder.Count - 1)]);
    }
}
