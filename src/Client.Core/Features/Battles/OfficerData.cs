namespace Vantro.OrvexServer.Models;

public partial class OfficerData
{
    /// <summary>Reads an officer from JSON.</summary>
    public OfficerData(BridgeOfficer officer) : this() => (OfficerId, OfficerLevel, OfficerRank) = (officer.ID, officer.Level, officer.Rank);
}
