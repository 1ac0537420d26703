using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Character;

/// <summary>The player chooses qualities here, and all pieces of these qualities are taken apart together. Tells how many they are.</summary>
public sealed class Dismantling : GamePart
{
    [Part("togglelist")] private readonly Element _qualities = null!;
    [Part("count/num")] private readonly Text _number = null!;
    [Part("no")] private readonly Button _cancel = null!;

    [field: Part("yes")]
    public Button Confirm { get; } = null!;

    /// <summary>The pieces that will be taken apart.</summary>
    public IEnumerable<BpBagData> Pieces => Chosen.SelectMany(OfQuality);

    public IEnumerable<int> Chosen => Ticks.Index().Where(tick => tick.Item.On).Select(tick => tick.Index + 1);

    private IEnumerable<Toggle> Ticks => _qualities.Children.Select(quality => quality.Find<Toggle>("Image"));

    public void Open()
    {
        foreach (var tick in Ticks)
            tick.On = false;
        Count();
        Element.Active = true;
    }

    protected override void Wake()
    {
        _cancel.SetClick(() => Element.Active = false);
        foreach (var (place, quality) in _qualities.Children.Index())
        {
            quality.Find<Text>("Image/Text").Value = Labels.Quality(place + 1);
            quality.Find<Toggle>("Image").Changed += _ => Count();
        }
    }

    private void Count() => _number.Value = $"{Pieces.Count()}";

    /// <summary>The pieces of a quality that can be taken apart. Those that the hero wears are not in the bag.</summary>
    private static IEnumerable<BpBagData> OfQuality(int quality) => Game.GetBagData().Values.Where(piece =>
        piece.Type == BpItemType.Equipment && (int)piece.Quality == quality
        && Tables.GetDataEquipment($"{piece.Id}")?.GetInt(DataEquipment.DataHeader.canfenjie) == 1);
}
