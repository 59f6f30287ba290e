using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Utils;

/// <summary>
/// Paints the light of its lamps onto a small picture of a sphere, as the camera sees it, and gives that to the materials of actors. The
/// lamps themselves never light the scene.
/// </summary>
public partial class ActorShading : Behaviour
{
    const int Width = 16;
    const int MostLights = 10;

    /// <summary>Rigs in use, in the order of their turns.</summary>
    static readonly List<ActorShading> _activeActorShaders = new();

    [Stored] TextureWrap WrapMode = TextureWrap.Clamp;

    /// <summary>How strongly a lamp shines in highlights, by how far it faces the camera.</summary>
    [Stored] Curve specCurve = new(new CurveKey(0, 0), new CurveKey(1, 1));

    /// <summary>How far the picture reaches round the sphere.</summary>
    [Stored] float p2 = 1.41f;

    /// <summary>Paints highlights rather than shades.</summary>
    [Stored] bool Reflect;
    [Stored] Color ambient = Color.Black;

    /// <summary>The picture's name in the materials.</summary>
    [Stored] string targetTextureName = "_MatCap";
    [Stored(Optional = true)] RawImage? matcapPreview;

    /// <summary>The colours of the first lamp, from its shade to its light.</summary>
    [Stored] Gradient lightGradient = new(Color.Black, Color.White);
    [Stored] int LightMask = Layers.All;
    [Stored] bool DisableUpdate;

    /// <summary>Degrees; a smaller turn of the camera changes nothing.</summary>
    [Stored] float RotationAngleUpdateCutoff;

    /// <summary>Paints in one of so many frames.</summary>
    [Stored] int UpdateModulo = 2;
    [Stored(Optional = true)] Camera? _camera;

    readonly List<Material> _targetMaterials = new();
    Texture? _dynamicMatCap;
    Light[]? _lights;
    bool _hasRenderedOnce;
    int _textureNameHash;
    Quaternion _prevRotation = Quaternion.Identity;

    /// <summary>Serves a rig that stands elsewhere than the main camera. Whoever switches lamps about has to call it before.</summary>
    public void Prepare(Camera camera)
    {
        _camera = camera;
        _lights ??= TakeLights();
    }

    public Texture? GetTexture() => _dynamicMatCap;

    public IReadOnlyList<Material> GetConnectedMaterials() => _targetMaterials;

    public void AddMaterial(Material material)
    {
        if (_targetMaterials.Contains(material))
            return;

        _targetMaterials.Add(material);
        if (_targetMaterials.Count > 1)
        {
            ApplyTo(material);
            return;
        }

        _activeActorShaders.Add(this);
        GenerateMatCap();
    }

    public void RemoveMaterial(Material material)
    {
        if (!_targetMaterials.Remove(material) || _targetMaterials.Count > 0)
            return;

        _hasRenderedOnce = false;
        _activeActorShaders.Remove(this);
    }

    protected override void OnCreated()
    {
        DisableUpdate = QualityManager.Instance.QualitySetting == QualityManagerSetting.LD;
        _textureNameHash = NameHash.Of(targetTextureName);
    }

    protected override void OnUpdate()
    {
        if (_targetMaterials.Count > 0 && (!_hasRenderedOnce || IsMyTurn() && HasCameraTurned()))
            GenerateMatCap();
    }

    protected override void OnDestroyed()
    {
        _activeActorShaders.Remove(this);
        Destroy(_dynamicMatCap);
    }

    bool IsMyTurn() => !DisableUpdate && _activeActorShaders.IndexOf(this) % UpdateModulo == Clock.Frame % UpdateModulo;

    bool HasCameraTurned()
    {
        if (_camera == null)
            return true;

        var rotation = _camera.Transform.Rotation;
        var angle = 2 * float.RadiansToDegrees(MathF.Acos(Math.Min(Math.Abs(Quaternion.Dot(rotation, _prevRotation)), 1)));
        if (angle < RotationAngleUpdateCutoff || rotation == _prevRotation)
            return false;

        _prevRotation = rotation;
        return true;
    }

    void GenerateMatCap()
    {
        if (_camera == null)
            _camera = Camera.Main;
        if (_camera == null)
            return;

        if (_dynamicMatCap == null)
            _dynamicMatCap = new Texture(Width, Width);
        _dynamicMatCap.Wrap = WrapMode;
        Paint(_dynamicMatCap, _camera.Transform);
        _hasRenderedOnce = true;
        _targetMaterials.ForEach(ApplyTo);
        if (matcapPreview != null)
            matcapPreview.Texture = _dynamicMatCap;
    }

    void ApplyTo(Material material)
    {
        if (material != null)
            material.Values.SetTexture(_textureNameHash, _dynamicMatCap);
    }

    /// <summary>The lamps below this object, which are switched off for good.</summary>
    Light[] TakeLights()
    {
        var all = SceneObject.GetComponentsInChildren<Light>(includeInactive: true);
        var usable = all.Where(light => light.Kind == LightKind.Directional && light.CullingMask == LightMask && light.Enabled).Take(MostLights).ToArray();
        all.ForEach(static light => light.SceneObject.SetActive(false));
        return usable;
    }
}
