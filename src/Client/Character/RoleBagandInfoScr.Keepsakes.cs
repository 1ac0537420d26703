using Mofeng.Rules.Sums;

namespace Mofeng.Client.Character;

/// <summary>
/// Keepsakes, which the hero can only keep, share one cell of the bag, the latest on top. Its card has a button that leads to the next.
/// </summary>
public sealed partial class RoleBagandInfoScr
{
    private const string Together = "随身旧物";

    private static List<BpBagData> Keepsakes => [.. Game.GetBagData().Values.Where(IsKeepsake).Reverse()];

    private static bool IsKeepsake(BpBagData thing) => BagRoom.IsKeepsake(thing.Id, Tables);

    private static bool LiesBelow(BpBagData thing) => IsKeepsake(thing) && Keepsakes[0] != thing;

    private void OfferNext(BpBagData shown)
    {
        var all = Keepsakes;
        var place = all.IndexOf(shown);
        itemPre.Next.Element.Active = place >= 0 && all.Count > 1;
        if (itemPre.Next.Element.Active)
            itemPre.Next.SetClick(() => bagitemOnclick(all[(place + 1) % all.Count].Onlyid));
    }
}
