namespace Mofeng.Client.Game;

/// <summary>What has changed, so that pages redraw it.</summary>
[Flags]
internal enum Stale
{
    Money = 1,
    Goods = 2,
    Title = 4,
    Arts = 8,
    People = 16,
}
