/*
 * Offers calls for reporting hardware, crash status, login, tutorial, HTTP and section events,
 * each aimed at an AnalyticsTarget. The methods have empty bodies and the class holds no state, so
 * calling them in whatever order, or with null arguments, has no effect, and nothing passes from
 * here to the batch builder of the Halvane namespace.
 */
using System.Collections.Generic;

namespace Vantro.Client.Core;

[NotBuilt]
public class AnalyticsSystem
{
    /// <summary>Under which the publisher's analytics know this device.</summary>
    public string DeviceToken => "";

    public void PostHardwareDetectedEvent(AnalyticsTarget target, string gpuId, string gpuChip, string quality, string chipset, string board, string design)
    {
    }

    public void PostCrashStatusEvent(AnalyticsTarget target, int memoryThreshold, bool crashIntercepted, int numWarnings, int peakMBUsed, long warningTime,
        double runningTime, double sessionTime)
    {
    }

    public void PostLoginEvent(AnalyticsTarget target, string eventName, Dictionary<string, object> parameters)
    {
    }

    public void PostTutorialEvent(AnalyticsTarget target, string step_name, int duration, bool skipped, string flowType, string flowName)
    {
    }

    public void PostHTTPEvent(AnalyticsTarget target, string host, string path, IEnumerable<KeyValuePair<string, object>> metrics)
    {
    }

    public void PostSectionStarbaseInteriorEvent(AnalyticsTarget target)
    {
    }

    public void PostSectionSystemViewEvent(AnalyticsTarget target)
    {
    }
}
