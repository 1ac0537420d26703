/*
 * Builds the sentence from the current person's table row and record: WhyNot picks it by button,
 * and for lessons hands over to WhatLessonsAsk, which words friendship levels through Friendship.
 * Nothing is changed or shown here; the text is only returned.
 */
using Mofeng.Client.Game;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.World;

/// <summary>When the player presses a button of the ring that is off, he is told what is missing.</summary>
public sealed partial class NPCController
{
    private string WhyNot(BtnType action)
    {
        if (dataNPC is not { } row || currentNpc is not { } npc)
            return "";
        var name = row.GetData(DataNPC.DataHeader.NAME);
        // For each button the arm with a condition must stand before the bare one, which catches
        // the rest. With PK1 = 0 and PK2 = 3 a duel is refused just for now; with both 0, for
        // good.
        return action switch
        {
            BtnType.Enrol when StGame.LessonsOf(row) is { } lessons => WhatLessonsAsk(name, npc, lessons),
            BtnType.Enrol => $"{name}没有武功可教。",
            BtnType.Making when Tables.data_npcmake.ContainsKey(row.GetData(DataNPC.DataHeader.make)) => $"{name}现在还不开工。",
            BtnType.Making => $"{name}这里做不了东西。",
            BtnType.Relationship => $"{name}不是你的师门长辈。",
            BtnType.Duel when Number(row, DataNPC.DataHeader.PK1) > 0 || Number(row, DataNPC.DataHeader.PK2) > 0 => $"{name}现在不想动手。",
            BtnType.Duel => $"{name}不和人动手。",
            BtnType.File => $"{name}的底细，没人说得上来。",
            BtnType.Purchase when name.StartsWith('卖') => $"{name}今天卖完了。",
            BtnType.Purchase => $"{name}不卖东西。",
            BtnType.Give when Number(row, DataNPC.DataHeader.QUEST) > 0 => $"{name}现在还不收礼。",
            BtnType.Give => $"{name}不收礼。",
            _ => "",
        };
    }

    /// <summary>
    /// Levels below 1 are looked up as 1; a level without a row gives an empty name.
    /// </summary>
    private static string Friendship(int level) => Tables.GetDataLike($"{Math.Max(1, level)}")?.GetData(DataLike.DataHeader.Name) ?? "";

    private static string WhatLessonsAsk(string name, BpNPC npc, DataTeach lessons)
    {
        // Friendship comes first: if 3 is asked, level 2 gets the friendship sentence, and level 3
        // the one about contribution, which is not compared here.
        int favour = lessons.GetInt(DataTeach.DataHeader.LIMIT_HAOGAN), contribution = lessons.GetInt(DataTeach.DataHeader.LIMIT_GONGXIAN);
        return npc.HaoganLV < favour
            ? $"{Friendship(favour)}了，{name}才肯教。现在只是{Friendship(npc.HaoganLV)}。"
            : $"门派贡献到{contribution}，{name}才肯教。现在是{Game.GetUser().Gongxian}。";
    }
}
