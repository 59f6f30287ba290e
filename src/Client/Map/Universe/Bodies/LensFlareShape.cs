namespace Vantro.Orvex.Universe;

/// <summary>The shader of the flares knows them by these numbers.</summary>
public enum LensFlareShape
{
    Glow,
    Ring,

    /// <summary>The opening of the lens, six-sided.</summary>
    Iris,
    Streak,
}
