/*
 * Turns the state changes of a job into events and into one published record per try. Changed is
 * called with the old and the new state, picks the events by the new one and leaves raising them
 * to Tell. The events are static, so listeners hear of all clients that report here and stay
 * subscribed until they leave.
 */
namespace Vantro.Networking.Core;

/// <summary>Announces each step of every request, from the queue to its result, for statistics.</summary>
public static class HTTPMetrics
{
    public delegate void RequestMetricEvent(HttpResponse response);

    public static event RequestMetricEvent? RequestEnqueued;
    public static event RequestMetricEvent? TransmissionStarted;
    public static event RequestMetricEvent? TransmissionFinished;
    public static event RequestMetricEvent? ProcessingResultStarted;
    public static event RequestMetricEvent? ProcessingResultFinished;
    public static event RequestMetricEvent? RequestCompleted;

    internal static void Enqueued(HttpResponse response) => Tell(RequestEnqueued, response);

    internal static void Changed(HttpJobState before, HttpJobState now, HttpResponse response)
    {
        switch (now)
        {
            case HttpJobState.RequestSending:
                Tell(TransmissionStarted, response);
                break;
            // A reply can be complete without a receiving step in between, so both earlier states
            // count. From another state, such as Queued, there was no transmission to finish, and
            // no event is raised.
            case HttpJobState.ResponseReceived when before is HttpJobState.RequestSending or HttpJobState.ResponseReceiving:
                Tell(TransmissionFinished, response);
                break;
            case HttpJobState.ResponseBuilt:
                Publish(response);
                Tell(ProcessingResultStarted, response);
                break;
            case HttpJobState.Complete:
                Tell(ProcessingResultFinished, response);
                Tell(RequestCompleted, response);
                break;
        }
    }

    /// <summary>Each try counts for itself.</summary>
    static void Publish(HttpResponse response)
    {
        var measured = response.Metrics;
        var error = response.Error;
        var didTimeOut = error.Is(HTTPClientError.HTTPClientErrorCode.RequestTimeout) || error.Is(HTTPClientError.HTTPClientErrorCode.ResponseTimeout);
        // The second value is 0 for the first try and 1 for any repeated one, however many came
        // before. A try that ran from 10:00:00.0 to 10:00:01.5 gives 1.5 seconds.
        WWWRequestEnded.Publish(
            (int)measured.DownloadedBytes, response.Request.CurrentRetries > 0 ? 1 : 0, didTimeOut, (float)(measured.EndTime - measured.StartTime).TotalSeconds);
    }

    static void Tell(RequestMetricEvent? listeners, HttpResponse response) => listeners?.RaiseBy(listener => listener(response));
}
