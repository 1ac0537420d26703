/*
 * Compares the word that the game has for the danger of a place with what awaits a hero there.
 * Wanderer travels through the story and gives a hero for each stop; Danger copies his attributes
 * into the user of a FightGame and asks that game for its word. One test takes the duels that the
 * story demands, the other also lets a Simulator fight the foes beside the road.
 */
using Mofeng.Client.Resources;
using Mofeng.Duels;
using Mofeng.Duels.Heroes;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;
using Mofeng.Tests.Client.Battle;

namespace Mofeng.Tests.Client.World;

/// <summary>What the world map says of the danger of a place is what a hero finds there who follows the story.</summary>
[Collection(GameCollection.Name)]
public sealed class DangerTests : IDisposable
{
    private const string Even = "旗鼓相当", Easy = "从容";
    /// <summary>
    /// SidePlace is compared with the MIAN of a place and Wild with the SORT of a stand; Times is
    /// handed to the simulator as the number of fights.
    /// </summary>
    private const int SidePlace = 2, Wild = 102, Times = 200;

    /// <summary>He follows the hero to the village where the story began, which nobody else makes dangerous any more.</summary>
    private const string Follower = "20018";

    private readonly FightGame _fight = new();

    private static GameTables Tables => StResource.GetInstance();

    public void Dispose() => _fight.Dispose();

    [Fact]
    public void Where_the_story_wants_somebody_beaten_he_meets_his_match()
    {
        var duels = (from stop in Wanderer.Travel(Tables)
                     from duel in Wanderer.Duels(stop.Task, Tables)
                     let foe = Tables.data_npc[duel.Stand.GetData(DataMapEvent.DataHeader.NPCID)]
                     let place = PlaceOf(duel.Stand)
                     where duel.MustWin && foe.GetInt(DataNPC.DataHeader.ATTACk) != 0 && foe.GetData(DataNPC.DataHeader.SERIAL) != Follower
                     where place.GetInt(DataNode.DataHeader.MIAN) != (int)NodeType.School
                     select $"{foe.GetData(DataNPC.DataHeader.NAME)}: {Danger(place, stop.Hero)}").ToList();
        // Assert.All passes on an empty list, so a query that finds too few duels has to fail
        // here.
        Assert.True(duels.Count > 20);
        Assert.All(duels, static duel => Assert.EndsWith(Even, duel));
    }

    /// <summary>Robbers and beasts beside the road never win, so no word may keep him away.</summary>
    [Fact]
    public void Where_nobody_can_stop_him_he_goes_at_ease()
    {
        var simulator = new Simulator(new(Tables), Tables);
        var places = Tables.data_node.Values.Where(static place => place.GetInt(DataNode.DataHeader.MIAN) == SidePlace).ToList();
        Assert.Equal(4, places.Count);
        Assert.All(places, place =>
        {
            var opening = place.GetData(DataNode.DataHeader.LIMIT_TASK);
            // The hero is taken from the stop after the one with the opening task, so he has that
            // task behind him. First throws if the journey has no such stop.
            var hero = Wanderer.Travel(Tables).SkipWhile(stop => stop.Task.GetData(DataQuest.DataHeader.SERIAL) != opening).Skip(1).First().Hero;
            // In 200 fights he has to win at least 195, since 194 are exactly 0.97.
            foreach (var stand in Tables.data_mapEvemt.Values.Where(stand => stand.GetInt(DataMapEvent.DataHeader.SORT) == Wild && PlaceOf(stand) == place))
                Assert.True(simulator.Play(new(hero.Attributes, hero.Loadout), hero.Arts, Contestant.Of(Tables.data_npc[stand.GetData(DataMapEvent.DataHeader.NPCID)]), Times).WinRate > 0.97);
            Assert.Equal(Easy, Danger(place, hero));
        });
    }

    private static DataNode PlaceOf(DataMapEvent stand) =>
        Tables.data_node[Tables.data_map[stand.GetData(DataMapEvent.DataHeader.MAPID)].GetData(DataMap.DataHeader.MAPGROUP)];

    private string Danger(DataNode place, Wanderer hero)
    {
        // Zip pairs by position and stops at the end of the shorter list, so both sides must have
        // their attributes in the same order. The values stay in the user until the next call
        // overwrites them.
        foreach (var (attribute, value) in _fight.User.Attributes.Zip(hero.Attributes))
            attribute.Value = value;
        return _fight.Game.GetDifficulty(place.GetData(DataNode.DataHeader.SERIAL));
    }
}
