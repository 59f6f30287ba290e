using System;
using System.Globalization;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Armadas;

/// <summary>Fleets gather, and attack together when the time has come.</summary>
/// <param name="Id">No fleet has it.</param>
/// <param name="Owner">Who called it, and leads it.</param>
/// <param name="Alliance">Whose members come along.</param>
/// <param name="Place">Where they gather.</param>
/// <param name="Target">The id of a fleet, a player or an alliance, by the kind.</param>
/// <param name="TargetOwner">Whose the target is.</param>
/// <param name="Capacity">So many fleets fight in it at most.</param>
/// <param name="Gate">What others attack at the same moment beside it, or 0.</param>
internal sealed record Armada(
    long Id, string Owner, long Alliance, int Instance, long System, Spot Place, ArmadaTargetType Kind, string Target, string TargetOwner,
    FleetArmadaCategory Category, DateTime Called, DateTime Attacks,
    int Capacity, long Gate)
{
    /// <summary>What the call was paid in.</summary>
    public long Resource { get; init; }

    public long Price { get; init; }

    /// <summary>What its leader has paid to let it begin at once, and in what.</summary>
    public long Haste { get; init; }

    public long HasteResource { get; init; }

    public string Subject => Id.ToString(CultureInfo.InvariantCulture);

    /// <summary>0 when the target is no fleet.</summary>
    public long TargetFleet => Kind == ArmadaTargetType.Fleet ? long.Parse(Target, CultureInfo.InvariantCulture) : 0;

    /// <summary>Only fleets of the one who called it take part.</summary>
    public bool IsSolo => Category == FleetArmadaCategory.Solo;
}
