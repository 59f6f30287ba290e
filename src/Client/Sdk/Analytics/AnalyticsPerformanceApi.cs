/*
 * Reports a finished startup, with Clock.RealTime read at the call.
 */
namespace Halvane;

public class AnalyticsPerformanceApi(IAnalyticsEventInternalApi analyticsEventApi) : IAnalyticsPerformanceApi
{
    public void StartupComplete() => analyticsEventApi.TrackStartupComplete((float)Clock.RealTime);
}
