using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>
/// The way of a fleet from an order to its end, timed by the <see cref="Navigator"/>: a charge, a warp from system to system, and a flight inside
/// the last one. It doesn't change while the fleet is under way: where the fleet is follows from the time.
/// </summary>
/// <param name="Systems">From the first to the last; one for a flight inside a system.</param>
/// <param name="Start">In the first system.</param>
/// <param name="Entry">Where the fleet comes out of its warp.</param>
/// <param name="Departs">The end of the charge.</param>
/// <param name="Enters">The end of the warp.</param>
/// <param name="Wish">What the player asked for, to be carried out at the end.</param>
/// <param name="Subject">The id of what the wish is about, or empty.</param>
internal sealed record Course(
    IReadOnlyList<long> Systems, Spot Start, Spot Entry, Spot Target, DateTime Departs, DateTime Enters, DateTime Arrives, TargetAction Wish, string Subject)
{
    /// <summary>Given back when the fleet doesn't leave after all.</summary>
    public Dictionary<long, long> Paid { get; init; } = [];

    /// <summary>Whether it was ordered to harm a player. The client doesn't know all fleets, and asks nobody to buy a truce then.</summary>
    public bool IsWar { get; init; }

    /// <summary>A warp that ended before its aim.</summary>
    public bool WasStopped { get; init; }

    [JsonIgnore]
    public bool IsWarp => Systems.Count > 1;

    [JsonIgnore]
    public long LastSystem => Systems[^1];

    /// <summary>The direction of the flight in the last system, at length 1; default when there is none.</summary>
    [JsonIgnore]
    public Spot Heading => Target - FlightStart is { Length: > 0 } way ? way * (1 / way.Length) : default;

    private Spot FlightStart => IsWarp ? Entry : Start;

    public DeployedFleetState StateAt(DateTime time) =>
        time >= Enters ? DeployedFleetState.Moving : time >= Departs ? DeployedFleetState.Warping : DeployedFleetState.Idle;

    public Spot PositionAt(DateTime time)
    {
        if (time < Enters)
        {
            return Start;
        }

        var flight = (Arrives - Enters).TotalSeconds;
        return flight <= 0 ? Target : FlightStart + (Target - FlightStart) * (float)Math.Clamp((time - Enters).TotalSeconds / flight, 0, 1);
    }

    /// <summary>When the fleet has to be looked at again after <paramref name="time"/>.</summary>
    public DateTime NextTurn(DateTime time) => time < Departs ? Departs : time < Enters ? Enters : Arrives;

    // The client takes a changed start or start time for a new leg or another course, and begins anew. So they stay what they are from the order
    // to the arrival: the start time is that of the last leg, and the legs before it follow from the source's start time.
    public JsonObject ToJson(FleetInSpace fleet) => new()
    {
        ["systems"] = new JsonArray([.. Systems]),
        ["target_node"] = LastSystem,
        ["target_x"] = Target.X,
        ["target_y"] = Target.Y,
        ["current_node"] = fleet.System,
        ["start_x"] = Start.X,
        ["start_y"] = Start.Y,
        ["end_x"] = Target.X,
        ["end_y"] = Target.Y,
        ["source_x"] = Start.X,
        ["source_y"] = Start.Y,
        ["source_node"] = Systems[0],
        ["user_id"] = fleet.Owner,
        ["fleet_id"] = fleet.Id,
        ["source_start_time"] = WireTime.Write(Departs),
        ["start_time"] = WireTime.Write(Enters),
        ["duration"] = (float)(Arrives - Enters).TotalSeconds,
        ["action"] = (int)(WasStopped ? CourseAction.StopWarp : CourseAction.None),
        ["attributes"] = new JsonObject
        {
            ["ta"] = ((int)Wish).ToString(CultureInfo.InvariantCulture), ["taid"] = Subject is "" ? "0" : Subject, ["war"] = IsWar ? "1" : "0",
        },
    };
}
