namespace Vantro.Client.Telemetry;

/// <summary>Under which one part of the program leaves a span for another to put its own below.</summary>
public readonly record struct TraceNodeId(TraceNodeType Type, int Id);
