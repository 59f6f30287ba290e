namespace Vantro.OrvexServer.Models;

/// <summary>How far the player must have come with a faction.</summary>
public class FactionTierRequirement
{
    public long RequiredTierIndex { get; set; }
}
