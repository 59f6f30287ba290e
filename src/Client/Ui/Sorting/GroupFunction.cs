using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.Core;

public static class GroupFunction
{
    /// <summary>
    /// Cuts a sorted list into its groups: where each begins, and which it is. Groups come in the order of the
    /// list; from the first element that none of them takes, the rest stays without a group.
    /// </summary>
    public static List<SimpleTuple<int, object>> GroupList(IList data, IList<IGroupingData> groups)
    {
        var result = new List<SimpleTuple<int, object>>(groups.Count);
        var position = 0;
        foreach (var group in groups)
        {
            var start = position;
            while (position < data.Count && group.ContainsElement(data[position]))
                position++;
            if (position > start)
                result.Add(Tuple.New(start, (object)group));
        }

        return result;
    }
}
