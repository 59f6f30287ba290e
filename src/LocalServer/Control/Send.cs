using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Control;

internal sealed class Send(AccountBook accounts, FleetOrders orders, Navigator navigator, Ships ships, ShipSpecs specs, DeployedFleets fleets, StarMap map) : Command
{
    public override string Usage => "send SYSTEM - the fleets of all players fly there, each on its own way";

    public override string Run(ReadOnlySpan<string> words)
    {
        var system = map.Find(long.Parse(words[0], CultureInfo.InvariantCulture)) ?? throw new FormatException();
        return string.Join('\n', accounts.People().SelectMany(player => ships.FleetsOf(player).Select(fleet => Order(player, fleet, system))));
    }

    private string Order(Player player, long id, StarSystem system)
    {
        try
        {
            var from = fleets.Find(id)?.System ?? orders.Launch(player, id).System;
            var way = navigator.FindWay(from, system.Id, specs.Of(ships.In(id)[0]).WarpRange) ?? throw OrderRefused.TooFar();
            var fleet = orders.Send(player, id, way, system.Id, new Spot(120 + id * 37 % 200, 80), TargetAction.Null, "");
            return $"{id}: {way.Count - 1} lanes, there at {WireTime.Write(fleet.Course!.Arrives)}";
        }
        catch (Refusal refusal)
        {
            return $"{id}: {refusal.Message}";
        }
    }
}
