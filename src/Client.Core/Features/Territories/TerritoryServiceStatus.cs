namespace Vantro.OrvexServer.Models;

/// <summary>Whether the owner of a territory can switch a service on.</summary>
public enum TerritoryServiceStatus
{
    Unknown = -1, Available, Upcoming, Active
}
