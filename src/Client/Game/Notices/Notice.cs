using System.Globalization;
using System.Numerics;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// The dialog in which the game asks the player something and, in the same object, the loading bar. To ask something: activate the element,
/// fill in title and text, choose the buttons, then add handlers. Activating the hidden element drops all earlier handlers.
/// </summary>
public sealed class Notice : GamePart
{
    public delegate void yesbtnonclick();

    public delegate void Nobtnonclick();

    private const int LoadingTip = 10;

    /// <summary>Milliseconds from one per cent of the loading bar to the next, while the server makes a new role.</summary>
    private const int FillingPeriod = 300;

    [Part("tips")] private readonly Element _tips = null!;
    [Part("tips/title")] private readonly Text _title = null!;
    [Part("tips/des")] private readonly Text _text = null!;
    [Part("tips/btnlist")] private readonly Element _buttons = null!;
    [Part("tips/btnlist/1")] private readonly Button _yes = null!;
    [Part("tips/btnlist/1")] private readonly Shortcut _enter = null!;
    [Part("tips/btnlist/1/Text")] private readonly Text _yesCaption = null!;
    [Part("tips/btnlist/2")] private readonly Button _no = null!;
    [Part("tips/btnlist/2/Text")] private readonly Text _noCaption = null!;
    [Part("Slider")] private readonly Element _bar = null!;
    [Part("Slider/Text")] private readonly Text text_value = null!;
    [Part("Slider/Fill Area/Fill")] private readonly Image _fill = null!;
    [Part("Slider/anim/drop")] private readonly Element _drop = null!;
    [Part("Slider/logo/logo")] private readonly Element _logoPicture = null!;
    [Part("Slider/logo/Text")] private readonly Text _loadingTip = null!;

    private readonly List<DataText> listtext = [];

    public event yesbtnonclick? yesclick;

    public event Nobtnonclick? noclick;

    /// <summary>Whether the Enter key says yes to the question. It does not when something would be gone for good: that takes a press.</summary>
    public bool TakesEnter
    {
        set => _enter.IsOff = !value;
    }

    public bool IsAsking => Element.Active && _tips.Active;

    /// <summary>The tip shown with the loading bar. It stays the same until the game ends, and is empty before the first loading.</summary>
    public string Tip => _loadingTip.Value;

    public void filltitle(string str)
    {
        _title.Value = str;
        _title.Element.Active = true;
    }

    public void filldes(string str)
    {
        // A new question replaces one that is still open. The handlers of the old question are dropped, as if it had not been answered.
        if (_tips.Active)
            ResetHandlers();
        _text.Value = str;
        _text.Element.Active = true;
        _tips.Active = true;
        Element.ToFront(); // pages and the guide may have come up since the last question
        Stage.Haste.LetRead(_tips); // its buttons may appear where the player is just pressing
    }

    public void BtnIsShow(bool yesbtn, bool nobtn, string yesbtnstr, string Nobtnstr)
    {
        _yes.Element.Active = yesbtn;
        _yesCaption.Value = yesbtnstr;
        _no.Element.Active = nobtn;
        _noCaption.Value = Nobtnstr;
        _bar.Active = false;
    }

    /// <summary>Begins a loading phase.</summary>
    public void ShowSlider()
    {
        if (_tips.Active)
            return;
        Element.Active = true;
        Element.Get<Animator>().Rest(); // a question fades in, but half a loading picture over the last page would only flash
        _bar.Active = true;
        _logoPicture.KillTweens();
        _logoPicture.Rotation = 0;
        _logoPicture.TurnTo(-360, 6).Ease(Ease.Linear).Repeat();
        Fill(0);
        ChooseTip();
        text_value.Value = "00%";
    }

    public void ShowSlider(float value)
    {
        if (_tips.Active)
            return;
        _bar.Active = true;
        Fill(value);
        text_value.Value = Math.Round(value * 100, MidpointRounding.AwayFromZero).ToString("00", CultureInfo.InvariantCulture) + "%";
    }

    public void ShowSlider(string value)
    {
        if (_tips.Active)
            return;
        _bar.Active = true;
        Fill(1);
        text_value.Value = value;
    }

    /// <summary>Fills the loading bar little by little while the server makes a new role. The page that gets the answer hides it.</summary>
    public void FillSlider()
    {
        ShowSlider();
        ShowSlider(0.1f);
        var filled = 0.2f;
        TimeAction growing = null!;
        growing = TickManage.DeaultTick.InvokeLoop(_ =>
        {
            // If the bar has been hidden meanwhile, nothing more is to be done.
            if (Element.Active)
                ShowSlider(filled);
            filled += 0.01f;
            if (filled >= 1 || !Element.Active)
                TickManage.DeaultTick.ClearInvoke(growing);
        }, 0, FillingPeriod, null);
    }

    public void HideSlider()
    {
        _logoPicture.KillTweens();
        _bar.Active = false;
        if (!_tips.Active)
            Element.Active = false;
    }

    public void click1() => Close();

    public void click2() => Close();

    protected override void Wake()
    {
        _yes.SetClick(() => yesclick?.Invoke());
        _no.SetClick(() => noclick?.Invoke());
    }

    protected override void Enabled()
    {
        ResetHandlers();
        _bar.Active = false;
        _title.Element.Active = false;
        _text.Element.Active = false;
        for (var i = _buttons.Children.Count - 1; i >= 0; i--)
            _buttons.Child(i).Active = false;
    }

    // A page has hidden the dialog, so its question is over. It must neither come back with the next loading bar nor keep that from being shown.
    protected override void Disabled() => _tips.Active = false;

    private void ResetHandlers()
    {
        yesclick = click2;
        noclick = click1;
    }

    private void Close() => Element.Active = false;

    private void Fill(float share)
    {
        _fill.Amount = share;
        _drop.Anchor = new Vector2(share, 0.5f); // the drop moves with the end of the bar
    }

    /// <summary>
    /// Chooses the tip below the loading bar. It stays until everything is loaded, since the player could not read a second one in time.
    /// </summary>
    private void ChooseTip()
    {
        if (Tip.Length > 0)
            return;
        listtext.Clear();
        if (Tables.GetDataText() is not { } tips)
            return;
        foreach (var (_, row) in tips)
            if (row.GetInt(DataText.DataHeader.type) == LoadingTip)
                listtext.Add(row);
        if (listtext.Count > 0)
            _loadingTip.Value = listtext[Random.Shared.Next(listtext.Count)].GetData(DataText.DataHeader.chs);
    }
}
