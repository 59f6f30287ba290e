namespace Vantro.Client.Telemetry;

/// <summary>A span that begins now.</summary>
public readonly struct SpanStartData(string name, SpanId spanId, SpanKind kind, SpanContext parent)
{
    public string Name => name;
    public TraceId TraceId => parent.TraceId;

    /// <summary>Zero for the first span of a trace.</summary>
    public SpanId ParentSpanId => parent.SpanId;
    public SpanId SpanId => spanId;
    public SpanKind Kind => kind;
    public ulong StartTimestampUnixNano { get; } = UnixTimestamp.NanoSeconds();
}
