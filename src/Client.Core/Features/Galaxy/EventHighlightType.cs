namespace Vantro.OrvexServer.Models;

/// <summary>What an event draws the player's eye to in a system.</summary>
public enum EventHighlightType
{
    Unknown = -1, Hostiles = 0, Resources = 1
}
