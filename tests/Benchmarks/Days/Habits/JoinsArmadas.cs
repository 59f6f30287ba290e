/*
 * Looks at the armadas that are meant for the player and have none of his fleets yet, and tries
 * the ready warships from the strongest down until one can come in time. One accepted order ends
 * the step, so a second armada has to wait for another call.
 */
using System.Linq;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Comes to each armada of the alliance with the best ship that isn't busy.</summary>
sealed class JoinsArmadas : IHabit
{
    const double MostDamage = 0.35;

    public Source Source => Source.Flying;

    public bool Do(Commander commander)
    {
        var (player, book) = (commander.Player, commander.Get<ArmadaBook>());
        foreach (var armada in book.All(player.Instance).Where(armada => commander.Get<ArmadaDesk>().IsFor(player.Id, armada) && !book.Fleets(armada).Exists(fleet => fleet.Player == player.Id)))
        {
            foreach (var (fleet, _, figures) in Flights.Ready(commander, MostDamage).Where(static fleet => !Flights.IsMiner(fleet.Figures)).OrderByDescending(static fleet => fleet.Figures.Strength).ToList())
            {
                // The flight is plotted just to learn when it arrives, which must be before the
                // attack; arriving at that very moment is too late. The order is sent last, once
                // way and time are known to fit, and a slow ship makes room for the next.
                if (!(Flights.WayTo(commander, fleet, figures, armada.System) is { } way && commander.Get<Navigator>().Plot(way, figures, default, armada.Place, commander.Now, default, "").Arrives < armada.Attacks
                    && commander.Try(() => commander.Get<FleetOrders>().Send(player, fleet, way, armada.System, armada.Place, TargetAction.ArmadaAttackJoin, armada.Subject))))
                    continue;
                commander.Day.Armadas++;
                commander.Tell("armada");
                return true;
            }
        }

        return false;
    }
}
