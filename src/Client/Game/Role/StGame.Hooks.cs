namespace Mofeng.Client.Game;

/// <summary>Events of the game. Pages add their handlers when they open and remove them when they close.</summary>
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

    // Pages that show these things have to redraw them
    public Action? Action_RefreshMoney, RefreshTitle, Action_RefreshTaskTarget, Action_RefreshRewardBtn, RoleBagRefresh;

    /// <summary>An art, a loadout, a practice or a meridian has changed.</summary>
    public Action? ArtsMoved;

    /// <summary>The server has told which people travel with the hero.</summary>
    public Action? CompanionsTold;

    // The link and the map
    public Action? CloseAIFight, SetCampos;

    /// <summary>The state of tasks has changed; true when one has ended or can be handed in.</summary>
    public Action<bool>? TasksMoved;

    /// <summary>The hero has to travel by the way with this number: to where a task begins, or into a trial.</summary>
    public Action<int>? TravelBegins;
}
