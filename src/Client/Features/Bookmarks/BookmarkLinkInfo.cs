namespace Vantro.Orvex.Bookmarks;

/// <summary>The parts of a link as they stand in a text; null for those that it doesn't have.</summary>
public struct BookmarkLinkInfo
{
    public bool IsTerritory;
    public string? SystemId;
    public string? XCoord;
    public string? YCoord;
    public string? PoiId;
    public string? TerritoryId;

    /// <summary>The text of the link, from bracket to bracket.</summary>
    public string RawText;
    public string? Name;
}
