using System;

namespace Orvex.LocalServer.Territories;

/// <param name="Weekday">0 is Sunday.</param>
/// <param name="Hour">UTC.</param>
internal sealed record TakeoverWindow(int Weekday, int Hour, int Minutes)
{
    /// <param name="week">Any moment of it.</param>
    public DateTime In(DateTime week) => week.Date.AddDays(Weekday - (int)week.DayOfWeek).AddHours(Hour);
}
