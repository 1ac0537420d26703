using System.Collections;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Activities;

/// <summary>What was caught is looked at, one after the other, a second each or until a tap. All of it stays in the list.</summary>
public sealed partial class FishPanel
{
    [Part("mask")] private readonly Button btnItemMask = null!;
    [Part("mask/getItem")] private readonly Thing getItem = null!;
    [Part("mask/name")] private readonly Text labName = null!;
    [Part("catch")] private readonly Rows itemlist = null!;

    private readonly Queue<RewardItem> getItems = new();
    private readonly List<RewardItem> _caught = [];

    private void BindCatch()
    {
        btnItemMask.SetClick(Next);
        _caught.Clear();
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
        if (getItems.TryDequeue(out var current))
            StartRoutine(StartShow(current));
        else
            btnItemMask.Element.Active = false;
    }

    private IEnumerator StartShow(RewardItem current)
    {
        AddItemToList(current);
        btnItemMask.Element.Active = true;
        getItem.Show(current);
        labName.Value = Catalogue.Name(current.Id, Resources) ?? "";
        yield return Wait.Seconds(1);
        Next();
    }

    private void AddItemToList(RewardItem item)
    {
        _caught.Add(item);
        itemlist.Show(_caught, static (Thing cell, RewardItem fish) => cell.Show(fish));
    }

    /// <summary>A new cast ends the show; nothing of it is lost from the list.</summary>
    private void HideCatch()
    {
        while (getItems.TryDequeue(out var item))
            AddItemToList(item);
        btnItemMask.Element.Active = false;
    }
}
