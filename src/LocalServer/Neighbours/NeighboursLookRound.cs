using System;
using System.Linq;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Neighbours;

/// <summary>As long as there are people in the game, their neighbours look every few seconds whether somebody needs them. Then it stops, and costs nothing.</summary>
internal sealed class NeighboursLookRound(Presence presence, AllianceBook book, Comrades comrades, Rallies rallies, Feuds feuds, Garrisons garrisons,
    Recruiters recruiters, SmallTalk talk, Timetable timetable, ServerClock clock) : IDue
{
    private static readonly TimeSpan s_pause = TimeSpan.FromSeconds(12);

    public void FallDue(Subject subject, DateTime due)
    {
        var people = presence.People();
        if (people.Count == 0)
        {
            return;
        }

        foreach (var alliance in people.Select(player => book.Of(player.Id)).OfType<Alliance>().DistinctBy(alliance => alliance.Id))
        {
            comrades.LookAfter(alliance);
        }

        foreach (var world in people.GroupBy(static player => player.Instance))
        {
            rallies.LookAt([.. world]);
            feuds.LookAt([.. world]);
            garrisons.LookAt(world.Key);
        }

        people.ForEach(recruiters.LookAt);
        talk.Answer(people.Count > 1);
        timetable.Set<NeighboursLookRound>(subject, clock.Now + s_pause);
    }
}
