/*
 * Keys a station's picture by its number of drydocks and its shield, so stations alike in both are
 * equal whoever owns them; ArtID is the same for all.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>Any player's station.</summary>
public class StarbaseRenderTextureContext : RenderTextureContext, IEquatable<StarbaseRenderTextureContext>
{
    public int NumberOfDrydocks { get; init; }
    public bool IsShielded { get; init; }

    public override long ArtID => -1;

    public bool Equals(StarbaseRenderTextureContext? other) => other != null && (other.NumberOfDrydocks, other.IsShielded) == (NumberOfDrydocks, IsShielded);
    public override bool Equals(object? obj) => Equals(obj as StarbaseRenderTextureContext);
    /// <summary>
    /// Equal ones hash alike, as they must; those that differ only in the shield share a hash, and
    /// Equals tells them apart.
    /// </summary>
    public override int GetHashCode() => NumberOfDrydocks;
}
