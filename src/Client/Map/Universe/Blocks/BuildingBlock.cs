using System;
using System.Collections;
using System.Collections.Generic;
using System.Reflection;

namespace Vantro.Orvex.Universe;

/// <summary>
/// A piece of the universe: a star, a planet, the sky. Its template brings the looks; the server's data sets public fields of it by their
/// names, so that each system has its own.
/// </summary>
public abstract class BuildingBlock : Behaviour, IPeriodic, IPeriodicLate
{
    public const int FallbackStarID = 1425496756;
    public const int FallbackPlanetID = -962907922;
    public const int FallbackBackdropID = -1889848656;
    public const int AsteroidFieldID = 2123;

    /// <summary>How far from a point its planet may be.</summary>
    public const float MaxSearchRadius = 50;

    public const string ExportPrefix = "u_";
    public const string ExportPrefixBG = "b_";
    public const string UniverseSkyLayer = "UniverseSky";
    public const string UniverseBodyLayer = "UniverseBody";

    [Stored] public string Description = "Edit me";
    [Stored] public BuildingBlockSupportTag[] Tags = [];

    public TreeNode? node;

    protected bool isRenderingEnabled;
    protected BuildingBlockState state;
    protected bool isCreated;

    /// <summary>All is set up for good: in the view of a system the block needs no more updates.</summary>
    protected bool hasUpdatedOnce;
    protected bool hasLateUpdatedOnce;

    readonly List<AssetBundleResource> reloadOnDemandResources = new();
    readonly List<AssetBundleResource> onDemandResources = new();
    readonly List<Renderer> allRenderers = new();
    bool isLoadingAssets;

    public enum BuildingBlockTag
    {
        Planet,
        Moon,
        Star,
        BlackHole,
        Backdrop,
        Mining,
    }

    public abstract BuildingBlockTag MainTag { get; }

    public bool AreAllResourcesLoaded { get; set; }

    public bool IsTaggedAsFallback => Tags.Contains(BuildingBlockSupportTag.Fallback);

    /// <summary>Brings the block to life.</summary>
    /// <param name="parameters">Names with their prefix, and a number or a text for each. Those that the block doesn't have are passed over.</param>
    public void ImportParameters(KeyValuePair<string, object>[]? parameters, BuildingBlockState state)
    {
        foreach (var (key, value) in parameters ?? [])
        {
            if (key.StartsWith(ExportPrefix, StringComparison.Ordinal) || key.StartsWith(ExportPrefixBG, StringComparison.Ordinal))
                Import(key[ExportPrefix.Length..], value);
        }

        Setup();
        PrepareForState(state);
        OnCreate();
    }

    /// <summary>Chooses from where the block is seen, and drops what belongs to the other view.</summary>
    public virtual void PrepareForState(BuildingBlockState state)
    {
        this.state = state;
        var root = SceneObject.Find(state.ToString());
        if (root == null)
        {
            root = new SceneObject(state.ToString());
            root.Transform.SetParent(Transform, false);
        }

        CollectComponents(root.Transform);
    }

    public virtual void SetRenderingEnabled(bool enabled)
    {
        isRenderingEnabled = enabled;
        foreach (var renderer in allRenderers)
        {
            if (renderer == null)
                continue;

            renderer.Enabled = enabled;
            Enabled = enabled;
        }
    }

    /// <summary>What the block needs, and whether it can wait until somebody asks for it.</summary>
    public virtual List<(AssetBundleResource Resource, bool DeferLoad)> GetAssetBundleResourceList() => [];

    public void ReloadResources()
    {
        if (!isLoadingAssets)
            ReloadTask().RunApart();
    }

    void IPeriodic.PeriodicUpdate()
    {
        if (hasUpdatedOnce && state == BuildingBlockState.SystemView)
            BuildingBlockPeriodicUpdateManager.RemoveFromLoop(this);
        if (!AreAllResourcesLoaded || !isCreated)
            return;

        OnBlockUpdate();
        if (allRenderers.Count == 0)
            SceneObject.GetComponentsInChildren(allRenderers);
    }

    void IPeriodicLate.PeriodicLateUpdate()
    {
        if (hasLateUpdatedOnce && state == BuildingBlockState.SystemView)
            BuildingBlockPeriodicUpdateManager.RemoveFromLateLoop(this);
        if (AreAllResourcesLoaded && isCreated)
            OnBlockLateUpdate();
    }

    protected virtual void Setup() => isCreated = isRenderingEnabled = true;

    protected virtual void OnCreate() => ReloadResources();

    /// <summary>Now and then, once everything is loaded.</summary>
    protected virtual void OnBlockUpdate()
    {
    }

    protected virtual void OnBlockLateUpdate()
    {
    }

    /// <param name="root">Holds what is seen only in the chosen view.</param>
    protected virtual void CollectComponents(Transform root)
    {
        for (var other = BuildingBlockState.SystemView; other < BuildingBlockState.MaxState; other++)
        {
            if (SceneObject.Find(other.ToString()) is { } child && child.Transform != root)
                Destroy(child);
        }
    }

    protected void AddResourceToLoad(List<(AssetBundleResource Resource, bool DeferLoad)> list, AssetBundleResource resource, bool deferLoad = false)
    {
        resource.PriorityOverride = ResourceLoadPriority.Required;
        list.Add((resource, deferLoad && !reloadOnDemandResources.Contains(resource)));
    }

    /// <summary>Comes with the next load, and with each one after it.</summary>
    protected void LoadOnDemandResource(AssetBundleResource resource) => onDemandResources.Add(resource);

    protected Texture? UseTex(AssetBundleResource? resource) => resource?.LoadedResource as Texture;

    protected override void OnEnabled()
    {
        BuildingBlockPeriodicUpdateManager.AddToLoop(this);
        BuildingBlockPeriodicUpdateManager.AddToLateLoop(this);
    }

    protected override void OnDisabled()
    {
        BuildingBlockPeriodicUpdateManager.RemoveFromLoop(this);
        BuildingBlockPeriodicUpdateManager.RemoveFromLateLoop(this);
    }

    protected override void OnDestroyed()
    {
        if (Hub.Initialized && Hub.AssetBundles.AssetBundleManager != null)
            Hub.AssetBundles.AssetBundleManager.ReleaseAssetsOf(SceneObject);
    }

    void Import(string name, object value)
    {
        var field = GetType().GetField(name, BindingFlags.Public | BindingFlags.Instance);
        if (field == null)
            return;

        try
        {
            var type = field.FieldType;
            field.SetValue(this, value switch
            {
                int number when type == typeof(int) || type == typeof(long) || type == typeof(float) || type == typeof(double) => Convert.ChangeType(number, type),
                int number when type.IsEnum => Enum.ToObject(type, number),
                float number when type == typeof(float) || type == typeof(double) => Convert.ChangeType(number, type),
                string text when type == typeof(string) => text,
                _ => throw new ArgumentException($"A {type.Name} can't be set to it."),
            });
        }
        catch (ArgumentException)
        {
            Debug.LogErrorFormat("BuildingBlock:ImportParameters() Error occurred setting value on field {0} with value {1}", name, value);
        }
    }

    IEnumerator ReloadTask()
    {
        (isLoadingAssets, AreAllResourcesLoaded) = (true, false);
        var loads = new List<AssetBundleResource>();
        foreach (var (resource, isDeferred) in GetAssetBundleResourceList())
        {
            if (!isDeferred && !resource.IsEmpty)
                loads.Add(resource);
        }

        foreach (var resource in onDemandResources)
        {
            if (resource.IsEmpty)
                continue;

            loads.Add(resource);
            reloadOnDemandResources.Add(resource);
        }

        onDemandResources.Clear();
        loads.ForEach(resource => resource.Load(null, SceneObject, false));
        foreach (var resource in loads)
        {
            while (this != null && resource.IsLoading)
                yield return null;
        }

        if (this != null)
            (isLoadingAssets, AreAllResourcesLoaded) = (false, true);
    }
}
