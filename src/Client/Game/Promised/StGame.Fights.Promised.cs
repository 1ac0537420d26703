namespace Mofeng.Client.Game;

/// <summary>
/// Members with which pages that are written outside this repository may ask about the running fight, or the last one. The game itself uses
/// <see cref="Fight"/> and <see cref="Outcome"/>.
/// </summary>
public sealed partial class StGame
{
    public bool IsNormalFight => Fight is { BreaksWithLink: true };

    public bool Tower => Latest?.Kind is FightKind.Tower or FightKind.Master;

    public bool rank => Latest?.Kind is FightKind.Contest;

    public int MingwangNowindex => Latest?.Rung ?? -1;

    public RoleInfo enemyRoleInfo => Latest?.Rival ?? new();

    public BpUser enemy => Latest?.Opponent ?? new();

    public List<BpSkill> enemyskill => [.. Latest?.Contestant.Arts.Select(static art => new BpSkill { Serial = art }) ?? []];

    public string enemyMusic => Latest?.Music ?? Fight.UsualMusic;

    public bool win => Outcome is { IsWon: true };

    public bool zhaungbei => Outcome is { Remedy: Remedy.Equipment };

    public bool wuxue => Outcome is { Remedy: Remedy.Arts };

    public bool jingmai => Outcome is { Remedy: Remedy.Meridians };

    public GameScene lastGameScene => Outcome is null ? GameScene.StoryUIPanel : GameScene.Battle;

    private Fight? Latest => Fight ?? Outcome?.Fight;
}
