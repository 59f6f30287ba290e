using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Armadas;

/// <summary>What an armada can be called against.</summary>
/// <param name="Id">Of a fleet, a player or an alliance, by the kind.</param>
/// <param name="Owner">Whose it is; empty for an alliance's.</param>
/// <param name="Category">Whether several commanders take part.</param>
/// <param name="Resource">In which the call is paid.</param>
/// <param name="Price">Of the call.</param>
/// <param name="Wait">In seconds, for others to come.</param>
/// <param name="Gate">What it holds with others, or 0.</param>
internal sealed record ArmadaTarget(ArmadaTargetType Kind, string Id, string Owner, long System, Spot Position, FleetArmadaCategory Category, long Resource, long Price, double Wait, long Gate);
