namespace Vantro.Orvex.Ships;

/// <summary>A place on a ship that can be looked at.</summary>
public class ScanComponentRoot
{
    /// <summary>What a screen says of the part stands over this place.</summary>
    public required Transform ComponentUiHolder { get; init; }

    /// <summary>Null for a place that is seen with its neighbours.</summary>
    public ScanCamera? ComponentCamera { get; init; }
}
