namespace Vantro.Orvex.WaveDefense;

/// <summary>What the HUD and the manager share about waves.</summary>
public class HUDWaveDefenseContext
{
    /// <summary>The player looks at a system where waves come.</summary>
    public bool IsWaveDefenseSystem { get; set; }
}
