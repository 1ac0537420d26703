using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Game;

/// <summary>The bar on top of every full-screen page: title, way back, and the player's money.</summary>
public sealed class PageTitle : TipPlace
{
    [Part("tipsname")] private readonly Text _title = null!;
    [Part("return")] private readonly Button _back = null!;
    [Part("Image_coin/Text")] private readonly Text _coin = null!;
    [Part("Image_coin/Image")] private readonly Button _coinIcon = null!;
    [Part("Image_gold/Text")] private readonly Text _gold = null!;
    [Part("Image_gold/Image")] private readonly Button _goldIcon = null!;
    [Part("bg (2)")] private readonly Element _secondRow = null!;
    [Part("bg (3)")] private readonly Element _contributionRow = null!;

    /// <summary>
    /// In canvas units. Tips stand here in one or two rows: the height of a row, the distance from title and money, and the distance
    /// between two tips.
    /// </summary>
    private const float RowHeight = 38, Air = 24, Between = 56;

    /// <summary>
    /// In canvas units. The lower edge of the bar is torn off, so the middle of what can be seen of it lies this much higher.
    /// </summary>
    private const float Raised = 4;

    private Element[] _purses = [];
    private Action? _leave;

    /// <summary>Called when the player has left the page by the back button, and not in another way.</summary>
    internal Action? WentBack { get; set; }

    private bool _showsContribution, _showsExperience, _showsCourage, _showsContestPoints;

    /// <summary>Sets how the page closes, for the back button and for the way to the shop.</summary>
    public void SetBackAction(Action? action)
    {
        _leave = action;
        _back.SetClick(() =>
        {
            Game.WentBackAt = Stage.Clock.RealTime;
            action?.Invoke();
            WentBack?.Invoke();
        });
        RefeshMoney();
    }

    public void SetTitle(string name) => _title.Value = name;

    public void RefeshMoney()
    {
        var user = Game.GetUser();
        _coin.Value = Game.Gethuobistr(user.Coin);
        _gold.Value = Game.Gethuobistr(user.Gold);
        ShowOthers();
    }

    /// <summary>From now on the bar also shows each kind of money whose argument is 1.</summary>
    public void RefeshOtherHuobi(int gongxian, int lilian, int yongqi, int jingji)
    {
        (_showsContribution, _showsExperience, _showsCourage, _showsContestPoints) = (gongxian == 1, lilian == 1, yongqi == 1, jingji == 1);
        ShowOthers();
    }

    public void SetBtnClick()
    {
        _coinIcon.SetClick(Game.OpenBuyPage);
        _goldIcon.SetClick(GoToShop);
    }

    internal override bool IsDark => true;

    /// <summary>
    /// Tips stand in two rows between title and money: the newest tip in the lower row, all others in the upper one. If the upper row would
    /// get too long, only the oldest tip stays there, and the others stand in the lower row.
    /// </summary>
    internal override (Vector2 Middle, float Scale) PlaceOf(int line, IReadOnlyList<float> widths)
    {
        var left = _title.Element.WorldPosition.X + _title.Element.LocalMin.X + _title.PreferredSize.X + Air;
        var right = float.MaxValue;
        foreach (var purse in _purses)
            if (purse.Active)
                right = Math.Min(right, purse.WorldPosition.X + purse.LocalMin.X);
        right -= Air;
        var above = widths.Count - 1;
        if (above > 1 && LengthOf(widths.Take(above)) > right - left)
            above = 1;
        var isBelow = line >= above;
        var first = isBelow ? above : 0;
        var width = LengthOf(isBelow ? widths.Skip(above) : widths.Take(above));
        var before = line > first ? LengthOf(widths.Take(line).Skip(first)) + Between : 0;
        var scale = Math.Min(above > 0 ? 0.95f : 1, (right - left) / width);
        var middle = Element.WorldPosition + Element.LocalMin + (Element.ActualSize / 2);
        var start = Math.Clamp(middle.X - (width * scale / 2), left, Math.Max(left, right - (width * scale)));
        var up = above == 0 ? 0 : isBelow ? -RowHeight / 2 : RowHeight / 2;
        return (new Vector2(start + ((before + (widths[line] / 2)) * scale), middle.Y + Raised + up), scale);
    }

    private static float LengthOf(IEnumerable<float> lines) => lines.Sum(static width => width + Between) - Between;

    protected override void Wake() => _purses = [_coin.Element.Parent!, _gold.Element.Parent!, _secondRow, _contributionRow];

    protected override void Enabled()
    {
        base.Enabled();
        Game.Action_RefreshMoney += RefeshMoney;
        SetBtnClick();
    }

    protected override void Disabled()
    {
        base.Disabled();
        Game.Action_RefreshMoney -= RefeshMoney;
    }

    private void ShowOthers()
    {
        var user = Game.GetUser();
        _secondRow.Active = _showsExperience || _showsCourage || _showsContestPoints;
        _contributionRow.Active = _showsContribution;
        Show("Image_gongxian", _showsContribution, user.Gongxian);
        Show("Image_lilian", _showsExperience, user.Lilianzhi);
        Show("Image_yongqi", _showsCourage, user.Yongqi);
        Show("Image_jingji", _showsContestPoints, user.Jingji);
    }

    private void Show(string slot, bool isWanted, int amount)
    {
        var element = Element.Find(slot);
        element.Active = isWanted;
        if (isWanted)
            element.Find<Text>("Text").Value = Game.Gethuobistr(amount);
    }

    private void GoToShop()
    {
        if (!Game.GoToShop())
            return;
        if (_leave is not null)
            _leave();
        else
            Element.Parent?.Destroy();
    }
}
