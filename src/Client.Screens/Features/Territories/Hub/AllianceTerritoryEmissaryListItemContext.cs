namespace Vantro.Orvex.Alliances.TerritoryCapture;

/// <summary>A place for an emissary: one that sits in a territory, or a free one.</summary>
/// <param name="indexPosition">Of one that isn't free.</param>
/// <param name="assignedTerritoryId">0 for a free one.</param>
public class AllianceTerritoryEmissaryListItemContext(int indexPosition, bool isAssigned, long assignedTerritoryId)
{
    public int IndexPosition => indexPosition;
    public bool IsAssigned => isAssigned;
    public long AssignedTerritoryId => assignedTerritoryId;

    /// <summary>The list goes away, and the pictures with it.</summary>
    public bool ReleaseBGResourceOnClear { get; set; }
    public TerritoryCaptureServiceListData? TerritoryCaptureServiceListData { get; set; }
}
