namespace Halvane;

public interface IAnalyticsApi
{
    /// <summary>Under which the collector knows this device; none before it has answered for the first time.</summary>
    string GetDeviceToken();
}
