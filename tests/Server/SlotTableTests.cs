/*
 * Checks that SlotTable has one slot for each request field of C2GS, apart from the listed ones.
 */
using Mofeng.Server.Slots;

namespace Mofeng.Tests.Server;

public class SlotTableTests
{
    [Fact]
    public void Every_request_that_the_game_sends_has_one_place()
    {
        int[] neverSent = [3, 7, 12, 13, 14, 59, 1001, 1011];
        var sent = C2GS.Descriptor.Fields.InFieldNumberOrder().Select(slot => slot.FieldNumber).Except(neverSent);

        // Except drops duplicates from the expected numbers, so a slot that is listed twice fails
        // here, just like a missing one.
        Assert.Equal(sent, SlotTable.All.Select(slot => slot.Number).Order());
    }
}
