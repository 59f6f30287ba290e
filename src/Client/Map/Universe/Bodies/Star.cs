/*
 * Shows a sun from three kinds of parts: the body's material, flat flare and corona plates, and
 * lens flares. Setup sorts the child renderers into lists by name and collects the lens flares.
 * Each update then sends colours to those parts, and each late update fills the body's material
 * and turns the plates to the camera. That camera comes from the first lens flare, so the plates
 * depend on it for their rotation. List entries may be destroyed in the meantime, which is why the
 * loops over lens flares and the turning of plates test for null.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>A sun. Its flares and its corona are flat and turn to the camera, so that it never stops being updated.</summary>
public class Star : CelestialBody
{
    public const string StarTag = "Sun";

    [Stored] AssetBundleResource SurfaceMap = new();
    [Stored] public Color coolZone = Color.White;
    [Stored] public Color warmZone = Color.White;
    [Stored] public Color hotZone = Color.White;
    [Stored] public Color flareColor0 = Color.White;
    [Stored] public Color flareColor1 = Color.White;

    [BuildingBlockParameter("Surface tiling", 1, 6)][Stored] public int surfaceTiling = 1;
    [BuildingBlockParameter("Warm zones contrast", 0.5, 4)][Stored] public float warmZonePower = 2;
    [BuildingBlockParameter("Warm zones intensity", 0, 100)][Stored] public float warmZoneIntensity = 20;
    [BuildingBlockParameter("Hot zones contrast", 0.5, 4)][Stored] public float hotZonePower = 2;
    [BuildingBlockParameter("Hot zones intensity", 0, 100)][Stored] public float hotZoneIntensity = 20;
    [BuildingBlockParameter("Overall intensity", 0, 20)][Stored] public float intensity = 20;
    [BuildingBlockParameter("Flares contrast", 0.5, 8)][Stored] public float flareContrast = 4;
    [BuildingBlockParameter("Flares intensity", 0, 10)][Stored] public float flareStrength = 2;

    /// <summary>
    /// Setup clears and refills both plate lists, so running it again doesn't enter a plate twice.
    /// </summary>
    readonly List<Renderer> flareRenderers = new();
    readonly List<Renderer> coronaGlowRenderers = new();
    List<GPULensFlares> lensFlares = new();

    public override BuildingBlockTag MainTag => BuildingBlockTag.Star;

    /// <summary>How much of its glare is hidden, from 0 to 1.</summary>
    public float OcclusionFactor
    {
        get
        {
            // Destroyed flares are left out before averaging, as Average fails on an empty list.
            // With none left the result is 0, nothing hidden; two flares at 0.5 and 1 give 0.75.
            var alive = lensFlares.Where(static flare => flare != null).ToList();
            return alive.Count == 0 ? 0 : Math.Clamp(alive.Average(static flare => flare.OcclusionFactor), 0, 1);
        }
    }

    protected override string ShaderName => "Hidden/Universe/CelestialBodies/Star";

    public override List<(AssetBundleResource Resource, bool DeferLoad)> GetAssetBundleResourceList()
    {
        var list = base.GetAssetBundleResourceList();
        AddResourceToLoad(list, SurfaceMap);
        return list;
    }

    public override void SetRenderingEnabled(bool enabled)
    {
        base.SetRenderingEnabled(enabled);
        // Lens flares are separate components kept in this class's own list, so they are switched
        // here along with what the base class handles.
        foreach (var flare in lensFlares)
        {
            if (flare != null)
                flare.Enabled = enabled;
        }
    }

    public override void PrepareForState(BuildingBlockState state)
    {
        base.PrepareForState(state);
        // Only the planet view forces a camera on the flares, and only if a sky camera exists;
        // otherwise they keep the one they have.
        if (state == BuildingBlockState.PlanetView && CameraUtility.CurrentSkyCamera != null)
            lensFlares.ForEach(static flare => flare.ForceCamera(CameraUtility.CurrentSkyCamera));
        // Follows the base call, so the body's renderer ends up enabled in whatever state was
        // asked for.
        if (bodyRenderer != null)
            bodyRenderer.Enabled = true;
    }

    protected override void Setup()
    {
        base.Setup();
        SceneObject.Tag = StarTag;
        flareRenderers.Clear();
        coronaGlowRenderers.Clear();
        // Read once per Setup. A changed setting shows only after Setup runs again.
        var hasFlares = GameSettingsManager.Instance.GetSetting<HasStarFlaresUserSetting>().Get();
        foreach (var renderer in GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            // Plates are recognised by part of their object's name, in upper or lower case.
            // Renaming them in the template takes them out of colouring and turning.
            if (renderer.Name.Contains("star_coronaplate", StringComparison.OrdinalIgnoreCase))
                coronaGlowRenderers.Add(renderer);
            else if (renderer.Name.Contains("sun_flare", StringComparison.OrdinalIgnoreCase))
            {
                // With flares switched off the renderer itself is destroyed, so switching them on
                // later needs new renderers, not just another Setup.
                if (hasFlares)
                    flareRenderers.Add(renderer);
                else
                    Destroy(renderer);
            }
        }

        // Replaces the whole list, inactive flares included, so that those activated later are
        // already known.
        lensFlares = GetComponentsInChildren<GPULensFlares>(includeInactive: true);
    }

    protected override void OnBlockUpdate()
    {
        base.OnBlockUpdate();
        // Looked up and disabled on each update, so a mesh collider that is added or enabled later
        // is switched off too.
        if (GetComponent<MeshCollider>() is { } collider)
            collider.Enabled = false;

        foreach (var flare in flareRenderers)
        {
            // A plate that isn't ready is passed over for this update only and gets its values in
            // a later one.
            if (!IsReady(flare))
                continue;

            flare.Values.SetColor("_Color", flareColor0);
            flare.Values.SetColor("_Color2", flareColor1);
            flare.Values.SetFloat("_Contrast", flareContrast);
            flare.Values.SetFloat("_Strength", flareStrength);
        }

        foreach (var corona in coronaGlowRenderers)
        {
            if (!IsReady(corona))
                continue;

            // The corona shares both flare colours but takes no contrast or strength.
            corona.Values.SetColor("_TintColor", flareColor0);
            corona.Values.SetColor("_Color2", flareColor1);
        }

        foreach (var flare in lensFlares)
        {
            if (flare != null)
                flare.SetColor(flareColor0);
        }
    }

    /// <summary>
    /// Unlike Moon and TerrestrialPlanet, this doesn't set hasUpdatedOnce or hasLateUpdatedOnce,
    /// because the camera may move in any frame.
    /// </summary>
    protected override void OnBlockLateUpdate()
    {
        base.OnBlockLateUpdate();
        if (bodyMaterial != null)
        {
            var values = bodyMaterial.Values;
            bodyMaterial.SetTexture("_DetailMap", UseTex(SurfaceMap), new Vector2(surfaceTiling), Vector2.Zero);
            values.SetColor("_SunCoolZoneColor", coolZone);
            values.SetColor("_SunWarmZoneColor", warmZone);
            values.SetColor("_SunHotZoneColor", hotZone);
            values.SetFloat("_SunIntensity", intensity);
            values.SetFloat("_SunHotZonePower", hotZonePower);
            values.SetFloat("_SunHotZoneIntensity", hotZoneIntensity);
            values.SetFloat("_SunWarmZonePower", warmZonePower);
            values.SetFloat("_SunWarmZoneIntensity", warmZoneIntensity);
        }

        // Stands outside the material check, so plates turn even while the body has no material.
        TurnToCamera();
    }

    void TurnToCamera()
    {
        // The first lens flare lends its camera. If it or its camera is missing, layers and
        // rotations stay as they were.
        if (lensFlares.Count == 0 || lensFlares[0] == null || lensFlares[0].SceneCamera == null)
            return;

        foreach (var flare in lensFlares)
        {
            // Set anew each frame, so the flares follow the body's layer when that changes.
            if (flare != null)
                flare.SceneObject.Layer = Layers.IndexOf(UniverseBodyLayer);
        }

        // Looks along the line from camera to star. The right-hand factor acts first: it tips the
        // plate by -90 degrees about x, and the look rotation then aims it.
        var turn = Turns.Look(Transform.Position - lensFlares[0].SceneCamera!.Transform.Position) * Turns.FromDegrees(new Vector3(-90, 0, 0));
        // The system view drops the turn about y and keeps the others: angles of (-40, 25, 0)
        // become (-40, 0, 0).
        if (state == BuildingBlockState.SystemView)
            turn = Turns.FromDegrees(Turns.ToDegrees(turn) with { Y = 0 });
        Turn(coronaGlowRenderers, turn);
        Turn(flareRenderers, turn);
    }

    static void Turn(List<Renderer> plates, Quaternion turn)
    {
        foreach (var plate in plates)
        {
            if (plate != null)
                plate.Transform.Rotation = turn;
        }
    }
}
