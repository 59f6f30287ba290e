namespace Vantro.Client.Telemetry;

/// <summary>Decides what becomes of the spans. It ignores those that it doesn't know.</summary>
public abstract class TraceExporter
{
    public abstract void StartSpan(in OTelResource resource, in OTelInstrumentationScope scope, in SpanStartData startData);
    public abstract void AddSpanAttribute(SpanId spanId, in OTelAttribute attribute);
    public abstract void EndSpan(SpanId spanId, ulong endTimestamp, in SpanStatus status);
}
