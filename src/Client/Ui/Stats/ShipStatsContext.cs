namespace Vantro.Client.UI;

/// <summary>A ship as it is, as it would be, and as it can become.</summary>
public class ShipStatsContext
{
    public MutableShip? CurrentMutableShip { get; set; }
    public ShipStats? BaseStats { get; set; }
    public ShipStats? ProposedStats { get; set; }
    public ShipStats? MaxStats { get; set; }
}
