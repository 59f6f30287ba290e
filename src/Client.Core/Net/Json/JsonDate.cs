using System;
using System.Globalization;
using System.Text;

namespace Vantro.Client.JsonDeserialization;

/// <summary>Dates of every payload: UTC, whatever the culture and the time zone of the machine are.</summary>
public static class JsonDate
{
    const DateTimeStyles Styles = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    public static DateTime Parse(string text) => DateTime.Parse(text, CultureInfo.InvariantCulture, Styles);

    public static bool TryParse(string? text, out DateTime date) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, Styles, out date);

    internal static DateTime Parse(ReadOnlySpan<byte> text) =>
        TryParseIso(text, out DateTime date) ? date : Parse(Encoding.UTF8.GetString(text));

    /// <summary>The form that the servers send, 2024-05-01T10:00:00[.fraction][Z], without making a text of it.</summary>
    static bool TryParseIso(ReadOnlySpan<byte> text, out DateTime date)
    {
        date = default;
        if (text.Length > 0 && text[^1] == 'Z')
            text = text[..^1];
        if (text.Length < 19 || text.Length > 27 || text[4] != '-' || text[7] != '-' || text[10] != 'T' || text[13] != ':' || text[16] != ':')
            return false;
        if (!Digits(text[..4], out int year) || !Digits(text.Slice(5, 2), out int month) || !Digits(text.Slice(8, 2), out int day) ||
            !Digits(text.Slice(11, 2), out int hour) || !Digits(text.Slice(14, 2), out int minute) || !Digits(text.Slice(17, 2), out int second))
            return false;
        int ticks = 0;
        if (text.Length > 19)
        {
            if (text[19] != '.' || text.Length == 20 || !Digits(text[20..], out ticks))
                return false;
            for (int digits = text.Length - 20; digits < 7; digits++)
                ticks *= 10;
        }
        if (year == 0 || month is 0 or > 12 || day == 0 || day > DateTime.DaysInMonth(year, month) || hour > 23 || minute > 59 || second > 59)
            return false;
        date = new DateTime(year, month, day, hour, minute, second, DateTimeKind.Utc).AddTicks(ticks);
        return true;
    }

    static bool Digits(ReadOnlySpan<byte> text, out int value)
    {
        value = 0;
        foreach (byte letter in text)
        {
            uint digit = letter - (uint)'0';
            if (digit > 9)
                return false;
            value = value * 10 + (int)digit;
        }
        return true;
    }
}
