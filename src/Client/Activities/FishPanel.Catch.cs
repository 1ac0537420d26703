using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Activities;

/// <summary>Shows the catch: one fish after the other, a second each or until the player taps. All of them stay in the list.</summary>
public sealed partial class FishPanel
{
    [Part("mask")] private readonly Button btnItemMask = null!;
    [Part("mask/getItem")] private readonly Thing getItem = null!;
    [Part("mask/name")] private readonly Text labName = null!;
    [Part("catch")] private readonly Rows itemlist = null!;

    private readonly Queue<RewardItem> getItems = new();
    private readonly List<RewardItem> _caught = [];
    private RewardItem? current;

    private void BindCatch()
    {
        btnItemMask.SetClick(Next);
        ShowList();
    }

    private void Show(IEnumerable<RewardItem> items)
    {
        foreach (var item in items)
            getItems.Enqueue(item);
        Next();
    }

    private void Next()
    {
        StopRoutines();
        AddItemToList();
        if (getItems.TryDequeue(out current))
            StartRoutine(StartShow(current));
        else
            btnItemMask.Element.Active = false;
    }

    private IEnumerator StartShow(RewardItem item)
    {
        btnItemMask.Element.Active = true;
        getItem.Show(item);
        labName.Value = Catalogue.Name(item.Id, Tables) ?? "";
        yield return Wait.Seconds(1);
        Next();
    }

    /// <summary>The fish that was shown goes into the list.</summary>
    private void AddItemToList()
    {
        if (current is null)
            return;
        _caught.Add(current);
        current = null;
        ShowList();
    }

    /// <summary>The latest catch comes first.</summary>
    private void ShowList() => itemlist.Show(Enumerable.Reverse(_caught), static (Thing cell, RewardItem fish) => cell.Show(fish));

    /// <summary>The player casts again while his catch is shown: the rest of it goes into the list at once.</summary>
    private void HideCatch()
    {
        do
            AddItemToList();
        while (getItems.TryDequeue(out current));
        btnItemMask.Element.Active = false;
    }
}
