using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>
/// The picture of a place on a page. Such pictures are as large as the screen, so their memory is freed when the page closes or shows
/// another one.
/// </summary>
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

    /// <summary>Shows the ground of fights on the first map of this place.</summary>
    /// <param name="place">The number of the place on the world map.</param>
    public void ShowPlace(string place)
    {
        if (Tables.data_map.Values.FirstOrDefault(map => map.GetData(DataMap.DataHeader.MAPGROUP) == place) is { } map)
            Show($"bf-{map.GetData(DataMap.DataHeader.SERIAL)}-1");
    }

    protected override void Destroyed() => Assets.ForgetBackground(_name);
}
