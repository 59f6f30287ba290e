using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>
/// Puts a star, a planet and a sky behind a scene: which of its arrangements, and where in it, follows from a seed. When all is there the
/// scene's light is taken from it.
/// </summary>
public class BuildingBlockSpawner : Behaviour, IRequiredSceneAssets
{
    const float ThetaVariance = 5;
    const float PhiVariance = 5;

    /// <summary>Seconds after which the light is made without what is still missing.</summary>
    const float TimeoutForAmbient = 20;
    const float StarDistance = 10;

    [Stored] public LightingSystem lightingSystem;
    [Stored] public float MasterScale = 1;

    readonly Dictionary<BuildingBlockSpawnType, List<BuildingBlockSpawnPoint>> spawnPoints = new();

    // In the order in which they were asked for, which decides what the dice give them.
    readonly List<Desc> spawnDescs = new();
    readonly List<(BuildingBlock Block, Desc Desc)> instances = new();
    readonly List<AssetBundleResource> requiredResources = new();
    BuildingBlockState state;
    int expectedLoadCount;
    int load;
    bool renderingEnabled;

    /// <summary>The scene's own spawner; null where it has none.</summary>
    public static BuildingBlockSpawner? SceneInstance { get; private set; }

    public static BuildingBlockSpawner? CurrentSpawnerInstance => Scenes.FindAny<BuildingBlockSpawner>();

    public bool IsLoadingFinished { get; private set; }

    /// <summary>Somebody waits for it. A station that the player hasn't seen yet has asked for nothing.</summary>
    public bool IsLoading => load > 0 && !IsLoadingFinished;
    public BuildingBlockPreset? SelectedPreset { get; private set; }

    public bool IsRenderingEnabled
    {
        get => renderingEnabled;
        set
        {
            renderingEnabled = value;
            foreach (var (block, _) in instances)
            {
                if (block != null)
                    block.SetRenderingEnabled(value);
            }
        }
    }

    /// <summary>Asks for a piece in place of an earlier one of its type.</summary>
    public void Assign(BuildingBlockSpawnType type, int assetId, Vector3 origin, KeyValuePair<string, object>[] parameters)
    {
        var desc = new Desc(type, assetId, parameters);
        var at = spawnDescs.FindIndex(other => other.Type == type);
        if (at < 0)
            spawnDescs.Add(desc);
        else
            spawnDescs[at] = desc;
    }

    public void LoadWithBlockDescs(BuildingBlockState state, BuildingBlockSpawnDesc[] descs, Vector3 playerOrigin, int seed)
    {
        foreach (var desc in descs)
            Assign(desc.Type, desc.AssetId, desc.Origin, desc.Parameters);
        Load(state, playerOrigin, seed);
    }

    /// <summary>Shows what was asked for, in place of what there was.</summary>
    public void Load(BuildingBlockState state, Vector3 playerOrigin, int seed)
    {
        requiredResources.Clear();
        (expectedLoadCount, IsLoadingFinished) = (0, false);
        ClearAllSpawnedInstances();
        if (!AssetBundleManager.Initialized)
            return;

        this.state = state;
        load++;
        SharedDice.Seed(seed);
        ChoosePreset();
        foreach (var desc in spawnDescs)
        {
            var points = spawnPoints.GetValueOrDefault(desc.Type) ?? [];
            if (points.Count == 0)
            {
                Debug.LogError($"The preset '{(SelectedPreset == null ? "" : SelectedPreset.Name)}' has no place for a {desc.Type}.", this);
                continue;
            }

            desc.SpawnPoint = points[SharedDice.Range(0, points.Count)];
            desc.FromToFactor = SharedDice.Range(0f, 1f);
        }

        var wanted = spawnDescs.Where(static desc => desc.SpawnPoint != null)
            .Select(static desc => (Desc: desc, BuildingBlockHelper.GetAssetDefinition(desc.AssetID, desc.Type.ToString())?.Resource))
            .Where(static found => found.Resource != null).ToList();
        expectedLoadCount = wanted.Count;
        if (expectedLoadCount == 0)
            WaitForClear(load).RunApart();

        foreach (var (desc, resource) in wanted)
        {
            var own = load;
            requiredResources.Add(resource!);
            resource!.GetLoadedResource<EngineObject>(this, asset => OnCompleteLoad(asset, desc, own), _ => CountDown(own), SceneObject);
        }
    }

    public void ClearAllSpawnedInstances()
    {
        foreach (var (block, _) in instances)
        {
            if (block != null)
                Destroy(block.SceneObject);
        }

        instances.Clear();
    }

    public List<AssetBundleResource> GetRequiredAssetBundleResources() => requiredResources;

    public List<AssetBundleResource> GetSecondaryAssetBundleResources() => [];

    public void OnRequiredAssetsLoaded(List<AssetBundleResource> resources)
    {
    }

    protected override void OnCreated()
    {
        SceneInstance = this;
        Transform.Position = Vector3.Zero;
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(SceneInstance, this))
            SceneInstance = null;
    }

    protected override void OnLateUpdate()
    {
        if (!AssetBundleManager.Initialized || CameraUtility.CurrentSkyCamera == null || !renderingEnabled)
            return;

        foreach (var (block, desc) in instances)
        {
            if (block != null)
                Place(block, desc);
        }
    }

    void ChoosePreset()
    {
        spawnPoints.Clear();
        // The scene may still be hidden.
        var presets = GetComponentsInChildren<BuildingBlockPreset>(includeInactive: true);
        SelectedPreset = presets.Count == 0 ? null : presets[SharedDice.Range(0, presets.Count)];
        if (SelectedPreset == null)
            return;

        foreach (var point in SelectedPreset.GetComponentsInChildren<BuildingBlockSpawnPoint>(includeInactive: true))
        {
            if (!spawnPoints.TryGetValue(point.type, out var points))
                spawnPoints.Add(point.type, points = new());
            points.Add(point);
        }
    }

    void OnCompleteLoad(EngineObject asset, Desc desc, int own)
    {
        // Blocks of an earlier load belong to a place that the player has left.
        if (this == null || own != load)
            return;

        // Deep space looks like any other place from close up.
        if (asset is SystemVariationConfigCollection && BuildingBlockHelper.GetAssetDefinition(BuildingBlock.FallbackBackdropID, "") is { } usual)
        {
            usual.Resource.GetLoadedResource<EngineObject>(this, sky => OnCompleteLoad(sky, desc, own), _ => CountDown(own), SceneObject);
            return;
        }

        if (asset is SceneObject template && template.GetComponent<BuildingBlock>() != null)
        {
            var block = Instantiate(template).GetComponent<BuildingBlock>()!;
            block.Transform.SetParent(desc.SpawnPoint!.Transform, false);
            block.Transform.LocalScale = Vector3.One;
            block.Transform.LocalPosition = Vector3.Zero;
            block.ImportParameters(desc.Parameters, state);
            instances.Add((block, desc));
        }

        CountDown(own);
    }

    void CountDown(int own)
    {
        if (own == load && --expectedLoadCount <= 0)
            WaitForClear(own).RunApart();
    }

    IEnumerator WaitForClear(int own)
    {
        var start = Clock.UnscaledTime;
        StreamingLoadingScreenManager.AddBlockingPredicate(
            () => this == null || own != load || lightingSystem == null || lightingSystem.AmbientBaked || Clock.UnscaledTime - start > TimeoutForAmbient, "Baking Ambient");
        yield return null;
        renderingEnabled = true;
        spawnDescs.Clear();
        while (this != null && own == load && Clock.UnscaledTime - start <= TimeoutForAmbient
            && instances.Exists(static instance => instance.Block != null && !instance.Block.AreAllResourcesLoaded))
            yield return null;

        yield return null;
        if (this == null || own != load)
            yield break;

        requiredResources.Clear();
        IsLoadingFinished = true;
        foreach (var (block, _) in instances)
        {
            if (block != null && block.GetComponent<StarLightDirectionUpdate>() is { } light)
                light.UpdatePropertyBlock();
        }

        yield return null;
        if (this != null && own == load && lightingSystem != null && CameraUtility.CurrentSkyCamera != null)
            lightingSystem.BakeUniverse(CameraUtility.CurrentSkyCamera, SelectedPreset == null ? null : SelectedPreset.GetComponent<SkyCameraSettingsProvider>()?.Settings);
    }

    void Place(BuildingBlock block, Desc desc)
    {
        var point = desc.SpawnPoint!;
        var factor = 1f;
        if (block is Backdrop)
            block.Transform.Position = Vector3.Zero;
        else
        {
            factor = MasterScale;
            var theta = float.DegreesToRadians(point.theta + float.Lerp(-ThetaVariance, ThetaVariance, desc.FromToFactor) / 2 + 90);
            var phi = float.DegreesToRadians(point.phi + float.Lerp(-PhiVariance, PhiVariance, desc.FromToFactor) / 2);
            var radius = block is Star ? StarDistance : 1;
            block.Transform.Position = radius * new Vector3(MathF.Cos(theta) * MathF.Cos(phi), MathF.Sin(theta), MathF.Cos(theta) * MathF.Sin(phi));
        }

        point.Transform.LocalScale = new Vector3(point.scale * factor);
        block.Transform.LocalRotation = Turn(Vector3.UnitY, point.yaw) * Turn(Vector3.UnitX, point.pitch) * Turn(Vector3.UnitZ, point.roll)
            * Turn(Vector3.UnitY, (float)(point.constantRotationSpeed * Clock.SinceSceneLoaded));
    }

    static Quaternion Turn(Vector3 axis, float degrees) => Quaternion.CreateFromAxisAngle(axis, float.DegreesToRadians(degrees));

    sealed class Desc(BuildingBlockSpawnType type, int assetID, KeyValuePair<string, object>[] parameters)
    {
        public BuildingBlockSpawnType Type => type;
        public int AssetID => assetID;
        public KeyValuePair<string, object>[] Parameters => parameters;
        public BuildingBlockSpawnPoint? SpawnPoint;
        public float FromToFactor;
    }
}
