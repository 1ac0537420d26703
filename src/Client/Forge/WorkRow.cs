using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Forge;

/// <summary>A line of the <see cref="WorkList"/>.</summary>
public sealed class WorkRow : ChoiceRow
{
    [Part("name")] private readonly Text _name = null!;
    [Part("type")] private readonly Text _type = null!;
    [Part("marks/Islearn/Text")] private readonly Text _mark = null!;
    [Part("kind")] private readonly Text _kind = null!;
    [Part("marks/iswear")] private readonly Element _isWorn = null!;
    [Part("xilianatt")] private readonly Rows _attributes = null!;

    [Part("Thing")] public Thing Thing { get; private set; } = null!;

    public string Name { set => _name.Value = value; }

    /// <summary>What sort of thing it is, such as its rank.</summary>
    public string Kind { set => _kind.Value = value; }

    /// <summary>How often the piece was strengthened, or how many of the thing the materials are enough for.</summary>
    public string Note { set => _type.Value = value; }

    /// <summary>A word on what the player can do with it right now.</summary>
    public string Mark
    {
        set
        {
            _mark.Value = value;
            _mark.Element.Parent!.Active = value.Length > 0;
        }
    }

    public bool IsWorn { set => _isWorn.Active = value; }

    /// <summary>The row shows so many marks, one for each random attribute.</summary>
    public int RandomAttributes { set => _attributes.Show(Enumerable.Range(0, value), static (_, _) => { }); }

    public void Clear()
    {
        Note = Mark = "";
        IsWorn = false;
        RandomAttributes = 0;
    }
}
