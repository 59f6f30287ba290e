using System.Collections.Generic;
using System.Runtime.InteropServices;

namespace Vantro.Engine;

/// <summary>Finds objects in long lists. Their own <c>==</c> would ask each one whether it still lives.</summary>
internal static class Identity
{
    public static int PlaceOf<T>(this List<T> list, T item) where T : class
    {
        var items = CollectionsMarshal.AsSpan(list);
        // Whole families end from the last one on; single ones mostly go in the order in which they came.
        if (items.Length > 0 && ReferenceEquals(items[^1], item))
        {
            return items.Length - 1;
        }

        for (var i = 0; i < items.Length; i++)
        {
            if (ReferenceEquals(items[i], item))
            {
                return i;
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
