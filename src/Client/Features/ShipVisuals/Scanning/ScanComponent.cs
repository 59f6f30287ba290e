namespace Vantro.Orvex.Ships;

/// <summary>The place of a single part.</summary>
public class ScanComponent : ScanComponentRoot
{
    public required ComponentType Type { get; init; }
    public required ComponentSubType WeaponSubType { get; init; }
}
