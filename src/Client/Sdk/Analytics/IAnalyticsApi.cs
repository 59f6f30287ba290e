namespace Halvane;

public interface IAnalyticsApi
{
    /// <summary>The collector knows this device by it; null before it has answered for the first time.</summary>
    string? GetDeviceToken();
}
