using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>A painted place on a page. Such pictures are as large as the screen, so none stays in memory longer than it is seen.</summary>
public sealed class PlaceView : GamePart
{
    private string _name = "";

    public void Show(string name)
    {
        if (name == _name)
            return;
        Assets.ForgetBackground(_name);
        _name = name;
        Element.Get<Image>().Picture = Assets.GetBackgound(name);
    }

    /// <summary>Where one would fight there: the first map of a place.</summary>
    /// <param name="place">As the world map counts them.</param>
    public void ShowPlace(string place)
    {
        if (Tables.data_map.Values.FirstOrDefault(map => map.GetData(DataMap.DataHeader.MAPGROUP) == place) is { } map)
            Show($"bf-{map.GetData(DataMap.DataHeader.SERIAL)}-1");
    }

    protected override void Destroyed() => Assets.ForgetBackground(_name);
}
