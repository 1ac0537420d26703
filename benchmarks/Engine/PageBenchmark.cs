using System.Numerics;
using BenchmarkDotNet.Attributes;
using Mofeng.Engine.Core;
using Mofeng.Engine.Draw;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;

namespace Mofeng.Benchmarks;

/// <summary>How long layout and drawing of a full page take, with 300 elements and 1,500 characters, without a graphics device.</summary>
[MemoryDiagnoser]
public class PageBenchmark
{
    private const int Rows = 15, Columns = 10;
    private const string TenCharacters = "江湖夜雨十年灯一杯酒";

    private readonly Stage _stage = new(new SilentHost());
    private readonly List<Text> _texts = [];
    private int _turn;

    [GlobalSetup]
    public void FillPage()
    {
        for (var i = 0; i < Rows * Columns; i++)
        {
            var at = new Vector2(((i % Columns) - (Columns / 2)) * 180, ((i / Columns) - (Rows / 2)) * 70);
            var cell = new Element("Cell", _stage.Canvas) { Position = at, Size = new Vector2(170, 60) };
            cell.Add(new Plain { Colour = new Rgba(246, 239, 223) });
            _texts.Add(new Element("Text", cell) { Size = new Vector2(170, 60) }.Add(new Text { Value = TenCharacters, Size = 16 }));
        }

        _stage.Tick(1.0 / 30);
        _stage.Compose();
    }

    [Benchmark]
    public void TickUnchangedPage() => _stage.Tick(1.0 / 30);

    [Benchmark]
    public DrawList ComposePage() => _stage.Compose();

    /// <summary>Changes one number on the page in each frame, like the hero's coins after a sale.</summary>
    [Benchmark]
    public DrawList ChangeOneText()
    {
        _texts[0].Value = (++_turn % 2 == 0) ? "一千二百" : "一千三百";
        _stage.Tick(1.0 / 30);
        return _stage.Compose();
    }
}
