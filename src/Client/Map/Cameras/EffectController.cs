#nullable enable
using System;
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.CameraController;

/// <summary>Effects over the whole picture, and materials that sections exchange.</summary>
public class EffectController(Camera? effectCamera) : IDisposable
{
    public Shader? OpaqueReplacementShader;
    public Shader? TransparentShader;
    public Material? DrydockMaterial;
    public Material? MinigamesBuildingMaterial;

    /// <summary>Draws the outline of a ship that is marked.</summary>
    public Material? ShipStencilMaterial;

    /// <summary>Takes a blurred picture of what the player sees now.</summary>
    [NotBuilt]
    public void BlurFrame(bool postProcessingEnabled)
    {
    }

    public void Dispose()
    {
    }
}
