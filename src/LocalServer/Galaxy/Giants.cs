using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Galaxy;

/// <summary>Where the hostiles wait whom only armadas can attack: alone at one of three stars, and three around each dead gate.</summary>
internal sealed class Giants(HostileKinds kinds)
{
    /// <summary>No place of a system has these numbers.</summary>
    private const int Alone = 95;
    private const int AtAGate = 96;

    private const int OneStarOf = 3;
    private const int AroundAGate = 3;
    private const double FromTheGate = 150;
    private const double FromTheStar = 380;
    private const int Directions = 24;

    private readonly Dictionary<long, Spot> _places = [];

    /// <summary>Only the numbers of hostiles are made of their places.</summary>
    public static bool Is(FleetInSpace fleet) => fleet.Type == DeployedFleetType.Marauder && fleet.Id / 10 % StarMap.BodiesInASystem is Alone or AtAGate;

    /// <summary>The gate that it holds with others, or 0.</summary>
    public static long GateOf(FleetInSpace fleet) => Is(fleet) && IsAtAGate(fleet.Id / 10) ? fleet.Id / 10 % 1_000_000 : 0;

    public static bool IsAtAGate(long camp) => camp % StarMap.BodiesInASystem == AtAGate;

    public IEnumerable<(long Camp, int Place, HostileKind Kind, Spot Position)> In(StarSystem system)
    {
        if (system.Id % OneStarOf == 0 && !system.DeepSpace && !system.IsDefended && kinds.Giants(system.Level, isTogether: false) is { Count: > 0 } alone)
        {
            yield return (system.Id * StarMap.BodiesInASystem + Alone, 0, alone[(int)(system.Id / OneStarOf % alone.Count)], PlaceIn(system));
        }

        if (system.Bodies.Find(static body => body.Kind == Body.DeadGate) is { } gate && kinds.Giants(system.Level, isTogether: true) is [var kind, ..])
        {
            for (var place = 0; place < AroundAGate; place++)
            {
                yield return (system.Id * StarMap.BodiesInASystem + AtAGate, place, kind, new Spot(gate.X, gate.Y) + Spot.At(place * Math.Tau / AroundAGate, FromTheGate));
            }
        }
    }

    /// <summary>Where there is most room around it, always the same.</summary>
    private Spot PlaceIn(StarSystem system)
    {
        if (!_places.TryGetValue(system.Id, out var place))
        {
            _places[system.Id] = place = Enumerable.Range(0, Directions).Select(static way => Spot.At(way * Math.Tau / Directions, FromTheStar))
                .MaxBy(spot => system.Bodies.Select(body => (new Spot(body.X, body.Y) - spot).Length).DefaultIfEmpty(0).Min());
        }

        return place;
    }
}
