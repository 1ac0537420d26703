using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Robot;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Robot;

/// <summary>A stage with a robot player, on which time runs as fast as the machine can.</summary>
internal sealed class Playground : IRobotProgram
{
    private readonly RobotPlayer _player;

    public Playground()
    {
        Stage = new Stage(new SilentHost());
        _player = new RobotPlayer(Stage, this);
    }

    public Stage Stage { get; }

    public string? Picture { get; private set; }

    public Element Panel(string name, Vector2 at, Vector2 size, Element? parent = null)
    {
        var element = new Element(name, parent ?? Stage.Canvas) { Position = at, Size = size };
        element.Add(new Plain { Colour = new Rgba(0, 0, 0) });
        return element;
    }

    public Button Button(string name, string caption, Vector2 at, Element? parent = null)
    {
        var element = Panel(name, at, new Vector2(200, 80), parent);
        new Element("Caption", element) { Size = new Vector2(200, 60) }.Add(new Text { Value = caption });
        return element.Add(new Button());
    }

    /// <summary>Lets the robot play one line of a script, and returns what it says.</summary>
    public string Do(string line)
    {
        _player.Begin(RobotCommand.Parse(line)!);
        while (true)
        {
            Stage.Tick(1.0 / 30);
            if (_player.Continue() is { } answer)
                return answer;
        }
    }

    public string FaultOf(string line) => Assert.Throws<RobotFault>(() => Do(line)).Message;

    public void SavePicture(string file) => Picture = file;

    /// <summary>Every picture is transparent at its edges, like a sheet of paper with a margin.</summary>
    public Func<Vector2, float> OpacityOf(int texture) => static point => point is { X: > 0.1f and < 0.9f, Y: > 0.1f and < 0.9f } ? 1 : 0;

    public void ShowPage(string name) => throw new NotSupportedException();

    public void TurnWheel(int notches) => Stage.Pointer.Turn(notches);

    public void SetDate(string date) => throw new NotSupportedException();

    public string Measure() => "";

    public void Close() => throw new NotSupportedException();
}
