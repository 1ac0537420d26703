/*
 * Pins the bytes of the records and the leniency of the reader. The samples are checked in both
 * directions; the other tests feed hand-made bytes to Wire.Read, which must accept unpacked lists
 * and unknown fields but refuse damaged or too deeply nested input. Bytes and Hex turn spaced hex
 * text into arrays and back.
 */
using Google.Protobuf;

namespace Mofeng.Tests.Rules.Records;

/// <summary>Role files and messages are written in this format. If it changed, older files could not be read any more.</summary>
public class WireFormatTests
{
    /// <summary>
    /// A key is the field number times 8 plus the wire type, with the low seven bits first: C2 3E
    /// is 66 + 62 * 128 = 8002, so field 1000 with a length. An empty record that is set still
    /// leaves its key and a length of 0, whereas a plain field at its default leaves nothing. A
    /// negative enum value such as Test takes ten bytes.
    /// </summary>
    public static TheoryData<string, IMessage> Samples => new()
    {
        { "0A 00", new C2GS { Ping = new() } },
        { "C2 3E 00", new C2GS { Time = new() } },
        { "D2 40 00", new C2GS { Address = new() } },
        { "9A 02 00", new C2GS { ResetClimbTower = new() } },
        { "12 00 2A 03 0A 01 31", new C2GS { Login = new(), HotkeyRegist = new() { ServerId = "1" } } },
        { "EA 05 00", new C2GS { AddBagColume = new() } },
        { "0A 00 C0 3E 01", new GS2C { Field = 1, Pong = new() } },
        { "C0 3E ED 07", new GS2C { Field = 1005 } },
        { "1A 00", new GS2C { Announcementret = new() } },
        { "B2 40 00", new GS2C { Packeterror = new() } },
        { "", new Msg.Common.Result() },
        { "08 01 12 03 61 62 63", new Msg.Common.Result { Result_ = ResultType.Failed, Reason = "abc" } },
        { "0A 04 12 02 12 00", new Msg.Announcement.Announcement
            { AnnouncementInfo = { new Msg.Announcement.AnnouncementInfo
                { Detail = { new Msg.Announcement.AnnouncementDetail { Content = { "" } } } } } } },
        { "0A 00", new Msg.Playerinfo.Item { BpItem = new() } },
        { "1A 00", new Data.Worlddata.WorldData { Shop = new() } },
        { "8A 01 05 00 00 00 00 00", new BpUser { Taolu1 = { 0, 0, 0, 0, 0 } } },
        { "C0 02 07", new BpUser { Sex = (Sex)7 } },
        { "18 03", new BpSchool { Relation = BpSchoolRelation.Null } },
        { "", new BpSchool { Relation = BpSchoolRelation.Baishi } },
        { "0A 02 31 32 18 02", new BpJingmai { Id = "12", Jingmaichong = 2 } },
        { "A0 01 FF FF FF FF FF FF FF FF FF 01", new Data.Playerinfo.BpCard { HowToGet = Data.Playerinfo.BpItemHowToGet.Test } },
        { "08 17 15 00 00 C0 3F", new AttrChange { Field = 23, Value = 1.5f } },
        { "08 01 18 02", new Msg.Act.DailyCompeleteDataInfo
            { ResetCount = 1, ItemType = Msg.Act.DailyCompeleteDataInfo.Types.dailyItemType.Pvp } },
    };

    [Theory]
    [MemberData(nameof(Samples))]
    public void A_record_has_exactly_these_bytes(string bytes, IMessage record)
    {
        Assert.Equal(bytes, Hex(Wire.Write(record)));
        Assert.Equal(record, AnyRecord.Read(record.Descriptor, Bytes(bytes)));
    }

    [Fact]
    public void A_list_of_numbers_is_read_packed_or_one_by_one()
    {
        // Key 88 01 is 136, field 17 with a single number; 8A 01 is 138, the same field as a
        // packed block. Zeros inside a list are elements and must stay.
        var user = Wire.Read<BpUser>(Bytes("88 01 00 88 01 05 88 01 00"));

        Assert.Equal([0, 5, 0], user.Taolu1);
        Assert.Equal("8A 01 03 00 05 00", Hex(Wire.Write(user)));
    }

    [Fact]
    public void A_file_of_a_later_version_loads_without_what_it_has_more()
    {
        // A role file of a later version: the bundle, the user and a thing in the bag have a field each that this version does not know.
        var entry = Bytes("10 05" + " F8 07 01");
        var user = Bytes("08 07" + " A2 01 05").Concat(entry).Concat(Bytes("9A 06 02 68 69")).ToArray();
        // The added 2 counts the key 0A and the length byte before the user: 15 bytes of user make
        // 17. One byte per length is enough only below 128.
        var bundle = Bytes($"3A {user.Length + 2:X2} 0A {user.Length:X2}").Concat(user).Concat(Bytes("F5 07 01 02 03 04")).ToArray();
        var file = Bytes($"32 {bundle.Length:X2}").Concat(bundle).Concat(Bytes("80 7D 01")).ToArray();

        var read = Wire.Read<C2GS>(file);

        var known = new C2GS { ClientData = new() { User = new() { BpUser = new() { Id = 7, Item = { new BpBagData { Id = 5 } } } } } };
        Assert.Equal(known, read);
        // Writing again shows that the unknown fields 127, 99, 126 and 2000 are dropped and not
        // carried along.
        Assert.Equal(Wire.Write(known), Wire.Write(read));
    }

    /// <summary>
    /// In turn: a length of 5 with one byte left, the forbidden field number 0, and a key without
    /// its value.
    /// </summary>
    [Theory]
    [InlineData("0A 05 01")]
    [InlineData("00 00")]
    [InlineData("C0 3E")]
    public void Damaged_bytes_are_refused(string bytes) =>
        Assert.Throws<InvalidProtocolBufferException>(() => Wire.Read<GS2C>(Bytes(bytes)));

    [Fact]
    public void Bytes_nested_without_end_are_refused()
    {
        var card = new Data.Playerinfo.BpCard();
        // The protobuf parser stops at 100 levels by default. Writing must still manage all 200,
        // as another exception would fail the assertion.
        for (var depth = 0; depth < 200; depth++)
            card = new() { TakeCard = card };

        Assert.Throws<InvalidProtocolBufferException>(() => Wire.Read<Data.Playerinfo.BpCard>(Wire.Write(card)));
    }

    private static byte[] Bytes(string hex) => Convert.FromHexString(hex.Replace(" ", ""));

    private static string Hex(byte[] bytes) => string.Join(' ', bytes.Select(b => b.ToString("X2")));
}
