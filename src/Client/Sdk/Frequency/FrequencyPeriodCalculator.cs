/*
 * Works out when a cap's window ends, from a unit, a start and a number of units. FrequencyState
 * also reads the keys of the table to choose which options get a window, so a unit added here gets
 * both.
 */
using System;
using System.Collections.Generic;

namespace Halvane.FrequencyCapping;

/// <summary>Knows how long the units of time are.</summary>
public class FrequencyPeriodCalculator
{
    /// <summary>
    /// Months follow the calendar: one month from 31 January ends on the last day of February.
    /// </summary>
    public static IReadOnlyDictionary<FrequencyUnit, Func<DateTime, int, DateTime>> AvailableUnits { get; } = new Dictionary<FrequencyUnit, Func<DateTime, int, DateTime>>
    {
        [FrequencyUnit.MINUTE] = static (start, period) => start.AddMinutes(period),
        [FrequencyUnit.DAY] = static (start, period) => start.AddDays(period),
        [FrequencyUnit.WEEK] = static (start, period) => start.AddDays(7.0 * period),
        [FrequencyUnit.MONTH] = static (start, period) => start.AddMonths(period)
    };

    public DateTime CalculateEnd(FrequencyUnit unit, DateTime start, int period)
    {
        if (!AvailableUnits.TryGetValue(unit, out var rule))
            throw new ArgumentException("Not supported FrequencyUnit: " + unit);

        try
        {
            return rule(start, period);
        }
        catch (ArgumentOutOfRangeException)
        {
            // An end too late for a DateTime becomes the latest one there is.
            return DateTime.MaxValue;
        }
    }
}
