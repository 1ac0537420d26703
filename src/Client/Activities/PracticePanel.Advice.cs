/*
 * Builds one row of advice for each entry of the NeedStrong table. The entry's type decides
 * whether its advice counts as followed, what hint stands beside it, and which page OpneStronge
 * opens. The button goes through WayTo, which checks the function again at the press and closes
 * this page before it opens the next.
 */
using Mofeng.Client.Game;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Activities;

/// <summary>The tab on how the hero gets stronger. When the player has followed a line's advice, the line tells what he can do next.</summary>
public sealed partial class PracticePanel
{
    private const string Forge = "1", Meridians = "3", Stages = "4", PracticeRoom = "5", Attributes = "6";
    private const int Rerolling = 2;

    /// <summary>From this rank on the random attributes of a piece are worth a stone, as the advice says.</summary>
    private const int RerolledRank = 3;

    /// <summary>What he wears and had better reroll first: the piece with the most random attributes.</summary>
    private static BpBagData? WorthRerolling => Game.GetUser().Item
        .Where(static piece => piece.Randomatt.Count > 0 && Tables.data_equipment.TryGetValue($"{piece.Id}", out var kind)
            && kind.GetInt(DataEquipment.DataHeader.RANK) >= RerolledRank && kind.GetInt(DataEquipment.DataHeader.can_xilian) == 1)
        .OrderBy(static piece => piece.Position).MaxBy(static piece => piece.Randomatt.Count);

    private void ShowNeedStrong() => items.Show(Tables.data_NeedStrong.Values, (PracticeItem item, NeedStrong row) =>
    {
        var (kind, function) = (row.GetData(NeedStrong.DataHeader.type), row.GetInt(NeedStrong.DataHeader.unlock));
        var (first, next) = (row.GetData(NeedStrong.DataHeader.text), row.GetData(NeedStrong.DataHeader.next));
        // Only the forge row can have a maker. While there is one, the row is not shown as locked
        // even if its function is closed, because the player can go to that person instead.
        var maker = kind == Forge ? Game.MakerOfBetter : null;
        var isClosed = maker is null && IsClosed(function);
        // A followed row shows its next text. The practice room needs more than one open seat, so
        // a single seat still shows the first text; kinds not named here keep the first text for
        // good.
        var isFollowed = kind switch
        {
            Forge => maker is null && Game.GetfunctionIsOpen(function),
            Meridians => Game.Meridians.HasBegunWell,
            PracticeRoom => Game.PracticeSeats.All.Count(static seat => seat.IsOpen) > 1,
            _ => false,
        };
        // These words do not block the button. They are shown only when the row is not closed,
        // since the opening hint takes their place.
        var obstacle = kind switch
        {
            Stages when Game.Breakthroughs.Next is null => "还没有哪门练到顶",
            PracticeRoom => Game.PracticeSeats.Obstacle,
            Attributes when WorthRerolling is null => "还没有三阶的装备",
            _ => "",
        };
        // A maker is the goal only while the forge function is closed; once it is open, the button
        // leads to the forge page even if a maker exists.
        item.InitShow(
            row.GetData(NeedStrong.DataHeader.tip), row.GetData(NeedStrong.DataHeader.name), isFollowed ? next : first, row.GetInt(NeedStrong.DataHeader.star),
            maker is not null && IsClosed(function) ? WayTo(maker) : WayTo(function, menu => OpneStronge(menu, kind)),
            isClosed ? Game.OpeningOf(function) : obstacle, isClosed);
    });

    private static void OpneStronge(IMenu menu, string type)
    {
        switch (type)
        {
            case Forge: menu.DuanzaoOnclick(); break;
            case "2": menu.PartnerOnClick(); break;
            case Meridians: menu.ShowAdvisedMeridian(); break;
            case Stages: menu.SkillBtnOnClick(ArtPages.Breakthrough, ""); break;
            case PracticeRoom: menu.SkillBtnOnClick(ArtPages.Practice, ""); break;
            // The choice of tab and piece is stored before the page opens. The piece is looked up
            // anew at the press, with the lowest position winning a tie, and 0 stands for no
            // suitable piece.
            case Attributes:
                (Game.duanzaoid, Game.duanzaoitemid) = (Rerolling, WorthRerolling?.Onlyid ?? 0);
                menu.DuanzaoOnclick();
                break;
        }
    }
}
