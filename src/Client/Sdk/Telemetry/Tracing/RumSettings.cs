namespace Vantro.Client.Telemetry;

/// <summary>Where traces go, and from what share of all sessions. The empty value isn't known yet.</summary>
public readonly record struct RumSettings(TraceTransportNetworkConfig NetworkConfig, float EnabledProbability)
{
    /// <summary>Draws whether this session takes part.</summary>
    public bool CheckEnabledProbability() => EnabledProbability > 0 && Chance.Source.NextSingle() <= EnabledProbability;
}
