/*
 * Runs the sky bake as a coroutine and hands its cubes to the shaders. Both bake entry points go
 * through the private Bake, which steps the bake system, stores its two cubes and then calls
 * UpdateLightingSettings. The skybox material is loaded separately from Initialize, and the
 * ambient cube reaches the sky only through it.
 */
using System.Collections;

namespace Vantro.Client.Core.Systems;

/// <summary>Gives all shaders the light of the sky.</summary>
public class LightingSystem : RuntimeSystem
{
    static readonly int SpecularId = NameHash.Of("_SpecIBLCube");
    static readonly int SkyId = NameHash.Of("_Tex");

    [Stored] IblBakeSystem _iblBakeSystem = null!;
    [Stored(Optional = true)] AssetBundleResource? _skyboxMaterialAsset;

    /// <summary>What of the universe shines on things.</summary>
    [Stored] string[] _universeLayers = [BuildingBlock.UniverseSkyLayer, BuildingBlock.UniverseBodyLayer];

    Material? _skyboxMaterial;

    public Texture? SpecularCubemap { get; set; }
    public Texture? AmbientCubemap { get; set; }

    /// <summary>The light of a universe has been taken.</summary>
    public bool AmbientBaked { get; private set; }
    static ICoroutine Routines => Hub.Coroutine;

    public override void Initialize()
    {
        if (_skyboxMaterialAsset is { IsEmpty: false })
            Routines.StartCoroutine(LoadSkybox(_skyboxMaterialAsset));
    }

    /// <summary>
    /// Publishes whatever cubes the properties hold now, so call it again after setting them.
    /// Without a skybox material only the global specular cube changes.
    /// </summary>
    public void UpdateLightingSettings()
    {
        if (SpecularCubemap != null)
            Shader.Globals.SetTexture(SpecularId, SpecularCubemap);
        if (_skyboxMaterial == null)
            return;

        _skyboxMaterial.Values.SetTexture(SkyId, AmbientCubemap);
        Surroundings.Sky = _skyboxMaterial;
    }

    /// <summary>Takes the light of what a camera sees around it, over some frames.</summary>
    public void BakeUniverse(Camera camera, SkyCameraSettings? settings) => Routines.StartCoroutine(Bake(camera, _universeLayers, settings));

    public void DefaultBake()
    {
        // Null settings make the bake system use its own defaults.
        if (Camera.Main != null)
            Routines.StartCoroutine(Bake(Camera.Main!, ["UniverseSkybox"], null));
    }

    IEnumerator Bake(Camera camera, string[] layers, SkyCameraSettings? settings)
    {
        try
        {
            // Steps the inner bake by hand, one step a frame, so that an exception from it passes
            // through the finally below. The cubes are read only after the last step, when they
            // are complete.
            for (var steps = _iblBakeSystem.Bake(camera, layers, settings); steps.MoveNext();)
                yield return null;

            (AmbientCubemap, SpecularCubemap) = (_iblBakeSystem.AmbientCube, _iblBakeSystem.SpecularCube);
            UpdateLightingSettings();
        }
        finally
        {
            // Whoever waits for the light goes on without it.
            AmbientBaked = true;
        }
    }

    IEnumerator LoadSkybox(AssetBundleResource resource)
    {
        yield return WaitForLoadedResource.LoadAndWait(resource, this, false);
        // An asset of another type gives null here, which leaves the sky as it is.
        _skyboxMaterial = resource.LoadedResource as Material;
    }
}
