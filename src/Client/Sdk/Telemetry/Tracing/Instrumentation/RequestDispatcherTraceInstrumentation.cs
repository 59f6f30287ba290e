/*
 * Measures the parsing of each reply as a span. OnParsingStarted looks up the context that
 * HttpClientTraceInstrumentation published for the same request and opens a child span there;
 * OnParsingFinished takes the span out of _spans by the request's Uid and ends it with the
 * outcome. The order of events matters: the parent is published when the request's result
 * processing starts and withdrawn when it finishes.
 */
using System.Collections.Generic;

namespace Vantro.Client.Telemetry;

/// <summary>How long the reading of each reply takes, below the request's own span.</summary>
public class RequestDispatcherTraceInstrumentation : TraceInstrumentation
{
    const string OperationName = "request_dispatcher.parsing";
    const string DataDogSpanType = "parsing";

    readonly Tracer _tracer = RumSdkController.TracerProvider.CreateTracer(new OTelInstrumentationScope("request_dispatcher"));
    readonly Dictionary<string, SpanAccessor> _spans = new(5);

    protected override void EnableImpl()
    {
        RequestDispatcherMetrics.OnParsingStarted += OnParsingStarted;
        RequestDispatcherMetrics.OnParsingFinished += OnParsingFinished;
    }

    protected override void DisableImpl()
    {
        RequestDispatcherMetrics.OnParsingStarted -= OnParsingStarted;
        RequestDispatcherMetrics.OnParsingFinished -= OnParsingFinished;
        _spans.Clear();
    }

    void OnParsingStarted(HttpResponse response)
    {
        SpanAccessor span;
        if (RumSdkController.TracingContext.TryGetSharedNode(HttpClientTraceInstrumentation.NodeOf(response.Request), out var parent))
            span = _tracer.CreateSpan(OperationName, SpanKind.Internal, parent);
        else
        {
            Debug.LogError($"[RUM] Failed to get parent for {OperationName}: {HttpClientTraceInstrumentation.Describe(response.Request)}");
            // Without a parent the time is still recorded, as a trace of its own.
            span = _tracer.CreateRootSpan(OperationName, SpanKind.Internal);
        }

        span.AddDataDogAttributes(OperationName, OperationName, DataDogSpanType);
        _spans[response.Request.Uid] = span;
    }

    void OnParsingFinished(HttpResponse response, GSError? error)
    {
        // Parsing that began before Enable has no span to end.
        if (!_spans.Remove(response.Request.Uid, out var span))
            return;

        if (error == null)
        {
            span.EndSuccessfully();
            return;
        }

        // The category is optional, while code and message go out with every error.
        if (error.Category != null)
            span.AddAttribute("zelk.gserror.category", error.Category);
        span.AddAttribute("zelk.gserror.code", error.Code);
        span.EndWithError(error.Message);
    }
}
