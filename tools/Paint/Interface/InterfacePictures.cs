/*
 * Joins the pieces of the groups into one list, built once. A piece carries a function that paints
 * later. A new group must be added here to appear in the list.
 */
namespace Mofeng.Paint.Interface;

/// <summary>All pictures that page templates can use.</summary>
public static class InterfacePictures
{
    public static IReadOnlyList<Piece> All { get; } =
    [
        .. Grounds.All(), .. Frames.All(), .. Buttons.All(), .. Tabs.All(), .. Cells.All(), .. Bars.All(),
        .. Controls.All(), .. Marks.All(), .. Plates.All(), .. Cards.All(), .. Duels.All(), .. Seals.All(), .. Notices.All(),
        .. Flourishes.All(), .. Tints.All(), .. Treasure.All(), .. Tackle.All(), .. Bodies.All(),
    ];
}
