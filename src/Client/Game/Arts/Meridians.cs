using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Attr;
using Msg.Shop;

namespace Mofeng.Client.Game;

/// <summary>How far the meridians have come, and what can be done about them now.</summary>
public sealed class Meridians : GamePart
{
    /// <summary>任脉 and 督脉: fists, and the weapons that most heroes carry.</summary>
    private const string Renmai = "108", Dumai = "107";

    private Routine? _filling;

    private static BpUser Hero => Game.GetUser();

    private Dictionary<string, List<DataJingmai>> Acupoints => field ??= Game.GetJingmaiData();

    /// <summary>True qi that has no room left is lost, and there is something to spend it on.</summary>
    public bool IsTrueQiWasted => IsTrueQiFull && Tables.data_jingmaiType.Keys.Any(CanGoOn);

    /// <summary>The first layer of 任脉 is open, where whoever wants to hit harder begins.</summary>
    public bool HasBegunWell => ReachOf(Renmai).Layer > 1 || NextPointOf(Renmai) is null;

    /// <summary>What the guide and the page after a defeat lead to: the first of these with which the hero can go on.</summary>
    public IReadOnlyList<string> Advised => HasBegunWell ? [Renmai, Dumai] : [Renmai];

    /// <summary>How far a meridian has come; one that the role does not know yet stands at its beginning.</summary>
    public (int Layer, int Open) ReachOf(string meridian) =>
        Hero.Jingmai.LastOrDefault(one => one.Id == meridian) is { } known ? (known.Jingmaichong, known.Jingmaici) : (1, 0);

    /// <summary>The points of the layer that a meridian has reached, in the order in which they open.</summary>
    public List<DataJingmai> PointsOf(string meridian) =>
        Acupoints.GetValueOrDefault(meridian)?.FindAll(point => point.GetInt(DataJingmai.DataHeader.RANK) == ReachOf(meridian).Layer) ?? [];

    /// <summary>Null when all points of the layer are open.</summary>
    public DataJingmai? NextPointOf(string meridian) => PointsOf(meridian).ElementAtOrDefault(ReachOf(meridian).Open);

    /// <summary>A meridian of which only some points are open. No point of another can be opened before the rest of them.</summary>
    public BpJingmai? Begun(string except = "") =>
        Hero.Jingmai.FirstOrDefault(one => one.Id != except && one.Jingmaici > 0 && one.Jingmaici < PointsOf(one.Id).Count);

    /// <summary>What leads on from a layer. Of several rows for one layer the last one counts.</summary>
    public DataJingmaiTupo? StepFrom(string meridian, int layer) => Tables.data_jingmaitupo.Values.LastOrDefault(row =>
        row.GetData(DataJingmaiTupo.DataHeader.type) == meridian && row.GetInt(DataJingmaiTupo.DataHeader.RANK) == layer
        && row.GetData(DataJingmaiTupo.DataHeader.COST).Length > 0);

    /// <summary>Whether the next point, or the next layer, can be opened and paid for now.</summary>
    public bool CanGoOn(string meridian)
    {
        if (NextPointOf(meridian) is { } next)
            return Hero.Attributes.Of(BpAttributeName.Zhenqizhi) >= next.GetInt(DataJingmai.DataHeader.COST) && Begun(except: meridian) is null;
        var layer = ReachOf(meridian).Layer;
        return layer < Tables.GetDatajingmaitype(meridian)?.GetInt(DataJingmaiType.DataHeader.maxtupo) &&
            StepFrom(meridian, layer) is { } step && Game.JudgeItembagxiaohao(step.GetData(DataJingmaiTupo.DataHeader.COST));
    }

    /// <summary>The pool grows by whole points, its room by parts of one.</summary>
    public bool IsTrueQiFull => Hero.Attributes.Of(BpAttributeName.Zhenqizhi) >= (int)Hero.Attributes.Of(BpAttributeName.Zhengqi);

    /// <summary>The pool fills while nobody looks, and the server alone counts it.</summary>
    public void AskForTrueQi() => Link.Send(new C2GS { QueryZhenQiZhi = new() });

    /// <summary>Carries the pool on between two words of the server. It never runs over.</summary>
    public void RecoverTrueQi(int points)
    {
        float held = Hero.Attributes.Of(BpAttributeName.Zhenqizhi), most = Hero.Attributes.Of(BpAttributeName.Zhengqi);
        if (held < most)
            SetTrueQi(Math.Min(held + points, most));
    }

    /// <summary>An opened acupoint, whose gain is left to the game to reckon, or a meridian's next layer.</summary>
    public bool Apply(JMTPChangeAttrRet change)
    {
        if (!Game.IsGranted(change.Result, change.Reason))
            return false;
        if (change.IsTupo)
            BeginLayer(change);
        else
            OpenPoint(change);
        Game.ShowAnew(Stale.Arts);
        return true;
    }

    public bool Apply(QueryZhenQiZhiRet pool)
    {
        if (!Game.IsGranted(pool.Result, pool.Reason))
            return false;
        SetTrueQi(pool.ZhenQiZhi);
        _filling?.Stop();
        if (pool.NextTimeRest > 0)
            _filling = StartRoutine(AwaitFullPool(pool.NextTimeRest));
        return true;
    }

    public bool Apply(BuyZhenQiRet refill)
    {
        if (!Game.IsGranted(refill.Result, refill.Reason))
            return false;
        Hero.Gold = refill.Gold;
        SetTrueQi(refill.Zhenqi);
        Game.RefreshMoney();
        return true;
    }

    internal void StopFilling() => _filling?.Stop();

    internal void SetTrueQi(float amount)
    {
        var wasFull = IsTrueQiFull;
        var missing = amount - Hero.Attributes.Of(BpAttributeName.Zhenqizhi);
        Hero.Attributes.Apply([new() { Field = (int)BpAttributeName.Zhenqizhi, Value = missing }]);
        if (IsTrueQiFull != wasFull)
            Game.ShowAnew(Stale.Arts);
    }

    private void OpenPoint(JMTPChangeAttrRet change)
    {
        SetTrueQi(Hero.Attributes.Of(BpAttributeName.Zhenqizhi) - change.ReduceZhenqi);
        if (Tables.GetDatajingmai(KeyOf(change.Id)) is not { } point)
            return;
        foreach (var meridian in Hero.Jingmai.Where(one => one.Id == point.GetData(DataJingmai.DataHeader.TYPE)))
            meridian.Jingmaici++;
        if (Meridian.AcupointGain(point, Hero.Attributes, Tables) is { } gain)
        {
            Hero.Attributes.Apply([gain]);
            Game.ShowTips($"<color=#00ff00ff>{Game.AttributeText(gain.Field, gain.Value)}</color>");
        }

        Game.RefreshTitlename();
    }

    private void BeginLayer(JMTPChangeAttrRet change)
    {
        if (change.ReduceItem is { } price)
            Game.Give(price.Item);
        if (change.JingMai is { } reached && Hero.Jingmai.FirstOrDefault(one => one.Id == reached.Id) is { } meridian)
            (meridian.Jingmaichong, meridian.Jingmaici) = (reached.Jingmaichong, 0);
        Game.ShowTips("突破成功！");
    }

    /// <summary>Asks again instead of filling it: some of it may have been spent meanwhile.</summary>
    private IEnumerator AwaitFullPool(int seconds)
    {
        yield return Wait.RealSeconds(seconds + 1);
        AskForTrueQi();
    }
}
