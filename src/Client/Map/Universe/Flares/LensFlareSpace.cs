namespace Vantro.Orvex.Universe;

/// <summary>Where the elements of a flare lie, and in what their sizes are given.</summary>
public enum LensFlareSpace
{
    /// <summary>Lies in the lens, and is measured in halves of the picture's height.</summary>
    Screen,

    /// <summary>Flares lie at the source, so that they shrink with it; in its own units.</summary>
    World,
}
