namespace Vantro.Orvex.TerritoryCapture;

/// <summary>What an alliance or a player needs to take a territory, or to move a station there.</summary>
public enum TakeoverRequirementType
{
    Rank,
    Adjacent,
    Emissary,
    ActiveTakeover,
    Resource,

    /// <summary>The territory belongs to the player's alliance.</summary>
    Alliance,

    /// <summary>No fleet would be left behind.</summary>
    InSystem,
    InHomeServer,
    HasAllianceStarbase,
    None,
}
