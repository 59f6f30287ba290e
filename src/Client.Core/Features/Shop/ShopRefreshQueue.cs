using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>When which shelf changes by itself, by the server's clock, and so has to be fetched again.</summary>
public class ShopRefreshQueue
{
    readonly Dictionary<(ShopCategory Category, CurrencyType Currency), DateTime> _due = [];

    /// <summary>The zero date when nothing waits.</summary>
    public DateTime Next => _due.Count == 0 ? default : _due.Values.Min();

    /// <summary>False when it is fetched earlier anyway.</summary>
    public bool Queue(DateTime time, ShopCategory category, CurrencyType currency)
    {
        if (_due.TryGetValue((category, currency), out var known) && known <= time)
            return false;
        _due[(category, currency)] = time;
        return true;
    }

    /// <summary>The earliest that is due.</summary>
    public bool TryPop(DateTime targetTime, out ShopCategory category, out CurrencyType currency)
    {
        (category, currency) = (ShopCategory.Invalid, CurrencyType.None);
        if (_due.Count == 0 || Next > targetTime)
            return false;
        (category, currency) = _due.MinBy(static entry => entry.Value).Key;
        return _due.Remove((category, currency));
    }

    public void Clear() => _due.Clear();
}
