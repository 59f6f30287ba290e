using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Factions;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Control;

internal sealed class Raid(AccountBook accounts, FleetOrders orders, Navigator navigator, Ships ships, ShipSpecs specs, DeployedFleets fleets, Starbases starbases,
    PvpBands bands, PatrolAttacks patrols) : Command
{
    public override string Usage => "raid fleet|station|patrol - for each player, a neighbour who may do so sets off to attack the player's fleet in space, or the station, or the faction that rules where the fleet is sends a warship";

    public override string Run(ReadOnlySpan<string> words)
    {
        if (words[0] == "patrol")
        {
            return string.Join('\n', accounts.People().Select(player => $"{player.Name}: {(fleets.Of(player.Id).Exists(patrols.Attack) ? "a warship comes" : "nobody comes")}"));
        }

        var isStation = words[0] == "station" || (words[0] == "fleet" ? false : throw new FormatException());
        return string.Join('\n', accounts.People().Select(player => Order(player, isStation)));
    }

    private string Order(Player player, bool isStation)
    {
        var target = isStation ? null : fleets.Of(player.Id).FirstOrDefault();
        if (!isStation && target == null)
        {
            return $"{player.Name} has no fleet in space.";
        }

        var system = target?.System ?? starbases.HomeSystem(player);
        var answer = $"Nobody may attack {player.Name}.";
        foreach (var neighbour in accounts.All().Where(other => other.IsPlayedByServer && other.Instance == player.Instance && bands.MayAttack(other, player, target)))
        {
            // Fleets that are on their way go on: another order brings another attacker.
            foreach (var id in ships.FleetsOf(neighbour).Where(id => fleets.Find(id)?.Course == null))
            {
                try
                {
                    var way = navigator.FindWay(fleets.Find(id)?.System ?? starbases.HomeSystem(neighbour), system, specs.Of(ships.In(id)[0]).WarpRange) ?? throw OrderRefused.TooFar();
                    var fleet = target == null
                        ? orders.Send(neighbour, id, way, system, starbases.PositionOf(player), TargetAction.AttackStation, player.Id)
                        : orders.Send(neighbour, id, way, system, target.Position, TargetAction.Attack, target.Id.ToString(CultureInfo.InvariantCulture));
                    return $"{neighbour.Name} reaches {player.Name} at {WireTime.Write(fleet.Course!.Arrives)}";
                }
                catch (Refusal refusal)
                {
                    answer = refusal.Message;
                }
            }
        }

        return answer;
    }
}
