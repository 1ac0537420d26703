using System.Globalization;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Msg.Fight;
using Msg.Instancezone;
using Msg.Pvpserver;

namespace Mofeng.Client.Game;

/// <summary>
/// What a fight leaves behind. Each has one outcome: whatever comes after it changes nothing any more. All of it is booked and
/// saved with the fall, since a player may stop at any moment from there on.
/// </summary>
public sealed partial class StGame
{
    /// <summary>The fight that is on record; loot belongs to the one that it was asked for.</summary>
    private object _fight = new();

    /// <summary>The beaten one leaves something that the server will name.</summary>
    public bool HasLoot { get; private set; }

    /// <summary>The answer that is being read tells of this fight, not of one before it.</summary>
    public bool IsOfThisFight => Link.About<object>() == _fight;

    /// <summary>His row, when the fight is one with a master of the ladder.</summary>
    public DataBiwuNpc? Master => Tower && MingwangNowindex >= 0 ? Tables.data_BiwuNpc.Values.ElementAtOrDefault(MingwangNowindex) : null;

    public bool IsDuel => !Tower && !rank;

    /// <summary>The opponent has fallen.</summary>
    /// <param name="arts">How often each art of the loadout was used.</param>
    public void WinFight(IEnumerable<SkillUse> arts) => Decide(isWon: true, () =>
    {
        if (IsDuel && GetNPC(KeyOf(enemy.Id)) is { } beaten)
        {
            beaten.Pk = true;
            FinishTrial(beaten);
            HasLoot = ClaimLoot(Tables.GetDataMapEvemt(beaten.MapEventID)?.GetData(DataMapEvent.DataHeader.DROP));
        }
        else if (Master is { } master && MingwangNowindex < bp_user.Mingwangceng.Count)
        {
            bp_user.Mingwangceng[MingwangNowindex] = 1;
            HasLoot = ClaimLoot(master.GetData(DataBiwuNpc.DataHeader.REWARD)); // the server knows whether it is the first time
        }

        BattleWin(arts);
    });

    /// <summary>The hero has fallen, or has left.</summary>
    public void LoseFight() => Decide(isWon: false, () =>
    {
        if (IsDuel && GetNPC(KeyOf(bp_user.Duijuduishou)) is { } winner)
            winner.Pk = false;
        CarryAway();
    });

    /// <summary>Asks for what the beaten one has left, if he leaves anything.</summary>
    /// <returns>Whether there is something to wait for.</returns>
    private bool ClaimLoot(string? bag)
    {
        if (bag is null || !Names(bag) || Tables.GetDataItemBag(bag) is not { } loot)
            return false;
        var id = loot.GetInt(DataItemBag.DataHeader.SERIAL);
        SendItembagToService([id], true, (int)AddItemType.battle, id, about: _fight);
        return true;
    }

    /// <summary>Back to where the hero came from.</summary>
    public void LeaveFight()
    {
        IsNormalFight = false;
        lastGameScene = GameScene.Battle;
        SetScene(GameScene.MAIN);
    }

    private void Decide(bool isWon, Action outcome)
    {
        if (!_isFighting)
            return;
        _isFighting = false;
        win = isWon;
        Link.Together(() =>
        {
            if (rank && !Tower)
                ReportContest();
            outcome();
            if (IsDuel)
                new StTask().Fought();
        });
    }

    private void ReportContest()
    {
        roleInfo.Uid = bp_user.Id;
        roleInfo.HeadId = KeyOf(bp_user.HeadIcon);
        roleInfo.Name = bp_user.Name;
        Link.Send(new C2GS
        {
            ScoreFightRank = new ScoreFightRank { MyRole = roleInfo, EnemyRole = enemyRoleInfo, IsWin = win, Attributes = { bp_user.Attributes } },
        }, about: _fight);
    }

    /// <summary>The last opponent of a trial's hardest open difficulty opens the next one.</summary>
    private void FinishTrial(BpNPC beaten)
    {
        if (currentTrialInfo is not { } trial || !int.TryParse(currentDifficulty, CultureInfo.InvariantCulture, out var difficulty))
            return;
        var place = Math.Max(0, Array.IndexOf(ListCell.Ids(trial.Map), currentDifficulty));
        var bosses = ListCell.Ids(Tables.GetDataTrial(KeyOf(trial.Id))?.GetData(DataTrial.DataHeader.BOSS) ?? "");
        if (place < bosses.Length && bosses[place] == KeyOf(beaten.CfgId) && trial.Difficulty == difficulty)
            Link.Send(new C2GS { FinishInstanceZone = new FinishInstanceZone { Id = trial.Id, Difficulty = difficulty } });
    }

    /// <summary>Who has lost is found where the map says, if that is on this map and open ground.</summary>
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
