using System;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Territories;

/// <summary>Lets everybody who watches a fight for a territory see all sides get on.</summary>
internal sealed class ScoresGoOn(TerritoryMap map, TakeoverCalendar calendar, Takeovers takeovers, TerritoryNews news, Timetable timetable, ServerClock clock) : IDue
{
    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(10);

    public static void Watch(Timetable timetable, Territory territory, DateTime now) =>
        timetable.SetUnlessPlanned<ScoresGoOn>(territory.Id, now + s_pause);

    public void FallDue(Subject subject, DateTime due)
    {
        if (map.Find(subject.Id) is not { } territory || calendar.Next(territory, clock.Now) is not { } takeover || !takeover.IsOn(clock.Now)
            || news.WhereHeard(territory) is not { Count: > 0 } worlds)
        {
            return;
        }

        worlds.ForEach(instance => takeovers.Announce(instance, takeover, TerritoryNews.ScoresChanged));
        timetable.Set<ScoresGoOn>(subject, clock.Now + s_pause);
    }
}
