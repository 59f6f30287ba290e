/*
 * Puts one of the player's officers of type Commander into an empty seat or, if that fails for all
 * of them, raises the level of one. It stops at the first order that goes through.
 */
using System.Linq;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Officers;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Asks for help whoever has offered it, and has them learn as much as can be paid.</summary>
sealed class AsksPatrons : IHabit
{
    public Source Source => Source.Station;

    public bool Do(Commander commander)
    {
        var (player, roster, seats) = (commander.Player, commander.Get<Roster>(), commander.Get<PatronSeats>());
        var patrons = roster.Of(player.Id).FindAll(person => person.Level > 0 && roster.Specs[person.Id].OfficerType == OfficerType.Commander);
        if (patrons.Count == 0)
            return false;
        var here = seats.TakenBy(player.Id);
        // Who sits already is passed over. A seat counts as empty unless its SlotItemId is above
        // 0.
        return patrons.Exists(patron => !here.Contains(patron.Id) && seats.Of(player).Any(seat => !(seat.SlotItemId > 0) && commander.Try(() => seats.Seat(player, seat.Id, patron.Id))))
            || patrons.Exists(patron => commander.Try(() => commander.Get<Training>().LevelUp(player, patron.Id)));
    }
}
