namespace Mofeng.Rules.Fights;

public sealed partial class Duel
{
    /// <summary>
    /// The moments of an effect row at which a state can tick: at the begin or end of its bearer's rows, or of the opponent's. Numbered as
    /// in the table.
    /// </summary>
    private enum Event { OwnBegins = 1, OthersBegins, OwnEnds, OthersEnds }

    private void TickByTime(Fighter bearer)
    {
        for (var state = bearer.NextLying(); state is not null; state = bearer.NextLying(state))
        {
            if (state.Rule is not { Ticking: Ticking.Time, Lasting: Lasting.Moment or Lasting.Held } rule)
                continue;
            state.Seconds += StepSeconds;
            if (state.Seconds < rule.TickValue)
                continue;

            Tick(bearer, state, rule, false);
            state.Seconds = 0;
        }
    }

    private void TickByEvent(Fighter bearer, Effect row, Event now)
    {
        foreach (var state in bearer.AllStates)
            if (state.Layers != 0 && state.Rule is { Ticking: Ticking.Events, Lasting: Lasting.Moment or Lasting.Held } rule
                && rule.TickValue == (int)now && Answers(rule, row))
                Tick(bearer, state, rule, bearer.IsHero && now == Event.OwnBegins);
    }

    private void Tick(Fighter bearer, State state, StateRule rule, bool beforeHerosRow)
    {
        state.Ticks++;
        _watcher?.StateTicks(bearer, state);
        if (rule.Lasting == Lasting.Moment)
        {
            if (beforeHerosRow)
                ActBeforeHerosRow(bearer, state, rule);
            else if (state.ChangesAttribute)
                Act(bearer, state, rule, rule.Value == Attribute.Health);
            bearer.CapNow();
        }

        if (state.Ticks != rule.Ticks)
            return;
        state.Ticks = 0;
        Tell("有buff被销毁");
        SetLayers(bearer, state, 0);
        _watcher?.StateRunsOut(bearer, state);
        Run(bearer, rule.End);
    }

    // Just before a row of the hero, only those of his states act that a blow has laid on him. Each of them shows its number.
    private void ActBeforeHerosRow(Fighter hero, State state, StateRule rule)
    {
        if (state.PlacedBy!.AttackType == 1)
            Act(hero, state, rule, true);
    }

    private void Act(Fighter bearer, State state, StateRule rule, bool shows)
    {
        if (rule.Value == Attribute.Health && state is { ChangesAttribute: true, PlacedBy.AttackType: 1 })
        {
            StrikeByState(bearer, state);
            return;
        }

        if (bearer.Add(rule.Value, state.Amount))
            _watcher?.AttributeWritten(bearer, rule.Value);
        if (shows && state.Amount == 0)
            Tell("ERROR");
        else if (shows)
            Show(bearer, state.Amount > 0 ? Texiaotype.cqixueadd : Texiaotype.cqixuedec, Math.Abs(state.Amount));
    }

    private static bool Answers(StateRule rule, Effect row) => rule.Answers == -1 || rule.Answers == row.AttackType;
}
