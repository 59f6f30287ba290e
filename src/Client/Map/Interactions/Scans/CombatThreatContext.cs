using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Navigation;

/// <summary>How strong a fleet is, seen from the player's.</summary>
public class CombatThreatContext
{
    public int TotalPower { get; set; }
    public ThreatLevel ThreatLevel { get; set; }
    public int NumTargets { get; set; }
}
