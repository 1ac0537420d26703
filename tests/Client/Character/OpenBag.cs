/*
 * Gives the bag tests a short language for one hero whose bag page is open. Of enters the game
 * with a prepared player, and the constructor then opens the page on its bag view. Take, Press and
 * Say act on the page and return the same object, so a test can chain them; Press and Say also let
 * the server answer before they return.
 */
using Mofeng.Client.Character;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Server.Play.Goods;
using Mofeng.Server.Roles;
using Mofeng.Server.Slots;

namespace Mofeng.Tests.Client.Character;

/// <summary>A hero on the real server, with the page of his bag open.</summary>
internal sealed class OpenBag : IAsyncDisposable
{
    private OpenBag(RoleInPlay role)
    {
        Role = role;
        // The page is opened beside the game's element, under the same parent.
        Page = StResource.GetInstance().Pages.Open<RoleBagandInfoScr>("RoleBagandInfoScr", role.Game.Element.Parent!);
        Page.BagOnclick();
    }

    public RoleInPlay Role { get; }

    public RoleBagandInfoScr Page { get; }

    public StGame Game => Role.Game;

    /// <summary>The names of the things in view, in order.</summary>
    public string[] Shown => [.. Cells.Select(cell => cell.Find<Text>("name").Value)];

    /// <summary>
    /// Rows can exist without being in use, and those are inactive. Without the filter, Shown would
    /// list them too.
    /// </summary>
    private IEnumerable<Element> Cells => Page.Element.Find("bagUI/bag/Content").Children.Where(row => row.Active).Select(row => row.Find("thing"));

    public static async Task<OpenBag> Of(Action<Player> prepare) => new(await RoleInPlay.Enter(prepare));

    public static void Give(Player player, params (int Id, int Count)[] things)
    {
        // Things enter the bag in the order given, which lets tests rely on places. One entry can
        // become several items, as Parcel.Make decides.
        foreach (var (id, count) in things)
            foreach (var item in Parcel.Make(player, id, count))
                player.Put(item);
    }

    /// <summary>Opens the card of the first thing with this name.</summary>
    public OpenBag Take(string name)
    {
        // Throws if no thing in view has the name, so it also checks that the thing is there.
        Cells.First(cell => cell.Find<Text>("name").Value == name).Get<Button>().Click();
        return this;
    }

    /// <summary>Presses these buttons in turn, and waits until the server has answered.</summary>
    public OpenBag Press(params string[] buttons)
    {
        foreach (var path in buttons)
        {
            // Visibility is checked just before each click, with no wait in between. A button that
            // appears only after the server's answer needs a call of its own.
            var button = Page.Element.Find(path);
            Assert.True(button.ActiveInTree, path + " is hidden");
            // A toggle has no click here; its state is reversed, so pressing it twice restores it.
            if (button.GetOrNull<Toggle>() is { } tick)
                tick.On = !tick.On;
            else
                button.Get<Button>().Click();
        }

        Role.Settle();
        return this;
    }

    public OpenBag Say(bool yes)
    {
        // Fails if no question is open, so an answer cannot pass unnoticed.
        Assert.True(Game.notice.IsAsking);
        Game.notice.Element.Find<Button>(yes ? "tips/btnlist/1" : "tips/btnlist/2").Click();
        Role.Settle();
        return this;
    }

    public string Text(string path) => Page.Element.Find<Text>(path).Value;

    public ValueTask DisposeAsync() => Role.DisposeAsync();
}
