using System.Globalization;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>Begins fights of every kind. If the opponent cannot fight, the player is told so.</summary>
public sealed partial class StGame
{
    public const int AutoFight = 12;

    private const string Nobody = "对手不在这里，打不起来。";

    /// <summary>The fight that is under way or about to begin; null when there is none.</summary>
    public Fight? Fight { get; private set; }

    /// <summary>The tables of martial arts, in the form in which a duel needs them.</summary>
    public FightTables FightTables => field ??= new FightTables(Tables);

    /// <summary>Begins a duel with a person on the map.</summary>
    public bool BeginDuel(BpNPC? npc) => BeginFight(npc is null ? null : Against(npc.CfgId, FightKind.Duel, npc: npc));

    /// <summary>Begins the fight for a floor of the tower.</summary>
    /// <param name="person">The opponent's row in the table of people.</param>
    public bool BeginTower(int person) => BeginFight(Against(person, FightKind.Tower));

    /// <summary>Begins a fight with a master of the ladder.</summary>
    /// <param name="person">The master's row in the table of people.</param>
    /// <param name="rung">The master's place on the ladder, from 0.</param>
    public bool BeginMaster(int person, int rung) => BeginFight(Against(person, FightKind.Master, rung: rung));

    /// <summary>Begins a contest with another role, whose record the server has sent.</summary>
    public bool BeginContest(RoleInfo rival, BpUser record, IEnumerable<BpSkill> arts)
    {
        record.Name = rival.Name;
        if (int.TryParse(rival.HeadId, CultureInfo.InvariantCulture, out var head))
            record.HeadIcon = head;
        var contestant = new Contestant([.. record.Attributes.Select(attribute => attribute.Value)], [.. arts.Select(art => art.Serial)]);
        return BeginFight(contestant.HasHealth ? new() { Kind = FightKind.Contest, Opponent = record, Contestant = contestant, Rival = rival } : null);
    }

    /// <summary>Auto-fight: the player has switched it on, and the story has opened it.</summary>
    public bool FightsByItself
    {
        get => bp_user.IsAutoFight && GetfunctionIsOpen(AutoFight);
        set => bp_user.IsAutoFight = value;
    }

    /// <summary>
    /// Several people on a map can share one row of the table. One of them may still have a figure of his own, under his own number, which
    /// begins with the number of the row.
    /// </summary>
    public int? LookOf(int person, int id) =>
        id != person && KeyOf(id).StartsWith(KeyOf(person), StringComparison.Ordinal) && Assets.GetMapFigure(KeyOf(id)) is not null ? id : null;

    /// <summary>
    /// Prepares a fight against a person of the tables. The fight pages need a <see cref="BpUser"/> for the opponent, so one is made for
    /// him.
    /// </summary>
    private Fight? Against(int person, FightKind kind, BpNPC? npc = null, int? rung = null)
    {
        if (FightTables.Person(KeyOf(person)) is not { } contestant || Tables.GetDataNPC(KeyOf(person)) is not { } row)
            return null;
        var id = npc?.Id ?? person;
        return new()
        {
            Kind = kind,
            Opponent = new BpUser
            {
                Id = id,
                Name = row.GetData(DataNPC.DataHeader.NAME),
                HeadIcon = LookOf(person, id) ?? row.GetInt(DataNPC.DataHeader.ICON),
                Attributes = { contestant.Attributes.Select(value => new BpAttribute { Value = value }) },
            },
            Contestant = contestant,
            Person = row,
            Npc = npc,
            Rung = rung,
            Music = row.GetData(DataNPC.DataHeader.MUSIC) is var music && Names(music) ? music : Fight.UsualMusic,
        };
    }

    private bool BeginFight(Fight? fight)
    {
        if (fight is null)
        {
            Tips.Show(Nobody);
            return false;
        }

        if (fight.Kind != FightKind.Contest)
            bp_user.Duijuduishou = fight.Opponent.Id;
        Prowess.CountAnew();
        bp_user.Attributes[(int)BpAttributeName.Chp].Value = bp_user.Attributes[(int)BpAttributeName.Hp].Value; // both begin with full health
        (Fight, Outcome) = (fight, null);
        HasFoughtInTrial = true;
        Scenes.GoTo(GameScene.Battle);
        return true;
    }
}
