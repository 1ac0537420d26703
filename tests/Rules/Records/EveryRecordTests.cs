/*
 * Sends the record types through writing, reading and copying, and pins the slots of the two outer
 * messages, C2GS and GS2C. The round trip takes its types and values from AnyRecord, while the
 * slot test looks at descriptors only.
 */
namespace Mofeng.Tests.Rules.Records;

public class EveryRecordTests
{
    [Fact]
    public void Every_record_survives_writing_reading_and_copying()
    {
        var types = AnyRecord.All.ToList();
        // With an empty list of types the loop below would pass without checking anything.
        Assert.Contains(types, type => type.FullName == "msg.GS2C");

        foreach (var type in types)
        {
            var record = AnyRecord.Filled(type, depth: 2);
            var bytes = Wire.Write(record);

            Assert.Equal(record, AnyRecord.Read(type, bytes));
            Assert.Equal(record, AnyRecord.Copy(record));
        }
    }

    [Fact]
    public void A_copy_can_be_changed_without_touching_its_source()
    {
        var user = new BpUser { Task = { 1 }, Item = { new BpBagData { Id = 5 } } };

        var copy = user.Clone();
        copy.Task.Add(2);
        // Changing an element, and not just the list, proves that the clone is deep.
        copy.Item[0].Id = 6;

        Assert.Equal([1], user.Task);
        Assert.Equal(5, user.Item[0].Id);
    }

    [Fact]
    public void Requests_and_replies_sit_in_their_slots()
    {
        var requests = C2GS.Descriptor.Fields.InFieldNumberOrder();
        var replies = GS2C.Descriptor.Fields.InFieldNumberOrder();

        // Lower bounds, so slots may be added but not removed.
        Assert.True(requests.Count >= 97 && replies.Count >= 107, "A slot has gone");
        Assert.Equal("msg.role.ClientData", C2GS.Descriptor.FindFieldByNumber(6).MessageType.FullName);
        Assert.Equal("msg.role.ClientData", GS2C.Descriptor.FindFieldByNumber(1002).MessageType.FullName);
        Assert.Equal(1000, GS2C.FieldFieldNumber);

        // All other answers begin with whether the request has succeeded.
        int[] silent = [1, 3, 7, 8, 12, 27, 33, 45, 67, 83, 84, 88, 89, 1002, 1020, 1030, 1034];
        // Both lists ascend by field number. A new reply whose field 1 is not called "result" must
        // be entered in its place.
        Assert.Equal(silent, replies
            .Where(slot => slot.FieldType == Google.Protobuf.Reflection.FieldType.Message
                && slot.MessageType.FindFieldByNumber(1)?.Name != "result")
            .Select(slot => slot.FieldNumber));
    }
}
