using System.Globalization;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Contests;

/// <summary>A line of a ranking.</summary>
public sealed class RankLine : GamePart
{
    private const int Badges = 3;

    [Part("Image_rankicon")] private readonly Image _badge = null!;
    [Part("Image_rankicon/Text_rank")] private readonly Text _rank = null!;
    [Part("Image_icon")] private readonly Portrait _face = null!;
    [Part("Text_name")] private readonly Text _name = null!;
    [Part("Text_menpai")] private readonly Text _school = null!;
    [Part("Text_winCount")] private readonly Text _group = null!;
    [Part("Text_fightCount")] private readonly Text _score = null!;

    /// <summary>A player in the ranking by points.</summary>
    public void Show(RoleInfo role)
    {
        ShowWho(role);
        _group.Value = role.GroupName;
        _score.Value = $"{role.Score}";
    }

    /// <summary>A player in the ranking where opponents are chosen, with fights won and lost.</summary>
    /// <param name="isOwn">The line shows the hero himself: before his first victory it has no numbers.</param>
    public void ShowFights(RoleInfo role, bool isOwn = false)
    {
        ShowWho(role);
        _group.Value = isOwn && role.FightWinCount < 1
            ? "---"
            : $"<color=green>{role.FightWinCount}</color>/<color=red>{role.FightCount - role.FightWinCount}</color>";
        _score.Value = Tables.GetDataTowerRank($"{role.DivisionLevel}")?.GetData(DataTowerRank.DataHeader.name) ?? "";
    }

    /// <summary>A player in the ranking of the tower, with his best floor.</summary>
    public void ShowClimb(RoleInfo role)
    {
        ShowWho(role);
        _group.Value = "";
        _score.Value = $"{role.MaxScore}";
    }

    /// <summary>A master of the ladder.</summary>
    /// <param name="gift">What the hero gets for his first victory over this master.</param>
    public void Show(int rank, int face, string name, string fame, bool isBeaten, BpItem? gift)
    {
        ShowWho(rank, face, name);
        _school.Value = fame;
        _group.Value = isBeaten ? "<color=green>挑战成功</color>" : "未挑战，首胜可得";
        _score.Value = "";
        var thing = Element.Find<Thing>("gift");
        thing.Element.Active = !isBeaten && gift is not null;
        if (gift is not null)
            thing.Show(gift.Id, gift.NumBag);
    }

    public void SetClick(Action click) => Element.Get<Button>().SetClick(click);

    private void ShowWho(RoleInfo role)
    {
        ShowWho(role.Rank, int.TryParse(role.HeadId, CultureInfo.InvariantCulture, out var head) ? head : 0, role.Name);
        _school.Value = Game.Getmenpai(role.MenPai);
    }

    /// <summary>The first three have badges. A hero who has not fought yet has no rank.</summary>
    private void ShowWho(int rank, int face, string name)
    {
        _badge.Picture = rank is >= 1 and <= Badges ? Assets.Pages.Picture($"rank_{rank}") : null;
        _rank.Value = rank < 1 ? "---" : $"{rank}";
        _face.Show(face);
        _name.Value = name;
    }
}
