namespace Vantro.OrvexServer.Models;

public partial class HullSpec
{
    /// <summary>Attached whenever the hull is looked up.</summary>
    public ShipTierSpec ShipTierSpec { get; internal set; }
}
