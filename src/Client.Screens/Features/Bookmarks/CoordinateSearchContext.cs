namespace Vantro.Orvex.Bookmarks;

/// <summary>What the fields of the search begin with.</summary>
public class CoordinateSearchContext
{
    public string DefaultXCoordinate { get; set; } = "0";
    public string DefaultYCoordinate { get; set; } = "0";
}
