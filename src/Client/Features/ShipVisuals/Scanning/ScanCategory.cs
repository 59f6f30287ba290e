using System.Collections.Generic;

namespace Vantro.Orvex.Ships;

/// <summary>Where a ship has its parts of one kind.</summary>
public class ScanCategory : ScanComponentRoot
{
    public required ComponentCategory Category { get; init; }
    public List<ScanComponent> Children { get; } = [];
}
