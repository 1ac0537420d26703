using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Forge;

/// <summary>
/// A bench for pieces that the hero has. The list begins with what he wears, his weapon on top; then comes his bag, the best pieces first.
/// The order stays while he works, though the scores change.
/// </summary>
public abstract class PieceBench : Bench
{
    [Part("item/Image")] private readonly Thing _thing = null!;
    [Part("item/title")] private readonly Text _title = null!;
    [Part("item/name")] private readonly Bar _level = null!;

    private List<long> _pieces = [];
    private long _chosen;

    /// <summary>Shown when the hero has nothing to work on here.</summary>
    protected abstract string NoPiece { get; }

    protected virtual bool TakesWorn => true;

    protected abstract bool Takes(BpBagData piece, DataEquipment kind);

    protected abstract void Fill(WorkRow row, BpBagData piece, DataEquipment kind);

    protected abstract void Show(BpBagData piece, DataEquipment kind);

    protected override void Enabled()
    {
        List<BpBagData> worn = TakesWorn ? [.. Game.GetUser().Item.Where(IsTaken).OrderBy(static piece => piece.Position)] : [];
        List<BpBagData> pieces = [.. worn, .. Game.GetBagData().Values.Where(entry => entry.Type == BpItemType.Equipment && IsTaken(entry))];
        SortByScore(pieces, worn.Count);
        _pieces = [.. pieces.Select(piece => piece.Onlyid)];
        if (Game.duanzaoitemid != 0)
            CarriedPiece = Game.duanzaoitemid;
        if (_pieces.Contains(CarriedPiece))
            _chosen = CarriedPiece;
        else if (!_pieces.Contains(_chosen)) // if this bench cannot work on the piece that was chosen elsewhere, it keeps its own choice
            _chosen = _pieces.FirstOrDefault();
        Game.duanzaoitemid = 0;
        base.Enabled();
        List.ScrollTo(_pieces.IndexOf(_chosen));
    }

    protected override void ShowAnew()
    {
        // A piece may have left the bag, or have changed so that this bench can do nothing with it.
        _pieces.RemoveAll(piece => Game.Gear.Find(piece) is not { } known || !IsTaken(known));
        if (!_pieces.Contains(_chosen))
            _chosen = _pieces.FirstOrDefault();
        Excuse(_pieces.Count == 0 ? NoPiece : "");
        List.Show(_pieces, _pieces.IndexOf(_chosen), Fill, Choose);
        if (Game.Gear.Find(_chosen) is not { } chosen)
            return;
        var kind = KindOf(chosen)!;
        _thing.Show(chosen);
        _title.Value = chosen.Name;
        _title.Colour = Look.Of(chosen.Quality);
        _level.Show(chosen.StrengthenCount, kind.GetInt(DataEquipment.DataHeader.growcnt));
        Show(chosen, kind);
    }

    /// <summary>
    /// Sorts the pieces from this place on by their score, the best first: each place is swapped with the best piece after it. Pieces with
    /// the same score stand in the order that these swaps leave, and not, as after a stable sort, in the order of the bag.
    /// </summary>
    public static void SortByScore(List<BpBagData> pieces, int from)
    {
        for (var place = from; place < pieces.Count - 1; place++)
        {
            var best = place;
            for (var i = place + 1; i < pieces.Count; i++)
                if (pieces[i].EquipScore > pieces[best].EquipScore)
                    best = i;
            (pieces[place], pieces[best]) = (pieces[best], pieces[place]);
        }
    }

    protected BpBagData? PieceAt(int place) => Game.Gear.Find(_pieces.ElementAtOrDefault(place));

    private static DataEquipment? KindOf(BpBagData piece) => Tables.GetDataEquipment($"{piece.Id}");

    private bool IsTaken(BpBagData piece) => KindOf(piece) is { } kind && Takes(piece, kind);

    /// <summary>The player has chosen a piece, by its place in the list.</summary>
    public void Choose(int place)
    {
        _chosen = CarriedPiece = _pieces[place];
        ShowAnew();
    }

    private void Fill(WorkRow row, long number)
    {
        var piece = Game.Gear.Find(number)!;
        row.Thing.Show(piece);
        row.Name = piece.Name;
        row.Kind = Look.Kind(KindOf(piece)!);
        row.IsWorn = Game.GetUser().Item.Contains(piece);
        Fill(row, piece, KindOf(piece)!);
    }
}
