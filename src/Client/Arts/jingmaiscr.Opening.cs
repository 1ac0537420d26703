/*
 * Carries the player from one acupoint to the next and over a full layer into the following one.
 * Each redraw passes through ShowNext, which remembers the next point and picks the panel that
 * fits. The buttons wired in WakeOpening then act on that point or look the layer step up again,
 * and both paths end in SendUpData, which asks the server. Nothing is opened locally here.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>Opens the next point, or the next layer when all points of one are open.</summary>
public sealed partial class jingmaiscr
{
    [Part("about/next")] private readonly Element _next = null!;
    [Part("about/next/point")] private readonly Text _nextName = null!;
    [Part("about/next/cost")] private readonly Text _cost = null!;
    [Part("about/next/Enter")] private readonly Button _enter = null!;
    [Part("about/tupojingmai")] private readonly Element _breakthrough = null!;
    [Part("about/tupojingmai/tubiaoiocn")] private readonly Price _price = null!;
    [Part("about/tupojingmai/hint")] private readonly Text _shortage = null!;
    [Part("about/tupojingmai/Enter1")] private readonly Button _breakThrough = null!;
    [Part("about/maxtips")] private readonly Element _highest = null!;

    /// <summary>
    /// The point that ShowNext drew last, or null while the shown meridian has none left in this
    /// layer.
    /// </summary>
    private DataJingmai? _point;

    private static float TrueQi => Game.GetUser().Attributes.Of(BpAttributeName.Zhenqizhi);

    /// <param name="cost">The true qi that the point costs.</param>
    /// <param name="point">The acupoint's id.</param>
    /// <param name="meridian">The meridian's id.</param>
    public void EnterBtnOclick(int cost, string point, string meridian)
    {
        // Having exactly the cost is enough: 4 true qi pay for a point that costs 4. This test
        // comes before the one for another begun meridian, so a player who fails both hears only
        // about true qi.
        if (TrueQi < cost)
        {
            Game.Tips.Show("真气不足,请耐心等待回复或使用丹药！");
            if (JudgeIsOpenChoosePage())
                OpenChoosePage();
        }
        else if (Game.Meridians.Begun(except: meridian) is { } begun)
            Game.Tips.Show($"请先打通{Tables.GetDatajingmaitype(begun.Id)?.GetData(DataJingmaiType.DataHeader.NAME)}的全部穴位！");
        else
            SendUpData(point, meridian, false, _enter);
    }

    private void WakeOpening()
    {
        // The point and nowID are read at the click, not here, so one binding serves whichever
        // meridian is shown. The button lies inside the panel that ShowNext activates only when
        // there is a point.
        _enter.SetClick(() => EnterBtnOclick(_point!.GetInt(DataJingmai.DataHeader.COST), _point.GetData(DataJingmai.DataHeader.SERIAL), nowID));
        _breakThrough.SetClick(TupoJingmai);
    }

    private void ShowNext(DataJingmai? next, int layer, int highest)
    {
        _point = next;
        // A step is looked up only when the layer has no point left and a higher layer exists. At
        // layer 2 of 3 with no next point the breakthrough panel can appear; at layer 3 of 3 the
        // highest panel does.
        var step = next is null && layer < highest ? Game.Meridians.StepFrom(nowID, layer) : null;
        _next.Active = next is not null;
        _breakthrough.Active = step is not null;
        _highest.Active = next is null && layer >= highest;
        if (next is not null)
        {
            var cost = next.GetInt(DataJingmai.DataHeader.COST);
            _nextName.Value = $"{next.GetData(DataJingmai.DataHeader.NAME)}　{GainOf(next)}";
            _cost.Value = TrueQi < cost ? $"需要  <color=red>真气{cost}</color>" : $"需要  真气{cost}";
        }

        if (step is not null)
        {
            _price.Show(step.GetData(DataJingmaiTupo.DataHeader.COST));
            _shortage.Value = Shortage.Of(step.GetData(DataJingmaiTupo.DataHeader.COST)) ?? "";
        }
    }

    private void TupoJingmai()
    {
        // The layer is read afresh, so the step follows the progress at the moment of the click.
        if (Game.Meridians.StepFrom(nowID, Game.Meridians.ReachOf(nowID).Layer) is not { } step)
            return;
        if (Game.Spending.CanPay(step.GetData(DataJingmaiTupo.DataHeader.COST)))
            SendUpData(step.GetData(DataJingmaiTupo.DataHeader.SERIAL), nowID, true, _breakThrough);
        else
            Game.Tips.Show("物品数量不足！");
    }

    /// <summary>
    /// The id is an acupoint's or a breakthrough step's, and opensLayer tells the server which.
    /// </summary>
    private void SendUpData(string id, string meridian, bool opensLayer, Button by) =>
        Link.Ask(this, new C2GS { JmtpChangeAttr = new() { Id = int.Parse(id), TypeId = int.Parse(meridian), IsTupo = opensLayer } }, by: by);
}
