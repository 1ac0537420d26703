using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>Shows somebody as one meets him: his figure, his name and the one thing that one knows at once.</summary>
public sealed class PersonFigure : GamePart
{
    [Part("Icon")] private readonly Image _figure = null!;
    [Part("Name")] private readonly Text _name = null!;
    [Part("Desc")] private readonly Text _about = null!;

    public void Show(DataNPC person)
    {
        _figure.Picture = Assets.GetNPCBody(person.GetData(DataNPC.DataHeader.imgbody));
        _name.Value = person.GetData(DataNPC.DataHeader.NAME);
        _about.Value = person.GetData(DataNPC.DataHeader.DESC);
    }
}
