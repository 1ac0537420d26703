using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.People;

/// <summary>A person as the hero sees him: figure, name, and a line about him.</summary>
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
