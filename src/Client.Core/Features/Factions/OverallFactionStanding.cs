namespace Vantro.OrvexServer.Models;

/// <summary>Whether a faction is for the player or against him.</summary>
public enum OverallFactionStanding
{
    Negative, Neutral, Positive
}
