namespace Halvane;

public interface IAnalyticsPerformanceApi
{
    /// <summary>The player can begin to play.</summary>
    void StartupComplete();
}
