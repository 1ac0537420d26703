using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Client.Activities;

/// <summary>What makes one stronger. Whoever has done what a line says first reads what comes next.</summary>
public sealed partial class PracticePanel
{
    private const string Forge = "1", Meridians = "3", PracticeRoom = "5", FirstMeridian = "108";
    private const int Practice = 2, Breakthrough = 4, Rerolling = 2;

    private void ShowNeedStrong() => items.Show(Tables.data_NeedStrong.Values, (PracticeItem item, NeedStrong row) =>
    {
        var (kind, function) = (row.GetData(NeedStrong.DataHeader.type), row.GetInt(NeedStrong.DataHeader.unlock));
        var (first, next) = (row.GetData(NeedStrong.DataHeader.text), row.GetData(NeedStrong.DataHeader.next));
        var maker = kind == Forge ? MakerOfBetter(first) : null;
        var isFollowed = kind switch
        {
            Forge => maker is null && Game.GetfunctionIsOpen(function),
            Meridians => Game.Meridians.ReachOf(FirstMeridian).Layer > 1 || Game.Meridians.NextPointOf(FirstMeridian) is null,
            PracticeRoom => Game.PracticeSeats.All.Count(static seat => seat.IsOpen) > 1,
            _ => false,
        };
        var obstacle = kind == PracticeRoom ? Game.PracticeSeats.Obstacle : "";
        item.InitShow(
            row.GetData(NeedStrong.DataHeader.tip), row.GetData(NeedStrong.DataHeader.name), isFollowed ? next : first, row.GetInt(NeedStrong.DataHeader.star),
            obstacle.Length > 0 ? null : maker is not null ? WayTo(maker) : WayTo(function, menu => OpneStronge(menu, kind)),
            obstacle.Length > 0 ? obstacle : Game.OpeningOf(function));
    });

    /// <summary>
    /// Who of those whom the advice names makes better pieces than those of the first rank, for there is no sense in strengthening these. A
    /// weapon comes first, then a coat.
    /// </summary>
    private DataMapEvent? MakerOfBetter(string advice) => (
        from place in Tables.data_mapEvemt.Values
        let who = Tables.data_npc.GetValueOrDefault(place.GetData(DataMapEvent.DataHeader.NPCID))
        where who is not null && advice.Contains(who.GetData(DataNPC.DataHeader.NAME)) && Tables.data_npcmake.ContainsKey(who.GetData(DataNPC.DataHeader.make))
        let wanted = ListCell.Ids(Tables.data_npcmake[who.GetData(DataNPC.DataHeader.make)].GetData(DataNPCMake.DataHeader.make)).Where(IsWanted).ToList()
        where wanted.Count > 0 && btnList?.Reaches(place) == true
        orderby wanted.Min(static thing => Tables.data_equipment[thing].GetInt(POSITION))
        select place).FirstOrDefault();

    private static bool IsWanted(string thing) => Tables.data_equipment.TryGetValue(thing, out var made) && made.GetInt(RANK) > 1
        && Piece.CanWear(made, Game.GetUser().Attributes)
        && !Game.GetUser().Item.Concat(Game.GetBagData().Values).Any(own => Tables.data_equipment.TryGetValue($"{own.Id}", out var row)
            && row.GetInt(RANK) > 1 && row.GetData(POSITION) == made.GetData(POSITION));

    private static void OpneStronge(IMenu menu, string type)
    {
        switch (type)
        {
            case Forge: menu.DuanzaoOnclick(); break;
            case "2": menu.PartnerOnClick(); break;
            case Meridians: menu.jingmaiBtnOnClick(); break;
            case "4": menu.SkillBtnOnClick(Breakthrough, ""); break;
            case PracticeRoom: menu.SkillBtnOnClick(Practice, ""); break;
            case "6":
                Game.duanzaoid = Rerolling;
                menu.DuanzaoOnclick();
                break;
        }
    }
}
