using Google.Protobuf.Collections;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Msg.Fight;

namespace Mofeng.Client.Game;

/// <summary>
/// The three sets of five arts that the hero fights with. They change here at once and reach the server when the page is
/// left, or with the next upload. Until it has them, an older copy that it sends must not undo the player's work.
/// </summary>
public sealed partial class StGame
{
    public const int LoadoutSize = 5;

    private (int Role, ChangeTaoLu Sets)? _unsentLoadouts;

    /// <summary>An entry is the number of an art, or 0.</summary>
    public IReadOnlyList<RepeatedField<int>> Loadouts => [bp_user.Taolu1, bp_user.Taolu2, bp_user.Taolu3];

    /// <summary>Whether the chosen set holds any art. Who has none is asked before he fights.</summary>
    public bool HasArtsReady => Loadouts.ElementAtOrDefault(bp_user.Taolu - 1)?.Any(art => listSkill.ContainsKey(KeyOf(art))) == true;

    /// <summary>Whether the chosen set has an empty place that one of his other arts could take.</summary>
    public bool HasRoomForArt => listSkill.Values.Any(HasRoomFor);

    /// <summary>How far the best art of the chosen set has come.</summary>
    public int BestLevelInSet => ArtsInSet.Max(static art => (int?)art.Level) ?? 0;

    internal IEnumerable<BpSkill> ArtsInSet => Loadouts.ElementAtOrDefault(bp_user.Taolu - 1)?.Select(art => listSkill.GetValueOrDefault(KeyOf(art))).OfType<BpSkill>() ?? [];

    /// <summary>An art that the hero knows and that answers this, when none in the chosen set does.</summary>
    public DataSkill? LeftAtHome(Answer wanted)
    {
        return wanted == Answer.None || ArtsInSet.Any(Answers) ? null
            : listSkill.Values.FirstOrDefault(art => art.Level > 0 && Answers(art)) is { } left ? Tables.GetDataSkill(KeyOf(left.Serial)) : null;

        bool Answers(BpSkill art) => Tables.GetDataSkill(KeyOf(art.Serial)) is { } row && wanted switch
        {
            Answer.Shield => SkillLearning.IsShield(row, Tables),
            Answer.Breaking => SkillLearning.IsBreaking(row, Tables),
            _ => SkillLearning.IsHealing(row, Tables),
        };
    }

    /// <summary>Whether an art is of use to the hero: it stands in one of his sets, or belongs to those that never do.</summary>
    private bool IsInUse(BpSkill art) =>
        Loadouts.Any(set => set.Contains(art.Serial)) || !CanStandInLoadout(art);

    /// <summary>The first place of a set that no art has taken, or -1.</summary>
    public int FreePlaceIn(int loadout) =>
        Enumerable.Range(0, LoadoutSize).FirstOrDefault(place => Loadouts[loadout].ElementAtOrDefault(place) == 0, -1);

    private bool HasRoomFor(BpSkill art) =>
        art.Level > 0 && Loadouts.ElementAtOrDefault(bp_user.Taolu - 1) is { } set && set.Count(static one => one > 0) < LoadoutSize
        && !set.Contains(art.Serial) && CanStandInLoadout(art);

    /// <summary>To be called when the hero has learnt an art, from whomever or whatever.</summary>
    internal void TellWhereItFights(string art)
    {
        if (!Lesson.SeesTo(art) && listSkill.TryGetValue(art, out var learnt) && HasRoomFor(learnt))
            ShowTips("去武学点“进组”，打起来才用得上。");
    }

    private bool CanStandInLoadout(BpSkill art) => Tables.GetDataSkill(KeyOf(art.Serial)) is { } row && SkillLearning.IsForBattle(row);

    public void ChooseLoadout(int index)
    {
        if (index < 0 || index >= Loadouts.Count || bp_user.Taolu == index + 1)
            return;
        bp_user.Taolu = index + 1;
        NoteLoadouts();
    }

    /// <summary>Puts an art into a place. In one loadout it stands only once; the others keep theirs.</summary>
    /// <returns>False for one that cannot fight: the server would keep an empty place instead.</returns>
    public bool PlaceArt(int loadout, int place, int art)
    {
        if (loadout < 0 || loadout >= Loadouts.Count || GetSkill(KeyOf(art)) is not { } known || !CanStandInLoadout(known))
            return false;
        var set = Loadouts[loadout];
        while (set.Count < LoadoutSize)
            set.Add(0);
        for (var i = 0; i < set.Count; i++)
            if (set[i] == art)
                set[i] = 0;
        set[place] = art;
        NoteLoadouts();
        return true;
    }

    /// <summary>Changes two places of a loadout, of which one may be empty.</summary>
    public void SwapArts(int loadout, int place, int other)
    {
        if (loadout < 0 || loadout >= Loadouts.Count || place == other)
            return;
        var set = Loadouts[loadout];
        while (set.Count < LoadoutSize)
            set.Add(0);
        (set[place], set[other]) = (set[other], set[place]);
        NoteLoadouts();
    }

    /// <returns>False for the last one: nobody fights without arts.</returns>
    public bool RemoveArt(int loadout, int place)
    {
        if (loadout < 0 || loadout >= Loadouts.Count)
            return false;
        var set = Loadouts[loadout];
        if (set.Count(art => art > 0) < 2)
            return false;
        set[place] = 0;
        NoteLoadouts();
        return true;
    }

    public ChangeTaoLu LoadoutsToSend() => new()
    {
        TaoLu = bp_user.Taolu,
        TaoLu1 = { bp_user.Taolu1 },
        TaoLu2 = { bp_user.Taolu2 },
        TaoLu3 = { bp_user.Taolu3 },
    };

    public bool Apply(ChangeTaoLuRet kept)
    {
        if (!IsGranted(kept.Result, kept.Reason))
            return false;
        if (_unsentLoadouts is { } unsent && unsent.Sets.Equals(Link.About<ChangeTaoLu>()))
        {
            _unsentLoadouts = null;
            StoreLoadouts(unsent.Role, null);
        }

        return true;
    }

    private void NoteLoadouts()
    {
        _unsentLoadouts = (bp_user.Id, LoadoutsToSend());
        StoreLoadouts(bp_user.Id, _unsentLoadouts.Value.Sets);
        ShowAnew(Stale.Arts);
    }

    private void SendLoadouts()
    {
        if (_unsentLoadouts is { } unsent && unsent.Role == bp_user.Id)
            Link.Send(new C2GS { ChangeTaoLu = unsent.Sets }, about: unsent.Sets);
    }

    /// <summary>To be called when the server's copy of the role has come.</summary>
    private void KeepLoadouts()
    {
        if (_unsentLoadouts?.Role != bp_user.Id)
            _unsentLoadouts = ReadLoadouts(bp_user.Id) is { } left ? (bp_user.Id, left) : null;
        if (_unsentLoadouts is not { } unsent)
            return;
        bp_user.Taolu = unsent.Sets.TaoLu;
        foreach (var (mine, wanted) in Loadouts.Zip([unsent.Sets.TaoLu1, unsent.Sets.TaoLu2, unsent.Sets.TaoLu3]))
        {
            mine.Clear();
            mine.AddRange(wanted);
        }

        SendLoadouts();
    }
}
