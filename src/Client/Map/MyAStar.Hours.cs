using System.Numerics;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataMap.DataHeader;

namespace Mofeng.Client.Map;

/// <summary>
/// The hour of the map changes where the story needs it, for instance to night. Only the picture changes; people and ways stay the same.
/// </summary>
public sealed partial class MyAStar
{
    private const float Nightfall = 1.6f;

    /// <summary>
    /// A second picture of the ground, still in the light of the hour before. It lies over the new picture and fades out.
    /// </summary>
    [Part("Before")] private readonly MapGround _before = null!;

    /// <summary>The lines that have been said in the present talk.</summary>
    private readonly HashSet<string> _heard = [];

    private string _ownPicture = "", _picture = "";

    /// <summary>
    /// In map units, from the middle of a cell to the right end of the threshold above it, where the hero sits beside another person.
    /// </summary>
    private static readonly Vector2 EndOfSill = new(0.64f, 0.84f);

    /// <summary>Where the hero is drawn while a scene of the story has him seated; null otherwise.</summary>
    private Vector2? _seat;

    private MapLife.Hour? HourNow
    {
        get
        {
            foreach (var hour in _life.Hours)
                if (Holds(hour.When, ""))
                    return hour;
            return null;
        }
    }

    /// <summary>The background of a duel at this hour; null if it is the usual one.</summary>
    public string? FightGround => HourNow is { Ground: not "-" } hour ? hour.Ground : null;

    /// <summary>The light on people before this background of a duel.</summary>
    public Light LightOn(string ground) => _life.LightOf(ground);

    private void OpenGround()
    {
        _ownPicture = FileName(currentMap!.GetData(MAPINDESS));
        _life.Open(_ownPicture);
        _picture = HourNow?.Map ?? _ownPicture;
        _before.Element.KillTweens();
        _before.Element.Active = false;
        LayGround(_ground);
        ShowLife();
    }

    /// <summary>Shows people, hero and hour as the story wants them now. Called whenever the story has gone on.</summary>
    private void KeepScene()
    {
        foreach (var cell in PeopledCells)
        {
            var person = cell.Person!;
            var wasSeen = person.IsSeen;
            person.Dress(LookAt(person.Npc.MapEventID));
            if (!wasSeen && person.IsSeen)
                Appear(person, _called.GetValueOrDefault(person, person.Element.Position), default, 0); // he may have been moved while he was hidden
        }

        SeatHero();
        var now = HourNow?.Map ?? _ownPicture;
        if (now == _picture || currentMap is null)
            return;
        LayGround(_before);
        _before.Element.KillTweens();
        _before.Element.Active = true;
        _before.Element.Alpha = 1;
        _before.Element.FadeTo(0, Nightfall).Then(() => _before.Element.Active = false);
        _picture = now;
        LayGround(_ground);
        ShowLife();
        PlayMusic();
    }

    private void SeatHero()
    {
        foreach (var cell in PeopledCells)
        {
            if (HeroAt(cell, MapLife.Seat) is { } seated)
                _hero.Sit(seated, (_seat = cell.Person!.IsAlive ? _place : Centre(cell.x, cell.y)).Value); // beside a person: his own place
            else if (HeroAt(cell, MapLife.Share) is { } beside)
                Share(beside, Centre(cell.x, cell.y));
            else if (HeroAt(cell, MapLife.Stance) is { } standing)
                _hero.Sit(standing, (_seat = _place).Value);
            else
                continue;
            return;
        }

        if (_seat is null)
            return;
        _seat = null;
        _hero.Place(_place);
    }

    private void Share(Engine.Draw.Sprite beside, Vector2 middle)
    {
        _hero.Sit(beside, middle);
        _seat = middle + EndOfSill;
    }

    private Engine.Draw.Sprite? HeroAt(Cell cell, char way) =>
        LookAt(cell.Person!.Npc.MapEventID, way + KeyOf(User.HeadIcon))?.Split('_', 2) is [_, var figure] ? Assets.GetMapFigure(figure) : null;

    /// <summary>A line of a talk has been said. If the map changes with it, that is shown at once.</summary>
    /// <param name="line">Its number in the tables.</param>
    public void Hear(string line)
    {
        if (_heard.Add(line))
            KeepScene();
    }

    private void ForgetTalk()
    {
        if (_heard.Count == 0 && _ended is null)
            return;
        _heard.Clear();
        if (_ended is null)
            KeepScene();
        else
            UpdateNPCShow(refresh: true);
    }

    private string? LookAt(string row, string who = "") => _life.LookAt(row + who, when => Holds(when, row));

    private bool Holds(string when, string row) =>
        Array.Exists(when.Split(';'), moment => moment.StartsWith(MapLife.Line) ? _heard.Contains(moment[1..]) : HasCome(moment, row));

    private void LayGround(MapGround ground)
    {
        var tile = new Vector2(currentMap!.GetInt(X), currentMap.GetInt(Y)) / Camera.PixelsPerUnit;
        ground.Lay(_picture, tile, ListCell.Entries(currentMap.GetData(CUT), '_').Select(part => (part.Int(0), part.Int(1))), new Vector2(width, heigth) * CellSize);
    }
}
