using System;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Starbase;

namespace Orvex.LocalServer.Control;

internal sealed class Send(AccountBook accounts, FleetOrders orders, Navigator navigator, Ships ships, ShipSpecs specs, DeployedFleets fleets, StarMap map, StarbasePlaces places, Giants giants) : Command
{
    private const int Apart = 70;
    private const int Behind = 125;
    private const int Enough = 90;
    private const int Directions = 24;
    private const double FromTheStar = 260;

    public override string Usage => "send SYSTEM - the fleets of all players fly there, each on its own way";

    public override string Run(ReadOnlySpan<string> words)
    {
        var system = map.Find(long.Parse(words[0], CultureInfo.InvariantCulture)) ?? throw new FormatException();
        return string.Join('\n', accounts.People().SelectMany(player => ships.FleetsOf(player).Select(fleet => Order(player, fleet, system))));
    }

    /// <summary>Fleets wait three abreast with room for their names, as near to the star as there is room around them: always the same place.</summary>
    public Spot PlaceOf(long fleet, StarSystem system)
    {
        var taken = system.Bodies.SelectMany(body => places.At(body).Append((0, 0)).Select(place => new Spot(body.X + place.X, body.Y + place.Y)))
            .Concat(giants.In(system).Select(static giant => giant.Position)).Append(default).ToList();
        var middle = Enumerable.Range(0, 6 * Directions).Select(static way => Spot.At(way * Math.Tau / Directions, FromTheStar + way / Directions * Apart))
            .MaxBy(middle => Math.Min(Enough, taken.Min(spot => new Spot(Math.Max(0, Math.Abs(spot.X - middle.X) - Apart), Math.Max(0, Math.Abs(spot.Y - middle.Y) - Behind)).Length)));
        return middle + new Spot((fleet % 3 - 1) * Apart, (fleet / 3 % 3 - 1) * Behind);
    }

    private string Order(Player player, long id, StarSystem system)
    {
        try
        {
            var from = fleets.Find(id)?.System ?? orders.Launch(player, id).System;
            var way = navigator.FindWay(from, system.Id, specs.Of(ships.In(id)[0]).WarpRange) ?? throw OrderRefused.TooFar();
            var fleet = orders.Send(player, id, way, system.Id, PlaceOf(id, system), TargetAction.Null, "");
            return $"{id}: {way.Count - 1} lanes, there at {WireTime.Write(fleet.Course!.Arrives)}";
        }
        catch (Refusal refusal)
        {
            return $"{id}: {refusal.Message}";
        }
    }
}
