/*
 * Holds a player's fleet, or none, beside its target and the threat level that the caller worked
 * out.
 */
namespace Vantro.OrvexServer.Models;

public class FleetComparisonData(FleetPlayerData? playerFleet, FleetDeployedData targetData, ThreatLevel threatLevel)
{
    public FleetPlayerData? PlayerFleet { get; } = playerFleet;
    public FleetDeployedData TargetFleet { get; } = targetData;
    public ThreatLevel ThreatLevel { get; } = threatLevel;
}
