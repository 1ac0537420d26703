namespace Mofeng.Rules.Sums;

public static class RoleName
{
    /// <summary>What is wrong with a name, in the words that the player reads; nothing when it may be used.</summary>
    /// <param name="name">The name as typed.</param>
    /// <param name="banned">Words that no name may contain, separated by commas.</param>
    public static string? Refusal(string name, string banned)
    {
        if (name.Length is < 2 or > 6)
            return "请输入2-6位字符！";

        // Where the name is shown, these signs would be read as tags of the text.
        return name.Any(letter => char.IsControl(letter) || letter is '<' or '>') || banned.Split(',').Any(word => word.Length > 0 && name.Contains(word, StringComparison.Ordinal))
            ? "名字包含违法字符，请重新输入"
            : null;
    }
}
