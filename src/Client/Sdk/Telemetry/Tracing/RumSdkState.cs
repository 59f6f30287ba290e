namespace Vantro.Client.Telemetry;

public enum RumSdkState
{
    /// <summary>Spans are forgotten.</summary>
    Disabled,

    /// <summary>Spans are kept until it is known where they go.</summary>
    EnabledWaitingTransport,

    Enabled
}
