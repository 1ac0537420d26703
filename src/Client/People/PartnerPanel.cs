/*
 * Runs the page of companions: a list of people, the details of the chosen one, and one button
 * that either claims a reward or recruits. Wake fills the list and chooses somebody; SetShowInfo
 * draws him and ends with ShowOffer and MarkRows. Claim and Recruit both send through Ask, which
 * raises _isWaiting, and Read lowers it when the answer comes and draws the chosen person again.
 * The list must be filled before SetShowInfo runs, because MarkRows reaches the rows by their
 * place in Friends.Partners.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataNPC.DataHeader;

namespace Mofeng.Client.People;

/// <summary>
/// The page of people who can become the hero's companions: how much they like him, what they give him, and what he gains with them.
/// </summary>
public sealed partial class PartnerPanel : GamePart, IMessageObserver
{
    private const int HelpPage = 3;
    private const string TooEarly = "未达到领取条件";

    /// <summary>The colour of a face that the hero has not met yet.</summary>
    private static readonly Rgba Unknown = new(255, 255, 255, 90);

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("Figure")] private readonly Image _figure = null!;
    [Part("Partners")] private readonly Rows _partners = null!;
    [Part("Nobody")] private readonly Element _nobody = null!;
    [Part("info")] private readonly Element info = null!;
    [Part("info/Head/Name")] private readonly Text labName = null!;
    [Part("info/Head/Where")] private readonly Text _where = null!;
    [Part("info/Favour")] private readonly FavourBar _favour = null!;
    [Part("info/Body/Offer")] private readonly Element _offer = null!;
    [Part("info/Body/Offer/labInfo")] private readonly Text labInfo = null!;
    [Part("info/Body/Offer/icon")] private readonly Rows icon = null!;
    [Part("info/Body/Gains/Text")] private readonly Text _gains = null!;
    [Part("info/Body/Likes")] private readonly Element _likings = null!;
    [Part("info/Body/Likes/things")] private readonly Rows _likes = null!;
    [Part("info/btnGetAward")] private readonly Button btnGetAward = null!;
    [Part("info/btnGetAward/Text")] private readonly Text _caption = null!;
    [Part("info/btn_help")] private readonly Button _help = null!;
    [Part("skillInfo")] private readonly skillInfo skillInfo = null!;

    private readonly StTask _tasks = new();

    /// <summary>
    /// Null until SetShowInfo has accepted somebody; until then Read has nobody to draw again.
    /// </summary>
    private DataNPC? nowSelect;

    /// <summary>The player has asked for a reward or a companion, and the answer has not come yet.</summary>
    private bool _isWaiting;

    private static Friends Friends => Game.Friends;

    /// <summary>Shows a person, if the hero has met him.</summary>
    public bool SetShowInfo(DataNPC dataNpc)
    {
        // This check comes before anything is changed, so a press on somebody not yet met leaves
        // the present choice and its details as they are.
        if (Friends.Of(dataNpc) is not { } friend)
        {
            Game.Tips.Show("尚未结交");
            return false;
        }

        nowSelect = dataNpc;
        _nobody.Active = false;
        info.Active = true;
        _figure.Picture = Assets.GetNPCBody(dataNpc.GetData(imgbody));
        labName.Value = dataNpc.GetData(NAME);
        // A null place and an empty one both fail the pattern and give the text that he is out.
        _where.Value = _tasks.WhereIs(dataNpc) is { Length: > 0 } place ? $"人在{place}" : "出门去了，还没回来";
        _favour.Show(friend);
        var isCompanion = Friends.IsCompanion(friend);
        _gains.Value = isCompanion ? $"<color=jade>{GainsOf(dataNpc)}</color>" : GainsOf(dataNpc);
        // Only for people about whom the hero can read a page of their own, which tells their likings as well.
        _likings.Active = dataNpc.GetInt(SHOWINFO) == 1;
        _likes.Show(Like.Of(dataNpc), static (Thing cell, Like like) => cell.Show(like.Thing));
        ShowOffer(FriendOffer.Of(dataNpc, friend), friend, isCompanion);
        MarkRows();
        return true;
    }

    public bool Read(GS2C message)
    {
        // Other messages leave the flag as it was. Both answers lower it, whether they report
        // success or failure, and this must happen before the redraw below, because ShowOffer
        // reads the flag to set the button.
        _isWaiting &= message.Field is not (GS2C.NpcComployeeRetFieldNumber or GS2C.GetFavorLevelRewrdRetFieldNumber);
        switch (message.Field)
        {
            // The answer may have been lost with the link, and the person be a companion already.
            case GS2C.NpcComployeeRetFieldNumber when message.NpcComployeeRet.Result != ResultType.Success:
                // Nothing is drawn yet in this case. A list of companions that arrives later
                // passes the next case and draws the page.
                Friends.AskForCompanions();
                return false;
            case GS2C.NpcComployeeListRetFieldNumber or GS2C.NpcComployeeRetFieldNumber or GS2C.GetFavorLevelRewrdRetFieldNumber:
                break;
            default:
                return false;
        }

        if (nowSelect is not null)
            SetShowInfo(nowSelect);
        return false;
    }

    protected override void Wake()
    {
        _title.SetBackAction(Element.Destroy);
        _help.SetClick(static () => Game.ShowShuoming(HelpPage, true));
        Link.AddObserverReceive(this);
        Friends.AskForCompanions();
        _partners.Show(Friends.Partners, ShowPartner);
        // Somebody who has something for the hero comes first, then the first person he has met.
        // If there is neither, nobody is chosen and the details are not filled.
        if ((Friends.Partners.FirstOrDefault(Friends.HasSomething) ?? Friends.Partners.FirstOrDefault(static person => Friends.Of(person) is not null)) is { } first)
        {
            SetShowInfo(first);
            _partners.ScrollTo(Friends.Partners.ToList().IndexOf(first));
        }

        // The lesson comes last because it points at a row, which must have been filled by then.
        if (Lesson.Value == Lesson.AtFriendship)
            yindaoyuanfen_1();
    }

    /// <summary>
    /// A person not yet met gets a pale face but keeps his press, which then ends in the tip of
    /// SetShowInfo.
    /// </summary>
    private void ShowPartner(Element row, DataNPC person)
    {
        row.Find<Portrait>("Portrait").Show(person.GetInt(ICON));
        row.Find<Image>("Portrait/Head").Colour = Friends.Of(person) is null ? Unknown : Rgba.White;
        row.Find<Text>("Name").Value = person.GetData(NAME);
        row.Get<Button>().SetClick(() => SetShowInfo(person));
    }

    /// <summary>Marks the chosen person, and all who have something for the hero.</summary>
    private void MarkRows()
    {
        // Row and person are matched by position alone, so the rows must stand in the order of
        // Friends.Partners.
        foreach (var (place, person) in Friends.Partners.Index())
        {
            _partners[place].Find("Select").Active = person == nowSelect;
            _partners[place].Find("dot").Active = Friends.HasSomething(person);
        }
    }

    /// <summary>
    /// Sets the button for one of three cases: no offer is left and he may be recruited, the next
    /// offer is an art, or it is a bag of goods.
    /// </summary>
    private void ShowOffer(FriendOffer? next, BpNPC friend, bool isCompanion)
    {
        _offer.Active = next is not null;
        // Only the case with goods sets this. Without the reset, its tip would stay on the button
        // when a person without such an offer is shown next.
        btnGetAward.Refused = null;
        // While an answer is awaited the button is off in each case. With no offer left it is also
        // off for a companion, who cannot be recruited twice.
        btnGetAward.Interactable = !_isWaiting && (next is not null || !isCompanion);
        if (next is not { } offer)
        {
            // Recruiting appears only at the best level; below it the button is hidden.
            btnGetAward.Element.Active = friend.HaoganLV >= FavourLevels.Best;
            _caption.Value = isCompanion ? "已招募" : "招募";
            btnGetAward.SetClick(() => Recruit(friend));
        }
        else if (offer.Art.Length > 0)
        {
            // An art is learnt from the person and not claimed here, so there is no button, only a
            // cell that opens its details.
            btnGetAward.Element.Active = false;
            labInfo.Value = $"好感度达到Lv{offer.Level} 可向该角色学习武功";
            icon.Show([Tables.GetDataSkill(offer.Art)!], (Thing cell, DataSkill art) =>
            {
                cell.Show(art);
                cell.SetClick(() => skillInfo.UpdateRightBySkill(Game.listSkill[offer.Art]));
            });
        }
        else
        {
            btnGetAward.Element.Active = true;
            _caption.Value = "领取";
            labInfo.Value = $"好感度达到Lv{offer.Level}可获得奖励 ";
            IEnumerable<BpItem> goods = Tables.GetDataItemBag(offer.Bag) is { } bag ? Game.Income.Sample(bag).Item : [];
            icon.Show(goods, static (Thing cell, BpItem thing) =>
            {
                cell.Show(thing.Id, thing.NumBag);
                // The art case gives cells of this same list a press; goods have none.
                cell.SetClick(null);
            });
            btnGetAward.SetClick(() => Claim(friend, offer.Level));
            btnGetAward.Refused = () => Game.Tips.Show(TooEarly);
            // This can only narrow what was set above. For an offer at level 3, a friend at level
            // 2 turns the button off, and one at level 3 leaves it on unless an answer is awaited.
            btnGetAward.Interactable &= friend.HaoganLV >= offer.Level;
        }
    }

    private void Claim(BpNPC friend, int level)
    {
        // The level is read again at the moment of the press, and no request goes out below the
        // offer's level.
        if (friend.HaoganLV < level)
            Game.Tips.Show(TooEarly);
        else
            Ask(new C2GS { GetFavorLevelRewrd = new() { Id = friend.Id, TbId = friend.CfgId, FavorLevel = level } });
    }

    private void Recruit(BpNPC friend) => Ask(new C2GS { NpcComployee = new() { NpcId = friend.CfgId, FavorLevel = friend.HaoganLV } });

    private void Ask(C2GS request)
    {
        // Raised before the request goes out, so that whichever comes later, the answer in Read or
        // the missed callback, lowers it. While it is up, a redraw for another message keeps the
        // button off.
        _isWaiting = true;
        Link.Ask(this, request, by: btnGetAward, missed: () => _isWaiting = false);
    }

    /// <summary>
    /// Gives one line for each gain, with the attribute's name and then the amount, such as +20. A
    /// person without a gift row gets an empty text, and entries with fewer than two fields are
    /// left out because gain[1] is read.
    /// </summary>
    private static string GainsOf(DataNPC person)
    {
        var gifts = Tables.data_gift.GetValueOrDefault(person.GetData(QUEST));
        return string.Join('\n', ListCell.Entries(gifts?.GetData(DataGift.DataHeader.attr_add) ?? "").Where(static gain => gain.Count > 1)
            .Select(static gain => $"{Tables.GetDataAttribute(gain[0])?.GetData(DataAttribute.DataHeader.NAME)} +{gain[1]}"));
    }
}
