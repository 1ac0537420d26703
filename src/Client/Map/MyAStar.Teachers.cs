namespace Mofeng.Client.Map;

public sealed partial class MyAStar
{
    /// <summary>Somebody on this map who could make the hero a better fighter at once.</summary>
    public BpNPC? Teacher => PeopledCells.Select(static cell => cell.CurrentNpc!).FirstOrDefault(Game.CanLearnFrom);
}
