/*
 * Plays small scripted animations on one box and checks its place, scale, tint, events and the
 * number of pictures drawn. The constructor runs anew for each test, so each has its own stage,
 * script and figure. A test starts an animation by name, lets Playground pass frames of 1/60 s,
 * then reads the element. The box rests at x 50 with a scale of 2, and the expected numbers
 * combine that rest with the keys of the script.
 */
using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Engine.Motion;

public sealed class AnimationTests
{
    /// <summary>
    /// An unindented line opens an animation with its length or "loop"; the indented lines below
    /// hold its tracks, as pairs of time and value parted by semicolons.
    /// </summary>
    private const string Text = """
        # how a fighter moves
        AH_Strike 0.6
          move  0 0,0; 0.2 120,10 linear; 0.6 0,0
          turn  0 0; 0.2 -10; 0.6 0
          mark  0.2 hit
        Breathe loop
          scale 0 1; 1 1.1; 2 1
        Rest loop calm
          scale 0 1; 1 1.1; 2 1
        Slash
          series slash 4 0.1
          alpha  0.3 1; 0.4 0
        """;

    private readonly Playground _play = new();
    private readonly Animator _figure;

    public AnimationTests()
    {
        _play.Stage.Animations.Add(Text);
        var box = Playground.Box("Figure", _play.Canvas, 50, 0);
        // With a rest scale of 1, a track that multiplies the rest could not be told from one that
        // replaces it.
        box.Scale = new Vector2(2);
        box.Add<Image>();
        _figure = box.Add<Animator>();
    }

    [Fact]
    public void What_only_breathes_asks_for_few_pictures_and_for_none_behind_a_page()
    {
        _figure.Play("Rest");
        Assert.InRange(Pictures(), 6, Clock.CalmPictures);
        _play.Stage.IsBehind = element => element == _figure.Element;
        Assert.Equal(0, Pictures());

        int Pictures()
        {
            // Takes up the picture still owed to earlier changes, so that only those of the coming
            // second are counted.
            _play.Stage.Draw();
            var count = 0;
            for (var frame = 0; frame < 30; frame++)
            {
                _play.Stage.Tick(1 / 30.0);
                count += _play.Stage.Draw() ? 1 : 0;
            }

            return count;
        }
    }

    [Fact]
    public void It_moves_from_its_rest_and_tells_its_marks_and_end()
    {
        var told = new List<string>();
        _figure.Marked += told.Add;
        _figure.Ended += told.Add;

        Assert.Equal(0.6f, _figure.Play("AH_Strike"));
        _play.Play(0.2);
        // The key at 0.2 s adds 120 to the rest at 50. Only the world position shows it; the
        // element's own Position stays 50.
        Assert.Equal(170, _figure.Element.WorldPosition.X, 1);
        Assert.Equal(50, _figure.Element.Position.X);
        _play.Play(0.5);

        Assert.Equal(["hit", "AH_Strike"], told);
        Assert.Equal(50, _figure.Element.WorldPosition.X, 1);
    }

    [Fact]
    public void The_other_side_moves_mirrored()
    {
        _figure.Mirrored = true;
        _figure.Play("AH_Strike");
        _play.Play(0.2);

        Assert.Equal(-70, _figure.Element.WorldPosition.X, 1);
    }

    [Fact]
    public void A_new_one_starts_from_rest_and_a_loop_goes_on()
    {
        _figure.Play("AH_Strike");
        _play.Play(0.2);
        // No frame passes before the check, so Play itself must take back the strike's move;
        // Breathe has no move track.
        _figure.Play("breathe");
        Assert.Equal(50, _figure.Element.WorldPosition.X);

        // Five seconds into a loop of two is its middle, 5 - 2 × 2 = 1, where the key is 1.1;
        // times the rest scale of 2 that gives 2.2.
        _play.Play(5);
        Assert.Equal(2.2f, _figure.Element.Scale.X, 2);
        _figure.Rest();
        Assert.Equal(new Vector2(2), _figure.Element.Scale);
    }

    [Fact]
    public void Pictures_follow_each_other()
    {
        var page = new TexturePage(10, 10, () => 1);
        var shown = new List<string>();
        _play.Stage.Animations.Pictures = name =>
        {
            shown.Add(name);
            return new Sprite(name, page, 0, 0, 10, 10);
        };

        _figure.Play("Slash");
        _play.Play(0.5);

        Assert.Equal(["slash_1", "slash_2", "slash_3", "slash_4"], shown);
        Assert.Equal(0, _figure.Element.Tint.A); // a figure that has faded out stays invisible until the next animation
    }

    [Fact]
    public void An_unknown_name_plays_its_nearest_kin_or_nothing()
    {
        Assert.Equal(0.6f, _figure.Play("AH_Stab"));
        // The unmatched name also ends the animation that the line above began.
        Assert.Equal(0, _figure.Play("Zzz"));
        Assert.False(_figure.IsPlaying);
    }

    [Fact]
    public void Lines_that_make_no_sense_are_named_and_left_out()
    {
        var complaints = new List<string>();

        _play.Stage.Animations.Add("Bad\n  move 0 1,2,3\n  hop 0 1\n  turn 1 5; 0.5 3\n  alpha 0 1", "fight.txt", complaints.Add);

        Assert.Equal(["fight.txt:2", "fight.txt:3", "fight.txt:4"], complaints.Select(line => line[..11]));
        Assert.True(_play.Stage.Animations.Has("Bad"));
    }

    [Fact]
    public void Sparks_fly_and_go_out()
    {
        var sparks = Playground.Box("Sparks", _play.Canvas).Add(new Particles { Burst = 10, Life = new Vector2(0.2f, 0.4f) });
        Assert.Equal(10, sparks.Count);
        Assert.Equal(10, _play.Stage.Compose().QuadCount);

        _play.Play(0.5);
        Assert.Equal(0, sparks.Count);
        // The first Draw takes up the vanishing of the last spark; after that, nothing may ask for
        // another.
        _play.Stage.Draw();
        _play.Tick();
        Assert.False(_play.Stage.Draw());
    }
}
