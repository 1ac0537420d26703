/*
 * Checks which names a role may bear, which person a fight record belongs to, and which fields of
 * a role the client or the server decides. The field test fills a whole role through AnyRecord,
 * takes it over from each side and lists by Taken what arrived.
 */
using Google.Protobuf.Reflection;
using Mofeng.Rules.Sums;
using Mofeng.Tests.Rules.Records;

namespace Mofeng.Tests.Rules.Sums;

public class RoleTests
{
    /// <summary>
    /// A name has two to six characters. Forbidden words count anywhere in it, but only unbroken
    /// and in the same case; the blank entry between the commas forbids nothing.
    /// </summary>
    [Theory]
    [InlineData("墨", false)]
    [InlineData("墨锋", true)]
    [InlineData("一二三四五六", true)]
    [InlineData("一二三四五六七", false)]
    [InlineData("大魔头", false)]
    [InlineData("魔的头", true)]
    [InlineData("gm", true)]
    [InlineData("xGM", false)]
    [InlineData("阿<b", false)]
    public void A_name_may_be_used(string name, bool may) => Assert.Equal(may, RoleName.Refusal(name, "魔头,,GM") is null);

    /// <summary>
    /// Records of six digits or more lose their last digit; shorter ones name the person directly.
    /// </summary>
    [Theory]
    [InlineData(10125, 10125)]
    [InlineData(99999, 99999)]
    [InlineData(100000, 10000)]
    [InlineData(101251, 10125)]
    [InlineData(1012510, 101251)]
    public void A_fight_names_the_person_behind_the_record(int record, int person) => Assert.Equal(person, Opponent.ReportId(record));

    [Fact]
    public void Client_and_server_decide_over_different_fields()
    {
        var filled = (BpUser)AnyRecord.Filled(BpUser.Descriptor, 1);
        var fromServer = new BpUser();
        // The 99 must be gone afterwards, which shows that lists are replaced and not appended to.
        var fromClient = new BpUser { Task = { 99 } };

        RoleFields.TakeFromServer(fromServer, filled);
        RoleFields.TakeFromClient(fromClient, filled);

        Assert.Equal(
            "id name gold coin taolu taolu1 taolu2 taolu3 item shengwang _attributes gongxian jingmai jingmaici lilianzhi "
            + "liangongNAME1 liangongNAME2 liangongNAME3 liangongstarttime1 liangongstarttime2 liangongstarttime3 "
            + "liangongShouyi1 liangongShouyi2 liangongShouyi3 liangongtime1 liangongtime2 liangongtime3 liangong2seat liangong3seat "
            + "bagcount expandid zhen_qi_zhi_datetime yongqi jingji vitality vitality_time division_level", Taken(fromServer));
        Assert.Equal(
            "currentNode currentMapName currentContentX currentContentY duijuduishou currentTask task guide menpai guanka qingandayTime "
            + "chushimenpai isAutoFight currentTask_1 currentTask_2 last_guanqia master_task currentTask_0 mingwangceng title_name", Taken(fromClient));
        Assert.Equal(filled.Task, fromClient.Task);
        Assert.NotSame(filled.Item[0], fromServer.Item[0]);
    }

    /// <summary>
    /// Finds fields that differ from their default, in the order of their numbers, so the source
    /// must be filled throughout. A single nested message would make Convert.ToInt64 throw.
    /// </summary>
    private static string Taken(BpUser role) => string.Join(' ', BpUser.Descriptor.Fields.InFieldNumberOrder()
        .Where(field => field.IsRepeated ? ((System.Collections.IList)field.Accessor.GetValue(role)).Count > 0
            : field.FieldType == FieldType.String ? (string)field.Accessor.GetValue(role) != ""
            : Convert.ToInt64(field.Accessor.GetValue(role)) != 0)
        .Select(field => field.Name));
}
