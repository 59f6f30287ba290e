/*
 * Builds one text context per time unit for each of three uses: time left, time since and total
 * time. The constructor fills the arrays through GenerateIdsInternal, so the properties can index
 * them at once. GetDynamicContext picks the unit from the length of a span and the array from the
 * timer type. The contexts it returns are the stored ones and not copies, so a change to one is
 * seen by all who hold it.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>How long something still takes, is past, or takes in all, in the unit that suits its length.</summary>
public class TimerLocaleSettings : LocaleSettings
{
    const string TimerCategory = "shared_time";
    const string DefaultTimerFormat = "timer_in_{0}";
    const string TimeSinceFormat = "time_since_{0}";
    const string TotalTimeFormat = "total_{0}";

    /// <summary>
    /// Indexes into Units and into the arrays made from it; both must keep the same order.
    /// </summary>
    const int Seconds = 0, Minutes = 1, Hours = 2, Days = 3;

    static readonly string[] Units = ["seconds", "minutes", "hours", "days"];
    static readonly TimeSpan OneMinute = TimeSpan.FromMinutes(1);
    static readonly TimeSpan OneHour = TimeSpan.FromHours(1);
    static readonly TimeSpan OneDay = TimeSpan.FromDays(1);

    LocaleTextContext[] _timerIn = [];
    LocaleTextContext[] _timeSince = [];

    public TimerLocaleSettings() : this("")
    {
    }

    /// <summary>
    /// The call is virtual, so an override in a derived class runs before that class's constructor
    /// body. The message is dropped.
    /// </summary>
    public TimerLocaleSettings(string message) => GenerateIdsInternal(ref message);

    public LocaleTextContext SimpleTimer => _timerIn[Minutes];
    public LocaleTextContext FullTimer => _timerIn[Hours];

    /// <summary>How long something takes in all, by unit from seconds to days.</summary>
    public LocaleTextContext[] Total { get; private set; } = [];

    public LocaleTextContext? GetDynamicContext(TimerTypes types, TimeSpan timeSpan)
    {
        // A limit belongs to the larger unit: 59 seconds give seconds, exactly 60 give minutes, 90
        // minutes give hours. Negative spans give seconds.
        var unit = timeSpan < OneMinute ? Seconds : timeSpan < OneHour ? Minutes : timeSpan < OneDay ? Hours : Days;
        return types switch
        {
            TimerTypes.None => null,
            TimerTypes.Job or TimerTypes.Static or TimerTypes.Date => _timerIn[unit],
            TimerTypes.TimeSince => _timeSince[unit],
            _ => throw new ArgumentOutOfRangeException(nameof(types), types, null)
        };
    }

    protected override bool GenerateIdsInternal(ref string message)
    {
        // Makes new arrays, "timer_in_seconds" to "timer_in_days" for the first; contexts fetched
        // earlier are no longer the stored ones.
        _timerIn = Make(DefaultTimerFormat);
        _timeSince = Make(TimeSinceFormat);
        Total = Make(TotalTimeFormat);
        message = "";
        return true;

        static LocaleTextContext[] Make(string format) =>
            Array.ConvertAll(Units, unit => new LocaleTextContext(string.Format(format, unit), TimerCategory) { OverrideBaseIdentifier = true });
    }

    protected override bool ExportIdsInternal(ref string exportResult)
    {
        exportResult = "";
        return true;
    }
}
