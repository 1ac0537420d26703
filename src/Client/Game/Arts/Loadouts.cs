using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Fight;

namespace Mofeng.Client.Game;

/// <summary>
/// The hero's three loadouts of five arts each. A change counts at once in the game, and reaches the server when the player leaves the
/// page, or with the next upload. If the server sends its older copy before that, the changed loadouts are kept.
/// </summary>
public sealed partial class Loadouts : Room
{
    public const int Size = 5;

    private (int Role, ChangeTaoLu Sets)? _unsent;

    private static RepeatedField<int>[] Lists => [Hero.Taolu1, Hero.Taolu2, Hero.Taolu3];

    /// <summary>Each number is an art; 0 is an empty place.</summary>
    public IReadOnlyList<IReadOnlyList<int>> Sets => Lists;

    /// <summary>The loadout that the hero fights with.</summary>
    public IReadOnlyList<int>? Chosen => Sets.ElementAtOrDefault(Hero.Taolu - 1);

    internal IEnumerable<BpSkill> ArtsInSet => Chosen?.Select(art => Game.listSkill.GetValueOrDefault(KeyOf(art))).OfType<BpSkill>() ?? [];

    /// <summary>Whether the chosen loadout has any art. If not, the player is asked before a fight.</summary>
    public bool IsReady => Chosen?.Any(art => Game.listSkill.ContainsKey(KeyOf(art))) == true;

    /// <summary>Whether the chosen loadout has no empty place.</summary>
    public bool IsFull => Chosen?.Count(static art => art > 0) >= Size;

    /// <summary>Whether the chosen loadout has an empty place, and the hero an art for it that is not in it yet.</summary>
    /// <param name="byHimself">True for a hero in auto-fight. Only arts count then that <see cref="IsWorthAPlace(int)">are worth</see> the place.</param>
    public bool HasRoom(bool byHimself) => Game.listSkill.Values.Any(art => HasRoomFor(art, byHimself));

    /// <summary>
    /// An art of the wanted kind that the hero knows but has not put into the chosen loadout. Null when the loadout has such an art, or he
    /// knows none.
    /// </summary>
    public DataSkill? LeftAtHome(Answer wanted)
    {
        return wanted == Answer.None || ArtsInSet.Any(Answers) ? null
            : Game.listSkill.Values.FirstOrDefault(art => art.Level > 0 && Answers(art)) is { } left ? Tables.GetDataSkill(KeyOf(left.Serial)) : null;

        bool Answers(BpSkill art) => Tables.GetDataSkill(KeyOf(art.Serial)) is { } row && wanted.IsGivenBy(row, Tables);
    }

    /// <summary>The first empty place of a loadout, or -1.</summary>
    public int FreePlaceIn(int loadout) =>
        Enumerable.Range(0, Size).FirstOrDefault(place => Sets[loadout].ElementAtOrDefault(place) == 0, -1);

    public void Choose(int index)
    {
        if (index < 0 || index >= Sets.Count || Hero.Taolu == index + 1)
            return;
        Hero.Taolu = index + 1;
        Note();
    }

    /// <summary>Puts an art into a place. A loadout has each art only once, so it leaves its old place there.</summary>
    /// <returns>False for an art that cannot be used in fights: the server would keep an empty place instead.</returns>
    public bool Place(int loadout, int place, int art)
    {
        if (loadout < 0 || loadout >= Sets.Count || Game.GetSkill(KeyOf(art)) is not { } known || !CanStandIn(known))
            return false;
        var set = Lists[loadout];
        while (set.Count < Size)
            set.Add(0);
        for (var i = 0; i < set.Count; i++)
            if (set[i] == art)
                set[i] = 0;
        set[place] = art;
        Note();
        return true;
    }

    /// <summary>Exchanges two places of a loadout. One of them may be empty.</summary>
    public void Swap(int loadout, int place, int other)
    {
        if (loadout < 0 || loadout >= Sets.Count || place == other)
            return;
        var set = Lists[loadout];
        while (set.Count < Size)
            set.Add(0);
        (set[place], set[other]) = (set[other], set[place]);
        Note();
    }

    /// <returns>False for the last art: a loadout cannot be empty.</returns>
    public bool Remove(int loadout, int place)
    {
        if (loadout < 0 || loadout >= Sets.Count)
            return false;
        var set = Lists[loadout];
        if (set.Count(art => art > 0) < 2)
            return false;
        set[place] = 0;
        Note();
        return true;
    }

    public ChangeTaoLu ToSend() => new()
    {
        TaoLu = Hero.Taolu,
        TaoLu1 = { Hero.Taolu1 },
        TaoLu2 = { Hero.Taolu2 },
        TaoLu3 = { Hero.Taolu3 },
    };

    public bool Apply(ChangeTaoLuRet kept)
    {
        if (!IsGranted(kept.Result, kept.Reason))
            return false;
        if (_unsent is { } unsent && unsent.Sets.Equals(Link.About<ChangeTaoLu>()))
        {
            _unsent = null;
            Store(unsent.Role, null);
        }

        return true;
    }

    /// <summary>Whether the hero uses an art: it is in one of his loadouts, or of a kind that works without being in one.</summary>
    public bool IsInUse(BpSkill art) =>
        Sets.Any(set => set.Contains(art.Serial)) || !CanStandIn(art);

    /// <summary>Tells that a learnt art must be put into a loadout; null where it is in one, or nothing speaks for putting it there.</summary>
    public string? WhereItFights(string art) =>
        !Lesson.SeesTo(art) && Game.listSkill.TryGetValue(art, out var learnt) && HasRoomFor(learnt, Game.FightsByItself) ? "去武学点“进组”，打起来才用得上。" : null;

    /// <summary>Called when the hero has learnt an art, from a teacher or a manual.</summary>
    internal void TellWhereItFights(string art)
    {
        if (WhereItFights(art) is { } hint)
            Tell(hint);
    }

    /// <summary>The loadouts of a new role may come from the server with a place too many.</summary>
    internal void Trim()
    {
        foreach (var set in Lists)
            if (set.Count > Size)
                set.RemoveAt(0);
    }

    internal void Send()
    {
        if (_unsent is { } unsent && unsent.Role == Hero.Id)
            Link.Send(new C2GS { ChangeTaoLu = unsent.Sets }, about: unsent.Sets);
    }

    /// <summary>
    /// Called when the server's copy of the role has come. It may have old loadouts: those that the player has changed since replace them,
    /// and are sent again.
    /// </summary>
    internal void Keep()
    {
        if (_unsent?.Role != Hero.Id)
            _unsent = ReadUnsent(Hero.Id) is { } left ? (Hero.Id, left) : null;
        if (_unsent is not { } unsent)
            return;
        Hero.Taolu = unsent.Sets.TaoLu;
        foreach (var (mine, wanted) in Lists.Zip([unsent.Sets.TaoLu1, unsent.Sets.TaoLu2, unsent.Sets.TaoLu3]))
        {
            mine.Clear();
            mine.AddRange(wanted);
        }

        Send();
    }

    private bool HasRoomFor(BpSkill art, bool byHimself) =>
        art.Level > 0 && Chosen is { } set && !IsFull && !set.Contains(art.Serial) && CanStandIn(art) && (!byHimself || IsWorthAPlace(art.Serial));

    private bool CanStandIn(BpSkill art) => Tables.GetDataSkill(KeyOf(art.Serial)) is { } row && SkillLearning.IsForBattle(row);

    private void Note()
    {
        _unsent = (Hero.Id, ToSend());
        Store(Hero.Id, _unsent.Value.Sets);
        ShowAnew(Stale.Arts);
    }
}
