using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>The ships of a fleet that is to be shown. Each has one place in all lists.</summary>
public class ShipInstantiationData
{
    public required List<long> HullIDs { get; set; }
    public required List<long> ShipIDs { get; set; }
    public required List<int> ShipHps { get; set; }
    public required List<int> ShipMaxHps { get; set; }
    public required List<int> ShipShields { get; set; }
}
