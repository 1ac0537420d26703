using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Contests;

/// <summary>
/// Each floor of the tower has a gift for the hero's first victory there. One press on this button takes all that wait; without any the
/// button is hidden.
/// </summary>
public sealed class FirstRewards : GamePart, IMessageObserver
{
    [Part("Take")] private readonly Button _take = null!;
    [Part("Take/Text")] private readonly Text _caption = null!;

    private int _asked;

    public bool Read(GS2C message)
    {
        if (message.Field != GS2C.GetTowerRewardRetFieldNumber || !Link.IsFor(this))
            return false;
        if (Game.TowerClimb.Rewards.Contains(_asked)) // the gift is still there because the bag is full
            Tell();
        else
            TakeNext();
        return false;
    }

    protected override void Wake() => _take.SetClick(TakeNext);

    protected override void Disabled()
    {
        base.Disabled();
        Tell();
    }

    protected override void Enabled()
    {
        base.Enabled();
        Show();
    }

    protected override void Listen(bool listens) => Hook.Set(ref Game.OnPraticeIRefesh, Show, listens);

    private void Show()
    {
        _take.Element.Active = Game.TowerClimb.Rewards.Count > 0;
        _caption.Value = $"领取首通奖励({Game.TowerClimb.Rewards.Count})";
    }

    private void TakeNext()
    {
        Game.Gains.AreAddedUp = Game.TowerClimb.Rewards.Count > 0;
        if (!Game.Gains.AreAddedUp)
            return;
        _asked = Game.TowerClimb.Rewards.Min();
        Link.Ask(this, new C2GS { GetTowerReward = new() { Score = _asked } }, by: _take, missed: Tell);
    }

    private static void Tell() => Game.Gains.AreAddedUp = false;
}
