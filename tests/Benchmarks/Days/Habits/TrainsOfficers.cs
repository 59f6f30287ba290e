using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Officers;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Gives each ship a captain, then fills the other seats of the bridges, and teaches those who sit there.</summary>
sealed class TrainsOfficers : IHabit
{
    const int OnTheBridge = 3;

    public Source Source => Source.Flying;

    public bool Do(Commander commander)
    {
        var (player, roster, ships, training) = (commander.Player, commander.Get<Roster>(), commander.Get<Ships>(), commander.Get<Training>());
        foreach (var fleet in ships.FleetsOf(player).Where(fleet => !ships.IsOut(fleet) && ships.In(fleet).TrueForAll(static ship => ship.Damage <= 0)).OrderBy(fleet => roster.CaptainOf(fleet) >= 0))
        {
            var crew = roster.In(fleet);
            if (crew.Count < OnTheBridge && roster.Of(player.Id).Find(static officer => officer.IsFree) is { } free)
            {
                roster.Seat(player, fleet, [.. crew.Select(static officer => officer.Id), free.Id]);
                return true;
            }
        }

        return roster.Of(player.Id).Where(static officer => officer.Fleet != 0 && officer.Seat < OnTheBridge).OrderBy(static officer => officer.Level)
            .Any(officer => commander.Try(() => training.Promote(player, officer.Id)) || commander.Try(() => training.LevelUp(player, officer.Id)));
    }
}
