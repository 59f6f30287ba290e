using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>What only the SDK itself reports.</summary>
public interface IAnalyticsEventInternalApi : IAnalyticsEventApi
{
    /// <summary>Counts once for each installation.</summary>
    void TrackInstall(Dictionary<string, object?>? externalParameters = null);

    void TrackAdvertisingTracking(
        string? advertisingId, AdvertisingType advertisingType, Platform platform, AuthorisationStatus authorisationStatus,
        Dictionary<string, object?>? externalParameters = null);

    void TrackFpsRecorder(FrameRates rates, string? context, Dictionary<string, object?>? externalParameters = null);

    /// <param name="timeOverride">When it should have beaten, as a file time.</param>
    void TrackHeartbeat(string? heartBeatContext = null, long? timeOverride = null, Dictionary<string, object?>? externalParameters = null);

    void TrackStartupComplete(float timeSinceStartup, Dictionary<string, object?>? externalParameters = null);
    void TrackDeepLink(Uri? uri, Dictionary<string, object?>? externalParameters = null);

    /// <param name="propertiesValue">Belongs to the event from now on.</param>
    void TrackDeviceProperty(string propertyName, Dictionary<string, object?> propertiesValue);

    void TrackDeviceProperties(Dictionary<string, object?>? externalParameters = null);
    void TrackSDKPackages(Engine engine, string engineVersion, string identifier, string packages, Dictionary<string, object?>? externalParameters = null);
}
