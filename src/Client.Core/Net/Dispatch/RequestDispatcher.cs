using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>
/// The way of every request to one server: build it, dispatch it, and hear success or an error once, after the last attempt.
/// </summary>
public partial class RequestDispatcher : RequestDispatcherBase<GSModelArgs>, IGSModelActions
{
    public static readonly string SYNC_HEADER = "X-ORVEX-SYNC";
    public static readonly string HMAC_KEY = "HMAC";

    /// <summary>The fixed part of the signing key. None is shipped, as nothing signs requests.</summary>
    public static readonly string HMAC_SECRET = "";

    const int MaxRetryDelaySeconds = 5;

    protected readonly ServerContext _ctx;
    readonly IEncoder? _encoder = null;
    readonly HashSet<HttpRequest> _inprogressRequests = new();
    bool _sessionInvalid;

    public RequestDispatcher(ServerContext ctx, CoreDependencies dependencies) : base(ctx.Internals.NetworkClient)
    {
        _ctx = ctx;
        Config = dependencies.NetworkConfig;
        ConnectivityEvents.ConnectivityReportUpdatedEvent += ConnectivityEventsOnConnectivityReportUpdatedEvent;
        NetworkCoreEvents.OnGameSessionInvalidated += OnGameSessionInvalided;
    }

    /// <summary>The part of the signing key that belongs to the session.</summary>
    public string? EncryptionKey { get; set; }

    public string? SessionId { get; set; }
    public NetworkConfig Config { get; set; }

    /// <summary>Sees each reply before it is read. Null for nobody.</summary>
    public IRequestAnalyser? Analyser { get; set; }

    /// <summary>Sends nothing more, and nobody hears of it: the session ends, or the player is on the way to another server, and this one would refuse.</summary>
    public bool IsSilent { get; set; }

    /// <summary>Counts how often all requests were dropped. Replies and repetitions from before the last time are dropped, too.</summary>
    public int Generation { get; private set; }

    public void Close()
    {
        ConnectivityEvents.ConnectivityReportUpdatedEvent -= ConnectivityEventsOnConnectivityReportUpdatedEvent;
        NetworkCoreEvents.OnGameSessionInvalidated -= OnGameSessionInvalided;
    }

    public GetRequest GetDefaultGetRequest(string endpointId, string path, string? rawPath, SyncLevel syncLevel, DataType contentDataType)
    {
        var request = new GetRequest(BaseUrl(endpointId), path, rawPath, syncLevel);
        AddDefaultHeaders(request, syncLevel);
        if (MapDataTypeToHeader(contentDataType) is { } type)
            request.Headers[ContentTypeHeader] = request.Headers[AcceptHeader] = type;
        return request;
    }

    public PostRequest GetDefaultPostRequest(string endpointId, string path, string? rawPath, SyncLevel syncLevel, DataType contentDataType,
        DataType acceptDataType = DataType.Unspecified)
    {
        var request = new PostRequest(BaseUrl(endpointId), path, rawPath, syncLevel);
        AddDefaultHeaders(request, syncLevel);
        string? type = MapDataTypeToHeader(contentDataType);
        if (type != null)
            request.Headers[ContentTypeHeader] = type;
        if (acceptDataType != DataType.Unspecified)
            type = MapDataTypeToHeader(acceptDataType);
        if (type != null)
            request.Headers[AcceptHeader] = type;
        return request;
    }

    public void AddDefaultHeaders(HttpRequest request, SyncLevel syncLevel)
    {
        AddDefaultHeadersAndFields(request);
        if (_encoder != null && EncryptionKey != null)
            request.Headers.Add(HMAC_KEY, _encoder.Encode(HMAC_SECRET + EncryptionKey, new Uri(request.URL).AbsolutePath));
        request.Headers.Add(SYNC_HEADER, ((int)syncLevel).ToString());
    }

    /// <summary>After a failure the error lies in the <see cref="ErrorContainer"/>, under the id of the request.</summary>
    /// <param name="parserOverride">The parser that reads the whole reply in place of those of its keys.</param>
    public void DispatchRequest(HttpRequest request, OnJsonResponseReceived callback, string? parserOverride = null,
        CallbackErrorHandling callbackErrorHandling = CallbackErrorHandling.NotSpecified)
    {
        ArgumentNullException.ThrowIfNull(callback);
        Dispatch(request, () => callback(true), _ => callback(false), parserOverride, callbackErrorHandling);
    }

    /// <param name="failCallback">Gets the transaction id of the request.</param>
    public void DispatchRequest(HttpRequest request, Action? successCallback, Action<string>? failCallback, string? parserOverride = null) =>
        Dispatch(request, successCallback, failCallback == null ? null : _ => failCallback(request.Uid), parserOverride,
            CallbackErrorHandling.NotSpecified);

    /// <summary>An equal request that is on its way.</summary>
    public HttpRequest? FindTwin(HttpRequest request) => _inprogressRequests.TryGetValue(request, out HttpRequest? twin) ? twin : null;

    /// <summary>Questions are on their way; orders and reports don't count.</summary>
    public bool IsAsking
    {
        get
        {
            foreach (HttpRequest request in _inprogressRequests)
                if (request.Askers != null)
                    return true;
            return false;
        }
    }

    /// <summary>Orders are on their way, or wait for their turn.</summary>
    public bool IsOrdering
    {
        get
        {
            foreach (HttpRequest request in _inprogressRequests)
                if (request.Askers == null)
                    return true;
            return false;
        }
    }

    /// <summary>The HTTP client has dropped its requests: nobody waits for them any more, and they may be sent again.</summary>
    public void ForgetRequests()
    {
        Generation++;
        _inprogressRequests.Clear();
    }

    public void GSModelCallback(RequestDispatcherJob<GSModelArgs> job)
    {
        GSError? error = job.Params.Error;
        RequestDispatcherMetrics.OnParsingFinished.Raise(job.Response, error);
        job.Response.CallbackComplete();
        if (error != null)
            (_httpClient as IHttpClientCache)?.ForgetCachedResponse(job.Request);
        if (job.Params.Generation != Generation || TryTriggerRetry(job))
            return;
        if (error == null)
        {
            job.Params.OnSuccess?.Invoke();
            // The server gives the answer of the first time again, and what the player owns may have changed since.
            if (job.Request.CurrentRetries > 0)
                _ctx.Api.Services.GetService<GameService>()?.ScheduleSyncForNow();
            return;
        }
        error.CallbackErrorHandling = job.Params.CallbackErrorHandling == CallbackErrorHandling.NotSpecified
            ? CallbackErrorHandling.HandleError
            : job.Params.CallbackErrorHandling;
        Report(job, error);
    }

    protected override RequestDispatcherJob<GSModelArgs> GetJob()
    {
        RequestDispatcherJob<GSModelArgs> job = base.GetJob();
        job.Params = new GSModelArgs(job, this) { Generation = Generation };
        return job;
    }

    protected override void SendRequest(RequestDispatcherJob<GSModelArgs> job)
    {
        if (IsSilent)
            return;
        if (!_inprogressRequests.Add(job.Request))
        {
            HandleDuplicateRequest(job);
            return;
        }
        job.Params.IsSettled = false;
        base.SendRequest(job);
    }

    protected override void HTTPCallback(RequestDispatcherJob<GSModelArgs> job)
    {
        if (job.Params.IsSettled || job.Params.Generation != Generation)
        {
            job.Response.CallbackComplete();
            return;
        }
        RequestDispatcherMetrics.OnParsingStarted.Raise(job.Response);
        Analyser?.AnalyseHttpResponseAndRequest(job.Response);
        _inprogressRequests.Remove(job.Request);
        if (job.Response.Error.IsError && !HasServerError(job.Response))
        {
            GSError error = GenerateGsError(job);
            error.CallbackErrorHandling = job.Params.CallbackErrorHandling;
            job.Params.OnGsModelComplete(error);
            return;
        }
        _ctx.Internals.PayloadProcessor.HandleHttpResponse(job.Response, job.Params.OnGsModelComplete, job.Params.ParserOverride,
            job.Params.CallbackErrorHandling);
    }

    internal GSError GenerateGsError(RequestDispatcherJob job) => new(
        (int)MapHttpErrorCodeToDefaultErrorCode(job.Response.Error.Code), $"generated_http_client_{job.Response.Error.Code}", "default",
        job.Request.URL, GSError.ErrorType.NETWORK, job.Request.Uid, job.Response.ResponseCode);

    internal DefaultErrorCodes MapHttpErrorCodeToDefaultErrorCode(HTTPClientError.HTTPClientErrorCode httpErrorCode)
    {
        if (!_httpClient.AllowRequests)
            return DefaultErrorCodes.NETWORK_NOT_REACHABLE;
        switch (httpErrorCode)
        {
            case HTTPClientError.HTTPClientErrorCode.CompressionTimeout:
            case HTTPClientError.HTTPClientErrorCode.RequestTimeout:
            case HTTPClientError.HTTPClientErrorCode.ResponseTimeout:
            case HTTPClientError.HTTPClientErrorCode.AsyncCallbackTimeout:
                return DefaultErrorCodes.CLIENT_SIDE_TIMEOUT;
            case HTTPClientError.HTTPClientErrorCode.CallbackError:
            case HTTPClientError.HTTPClientErrorCode.SerialisedCacheError:
                return DefaultErrorCodes.CLIENT_GENERAL_ERROR;
            case HTTPClientError.HTTPClientErrorCode.HTTPNotAllowed:
                return DefaultErrorCodes.NETWORK_NOT_REACHABLE;
            default:
                return DefaultErrorCodes.NETWORK_GENERAL_ERROR;
        }
    }

    /// <summary>A failure whose body may say why.</summary>
    static bool HasServerError(HttpResponse response) =>
        response.Error.Code == HTTPClientError.HTTPClientErrorCode.ServerError &&
        GetContentType(response.Headers) is DataType.JSON or DataType.ProtoBuff;

    string BaseUrl(string endpointId) => Config.Endpoints.TryGetValue(endpointId, out string? url)
        ? url
        : throw new ArgumentException($"No endpoint found for endpoint id: {endpointId}");

    void Dispatch(HttpRequest request, Action? onSuccess, Action<GSError>? onError, string? parserOverride, CallbackErrorHandling errorHandling)
    {
        ArgumentNullException.ThrowIfNull(request);
        RequestDispatcherJob<GSModelArgs> job = GetJob();
        job.Request = request;
        request.AsyncCallback = true;
        job.Params.OnSuccess = onSuccess;
        job.Params.OnError = onError;
        job.Params.ParserOverride = parserOverride;
        job.Params.CallbackErrorHandling = errorHandling;
        job.Send();
    }

    void HandleDuplicateRequest(RequestDispatcherJob<GSModelArgs> job) =>
        Report(job, new GSError((int)DefaultErrorCodes.DUPLICATE_REQUEST, "Duplicate request detected", "default", job.Request.URL,
            GSError.ErrorType.NETWORK, job.Request.Uid, -1)
        { CallbackErrorHandling = CallbackErrorHandling.HandleError });

    /// <summary>Recorded first, so that the caller can fetch it.</summary>
    void Report(RequestDispatcherJob<GSModelArgs> job, GSError error)
    {
        _ctx.Internals.ErrorContainer.PushError(job.Request, error);
        _ctx.Internals.ErrorHandler?.OnGSError(error);
        job.Params.OnError?.Invoke(error);
    }

    bool TryTriggerRetry(RequestDispatcherJob<GSModelArgs> job)
    {
        if (_sessionInvalid || !_httpClient.AllowRequests || job.Params.Error == null || ShouldSkipRetry(job.Request, job.Params.Error) ||
            job.Request.CurrentRetries >= job.Request.MaxRetries)
            return false;
        // Until the answer an equal request is refused.
        _inprogressRequests.Add(job.Request);
        job.Request.IncrementCurrentRetryAndTriggerCallback();
        RequestDispatcherMetrics.OnRepeated.Raise(job.Request);
        _ctx.Internals.Coroutine.StartCoroutine(ProcessRetry(job));
        return true;
    }

    static bool ShouldSkipRetry(HttpRequest request, GSError error) =>
        error.Type == GSError.ErrorType.SERVER || error.Type == GSError.ErrorType.PLATFORM && request.TakesRefusals || error.Code == (int)DefaultErrorCodes.CLIENT_GENERAL_ERROR;

    IEnumerator ProcessRetry(RequestDispatcherJob<GSModelArgs> job)
    {
        yield return DelayCalculator.ExponentialDelay(job.Request.CurrentRetries, MaxRetryDelaySeconds).TotalSeconds;
        if (job.Params.Generation != Generation)
            yield break;
        _inprogressRequests.Remove(job.Request);
        job.Send();
    }

    void OnGameSessionInvalided()
    {
        _sessionInvalid = true;
        _httpClient.AllowRequests = false;
    }

    void ConnectivityEventsOnConnectivityReportUpdatedEvent(ConnectivityService.ConnectivityReport report) =>
        _httpClient.AllowRequests = report.Reachability != NetworkReachability.NotReachable;
}
