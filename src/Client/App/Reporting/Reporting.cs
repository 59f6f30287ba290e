namespace Vantro.Client.Core;

/// <summary>What the client counts and measures of itself.</summary>
public class Reporting
{
    public PerformanceStats PerformanceStats { get; set; } = new();
    public FrameTimingStats FrameTimings { get; set; } = new();
    public LoggingStats LoggingStats { get; set; } = new();
    public NetworkingStats NetworkingStats { get; set; } = new();
    public HardwareStats HardwareStats { get; set; } = new();
    public TextureStats TextureStats { get; set; } = new();
}
