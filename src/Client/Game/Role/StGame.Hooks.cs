namespace Mofeng.Client.Game;

/// <summary>
/// Screens add their handlers when they open and take them off when they close; whoever changes something raises the hook.
/// </summary>
public sealed partial class StGame
{
    // Red points and page openers of the menu bar
    public Action? ShowRedpoint, HideRedpoint, ShowSkillredpoint, HideSkillredpoint;
    public Action? DuanzaoRedPoint, HideDuanzaoRedPoint, RankRedpoint, ShilianRedpoint;
    public Action? SetFunctionUnlock, OnPraticeIRefesh, Openduanzaopage, OpenBuyCoinPage, OpenShop, OpenHeroPage;
    public Action<bool>? OnActiveRefesh;

    // Steps of the new-player guide
    public Action? YindaoSkill, yindaoliangong, yindaoYuanfen, yindaoJingmai, yindaoJinglian, yindaoRank;
    public Action? yindaoEnrol, yindaoworld, YindaoLiandan, yindaomap, yindaoFight, yindaoRoleBagSkill;
    public Action? yindaoRole, YindaoZengsong, YindaoEquipZhizuo, YindaoShilian, YindaoShaolin, YindaoWudang, Yindaoemei, YindaoGaibang;

    // Refreshing what is shown
    public Action? Action_RefreshMoney, RefreshTitle, Action_RefreshTaskTarget, Action_RefreshRewardBtn, RoleBagRefresh;

    /// <summary>An art, a loadout, a practice or a meridian has changed.</summary>
    public Action? ArtsMoved;

    /// <summary>The server has told who travels with the hero.</summary>
    public Action? CompanionsTold;

    // The link and the map
    public Action? CloseAIFight, SetCampos;

    /// <summary>Tasks have come forward; true when one has ended or can be handed in.</summary>
    public Action<bool>? TasksMoved;

    /// <summary>A task begins somewhere else: this way leads there.</summary>
    public Action<int>? TravelBegins;
}
