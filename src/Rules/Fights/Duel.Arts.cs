namespace Mofeng.Rules.Fights;

public sealed partial class Duel
{
    // States can set off each other without end, so a chain stops at this depth or after so many rows.
    private const int DeepestRow = 16, MostRows = 200;

    // The art that was played last, by either side, and its level. Steps that a state sets off later are calculated with the element and
    // level of this art.
    private Art? _art;
    private int _level;
    private int _depth, _rows;

    private void Use(Fighter side, Art art)
    {
        IsPlaying = true;
        if (side.IsHero)
            for (var i = 0; i < CardCount; i++)
                if (_cards[i]?.Id == art.Id)
                    _uses[i]++;
        IsGreat = IsGreatBlow(side, art, art.CostAmount == 0 ? side.Pool(art.CostPool) : art.CostAmount);
        Pay(side, art);
        _watcher?.ArtUsed(side, art);

        (_art, _level) = (art, _levelOf(art.Id));
        if (art.Effects.Length == 0)
            Tell("没有读取到卡牌技能");
        foreach (var effect in art.Effects)
            Run(side, effect);
        Hero.Refresh();
        Foe.Refresh();

        // An art has several timelines: the hero's own has no ending, the opponent's _1; dodged, they are _2 and _3.
        var ending = side.Opponent.LastBlow.IsDodged ? side.IsHero ? "_2" : "_3" : side.IsHero ? "" : "_1";
        _watcher?.ArtPlays(side, $"{art.Id}{ending}");
    }

    private void Pay(Fighter side, Art art)
    {
        if (art.IsFree)
            return;

        var held = side.Pool(art.CostPool);
        Extra = art.CostAmount == 0 ? held : art.CostAmount;
        side.SetPool(art.CostPool, held - Extra);
    }

    private void Run(Fighter side, EffectLink effect)
    {
        if (effect.Id.Length == 0)
            return;
        if (_depth == 0)
            _rows = 0;
        if (effect.Row is not { } row || _depth == DeepestRow || _rows == MostRows)
        {
            _watcher?.RowSkipped(side, effect.Id);
            return;
        }

        _depth++;
        _rows++;
        _watcher?.RowBegins(side, row.Id, _depth);
        Run(side, row);
        _depth--;
    }

    private void Run(Fighter side, Effect row)
    {
        var other = side.Opponent;
        Hero.Refresh();
        Foe.Refresh();
        other.LastBlow = other.LastBlow with { IsPast = true };

        AnswerBegin(side, row);
        TickByEvent(side, row, Event.OwnBegins);
        TickByEvent(other, row, Event.OthersBegins);
        switch (row.Kind)
        {
            case Effect.Blow: Strike(side, row); break;
            case Effect.State: Place(side, row); break;
            case Effect.Special: Special(side, row); break;
        }

        TickByEvent(side, row, Event.OwnEnds);
        TickByEvent(other, row, Event.OthersEnds);
        AnswerEnd(side, row);
        AnswerBlow(other, row);
    }
}
