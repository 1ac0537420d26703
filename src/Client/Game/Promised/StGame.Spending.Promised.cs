namespace Mofeng.Client.Game;

// The game itself uses Spending.
public sealed partial class StGame
{
    public string ClientRemoveItemType(int type) => ((RemoveItemType)type).Word();
}
