using Vantro.Client.Core;

namespace Halvane;

[NotBuilt]
public static class AnalyticsPackage
{
    public static IAnalyticsEventApi AnalyticsEventApi { get; set; } = new NoAnalytics();

    sealed class NoAnalytics : IAnalyticsEventApi
    {
        public void TrackDeviceProperty(string propertyName, object propertyValue)
        {
        }
    }
}
