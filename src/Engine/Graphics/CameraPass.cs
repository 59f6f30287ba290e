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

    public bool Enabled { get; set; } = true;
}
