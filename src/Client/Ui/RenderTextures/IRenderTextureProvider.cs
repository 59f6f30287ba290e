using System;

namespace Vantro.Client.UI;

/// <summary>Renders something into a texture that a widget shows.</summary>
public interface IRenderTextureProvider
{
    /// <param name="renderTextureCreatedCallback">Gets nothing when it failed.</param>
    void CreateRenderTexture(object context, Action<Texture?> renderTextureCreatedCallback);

    void ReleaseResources();
}
