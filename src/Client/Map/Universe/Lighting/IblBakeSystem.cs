using System;
using System.Collections;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Core.Systems;

/// <summary>Takes the light of the sky around a camera, as cubes for the surfaces that mirror it. The colour of dark sides is each place's own.</summary>
public class IblBakeSystem : RuntimeSystem
{
    const int SpecularSize = 128;
    static readonly int SkyIntensityId = NameHash.Of("_SkyIntensity");

    /// <summary>Way and upper side of a cube's faces, in their order.</summary>
    static readonly (Vector3 Way, Vector3 Up)[] Faces =
    [
        (Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitX, Vector3.UnitY), (Vector3.UnitY, -Vector3.UnitZ),
        (-Vector3.UnitY, Vector3.UnitZ), (Vector3.UnitZ, Vector3.UnitY), (-Vector3.UnitZ, Vector3.UnitY)
    ];

    [Stored(Optional = true)] public SkyCameraSettings? DefaultSettings;

    /// <summary>Raised before and after each bake.</summary>
    public event Action? OnBakeIBLStart;
    public event Action? OnBakeIBLEnd;

    public RenderTexture? AmbientCube { get; private set; }
    public RenderTexture? SpecularCube { get; private set; }

    static int IBLSize => GameSettingsManager.Instance.GetSetting<IBLTextureSizeUserSetting>().Get();

    /// <summary>
    /// Looks around from where the camera is, one look a step, since each draws the sky once. The camera is its own again after each.
    /// Without anything to draw on only the events come.
    /// </summary>
    /// <param name="layers">All that the camera sees meanwhile.</param>
    public IEnumerator Bake(Camera camera, string[] layers, SkyCameraSettings? settings)
    {
        if (settings == null)
            settings = DefaultSettings == null ? SettingsAsset.Create<SkyCameraSettings>() : DefaultSettings;

        OnBakeIBLStart?.Raise();
        if (GraphicsDevice.Current is { } device)
        {
            AmbientCube = Fit(AmbientCube, IBLSize, "SkyAmbientCube(Generated)");
            SpecularCube = Fit(SpecularCube, SpecularSize, "SkySpecularCube(Generated)");
            for (var face = 0; face < Faces.Length && camera != null && AmbientCube != null; face++)
            {
                SetFlaresState(false);
                using (new CameraLayerScope(camera, layers))
                using (new LookAround(camera))
                    Draw(device, camera, AmbientCube, face);

                SetFlaresState(true);
                yield return null;
            }

            if (AmbientCube != null)
            {
                device.MakeMips(AmbientCube);
                CubemapUtils.ConvoluteCubemap(AmbientCube, SpecularCube!);
            }

            Shader.Globals.SetFloat(SkyIntensityId, settings.AmbientIntensity);
        }

        OnBakeIBLEnd?.Raise();
    }

    protected override void OnDisabled()
    {
        DestroyNow(AmbientCube);
        DestroyNow(SpecularCube);
    }

    static RenderTexture Fit(RenderTexture? cube, int size, string name)
    {
        if (cube != null && cube.Width == size)
            return cube;

        DestroyNow(cube);
        return new RenderTexture(size, size, format: TextureFormat.RGBAHalf, mips: true, cube: true) { Name = name, Filter = TextureFilter.Trilinear };
    }

    static void Draw(IGraphicsDevice device, Camera camera, RenderTexture cube, int face)
    {
        Turn(camera, face);
        // Faces of a cube are stored upside down.
        camera.Projection = camera.Projection with { M22 = -camera.Projection.M22 };
        device.RenderFace(camera, cube, face);
    }

    static void Turn(Camera camera, int face)
    {
        camera.ResetProjection();
        camera.Transform.Rotation = Turns.Look(Faces[face].Way, Faces[face].Up);
    }

    /// <summary>Flares belong to the lens, not to the sky.</summary>
    static void SetFlaresState(bool enabled)
    {
        if (BuildingBlockSpawner.SceneInstance == null)
            return;

        foreach (var renderer in BuildingBlockSpawner.SceneInstance.GetComponentsInChildren<GPULensFlares>(includeInactive: true).SelectMany(static flare => flare.GetComponents<Renderer>()))
            renderer.Enabled = enabled;
    }

    /// <summary>Lets the camera see a quarter turn, and puts it back afterwards.</summary>
    readonly struct LookAround : IDisposable
    {
        readonly Camera _camera;
        readonly Quaternion _rotation;
        readonly float _fieldOfView;

        public LookAround(Camera camera)
        {
            (_camera, _rotation, _fieldOfView) = (camera, camera.Transform.Rotation, camera.FieldOfView);
            (camera.FieldOfView, camera.Aspect) = (90, 1);
        }

        public void Dispose()
        {
            _camera.ResetProjection();
            (_camera.FieldOfView, _camera.Aspect) = (_fieldOfView, 0);
            _camera.Transform.Rotation = _rotation;
        }
    }
}
