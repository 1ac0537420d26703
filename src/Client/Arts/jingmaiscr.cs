using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>
/// The twenty meridians. Their points are opened one after the other with true qi, and a full layer leads on to the next.
/// This file shows them; how they are opened and where true qi comes from stand in files of their own.
/// </summary>
public sealed partial class jingmaiscr : GamePart, IPageAbout<IReadOnlyList<string>>, IMessageObserver
{
    private const int Help = 8;

    /// <summary>The ids of the regular meridians begin with 2, those of the extraordinary ones with 1.</summary>
    private static readonly char[] Groups = ['2', '1'];

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("left/tabs")] private readonly Tabs _groups = null!;
    [Part("left/list")] private readonly Rows _list = null!;
    [Part("right")] private readonly Element rightpage = null!;
    [Part("about/name")] private readonly Text _name = null!;
    [Part("about/chong")] private readonly Text _layer = null!;
    [Part("about/tips")] private readonly Text _description = null!;
    [Part("about/helpbtn")] private readonly Button _details = null!;
    [Part("about/help")] private readonly Button _help = null!;
    [Part("xiangqing")] private readonly Element xiangqingpage = null!;
    [Part("xiangqing/rows")] private readonly Rows _gains = null!;

    private string nowID = "";

    /// <summary>The meridians that would help most, if advice after a fight has opened this page. One of them is shown first.</summary>
    private IReadOnlyList<string> _wishes = [];

    public void Init(IReadOnlyList<string> about) => _wishes = about;

    /// <summary>Shows a meridian.</summary>
    public void BtnlistOnclick(string id)
    {
        nowID = id;
        Show();
    }

    public bool Read(GS2C message)
    {
        if (message.Field == GS2C.ServerDateFieldNumber)
            GetZhenqi(); // after a lost link, or when the computer has slept: true qi has grown meanwhile
        if (!Link.IsFor(this))
            return false;
        if (message.QueryZhenQiZhiRet is { Result: ResultType.Success } pool)
            BeginCountdown(pool.NextTimeRest);
        else if (message.QueryZhenQiZhiRet is null)
            GetZhenqi(); // any other answer means that true qi has changed
        return true;
    }

    protected override void Wake()
    {
        _title.SetBackAction(Element.Destroy);
        _groups.Changed += group => BtnlistOnclick(Game.Meridians.Begun()?.Id is { } begun && begun[0] == Groups[group] ? begun : Best(Meridians(group).Select(IdOf)));
        _details.SetClick(() => xiangqingpage.Active = true);
        xiangqingpage.Get<Shortcut>().Action = () => xiangqingpage.Active = false;
        _help.SetClick(static () => Game.ShowShuoming(Help, true));
        WakePool();
        WakeOpening();
    }

    protected override void FirstFrame()
    {
        OpenWhereHeGoesOn();
        GetZhenqi();
        BeginLesson();
    }

    protected override void EachFrame()
    {
        if (Stage.Pointer.JustPressed && Stage.Pointer.LastPressed?.IsBelow(xiangqingpage) != true)
            xiangqingpage.Active = false;
    }

    protected override void Listen(bool listens)
    {
        Hook.Set(ref Game.ArtsMoved, Show, listens);
        Hook.Set(ref Game.RoleBagRefresh, Show, listens);
    }

    /// <summary>
    /// Shows the meridian that the hero has begun: until all its points are open he can open no others. If he has begun none, the best one
    /// is shown.
    /// </summary>
    private void OpenWhereHeGoesOn()
    {
        var meridian = Game.Meridians.Begun()?.Id ?? Best(_wishes.Count > 0 ? _wishes : Groups.Index().SelectMany(static group => Meridians(group.Index)).Select(IdOf));
        _groups.Chosen = Math.Max(0, Array.IndexOf(Groups, meridian[0]));
        BtnlistOnclick(meridian);
    }

    /// <summary>The first meridian that the hero can go on with now, or else the first that only waits for true qi.</summary>
    private static string Best(IEnumerable<string> meridians)
    {
        string[] ids = [.. meridians];
        return Array.Find(ids, Game.Meridians.CanGoOn) ?? Array.Find(ids, static id => Game.Meridians.NextPointOf(id) is not null) ?? ids[0];
    }

    private static string IdOf(DataJingmaiType meridian) => meridian.GetData(DataJingmaiType.DataHeader.SERIAL);

    private static IEnumerable<DataJingmaiType> Meridians(int group) =>
        Tables.data_jingmaiType.Values.Where(row => row.GetData(DataJingmaiType.DataHeader.SERIAL)[0] == Groups[group]);

    private void Show()
    {
        if (Tables.GetDatajingmaitype(nowID) is not { } row)
            return;
        var (layer, open) = Game.Meridians.ReachOf(nowID);
        _list.Show(Meridians(_groups.Chosen), FillRow);
        _name.Value = row.GetData(DataJingmaiType.DataHeader.NAME);
        _layer.Value = LayerText(layer);
        _description.Value = row.GetData(DataJingmaiType.DataHeader.desc);

        var points = Game.Meridians.PointsOf(nowID);
        var next = points.ElementAtOrDefault(open);
        foreach (var body in rightpage.Children)
            body.Active = body.Name == nowID;
        rightpage.TryFind(nowID)?.Get<MeridianBody>().Show(open, next is null ? null : GainOf(next), place => Tell(points.ElementAtOrDefault(place)));
        ShowPool();
        ShowNext(next, layer, row.GetInt(DataJingmaiType.DataHeader.maxtupo));
        ShowGains(points.Take(open));
    }

    private void FillRow(Element row, DataJingmaiType meridian)
    {
        var id = meridian.GetData(DataJingmaiType.DataHeader.SERIAL);
        row.Find<Text>("name").Value = meridian.GetData(DataJingmaiType.DataHeader.NAME);
        var (layer, open) = Game.Meridians.ReachOf(id);
        var points = Game.Meridians.PointsOf(id).Count;
        row.Find<Text>("layer").Value = LayerText(layer)[1..] + (open >= points ? " <color=jade>满</color>" : open > 0 ? $" <color=cinnabar>{open}/{points}</color>" : "");
        row.Find("chosen").Active = id == nowID;
        row.Get<Button>().SetClick(() => BtnlistOnclick(id));
    }

    /// <summary>
    /// What the open points of this layer have given. It can be worked out again at any time, since it depends only on talents, which never
    /// change.
    /// </summary>
    private void ShowGains(IEnumerable<DataJingmai> open) => _gains.Show(
        open.Select(Gain).OfType<AttrChange>().GroupBy(static gain => gain.Field, static gain => gain.Value),
        static (row, gains) =>
        {
            row.Find<Text>("name").Value = Tables.GetDataAttribute($"{gains.Key}")?.GetData(DataAttribute.DataHeader.NAME) ?? "";
            row.Find<Text>("num").Value = " +" + Game.AmountText(gains.Key, gains.Sum());
        });

    private static void Tell(DataJingmai? point)
    {
        if (point is not null)
            Game.Tips.Show($"{point.GetData(DataJingmai.DataHeader.NAME)}　{GainOf(point)}");
    }

    private static AttrChange? Gain(DataJingmai point) => Meridian.AcupointGain(point, Game.GetUser().Attributes, Tables);

    private static string GainOf(DataJingmai point) => Gain(point) is { } gain ? Game.AttributeText(gain.Field, gain.Value) : "";

    private static string LayerText(int layer) => $"第{Game.ReturnStr($"{layer}", layer)}重";
}
