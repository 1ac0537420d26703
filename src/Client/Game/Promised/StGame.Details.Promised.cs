using Mofeng.Engine.Draw;

namespace Mofeng.Client.Game;

// The game itself uses Details and Labels.
public sealed partial class StGame
{
    public string GetQuality(int index) => Labels.Quality(index);

    public string Getitemtype(int index) => Labels.Kind(index);

    public string Getequiprank(int rank) => Labels.Rank(rank);

    public string Getpart(int index) => Labels.Part(index);

    public Sprite? GetItemqualitysprite(int qua) => Labels.Frame(qua);

    public void ShowItemdes(int id) => Details.Show(id);

    public void ShowItemdes(BpBagData thing) => Details.Show(thing);

    /// <summary>Opens a card about a piece that the hero has.</summary>
    public void ShowEquipdes(long onlyid)
    {
        if (Gear.Find(onlyid) is { } piece)
            Details.Show(piece);
    }
}
