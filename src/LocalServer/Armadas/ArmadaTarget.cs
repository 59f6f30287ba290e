using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Armadas;

/// <summary>What an armada can be called against.</summary>
/// <param name="Id">The id of a fleet, a player or an alliance, by the kind.</param>
/// <param name="Owner">Whose it is; empty for an alliance's.</param>
/// <param name="Category">Whether several commanders take part.</param>
/// <param name="Resource">What the call is paid in.</param>
/// <param name="Price">What the call costs.</param>
/// <param name="Wait">How many seconds others have to come.</param>
/// <param name="Gate">The gate that it holds with others, or 0.</param>
internal sealed record ArmadaTarget(ArmadaTargetType Kind, string Id, string Owner, long System, Spot Position, FleetArmadaCategory Category, long Resource, long Price, double Wait, long Gate);
