using System.Globalization;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Fight;
using Msg.Instancezone;

namespace Mofeng.Client.Game;

/// <summary>
/// What changes after a fight. Each fight has only one outcome, and nothing that comes later changes it. All is booked and saved at the
/// moment of the fall, since the player may close the game at any time after it.
/// </summary>
public sealed partial class StGame
{
    /// <summary>How the last fight has ended; null when the hero is back on the map.</summary>
    public Outcome? Outcome { get; private set; }

    /// <summary>Whether the answer that is being read is about the loot of this fight, and not of an earlier one.</summary>
    public bool IsOfThisFight => Link.About<Outcome>() is { } asked && asked == Outcome;

    /// <summary>Called when the opponent has fallen.</summary>
    /// <param name="arts">How often each art of the loadout was used.</param>
    public void WinFight(IEnumerable<SkillUse> arts) => End(isWon: true, outcome =>
    {
        if (outcome.Fight.Npc is { } beaten)
        {
            beaten.Pk = true;
            FinishTrial(beaten);
            ClaimLoot(outcome, Tables.GetDataMapEvemt(beaten.MapEventID)?.GetData(DataMapEvent.DataHeader.DROP));
        }
        else if (outcome.Fight.Rung is { } rung && rung < bp_user.Mingwangceng.Count)
        {
            bp_user.Mingwangceng[rung] = 1;
            // The server knows whether this is the first victory, and pays only for that.
            ClaimLoot(outcome, Tables.data_BiwuNpc.Values.ElementAtOrDefault(rung)?.GetData(DataBiwuNpc.DataHeader.REWARD));
        }

        BattleWin(arts);
    });

    /// <summary>Reports a won fight to the server. The martial arts of the chosen loadout gain experience from it.</summary>
    public void BattleWin(IEnumerable<SkillUse> skills)
    {
        if (bp_user.Taolu < 1)
            return;
        Link.Send(new C2GS { FightOver = new FightOver { SkillUse = { skills }, NpcId = Opponent.ReportId(bp_user.Duijuduishou) } });
    }

    /// <summary>Called when the hero has fallen.</summary>
    public void LoseFight() => End(isWon: false, outcome =>
    {
        if (outcome.Fight.Npc is { } winner)
            winner.Pk = false;
        CarryAway();
    });

    /// <summary>Leaves the fight and brings the hero back. If he leaves before one of the two has fallen, he has lost.</summary>
    public void LeaveFight(Remedy remedy = Remedy.None)
    {
        LoseFight();
        Outcome?.Remedy = remedy;
        Scenes.GoTo(GameScene.MAIN);
    }

    /// <summary>The main scene asks this once when it opens, to bring the hero back from a fight. Null when he comes from elsewhere.</summary>
    public Outcome? TakeOutcome()
    {
        var outcome = Outcome;
        Outcome = null;
        return outcome;
    }

    private void End(bool isWon, Action<Outcome> book)
    {
        if (Fight is not { } fight)
            return;
        var outcome = new Outcome(fight, isWon);
        (Fight, Outcome) = (null, outcome);
        Link.Together(() =>
        {
            if (fight.Rival is { } rival)
                Contests.Report(rival, isWon);
            book(outcome);
            if (fight.Npc is not { } npc)
                return;
            new StTask().Fought(npc, isWon);
            Lesson.Fought(npc.MapEventID, isWon);
        });
    }

    /// <summary>Asks the server for what the beaten opponent leaves, if he leaves anything.</summary>
    private void ClaimLoot(Outcome outcome, string? bag)
    {
        if (bag is null || !Names(bag) || Tables.GetDataItemBag(bag) is not { } loot)
            return;
        var id = loot.GetInt(DataItemBag.DataHeader.SERIAL);
        outcome.HasLoot = true;
        Income.AskFor([id], AddItemType.battle, id, about: outcome);
    }

    /// <summary>When the hero beats the last opponent of the hardest difficulty that is open to him, the server opens the next one.</summary>
    private void FinishTrial(BpNPC beaten)
    {
        if (currentTrialInfo is not { } trial || !int.TryParse(currentDifficulty, CultureInfo.InvariantCulture, out var difficulty))
            return;
        var place = Math.Max(0, Array.IndexOf(ListCell.Ids(trial.Map), currentDifficulty));
        var bosses = ListCell.Ids(Tables.GetDataTrial(KeyOf(trial.Id))?.GetData(DataTrial.DataHeader.BOSS) ?? "");
        if (place < bosses.Length && bosses[place] == KeyOf(beaten.CfgId) && trial.Difficulty == difficulty)
            Link.Send(new C2GS { FinishInstanceZone = new FinishInstanceZone { Id = trial.Id, Difficulty = difficulty } });
    }

    /// <summary>
    /// After a defeat the hero wakes up at the place that the map names for this, if that is on the same map and can be walked on.
    /// </summary>
    private void CarryAway()
    {
        if (Tables.GetDataMap(bp_user.CurrentMapName)?.GetData(DataMap.DataHeader.FAILTP) is not { } refuge || !Names(refuge)
            || Tables.GetDataTP(refuge) is not { } place || place.GetData(DataTP.DataHeader.MAP) != bp_user.CurrentMapName)
            return;
        var (x, y) = (place.GetInt(DataTP.DataHeader.X), place.GetInt(DataTP.DataHeader.Y));
        if (listMyMap.GetValueOrDefault(bp_user.CurrentMapName)?.GetValueOrDefault((x, y)) is { } cell && cell.cross != default)
            (bp_user.CurrentContentX, bp_user.CurrentContentY) = (x, y);
    }
}
