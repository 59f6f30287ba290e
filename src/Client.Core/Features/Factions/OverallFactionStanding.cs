namespace Vantro.OrvexServer.Models;

/// <summary>Whether a faction is for or against the player.</summary>
public enum OverallFactionStanding
{
    Negative, Neutral, Positive
}
