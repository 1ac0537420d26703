using System.Collections;
using Mofeng.Engine.Core;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Attr;
using Msg.Shop;

namespace Mofeng.Client.Game;

/// <summary>The hero's meridians: how many points are open, and what he can open next.</summary>
public sealed class Meridians : Room
{
    /// <summary>任脉 makes fists stronger, 督脉 the weapons that most heroes carry.</summary>
    private const string Renmai = "108", Dumai = "107";

    private Routine? _filling;

    private Dictionary<string, List<DataJingmai>> Acupoints => field ??= Game.GetJingmaiData();

    /// <summary>True qi is full, so what still comes is lost, though the hero could spend it on a point now.</summary>
    public bool IsTrueQiWasted => IsTrueQiFull && Tables.data_jingmaiType.Keys.Any(CanGoOn);

    /// <summary>The first layer of 任脉 is open. A hero who wants to hit harder begins there.</summary>
    public bool HasBegunWell => ReachOf(Renmai).Layer > 1 || NextPointOf(Renmai) is null;

    /// <summary>
    /// The meridians that the guide and the page after a defeat recommend. The first of them with which the hero can go on is shown.
    /// </summary>
    public IReadOnlyList<string> Advised => HasBegunWell ? [Renmai, Dumai] : [Renmai];

    /// <summary>
    /// The layer that a meridian has reached, and how many of its points are open. A meridian that the role has no entry for is at its beginning.
    /// </summary>
    public (int Layer, int Open) ReachOf(string meridian) =>
        Hero.Jingmai.LastOrDefault(one => one.Id == meridian) is { } known ? (known.Jingmaichong, known.Jingmaici) : (1, 0);

    /// <summary>The points of the layer that a meridian has reached, in the order in which they open.</summary>
    public List<DataJingmai> PointsOf(string meridian) =>
        Acupoints.GetValueOrDefault(meridian)?.FindAll(point => point.GetInt(DataJingmai.DataHeader.RANK) == ReachOf(meridian).Layer) ?? [];

    /// <summary>The next point to open; null when all points of the layer are open.</summary>
    public DataJingmai? NextPointOf(string meridian) => PointsOf(meridian).ElementAtOrDefault(ReachOf(meridian).Open);

    /// <summary>A meridian of which only some points are open. The hero has to open the others before any point of another meridian.</summary>
    public BpJingmai? Begun(string except = "") =>
        Hero.Jingmai.FirstOrDefault(one => one.Id != except && one.Jingmaici > 0 && one.Jingmaici < PointsOf(one.Id).Count);

    /// <summary>
    /// The step that leads from one layer of a meridian to the next, with its price. If several rows of the table fit, the last one counts.
    /// </summary>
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
            StepFrom(meridian, layer) is { } step && Game.Spending.CanPay(step.GetData(DataJingmaiTupo.DataHeader.COST));
    }

    /// <summary>
    /// Whether the hero has all the true qi that he can have. It grows by whole points, so a fraction of a point in his limit never fills
    /// and is ignored.
    /// </summary>
    public bool IsTrueQiFull => Hero.Attributes.Of(BpAttributeName.Zhenqizhi) >= (int)Hero.Attributes.Of(BpAttributeName.Zhengqi);

    /// <summary>True qi also grows while the game is closed, and only the server counts that.</summary>
    public void AskForTrueQi() => Link.Send(new C2GS { QueryZhenQiZhi = new() });

    /// <summary>Lets true qi grow between two messages of the server, up to the hero's limit.</summary>
    public void RecoverTrueQi(int points)
    {
        float held = Hero.Attributes.Of(BpAttributeName.Zhenqizhi), most = Hero.Attributes.Of(BpAttributeName.Zhengqi);
        if (held < most)
            SetTrueQi(Math.Min(held + points, most));
    }

    /// <summary>
    /// The server has opened a point of a meridian, or has begun the next layer. What a point adds to the attributes is not in the answer:
    /// the game works it out by itself.
    /// </summary>
    public bool Apply(JMTPChangeAttrRet change)
    {
        if (!IsGranted(change.Result, change.Reason))
            return false;
        if (change.IsTupo)
            BeginLayer(change);
        else
            OpenPoint(change);
        ShowAnew(Stale.Arts);
        return true;
    }

    public bool Apply(QueryZhenQiZhiRet pool)
    {
        if (!IsGranted(pool.Result, pool.Reason))
            return false;
        SetTrueQi(pool.ZhenQiZhi);
        _filling?.Stop();
        if (pool.NextTimeRest > 0)
            _filling = StartRoutine(AwaitFullPool(pool.NextTimeRest));
        return true;
    }

    public bool Apply(BuyZhenQiRet refill)
    {
        if (!IsGranted(refill.Result, refill.Reason))
            return false;
        Hero.Gold = refill.Gold;
        SetTrueQi(refill.Zhenqi);
        ShowAnew(Stale.Money);
        return true;
    }

    internal override void Clear() => StopFilling();

    internal void StopFilling()
    {
        _filling?.Stop();
        _filling = null;
    }

    internal void SetTrueQi(float amount)
    {
        var wasFull = IsTrueQiFull;
        var missing = amount - Hero.Attributes.Of(BpAttributeName.Zhenqizhi);
        Hero.Attributes.Apply([new() { Field = (int)BpAttributeName.Zhenqizhi, Value = missing }]);
        if (IsTrueQiFull != wasFull)
            ShowAnew(Stale.Arts);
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
            Tell($"<color=#00ff00ff>{Game.AttributeText(gain.Field, gain.Value)}</color>");
        }

        ShowAnew(Stale.Title);
    }

    private void BeginLayer(JMTPChangeAttrRet change)
    {
        if (change.ReduceItem is { } price)
            Game.Bag.Remove(price.Item);
        if (change.JingMai is { } reached && Hero.Jingmai.FirstOrDefault(one => one.Id == reached.Id) is { } meridian)
            (meridian.Jingmaichong, meridian.Jingmaici) = (reached.Jingmaichong, 0);
        Tell("突破成功！");
    }

    /// <summary>When the time has passed, asks the server instead of filling the pool: the hero may have spent some of it meanwhile.</summary>
    private IEnumerator AwaitFullPool(int seconds)
    {
        yield return Wait.RealSeconds(seconds + 1);
        AskForTrueQi();
    }
}
