namespace Vantro.OrvexServer.Models;

/// <summary>A buff of something that can be upgraded.</summary>
public class BuffUpgradeData(BuffData buffData, MilitaryMightUpgradeData? militaryMightUpgradeData, bool isMaxed)
{
    public BuffData BuffData => buffData;
    public MilitaryMightUpgradeData? MilitaryMightUpgradeData => militaryMightUpgradeData;
    public bool IsMaxed => isMaxed;

    /// <summary>The rank to show; -1 for the present one.</summary>
    public int VisualRank { get; set; } = -1;
}
