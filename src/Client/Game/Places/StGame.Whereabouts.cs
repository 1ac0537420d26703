namespace Mofeng.Client.Game;

/// <summary>Where the hero is and where he has been. The map lets the hero walk, and calls these methods to change what is saved of it.</summary>
public sealed partial class StGame
{
    public void EnterPlace(BpNode place) => bp_user.Guanka = place.Id;

    public void EnterMap(string map) => bp_user.CurrentMapName = map;

    public void StandAt(int x, int y) => (bp_user.CurrentContentX, bp_user.CurrentContentY) = (x, y);

    /// <summary>Notes where the hero came from when he enters an instance or a trial, so that he can go back there.</summary>
    public void RememberWayBack(BpNode place)
    {
        if (!IsInstance(place.Id))
            ForgetWayBack();
        // From one instance to the next, the way back still leads to the place from which he entered the first.
        else if (bp_user.Guanka != place.Id && !IsInstance(bp_user.Guanka))
            bp_user.LastGuanqia = bp_user.Guanka;
    }

    public void ForgetWayBack() => bp_user.LastGuanqia = 0;

    /// <summary>Called when the hero enters a place. Only the first visit changes something.</summary>
    public void Visit(BpNode place)
    {
        if (!place.Isfirst)
            return;
        place.Isfirst = false;
        IsFirstToMap(place.Maps[0].Id);
    }
}
