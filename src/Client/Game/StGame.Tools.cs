using System.Globalization;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>Small methods that all parts of this class use.</summary>
public sealed partial class StGame
{
    private Stale _stale;

    private static GameTables Tables => Assets;

    private static StResource Assets => StResource.GetInstance();

    private static StNetworkController Link => StNetworkController.GetInstance();

    /// <summary>An id as text, which is the key in the tables and in the collections of the role.</summary>
    internal static string KeyOf(long id) => id.ToString(CultureInfo.InvariantCulture);

    private static int Number(string id) => int.TryParse(id, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Whether a cell of a table names something: otherwise it is empty or 0.</summary>
    private static bool Names(string cell) => cell is not ("" or "0");

    /// <summary>
    /// Whether the server has granted a request; its reason is shown to the player. Also a granted request can have one, as when a gift did
    /// not fit into the bag and was sent as a letter.
    /// </summary>
    internal bool IsGranted(ResultType result, string reason)
    {
        if (reason.Length > 0)
            Tips.Show(reason);
        if (reason.Length > 0 && result != ResultType.Success)
            music.Play(music.soundeffect.btnwrong);
        return result == ResultType.Success;
    }

    public void RefreshMoney() => ShowAnew(Stale.Money);

    /// <summary>
    /// Raises the events for what has changed, so that pages redraw it. While a reply is being booked, this waits until the reply is booked
    /// completely.
    /// </summary>
    internal void ShowAnew(Stale what)
    {
        _stale |= what;
        if (_isBooking || _stale == 0)
            return;
        (what, _stale) = (_stale, 0);
        if (what.HasFlag(Stale.Title))
        {
            bp_user.TitleName = GetPlayerScore();
            RefreshTitle?.Invoke();
        }

        // The title follows the attributes, which grow with every gain. A change of arts alone may be only another loadout.
        if ((what & (Stale.Title | Stale.Arts)) != 0)
            Prowess.CountAnew(isGain: what.HasFlag(Stale.Title));

        if (what.HasFlag(Stale.Money))
            Action_RefreshMoney?.Invoke();
        if (what.HasFlag(Stale.Goods))
        {
            Action_RefreshTaskTarget?.Invoke();
            RoleBagRefresh?.Invoke();
        }

        if (what.HasFlag(Stale.Arts))
            ArtsMoved?.Invoke();
        if (what.HasFlag(Stale.People))
            CompanionsTold?.Invoke();
    }
}
