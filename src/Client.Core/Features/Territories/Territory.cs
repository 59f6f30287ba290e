namespace Vantro.OrvexServer.Models;

public partial class Territory
{
    const int OverlayIdKey = 1;
    const int ArtIdKey = 2;

    /// <summary>The territory's shape on the map; -1 and an error when the server doesn't say.</summary>
    public long OverlayId => Read(OverlayIdKey, nameof(OverlayId));

    /// <summary>The territory's emblem.</summary>
    /// <inheritdoc cref="OverlayId"/>
    public long ArtId => Read(ArtIdKey, nameof(ArtId));

    long Read(int key, string name)
    {
        if (Metadata.TryGetValue(key, out var value))
            return value;

        Debug.LogErrorFormat("{0}::{1} - No ArtId specified in Metadata for territory {2}", typeof(Territory).FullName, name, TerritoryId);
        return -1;
    }
}
