using System.Linq;

namespace Vantro.Orvex.Starbase;

/// <summary>The pictures of a station, which grows with its docks.</summary>
public class StarbaseDefinition : AssetDefinition
{
    [Stored] AssetBundleResource[] _thumbnails = [];

    /// <summary>None for a station without docks, or with more than were ever painted.</summary>
    public AssetBundleResource? GetResourceForDrydockCount(int drydockCount) => _thumbnails.ElementAtOrDefault(drydockCount - 1);
}

public class StarbaseIndex : AssetIndex<StarbaseDefinition>;
