/*
 * Reads the device token from its provider at each call; it may be null.
 */
namespace Halvane;

public class AnalyticsApi(DeviceTokenProvider deviceTokenProvider) : IAnalyticsApi
{
    public string? GetDeviceToken() => deviceTokenProvider.DeviceToken;
}
