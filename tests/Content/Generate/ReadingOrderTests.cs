using System.Text.RegularExpressions;
using Mofeng.Content.Check;

namespace Mofeng.Tests.Content.Generate;

/// <summary>The story keeps some secrets for many chapters. No text that the player can read before may give them away.</summary>
public sealed class ReadingOrderTests
{
    private static readonly Lazy<IReadOnlyList<ReadingOrder.Entry>> All = new(() =>
        ReadingOrder.Of(TableSourcesTests.AllTexts(), Directory.GetFiles(Path.Combine(TableSourcesTests.Content, "reels"))
            .Select(file => (Path.GetFileNameWithoutExtension(file), File.ReadAllText(file)))));

    [Theory]
    // the task and the moment in which the secret is told, and words that would give it away
    [InlineData("10103", "end", "老九.*行墨|行墨.*(老九|钓鱼)")]
    [InlineData("10104", "offer", "(阿永|孩子|娃).{0,8}[挂点提].{0,3}灯|[挂点提]灯的(孩子|娃)")]
    [InlineData("10105", "offer", "村长.*断水|断水.*村长|村长｜.*砍|阿宋.*村长")]
    [InlineData("10106", "end", "就许她穿一只|留给阿永|给阿永留")]
    [InlineData("10107", "end", "闻人渡.*(阿永|哥哥|弟弟)|(阿永|哥哥).*闻人渡")]
    [InlineData("10115", "end", "裴怀谷.*给.{0,6}灯|灯.{0,4}裴怀谷")]
    [InlineData("10356", "offer", "改了新书")]
    public void A_secret_is_kept_until_it_is_told(string task, string moment, string secret)
    {
        var before = All.Value.TakeWhile(entry => entry.When != task || entry.What != moment).ToList();
        Assert.InRange(before.Count, 1000, All.Value.Count - 1);
        Assert.DoesNotContain(before, entry => Regex.IsMatch($"{entry.Whose}｜{entry.Text}", secret));
        Assert.Contains(All.Value.Skip(before.Count), entry => Regex.IsMatch($"{entry.Whose}｜{entry.Text}", secret));
    }

    /// <summary>The last line of the song is sung only once, after the end of the story.</summary>
    [Fact]
    public void Nobody_says_the_last_line_of_the_song() =>
        Assert.DoesNotContain(All.Value, static entry => entry.Text.Contains("给你买新鞋"));

    [Fact]
    public void Everything_that_is_said_can_be_heard()
    {
        var heard = All.Value.Select(entry => entry.When).ToHashSet();
        Assert.Contains("10121", heard);
        Assert.Contains("10122", heard);
        Assert.True(All.Value.Count(entry => entry.What is "offer" or "end" or "yes" or "no") > 1200);
        Assert.Contains(All.Value, static entry => entry.What == "greeting");
        Assert.Contains(All.Value, static entry => entry.What == "bounty");
        Assert.Contains(All.Value, static entry => entry.Text.Contains("才肯给的"));
    }
}
