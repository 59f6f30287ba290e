/*
 * Hands the figures of an ended request to the listeners of a static event; without listeners,
 * Publish does nothing.
 */
namespace Vantro.Networking.Core;

public class WWWRequestEnded
{
    public delegate void RequestStatsEvent(int bytesDownloaded, int retryCount, bool didTimeOut, float timeTaken);

    public static event RequestStatsEvent? Subscriptions;

    public static void Publish(int bytesDownloaded, int retryCount, bool didTimeOut, float timeTaken) =>
        Subscriptions?.RaiseBy(listener => listener(bytesDownloaded, retryCount, didTimeOut, timeTaken));
}
