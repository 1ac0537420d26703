using Mofeng.Client.Game;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Activities;

/// <summary>What makes one stronger. Whoever has done what a line says first reads what comes next.</summary>
public sealed partial class PracticePanel
{
    private const string Forge = "1", Meridians = "3", Stages = "4", PracticeRoom = "5";
    private const int Practice = 2, Breakthrough = 4, Rerolling = 2;

    private void ShowNeedStrong() => items.Show(Tables.data_NeedStrong.Values, (PracticeItem item, NeedStrong row) =>
    {
        var (kind, function) = (row.GetData(NeedStrong.DataHeader.type), row.GetInt(NeedStrong.DataHeader.unlock));
        var (first, next) = (row.GetData(NeedStrong.DataHeader.text), row.GetData(NeedStrong.DataHeader.next));
        var maker = kind == Forge ? Game.MakerOfBetter : null;
        var isFollowed = kind switch
        {
            Forge => maker is null && Game.GetfunctionIsOpen(function),
            Meridians => Game.Meridians.HasBegunWell,
            PracticeRoom => Game.PracticeSeats.All.Count(static seat => seat.IsOpen) > 1,
            _ => false,
        };
        var obstacle = kind switch
        {
            Stages when Game.Breakthroughs.Next is null => "还没有哪门练到顶",
            PracticeRoom => Game.PracticeSeats.Obstacle,
            _ => "",
        };
        item.InitShow(
            row.GetData(NeedStrong.DataHeader.tip), row.GetData(NeedStrong.DataHeader.name), isFollowed ? next : first, row.GetInt(NeedStrong.DataHeader.star),
            obstacle.Length > 0 ? null : maker is not null ? WayTo(maker) : WayTo(function, menu => OpneStronge(menu, kind)),
            obstacle.Length > 0 ? obstacle : Game.OpeningOf(function));
    });

    private static void OpneStronge(IMenu menu, string type)
    {
        switch (type)
        {
            case Forge: menu.DuanzaoOnclick(); break;
            case "2": menu.PartnerOnClick(); break;
            case Meridians: menu.ShowAdvisedMeridian(); break;
            case Stages: menu.SkillBtnOnClick(Breakthrough, ""); break;
            case PracticeRoom: menu.SkillBtnOnClick(Practice, ""); break;
            case "6":
                Game.duanzaoid = Rerolling;
                menu.DuanzaoOnclick();
                break;
        }
    }
}
