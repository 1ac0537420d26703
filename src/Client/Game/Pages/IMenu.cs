using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What the menu bar can open. Other pages use it to lead the player there.</summary>
public interface IMenu
{
    /// <summary>Whether there is something that the hero can do only today.</summary>
    bool HasWorkToday { get; }

    /// <summary>Opens the list of what the hero can do today.</summary>
    void PracticeOnClick();

    void ShilianBtnOnClick();

    void RankOnclick();

    void TowerOnclick();

    void DuanzaoOnclick();

    void PartnerOnClick();

    void jingmaiBtnOnClick();

    /// <summary>Opens the page of meridians with the one that makes the hero stronger in fights.</summary>
    void ShowAdvisedMeridian();

    /// <summary>Opens the page of martial arts.</summary>
    /// <param name="page">One of <see cref="ArtPages"/>.</param>
    /// <param name="id">The art to practise; empty for none.</param>
    void SkillBtnOnClick(int page, string id);

    /// <summary>Whether the hero may go to this person.</summary>
    bool Reaches(DataMapEvent who);
}
