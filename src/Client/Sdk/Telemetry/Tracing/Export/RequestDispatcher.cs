/*
 * Sends requests through the HTTP client and keeps a list of those to be sent again.
 * HandleRequestComplete sorts each reply by status code: 429, 502, 503 and 504 go to TryAgain,
 * which queues a RetryJob until the retries are used up, and Tick counts the waits down and
 * dispatches what is due. Listeners hear of each completed attempt, not only the last one.
 */
using System;
using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Client.Telemetry;

/// <summary>Posts traces, and tries again later when the collector is busy.</summary>
public class RequestDispatcher(IHttpClient httpClient)
{
    const int MaxRetries = 3;
    const float BaseBackoffTime = 2;
    const float MaxBackoffTime = 15;

    readonly List<RetryJob> _retryJobs = new(16);

    readonly record struct RetryJob(HttpRequest Request, float TimeRemains);

    /// <summary>True when the collector took the traces. One that is tried again failed too.</summary>
    public event Action<bool>? OnRequestComplete;

    public void Dispatch(HttpRequest request) => httpClient.ExecuteRequest(request, HandleRequestComplete, false);

    public void Tick(float dt)
    {
        // Runs backwards, so RemoveAt shifts only entries already handled, and a job added during
        // Dispatch waits for the next Tick.
        for (var i = _retryJobs.Count - 1; i >= 0; i--)
        {
            var job = _retryJobs[i] = _retryJobs[i] with { TimeRemains = _retryJobs[i].TimeRemains - dt };
            if (job.TimeRemains > 0)
                continue;

            _retryJobs.RemoveAt(i);
            Dispatch(job.Request);
        }
    }

    public void Clear()
    {
        _retryJobs.Clear();
        httpClient.Reset();
    }

    void HandleRequestComplete(HttpResponse response)
    {
        switch (response.ResponseCode)
        {
            case 200:
                break;
            case 400:
                Debug.LogError("[RUM] Bad request!");
                break;
            case 429 or 503:
                TryAgain(response.Request, response.Headers.GetValueOrDefault("Retry-After"));
                break;
            case 502 or 504:
                TryAgain(response.Request, null);
                break;
            // Tested after the codes above, so a 503 that also carries an error is still retried.
            case var code when response.Error.IsError:
                Debug.LogError($"[RUM] Request error: {response.Error.Code} (Response code: {code})");
                break;
            case var code:
                Debug.LogError($"[RUM] Unhandled response code: {code}");
                break;
        }

        OnRequestComplete?.Raise(response.ResponseCode == 200);
    }

    void TryAgain(HttpRequest request, string? secondsAsked)
    {
        if (request.CurrentRetries >= MaxRetries)
        {
            Debug.LogError($"Cancel request after {request.CurrentRetries} retries");
            return;
        }

        // Counted up before the wait is worked out, so a request that starts at zero retries waits
        // 2, 4 and then 8 seconds when no usable header is given.
        request.IncrementCurrentRetryAndTriggerCallback();
        // Only plain digits are accepted; a date in the header falls back to the power of two. A
        // header of 60 is cut to 15, and 0 sends again on the next Tick.
        var seconds = uint.TryParse(secondsAsked, NumberStyles.None, CultureInfo.InvariantCulture, out var asked)
            ? asked
            : MathF.Pow(BaseBackoffTime, request.CurrentRetries);
        _retryJobs.Add(new RetryJob(request, Math.Min(seconds, MaxBackoffTime)));
    }
}
