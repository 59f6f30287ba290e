#nullable disable
using System.Collections.Generic;

namespace Vantro.Orvex.Combat;

/// <summary>The ships of a fleet that is to be shown. Each has one place in all lists.</summary>
public class ShipInstantiationData
{
    public List<long> HullIDs { get; set; }
    public List<long> ShipIDs { get; set; }
    public List<int> ShipHps { get; set; }
    public List<int> ShipMaxHps { get; set; }
    public List<int> ShipShields { get; set; }
}
