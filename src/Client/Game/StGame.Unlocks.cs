/*
 * Answers whether a function is unlocked; an unlisted id counts as locked.
 */
namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    public readonly List<UnlockTool> ListUnlockData = [];

    public bool GetfunctionIsOpen(int id) => ListUnlockData.Find(function => function.Id == id)?.IsUnlock ?? false;
}
