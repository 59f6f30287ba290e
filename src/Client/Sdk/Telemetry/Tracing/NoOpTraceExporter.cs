/*
 * Takes the calls while tracing is off: RumSdkController puts it behind its exporter wrapper, so
 * tracers can go on calling as before.
 */
namespace Vantro.Client.Telemetry;

/// <summary>Forgets every span at once.</summary>
public class NoOpTraceExporter : TraceExporter
{
    public override void StartSpan(in OTelResource resource, in OTelInstrumentationScope scope, in SpanStartData startData)
    {
    }

    public override void AddSpanAttribute(SpanId spanId, in OTelAttribute attribute)
    {
    }

    public override void EndSpan(SpanId spanId, ulong endTimestamp, in SpanStatus status)
    {
    }
}
