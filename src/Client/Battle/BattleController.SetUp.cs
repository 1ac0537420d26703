using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Battle;

/// <summary>Prepares a fight: who fights, on what ground, with which arts.</summary>
public sealed partial class BattleController
{
    private const string UsualBack = "bf-2-1", UsualFront = "bf-2-2", TowerGround = "bf-20072";

    [Part("me")] private readonly InformationController me = null!;
    [Part("enemy")] private readonly Enemy enemy = null!;
    [Part("Time")] private readonly TimeBar _time = null!;
    [Part("About_qi")] private readonly QiRows _qi = null!;

    /// <summary>The opponent's figure, whose pictures are released after the fight; null when he looks like the hero.</summary>
    private string? _stranger;

    private static BpUser User => Game.GetUser();

    private static Element World => Game.Scenes.Battleground;

    private static GreatStroke Stroke => World.Find<GreatStroke>("bg");

    private static FigureLight[] Sides => [World.Find<FigureLight>("user"), World.Find<FigureLight>("enemy")];

    private void SetUp(Fight fight)
    {
        Log.Info("玩家就位");
        var loadout = Loadout();
        var attributes = User.Attributes;
        var hero = new Contestant([.. attributes.Select(attribute => attribute.Value)], loadout);
        _duel = new Duel(Game.FightTables, hero, fight.Contestant, art => Game.listSkill.GetValueOrDefault(KeyOf(art))?.Level ?? 0, new GameDice(), this)
        {
            Auto = Game.FightsByItself,
            Log = static (line, isFault) => (isFault ? (Action<string>)Log.Error : Log.Info)(line),
        };
        _hindsight = fight.Hindsight;
        _hindsight.Follow(_duel);

        var opponent = fight.Opponent;
        var figure = Game.InFight(opponent, fight.Contestant.Arts);
        _stranger = figure == Game.HeroInFight ? null : figure;
        var light = SetUpWorld(fight);
        me.Init(_duel, _duel.Hero, User.Name, Game.HeroInFight, World.Find<BattleFigure>("user"));
        me.Figure.Come();
        enemy.Init(_duel, _duel.Foe, opponent.Name, figure, World.Find<BattleFigure>("enemy"));
        if (light.IsDark)
        {
            me.WriteOnNight();
            enemy.WriteOnNight();
        }

        enemy.event_DeadAnimOver += EnemyDeadAnimOver;
        me.event_DeadAnimOver += MeDeadAnimOver;
        me.Struck += OnStruck;
        enemy.Struck += OnStruck;
        me.Asked += enemy.StopTelling;
        enemy.Asked += me.StopTelling;
        _time.InitTimeSlider(_duel, User.HeadIcon, opponent.HeadIcon);
        InitCardGroupUI(loadout);
        ShowAuto();
        if (_duel.Auto)
            Game.Tips.Show("自动出招。想自己来，点一下“自动”。");
        // Most duels end in the first half of the music, so the next one goes on from there.
        AudioHelper.Instance.PlayMusic(fight.Music, goesOn: true);
        Report([.. attributes.Select(attribute => attribute.Value)]);
        StartRoutine(PrepareBlows(loadout, fight.Contestant.Arts));
        Game.CloseAIFight += CloseAutoFight;
    }

    /// <summary>
    /// Loads the pictures of all blows before the first turn, one art in each frame: all at once would make the game stop for a moment.
    /// </summary>
    private IEnumerator PrepareBlows(IReadOnlyList<int> loadout, IReadOnlyList<int> opponent)
    {
        yield return Wait.Frame;
        FightSounds.Prepare();
        foreach (var art in loadout)
        {
            yield return Wait.Frame;
            Prepare(art, "", "_2");
        }

        foreach (var art in opponent)
        {
            yield return Wait.Frame;
            Prepare(art, "_1", "_3");
        }
    }

    /// <summary>The scenery of fights stays in memory between them, so all that the last fight has left there is put back.</summary>
    /// <returns>The light that falls on the fighters.</returns>
    private static Map.Light SetUpWorld(Fight fight)
    {
        var (back, front) = fight.Kind == FightKind.Tower ? (TowerGround + "-1", TowerGround + "-2") : GroundOf(fight.Npc);
        Lay(World.Find<Image>("bg/bg_b"), back);
        foreach (var side in World.Find("bg/bg_f").Children)
            Lay(side.Find<Image>("Image"), front);
        var dark = World.Find<Animator>("bg/bg_black");
        dark.Rest();
        dark.Element.Active = false;
        World.Find<BattleCamera>("camera").Init();
        Stroke.Init(Sides);
        var light = Game.Scenes.City.Get<Map.MyAStar>().LightOn(back);
        foreach (var side in Sides)
            side.StandIn(light);
        Sides[^1].HasShadow = Assets.HasShadow(KeyOf(fight.Opponent.HeadIcon));
        return light;
    }

    /// <summary>
    /// Each ground is as large as the screen, and in an evening a player sees many of them, so only the last one stays in memory.
    /// </summary>
    private static void Lay(Image layer, string ground)
    {
        if (layer.Picture is { } last && last.Name != ground)
            Assets.ForgetBackground(last.Name);
        layer.Picture = Assets.GetBackgound(ground);
    }

    private static (string Back, string Front) GroundOf(BpNPC? opponent)
    {
        if (opponent is null || Tables.GetDataMapEvemt(opponent.MapEventID) is not { } place)
            return (UsualBack, UsualFront);
        if (Game.Scenes.City.Get<Map.MyAStar>().FightGround is { } hour)
            return (hour + "-1", hour + "-2");
        return (Named(DataMapEvent.DataHeader.BATTLEFIELD, UsualBack), Named(DataMapEvent.DataHeader.BATTLEFIELD2, UsualFront));

        string Named(DataMapEvent.DataHeader column, string otherwise)
        {
            if (place.GetData(column) is { } name and not ("" or "0"))
                return name;
            Log.Info("背景资源没有找到");
            return otherwise;
        }
    }

    private static IReadOnlyList<int> Loadout()
    {
        switch (User.Taolu)
        {
            case 1: return User.Taolu1;
            case 2: return User.Taolu2;
            case 3: return User.Taolu3;
            default:
                Log.Info("不存在的套路" + User.Taolu);
                return [];
        }
    }

    /// <summary>Tells the server how strong the hero is at the moment. The attributes that it has stored stay as they are.</summary>
    private static void Report(IReadOnlyList<float> values)
    {
        var now = new Msg.Pvpserver.SyncAttr();
        for (var i = 0; i < User.Attributes.Count; i++)
            now.Attributes.Add(new BpAttribute(User.Attributes[i]) { Value = values[i] });
        Link.Send(new C2GS { SyncAttr = now });
    }

    /// <summary>
    /// Random numbers for a fight. <see cref="Roll"/> is for blows, <see cref="Chance"/> for steps that happen only with a chance of so
    /// many per cent. Chance makes a new generator for each roll and seeds it with the clock, so two such rolls in the same millisecond are
    /// equal. With --luck, both give the same numbers in each run.
    /// </summary>
    private sealed class GameDice : IDice
    {
        private readonly Random? _known = Assets.Settings.Luck is null ? null : Assets.Settings.Dice();

        public int Roll(int lowest, int count) => Game.ro.Next(lowest, lowest + count);

        public int Chance() => (_known ?? new Random(Environment.TickCount)).Next(1, 101);
    }
}
