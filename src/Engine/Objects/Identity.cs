using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Vantro.Engine;

/// <summary>Finds objects in long lists. Their own <c>==</c> would ask each one whether it still lives.</summary>
public static class Identity
{
    public static int PlaceOf<T>(this List<T> list, T item) where T : class
    {
        var items = CollectionsMarshal.AsSpan(list);
        // Searched from both ends: whole families end from the last one on; single ones mostly go in the order in which they came.
        for (int first = 0, last = items.Length - 1; first <= last; first++, last--)
        {
            if (ReferenceEquals(items[last], item))
            {
                return last;
            }

            if (ReferenceEquals(items[first], item))
            {
                return first;
            }
        }

        return -1;
    }

    public static bool TakeOut<T>(this List<T> list, T item) where T : class
    {
        var place = list.PlaceOf(item);
        if (place >= 0)
        {
            list.RemoveAt(place);
        }

        return place >= 0;
    }
}
