/*
 * Decides whether an item may be shown under its caps, and counts its impressions. Total and
 * session caps compare plain counters; the others look for the window in the item's stats that has
 * the same option. The clock is the server's.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Halvane.FrequencyCapping;

public class FrequencyService(IAtomicReference<IClockProvider> clockProvider, FrequencyPeriodCalculator periodCalculator) : IFrequencyService
{
    readonly IAtomicReference<IClockProvider> _clockProvider = clockProvider;
    readonly FrequencyPeriodCalculator _periodCalculator = periodCalculator;

    DateTime Now => _clockProvider.Get().GetServerTime();

    public bool CanDisplay(IFrequent item)
    {
        if (item.Frequency is not { } frequency)
            return true;

        // Read once, so that all options are judged at the same moment.
        var now = Now;
        // Without any options AND allows the item and OR refuses it.
        return frequency.Operator == FrequencyOperator.AND
            ? frequency.FrequencyOptions.TrueForAll(option => CanDisplayOption(option, frequency, now))
            : frequency.FrequencyOptions.Exists(option => CanDisplayOption(option, frequency, now));
    }

    public void AddImpression(IFrequent item)
    {
        if (item.Frequency is not { Stats: { } stats })
            return;

        var now = Now;
        stats.totalImpressions++;
        stats.sessionImpressions++;
        stats.windows.ForEach(window => AddImpressionToWindow(window, now));
    }

    /// <summary>
    /// Doesn't look at the operator, so with OR it can name units although CanDisplay is true. Two
    /// caps with the same unit give one entry.
    /// </summary>
    public HashSet<FrequencyUnit> FrequencyUnitsUnfulfilled(IFrequent item)
    {
        var now = Now;
        return item.Frequency is { } frequency
            ? frequency.FrequencyOptions.Where(option => !CanDisplayOption(option, frequency, now)).Select(static option => option.Unit).ToHashSet()
            : [];
    }

    static bool CanDisplayOption(FrequencyOption option, Frequency frequency, DateTime now) => option.Unit switch
    {
        FrequencyUnit.TOTAL => frequency.Stats.totalImpressions < option.Impressions,
        FrequencyUnit.SESSION => frequency.Stats.sessionImpressions < option.Impressions,
        _ => frequency.Stats.windows.Find(window => window.frequencyOption == option) is not { } window || CanDisplayInWindow(window, now)
    };

    /// <summary>
    /// With 3 impressions, counts of 0 to 2 allow another and 3 refuses until the end has passed.
    /// </summary>
    static bool CanDisplayInWindow(FrequencyWindow window, DateTime now) =>
        window.End is not { } end || now > end || window.totalImpressions < window.frequencyOption.Impressions;

    /// <summary>
    /// A new window starts with 1, as this impression belongs to it. With one DAY opened at 10:00,
    /// an impression at 10:00 the next day still counts there, and one at 15:00 opens the next
    /// window.
    /// </summary>
    void AddImpressionToWindow(FrequencyWindow window, DateTime now)
    {
        if (window.End is { } end && now <= end)
        {
            window.totalImpressions++;
            return;
        }

        (window.Start, window.End, window.totalImpressions) =
            (now, _periodCalculator.CalculateEnd(window.frequencyOption.Unit, now, window.frequencyOption.Period), 1);
    }
}
