using System.Collections;
using Vantro.Client.AssetBundles;
using Vantro.Engine;
using Vantro.Orvex.Universe;

namespace Vantro.Client.Core.Systems;

/// <summary>Gives all shaders the light of the sky.</summary>
public class LightingSystem : RuntimeSystem
{
    static readonly int SpecularId = NameHash.Of("_SpecIBLCube");
    static readonly int NewSpecularId = NameHash.Of("_NewSpecIBLCube");
    static readonly int AmbientId = NameHash.Of("_UniAmbientCube");
    static readonly int SkyId = NameHash.Of("_Tex");

    [Stored] IblBakeSystem _iblBakeSystem = null!;
    [Stored(Optional = true)] AssetBundleResource? _skyboxMaterialAsset;

    /// <summary>What of the universe shines on things.</summary>
    [Stored] string[] _universeLayers = [BuildingBlock.UniverseSkyLayer, BuildingBlock.UniverseBodyLayer];

    Material? _skyboxMaterial;

    public Texture? SpecularCubemap { get; set; }
    public Texture? NewSpecularCubemap { get; set; }
    public Texture? AmbientCubemap { get; set; }

    /// <summary>The light of a universe has been taken.</summary>
    public bool AmbientBaked { get; private set; }

    public override void Initialize()
    {
        if (_skyboxMaterialAsset is { IsEmpty: false })
            Hub.Coroutine.StartCoroutine(LoadSkybox(_skyboxMaterialAsset));
    }

    public void UpdateLightingSettings()
    {
        Publish(SpecularId, SpecularCubemap);
        Publish(NewSpecularId, NewSpecularCubemap);
        Publish(AmbientId, AmbientCubemap);
        if (_skyboxMaterial == null)
            return;

        _skyboxMaterial.Values.SetTexture(SkyId, AmbientCubemap);
        Surroundings.Sky = _skyboxMaterial;
    }

    /// <summary>Takes the light of what a camera sees around it, over some frames.</summary>
    public void BakeUniverse(Camera camera, SkyCameraSettings? settings) => Hub.Coroutine.StartCoroutine(Bake(camera, _universeLayers, settings));

    public void DefaultBake()
    {
        if (Camera.Main != null)
            Hub.Coroutine.StartCoroutine(Bake(Camera.Main!, ["UniverseSkybox"], null));
    }

    static void Publish(int id, Texture? cube)
    {
        if (cube != null)
            Shader.Globals.SetTexture(id, cube);
    }

    IEnumerator Bake(Camera camera, string[] layers, SkyCameraSettings? settings)
    {
        try
        {
            for (var steps = _iblBakeSystem.Bake(camera, layers, settings); steps.MoveNext();)
                yield return null;

            (AmbientCubemap, SpecularCubemap, NewSpecularCubemap) = (_iblBakeSystem.AmbientCube, _iblBakeSystem.SpecularCube, _iblBakeSystem.NewSpecularCube);
            UpdateLightingSettings();
        }
        finally
        {
            // Who waits for the light goes on without it.
            AmbientBaked = true;
        }
    }

    IEnumerator LoadSkybox(AssetBundleResource resource)
    {
        yield return WaitForLoadedResource.LoadAndWait(resource, this, false);
        _skyboxMaterial = resource.LoadedResource as Material;
    }
}
