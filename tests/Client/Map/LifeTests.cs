using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;

namespace Mofeng.Tests.Client.Map;

/// <summary>The moving world, and what it may cost.</summary>
[Collection(GameCollection.Name)]
public sealed class LifeTests
{
    [Fact]
    public void A_hero_who_stands_costs_few_pictures_and_no_memory()
    {
        using var game = Snow();
        Assert.InRange(Pictures(), 4, Clock.CalmPictures);
        Assert.Equal(0, Allocated.By(() => MapGame.Game.Stage.Tick(Clock.FixedStep)));
    }

    [Fact]
    public void Below_a_page_the_world_rests()
    {
        using var game = Snow();
        var page = new Mofeng.Engine.Core.Element("Shop", MapGame.Game.Stage.Canvas);
        MapGate.CloseWhileShown(page);
        Pictures();
        Assert.Equal(0, Pictures());
        page.Destroy();
        Assert.InRange(Pictures(), 4, Clock.CalmPictures);
    }

    /// <summary>A hero in the village, on a day on which it snows there.</summary>
    private static MapGame Snow()
    {
        var game = new MapGame();
        var life = new ArchiveWriter();
        life.AddText(MapGame.Village, "FFFFFF snow");
        using (var file = File.Create(StResource.GetInstance().GetPath(MapLife.Pictures)))
            life.Write(file);
        game.Enter(13, 8);
        game.Play(5); // whatever appears on arrival has appeared
        return game;
    }

    private static int Pictures()
    {
        var stage = MapGame.Game.Stage;
        stage.Draw();
        var count = 0;
        for (var frame = 0; frame < 30; frame++)
        {
            stage.Tick(1 / 30.0);
            count += stage.Draw() ? 1 : 0;
        }

        return count;
    }
}
