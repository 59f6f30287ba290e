using System.Linq;
using Vantro.Client.CameraController;
using Vantro.Client.VFX;
using Vantro.Engine;

namespace Vantro.Client.Effects;

/// <summary>A ship in warp flickers, and whoever films it can't hold the camera still.</summary>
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
    Effect?[] _cameraEffectBackup = [];

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _brightness = SharedDice.Value;
        if (GetComponentInParent<FrameProvider>() is not { FrameProviderInUse: true } filming)
            return;

        (_currentFrameProvider, _cameraEffectBackup) = (filming, filming.CameraEffects);
        filming.CameraEffects = _warpCameraEffects;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Light(1);
        _meshFilters.Clear();
        if (_currentFrameProvider != null)
            _currentFrameProvider.CameraEffects = _cameraEffectBackup;
        _currentFrameProvider = null;
    }

    protected override void PostProcessMeshes() =>
        _meshFilters.RemoveAll(static mesh => !mesh.SharedMaterials.Any(static material => material != null && material.Shader.Name == ShipShader));

    protected override void OnUpdate()
    {
        _brightness = float.Lerp(_brightness, SharedDice.Value, _smoothness);
        Light(1 - _brightness);
        GetComponent<Renderer>()?.Values.SetFloat(Blink, _brightness);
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
