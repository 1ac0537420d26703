using Mofeng.Engine.Core;
using Msg.Act;

namespace Mofeng.Client.Game;

// The game itself uses none of these members. They are kept for pages that are written outside this repository.
public sealed partial class StGame
{
    public Action? ShowLiangongredpoint, HideLiangongredpoint, TowerRedpoint;

    /// <summary>The kind of the last notice.</summary>
    public NoticeType sg_notice;

    public enum NoticeType
    {
        FILEERROR = 0,
        NETWORKDISCONNETED = 1,
        NETWORKERROR = 2,
        INVITE = 3,
        ERROR = 4,
    }

    /// <summary>No role is in memory, or it is still being loaded.</summary>
    public bool Thegameopen { get => !IsRoleReady; set => IsRoleReady = !value; }

    /// <summary>Works out the hero's title anew after a change of his attributes.</summary>
    public void RefreshTitlename() => ShowAnew(Stale.Title);

    public ClientData GetClientData() => tempClientData;

    public List<UnlockTool> GetUnlockdata() => ListUnlockData;

    /// <summary>1 to <paramref name="num"/>.</summary>
    public int MyRandom(int num) => MyRandom(1, num);

    /// <summary>From <paramref name="start"/> to <paramref name="end"/>, both included.</summary>
    public int MyRandom(int start, int end) => ro.Next(start, end + 1);

    /// <summary>A chance of <paramref name="num"/> in <paramref name="num2"/>.</summary>
    public bool RandomSuccess(int num, int num2) => MyRandom(num2) <= num;

    public OrderedDictionary<string, BpItem> GetItem() => listItem;

    public OrderedDictionary<string, BpNode> GetNode() => listnode;

    public Dictionary<string, Dictionary<(int x, int y), MyGrid>> GetMap() => listMyMap;

    public Dictionary<(int x, int y), MyGrid>? GetMap(string id) => Logged(listMyMap, id, " Map miss id = ");

    public OrderedDictionary<string, BpSchool> GetSchool() => listSchool;

    public BpSchool? GetSchool(string id) => Logged(listSchool, id, " School miss id = ");

    public OrderedDictionary<string, BpNPC> GetNPC() => listNPC;

    public bool JudgeIsHaveSkillCanTupo() => listSkill.Values.Any(JudgeTupoIconIsHave);

    /// <summary>Writes a notice into the log. The player is not told.</summary>
    public void ShowNotice(NoticeType type, string text)
    {
        sg_notice = type;
        Log.Info(text);
    }

    /// <summary>After trouble with files or the link, opens the main scene again.</summary>
    public void OnNoticeComfirm(bool isComfirm)
    {
        if (sg_notice is NoticeType.FILEERROR or NoticeType.NETWORKDISCONNETED or NoticeType.NETWORKERROR)
            Scenes.GoTo(GameScene.MAIN);
    }

    /// <summary>Notes in the seller's record how often the hero has bought this thing.</summary>
    public void CountPurchase(string seller, int item)
    {
        if (GetNPCForTableid(seller) is not { } npc)
            return;
        if (npc.Sell.FirstOrDefault(sold => sold.Id == item) is { } known)
            known.Num++;
        else
            npc.Sell.Add(new BpSell { Id = item, Num = 1 });
    }

    /// <summary>Asks the server for the reward of an advert that the player has watched to its end.</summary>
    /// <param name="skillid">If the reward shortens a practice: the art that is practised; otherwise empty.</param>
    public void ADOverGetReward(Operate fun, string skillid) =>
        Link.Send(new C2GS { WatchAnnouncement = new WatchAnnouncement { Operate = fun, SkillId = Number(skillid) } });

    public void StopVideo() => Element.TryFind(FilmPage)?.Get<StoryScr>().StopVideo();
}
