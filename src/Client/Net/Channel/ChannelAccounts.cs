using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Net.Channel;

/// <summary>Lets the player choose which of this machine's accounts plays.</summary>
internal sealed class ChannelAccounts : Component
{
    [Part("panel/list")] private readonly Element _list = null!;
    [Part("panel/return")] private readonly Button _back = null!;

    public void Ask(LocalChannel channel)
    {
        for (var i = 0; i < LocalChannel.Accounts; i++)
        {
            var account = i;
            var row = _list.Child(i);
            row.Find<Text>("name").Value = LocalChannel.NameOf(i);
            row.Find("chosen").Active = i == LocalChannel.Account;
            row.Get<Button>().SetClick(() =>
            {
                Element.Destroy();
                if (account != LocalChannel.Account)
                    channel.Choose(account);
            });
        }

        _back.SetClick(Element.Destroy);
    }
}
