namespace Halvane;

/// <summary>The few things that the SDK tells the system.</summary>
public class NativeServices : INativeServices
{
    public static INativeServices Instance { get; } = new NativeServices();

    /// <summary>Crashes, to try out the reports.</summary>
    public void Crash() => throw new HalvaneSDKException("A crash that somebody asked for.");

    public void NotifyHalvanePlatformReady() => ZRLogger.LogTrace("The SDK is ready.");

    public void RequestAppReview() => ZRLogger.Log("There is no store that would take a review.");
}
