namespace Vantro.OrvexServer.Models;

/// <summary>How dangerous a target is to a fleet of the player.</summary>
public enum ThreatLevel
{
    Unknown = -1, VeryHard, Hard, Normal, Easy, Worthless
}
