/*
 * Merges two copies of a role's record in place: each method changes its first argument and only
 * reads the second. TakeFromServer and TakeFromClient write sets of fields that do not overlap, so
 * neither copy can undo what the other side decides. Single values are assigned, lists go through
 * Replace. A field of BpUser named in neither method keeps its value in the record written to, so
 * a new field has to be added to the side that decides it.
 */
using Google.Protobuf.Collections;

namespace Mofeng.Rules.Sums;

/// <summary>Which parts of a role's record the server decides, and which the game.</summary>
public static class RoleFields
{
    /// <summary>Lays what the server decides over the record that the player's own machine has kept.</summary>
    public static void TakeFromServer(BpUser role, BpUser server)
    {
        role.Id = server.Id;
        role.Name = server.Name;
        role.Gold = server.Gold;
        role.Coin = server.Coin;
        role.Shengwang = server.Shengwang;
        role.Gongxian = server.Gongxian;
        role.Lilianzhi = server.Lilianzhi;
        role.Yongqi = server.Yongqi;
        role.Jingji = server.Jingji;
        role.Taolu = server.Taolu;
        Replace(role.Taolu1, server.Taolu1);
        Replace(role.Taolu2, server.Taolu2);
        Replace(role.Taolu3, server.Taolu3);
        // RoleAttributes reads entry n as attribute n, so the list must arrive whole and in order.
        // Appending would leave the old values in the places that are read.
        Replace(role.Attributes, server.Attributes);
        Replace(role.Item, server.Item);
        Replace(role.Jingmai, server.Jingmai);
        Replace(role.Jingmaici, server.Jingmaici);
        role.Liangong2Seat = server.Liangong2Seat;
        role.Liangong3Seat = server.Liangong3Seat;
        (role.LiangongNAME1, role.LiangongNAME2, role.LiangongNAME3) = (server.LiangongNAME1, server.LiangongNAME2, server.LiangongNAME3);
        (role.Liangongstarttime1, role.Liangongstarttime2, role.Liangongstarttime3) = (server.Liangongstarttime1, server.Liangongstarttime2, server.Liangongstarttime3);
        (role.LiangongShouyi1, role.LiangongShouyi2, role.LiangongShouyi3) = (server.LiangongShouyi1, server.LiangongShouyi2, server.LiangongShouyi3);
        (role.Liangongtime1, role.Liangongtime2, role.Liangongtime3) = (server.Liangongtime1, server.Liangongtime2, server.Liangongtime3);
        role.ZhenQiZhiDatetime = server.ZhenQiZhiDatetime;
        role.Vitality = server.Vitality;
        role.VitalityTime = server.VitalityTime;
        role.DivisionLevel = server.DivisionLevel;

        // Without these a bag that was enlarged just before a crash would lose what lies in its new cells.
        role.Bagcount = server.Bagcount;
        role.Expandid = server.Expandid;
    }

    /// <summary>Lays what the player's own machine decides over the record that the server keeps.</summary>
    public static void TakeFromClient(BpUser stored, BpUser upload)
    {
        // The assignments have no conditions, so the upload must be a complete record: a field
        // left unset overwrites the stored value with its default.
        stored.CurrentMapName = upload.CurrentMapName;
        stored.CurrentContentX = upload.CurrentContentX;
        stored.CurrentContentY = upload.CurrentContentY;
        stored.CurrentNode = upload.CurrentNode;
        stored.Guanka = upload.Guanka;
        stored.LastGuanqia = upload.LastGuanqia;
        Replace(stored.Task, upload.Task);
        stored.CurrentTask = upload.CurrentTask;
        stored.CurrentTask0 = upload.CurrentTask0;
        stored.CurrentTask1 = upload.CurrentTask1;
        stored.CurrentTask2 = upload.CurrentTask2;
        stored.MasterTask = upload.MasterTask;
        stored.Guide = upload.Guide;
        stored.Menpai = upload.Menpai;
        Replace(stored.Chushimenpai, upload.Chushimenpai);
        stored.QingandayTime = upload.QingandayTime;
        Replace(stored.Mingwangceng, upload.Mingwangceng);
        stored.TitleName = upload.TitleName;
        stored.Duijuduishou = upload.Duijuduishou;
        stored.IsAutoFight = upload.IsAutoFight;
    }

    private static void Replace<T>(RepeatedField<T> list, RepeatedField<T> by)
    {
        // The copy is made before Clear, which would empty the source too if both were the same
        // list. Clone also copies entries that are messages, so RoleAttributes.Apply, which
        // changes values in place, cannot reach from one record into the other.
        var copy = by.Clone();
        list.Clear();
        list.AddRange(copy);
    }
}
