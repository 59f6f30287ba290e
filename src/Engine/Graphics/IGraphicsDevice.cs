using System;

namespace Vantro.Engine;

/// <summary>What only a host that draws can do. All calls come from the main thread.</summary>
public interface IGraphicsDevice
{
    string Name { get; }

    /// <summary>How long the graphics card worked on a recent frame, in milliseconds; null where that can't be measured, or not yet.</summary>
    double? FrameTime { get; }

    /// <summary>Draws one camera now, beside the regular drawing.</summary>
    void Render(Camera camera);

    /// <summary>Draws several cameras into one picture, the later ones over the earlier, whatever their own targets are.</summary>
    void Render(ReadOnlySpan<Camera> cameras, RenderTexture target);

    /// <summary>Draws one of the camera's six directions into a face of a cube.</summary>
    void RenderFace(Camera camera, RenderTexture cube, int face, int level = 0);

    /// <summary>Copies through a material, or as it is. No target stands for the window.</summary>
    /// <param name="part">Of the target, in shares of its size; the rest stays as it was.</param>
    void Copy(Texture source, RenderTexture? target, Material? material = null, Rect? part = null);

    /// <summary>Paints one level of all faces of a cube. The material is told each in "_Face".</summary>
    void CopyFaces(Texture source, RenderTexture cube, int level, Material material);

    /// <summary>Sends a texture to the card now rather than when it is seen first, which may be together with many others.</summary>
    void Upload(Texture texture);

    /// <summary>Brings the target's pixels into the texture's bytes.</summary>
    void Read(RenderTexture source, Texture into);

    void MakeMips(RenderTexture texture);
}
