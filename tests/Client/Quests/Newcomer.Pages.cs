using System.Globalization;
using System.Text.RegularExpressions;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Tests.Client.Quests;

/// <summary>Pages that open over the map: he buys or makes there what the task asks for, and closes them.</summary>
internal sealed partial class Newcomer
{
    private const string Bag = "MAIN/CityMap/RoleBagandInfoScr";

    /// <summary>The village head has lost this blade, and the story needs it. It must not be sold.</summary>
    private const string Treasure = "断水残刀";

    private Element? OpenPage() =>
        new[] { game.See("MAIN"), game.See("MAIN/CityMap") }.OfType<Element>()
            .SelectMany(layer => layer.Children).LastOrDefault(page => page.TryFind("Title/return") is { ActiveInTree: true });

    private void ReadPage(Element page)
    {
        if (_visited.Length > 0 && game.See("MAIN/Task/task/GiveUp") is { } giveUp)
        {
            Press(giveUp);
            return;
        }

        // The guide may begin to explain the page.
        if (game.WaitFor(() => game.See("StGame/Guide/target") is not null, 1))
            return;
        switch (page.Name)
        {
            case "Purchase":
                Buy(page);
                break;
            case "ComposePage":
                Make(page);
                break;
            case "Task" when TrustsTheList:
                Press("MAIN/Task/task/Go");
                WaitUntilHeStands();
                break;
        }

        if (page.IsDestroyed || !page.ActiveInTree)
            return;
        // When something covers the page, Escape closes that first.
        if (game.Obstacle(page.Find("Title/return"), out _) is null)
            Press(page.Find("Title/return"));
        else
            game.Type(Key.Escape);
        game.Wait(0.5);
    }

    private void Buy(Element shop)
    {
        game.WaitFor(() => Rows(shop, "Panel/Goods").Count > 0);
        if (Wanted(Rows(shop, "Panel/Goods"), "Name") is not { } goods)
            return;
        Note("buys " + PlayedGame.Read(goods.Find("Name")));
        for (var left = Missing; left > 0; left--)
        {
            Press(goods.Find("SellBtn"));
            game.Wait(0.5);
        }
    }

    private void Make(Element bench)
    {
        game.WaitFor(() => Rows(bench, "Scroll View").Count > 0);
        if (Wanted(Rows(bench, "Scroll View"), "name") is not { } work)
            return;
        Note("makes " + PlayedGame.Read(work.Find("name")));
        if (work.Get<Button>().Interactable)
            Press(work);
        for (var left = Missing; left > 0 && bench.Find<Button>("menu/item/Button").Interactable; left--)
        {
            Press(bench.Find("menu/item/Button"));
            game.Wait(0.5);
        }
    }

    /// <summary>Makes room in the bag: sells pieces that he does not wear, uses manuals, and sells other things.</summary>
    private void MakeRoom()
    {
        const string Menu = "MAIN/CityMap/Buttons";
        const int Enough = 10;
        Note("makes room");
        if (!_helps)
            Clearances++;
        game.LastTip = "";
        if (game.See(Menu + "/Btns") is null)
            Press(Menu + "/ReturnCamp");
        Press(Menu + "/Btns/horizontalBtns/btn_char");
        game.WaitFor(() => game.See(Bag) is not null);
        Press(Bag + "/btnlist/bag");
        var freed = 0;
        foreach (var (tab, card, action) in (ReadOnlySpan<(string, string, string)>)[("equip", "item", "3"), ("skill", "itemPre", "1"), ("other", "itemPre", "3"), ("material", "itemPre", "3")])
            if (freed < Enough)
                freed += Empty(tab, $"{Bag}/{card}/panel/btnlist/{action}");
        if (freed == 0)
            throw Stuck("the bag is full, and nothing in it can go");
    }

    /// <returns>How many cells of the bag have become free.</returns>
    private int Empty(string tab, string button)
    {
        const int Shown = 20;
        Press($"{Bag}/bagUI/btnlist/{tab}");
        var bag = game.See(Bag)!;
        var things = Rows(bag, "bagUI/bag").Count;
        for (int place = 0, left = Math.Min(things, Shown); left > 0; left--)
        {
            var held = Rows(bag, "bagUI/bag");
            if (PlayedGame.Read(held[place].Find("thing/name")) == Treasure)
            {
                place++;
                continue;
            }

            Press(held[place].Find("thing"));
            Press(button);
            Press(Bag + "/Choosenum/amount/all");
            Press(Bag + "/Choosenum/buy");
            Press("StGame/Notice/tips/btnlist/1");
            if (!game.WaitFor(() => Rows(bag, "bagUI/bag").Count < held.Count, 1))
                place++;
        }

        return things - Rows(bag, "bagUI/bag").Count;
    }

    private static List<Element> Rows(Element page, string list) =>
        [.. Below(page.Find(list)).Where(element => element.Name.StartsWith("Row", StringComparison.Ordinal) && element.ActiveInTree)];

    private static IEnumerable<Element> Below(Element element) => element.Children.SelectMany(child => Below(child).Prepend(child));

    /// <summary>The row whose name has most in common with the goals of the task.</summary>
    private Element? Wanted(List<Element> rows, string name) => rows.MaxBy(row => Common(PlayedGame.Read(row.Find(name)), string.Concat(_goals)));

    /// <summary>The length of the longest piece of text that both have.</summary>
    private static int Common(string one, string other) =>
        Enumerable.Range(0, one.Length).Max(from => Enumerable.Range(1, one.Length - from).LastOrDefault(length => other.Contains(one.Substring(from, length), StringComparison.Ordinal)));

    /// <summary>How many things the first open goal still asks for.</summary>
    private int Missing => _goals.Select(static goal => Counted().Match(goal)).FirstOrDefault(static match => match.Success) is { } match
        ? int.Parse(match.Groups[2].Value, CultureInfo.InvariantCulture) - int.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture)
        : 1;

    [GeneratedRegex(@"^(\d+)/(\d+)")]
    private static partial Regex Counted();
}
