namespace Vantro.OrvexServer.Models;

public partial class OfficerParamsJson
{
    /// <summary>An officer that the player had already comes with what changed.</summary>
    public bool IsNewOfficer => OfficerDiff == null && ResourcesDiff == null;
}
