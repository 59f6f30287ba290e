namespace Vantro.Engine;

public enum BlendMode
{
    Opaque,
    Alpha,
    Premultiplied,
    Additive,
    Multiply,

    /// <summary>Leaves the colour as it is and adds to the alpha.</summary>
    Count,
}
