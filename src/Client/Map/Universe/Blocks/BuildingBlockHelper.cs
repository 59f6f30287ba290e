using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>Finds the pieces of the universe that the server names, or others in their place.</summary>
public static class BuildingBlockHelper
{
    const int LogGroup = (int)OrvexLogGroups.Navigation;
    const string VisualKey = "u_asset_id";
    const string BackdropKey = "b_asset_id";

    static AssetBundles Bundles => Hub.AssetBundles;

    /// <param name="helper">For the message: what is shown instead.</param>
    public static BuildingBlockDefinition? GetAssetDefinition(int assetID, string helper)
    {
        if (Bundles.AssetLookup == null)
            return null;

        var definition = Bundles.AssetLookup.FindDefinition<BuildingBlockDefinition>(assetID);
        if (definition == null)
            Debug.LogErrorFormat(LogGroup, "Cannot find assetid: {0}, defaulting to fallback {1}.\n\nThis is because the asset cannot be found in the local asset database.", assetID, helper);
        return definition;
    }

    /// <summary>Loads what a node looks like.</summary>
    /// <param name="onCompleteLoad">Gets the node, its asset and whether that is the fallback.</param>
    /// <param name="elementCount">Grows by one for each load that begins.</param>
    public static void System_LoadUniverseAsset(Behaviour sender, TreeNode? node, int? nodeVisualId, string key,
        Action<TreeNode?, EngineObject, bool> onCompleteLoad, Action onFailLoad, int fallbackAsset, ref int elementCount)
    {
        if (nodeVisualId == null)
            ReportDataMissing(node, key);

        var id = nodeVisualId ?? fallbackAsset;
        var definition = GetAssetDefinition(id, "");
        if (definition == null)
        {
            id = fallbackAsset;
            definition = GetAssetDefinition(id, "");
        }

        if (definition == null)
            return;

        elementCount++;
        definition.Resource.GetLoadedResource<EngineObject>(sender, asset => onCompleteLoad(node, asset, id == fallbackAsset), _ => onFailLoad(), sender.SceneObject);
    }

    /// <summary>Star, sky and planet for a place in a system.</summary>
    public static BuildingBlockSpawnDesc[] GetBuildingBlocks(long systemID, long planetID, Vector3 playerOrigin)
    {
        var found = new List<BuildingBlockSpawnDesc>();
        if (GameWorldManager.Instance.GetSolarSystem(systemID) is { } system)
        {
            found.Add(Describe(BuildingBlockSpawnType.Star, system.NodeData, VisualKey, BuildingBlock.FallbackStarID));
            found.Add(Describe(BuildingBlockSpawnType.Backdrop, system.NodeData, BackdropKey, BuildingBlock.FallbackBackdropID));
            if (system.AllPlanets.TryGetValue(planetID, out var planet))
                found.Add(Describe(BuildingBlockSpawnType.Planet, planet.NodeData, VisualKey, BuildingBlock.FallbackPlanetID));
        }

        return found.ToArray();
    }

    /// <summary>Finds the blocks with the planet that is nearest to a place, if one is near. A field of asteroids is none.</summary>
    /// <param name="reach">How near.</param>
    public static BuildingBlockSpawnDesc[] GetBuildingBlocksWithClosestPlanet(long systemID, Vector3 playerOrigin, float reach = BuildingBlock.MaxSearchRadius)
    {
        if (GameWorldManager.Instance.GetSolarSystem(systemID) is not { } system)
            return GetBuildingBlocks(systemID, -1, playerOrigin);

        var (nearest, best) = (-1L, float.PositiveInfinity);
        foreach (var planet in system.AllPlanets.Values)
        {
            var distance = Vector3.Distance(PlaceOf(planet.NodeData), playerOrigin);
            if (distance < best && distance <= reach && AssetIdOf(planet.NodeData, VisualKey) != BuildingBlock.AsteroidFieldID)
                (nearest, best) = (planet.ID, distance);
        }

        return GetBuildingBlocks(systemID, nearest, Vector3.Zero);
    }

    public static IEnumerator SpawnUniverse(BuildingBlockSpawnData? data)
    {
        while (BuildingBlockSpawner.SceneInstance == null)
            yield return null;

        if (data != null)
            BuildingBlockSpawner.SceneInstance.LoadWithBlockDescs(BuildingBlockState.PlanetView, data.BuildingBlocks, data.EventPosition, data.Seed);
    }

    public static void ReportDataMissing(TreeNode? node, string key) => Debug.LogError(
        "Universe server data is missing!\nTrying to load fallback asset."
        + (node == null ? "\nRequested TreeNode is null!" : $"\n\nParent ID: {node.ParentID}\nNode ID: {node.ID}\nMissing key: {key}"), LogGroup);

    /// <summary>Where a node stands in its system.</summary>
    public static Vector3 PlaceOf(TreeNode? node) => node?.Coords is { } slot ? new Vector3(slot.X, 0, slot.Y) : Vector3.Zero;

    /// <summary>An asset that a node's attributes name; null where they don't.</summary>
    public static int? AssetIdOf(TreeNode? node, string key) =>
        node?.Attributes != null && node.Attributes.TryGetValue(key, out var text) && int.TryParse(text, out var id) ? id : null;

    static BuildingBlockSpawnDesc Describe(BuildingBlockSpawnType type, TreeNode? node, string key, int fallback)
    {
        var id = AssetIdOf(node, key);
        if (id == null)
            ReportDataMissing(node, key);

        var prefix = type == BuildingBlockSpawnType.Backdrop ? BuildingBlock.ExportPrefixBG : BuildingBlock.ExportPrefix;
        var origin = type == BuildingBlockSpawnType.Planet ? PlaceOf(node) : Vector3.Zero;
        return new BuildingBlockSpawnDesc(type, id ?? fallback, UniverseAssetNodeHelper.GetUniverseAssetAttributeKVP(node, prefix, id == null), origin);
    }
}
