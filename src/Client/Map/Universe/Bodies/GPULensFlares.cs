#nullable enable
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Orvex.Universe;

/// <summary>The light that a bright thing leaves in the lens.</summary>
[NotBuilt]
public class GPULensFlares : Behaviour
{
    public Camera? SceneCamera => null;

    /// <summary>From 0 for a source in full view to 1 for a hidden one.</summary>
    public float OcclusionFactor => 0;

    public void ForceCamera(Camera? camera)
    {
    }
}
