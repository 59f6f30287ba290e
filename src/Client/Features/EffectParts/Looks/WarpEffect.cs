/*
 * Makes the hull meshes flicker with a smoothed random brightness. On enabling it looks for a
 * frame provider in use above it and swaps that one's camera effects for its own. Failing that, it
 * looks for a stage and feeds it an offset from the same effects each frame. Disabling undoes
 * whichever was chosen.
 */
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Effects;

/// <summary>A ship in warp flickers, and whoever films it can't hold the camera still. On a stage, whose camera stands still, the ship trembles instead.</summary>
public class WarpEffect : FetchMeshesAndExecute
{
    const string ShipShader = "hull";

    static readonly int Brightness = NameHash.Of("_Brightness");
    static readonly int Blink = NameHash.Of("_Blink");

    /// <summary>How quickly the light follows chance, from 0 to 1.</summary>
    [Stored] float _smoothness = 0.2f;
    [Stored] Effect?[] _warpCameraEffects = [];

    float _brightness;
    FrameProvider? _currentFrameProvider;
    /// <summary>
    /// The provider's own array, held so that it can be put back on disabling.
    /// </summary>
    Effect?[] _cameraEffectBackup = [];
    ShipStage? _stage;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _brightness = SharedDice.Value;
        if (GetComponentInParent<FrameProvider>() is not { FrameProviderInUse: true } filming)
        {
            _stage = GetComponentInParent<ShipStage>();
            return;
        }

        (_currentFrameProvider, _cameraEffectBackup) = (filming, filming.CameraEffects);
        filming.CameraEffects = _warpCameraEffects;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Must come before the list is cleared, or the meshes would keep their last flicker.
        Light(1);
        _meshFilters.Clear();
        if (_currentFrameProvider != null)
            _currentFrameProvider.CameraEffects = _cameraEffectBackup;
        _currentFrameProvider = null;
        if (_stage != null)
            _stage.Tremble = Vector3.Zero;
        _stage = null;
    }

    /// <summary>
    /// A mesh stays if at least one of its materials uses the hull shader.
    /// </summary>
    protected override void PostProcessMeshes() =>
        _meshFilters.RemoveAll(static mesh => !mesh.SharedMaterials.Any(static material => material != null && material.Shader.Name == ShipShader));

    protected override void OnUpdate()
    {
        // From 0.5 with a draw of 1 and smoothness 0.2 it moves to 0.6; the hull then gets 0.4 and
        // this object's own renderer 0.6.
        _brightness = float.Lerp(_brightness, SharedDice.Value, _smoothness);
        Light(1 - _brightness);
        GetComponent<Renderer>()?.Values.SetFloat(Blink, _brightness);
        if (_stage != null)
            _stage.Tremble = NextTremble();
    }

    Vector3 NextTremble()
    {
        var frame = new EditableCameraFrame();
        // All effects work on one fresh frame in turn, empty entries are skipped, and only the
        // resulting position is used.
        foreach (var effect in _warpCameraEffects)
            effect.OrNull()?.UpdateFrame(null, ref frame);
        return frame.Position;
    }

    void Light(float share)
    {
        foreach (var mesh in _meshFilters)
        {
            if (mesh != null)
                mesh.Values.SetFloat(Brightness, share);
        }
    }
}
