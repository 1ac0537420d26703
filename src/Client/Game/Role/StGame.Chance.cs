namespace Mofeng.Client.Game;

public sealed partial class StGame
{
    /// <summary>1 to <paramref name="num"/>.</summary>
    public int MyRandom(int num) => MyRandom(1, num);

    /// <summary>From <paramref name="start"/> to <paramref name="end"/>, both included.</summary>
    public int MyRandom(int start, int end) => ro.Next(start, end + 1);

    /// <summary>A chance of <paramref name="num"/> in <paramref name="num2"/>.</summary>
    public bool RandomSuccess(int num, int num2) => MyRandom(num2) <= num;
}
