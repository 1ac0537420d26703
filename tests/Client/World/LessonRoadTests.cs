using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.World;

/// <summary>All lessons that the guide gives on pages. A lesson is a row of steps with numbers, and each page begins at its own.</summary>
[Collection(GameCollection.Name)]
public sealed class LessonRoadTests : IAsyncLifetime
{
    private const int Friend = 12101, Smith = 13107;

    private WorldGame _world = null!;

    private Element Overlay => _world.Game.Element.Find("Guide");

    private bool IsPointing => Overlay.Active;

    public async Task InitializeAsync()
    {
        _world = await WorldGame.Begin();
        _world.Become(static player =>
        {
            player.Skills.Add(new BpSkill { Serial = 10202, Level = 1 });
            player.User.Coin = 5000;
        });
        _world.Have(21000);
        foreach (var thing in new[] { 3050, 33004, 32001 })
            _world.Find(thing, 2);
        _world.Game.GetUser().Menpai = 8;
        foreach (var row in new[] { Friend })
            if (_world.Game.GetNPCForTableid($"{row}") is null)
                _world.Game.listNPC.Add($"{row}", new BpNPC { Id = row, CfgId = row, HaoganLV = 1 });
    }

    public async Task DisposeAsync() => await _world.DisposeAsync();

    /// <summary>Steps in which the player has to close the page. There Escape counts like the press.</summary>
    private static readonly int[] WaysOut = [10, 40, 46];

    /// <summary>For each page the step at which its lesson begins, and the step after each press.</summary>
    public static TheoryData<string, int, string> Roads => new()
    {
        { "Enrol", 7, "8 9 10" },
        { "learnt", 7, "10" },
        { "SkillScr", 11, "12 13 14 14" },
        { "SkillScr", 21, "22 23 24 25 26" },
        { "RoleBagandInfoScr", 25, "26 27 28 29" },
        { "zengsong", 33, "34 35 36" },
        { "PartnerPanel", 37, "38 39 40" },
        { "RoleBagandInfoScr", 41, "42 43 44 45 46" },
        { "jingmaiscr", 47, "48 49 50 51 52 53 54" },
        { "smith", 56, "57 58 59 60" },
        { "ComposePage", 61, "62 63 64 65" },
        { "Rank", 66, "67 68" },
        { "Tower", 69, "70" },
        { "Tower", 70, "71" },
        { "Shilian", 72, "73 74" },
        { "Relationship", 76, "77" },
        { "furnace", 201, "202 202 202 202" },
    };

    [Theory]
    [MemberData(nameof(Roads))]
    public void Each_press_is_the_next_step_and_each_spot_can_be_seen(string page, int value, string road)
    {
        Open(page, value);
        foreach (var reached in road.Split(' ').Select(int.Parse))
        {
            WaitForSpot();
            Overlay.Find<Button>("target").Click();
            Assert.Equal(reached, Lesson.Value);
        }
    }

    /// <summary>The village head also gives the hero a coat. The first opponents are so strong that he needs it, too.</summary>
    [Fact]
    public void Whoever_is_shown_his_first_weapon_puts_on_the_coat_as_well()
    {
        _world.Have(22000);
        Open("RoleBagandInfoScr", 25);
        for (var press = 0; press < 6; press++)
        {
            WaitForSpot();
            Overlay.Find<Button>("target").Click();
        }

        _world.Until(() => _world.User.Item.Select(static worn => worn.Id).Order().SequenceEqual([21000, 22000]));
        Assert.Equal((29, false), (Lesson.Value, IsPointing));
        _world.Have(24000);
        _world.Settle();
        _world.Pass(1);
        Assert.False(IsPointing); // from here on, the player has to notice better pieces himself
    }

    [Fact]
    public void An_acupoint_is_lit_up_together_with_its_words()
    {
        var page = Open("jingmaiscr", 47);
        while (Lesson.Value < 49)
        {
            WaitForSpot();
            Overlay.Find<Button>("target").Click();
        }

        WaitForSpot();
        var point = page.Find("right/108/Fillpart/Fill/1");
        Assert.All([point.Find("light"), point.Find("gain/Text")], part => Assert.True(Overlay.Find("target").Contains(part.WorldPosition)));
    }

    /// <summary>The player may have put another art into his loadout already, or may use another loadout than the first.</summary>
    [Theory]
    [InlineData(1, new[] { 10201, 10205, 0, 0, 0 }, new[] { 10201, 10205, 10202, 0, 0 })]
    [InlineData(2, new[] { 10205, 0, 0, 0, 0 }, new[] { 10205, 10202, 0, 0, 0 })]
    // The art that costs nothing stays, and the one after it makes room.
    [InlineData(1, new[] { 10201, 10205, 10203, 10204, 10206 }, new[] { 10201, 10202, 10203, 10204, 10206 })]
    public void The_lesson_of_the_loadout_fills_the_set_in_use_and_throws_no_art_out(int set, int[] own, int[] arts)
    {
        _world.Become(player =>
        {
            player.Skills.AddRange(own.Where(static art => art > 10202).Select(static art => new BpSkill { Serial = art, Level = 1 }));
            player.User.Taolu = set;
            var used = set == 1 ? player.User.Taolu1 : player.User.Taolu2;
            used.Clear();
            used.Add(own);
        });
        Open("SkillScr", 11);
        for (var press = 0; press < 4; press++)
        {
            WaitForSpot();
            Overlay.Find<Button>("target").Click();
        }

        Assert.Equal(arts, set == 1 ? _world.User.Taolu1 : _world.User.Taolu2);
    }

    /// <summary>
    /// A pill gives more than four times the true qi for which a new hero has room. True qi also grows by itself while the player reads.
    /// </summary>
    [Theory]
    [InlineData(1, 2)]
    [InlineData(0.9, 2)]
    [InlineData(0.6, 2)]
    [InlineData(0.2, 1)]
    public void The_lesson_wastes_no_pill_on_a_pool_that_is_full_enough(double share, int left)
    {
        _world.Become(player => player.User.Attributes[(int)BpAttributeName.Zhenqizhi].Value = (int)(share * player.User.Attributes[(int)BpAttributeName.Zhengqi].Value));
        Open("jingmaiscr", 47);
        while (Lesson.Value < 54)
        {
            WaitForSpot();
            Overlay.Find<Button>("target").Click();
        }

        _world.Settle();
        Assert.Equal(left, _world.Game.Bag.Count(Lesson.FirstPill));
    }

    [Theory]
    [MemberData(nameof(Roads))]
    public void Escape_ends_a_lesson_at_any_step_and_the_map_is_free_behind_its_page(string page, int value, string road)
    {
        var steps = road.Split(' ').Length;
        for (var pressed = 0; pressed < steps; pressed++)
        {
            var opened = Open(page, value);
            for (var i = 0; i < pressed; i++)
            {
                WaitForSpot();
                Overlay.Find<Button>("target").Click();
            }

            WaitForSpot();
            var next = int.Parse(road.Split(' ')[pressed]);
            var isWayOut = WaysOut.Contains(next) || (page == "SkillScr" && pressed == 3 && next == 14);
            var reached = isWayOut ? next : Lesson.Value;
            _world.Game.Stage.Keyboard.Press(Key.Escape);
            _world.Game.Stage.Keyboard.Release(Key.Escape);
            if (isWayOut)
            {
                _world.Until(() => opened.IsDestroyed);
                Assert.Equal(reached, Lesson.Value);
                return; // the lesson goes on outside the page
            }

            _world.Pass(0.2);
            Assert.False(IsPointing);
            Assert.Equal((reached, 0), (Lesson.Value, _world.Game.nowyindaotext.Count));

            opened.Destroy();
            _world.Until(() => MapGate.IsOpen);
            if (Lesson.Value == 46)
                Lesson.Value = 47;
        }
    }

    private Element Open(string page, int value)
    {
        Lesson.Value = value;
        var tables = WorldGame.Tables;
        if (page == "Enrol")
            _world.Game.GetSkill("10202")!.Level = 0; // only this lesson teaches the art; for all others the hero must know it
        return page switch
        {
            "Enrol" or "learnt" => About("Enrol", tables.GetDataNPC("10101")!),
            "zengsong" => About(page, tables.GetDataNPC($"{Friend}")!),
            "smith" => About("ComposePage", $"{Smith}"),
            "furnace" => About("ComposePage", tables.GetDataMapEvemt("29001")!.GetData(Rules.Tables.DataMapEvent.DataHeader.NPCID)),
            _ => _world.OpenPage(page),
        };
    }

    private Element About<T>(string page, T about)
    {
        var opened = _world.OpenPage(page);
        opened.Components.OfType<IPageAbout<T>>().First().Init(about);
        return opened;
    }

    /// <summary>Waits until the guide points at something. This must be on the screen, and the guide's words must not cover it.</summary>
    private void WaitForSpot()
    {
        _world.Until(() => IsPointing);
        var spot = Overlay.Find("target");
        var half = Stage.CanvasSize / 2;
        Assert.True(MathF.Abs(spot.Position.X) < half.X && MathF.Abs(spot.Position.Y) < half.Y);
        var hint = Assert.Single(_world.Game.nowyindaotext);
        var apart = Vector2.Abs(hint.Position - spot.Position) - (hint.Size + spot.Size) / 2;
        Assert.True(MathF.Max(apart.X, apart.Y) >= 0, "The words lie on their spot: " + hint.Find<Text>("text").Value);
    }
}
