using Mofeng.Rules.Sums;

namespace Mofeng.Client.Game;

/// <summary>
/// The role in memory. The keys are ids as decimal text; for a piece of equipment in the bag it is the piece's own number. All collections
/// keep the order in which they were filled.
/// </summary>
public sealed partial class StGame
{
    /// <summary>
    /// The role in memory is complete. Before that, goods come into the bag without a message to the player, and nothing is saved.
    /// </summary>
    public bool IsRoleReady { get; set; }

    public BpUser bp_user = new();

    /// <summary>The role that the player is creating or entering, and the arts that came with it.</summary>
    public BpUser bptempuser = new();

    public readonly List<BpSkill> bptempskill = [];

    public OrderedDictionary<string, BpTask> bptask = [];
    public OrderedDictionary<string, BpNode> listnode = [];
    public OrderedDictionary<string, BpSchool> listSchool = [];
    public OrderedDictionary<string, BpNPC> listNPC = [];

    /// <summary>All kinds of items and equipment, whether the hero has them or not.</summary>
    public OrderedDictionary<string, BpItem> listItem = [];

    public OrderedDictionary<string, BpBagData> listBagData = [];

    /// <summary>All martial arts, and below all crafts, whether the hero has learned them or not.</summary>
    public OrderedDictionary<string, BpSkill> listSkill = [];

    public OrderedDictionary<string, WorkSkill> listWorkSkill = [];

    /// <summary>The cells of every map, by map id and place.</summary>
    public Dictionary<string, Dictionary<(int x, int y), MyGrid>> listMyMap = [];

    /// <summary>What the hero has done today, as far as it is limited for each day.</summary>
    public PlayerDataDailyChange ADCount = new();

    public ChargeCard ChargeCardInfo = new();

    /// <summary>
    /// The game's random numbers. With --luck they are the same in each run. The map, the page for a new hero, and steps of a fight that
    /// happen only with a certain chance have generators of their own.
    /// </summary>
    public Random ro => field ??= Assets.Settings.Dice();

    /// <summary>The local time of a time stamp, worked out in the same way as by the server.</summary>
    public DateTime GetDateTime(long timeStamp) => GameDate.Of(timeStamp);
}
