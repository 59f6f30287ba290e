namespace Vantro.Client.Telemetry;

/// <summary>Lets one part of the program leave a span under a name for another to put its own below.</summary>
public readonly record struct TraceNodeId(TraceNodeType Type, int Id);
