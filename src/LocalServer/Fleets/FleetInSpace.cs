using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Fleets;

/// <summary>A fleet in space, of a player or a hostile. Its ships are in <see cref="Ships"/>, with their damage.</summary>
internal sealed class FleetInSpace
{
    public required long Id { get; init; }

    /// <summary>A player's id, or for hostiles "mar_CAMP_LEVEL".</summary>
    public required string Owner { get; init; }

    public required int Instance { get; init; }

    public DeployedFleetType Type { get; set; } = DeployedFleetType.Player;

    /// <summary>Names a hostile; 0 for players, whose profile does.</summary>
    public long Name { get; init; }

    /// <summary>While it warps, the one that it left.</summary>
    public long System { get; set; }

    /// <summary>Where it was when its state last changed; see <see cref="Course.PositionAt"/> for one under way.</summary>
    public Spot Position { get; set; }

    public DeployedFleetState State { get; set; }

    public Course? Course
    {
        get;
        set
        {
            if (value == null && field is { Heading: var heading } && heading != default)
            {
                Heading = heading;
            }

            field = value;
        }
    }

    /// <summary>Where it looked at the end of its last course, at length 1. It goes on looking there while it rests.</summary>
    public Spot Heading { get; set; }

    /// <summary>The docking point where it mines or captures, or 0.</summary>
    public long DockingPoint { get; set; }

    /// <summary>What it carries, without what it is mining right now.</summary>
    public Dictionary<long, long> Cargo { get; init; } = [];

    /// <summary>The fleet that it fights, or 0.</summary>
    public long Opponent { get; set; }

    public DateTime? BattleStart { get; set; }

    public bool? BattleWon { get; set; }

    public bool IsFighting => State is DeployedFleetState.Battling or DeployedFleetState.PreBattle;

    /// <summary>Hostiles carry what their level is worth, and have the hold for it, whatever their ship is.</summary>
    /// <param name="room">Of its ships.</param>
    public long HoldOf(long room) => Math.Max(room, Cargo.Values.Sum());

    /// <param name="opponent">A fleet, or 0 for a station.</param>
    /// <param name="start">Of the first shot.</param>
    public void Engage(long opponent, DateTime start, bool wins) =>
        (State, Opponent, BattleStart, BattleWon) = (DeployedFleetState.PreBattle, opponent, start, wins);

    public void Disengage() => (State, Opponent, BattleStart, BattleWon) = (DeployedFleetState.Idle, 0, null, null);

    public Spot PositionAt(DateTime time) => Course?.PositionAt(time) ?? Position;
}
