using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>The page for gifts. People take only what they like, and things that the story may still ask for are not offered at all.</summary>
public sealed partial class zengsong : GamePart, IPageAbout<DataNPC>, IMessageObserver
{
    private const string Unwelcome = "不喜欢", Full = "好感度已满！";

    /// <summary>Gifts that a person has refused since the game was started: their cards say so from then on.</summary>
    private static readonly HashSet<(int Role, int Person, int Thing)> Refused = [];

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("Friend")] private readonly PersonFigure _friend = null!;
    [Part("Favour")] private readonly FavourBar _favour = null!;
    [Part("Goods/Frame/Place")] private readonly PlaceView _place = null!;
    [Part("Goods/Tabs")] private readonly Tabs _tabs = null!;
    [Part("Goods/Bag")] private readonly Rows _bag = null!;
    [Part("Goods/About")] private readonly Element _hint = null!;
    [Part("Goods/About/Text")] private readonly Text text_de = null!;
    [Part("Goods/itemPre")] private readonly GiftDetail itemPre = null!;
    [Part("Words/Text")] private readonly Text _words = null!;
    [Part("Choosenum")] private readonly Element _chooser = null!;
    [Part("Choosenum/griditem")] private readonly Thing _chosen = null!;
    [Part("Choosenum/name")] private readonly Text _chosenName = null!;
    [Part("Choosenum/num")] private readonly Text _held = null!;
    [Part("Choosenum/count")] private readonly Amount _count = null!;
    [Part("Choosenum/buy")] private readonly Button _give = null!;
    [Part("Choosenum/return")] private readonly Button _return = null!;

    private DataNPC currentDataNpc = null!;
    private BpNPC? npc;
    private string _gift = "";

    private bool IsFull => npc is { HaoganLV: FavourLevels.Best };

    /// <summary>Looked up anew each time: after a lost link the game has new records.</summary>
    private BpBagData? currentitem => Game.listBagData.GetValueOrDefault(_gift);

    public void Init(DataNPC dataNpc)
    {
        currentDataNpc = dataNpc;
        npc = Game.GetNPCForTableid(dataNpc.GetData(DataNPC.DataHeader.SERIAL));
        if (npc is not null)
            Game.Friends.RaiseFavour(npc);
        _friend.Show(dataNpc);
        _place.ShowPlace($"{Game.GetUser().Guanka}");
        text_de.Value = dataNpc.GetData(DataNPC.DataHeader.TEXT2);
        Say(Tables.GetDataGift(dataNpc.GetData(DataNPC.DataHeader.QUEST))?.GetData(DataGift.DataHeader.TEXT) ?? "");
        _tabs.Chosen = FirstTab();
        Refill();
        if (Lesson.Value == Lesson.AtGift)
            ZengsongYindao_1();
    }

    /// <summary>
    /// The person's thanks stay on the page as well: the short message with them is gone before a slow reader has finished it.
    /// </summary>
    public bool Read(GS2C message)
    {
        if (message.ConsumeItemRet is not { Result: ResultType.Success } || Link.About<Present>() is not { } gift || gift.Person != npc?.Id)
            return false;
        Say(gift.Thanks);
        return true;
    }

    /// <summary>Gives so many of the chosen thing, if the person likes it. The page shows the result when the bag has changed.</summary>
    public void OnClickZengSong(int num)
    {
        if (npc is null)
            return;
        if (IsFull)
            Game.Tips.Show(Full);
        else if (currentitem is null)
            Game.Tips.Show("暂无可送物品！");
        else if (LikeOf(currentitem) is not { } like)
        {
            Refused.Add((Game.GetUser().Id, npc.Id, currentitem.Id));
            Game.Tips.Show(Unwelcome);
        }
        else
        {
            num = Math.Min(num, MostOf(currentitem)); // another gift may have gone out since the player chose the number
            Game.Spending.Give(
                currentitem, num, StGame.RemoveItemType.zengsong, npc.Id, about: new Present(npc.Id, like.Joy * num, like.Thanks));
        }
    }

    protected override void Wake()
    {
        _title.SetBackAction(OnClickClose);
        _tabs.Changed += _ => ShowBag();
        _return.SetClick(BackToTheGift);
        _give.SetClick(() =>
        {
            OnClickZengSong(_count.Value);
            BackToTheGift();
        });
    }

    protected override void FirstFrame() => Link.AddObserverReceive(this);

    private void Say(string words) => _words.Value = SpeechLines.Of(words);

    /// <summary>The thing stays chosen: the player may only have changed his mind about the number, or want to give more.</summary>
    private void BackToTheGift()
    {
        _chooser.Active = false;
        if (currentitem is not null)
            OnClickItem(currentitem);
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.RoleBagRefresh, Refill, listens);

    protected override void EachFrame()
    {
        if (_hint.Active != itemPre.Element.Active)
            return;
        _hint.Active = !itemPre.Element.Active;
        ShowBag(); // the player has pressed beside the card, so no thing is chosen any more
    }

    private static IEnumerable<BpBagData> Gifts => Game.listBagData.Values.Where(static thing => thing.NumBag > 0 && !IsToBeKept(thing));

    private IEnumerable<BpBagData> Shown => Gifts.Where(thing => TabOf(thing) == _tabs.Chosen);

    /// <summary>
    /// The tab with a thing that the person likes, or else with any gift at all. In the lesson the guide opens the right tab itself.
    /// </summary>
    private int FirstTab()
    {
        var likes = Like.Of(currentDataNpc).Select(static like => like.Thing).ToHashSet();
        var gift = Gifts.OrderByDescending(thing => likes.Contains(thing.Id)).FirstOrDefault();
        return gift is null || Lesson.Value == Lesson.AtGift ? 0 : TabOf(gift);
    }

    private Element? CellOf(BpBagData thing) => Shown.ToList().IndexOf(thing) is var place and >= 0 ? _bag[place] : null;

    private void Refill()
    {
        _favour.Show(npc);
        ShowBag();
        if (itemPre.Element.Active)
            OnClickItem(currentitem!); // the card shows how many the hero has, which may be fewer now
    }

    private void ShowBag()
    {
        if (currentitem is null)
            itemPre.Element.Active = false;
        _bag.Show(Shown, (Thing cell, BpBagData thing) =>
        {
            cell.Show(thing);
            cell.IsChosen = thing == currentitem && (itemPre.Element.Active || _chooser.Active);
            cell.SetClick(() => OnClickItem(thing));
        });
    }

    private void OnClickItem(BpBagData thing)
    {
        _gift = $"{thing.Onlyid}";
        itemPre.Show(thing, () => zengsongItemChoosenum(thing), IsWelcome(thing));
        ShowBag();
    }

    /// <summary>
    /// Whether the person likes a thing, if the hero knows it: from the page about the person, or because he has tried it. Null when he
    /// does not know.
    /// </summary>
    private bool? IsWelcome(BpBagData thing)
    {
        if (npc is not null && Refused.Contains((Game.GetUser().Id, npc.Id, thing.Id)))
            return false;
        return currentDataNpc.GetInt(DataNPC.DataHeader.SHOWINFO) == 1 ? Like.Of(currentDataNpc).Any(like => like.Thing == thing.Id) : null;
    }

    private void zengsongItemChoosenum(BpBagData thing)
    {
        if (IsFull)
        {
            Game.Tips.Show(Full);
            return;
        }

        itemPre.Element.Active = false;
        _chooser.Active = true;
        _chosen.Show(thing);
        _chosenName.Value = thing.Name;
        _held.Value = $"已拥有：{thing.NumBag}" + (WelcomeOf(thing) is { } enough ? $"，一次送{enough}件，交情就满" : "");
        _count.Most = MostOf(thing);
        _count.Value = 1;
    }

    private Like? LikeOf(BpBagData thing) => Like.Of(currentDataNpc).FirstOrDefault(like => like.Thing == thing.Id) is { Thing: > 0 } like ? like : null;

    /// <summary>The person takes no more than he needs to like the hero best of all.</summary>
    private int MostOf(BpBagData thing) => Math.Min(thing.NumBag, WelcomeOf(thing) ?? thing.NumBag);

    /// <summary>
    /// How many of a thing, given at once, make the person like the hero best of all. The player reads it also when he has fewer: given one
    /// by one, it takes many more.
    /// </summary>
    private int? WelcomeOf(BpBagData thing) => npc is not null && LikeOf(thing) is { } like ? Game.Friends.MostWelcome(npc, like.Joy) : null;

    private static bool IsToBeKept(BpBagData thing) =>
        Tables.data_item.TryGetValue($"{thing.Id}", out var item) ? Catalogue.IsToBeKept(item)
        : Tables.data_equipment.TryGetValue($"{thing.Id}", out var piece) && Catalogue.IsToBeKept(piece);

    /// <summary>The tabs from 0: equipment, manuals, materials, and all the rest.</summary>
    private static int TabOf(BpBagData thing) =>
        thing.Type == BpItemType.Equipment ? 0 : Tables.GetDataItem($"{thing.Id}")?.GetInt(DataItem.DataHeader.TYPE) ?? 0;
}
