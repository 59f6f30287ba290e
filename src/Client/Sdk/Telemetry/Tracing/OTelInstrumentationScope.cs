#nullable disable
namespace Vantro.Client.Telemetry;

/// <summary>Which part of the program traces.</summary>
public readonly record struct OTelInstrumentationScope(string Name, string OptVersion = null);
