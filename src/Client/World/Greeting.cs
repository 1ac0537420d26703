using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Client.Map;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Element = Mofeng.Engine.Core.Element;

namespace Mofeng.Client.World;

/// <summary>What somebody says when the hero comes by: a line over his head, gone after a moment or with the next tap.</summary>
public sealed class Greeting : Component
{
    private const float Shortest = 2, EachCharacter = 0.12f;

    /// <summary>Map units above a name, and above the mark that may stand over it.</summary>
    private const float AboveName = 0.42f, AboveMark = 0.95f;

    [Part("Bubble/Image/Text")] private readonly Text _text = null!;
    [Part("Bubble/Image")] private readonly Element _ground = null!;

    private MapPerson _speaker = null!;
    private float _left;

    /// <summary>How far from the upper edge of the screen, where the hero's frame is, a line must stay.</summary>
    [Setting]
    public float Below { get; set; } = 110;

    [Setting]
    public float Beside { get; set; } = 20;

    public void Say(MapPerson speaker, string line)
    {
        _speaker = speaker;
        _text.Value = line;
        _left = Shortest + (line.Length * EachCharacter);
        Follow();
    }

    public static string LineOf(DataTalk talk) =>
        TalkText.Layout(talk.GetData(StGame.GetInstance().GetUser().Sex == BpUser.Types.Sex.Man ? DataTalk.DataHeader.TEXT_MAN : DataTalk.DataHeader.TEXT_WOMEN));

    /// <summary>Whoever has no line of his own is described.</summary>
    public static string LineOf(DataMapEvent place, DataNPC person)
    {
        if (place.GetData(DataMapEvent.DataHeader.TALK) is { Length: > 0 } id and not "0" && Resources.StResource.GetInstance().GetDataTalk_1(id) is { } talk)
            return LineOf(talk);
        var look = person.GetData(DataNPC.DataHeader.DESC);
        return look.Length == 0 ? "……" : TalkText.Layout($"（{look.TrimEnd('。')}）");
    }

    protected override void LateFrame()
    {
        _left -= Stage.Clock.Delta;
        if (_left < 0 || Stage.Pointer.JustPressed || _speaker.IsDestroyed || !_speaker.Element.ActiveInTree)
            Element.Destroy();
        else
            Follow();
    }

    private void Follow()
    {
        var name = _speaker.Element.Find("Body/Name");
        var head = name.WorldPosition + new Vector2(0, _speaker.Mark == SubScriptType.Non ? AboveName : AboveMark);
        var size = _ground.ActualSize;
        var edge = (Stage.CanvasSize / 2) - new Vector2(Beside + (size.X / 2), Below + size.Y + _ground.Position.Y);
        Element.Position = Vector2.Clamp(Stage.Camera.ToCanvas(head), -edge, edge);
    }
}
