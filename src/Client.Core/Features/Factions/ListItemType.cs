namespace Vantro.OrvexServer.Models;

/// <summary>What an entry of a list of factions is.</summary>
public enum ListItemType
{
    Faction, PrimaryBanner, SecondaryBanner, InfoBanner
}
