/*
 * Swaps a camera's culling mask on construction and restores the earlier one on Dispose, so nested
 * scopes on one camera must end in reverse order.
 */
using System;

namespace Vantro.Client.Core.Systems;

/// <summary>Lets a camera see only some layers for a while.</summary>
public readonly struct CameraLayerScope : IDisposable
{
    readonly Camera _camera;
    readonly int _mask;

    public CameraLayerScope(Camera camera, int enabledLayerMask)
    {
        (_camera, _mask) = (camera, camera.CullingMask);
        camera.CullingMask = enabledLayerMask;
    }

    public CameraLayerScope(Camera camera, string[] layers) : this(camera, Layers.Mask(layers))
    {
    }

    public void Dispose() => _camera.CullingMask = _mask;
}
