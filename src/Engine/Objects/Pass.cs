using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>
/// Goes through lists that the steps themselves may change. Whoever leaves, or moves to another place, doesn't hide the one behind;
/// some may be visited twice by that.
/// </summary>
internal static class Pass
{
    public static void Over<T>(IReadOnlyList<T> list, Action<T> step) where T : class => Over(list, step, static (item, step) => step(item));

    public static void Over<T, TWith>(IReadOnlyList<T> list, TWith with, Action<T, TWith> step) where T : class
    {
        for (var i = 0; i < list.Count;)
        {
            var item = list[i];
            step(item, with);
            i += i < list.Count && !ReferenceEquals(list[i], item) ? 0 : 1;
        }
    }
}
