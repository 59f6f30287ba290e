/*
 * Draws a planet from stored pictures of its surface, lights and clouds. The update step lets the
 * base class make bodyMaterial, then switches the shader's cloud and light parts; the late step
 * hands over their pictures and numbers. No surface painter is named here, so the base's late step
 * returns at once and "_SurfaceTex" is set by this class itself.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Universe;

/// <summary>A planet painted by hand, layer by layer.</summary>
public class Actual : CelestialBody
{
    [Stored] public bool hasClouds = true;
    [Stored] public bool hasLights = true;
    [Stored] AssetBundleResource SurfaceMap = new();
    [Stored] AssetBundleResource LightsMap = new();
    /// <summary>
    /// In bytes this is 255, 235, 4, as 0.92156863 × 255 = 235.
    /// </summary>
    [Stored] public Color LightsColor = new(1, 0.92156863f, 0.015686275f);
    [Stored] AssetBundleResource CloudsMap = new();
    [Stored] public float cloudShadowsIntensity = 0.8f;
    [Stored] public float cloudShadowsExtents = 0.01f;
    [Stored] public float cloudSpeed = 1;

    [BuildingBlockParameter("Main clouds cutoff threshold", 0, 1)][Stored] public float mainCloudsThreshold;

    public override BuildingBlockTag MainTag => BuildingBlockTag.Planet;

    protected override string ShaderName => "Hidden/Universe/CelestialBodies/Actual";

    public override List<(AssetBundleResource Resource, bool DeferLoad)> GetAssetBundleResourceList()
    {
        var list = base.GetAssetBundleResourceList();
        // Offered for loading whatever hasLights and hasClouds say, even while a layer is off.
        foreach (var map in new[] { SurfaceMap, LightsMap, CloudsMap })
            AddResourceToLoad(list, map);
        return list;
    }

    protected override void OnBlockUpdate()
    {
        base.OnBlockUpdate();
        // The base makes the material only once it has both a sphere renderer and the shader;
        // until then hasUpdatedOnce isn't set here.
        if (bodyMaterial == null)
            return;

        bodyMaterial.SetKeyword("PLANET_CLOUDS", hasClouds);
        bodyMaterial.SetKeyword("PLANET_LIGHTS", hasLights);
        hasUpdatedOnce = true;
    }

    protected override void OnBlockLateUpdate()
    {
        base.OnBlockLateUpdate();
        if (bodyMaterial == null)
            return;

        var values = bodyMaterial.Values;
        // A layer that is off keeps the values it was last given.
        if (hasLights)
        {
            values.SetTexture("_LightsTex", UseTex(LightsMap));
            values.SetColor("_LightsColor", LightsColor);
        }

        if (hasClouds)
        {
            values.SetTexture("_CloudsMap", UseTex(CloudsMap));
            values.SetFloat("_CloudsThreshold", mainCloudsThreshold);
            values.SetFloat("_CloudShadowsIntensity", cloudShadowsIntensity);
            values.SetFloat("_CloudShadowsExtents", cloudShadowsExtents);
            values.SetFloat("_CloudsAnimation", cloudSpeed);
            TellOfSpace(bodyMaterial);
        }

        values.SetTexture("_SurfaceTex", UseTex(SurfaceMap));
        hasLateUpdatedOnce = true;
    }
}
