using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>How far the meridians have come, and what can be done about them now.</summary>
public sealed partial class StGame
{
    private Dictionary<string, List<DataJingmai>> Acupoints => field ??= GetJingmaiData();

    /// <summary>True qi that has no room left is lost, and there is something to spend it on.</summary>
    public bool IsTrueQiWasted => IsTrueQiFull && Tables.data_jingmaiType.Keys.Any(CanGoOn);

    /// <summary>How far a meridian has come; one that the role does not know yet stands at its beginning.</summary>
    public (int Layer, int Open) ReachOf(string meridian) =>
        bp_user.Jingmai.LastOrDefault(one => one.Id == meridian) is { } known ? (known.Jingmaichong, known.Jingmaici) : (1, 0);

    /// <summary>The points of the layer that a meridian has reached, in the order in which they open.</summary>
    public List<DataJingmai> PointsOf(string meridian) =>
        Acupoints.GetValueOrDefault(meridian)?.FindAll(point => point.GetInt(DataJingmai.DataHeader.RANK) == ReachOf(meridian).Layer) ?? [];

    /// <summary>Null when all points of the layer are open.</summary>
    public DataJingmai? NextPointOf(string meridian) => PointsOf(meridian).ElementAtOrDefault(ReachOf(meridian).Open);

    /// <summary>A meridian of which only some points are open. No point of another can be opened before the rest of them.</summary>
    public BpJingmai? BegunMeridian(string except = "") =>
        bp_user.Jingmai.FirstOrDefault(one => one.Id != except && one.Jingmaici > 0 && one.Jingmaici < PointsOf(one.Id).Count);

    /// <summary>What leads on from a layer. Of several rows for one layer the last one counts.</summary>
    public DataJingmaiTupo? StepFrom(string meridian, int layer) => Tables.data_jingmaitupo.Values.LastOrDefault(row =>
        row.GetData(DataJingmaiTupo.DataHeader.type) == meridian && row.GetInt(DataJingmaiTupo.DataHeader.RANK) == layer
        && row.GetData(DataJingmaiTupo.DataHeader.COST).Length > 0);

    /// <summary>Whether the next point, or the next layer, can be opened and paid for now.</summary>
    public bool CanGoOn(string meridian)
    {
        if (NextPointOf(meridian) is { } next)
            return bp_user.Attributes.Of(BpAttributeName.Zhenqizhi) >= next.GetInt(DataJingmai.DataHeader.COST) && BegunMeridian(except: meridian) is null;
        var layer = ReachOf(meridian).Layer;
        return layer < Tables.GetDatajingmaitype(meridian)?.GetInt(DataJingmaiType.DataHeader.maxtupo) &&
            StepFrom(meridian, layer) is { } step && JudgeItembagxiaohao(step.GetData(DataJingmaiTupo.DataHeader.COST));
    }
}
