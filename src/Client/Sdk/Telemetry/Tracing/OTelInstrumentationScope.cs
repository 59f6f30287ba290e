namespace Vantro.Client.Telemetry;

/// <summary>The part of the program that traces.</summary>
public readonly record struct OTelInstrumentationScope(string Name, string? OptVersion = null);
