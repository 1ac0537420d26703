using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Rules.Sums;
using Msg.Act;

namespace Mofeng.Client.Game;

// The game does without these names. Pages that are written elsewhere may count on them.
public sealed partial class StGame
{
    public Action? ShowLiangongredpoint, HideLiangongredpoint, TowerRedpoint;

    /// <summary>What was noted last.</summary>
    public NoticeType sg_notice;

    public enum NoticeType
    {
        FILEERROR = 0,
        NETWORKDISCONNETED = 1,
        NETWORKERROR = 2,
        INVITE = 3,
        ERROR = 4,
    }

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

    /// <summary>Notes a trouble without telling the player.</summary>
    public void ShowNotice(NoticeType type, string text)
    {
        sg_notice = type;
        Log.Info(text);
    }

    /// <summary>After a trouble with files or the link the game goes on in its main scene.</summary>
    public void OnNoticeComfirm(bool isComfirm)
    {
        if (sg_notice is NoticeType.FILEERROR or NoticeType.NETWORKDISCONNETED or NoticeType.NETWORKERROR)
            SetScene(GameScene.MAIN);
    }

    /// <summary>Takes some of a kind away, whether it stacks or not.</summary>
    public void RemoveBagSomeItem(string id, int num)
    {
        if (!Catalogue.IsEquipment(Number(id), Tables))
        {
            RemoveBagItem(id, num);
            return;
        }

        foreach (var piece in listBagData.Values.Where(entry => entry.Id == Number(id)).Take(num).ToList())
            RemoveBagItem(KeyOf(piece.Onlyid), 1);
    }

    /// <summary>Somebody remembers how often the hero has bought this from him.</summary>
    public void CountPurchase(string seller, int item)
    {
        if (GetNPCForTableid(seller) is not { } npc)
            return;
        if (npc.Sell.FirstOrDefault(sold => sold.Id == item) is { } known)
            known.Num++;
        else
            npc.Sell.Add(new BpSell { Id = item, Num = 1 });
    }

    /// <summary>Tells about a piece that the hero has.</summary>
    public void ShowEquipdes(long onlyid)
    {
        if (FindPiece(onlyid) is { } piece)
            ShowItemdes(piece);
    }

    /// <summary>Whether a random attribute is as high as a piece of this kind can have it.</summary>
    public bool JudgeAttIsFull(string id, string affixid, float num) =>
        Tables.GetDataEquipment(id) is { } kind && Affixes.IsFull(new RandomAttribute(0, num, Number(affixid)), kind, Tables);

    /// <summary>Asks for what an advert brings that has been seen to its end.</summary>
    /// <param name="skillid">The martial art whose practice it shortens, or nothing.</param>
    public void ADOverGetReward(Operate fun, string skillid) =>
        Link.Send(new C2GS { WatchAnnouncement = new WatchAnnouncement { Operate = fun, SkillId = Number(skillid) } });

    public void StopVideo() => Element.TryFind(FilmPage)?.Get<StoryScr>().StopVideo();
}
