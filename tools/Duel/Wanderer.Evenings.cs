/*
 * Raises a fighter's attributes beside the chapters, in two ways. Rest plays one evening by his
 * habits: he may buy, join a school, train, open a meridian and strengthen what he wears. Settle
 * takes him straight to given levels and counts. Both use OpenMeridian and Strengthen, which write
 * to the shared _attributes, so a gain must go in once, at the moment its cause changes.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;

namespace Mofeng.Duels;

// What he does for his strength beside the story.
public sealed partial class Wanderer
{
    /// <summary>What the first errands of a school pay for.</summary>
    private const int BlowsOfSchool = 3;

    private int _meridians;

    /// <summary>The evening before a chapter.</summary>
    private void Rest(int chapter, Habits habits)
    {
        // Buying comes before the test against Gates, because that test ends the evening in
        // earlier chapters.
        if (chapter == Habits.Market)
            Buy(habits);
        if (chapter < Habits.Gates)
            return;
        if (chapter == Habits.Gates && habits.School > 0)
            Join(habits.School, BlowsOfSchool, 1);
        foreach (var art in Loadout)
            Train(art, Practice.Gain(habits.HoursBefore(chapter), 0, _attributes.Of(BpAttributeName.Com), _tables));
        if (chapter != habits.Evening)
            return;
        OpenMeridian();
        foreach (var piece in _worn.Values)
            Strengthen(piece, 1);
    }

    private void Buy(Habits habits)
    {
        for (var time = 0; habits.Bought == Habits.Meridians && time < habits.Times; time++)
            OpenMeridian();
        if (!_tables.data_equipment.TryGetValue(habits.Bought, out var bought))
            return;
        var piece = New(bought);
        Wear(piece, bought);
        // Wear may leave the piece off, and Strengthen begins by taking a piece's effect out of
        // _attributes, so it needs one that is worn.
        if (_worn.ContainsValue(piece))
            Strengthen(piece, habits.Times);
    }

    /// <summary>What has become of him some time after the story: he knows his school, and wears the best there is.</summary>
    public void Settle(int school, int level, int meridians, int strengthenings)
    {
        if (school > 0)
        {
            _ofSchool.Clear();
            Join(school, ArtsOfSchool, 1);
        }

        foreach (var art in _arts.Keys.ToList())
        {
            // Needs the old level, so it goes before the new one is stored. From 4 to 10 the gain
            // covers 6 levels; an art at 12 gains 0 levels and stays at 12.
            _attributes.Apply(SkillLearning.PassiveGain(_tables.data_skill[$"{art}"], Math.Max(0, level - _arts[art].Level), _tables));
            _arts[art] = new(Math.Max(level, _arts[art].Level), 0);
        }

        while (_meridians < meridians)
            OpenMeridian();
        foreach (var best in _tables.data_equipment.Values.GroupBy(row => row.GetData(DataEquipment.DataHeader.POSITION))
                     .Select(place => place.MaxBy(row => Piece.Score(New(row), _tables))!))
        {
            Wear(New(best), best, true);
            Strengthen(_worn[best.GetData(DataEquipment.DataHeader.POSITION)], strengthenings);
        }
    }

    private static BpBagData New(DataEquipment row) => new() { Id = row.GetInt(DataEquipment.DataHeader.SERIAL), Name = row.GetData(DataEquipment.DataHeader.NAME) };

    /// <summary>All points of the next meridian in the next layer.</summary>
    private void OpenMeridian()
    {
        var all = _tables.data_jingmaiType.Keys.ToList();
        // With 8 types and 10 meridians open, this gives layer 1 and place 2: the third type, at
        // rank 2. The table of types must not be empty, as its count divides.
        var (layer, place) = Math.DivRem(_meridians++, all.Count);
        foreach (var point in _tables.data_jingmai.Values)
            if (point.GetData(DataJingmai.DataHeader.TYPE) == all[place] && point.GetInt(DataJingmai.DataHeader.RANK) == layer + 1
                && Meridian.AcupointGain(point, _attributes, _tables) is { } gain)
                _attributes.Apply([gain]);
    }

    private void Strengthen(BpBagData piece, int times)
    {
        var row = _tables.data_equipment[$"{piece.Id}"];
        // The old effect goes out before StrengthenAttr changes, and the last line puts the new
        // one in.
        _attributes.Apply(Piece.Changes(piece, -1, _tables));
        // With growcnt 10, a count of 8 and times 5, two steps are made. A piece's first step
        // fills StrengthenAttr, later ones add to it by index.
        for (; times > 0 && piece.StrengthenCount < row.GetInt(DataEquipment.DataHeader.growcnt); times--, piece.StrengthenCount++)
            foreach (var (index, gain) in Piece.Strengthening(row).Index())
                if (piece.StrengthenAttr.Count == index)
                    piece.StrengthenAttr.Add(gain);
                else
                    piece.StrengthenAttr[index].Value += gain.Value;
        _attributes.Apply(Piece.Changes(piece, 1, _tables));
    }
}
