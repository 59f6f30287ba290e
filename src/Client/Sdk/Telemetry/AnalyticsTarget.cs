namespace Vantro.Client.Core;

/// <summary>Who gets an event of the game's analytics.</summary>
public enum AnalyticsTarget
{
    Halvane, Vantro, Both
}
