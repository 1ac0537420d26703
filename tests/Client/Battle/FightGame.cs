using System.Runtime.CompilerServices;
using Mofeng.Client.Battle;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;
using Mofeng.Tests.Client.Net;

namespace Mofeng.Tests.Client.Battle;

/// <summary>
/// A hero who fights on the real page with the real tables. In place of the server stands a test server, which keeps his reports.
/// </summary>
internal sealed class FightGame : IDisposable
{
    public const int Dummy = 10125, Bandit = 10152, Guard = 20015, Strong = 17103;

    private const double Frame = 1 / 30.0;

    private static readonly int[] Chatter = [C2GS.SyncAttrFieldNumber, C2GS.PingFieldNumber, C2GS.ClientDataFieldNumber];

    private readonly WaitingGame _game = new();
    private readonly OtherEnd _server = new();

    public FightGame()
    {
        MapContent.Load(_game.Stage);
        Game.accountdata = new StGame.Account();
        Game.bptempuser = new BpUser { HeadIcon = 100, Name = "阿青", Attributes = { NewRole.Attributes(10, 10, 10, 10, StResource.GetInstance()) } };
        Game.CreatRole();
        Game.StopWatch();
        Game.Scenes.IsFirst = false;
        User.Taolu = 1;
        User.Taolu1.Clear();
        User.Taolu1.Add([10201, 0, 0, 0, 0]);
        _server.Join(_game);
    }

    public StGame Game => _game.Game;

    public BpUser User => Game.GetUser();

    public Stage Stage => _game.Stage;

    public Element? Page => Stage.Canvas.TryFind("Battle");

    public bool HasWon => IsShown("settlement/win");

    public bool HasLost => IsShown("settlement/lose");

    /// <summary>True: the hero fells any opponent with one blow. False: any blow fells him.</summary>
    public bool IsStrong
    {
        set
        {
            User.Attributes[(int)BpAttributeName.Atk].Value = value ? 1_000_000 : 1;
            User.Attributes[(int)BpAttributeName.Hp].Value = value ? 1_000_000 : 1;
            User.Attributes[(int)BpAttributeName.Dex].Value = value ? 10_000 : 0;
        }
    }

    /// <summary>A person of the tables. If the hero does not know him yet, he has met him now.</summary>
    public BpNPC Meet(int person)
    {
        if (Game.GetNPCForTableid($"{person}") is { } known)
            return known;
        var npc = new BpNPC { Id = person, CfgId = person, MapEventID = $"{person}" };
        Game.listNPC.Add($"{person}", npc);
        return npc;
    }

    /// <summary>Begins a duel in which the hero has this art on his first card.</summary>
    public void Begin(int art, int foe)
    {
        User.Taolu1[0] = art;
        Game.BeginDuel(Meet(foe));
        Until(() => Page is not null);
    }

    /// <summary>Makes ink strokes. Only a movement that asks for them by name shows them.</summary>
    /// <param name="pictures">Of how many pictures each of them consists.</param>
    public static void PackInk(int pictures, params string[] names)
    {
        foreach (var name in names)
        {
            var strokes = new ArchiveWriter();
            var page = strokes.AddPage(1, 1, new byte[4]);
            for (var picture = 1; picture <= pictures; picture++)
                strokes.AddSprite($"{name}_{picture:0000}", page, 0, 0, 1, 1);
            var folder = Directory.CreateDirectory(Path.Combine(StResource.GetInstance().Settings.DataFolder, "particle")).FullName;
            using var file = File.Create(Path.Combine(folder, name.ToLowerInvariant() + ".mossbin"));
            strokes.Write(file);
        }
    }

    /// <summary>Lets time pass in the fight until this has happened.</summary>
    public void Until(Func<bool> reached, double longest = 120, [CallerArgumentExpression(nameof(reached))] string awaited = "")
    {
        for (var past = 0.0; !reached(); past += Frame)
        {
            _game.Require(past < longest, "This does not come: " + awaited);
            Stage.Tick(Frame);
        }

        _game.Require(Stage.Failures == 0);
    }

    public void Pass(double seconds)
    {
        var end = Stage.Clock.RealTime + seconds;
        Until(() => Stage.Clock.RealTime >= end, seconds + 1);
    }

    /// <summary>Plays the first card in each turn until the hero or his opponent has fallen.</summary>
    public void FightToTheEnd()
    {
        Until(() =>
        {
            if (Page?.TryFind("Time/Image") is { ActiveInTree: true })
                Tap("CardGroup/content/1/Image/Image_icon");
            return HasWon || HasLost;
        });
    }

    public void Tap(string path)
    {
        var element = Page!.Find(path);
        if (element.GetOrNull<Button>() is { } button)
            button.Click();
        else
            element.Get<LongPressOrClickEventTrigger>().PointerClick(default);
    }

    public bool ShowsTip(string text) => _game.ShowsTip(text);

    /// <summary>What the game has sent to the server since the last call.</summary>
    public List<C2GS> Reports()
    {
        Pass(0.1);
        Thread.Sleep(20);
        var reports = new List<C2GS>();
        while (_server.HasNews && _server.Receive() is { } request)
            if (!Chatter.Contains(FieldOf(request)))
                reports.Add(request);
        return reports;
    }

    /// <summary>The server names the loot of a fight: of the first one for which the game still waits.</summary>
    public void SendLoot(RewardBundle loot) => _server.Send(new GS2C
    {
        Field = GS2C.GetRewardInfoRetFieldNumber,
        GetRewardInfoRet = new() { Field = (int)StGame.AddItemType.battle, Reward = loot },
    });

    /// <summary>The server tells what level an art has reached by the fight.</summary>
    public void SendLevel(int art, int level) => _server.Send(new GS2C
    {
        Field = GS2C.FightOverRetFieldNumber,
        FightOverRet = new() { SkillInfo = { new Msg.Fight.SkillInfo { Id = art, Level = level } } },
    });

    /// <inheritdoc cref="SendLoot"/>
    public void AnswerLoot(int coins)
    {
        SendLoot(new() { Coin = coins });
        var before = User.Coin;
        UntilTold(() => User.Coin == before + coins);
    }

    /// <summary>Like <see cref="Until"/>, but also gives the message real time to arrive, however fast the fight runs.</summary>
    public void UntilTold(Func<bool> reached, [CallerArgumentExpression(nameof(reached))] string awaited = "") => Until(
        () =>
        {
            Thread.Sleep(1);
            return reached();
        },
        awaited: awaited);

    public static int FieldOf(C2GS request) =>
        C2GS.Descriptor.Fields.InDeclarationOrder().First(field => field.FieldType == Google.Protobuf.Reflection.FieldType.Message && field.Accessor.GetValue(request) is not null).FieldNumber;

    public void Dispose()
    {
        _game.Dispose();
        _server.Dispose();
    }

    private bool IsShown(string path) => Page?.TryFind(path) is { ActiveInTree: true };
}
