using Mofeng.Engine.Draw;

namespace Mofeng.Engine.Templates;

/// <summary>Where templates get their pictures from.</summary>
public interface IAssets
{
    Sprite? Picture(string name);
}
