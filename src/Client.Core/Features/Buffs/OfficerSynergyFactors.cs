/*
 * Pairs one core stat type with its list of synergy entries, a total and a factor each.
 */
#nullable disable
namespace Vantro.OrvexServer.Models;

public class OfficerSynergyFactors
{
    public CoreStatType CoreStatType { get; set; }
    public SynergyFactorInfo[] SynergyFactors { get; set; }
}

public class SynergyFactorInfo
{
    public int Total { get; set; }
    public float Factor { get; set; }
}
