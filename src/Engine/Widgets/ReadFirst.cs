using Mofeng.Engine.Core;

namespace Mofeng.Engine.Widgets;

/// <summary>
/// Answers to a question. They are pale as long as the player cannot have read it: no press on them counts until then, and he would think that
/// his mouse is broken.
/// </summary>
public sealed class ReadFirst : Component
{
    private const float Pale = 0.6f;

    protected override void LateFrame() => Element.Alpha = Stage.Haste.IsUnread(Element) ? Pale : 1;
}
