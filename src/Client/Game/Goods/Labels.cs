using Mofeng.Client.Resources;
using Mofeng.Engine.Draw;

namespace Mofeng.Client.Game;

/// <summary>How the game names the quality, kind, rank and place on the body of goods, and frames them by quality.</summary>
internal static class Labels
{
    private const string Nothing = "暂无";

    private static readonly string[] Qualities = ["普通", "优秀", "精良", "史诗", "传说"];
    private static readonly string[] Kinds = ["武功", "材料", "其他"];
    private static readonly string[] Ranks = ["一阶", "二阶", "三阶", "四阶"];
    private static readonly string[] Parts = ["武器", "衣服", "裤子", "鞋子", "戒指", "饰品"];

    public static string Quality(int quality) => Word(Qualities, quality, Nothing);

    public static string Kind(int kind) => Word(Kinds, kind, Nothing);

    public static string Rank(int rank) => Word(Ranks, rank, Ranks[0]);

    public static string Part(int part) => Word(Parts, part, Nothing);

    /// <summary>The frame in the colour of a quality.</summary>
    public static Sprite? Frame(int quality) => StResource.GetInstance().Pages.Picture($"cell_q{(quality is >= 1 and <= 5 ? quality : 1)}");

    private static string Word(string[] words, int number, string other) => number >= 1 && number <= words.Length ? words[number - 1] : other;
}
