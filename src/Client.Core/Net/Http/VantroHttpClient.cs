using System;
using System.Collections.Generic;
using static Vantro.Networking.Core.HTTPClientError.HTTPClientErrorCode;
using static Vantro.Networking.Core.HttpJobState;

namespace Vantro.Networking.Core;

/// <summary>
/// Sends requests and delivers their replies on the main thread, in the order in which the requests came. Each takes one step a
/// frame, and none can hang: every state has a time limit.
/// </summary>
public partial class VantroHttpClient : IHttpClient, IHttpClientCache, IDisposable
{
    const double StateSeconds = 60;
    const double ReplySeconds = 5;
    const double StandstillSeconds = 10;

    /// <summary>Bytes a second. The slowest phone's line brings twenty times as many; whoever sends fewer keeps the player waiting for ever.</summary>
    const double SlowestLine = 100;

    readonly HttpClientConfig _config;
    readonly SerialisedRequestCache? _cache;
    readonly List<HttpJob> _httpJobs = new();
    readonly Stack<HttpJob> _jobPool = new();
    readonly Stack<HttpResponse> _responsePool = new();

    /// <param name="ticker">Null for a client whose owner steps it.</param>
    public VantroHttpClient(HttpClientConfig httpClientConfig, VantroHttpClientTicker? ticker, SerialisedRequestCache? serialisedRequestCache)
    {
        _config = httpClientConfig;
        if (_config.AllowEtags)
            _cache = serialisedRequestCache ?? new SerialisedRequestCache(SerialisedRequestCache.UnnamedCache);
        for (int i = 0; i < _config.InitialHttpJobPoolSize; i++)
        {
            _jobPool.Push(new HttpJob());
            _responsePool.Push(new HttpResponse());
        }
        ticker?.SetClient(this);
    }

    public bool AllowRequests { get; set; } = true;

    /// <summary>The player can do nothing but wait for the replies. One that stands still is given up early, so that it is asked for again.</summary>
    public static bool IsWaitedFor { get; set; }

    public void ExecuteRequest(HttpRequest request, OnRequestComplete callback, bool ignoreOldRequests)
    {
        HttpJob job = _jobPool.TryPop(out HttpJob? pooledJob) ? pooledJob : new HttpJob();
        job.Request = request;
        job.Callback = callback;
        job.Response = _responsePool.TryPop(out HttpResponse? pooledResponse) ? pooledResponse : new HttpResponse();
        job.Response.Request = request;
        job.Response.CallbackWait = request.AsyncCallback ? HttpResponse.CallbackWaitState.WaitForCallback : HttpResponse.CallbackWaitState.DontWait;
        job.SetState(request.ShouldCompress && _config.CompressionConfig.IsEnabled ? Compress : Queued);
        if (_config.AllowMetrics)
            HTTPMetrics.Enqueued(job.Response);
        VantroHttpClientDebug.HttpJobs.Add(job);
        _httpJobs.Add(job);
    }

    public void TickController()
    {
        HttpJobSorter.Sort(_httpJobs);
        for (int i = _httpJobs.Count - 1; i >= 0; i--)
        {
            // A callback may have reset the client.
            if (i >= _httpJobs.Count)
                continue;
            HttpJob job = _httpJobs[i];
            HttpResponse response = job.Response;
            HttpJobState before = job.State;
            TryStep(job);
            if (!job.IsAnsweredBy(response))
                continue;
            CheckTime(job);
            if (job.State == before)
                continue;
            Activity.Hasten();
            if (_config.AllowMetrics)
                HTTPMetrics.Changed(before, job.State, response);
        }
    }

    public void Reset()
    {
        AllowRequests = true;
        TerminateAllJobs();
        _cache?.Reset();
    }

    public void ForgetCachedResponse(HttpRequest request)
    {
        if (request.EtagConfigData.CacheBody)
            _cache?.Forget(request.SerialisedCacheFilename);
    }

    public void ClearSerializedRequestCache() => _cache?.ClearCache();

    public void Dispose() => TerminateAllJobs();

    /// <summary>A request that can't go on fails alone.</summary>
    void TryStep(HttpJob job)
    {
        try
        {
            Step(job);
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
            job.Fail(CallbackError);
            job.SetState(ResponseBuilt);
        }
    }

    void Step(HttpJob job)
    {
        switch (job.State)
        {
            case Compress:
                ProcessCompression(job);
                break;
            case Queued:
                if (!AllowRequests)
                {
                    job.Fail(HTTPNotAllowed);
                    job.SetState(ResponseReceived);
                }
                else if (IsBehindAnUpload(job))
                    // Its own time begins once the other one is answered.
                    job.SetState(Queued);
                else if (HasSlot(job))
                    Send(job);
                break;
            case RequestSending:
                if (job.WebRequest is { IsNetworkError: true })
                    job.SetState(ResponseReceived);
                else if (job.WebRequest is { IsDone: true } or { DownloadedBytes: > 0 })
                    job.SetState(ResponseReceiving);
                break;
            case ResponseReceiving:
                if (job.WebRequest is { IsDone: true })
                    job.SetState(ResponseReceived);
                break;
            case ResponseReceived:
                BuildResponse(job);
                break;
            case ResponseBuilt:
                if (job.Request.IgnoreCallbackOrdering || IsFirst(job))
                    Deliver(job);
                break;
            case WaitForAsyncCallback:
                Wait(job);
                break;
            case Complete:
                Release(job);
                break;
        }
    }

    /// <summary>The answer to one upload of a file brings the tag for the next. Whoever asked for the file meanwhile could get it as it was before.</summary>
    bool IsBehindAnUpload(HttpJob job) => job.Request.EtagConfigData.CacheBody && _httpJobs.Find(other => other == job ||
        other.Request is PostFormRequest && other.State < ResponseBuilt && other.Request.SerialisedCacheFilename == job.Request.SerialisedCacheFilename) != job;

    /// <summary>One request at a time waits for the first byte of a server, the earliest first.</summary>
    bool HasSlot(HttpJob job)
    {
        int uploads = 0, downloads = 0;
        bool isEarlier = true;
        foreach (HttpJob other in _httpJobs)
        {
            isEarlier &= other != job;
            if (other.State == ResponseReceiving)
                downloads++;
            else if (other.Request.ROOT_URL != job.Request.ROOT_URL)
                continue;
            else if (other.State == RequestSending)
                uploads++;
            else if (isEarlier && other.State == Queued)
                return false;
        }
        return uploads < _config.MaxConcurrentUploads && downloads < _config.MaxConcurrentDownloads;
    }

    void Send(HttpJob job)
    {
        WebRequest web = job.WebRequest = job.Request.CreateWebRequest();
        job.DownloadStream = (web.DownloadHandler as IPoolableHandler)?.GetNetworkBufferStreamForReading();
        TryApplyEtag(job, web);
        job.Response.Metrics.StartTime = Now;
        job.Request.Travel = (Clock.Source.GetTimestamp(), 0);
        web.Send();
        job.SetState(RequestSending);
    }

    void BuildResponse(HttpJob job)
    {
        HttpResponse response = job.Response;
        WebRequest? web = job.WebRequest;
        if (job.CachedBody != null)
        {
            if (job.CachedBody.IsCompleted)
                TakeCachedBody(job, job.CachedBody.Result);
            return;
        }
        Measure(job, response, web);
        if (!response.Error.IsError && web is { IsNetworkError: true })
            job.Fail(NetworkError);
        response.Metrics.IsError = response.Error.IsError;

        long code = web?.ResponseCode ?? 0;
        if (response.Error.IsError)
        {
            if (TryStandIn(job, code))
                return;
            if (job.DownloadStream != null)
                response.ResponseStream = job.DownloadStream;
            job.SetState(ResponseBuilt);
            return;
        }
        response.Update(job.Request, code, job.DownloadStream, web?.ResponseHeaders);
        if (code == 304)
        {
            FetchCachedResponse(job);
            return;
        }
        if (code == 200 && IsWhole(job))
            WriteCachedResponse(job);
        else if (code == 200)
        {
            response.ResponseCode = 0;
            job.Fail(NetworkError);
            if (TryStandIn(job, 0))
                return;
        }
        else
        {
            job.Fail(ServerError);
            if (TryStandIn(job, code))
                return;
            if (web?.DownloadHandler is IFailureHandler handler)
                response.ResponseStream = handler.Answer;
        }
        job.SetState(ResponseBuilt);
    }

    static void Measure(HttpJob job, HttpResponse response, WebRequest? web)
    {
        response.Metrics.EndTime = web is { IsDone: true } ? web.EndTime : Now;
        if (web is { IsDone: true })
            job.Request.Travel = job.Request.Travel with { Answered = web.EndTimestamp };
        // A request that was never sent took no time.
        if (response.Metrics.StartTime == default)
            response.Metrics.StartTime = response.Metrics.EndTime;
        response.Metrics.DownloadedBytes = web?.DownloadedBytes ?? 0;
        response.Metrics.UploadedBytes = web?.UploadedBytes ?? 0;
        response.Metrics.ResponseCode = web?.ResponseCode ?? 0;
    }

    bool IsFirst(HttpJob job) => _httpJobs.Find(other => !other.IsOverdue) == job;

    void Deliver(HttpJob job)
    {
        if (job.DownloadStream != null)
            job.DownloadStream.Position = 0;
        HttpResponse response = job.Response;
        job.SetState(WaitForAsyncCallback);
        try
        {
            job.Callback(response);
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
            if (!job.IsAnsweredBy(response))
                return;
            response.CallbackWait = HttpResponse.CallbackWaitState.Complete;
            job.Fail(CallbackError);
            Tell(job, response);
        }
    }

    /// <summary>A second failure of the same callback ends there.</summary>
    static void Tell(HttpJob job, HttpResponse response)
    {
        try
        {
            job.Callback(response);
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }

    static void Wait(HttpJob job)
    {
        switch (job.Response.CallbackWait)
        {
            case HttpResponse.CallbackWaitState.DontWait:
                job.Response.CallbackWait = HttpResponse.CallbackWaitState.Complete;
                break;
            case HttpResponse.CallbackWaitState.WaitForCallback:
                job.Response.CallbackWait = HttpResponse.CallbackWaitState.WaitingForCallback;
                break;
            case HttpResponse.CallbackWaitState.Complete:
                job.SetState(Complete);
                break;
        }
    }

    void Release(HttpJob job)
    {
        _httpJobs.Remove(job);
        VantroHttpClientDebug.HttpJobs.Remove(job);
        // First, so that nothing more is written into the stream.
        job.WebRequest?.Dispose();
        // A reply that somebody may still be reading, on a worker, is left to them.
        if (job.State != WaitForAsyncCallback)
        {
            job.DownloadStream?.Dispose();
            job.Response.Reset();
            _responsePool.Push(job.Response);
        }
        job.Reset();
        _jobPool.Push(job);
    }

    void CheckTime(HttpJob job)
    {
        double now = HttpJob.GetTime(), duration = now - job.StateStartTime;
        switch (job.State)
        {
            case Compress when duration > StateSeconds:
                GiveUp(job, CompressionTimeout);
                break;
            case Queued or RequestSending when duration > StateSeconds:
                GiveUp(job, RequestTimeout);
                break;
            case RequestSending when IsWaitedFor && !job.IsLate && duration > StandstillSeconds:
                job.IsLate = true;
                RequestDispatcherMetrics.OnLate.Raise(job.Request);
                break;
            case ResponseReceiving when IsWaitedFor ? HasStalled(job, now, StandstillSeconds) : duration > StateSeconds && HasStalled(job, now, _config.NoDownloadProgressTimeout):
                GiveUp(job, ResponseTimeout);
                break;
            case ResponseReceived when duration > ReplySeconds:
                GiveUp(job, RequestTimeout);
                break;
            // A request that has read its reply takes no longer, however late this frame comes.
            case WaitForAsyncCallback when duration > ReplySeconds && job.Response.CallbackWait != HttpResponse.CallbackWaitState.Complete:
                // The reader may be at work on the reply, so the notice comes in one of its own.
                job.IsOverdue = true;
                job.SetState(WaitForAsyncCallback);
                Tell(job, new HttpResponse(job.Request, 0L, null, null) { Error = new HTTPClientError(AsyncCallbackTimeout) });
                break;
        }
    }

    static bool HasStalled(HttpJob job, double now, double seconds)
    {
        if (job.WebRequest?.DownloadedBytes >= job.LastDownloadValue + SlowestLine * seconds)
        {
            job.LastDownloadValue = job.WebRequest.DownloadedBytes;
            job.LastDownloadTime = now;
        }
        return now - job.LastDownloadTime > seconds;
    }

    static void GiveUp(HttpJob job, HTTPClientError.HTTPClientErrorCode code)
    {
        job.WebRequest?.Abort();
        job.CachedBody = null;
        job.Fail(code);
        job.SetState(ResponseReceived);
    }

    void TerminateAllJobs()
    {
        for (int i = _httpJobs.Count - 1; i >= 0; i--)
            Release(_httpJobs[i]);
    }

    static DateTime Now => Clock.Source.GetUtcNow().UtcDateTime;
}
