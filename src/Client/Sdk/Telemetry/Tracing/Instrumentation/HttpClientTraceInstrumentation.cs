/*
 * Turns the HTTP client's metric events into up to three spans per request. RequestEnqueued opens
 * the root span, transmission and result processing open children below it, and RequestCompleted
 * ends the root with the outcome. Open spans wait in _spans under their kind and the request's Uid
 * until the matching end event takes them out. While a result is processed, its span context is
 * also published in the shared TracingContext, where RequestDispatcherTraceInstrumentation finds
 * it as the parent of its own span.
 */
using System.Collections.Generic;

namespace Vantro.Client.Telemetry;

/// <summary>Each request as a trace: from the queue to its end, and within that its way over the line and what the client made of the reply.</summary>
public class HttpClientTraceInstrumentation : TraceInstrumentation
{
    const string DataDogSpanType = "http";
    const string RootOpName = "http_client.request";
    const string TransmissionOpName = "http_client.transmission";
    const string ProcessingResultOpName = "http_client.processing_result";

    /// <summary>
    /// Taken when the object is built, which may be before tracing is enabled; that works because
    /// the provider keeps one exporter wrapper whose target is swapped.
    /// </summary>
    readonly Tracer _tracer = RumSdkController.TracerProvider.CreateTracer(new OTelInstrumentationScope("http_client"));
    /// <summary>
    /// The kind is part of the key because a request's root and a child are open at the same time.
    /// </summary>
    readonly Dictionary<(HttpSpanType, string), SpanAccessor> _spans = new(32);
    /// <summary>
    /// Keyed by root address, so that each is parsed once until the next Disable.
    /// </summary>
    readonly Dictionary<string, ServerInfo> _serverInfos = new(5);

    enum HttpSpanType
    {
        Root, WaitTransmission, WaitCallback
    }

    /// <summary>
    /// Both instrumentations must name the node through this method, or the parsing span finds no
    /// parent.
    /// </summary>
    internal static TraceNodeId NodeOf(HttpRequest request) => new(TraceNodeType.WaitingHttpCallback, request.Uid.GetHashCode());

    /// <summary>A request as the log names it.</summary>
    internal static string Describe(HttpRequest request) => $"{NameOf(request)} ({request.Uid[..8]})";

    protected override void EnableImpl()
    {
        HTTPMetrics.RequestEnqueued += StartRootSpan;
        HTTPMetrics.TransmissionStarted += StartTransmissionSpan;
        HTTPMetrics.TransmissionFinished += EndTransmissionSpan;
        HTTPMetrics.ProcessingResultStarted += StartProcessingResultSpan;
        HTTPMetrics.ProcessingResultFinished += EndProcessingResultSpan;
        HTTPMetrics.RequestCompleted += EndRootSpan;
    }

    protected override void DisableImpl()
    {
        HTTPMetrics.RequestEnqueued -= StartRootSpan;
        HTTPMetrics.TransmissionStarted -= StartTransmissionSpan;
        HTTPMetrics.TransmissionFinished -= EndTransmissionSpan;
        HTTPMetrics.ProcessingResultStarted -= StartProcessingResultSpan;
        HTTPMetrics.ProcessingResultFinished -= EndProcessingResultSpan;
        HTTPMetrics.RequestCompleted -= EndRootSpan;
        // Cleared after the handlers are off, so that none adds to them again; spans still open
        // are dropped without an end.
        _spans.Clear();
        _serverInfos.Clear();
    }

    /// <summary>
    /// Leaves out the query, so that one endpoint keeps one name: items?id=5 and items?id=6 both
    /// become items. The mask runs before the cut and so sees the whole path.
    /// </summary>
    static string NameOf(HttpRequest request) => SecretMask.Apply(request.RawPath ?? request.Path ?? "").Split('?')[0];

    void StartRootSpan(HttpResponse response)
    {
        var request = response.Request;
        var span = _tracer.CreateRootSpan(NameOf(request), SpanKind.Client);
        span.AddDataDogAttributes(RootOpName, NameOf(request), DataDogSpanType);
        span.AddAttribute("url.full", WithoutSession(request.URL));
        if (!_serverInfos.TryGetValue(request.ROOT_URL, out var server))
            _serverInfos.Add(request.ROOT_URL, server = ServerInfo.ExtractServerInfo(request.ROOT_URL));
        span.AddAttribute("server.address", server.Name);
        if (server.OptPort is { } port)
            span.AddAttribute("server.port", port);
        span.AddAttribute("http.request.method", request.MethodVerb);
        _spans[(HttpSpanType.Root, request.Uid)] = span;
    }

    void EndRootSpan(HttpResponse response)
    {
        // A request enqueued while this was disabled has no root and ends up here.
        if (!_spans.Remove((HttpSpanType.Root, response.Request.Uid), out var span))
        {
            Debug.LogError($"[RUM] Failed to end {RootOpName}: {Describe(response.Request)}");
            return;
        }

        span.AddAttribute("http.resend_count", response.Request.CurrentRetries);
        span.AddAttribute("http.response.status_code", response.ResponseCode);
        // Zero is left out, so a missing size attribute means that no bytes were counted.
        if (response.Metrics.UploadedBytes != 0)
            span.AddAttribute("zelk.request.uncompressed_size", (long)response.Metrics.UploadedBytes);
        if (response.Metrics.DownloadedBytes != 0)
            span.AddAttribute("zelk.response.uncompressed_size", (long)response.Metrics.DownloadedBytes);
        span.AddAttribute("zelk.response.compressed", response.Headers.ContainsKey("Content-Encoding"));
        span.AddAttribute("zelk.response.cached", response.IsCachedResponse);
        // The client's error decides the outcome, not the status code, which is only recorded.
        if (response.Error.IsError)
            span.EndWithError(response.Error.Code.ToString());
        else
            span.EndSuccessfully();
    }

    void StartTransmissionSpan(HttpResponse response) => StartChild(HttpSpanType.WaitTransmission, response.Request, TransmissionOpName, NameOf(response.Request));

    void EndTransmissionSpan(HttpResponse response)
    {
        if (_spans.Remove((HttpSpanType.WaitTransmission, response.Request.Uid), out var span))
            span.End();
    }

    void StartProcessingResultSpan(HttpResponse response)
    {
        // Published only when a child was made; without a root there is no context to share.
        if (StartChild(HttpSpanType.WaitCallback, response.Request, ProcessingResultOpName, ProcessingResultOpName) is { } context)
            RumSdkController.TracingContext.AddSharedNode(NodeOf(response.Request), context);
    }

    void EndProcessingResultSpan(HttpResponse response)
    {
        // A request that failed on its way has no reply to work on.
        if (!_spans.Remove((HttpSpanType.WaitCallback, response.Request.Uid), out var span))
            return;

        RumSdkController.TracingContext.RemoveSharedNode(NodeOf(response.Request));
        span.End();
    }

    SpanContext? StartChild(HttpSpanType type, HttpRequest request, string operation, string resource)
    {
        // A child takes its parent from the root's context, so one that comes without a root is
        // logged and not traced.
        if (!_spans.TryGetValue((HttpSpanType.Root, request.Uid), out var root))
        {
            Debug.LogError($"[RUM] Failed to get parent for {operation}: {Describe(request)}");
            return null;
        }

        var span = _tracer.CreateSpan(operation, SpanKind.Internal, root.Context);
        span.AddDataDogAttributes(operation, resource, DataDogSpanType);
        _spans[(type, request.Uid)] = span;
        return span.Context;
    }

    /// <summary>Some addresses name the player's sessions.</summary>
    static string WithoutSession(string url)
    {
        var account = Hub.Initialized ? Hub.App.AccountSystem.AccountInfo : null;
        foreach (var session in new[] { account?.MasterSessionId, account?.InstanceSessionId })
        {
            // Replace throws on an empty search text, and both ids are null while the Hub is not
            // initialised.
            if (!string.IsNullOrEmpty(session))
                url = url.Replace(session, "...");
        }

        return SecretMask.Apply(url);
    }
}
