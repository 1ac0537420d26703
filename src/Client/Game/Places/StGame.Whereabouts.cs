namespace Mofeng.Client.Game;

/// <summary>Where the hero is and has been. The map lets him walk; what is kept of it changes here.</summary>
public sealed partial class StGame
{
    public void EnterPlace(BpNode place) => bp_user.Guanka = place.Id;

    public void EnterMap(string map) => bp_user.CurrentMapName = map;

    public void StandAt(int x, int y) => (bp_user.CurrentContentX, bp_user.CurrentContentY) = (x, y);

    /// <summary>Whoever enters a hidden place or a trial needs a way out of it again.</summary>
    public void RememberWayBack(BpNode place)
    {
        if (!IsInstance(place.Id))
            ForgetWayBack();
        // From one such place to the next, the way back still leads to where the first was entered.
        else if (bp_user.Guanka != place.Id && !IsInstance(bp_user.Guanka))
            bp_user.LastGuanqia = bp_user.Guanka;
    }

    public void ForgetWayBack() => bp_user.LastGuanqia = 0;

    /// <summary>The hero sees a place. The first time counts for more.</summary>
    public void Visit(BpNode place)
    {
        if (!place.Isfirst)
            return;
        place.Isfirst = false;
        IsFirstToMap(place.Maps[0].Id);
    }
}
