/*
 * Writes numbers with the separators of the player's culture, and puts amounts, gains and time
 * spans into looked-up texts that decide order and unit. The time methods take milliseconds and
 * let TimeSpan split them; they differ in how many units they keep. LocalizeTimeBriefly first cuts
 * off what lies below its second unit, so that 27 h 40 min becomes 27 h, and leaves the rest to
 * LocalizeTimeToDynamicDegrees.
 */
using System;
using System.Linq;

namespace Vantro.Client.Localization;

/// <summary>Numbers and durations as the player's language writes them.</summary>
public static partial class LocaleUtilities
{
    const string _sharedCommonCategory = "shared_common";
    const string _numbersCategory = "numbers";

    const int MillisecondsOfMinute = 60_000;
    const int MillisecondsOfHour = 60 * MillisecondsOfMinute;
    /// <summary>
    /// 86,400,000 still fits an int; 25 days would not.
    /// </summary>
    const int MillisecondsOfDay = 24 * MillisecondsOfHour;

    /// <summary>
    /// The lookup by key takes the hash of an id, so these are hashed once and not at each call.
    /// </summary>
    static readonly int _sharedTimeDays = MurMurHash3.Hash("shared_time_days");
    static readonly int _sharedTimeHours = MurMurHash3.Hash("shared_time_hours");
    static readonly int _sharedTimeMinutes = MurMurHash3.Hash("shared_time_minutes");
    static readonly int _sharedTimeSeconds = MurMurHash3.Hash("shared_time_seconds");
    static readonly int _sharedTimeOfTwo = MurMurHash3.Hash("shared_time_of_two");
    static readonly int _numberAsThousands = MurMurHash3.Hash("number_as_thousands");

    public static string LocalizeNumber(int num) => num.ToString("N0", GetCurrentCulture());

    public static string LocalizeNumber(float num) => LocalizeNumber(num, 2);

    public static string LocalizeNumber(float num, int places) => num.ToString("N" + places, GetCurrentCulture());

    public static string LocalizeNumberNoZeroes(double num) => num.ToString("N0", GetCurrentCulture());

    /// <summary>"12,500 Ironvar", as each language counts it: sentences take it whole. What has no such text is counted behind its name.</summary>
    public static string Amount(ResourceData resource)
    {
        // For the id "wood" this asks for resource_amount_wood. Without a translation,
        // resource_name_wood gives the name that NameAnd puts beside the amount.
        var text = new LocaleTextContext("resource_amount_{0}", "materials") { IdentifierParameters = [resource.Spec.IdRefs.LocaId], TextParameters = [resource.Amount] };
        return HasTranslation(text)
            ? Localize(text, false, false)
            : NameAnd(resource.Amount, Localize(new LocaleTextContext("resource_name_{0}", "materials") { IdentifierParameters = text.IdentifierParameters }, false, false), "name_and_amount");
    }

    /// <summary>"Your First Week +20", also for whoever reads from the right.</summary>
    public static string NameAndGain(LocaleTextContext name, double gain) => NameAnd(gain, Localize(name, false, false), "name_and_gain");

    /// <summary>"0.50K", "2.5K", "12K".</summary>
    public static string LocalizeNumberToThousands(int num)
    {
        var thousands = num / 1000f;
        // Below 10 thousand the format rounds, from there on Floor cuts: 2,460 gives 2.5, but
        // 12,999 gives 12.
        var number = thousands < 1 ? LocalizeNumber(thousands, 2) : thousands < 10 ? LocalizeNumber(thousands, 1) : LocalizeNumber(MathF.Floor(thousands), 0);
        return LocalizeFormat(_numberAsThousands, _numbersCategory, number);
    }

    /// <summary>The two largest units, or the seconds alone.</summary>
    public static string LocalizeTimeToTwoDegrees(long milliseconds)
    {
        var span = TimeSpan.FromMilliseconds(milliseconds);
        // The total picks the case, because span.Hours and its like are only remainders:
        // 90,061,000 ms is 1 day and 1 hour, and the minute and second are dropped. A second unit
        // of 0 stays.
        return milliseconds >= MillisecondsOfDay ? OfTwo(Days(span.Days), Hours(span.Hours))
            : milliseconds >= MillisecondsOfHour ? OfTwo(Hours(span.Hours), Minutes(span.Minutes))
            : milliseconds >= MillisecondsOfMinute ? OfTwo(Minutes(span.Minutes), Seconds(span.Seconds))
            : Seconds(span.Seconds);
    }

    /// <summary>The two largest units, without what is 0: "2 h", "1 d 3 h".</summary>
    public static string LocalizeTimeBriefly(long milliseconds) => LocalizeTimeToDynamicDegrees(
        milliseconds - milliseconds % (milliseconds >= MillisecondsOfDay ? MillisecondsOfHour : milliseconds >= MillisecondsOfHour ? MillisecondsOfMinute : 1));

    /// <summary>The largest unit alone, from minutes on.</summary>
    public static string LocalizeTimeToSpans(long milliseconds)
    {
        var span = TimeSpan.FromMilliseconds(milliseconds);
        // Cuts, doesn't round: 47 hours are 1 day.
        return milliseconds >= MillisecondsOfDay ? Days(span.Days)
            : milliseconds >= MillisecondsOfHour ? Hours(span.Hours)
            : Minutes(milliseconds >= MillisecondsOfMinute ? span.Minutes : "<1");
    }

    /// <summary>All units that aren't 0, or the seconds alone below a minute.</summary>
    public static string LocalizeTimeToDynamicDegrees(double milliseconds)
    {
        var span = TimeSpan.FromMilliseconds(milliseconds);
        // Has to come before the list: from a minute on at least one unit is above 0, while
        // Aggregate without a seed throws on an empty list.
        if (span.TotalMinutes < 1)
            return Seconds(span.Seconds);

        string[] units =
        [
            .. span.Days > 0 ? [Days(span.Days)] : Array.Empty<string>(),
            .. span.Hours > 0 ? [Hours(span.Hours)] : Array.Empty<string>(),
            .. span.Minutes > 0 ? [Minutes(span.Minutes)] : Array.Empty<string>(),
            .. span.Seconds > 0 ? [Seconds(span.Seconds)] : Array.Empty<string>()
        ];
        // Joins from the left: days with hours, then that text with the minutes. A single unit
        // comes back as it is, without OfTwo.
        return units.Aggregate(OfTwo);
    }

    /// <summary>
    /// The name is always {0} and the number {1}, so the text decides which stands first. The
    /// number is rounded to a whole one and has no plus of its own.
    /// </summary>
    static string NameAnd(double number, string name, string text) =>
        Localize(new LocaleTextContext(text, _sharedCommonCategory) { TextParameters = [name, LocalizeNumberNoZeroes(number)] }, false, false);

    static string OfTwo(string larger, string smaller) => LocalizeFormat(_sharedTimeOfTwo, _sharedCommonCategory, larger, smaller);

    static string Days(object count) => LocalizeFormat(_sharedTimeDays, _sharedCommonCategory, count);

    static string Hours(object count) => LocalizeFormat(_sharedTimeHours, _sharedCommonCategory, count);

    /// <summary>
    /// Takes an object because LocalizeTimeToSpans passes "&lt;1" instead of a number.
    /// </summary>
    static string Minutes(object count) => LocalizeFormat(_sharedTimeMinutes, _sharedCommonCategory, count);

    static string Seconds(object count) => LocalizeFormat(_sharedTimeSeconds, _sharedCommonCategory, count);
}
