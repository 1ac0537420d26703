using System.Globalization;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Game;

/// <summary>What all parts of the role use.</summary>
public sealed partial class StGame
{
    private Stale _stale;

    private static GameTables Tables => Assets;

    private static StResource Assets => StResource.GetInstance();

    private static StNetworkController Link => StNetworkController.GetInstance();

    /// <summary>An id as the tables and the collections of the role have it.</summary>
    internal static string KeyOf(long id) => id.ToString(CultureInfo.InvariantCulture);

    private static int Number(string id) => int.TryParse(id, CultureInfo.InvariantCulture, out var number) ? number : 0;

    /// <summary>Tables leave a cell empty, or write a 0, where there is nothing to name.</summary>
    private static bool Names(string cell) => cell is not ("" or "0");

    /// <summary>A reason may come with success as well: what found no room has gone to the reward centre.</summary>
    internal bool IsGranted(ResultType result, string reason)
    {
        if (reason.Length > 0)
            ShowTips(reason);
        if (reason.Length > 0 && result != ResultType.Success)
            music.Play(music.soundeffect.btnwrong);
        return result == ResultType.Success;
    }

    /// <summary>Raises the hooks for what has changed: at once, but only after a reply is booked whole.</summary>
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
