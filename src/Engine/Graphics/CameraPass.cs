namespace Vantro.Engine;

/// <summary>
/// A full-screen pass of a camera. The shader finds the picture so far, or the pass's own source, as its main texture.
/// </summary>
public sealed class CameraPass(CameraStage stage, Material material)
{
    public CameraStage Stage { get; } = stage;

    public Material Material { get; set; } = material;

    /// <summary>Drawn over the camera's own picture, as the shader blends.</summary>
    public Texture? Source { get; set; }

    /// <summary>Receives the result in place of the camera's target.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>
    /// Layers that the camera draws into the source first, and not into its picture. The source is a target of any size, with depth; what is solid in
    /// the picture hides them there too. Only for the stage after all.
    /// </summary>
    public int Layers { get; set; }

    public bool Enabled { get; set; } = true;
}
