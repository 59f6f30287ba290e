namespace Vantro.OrvexServer.Models;

/// <summary>Factions that open a part of the game.</summary>
public static class FactionIDConsts
{
    /// <summary>The player's own alliance, as a shop knows it.</summary>
    public const long AllianceFactionId = 2441672062;
    public const long WaveDefenseFactionId = 572431661;
}
