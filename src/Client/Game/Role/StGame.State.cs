using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// The role as the client holds it. Keys are the ids as decimal text, a piece of equipment lies in the bag under its own
/// number. All collections keep the order in which they were filled.
/// </summary>
public sealed partial class StGame
{
    /// <summary>A role is just being built up: goods come into the bag without a word.</summary>
    public bool Thegameopen = true;

    public BpUser bp_user = new();

    /// <summary>The role that is being created or entered, and the martial arts that came with it.</summary>
    public BpUser bptempuser = new();

    public readonly List<BpSkill> bptempskill = [];

    public OrderedDictionary<string, BpTask> bptask = [];
    public OrderedDictionary<string, BpNode> listnode = [];
    public OrderedDictionary<string, BpSchool> listSchool = [];
    public OrderedDictionary<string, BpNPC> listNPC = [];

    /// <summary>Every kind of item and equipment there is, owned or not.</summary>
    public OrderedDictionary<string, BpItem> listItem = [];

    public OrderedDictionary<string, BpBagData> listBagData = [];

    /// <summary>Every martial art and every life skill, learned or not.</summary>
    public OrderedDictionary<string, BpSkill> listSkill = [];

    public OrderedDictionary<string, WorkSkill> listWorkSkill = [];

    /// <summary>The cells of every map, by map id and place.</summary>
    public Dictionary<string, Dictionary<(int x, int y), MyGrid>> listMyMap = [];

    /// <summary>What was done today.</summary>
    public PlayerDataDailyChange ADCount = new();

    public ChargeCard ChargeCardInfo = new();

    /// <summary>Unread letters in the reward centre.</summary>
    public int RewardCount;

    /// <summary>The game's chance.</summary>
    public Random ro => field ??= Assets.Settings.Dice();

    /// <summary>Local time of a time stamp, the same way as the server reckons it.</summary>
    public DateTime GetDateTime(long timeStamp) => GameDate.Of(timeStamp);
}
