using Google.Protobuf.Collections;
using Mofeng.Server.Play;
using Mofeng.Server.Store;

namespace Mofeng.Server.Slots;

/// <summary>
/// A role, open for one request. Whatever a handler changes here is stored when the handler is done, and forgotten when
/// it refuses.
/// </summary>
public sealed class Player : Member
{
    private readonly Record<BpUser> _user;
    private readonly Record<BagPart> _bag;
    private readonly Record<SkillPart> _skills;
    private readonly Record<RoleRecord> _record;
    private readonly Record<PlayRecord> _play;

    internal Player(Member member, int id) : base(member)
    {
        Id = id;
        _user = Of<BpUser>("user");
        _bag = Of<BagPart>("bag");
        _skills = Of<SkillPart>("skill");
        _record = Of<RoleRecord>("record");
        _play = Of<PlayRecord>("play");
        Uploaded = new(Of<TaskPart>("task"), Of<NodePart>("node"), Of<NpcPart>("npc"), Of<SchoolPart>("school"), Of<ClientData>("unlock"));

        Record<T> Of<T>(string kind) where T : class, Google.Protobuf.IMessage<T>, new() => new(World.Database, id, kind);
    }

    public int Id { get; }

    /// <summary>The role's own record, with purse, attributes and worn pieces.</summary>
    public BpUser User => _user.Value;

    public RepeatedField<BpBagData> Bag => _bag.Value.BpBagData;

    public RepeatedField<BpSkill> Skills => _skills.Value.BpSkill;

    public RoleRecord Record => _record.Value;
    public PlayRecord Play => _play.Value;

    /// <summary>
    /// What the role has done today. On a new day all counts begin at 0. If the clock was ahead and was set back, those of the later day
    /// count for today.
    /// </summary>
    public DayRecord Today
    {
        get
        {
            var (today, last) = (World.Clock.Day, Record.Today);
            if (last?.Day == today)
                return last;

            FutureDates.Keep(Record, today);
            Record.Today = FutureDates.Together(today, last?.Day > today ? [Record.DayBefore, last] : [.. Record.ComingDay.Where(day => day.Day == today)]);
            Record.DayBefore = last?.Day > today ? null : last;
            return Record.Today;
        }
    }

    /// <summary>The parts of the role that the game decides, as it last sent them. They may be some minutes old.</summary>
    internal Uploads Uploaded { get; }

    internal void Save()
    {
        foreach (var record in (IRecord[])[_user, _bag, _skills, _record, _play, .. Uploaded.All])
            record.Save();
    }

    internal sealed record Uploads(
        Record<TaskPart> Tasks, Record<NodePart> Nodes, Record<NpcPart> People, Record<SchoolPart> Schools, Record<ClientData> Unlocks)
    {
        public IEnumerable<IRecord> All => [Tasks, Nodes, People, Schools, Unlocks];
    }
}
