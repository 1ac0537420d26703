using System.Globalization;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>
/// Shows whose turn comes when. Four marks of each side travel to the left at one speed; the fourth turn of the fight begins at the far end
/// of the bar. The mark of an open turn stands apart.
/// </summary>
public sealed class TimeBar : GamePart
{
    private const int Marks = 4;
    private const float Length = 740, ActingPlace = -82, Travel = 0.5f, Grown = 100 / 84f, Fading = 50;

    [Part("Image")] private readonly Element _countdown = null!;
    [Part("Image/Text")] private readonly Text text_time = null!;
    [Part("Slider/Marks/Item_time_me")] private readonly Element _heroRow = null!;
    [Part("Slider/Marks/Item_time_enemy")] private readonly Element _foeRow = null!;

    private Duel _duel = null!;
    private Row _hero = null!, _foe = null!;
    private float speed;
    private int _shownSecond = -1;

    public void InitTimeSlider(Duel duel, int hero, int foe)
    {
        _duel = duel;
        speed = Length / TimeOfTurn(Marks, duel.Hero.Interval, duel.Foe.Interval);
        _hero = new Row(duel.Hero, _heroRow, hero);
        _foe = new Row(duel.Foe, _foeRow, foe);
        HideTime();
    }

    /// <param name="arrived">Called when the mark has stepped out of its row.</param>
    public void Open(Fighter side, Action? arrived)
    {
        var mark = RowOf(side).Current;
        // Marks travel above and below the line, one row for each side. The mark of the open turn lies on the line itself.
        mark.MoveTo(new Vector2(ActingPlace, -mark.Parent!.Position.Y), Travel).Then(() =>
        {
            mark.ScaleTo(Grown);
            arrived?.Invoke();
        });
    }

    public void Close(Fighter side) => RowOf(side).Advance();

    public void ShowTime() => _countdown.Active = true;

    public void HideTime() => _countdown.Active = false;

    public void UpdateTime(float seconds)
    {
        if (_shownSecond == (int)seconds)
            return;
        _shownSecond = (int)seconds;
        text_time.Value = _shownSecond.ToString(CultureInfo.InvariantCulture);
    }

    protected override void EachFrame()
    {
        if (_duel is null)
            return;
        // The rules count turns in fixed steps. Between two steps the marks travel on, so that they move evenly.
        var isRunning = !_duel.IsPlaying && !_duel.IsOver && !_duel.Hero.HasTurn && !_duel.Foe.HasTurn;
        var since = isRunning ? (float)Stage.Clock.FixedDebt : 0;
        _hero.Place(speed, since);
        _foe.Place(speed, since);
    }

    /// <summary>The time at which the n-th turn of a fight begins, counting both sides.</summary>
    public static float TimeOfTurn(int turn, float hero, float foe)
    {
        int heroTurn = 1, foeTurn = 1;
        while (heroTurn + foeTurn <= turn)
            if (heroTurn * hero <= foeTurn * foe)
                heroTurn++;
            else
                foeTurn++;
        return Math.Min(heroTurn * hero, foeTurn * foe);
    }

    private Row RowOf(Fighter side) => side.IsHero ? _hero : _foe;

    private sealed class Row
    {
        private readonly Fighter _side;
        private readonly Element[] _marks;
        private int _current;

        public Row(Fighter side, Element row, int head)
        {
            _side = side;
            _marks = [.. row.Children];
            foreach (var mark in _marks)
                mark.Find<Image>("Head").Picture = Assets.GetNPCIcon(head);
        }

        public Element Current => _marks[_current];

        /// <summary>When a turn has ended, its mark becomes the last of its row.</summary>
        public void Advance()
        {
            Current.KillTweens();
            Current.Scale = Vector2.One;
            Current.Alpha = 0;
            _current = (_current + 1) % Marks;
        }

        public void Place(float speed, float since)
        {
            var isOut = _side.HasTurn ? 1 : 0;
            for (var i = isOut; i < Marks; i++)
            {
                var mark = _marks[(_current + i) % Marks];
                var place = (_side.Wait - (_side.Acts ? since : 0) + (i - isOut) * _side.Interval) * speed;
                mark.Position = new Vector2(place, 0);
                mark.Alpha = Math.Clamp(1 - (place - Length) / Fading, 0, 1); // marks beyond the end of the bar are not seen yet
            }
        }
    }
}
