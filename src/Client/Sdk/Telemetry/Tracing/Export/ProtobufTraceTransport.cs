/*
 * Batches spans into one OTLP tree and posts it as protobuf. Enqueue merges a span into the shared
 * tree _traces; Update, fed with elapsed time, serialises the tree, hands it to the
 * RequestDispatcher and returns the messages to the pool, and a full cache does the same from
 * within Enqueue. Until SetNetworkConfig is called nothing is sent and spans only gather up to the
 * cache limit. Results come back through HandleTransportResult, which weighs failures against
 * successes and raises an event once the config's limit is passed.
 */
using System;
using System.Linq;
using Google.Protobuf;
using Vantro.Client.Telemetry.Otlp;
using Resource = Vantro.Client.Telemetry.Otlp.Resource;

namespace Vantro.Client.Telemetry;

/// <summary>Gathers spans and posts them every few seconds, once it knows where.</summary>
public class ProtobufTraceTransport : IDisposable
{
    const int MaxCachedSpans = 128;
    const float SendingPeriod = 5;
    const string TracesPath = "v1/traces";

    readonly ProtobufTraceTreePool _pool;
    readonly RequestDispatcher _dispatcher;
    readonly TracesData _traces = new();
    int _spanCount;
    TraceTransportNetworkConfig? _netCfg;
    float _sendTimeAccumulator;
    int _transportErrorCounter;

    public ProtobufTraceTransport(ProtobufTraceTreePool pool, IHttpClient httpClient)
    {
        _pool = pool;
        _dispatcher = new RequestDispatcher(httpClient);
        _dispatcher.OnRequestComplete += HandleTransportResult;
    }

    public event Action? OnTransportErrorsThresholdReached;

    /// <summary>Where the spans go from now on; the next frame sends what there is.</summary>
    public void SetNetworkConfig(TraceTransportNetworkConfig config) => (_netCfg, _transportErrorCounter, _sendTimeAccumulator) = (config, 0, SendingPeriod);

    /// <summary>The three messages are the transport's from now on.</summary>
    public void Enqueue(Resource resource, InstrumentationScope scope, Span span)
    {
        // Checked before the span is added, so a batch holds at most 128 spans; the 129th starts a
        // new batch or, with no config yet, is given back and lost.
        if (_spanCount >= MaxCachedSpans)
        {
            if (_netCfg is not { } config)
            {
                Debug.LogError($"[RUM] Cache size is too big. Span `{span.Name}` have been discarded");
                _pool.TakeBackResource(resource);
                _pool.TakeBackScope(scope);
                _pool.TakeBackSpan(span);
                return;
            }

            DispatchTraces(config);
            _sendTimeAccumulator = 0;
        }

        ScopeSpansOf(ResourceSpansOf(resource), scope).Spans.Add(span);
        _spanCount++;
    }

    public void Update(float dt)
    {
        if (_netCfg is not { } config)
            return;

        _sendTimeAccumulator += dt;
        if (_sendTimeAccumulator >= SendingPeriod)
        {
            _sendTimeAccumulator = 0;
            if (_spanCount > 0)
                DispatchTraces(config);
        }

        _dispatcher.Tick(dt);
    }

    public void Dispose()
    {
        _dispatcher.Clear();
        _dispatcher.OnRequestComplete -= HandleTransportResult;
        // Spans not yet sent are dropped here and their messages go back to the pool; nothing is
        // flushed.
        ClearTraces();
    }

    ResourceSpans ResourceSpansOf(Resource resource)
    {
        // Messages compare by content, so spans of equal resources share one entry and the
        // duplicate goes back to the pool. Attributes in another order make another resource.
        var known = _traces.ResourceSpans.FirstOrDefault(spans => spans.Resource.Equals(resource));
        if (known != null)
        {
            _pool.TakeBackResource(resource);
            return known;
        }

        var added = _pool.GetResourceSpans();
        added.Resource = resource;
        _traces.ResourceSpans.Add(added);
        return added;
    }

    ScopeSpans ScopeSpansOf(ResourceSpans ofResource, InstrumentationScope scope)
    {
        var known = ofResource.ScopeSpans.FirstOrDefault(spans => spans.Scope.Equals(scope));
        if (known != null)
        {
            _pool.TakeBackScope(scope);
            return known;
        }

        var added = _pool.GetScopeSpans();
        added.Scope = scope;
        ofResource.ScopeSpans.Add(added);
        return added;
    }

    void DispatchTraces(TraceTransportNetworkConfig config)
    {
        var request = new PostRequest(config.CollectorUrl, TracesPath, null, SyncLevel.None) { IgnoreCallbackOrdering = true };
        request.Headers["Content-Type"] = "application/x-protobuf";
        request.Headers["Authorization"] = config.HttpAuthHeaderValue;
        request.ShouldCompress = config.Compression;
        // The bytes must be made before ClearTraces, which empties the same messages for reuse; a
        // retry posts these bytes, not the tree.
        request.RawBody = _traces.ToByteArray();
        _dispatcher.Dispatch(request);
        ClearTraces();
    }

    void ClearTraces()
    {
        _pool.TakeBackAllResourceSpans(_traces.ResourceSpans);
        _spanCount = 0;
    }

    void HandleTransportResult(bool success)
    {
        // Failures less successes, never below zero. With MaxErrors 100 a counter of 100 is still
        // borne and 101 raises the event. Refused attempts count one by one, so a retried batch
        // can add several.
        _transportErrorCounter = Math.Max(_transportErrorCounter + (success ? -1 : 1), 0);
        if (_netCfg is not { } config || _transportErrorCounter <= config.MaxErrors)
            return;

        Debug.LogError($"[RUM] Transport errors threshold reached ({config.MaxErrors})!");
        // Comes last, because the listener in RumSdkController disposes this transport during the
        // call.
        OnTransportErrorsThresholdReached?.Raise();
    }
}
