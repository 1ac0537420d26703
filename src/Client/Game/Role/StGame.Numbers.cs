using System.Globalization;

namespace Mofeng.Client.Game;

/// <summary>Numbers as the player reads them.</summary>
public sealed partial class StGame
{
    private const string Digits = "十一二三四五六七八九";

    /// <summary>Amounts from a million on are written in units of ten thousand.</summary>
    public string Gethuobistr(int num) => num < 1_000_000
        ? num.ToString(CultureInfo.InvariantCulture)
        : (num / 10_000).ToString(CultureInfo.InvariantCulture) + "万";

    /// <summary>The Chinese figure for 1 to 9; empty for other numbers.</summary>
    public string GetNumforChinese(int num) => num is >= 1 and <= 9 ? Digits[num].ToString() : "";

    /// <summary>A number from 1 to 99 in Chinese, as it is spoken. The text must be the same number in digits.</summary>
    public string ReturnStr(string inputNum, int num)
    {
        if (num == 10)
            return "十";
        var spoken = "";
        for (var i = 0; i < inputNum.Length; i++)
        {
            spoken += Digits[inputNum[i] - '0'];
            if (i != 0)
                continue;
            if (num is >= 11 and <= 19)
                spoken = "";
            if (num >= 11 && num % 10 != 0)
                spoken += "十";
        }

        return spoken;
    }
}
