/*
 * Makes one change in each step: it seats an officer on a ship at home or, when no seat can be
 * improved, promotes or levels one up. Worth, the sum of three stats, decides who is seated, while
 * training starts with the lowest level.
 */
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.People;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Gives each ship a captain, then fills the other seats of the bridges with the best who are free, and teaches those who sit there, and whoever came with the story.</summary>
sealed class TrainsOfficers : IHabit
{
    const int OnTheBridge = 3;

    static readonly OfficerCoreStatType[] s_stats = [OfficerCoreStatType.Attack, OfficerCoreStatType.Defense, OfficerCoreStatType.Health];

    public Source Source => Source.Flying;

    public bool Do(Commander commander)
    {
        var (player, roster, ships, training) = (commander.Player, commander.Get<Roster>(), commander.Get<Ships>(), commander.Get<Training>());
        // Ships without a captain come first, since false sorts before true.
        foreach (var fleet in ships.FleetsOf(player).Where(fleet => !ships.IsOut(fleet) && ships.In(fleet).TrueForAll(static ship => ship.Damage <= 0)).OrderBy(fleet => roster.CaptainOf(fleet) >= 0))
        {
            var crew = roster.In(fleet);
            // With nobody free, no other ship can get anyone either, so the loop ends.
            if (roster.Of(player.Id).Where(officer => officer.IsFree && roster.Specs[officer.Id].OfficerType == OfficerType.RegularOfficer).MaxBy(Worth) is not { } free)
                break;
            // Null means that a seat is still empty and nobody has to go. A full crew changes only
            // for somebody strictly better; otherwise equals would swap places forever.
            var weakest = crew.Count < OnTheBridge ? null : crew.MinBy(Worth);
            if (weakest == null || Worth(weakest) < Worth(free))
            {
                // Seat gets the whole crew, not just the newcomer, who is put last.
                roster.Seat(player, fleet, [.. crew.Where(officer => officer != weakest).Select(static officer => officer.Id), free.Id]);
                return true;
            }
        }

        var friends = commander.Get<Cast>().All.Where(static person => person.Is("story")).Select(static person => person.Id).ToHashSet();
        // && binds before ||: crew members count in seats 0 to 2, friends from the story wherever
        // they are.
        return roster.Of(player.Id).Where(officer => officer.Fleet != 0 && officer.Seat < OnTheBridge || friends.Contains(officer.Id)).OrderBy(static officer => officer.Level)
            .Any(officer => commander.Try(() => training.Promote(player, officer.Id)) || commander.Try(() => training.LevelUp(player, officer.Id)));

        long Worth(Recruit officer) => s_stats.Sum(stat => commander.Get<Bridge>().StatOf(officer, stat));
    }
}
