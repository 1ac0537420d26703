using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using Event = Mofeng.Rules.Tables.DataMapEvent.DataHeader;
using Gear = Mofeng.Rules.Tables.DataEquipment.DataHeader;

namespace Mofeng.Content.Check;

/// <summary>
/// Finds ways to earn money without end. Nothing may bring more coins than it costs, in money or in time, however often it is bought, made,
/// taken apart, opened and sold.
/// </summary>
internal static class MoneyRules
{
    /// <summary>
    /// In coins: the most that the hero may get for picking something up where it never runs out, and for a duel with a person who always
    /// comes back.
    /// </summary>
    private const int MostOfTap = 4, MostOfDuel = 85;

    private const int Heap = 200, Roamer = 102, WorksWithoutVigour = 100, Trials = 5;

    public static void Check(GameContent content)
    {
        var worth = new Worth(content.Tables);
        foreach (var (stand, most) in Endless(content))
            if (worth.OfBag(stand.GetData(Event.DROP)) is var coins && coins > most)
                content.Report.Stop(stand, Event.DROP, $"gives {coins:0.#} coins each time, without end. {most} are enough.");

        var costs = new Costs(content.Tables, worth, Endless(content).Where(one => one.Most == MostOfTap).Select(one => one.Stand.GetData(Event.DROP)), MostOfTap);
        foreach (var (id, item) in content.Tables.data_item)
            if (costs.Of(id) is { } cost && worth.Of(id) is var coins && coins > cost)
                content.Report.Stop(item, DataItem.DataHeader.PRICE, Gain(coins, cost));
        foreach (var (id, piece) in content.Tables.data_equipment)
            if (costs.Of(id) is { } cost && worth.Of(id) is var coins && coins > cost)
                content.Report.Stop(piece, Gear.SELLPRIC, Gain(coins, cost));
    }

    private static string Gain(double worth, double cost) => $"The thing brings {worth:0.#} coins, sold or taken apart, and can be had for {cost:0.#}: money without end.";

    /// <summary>
    /// Places and people that give something again as soon as the hero has walked away and back. Those that are there only for a task are
    /// left out, and so are trials, which open twice a day.
    /// </summary>
    private static IEnumerable<(DataMapEvent Stand, int Most)> Endless(GameContent content) =>
        from stand in content.Tables.data_mapEvemt.Values
        where content.Tables.NodeOf(stand.GetData(Event.MAPID))?.GetInt(DataNode.DataHeader.MIAN) != Trials && !IsForTask(stand.GetData(Event.COME)) && !IsForTask(stand.GetData(Event.COME2))
        let most = stand.GetInt(Event.SORT) switch
        {
            Heap when content.Tables.data_npc.GetValueOrDefault(stand.GetData(Event.NPCID))?.GetInt(DataNPC.DataHeader.caijitype) == WorksWithoutVigour => MostOfTap,
            Roamer => MostOfDuel,
            _ => 0,
        }
        where most > 0
        select (stand, most);

    /// <summary>Whether the person or thing is there only while a task runs.</summary>
    private static bool IsForTask(string condition) =>
        ListCell.Entries(condition, ':') is { Length: > 0 } clauses && clauses.All(static clause => clause[0] == "1" && clause[2] is "3" or "4");
}
