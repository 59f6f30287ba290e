using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>What a <see cref="RenderTextureWidget"/> shows.</summary>
public abstract class RenderTextureContext
{
    /// <summary>Pixels. Zero for as many as the picture covers on the screen, now and after its window has another size.</summary>
    public Vector2 Resolution { get; set; }

    /// <summary>The thing makes an entrance.</summary>
    public bool InitialTransitionEnabled { get; set; }

    /// <summary>The look of the model; -1 for none.</summary>
    public abstract long ArtID { get; }
}
