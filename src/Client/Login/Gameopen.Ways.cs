using Mofeng.Client.Net.Channel;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>
/// The login page has a button for an account of this machine, which needs no password, and one for the player's own account. As soon as he has
/// one of his own, its button is the large red one, which the Enter key presses too. A mark shows which account that uses.
/// </summary>
public sealed partial class Gameopen
{
    [Part("node")] private readonly Element _mainPage = null!;
    [Part("node/Button")] private readonly Button OpenGameBtn = null!;
    [Part("node/Button/Text")] private readonly Text _channelCaption = null!;
    [Part("node/Button1")] private readonly Button _switchAccount = null!;
    [Part("node/Button1/name")] private readonly Text _channelName = null!;
    [Part("node/account")] private readonly Button _account = null!;
    [Part("node/account/name")] private readonly Text _accountName = null!;
    [Part("node/account/more/Text")] private readonly Text _accountHint = null!;
    [Part("node/last")] private readonly Button _last = null!;
    [Part("node/last/Text")] private readonly Text _lastCaption = null!;

    [Part("node/usual")] private readonly Element _usualMark = null!;
    [Part("node/second")] private readonly Element _secondGame = null!;

    private Button _usual = null!;

    private static bool HasAccount => !string.IsNullOrEmpty(Account.accountnumber);

    private void BindWays()
    {
        _usual = OpenGameBtn;
        OpenGameBtn.SetClick(SDKEnterGame);
        _last.SetClick(JoinGame);
        _account.SetClick(LoginPage);
        _switchAccount.SetClick(Channel.ShowAccountManager);
        _mainPage.Get<Shortcut>().Action = () => _usual.Click();
        _secondGame.Active = Assets.Settings.IsSecondGame;
    }

    private void ShowAccounts()
    {
        _channelName.Value = LocalChannel.NameOf(LocalChannel.Account);
        _accountName.Value = HasAccount ? Account.accountnumber! : "还没有";
        if (HasAccount && _usual != _last)
            PutOwnAccountFirst();
        _usualMark.Position = new(_usualMark.Position.X, (_usual == _last ? _account : _switchAccount).Element.Position.Y);
    }

    private void PutOwnAccountFirst()
    {
        _usual = _last;
        _accountHint.Value = "切换";
        _lastCaption.Value = _channelCaption.Value;
        _channelCaption.Value = "本机账号";
        var (own, channel) = (_last.Element, OpenGameBtn.Element);
        (own.Position, channel.Position) = (channel.Position, own.Position);
        (own.Scale, channel.Scale) = (channel.Scale, own.Scale);
        var (ownStrip, channelStrip) = (own.Get<Image>(), channel.Get<Image>());
        (ownStrip.Picture, channelStrip.Picture) = (channelStrip.Picture, ownStrip.Picture);
    }
}
