using System.Collections;
using Mofeng.Engine.Core;

namespace Mofeng.Client.Game;

// The game itself uses its room Scenes, and Notice for the loading bar.
public sealed partial class StGame
{
    public bool first => Scenes.IsFirst;

    public Element transform_City => Scenes.City;

    public Element transform_Battle_world => Scenes.Battleground;

    public void SetScene(GameScene scene) => Scenes.GoTo(scene);

    public IEnumerator CoChangeScene(GameScene scene) => Scenes.Change(scene);

    public void ShowLoagingPage() => StartLoadingPage();

    public void StartLoadingPage() => notice.FillSlider();
}
