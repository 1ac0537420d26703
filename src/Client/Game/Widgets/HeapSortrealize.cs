namespace Mofeng.Client.Game;

/// <summary>Sorts in place without further memory. Equal entries may change their order.</summary>
public static class HeapSortrealize
{
    public static void HeapSort<T>(List<T> list) where T : IComparable<T>
    {
        BuildHeap(list);
        for (var last = list.Count; last > 1; last--)
        {
            (list[0], list[last - 1]) = (list[last - 1], list[0]);
            HeapAdjust(list, 1, last - 1);
        }
    }

    public static void BuildHeap<T>(List<T> list) where T : IComparable<T>
    {
        for (var place = list.Count / 2; place >= 1; place--)
            HeapAdjust(list, place, list.Count);
    }

    /// <summary>Lets an entry sink until none below it is greater. Places count from 1, so that those below n are 2n and 2n + 1.</summary>
    public static void HeapAdjust<T>(List<T> list, int place, int size) where T : IComparable<T>
    {
        while (place <= size / 2)
        {
            var greatest = place;
            for (var below = 2 * place; below <= Math.Min((2 * place) + 1, size); below++)
                if (list[below - 1].CompareTo(list[greatest - 1]) > 0)
                    greatest = below;
            if (greatest == place)
                return;
            (list[place - 1], list[greatest - 1]) = (list[greatest - 1], list[place - 1]);
            place = greatest;
        }
    }
}
