namespace Halvane;

public static class AnalyticsContext
{
    /// <summary>What the game is doing, as the reports of its frame rate call it.</summary>
    public static string CurrentContext => "Startup";
}
