/*
 * Pins down how SpeechLines.Of breaks speech into rows. Rows turns each line break into "|", so
 * that a case shows its expected rows within one string.
 */
using Mofeng.Client.Game;

namespace Mofeng.Tests.Client.Game;

public sealed class SpeechLinesTests
{
    /// <summary>
    /// Eleven signs still fit one row, while fourteen become eleven and three. A "$" breaks the row
    /// and is not shown. In "罢了。人拦得住，水拦不住。" the full stop wins over the later comma.
    /// </summary>
    [Theory]
    [InlineData("站直了说话。", "站直了说话。")]
    [InlineData("一二三四五六七八九十一", "一二三四五六七八九十一")]
    [InlineData("快醒醒！村长的船不见了！", "快醒醒！|村长的船不见了！")]
    [InlineData("一二三四五六七八九十一二三四", "一二三四五六七八九十一|二三四")]
    [InlineData("小本生意，最怕人情。你去$说一声。", "小本生意，最怕人情。|你去|说一声。")]
    [InlineData("（放下了一盏。又一盏。）", "（放下了一盏。|又一盏。）")]
    [InlineData("一二三四五六七八九“十”一二三四", "一二三四五六七八九|“十”一二三四")]
    [InlineData("罢了。人拦得住，水拦不住。", "罢了。|人拦得住，水拦不住。")]
    [InlineData("一二$三四五六七八九十一二三", "一二|三四五六七八九十一二三")]
    public void A_row_ends_where_one_breathes(string said, string shown) => Assert.Equal(shown, Rows(said));

    /// <summary>
    /// The first case has twelve signs and the second thirteen, yet both stay whole, because only
    /// closing punctuation runs past the eleventh.
    /// </summary>
    [Theory]
    [InlineData("（对铁钩）你怎么回来了？", "（对铁钩）你怎么回来了？")]
    [InlineData("（他换了一把最细的凿子。）", "（他换了一把最细的凿子。）")]
    [InlineData("那我让彪子去！$他去了就是两个挂在上头！", "那我让彪子去！|他去了就是两个挂在上头！")]
    [InlineData("师父只说了一个字：$悔。", "师父只说了一个字：|悔。")] // the writer wants the pause before this single sign
    public void No_row_has_one_sign_only_because_the_last_one_was_full(string said, string shown) => Assert.Equal(shown, Rows(said));

    /// <summary>
    /// Counted without its tags, the first text has eleven signs and the second thirteen, so only
    /// the second breaks, inside the coloured part.
    /// </summary>
    [Theory]
    [InlineData("一二三四五<color=#A63A2B>六七八九十一</color>", "一二三四五<color=#A63A2B>六七八九十一</color>")]
    [InlineData("一二三四五<color=#A63A2B>六七八九十一二三</color>", "一二三四五<color=#A63A2B>六七八九十一|二三</color>")]
    public void Colours_take_no_room(string said, string shown) => Assert.Equal(shown, Rows(said));

    private static string Rows(string said) => SpeechLines.Of(said).Replace('\n', '|');
}
