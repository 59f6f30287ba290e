namespace Vantro.OrvexServer.Models;

public partial class OfficerData
{
    /// <summary>An officer as JSON tells of him.</summary>
    public OfficerData(BridgeOfficer officer) : this() => (OfficerId, OfficerLevel, OfficerRank) = (officer.ID, officer.Level, officer.Rank);
}
