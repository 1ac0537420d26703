using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Rules.Fights;

namespace Mofeng.Client.Battle;

/// <summary>
/// The screen of a fight. The rules decide what happens; this class shows it and passes on what the player presses. This file keeps time;
/// setting up, cards, movements and the end have files of their own.
/// </summary>
public sealed partial class BattleController : GamePart
{
    private Duel _duel = null!;

    protected override void Wake()
    {
        Element.Alpha = 0;
        BindControls();
    }

    protected override void FirstFrame()
    {
        if (Game.Fight is not { } fight)
        {
            Game.Tips.Show("这里没有人要和你打。");
            Game.Scenes.GoTo(StGame.GameScene.MAIN);
            return;
        }

        SetUp(fight);
        World.Alpha = Element.Alpha = 1;
        if (Lesson.Value == Lesson.AtFirstFight)
            UseSkillyindao_1();
    }

    protected override void FixedStep()
    {
        if (_duel is null || _duel.IsOver || Lesson.IsPointing || LooksAway || Game.notice.IsAsking)
            return; // the fight waits while the player reads a hint, a sheet or a question
        _duel.Step();
        me.ShowAllBuff();
        enemy.ShowAllBuff();
        enemy.ShowThreat(_duel.Threat, _duel.Stance is { } stance ? FightTexts.What(stance, _duel, Tables) : null);
        me.ShowThought(_duel);
        if (!me.AwaitsBlow)
            _qi.UpdateQIUI(_duel);
        if (_duel.Hero.HasTurn && !_duel.IsPlaying)
            _time.UpdateTime(_duel.TurnSeconds);
    }

    protected override void EachFrame()
    {
        if (_duel is null)
            return;
        LightCards();
        CloseSheetsBeside();
        NoticeLostQuestion();
        KeepTime();
    }

    /// <summary>
    /// The canvas stands still while the camera moves. The strokes of ink lie on the canvas but belong to the picture, so they are moved with it.
    /// </summary>
    protected override void LateFrame()
    {
        _particles.Position = Stage.Camera.ToCanvas(Vector2.Zero);
        _particles.Scale = new Vector2(Stage.Camera.Zoom);
        foreach (var part in Element.Children)
            if (part != settlement.Element)
                part.Alpha = 1 - Stroke.Bareness;
    }

    protected override void Destroyed()
    {
        Game.CloseAIFight -= CloseAutoFight;
        Game.Tips.AreHeldBack = false; // if the player has left before the end of the fight was shown
        Stage.Clock.Scale = 1;
        if (_stranger is not null)
            Assets.ReleaseFighter(_stranger);
    }
}
