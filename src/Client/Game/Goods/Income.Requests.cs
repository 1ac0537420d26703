using Msg.Reward;
using static Mofeng.Client.Game.StGame;

namespace Mofeng.Client.Game;

/// <summary>Asks the server for what the hero has earned.</summary>
public sealed partial class Income
{
    /// <param name="rewards">Their ids in the tables.</param>
    /// <param name="reason">Why the hero gets them.</param>
    /// <param name="source">The number of the task, the place or the person that they come from.</param>
    /// <param name="about">The answer brings it back.</param>
    /// <param name="areRolled">Pieces of equipment get random attributes.</param>
    public void AskFor(IEnumerable<int> rewards, AddItemType reason, int source, object? about = null, bool areRolled = true) => Link.Send(new C2GS
    {
        GetRewardInfo = new GetItemBagInfo
        {
            ItemBagId = { rewards },
            RandomFlag = areRolled,
            Field = (int)reason,
            TaskId = source,
            AcqMode = reason.Word(),
        },
    }, about);

    /// <param name="kind">A kind of item or equipment.</param>
    /// <param name="isRolled">A piece of equipment gets random attributes.</param>
    public void AskFor(BpItem kind, int count, AddItemType reason, bool isRolled = false)
    {
        if (kind.Type == BpItemType.Equipment)
            AskForPieces([(kind, count)], reason, isRolled);
        else
            AskForItems([(kind, count)], reason);
    }

    internal void AskForPieces(IEnumerable<(BpItem Kind, int Count)> pieces, AddItemType reason, bool areRolled) => Link.Send(new C2GS
    {
        GetEquipmentInfo = new GetEquipmentInfo { Equipment = { pieces.Select(Wanted) }, RandomFlag = areRolled, Field = (int)reason, AcqMode = reason.Word() },
    });

    internal void AskForItems(IEnumerable<(BpItem Kind, int Count)> items, AddItemType reason) => Link.Send(new C2GS
    {
        GetItemInfo = new GetItemInfo { Item = { items.Select(Wanted) }, Field = (int)reason, AcqMode = reason.Word() },
    });

    private static RewardItem Wanted((BpItem Kind, int Count) things) => new() { Id = things.Kind.Id, NumBag = things.Count };
}
