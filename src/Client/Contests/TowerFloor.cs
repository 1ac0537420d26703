using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Contests;

/// <summary>A floor of the tower. It is lit when the hero has won it or can fight there next.</summary>
public sealed class TowerFloor : GamePart
{
    private const string NoReward = "-1";

    /// <summary>Stands in place of a guard's words until the hero has come up to his floor.</summary>
    private const string NotHeardYet = "……";

    [Part("floor")] private readonly Text _number = null!;
    [Part("Text")] private readonly Text _line = null!;
    [Part("Image_icon")] private readonly Portrait _face = null!;
    [Part("Image_reward")] private readonly Thing _reward = null!;
    [Part("rewardText")] private readonly Text _rewardState = null!;
    [Part("rewardText")] private readonly Button _words = null!;
    [Part("Btn/Button")] private readonly Button _fight = null!;
    [Part("Btn/Image_1")] private readonly Element _isLocked = null!;
    [Part("Btn/Image_2")] private readonly Element _isCleared = null!;
    [Part("Image_hui")] private readonly Element _dark = null!;
    [Part("Image_hui")] private readonly Button _wall = null!;
    [Part("Image_liang")] private readonly Element _lit = null!;

    public void Show(DataTower floor, Action fight, Action claim)
    {
        var number = floor.GetInt(DataTower.DataHeader.SERIAL);
        var next = Game.TowerClimb.Floor + 1;
        _number.Value = $"第{number}层";
        _line.Value = number <= next ? Told(floor.GetData(DataTower.DataHeader.DESC)) : NotHeardYet;
        _face.Show(Tables.data_npc.GetValueOrDefault(floor.GetData(DataTower.DataHeader.NPC))?.GetInt(DataNPC.DataHeader.ICON) ?? 0);
        _fight.Element.Active = number == next;
        _isCleared.Active = number < next;
        _isLocked.Active = _dark.Active = number > next;
        _lit.Active = number <= next;
        _fight.SetClick(fight);
        _wall.SetClick(() => Game.Tips.Show($"先打赢第{next}层，灯才往上亮。"));
        ShowReward(floor.GetData(DataTower.DataHeader.FREWARD), number, claim);
    }

    /// <summary>Who speaks stands on a line of his own, so that his words stay together.</summary>
    private static string Told(string line) => string.Join("：\n", line.Split('：', 2));

    /// <summary>The words below the reward tell the player to press, so a press on them works as well.</summary>
    protected override void Wake() => _words.SetClick(_reward.Element.Get<Button>().Click);

    /// <summary>
    /// A reward may hold several things, and the card shows the first. It waits until the player takes it, also if the hero begins the
    /// tower anew.
    /// </summary>
    private void ShowReward(string bag, int number, Action claim)
    {
        var reward = bag == NoReward ? null : PriceBag.Of(bag, Tables).Item.FirstOrDefault();
        _reward.Element.Active = _rewardState.Element.Active = reward is not null;
        if (reward is null)
            return;
        var isWaiting = Game.TowerClimb.Rewards.Contains(number);
        var isTaken = !isWaiting && number <= Game.TowerClimb.BestFloor;
        _reward.Show(reward.Id, reward.NumBag);
        _reward.Element.Get<Button>().Interactable = !isTaken;
        _reward.IsChosen = isWaiting;
        _reward.SetClick(isWaiting
            ? () =>
            {
                _reward.Element.Get<Button>().Interactable = false;
                claim();
            }
        : null);
        _rewardState.Value = isWaiting ? "点一下领取" : isTaken ? "已领取" : "首通奖励";
    }
}
