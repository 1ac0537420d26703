using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels.Heroes;

// How the hero gets stronger besides the story.
public sealed partial class Wanderer
{
    /// <summary>How many arts of his school he can pay for with the contribution from its first errands.</summary>
    private const int BlowsOfSchool = 3;

    /// <summary>The layers that are open, by meridian.</summary>
    private readonly Dictionary<string, int> _layers = [];

    /// <summary>How often an art has been broken through.</summary>
    private readonly Dictionary<int, int> _stages = [];

    /// <summary>The hero rests between two chapters: he practises and buys according to his habits.</summary>
    /// <returns>Whether he could buy all that he was asked to.</returns>
    private bool Rest(int chapter, Habits habits)
    {
        if (chapter == Habits.Market)
            Buy(habits);
        Improve(chapter, habits);
        return chapter != habits.Shopping?.Market.Chapter || Shop(habits.Shopping);
    }

    private void Improve(int chapter, Habits habits)
    {
        if (chapter == Habits.Gates && habits.School > 0)
            Join(habits.School, BlowsOfSchool, 1);
        // On a whole evening he also breaks through with arts that have reached their highest level.
        foreach (var art in chapter == habits.Evening ? Loadout.Where(IsAtCap).ToArray() : [])
            _stages[art] = _stages.GetValueOrDefault(art) + 1;
        // He has one place to practise, so he practises one art: of those in his loadout that can still grow, the one with the lowest level.
        var hours = habits.HoursBefore(chapter);
        Practised = Loadout.Where(art => hours > 0 && !IsAtCap(art)).OrderBy(art => _arts[art].Level).FirstOrDefault();
        if (Practised != 0)
            Train(Practised, Practice.Gain(hours, 0, _attributes.Of(BpAttributeName.Com), _tables));
        if (chapter != habits.Evening)
            return;
        OpenMeridian();
        foreach (var piece in _worn.Values)
            Strengthen(piece, 1);
    }

    /// <summary>The art that he has practised before this chapter, if he has.</summary>
    public int Practised { get; private set; }

    private bool IsAtCap(int art) => _arts[art].Level >= Breakthrough.LevelCap(_stages.GetValueOrDefault(art), _tables);

    private void Buy(Habits habits)
    {
        for (var time = 0; habits.Bought == Habits.Meridians && time < habits.Times; time++)
            OpenMeridian();
        if (!_tables.data_equipment.TryGetValue(habits.Bought, out var bought))
            return;
        var piece = New(bought);
        Wear(piece, bought);
        if (_worn.ContainsValue(piece))
            Strengthen(piece, habits.Times);
    }

    /// <summary>Makes him as strong as some months after the story: he knows all arts of his school, and wears the best equipment.</summary>
    public void Settle(int school, int level, int meridians, int strengthenings)
    {
        if (school > 0)
        {
            _ofSchool.Clear();
            Join(school, ArtsOfSchool, 1);
        }

        foreach (var art in _arts.Keys.ToList())
            Rise(art, level);

        while (_layers.Values.Sum() < meridians)
            OpenMeridian();
        foreach (var best in _tables.data_equipment.Values.GroupBy(row => row.GetData(DataEquipment.DataHeader.POSITION))
                     .Select(place => place.MaxBy(row => Piece.Score(New(row), _tables))!))
        {
            Wear(New(best), best, true);
            Strengthen(_worn[best.GetData(DataEquipment.DataHeader.POSITION)], strengthenings);
        }
    }

    /// <summary>A new piece. Its random attributes are rolled with his seed, or are the average if he has none.</summary>
    private BpBagData New(DataEquipment row) => new()
    {
        Id = row.GetInt(DataEquipment.DataHeader.SERIAL),
        Name = row.GetData(DataEquipment.DataHeader.NAME),
        Randomatt = { _dice is null ? Affixes.Average(row, _tables).Select(random => random.ToString()) : Affixes.Roll(row, _tables, _dice) },
    };

    /// <summary>By the number of rerolls: where the values of a piece lie between lowest (0) and highest (1) when the best roll is kept.</summary>
    private static readonly float[] Luck = [0.5f, 0.62f, 0.68f, 0.72f, 0.74f, 0.76f];

    /// <summary>Opens the next layer of the meridian that has the fewest open layers.</summary>
    private void OpenMeridian() => Open(_tables.data_jingmaiType.Keys.MinBy(meridian => _layers.GetValueOrDefault(meridian))!);

    /// <summary>Opens all points in the next layer of a meridian.</summary>
    private void Open(string meridian)
    {
        _layers[meridian] = _layers.GetValueOrDefault(meridian) + 1;
        foreach (var point in Points(meridian, _layers[meridian]))
            if (Meridian.AcupointGain(point, _attributes, _tables) is { } gain)
                _attributes.Apply([gain]);
    }

    private IEnumerable<DataJingmai> Points(string meridian, int layer) =>
        _tables.data_jingmai.Values.Where(point => point.GetData(DataJingmai.DataHeader.TYPE) == meridian && point.GetInt(DataJingmai.DataHeader.RANK) == layer);

    private void Strengthen(BpBagData piece, int times)
    {
        var row = _tables.data_equipment[$"{piece.Id}"];
        _attributes.Apply(Piece.Changes(piece, -1, _tables));
        for (; times > 0 && piece.StrengthenCount < row.GetInt(DataEquipment.DataHeader.growcnt); times--, piece.StrengthenCount++)
            foreach (var (index, gain) in Piece.Strengthening(row).Index())
                if (piece.StrengthenAttr.Count == index)
                    piece.StrengthenAttr.Add(gain);
                else
                    piece.StrengthenAttr[index].Value += gain.Value;
        _attributes.Apply(Piece.Changes(piece, 1, _tables));
    }
}
