namespace Mofeng.Client.Game;

/// <summary>The ways that the menu bar knows, for a page beside it that leads there.</summary>
public interface IMenu
{
    /// <summary>The page with these ways itself.</summary>
    void PracticeOnClick();

    void ShilianBtnOnClick();

    void RankOnclick();

    void DuanzaoOnclick();

    void PartnerOnClick();

    void jingmaiBtnOnClick();

    void SkillBtnOnClick(int page, string id);
}
