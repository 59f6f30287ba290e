namespace Vantro.Orvex.Universe;

public enum LensFlareType
{
    Normal,

    /// <summary>Dust on the lens that lights up around the source.</summary>
    DirtyLens,
}
