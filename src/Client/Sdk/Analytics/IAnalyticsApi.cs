namespace Halvane;

public interface IAnalyticsApi
{
    /// <summary>Under which the collector knows this device; null before it has answered for the first time.</summary>
    string GetDeviceToken();
}
