namespace Orvex.LocalServer.WaveDefense;

/// <summary>A fleet that defends, or did until it was destroyed.</summary>
internal sealed record Defender(string Player, long Fleet);
