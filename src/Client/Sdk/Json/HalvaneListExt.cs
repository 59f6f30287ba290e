using System.Collections.Generic;

namespace Halvane;

public static class HalvaneListExt
{
    /// <summary>Takes the place of the first equal element, or comes last.</summary>
    public static void AddOrReplaceElement<T>(this IList<T>? list, T item)
    {
        if (list == null || item == null)
            return;

        var place = list.IndexOf(item);
        if (place < 0)
            list.Add(item);
        else
            list[place] = item;
    }
}
