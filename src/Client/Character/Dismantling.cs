using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Character;

/// <summary>Chooses qualities whose pieces are all taken apart together, and tells how many that are.</summary>
public sealed class Dismantling : GamePart
{
    [Part("togglelist")] private readonly Element _qualities = null!;
    [Part("count/num")] private readonly Text _number = null!;
    [Part("better")] private readonly Element _better = null!;
    [Part("no")] private readonly Button _cancel = null!;

    [field: Part("yes")]
    public Button Confirm { get; } = null!;

    /// <summary>What is to be taken apart.</summary>
    public IEnumerable<BpBagData> Pieces => OfChosen.Where(static piece => !Game.JudeUserBetterThanBagEquip(piece));

    /// <summary>What would fit the hero better than what he wears. It stays: a new coat has the same quality as the old ones.</summary>
    public IEnumerable<BpBagData> Better => OfChosen.Where(Game.JudeUserBetterThanBagEquip);

    public IEnumerable<int> Chosen => Ticks.Index().Where(tick => tick.Item.On).Select(tick => tick.Index + 1);

    private IEnumerable<BpBagData> OfChosen => Chosen.SelectMany(OfQuality);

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
            quality.Find<Text>("Image/Text").Value = Game.GetQuality(place + 1);
            quality.Find<Toggle>("Image").Changed += _ => Count();
        }
    }

    private void Count()
    {
        _number.Value = $"{Pieces.Count()}";
        _better.Active = Better.Any();
    }

    /// <summary>The pieces of a quality that can be taken apart. Worn ones are not in the bag.</summary>
    private static IEnumerable<BpBagData> OfQuality(int quality) => Game.GetBagData().Values.Where(piece =>
        piece.Type == BpItemType.Equipment && (int)piece.Quality == quality
        && Tables.GetDataEquipment($"{piece.Id}")?.GetInt(DataEquipment.DataHeader.canfenjie) == 1);
}
