using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ObjectViewer;

/// <param name="Fleet">Null for a place that is free.</param>
/// <param name="IsFighting">It waits in the circle, and will fight as things stand.</param>
public sealed record ArmadaPlace(ArmadaAttack Armada, FleetDeployedData? Fleet, bool IsFighting);
