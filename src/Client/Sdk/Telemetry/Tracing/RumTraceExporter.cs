/*
 * Passes each span call on to whichever exporter is current, so tracers keep one reference while
 * its target is swapped. A span that starts before a swap is ended at the new target, which
 * ignores ids it doesn't know.
 */
namespace Vantro.Client.Telemetry;

/// <summary>Lets tracing be turned on and off under tracers that are in use.</summary>
public class RumTraceExporter(TraceExporter exporter) : TraceExporter
{
    TraceExporter _exporter = exporter;

    public void ReplaceExporter(TraceExporter exporter) => _exporter = exporter;

    public override void StartSpan(in OTelResource resource, in OTelInstrumentationScope scope, in SpanStartData startData) =>
        _exporter.StartSpan(resource, scope, startData);

    public override void AddSpanAttribute(SpanId spanId, in OTelAttribute attribute) => _exporter.AddSpanAttribute(spanId, attribute);

    public override void EndSpan(SpanId spanId, ulong endTimestamp, in SpanStatus status) => _exporter.EndSpan(spanId, endTimestamp, status);
}
