using System.Globalization;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// The ways into a fight. Each sets at once what kind of fight it is, who stands on the other side and what a lost link means
/// for it. Where nobody can be fought, no fight begins.
/// </summary>
public sealed partial class StGame
{
    private const string UsualMusic = "Battle01", Nobody = "对手不在这里，打不起来。";

    private bool _isFighting;

    /// <summary>The opponent of the coming fight. The fight takes him, so none can begin a second time.</summary>
    private Contestant? _challenged;

    /// <summary>The tables of martial arts as duels read them.</summary>
    public FightTables FightTables => field ??= new FightTables(Tables);

    /// <summary>A duel with somebody of the map.</summary>
    public bool BeginDuel(BpNPC? npc)
    {
        if (npc is null || Take(npc.CfgId, npc.Id) is not { } opponent)
            return TellNobody();
        return Begin(opponent, npc.Id, isTower: false, isRank: false);
    }

    /// <summary>A floor of the tower or, with his row, one of the masters on the ladder.</summary>
    /// <param name="person">The opponent's row in the table of people.</param>
    public bool BeginTower(int person, int master = NoMaster)
    {
        if (Take(person, person) is not { } opponent)
            return TellNobody();
        MingwangNowindex = master;
        return Begin(opponent, person, isTower: true, isRank: false);
    }

    /// <summary>A contest with another role, as the server has sent it.</summary>
    public bool BeginContest(RoleInfo rival, BpUser record, IEnumerable<BpSkill> arts)
    {
        enemyRoleInfo = rival;
        enemy = record;
        enemyskill = [.. arts];
        enemyMusic = UsualMusic;
        enemy.Name = rival.Name;
        if (int.TryParse(rival.HeadId, CultureInfo.InvariantCulture, out var head))
            enemy.HeadIcon = head;
        var opponent = new Contestant([.. enemy.Attributes.Select(attribute => attribute.Value)], [.. enemyskill.Select(art => art.Serial)]);
        return opponent.HasHealth ? Begin(opponent, bp_user.Duijuduishou, isTower: false, isRank: true) : TellNobody();
    }

    /// <summary>The player lets the hero choose his arts alone.</summary>
    public bool FightsByItself
    {
        get => bp_user.IsAutoFight;
        set => bp_user.IsAutoFight = value;
    }

    /// <summary>For the page of the fight: who is to be fought, once. The hero begins at full health, as everybody does.</summary>
    public Contestant? TakeOpponent()
    {
        var opponent = _challenged;
        _challenged = null;
        if (opponent is not null)
            bp_user.Attributes[(int)BpAttributeName.Chp].Value = bp_user.Attributes[(int)BpAttributeName.Hp].Value;
        return opponent;
    }

    /// <summary>Makes the record of somebody of the tables, as contests have one of their rivals.</summary>
    private Contestant? Take(int person, int id)
    {
        if (FightTables.Person(KeyOf(person)) is not { } opponent || Tables.GetDataNPC(KeyOf(person)) is not { } row)
            return null;
        enemy = new BpUser { Id = id, Name = row.GetData(DataNPC.DataHeader.NAME), HeadIcon = LookOf(person, id) ?? row.GetInt(DataNPC.DataHeader.ICON) };
        enemy.Attributes.Add(opponent.Attributes.Select(value => new BpAttribute { Value = value }));
        enemyskill = [.. opponent.Arts.Where(art => FightTables.Art(art) is not null).Select(art => new BpSkill { Serial = art })];
        enemyMusic = row.GetData(DataNPC.DataHeader.MUSIC) is var music && Names(music) ? music : UsualMusic;
        return opponent;
    }

    /// <summary>One of a crowd may have a face of his own. His number begins with theirs.</summary>
    public int? LookOf(int person, int id) =>
        id != person && KeyOf(id).StartsWith(KeyOf(person), StringComparison.Ordinal) && Assets.GetMapFigure(KeyOf(id)) is not null ? id : null;

    private bool Begin(Contestant opponent, int id, bool isTower, bool isRank)
    {
        bp_user.Duijuduishou = id;
        (Tower, rank) = (isTower, isRank);
        IsNormalFight = isTower || isRank;
        win = zhaungbei = wuxue = jingmai = false;
        _challenged = opponent;
        _isFighting = true;
        _fight = new();
        HasLoot = false;
        SetScene(GameScene.Battle);
        return true;
    }

    private bool TellNobody()
    {
        ShowTips(Nobody);
        return false;
    }
}
