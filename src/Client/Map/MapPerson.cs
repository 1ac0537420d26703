using System.Globalization;
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Map;

/// <summary>A person or thing on a cell of the map, with the name above it and marks beside the name.</summary>
public sealed class MapPerson : GamePart, IPointerClick
{
    [Part("Body")] private readonly Image _body = null!;
    [Part("Body/Name")] private readonly Engine.Core.Element _plate = null!;
    [Part("Body/Name/Plate/Text")] private readonly Text _name = null!;
    [Part("Body/Name/Left/Icon")] private readonly Image _trade = null!;
    [Part("Body/Right")] private readonly Image _task = null!;
    [Part("Touch")] private readonly Engine.Core.Element _touch = null!;
    [Part("Effects")] private readonly Engine.Core.Element _effects = null!;

    private const float PlateHeight = 40, PlateBelow = 48, MarkHeight = 52;

    private Action? _tapped;
    private SubScriptType _mark;
    private Engine.Draw.Sprite? _own;
    private bool _isHushed, _isCovered, _isDressed, _isMet, _hasShadow;

    /// <summary>The picture that he has in a scene of the story; null while he looks as usual.</summary>
    private Engine.Draw.Sprite? _inScene;
    private bool _looksLeft, _gazes;

    public BpNPC Npc { get; private set; } = new();

    /// <summary>The map thing whose picture this one has in a scene of the story; null while it has its own.</summary>
    internal string? Worn { get; private set; }

    /// <summary>True for people and beasts, false for things.</summary>
    public bool IsAlive { get; private set; }

    /// <summary>False while a scene of the story hides the person. He keeps his cell all the same.</summary>
    internal bool IsSeen { get; private set; } = true;

    internal bool IsSomebody => IsAlive && IsSeen;

    /// <summary>The mark for the hero's tasks: whether this person has one to offer, or takes one back.</summary>
    public SubScriptType Mark
    {
        get => _mark;
        set
        {
            if (_mark == value)
                return;
            _mark = value;
            _task.Picture = value == SubScriptType.Non ? null : Assets.GetNPCSubScript(((int)value).ToString(CultureInfo.InvariantCulture));
            _task.Element.Active = _task.Picture is not null;
        }
    }

    public void Show(BpNPC npc, DataNPC row, Action tapped)
    {
        Npc = npc;
        _tapped = tapped;
        string icon = row.GetData(DataNPC.DataHeader.ICON), trade = row.GetData(DataNPC.DataHeader.MAKETYPE);
        IsAlive = Assets.GetMapFigure(icon) is not null;
        _hasShadow = Assets.HasShadow(icon);
        _own = Assets.GetMapFigure(KeyOf(npc.Id)) ?? Assets.GetMapFigure(icon) ?? Assets.GetMapThing(icon) ?? Assets.GetNPCIcon(icon);
        Pose();
        _name.Value = row.GetData(DataNPC.DataHeader.NAME);
        _trade.Picture = trade is "" or "0" ? null : Assets.GetNPCSubScript(trade);
        ShowTrade(true);
    }

    /// <summary>The sign of his trade, before his name, as long as he has something for the hero.</summary>
    internal void ShowTrade(bool isOpen) => _trade.Element.Parent!.Active = isOpen && _trade.Picture is not null;

    /// <summary>Gives the person the look that a scene of the story wants: lying, say, or hidden.</summary>
    /// <param name="look">The name of that picture; null for as always.</param>
    internal void Dress(string? look)
    {
        var (wasSeen, isNew) = (IsSeen, !_isDressed);
        (IsSeen, _isDressed) = (look != MapLife.Unseen, true);
        if (!IsSeen)
        {
            if (isNew)
                Element.Active = false;
            else if (wasSeen)
                Vanish(() => Element.Active = false);
            return;
        }

        Element.Active = true;
        var words = look?.Split('_', 2);
        Worn = words is ["thing", var other] ? other : null;
        var here = words switch
        {
            ["map", var figure] => Assets.GetMapFigure(figure),
            ["thing", var thing] => Assets.GetMapThing(thing),
            _ => null,
        };
        if (_inScene == here && _body.Picture is not null)
            return;
        _inScene = here;
        (_looksLeft, _gazes) = (look?.EndsWith("_left", StringComparison.Ordinal) is true, look?.EndsWith("_gazes", StringComparison.Ordinal) is true);
        if (!_isMet)
            _body.Mirrored = _looksLeft;
        Pose();
    }

    /// <summary>A person who looks away in a scene, say at the river, has his usual picture while the hero talks with him.</summary>
    private void Pose()
    {
        var here = _gazes && _isMet ? null : _inScene;
        Wear(here ?? _own);
        if (Element.TryFind("Shadow") is { } shadow)
            shadow.Active = _hasShadow && here is null; // a picture for a scene has its own shadow
    }

    /// <summary>Fades out a person who leaves the map. He can no longer be met.</summary>
    internal void Vanish(Action gone)
    {
        const float seconds = 0.35f;
        Element.KillTweens();
        Element.FadeTo(0, seconds).Then(gone);
    }

    /// <summary>Hides name and mark during a talk, since the talk box names the speaker.</summary>
    internal void Hush(bool isHushed)
    {
        _isHushed = isHushed;
        if (!isHushed && _isMet)
            GoOn();
        _task.Element.Alpha = isHushed ? 0 : 1;
        ShowName();
    }

    private void Wear(Engine.Draw.Sprite? picture)
    {
        _body.Picture = picture;
        _body.TakeNaturalSize(); // so the name stands right above the head, however tall the person is
        BeTouchedUpToTheTop();
    }

    /// <summary>Makes the figure react to presses up to its top. Players press a roof, a post or a head itself, and not the ground below it.</summary>
    private void BeTouchedUpToTheTop()
    {
        var top = _body.Element.Position.Y + _body.Element.ActualSize.Y;
        _touch.Size = _touch.Size with { Y = MathF.Max(_touch.Size.X, top - _touch.Position.Y) };
    }

    /// <summary>Turns towards the hero, who has come to talk. Things do not turn.</summary>
    public void Face(Vector2 place)
    {
        if (!IsAlive)
            return;
        if (place.X != Element.Position.X)
            _body.Mirrored = place.X < Element.Position.X;
        _isMet = true;
        if (_gazes)
            Pose();
    }

    /// <summary>After the talk he goes on with what he does in the scene.</summary>
    private void GoOn()
    {
        _isMet = false;
        if (_inScene is null)
            return;
        _body.Mirrored = _looksLeft;
        if (_gazes)
            Pose();
    }

    /// <summary>Lets the chest rise and fall, a little with each calm picture.</summary>
    internal void Breathe(int picture)
    {
        if (IsAlive)
            _body.Swell = Breath.At(picture);
    }

    /// <summary>Colours the figure by the light. People take all of it, things half.</summary>
    internal void StandIn(Light light) => light.FallOn(_body, Element.Position, IsAlive ? 1 : 0.5f);

    /// <summary>
    /// Places the name so that it can be read. Usually it stands above the person. If the hero stands right behind him, or the buttons and
    /// lists around the map cover that place, it stands below his feet, together with his mark. If it is covered there, too, it is hidden.
    /// </summary>
    /// <param name="isBeforeSomebody">A person stands behind this thing. Its name would lie across his chest, so it is shown below the thing.</param>
    internal void MakeWay(Vector2 hero, IMapScene? scene, bool isBeforeSomebody)
    {
        var behind = hero - Element.Position;
        var isAbove = _plate.Anchor.Y > 0;
        var isHidden = isAbove && MathF.Abs(behind.X) < MyAStar.CellSize * 0.6f && behind.Y > 0.2f && behind.Y < MyAStar.CellSize * 1.6f;
        var below = new Vector2(0, -_body.Element.ActualSize.Y - PlateBelow);
        isHidden |= isAbove && isBeforeSomebody && !IsAlive;
        isHidden |= isAbove && IsCovered(default, scene) && !IsCovered(below, scene);
        _plate.Shift = isHidden ? below : default;
        _task.Element.Shift = isHidden ? below - new Vector2(0, PlateHeight + MarkHeight) : default;
        _isCovered = IsCovered(_plate.Shift, scene);
        ShowName();
    }

    private bool IsCovered(Vector2 shift, IMapScene? scene)
    {
        if (scene is null)
            return false;
        Span<Vector2> corners = stackalloc Vector2[4];
        _plate.WorldCorners(corners);
        var away = (shift - _plate.Shift) * Element.Scale;
        return scene.Covers(Stage.Camera.ToCanvas(corners[0] + away), Stage.Camera.ToCanvas(corners[2] + away));
    }

    private void ShowName() => _plate.Alpha = _isHushed || _isCovered ? 0 : 1;

    public bool HasEffect(string name) => _effects.TryFind(name) is not null;

    public void RemoveEffect(string name) => _effects.TryFind(name)?.Destroy();

    /// <param name="seconds">How long one run takes.</param>
    public void AddEffect(string name, IReadOnlyList<Engine.Draw.Sprite> pictures, float seconds, bool again)
    {
        RemoveEffect(name);
        var effect = Assets.Pages.Open<PictureRun>("MapEffect", _effects);
        effect.Element.Name = name;
        effect.Play(pictures, seconds, again);
    }

    public void PointerClick(PointerEvent at) => _tapped?.Invoke();
}
