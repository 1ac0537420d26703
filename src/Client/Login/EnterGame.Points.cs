using System.Globalization;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>
/// The player spends twenty points on the four talents of the new hero. When a slider is set, it reports its change at once, before the
/// setter returns. So <see cref="Valuechange"/> can be called again while it is still running, and must then lead to the same result.
/// </summary>
public sealed partial class EnterGame
{
    private const int FreePoints = 20, Gifts = 4, MostAtOnce = TalentRow.Most - TalentRow.Least;

    [Part("att/tizhi")] private readonly TalentRow _physique = null!;
    [Part("att/jingu")] private readonly TalentRow _muscle = null!;
    [Part("att/wuxing")] private readonly TalentRow _comprehension = null!;
    [Part("att/fuyuan")] private readonly TalentRow _luck = null!;
    [Part("att/point/num")] private readonly Text _pointsLeft = null!;
    [Part("att/resert")] private readonly Button _reset = null!;
    [Part("att/random")] private readonly Button _chance = null!;

    /// <summary>
    /// The values of the four sliders when the points were last enough. If the player wants more than he has, the sliders go back to them.
    /// </summary>
    private readonly int[] lastslidernum = new int[Gifts];

    private TalentRow[] attnum = [];
    private int point = FreePoints;

    private void BindPoints()
    {
        attnum = [_physique, _muscle, _comprehension, _luck];
        foreach (var row in attnum)
        {
            row.Changed += () => Valuechange(row);
            row.Asked += infobutton.Click;
        }

        _reset.SetClick(ResertOnclick);
        _chance.SetClick(RandomAttClick);
        ResertOnclick();
    }

    private void Valuechange(TalentRow row)
    {
        row.ShowValue();
        jisuanNum();
        if (point < 0)
        {
            Resertslidervalue();
            SwitchPlus(false);
            return;
        }

        GetValue();
        SwitchPlus(point > 0);
    }

    private void jisuanNum()
    {
        point = FreePoints - attnum.Sum(row => row.Value - TalentRow.Least);
        _pointsLeft.Value = point.ToString(CultureInfo.InvariantCulture);
    }

    private void GetValue()
    {
        for (var i = 0; i < Gifts; i++)
            lastslidernum[i] = attnum[i].Value;
    }

    private void Resertslidervalue()
    {
        for (var i = 0; i < Gifts; i++)
            attnum[i].Value = lastslidernum[i];
    }

    private void SwitchPlus(bool on)
    {
        foreach (var row in attnum)
            row.MayGrow = on;
    }

    private void ResertOnclick()
    {
        foreach (var row in attnum)
            row.Value = TalentRow.Least;
        foreach (var row in attnum)
            Valuechange(row); // a slider that already had this value reports no change
    }

    /// <summary>Spends all points at random: a draw for each of the first three talents, and the rest for luck.</summary>
    private void RandomAttClick()
    {
        var gains = new int[Gifts];
        do
        {
            gains[0] = ro.Next(MostAtOnce);
            gains[1] = ro.Next(MostAtOnce);
            gains[2] = ro.Next(Math.Min(FreePoints - gains[0] - gains[1], MostAtOnce));
            gains[3] = FreePoints - gains[0] - gains[1] - gains[2];
        }
        while (gains[3] > MostAtOnce);

        ResertOnclick();
        for (var i = 0; i < Gifts; i++)
            attnum[i].Value += gains[i];
    }
}
