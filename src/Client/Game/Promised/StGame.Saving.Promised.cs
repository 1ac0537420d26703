namespace Mofeng.Client.Game;

// The game itself uses its room Saving.
public sealed partial class StGame
{
    public bool Save() => Saving.Now();

    /// <param name="flag">Not used.</param>
    public void SendAllcliendData(bool flag) => Saving.SendCopy();
}
