using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>The ways that the menu bar knows, for a page beside it that leads there.</summary>
public interface IMenu
{
    /// <summary>The hero can do something now that only today offers.</summary>
    bool HasWorkToday { get; }

    /// <summary>The page with these ways itself.</summary>
    void PracticeOnClick();

    void ShilianBtnOnClick();

    void RankOnclick();

    void TowerOnclick();

    void DuanzaoOnclick();

    void PartnerOnClick();

    void jingmaiBtnOnClick();

    /// <summary>Opens the page of meridians at the one that makes the hero a better fighter.</summary>
    void ShowAdvisedMeridian();

    void SkillBtnOnClick(int page, string id);

    /// <summary>Whether the hero may go where somebody is.</summary>
    bool Reaches(DataMapEvent who);

    /// <summary>Whether the story has opened a way from here to somebody in the same place.</summary>
    bool HasWayTo(DataMapEvent who);

    /// <summary>Sends the hero to somebody, or to where the way to him begins.</summary>
    void GoTo(DataMapEvent who);
}
