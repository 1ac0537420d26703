using Mofeng.Client.Game;

namespace Mofeng.Client.Arts;

// The game does without these names. Pages that are written elsewhere may count on them.
public sealed partial class SkillScr
{
    public void OpentaoluPage() => _tabs.Chosen = 0;

    public void OpenHandBookPage() => _tabs.Chosen = ArtPages.Handbook - 1;
}
