using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;

namespace Mofeng.Tests.Client.Map;

/// <summary>Passers, snow and other things that move on the map, and how often the picture is drawn anew for them.</summary>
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

    [Fact]
    public void Who_passes_by_stops_for_a_hero_who_wants_a_word()
    {
        using var game = Snow("passer 15 8 6");
        var passer = MapGame.Game.Scenes.City.Find("People").Children.Select(static figure => figure.GetOrNull<MapPasser>()).OfType<MapPasser>().Single();
        Press();
        var place = passer.Element.Position;
        game.Play(5);
        Assert.Equal([$"hear {passer.Name}"], game.Asked);
        Assert.Equal(place, passer.Element.Position);
        Assert.InRange(Math.Abs(MapGame.Walker.HeroPlace.X - place.X), 0.9, 2.1);
        Assert.Equal(place.Y, MapGame.Walker.HeroPlace.Y, 0.01);

        game.Tap(13, 8);
        game.Play(10); // she walks to the end of her way and waits there for a while
        Assert.NotEqual(place, passer.Element.Position);

        void Press()
        {
            var stage = MapGame.Game.Stage;
            var there = stage.Camera.ToCanvas(passer.Element.Position);
            stage.Pointer.Press(there);
            stage.Tick(Clock.FixedStep);
            stage.Pointer.Release(there);
            stage.Tick(Clock.FixedStep);
        }
    }

    [Fact]
    public void Who_passes_by_walks_as_evenly_as_the_hero_beside_him()
    {
        using var game = Snow("passer 15 8 12");
        var passer = MapGame.Game.Scenes.City.Find("People").Children.Select(static figure => figure.GetOrNull<MapPasser>()).OfType<MapPasser>().Single();
        game.Tap(13, 14);
        var (place, steps) = (passer.Element.Position.X, new List<float>());
        for (var frame = 0; frame < 30; frame++)
        {
            MapGame.Game.Stage.Tick(1 / 30.0);
            steps.Add(Math.Abs(passer.Element.Position.X - place));
            place = passer.Element.Position.X;
        }

        Assert.InRange(steps.Skip(5).Max(), 0.03, 0.06); // and not 0.16 in every fourth frame
    }

    /// <summary>A hero in the village, on a day on which it snows there.</summary>
    /// <param name="more">Further lines with what moves on the map.</param>
    private static MapGame Snow(string more = "")
    {
        var game = new MapGame();
        var life = new ArchiveWriter();
        life.AddText(MapGame.Village, "6E7494 snow\nlamp 16 9 4\n" + more);
        using (var file = File.Create(StResource.GetInstance().GetPath(MapLife.Pictures)))
            life.Write(file);
        game.Enter(13, 8);
        game.Play(5); // by then, everything that appears on arrival is there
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
