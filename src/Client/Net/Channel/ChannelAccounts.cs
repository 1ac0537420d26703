/*
 * Fills a page with the accounts of this machine and hands the chosen one to LocalChannel.Choose,
 * which stores it and reports the change through the bridge. LocalChannel opens the page and calls
 * Ask, which sets up the rows and buttons. A press on a row closes the page first; while a role is
 * in play, the player must then confirm the change.
 */
using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Net.Channel;

/// <summary>Lets the player choose which of this machine's accounts plays.</summary>
internal sealed class ChannelAccounts : GamePart
{
    [Part("panel/list")] private readonly Element _list = null!;
    [Part("panel/hint")] private readonly Element _hint = null!;
    [Part("panel/playing")] private readonly Text _playing = null!;
    [Part("panel/hero")] private readonly Button _hero = null!;
    [Part("panel/return")] private readonly Button _back = null!;

    public void Ask(LocalChannel channel)
    {
        // The value -1 matches no row, so none is marked and even the stored account's row leads
        // on to Choose.
        var playing = Game.PlaysOwnAccount && IsPlaying ? -1 : LocalChannel.Account;
        for (var i = 0; i < LocalChannel.Accounts; i++)
        {
            // The handler needs its own copy: all lambdas share the loop's i, which is 3 when a
            // click comes.
            var account = i;
            var row = _list.Child(i);
            row.Find<Text>("name").Value = LocalChannel.NameOf(i);
            row.Find("chosen").Active = i == playing;
            row.Get<Button>().SetClick(() =>
            {
                Element.Destroy();
                if (account == playing)
                    return;
                if (IsPlaying)
                    Game.Ask($"离开当前角色，改用{LocalChannel.NameOf(account)}？", "确认", "取消", () => channel.Choose(account));
                else
                    channel.Choose(account);
            });
        }

        _back.SetClick(Element.Destroy);
        if (Game.OpenHeroPage is { } open)
            LeadToHero(open);
    }

    /// <summary>
    /// A player who presses the hero's face on the map may have wanted the hero's page and not the accounts, so a button leads there.
    /// </summary>
    private void LeadToHero(Action open)
    {
        _hint.Active = false;
        _playing.Element.Active = _hero.Element.Active = true;
        _playing.Value = $"{Game.GetUser().Name}正在江湖里。换账号，就换一个人玩。";
        // Mirrors the hero button's place: x = 120 gives -120, at the same height.
        _back.Element.Position = _hero.Element.Position * new Vector2(-1, 1);
        _hero.SetClick(() =>
        {
            Element.Destroy();
            open();
        });
    }

    private static bool IsPlaying => Game.GetUser().Id != 0;
}
