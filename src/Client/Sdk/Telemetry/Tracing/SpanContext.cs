namespace Vantro.Client.Telemetry;

/// <summary>A span as those below it name it.</summary>
public readonly record struct SpanContext(TraceId TraceId, SpanId SpanId);
