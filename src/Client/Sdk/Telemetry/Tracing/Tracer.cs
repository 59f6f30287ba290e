using System;

namespace Vantro.Client.Telemetry;

/// <summary>Starts the spans of one part of the program.</summary>
public class Tracer(OTelResource resource, TraceExporter exporter, OTelInstrumentationScope scope, Random generator)
{
    /// <summary>The first span of a new trace.</summary>
    public SpanAccessor CreateRootSpan(string name, SpanKind kind) => CreateSpan(name, kind, new SpanContext(TraceId.CreateRandom(generator), SpanId.Zero));

    public SpanAccessor CreateSpan(string name, SpanKind kind, SpanContext parentCtx)
    {
        var startData = new SpanStartData(name, SpanId.CreateRandom(generator), kind, parentCtx);
        exporter.StartSpan(resource, scope, startData);
        return new SpanAccessor(exporter, new SpanContext(parentCtx.TraceId, startData.SpanId));
    }
}
