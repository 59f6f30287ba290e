using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Engine;

namespace Vantro.Orvex.Universe;

/// <summary>A planet painted by hand, layer by layer.</summary>
public class Actual : CelestialBody
{
    [Stored] public bool hasClouds = true;
    [Stored] public bool hasLights = true;
    [Stored] public bool hasDistortion;
    [Stored] public bool hasSpecular = true;
    [Stored] AssetBundleResource DistortionMap = new();
    [Stored] public Vector4 distortionMapTiling = Vector4.One;
    [Stored] public Vector2 distortionMapScrollSpeed = new(0.05f, 0.035f);
    [Stored] public Vector4 distortionMapStrength = new(0.02f, 0.03f, 0.01f, 0.02f);
    [Stored] AssetBundleResource SurfaceMap = new();
    [Stored] AssetBundleResource LightsMap = new();
    [Stored] AssetBundleResource NormalMap = new();
    [Stored] public Color LightsColor = new(1, 0.92156863f, 0.015686275f);
    [Stored] public float normalMapStrength = 1;
    [Stored] AssetBundleResource CloudsMap = new();
    [Stored] public float cloudShadowsIntensity = 0.8f;
    [Stored] public float cloudShadowsExtents = 0.01f;
    [Stored] public float cloudSpeed = 1;
    [Stored] public Color sunsetColor = new(1, 0.75f, 0.1f);
    [Stored] public float sunsetColorMultiplier = 2;
    [Stored] public float minSunsetThreshold = 0.2f;
    [Stored] public float maxSunsetThreshold = 0.5f;
    [Stored] public Color waterSpecularColor = Color.White;
    [Stored] public float waterSpecularPower = 9;
    [Stored] public float waterSpecularMultiplier = 0.2f;

    [BuildingBlockParameter("Main clouds cutoff threshold", 0, 1)][Stored] public float mainCloudsThreshold;
    [BuildingBlockParameter("Pole clouds cutoff threshold", 0, 1)][Stored] public float poleCloudsThreshold;

    public override BuildingBlockTag MainTag => BuildingBlockTag.Planet;

    protected override string ShaderName => "Hidden/Universe/CelestialBodies/Actual";

    public override List<(AssetBundleResource Resource, bool DeferLoad)> GetAssetBundleResourceList()
    {
        var list = base.GetAssetBundleResourceList();
        foreach (var map in new[] { DistortionMap, SurfaceMap, LightsMap, NormalMap, CloudsMap })
            AddResourceToLoad(list, map);
        return list;
    }

    protected override void OnBlockUpdate()
    {
        base.OnBlockUpdate();
        // What boils has neither cities nor a smooth sea.
        if (hasDistortion)
            hasLights = hasSpecular = false;
        if (bodyMaterial == null)
            return;

        bodyMaterial.SetKeyword("PLANET_CLOUDS", hasClouds);
        bodyMaterial.SetKeyword("PLANET_LIGHTS", hasLights);
        bodyMaterial.SetKeyword("PLANET_DISTORTION", hasDistortion);
        bodyMaterial.SetKeyword("PLANET_SPECULAR", hasSpecular);
        hasUpdatedOnce = true;
    }

    protected override void OnBlockLateUpdate()
    {
        base.OnBlockLateUpdate();
        if (bodyMaterial == null)
            return;

        var values = bodyMaterial.Values;
        if (hasDistortion)
        {
            bodyMaterial.SetTexture("_DistortionMap", UseTex(DistortionMap), new Vector2(distortionMapTiling.X, distortionMapTiling.Y), Vector2.Zero);
            values.SetVector("_DistortionMapScrollSpeed", new Vector4(distortionMapScrollSpeed, 0, 0));
            values.SetVector("_DistortionStrength", distortionMapStrength);
        }

        if (hasLights)
        {
            values.SetTexture("_LightsTex", UseTex(LightsMap));
            values.SetColor("_LightsColor", LightsColor);
        }

        if (hasSpecular)
        {
            values.SetColor("_WaterSpecularColor", waterSpecularColor);
            values.SetFloat("_WaterSpecularMult", waterSpecularMultiplier);
            values.SetFloat("_WaterSpecularPow", waterSpecularPower);
        }

        if (hasClouds)
        {
            values.SetTexture("_CloudsMap", UseTex(CloudsMap));
            values.SetFloat("_CloudsThreshold", mainCloudsThreshold);
            values.SetFloat("_CloudsCapThreshold", poleCloudsThreshold);
            values.SetFloat("_CloudShadowsIntensity", cloudShadowsIntensity);
            values.SetFloat("_CloudShadowsExtents", cloudShadowsExtents);
            values.SetColor("_CloudsSunsetColor", sunsetColor * sunsetColorMultiplier);
        }

        values.SetTexture("_SurfaceTex", UseTex(SurfaceMap));
        values.SetTexture("_SurfaceNormalMap", UseTex(NormalMap));
        values.SetFloat("_SunsetMinThreshold", minSunsetThreshold);
        values.SetFloat("_SunsetMaxThreshold", maxSunsetThreshold);
        values.SetFloat("_SurfaceNormalMapStrength", 1 / normalMapStrength);
        values.SetFloat("_CloudsAnimation", cloudSpeed);
        hasLateUpdatedOnce = true;
    }
}
