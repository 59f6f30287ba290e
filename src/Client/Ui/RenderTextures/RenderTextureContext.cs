using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>A thing of the scene that is drawn into a picture on a screen. Equal ones need no new picture.</summary>
public abstract class RenderTextureContext
{
    /// <summary>In pixels.</summary>
    public Vector2 Resolution { get; set; }

    /// <summary>The thing makes an entrance.</summary>
    public bool InitialTransitionEnabled { get; set; }

    /// <summary>Of the model; -1 for none.</summary>
    public abstract long ArtID { get; }
}
