using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.Utils;

/// <summary>
/// Fills a model with its meshes and materials after it was placed in the scene, in the quality of the device: what is light first, so that
/// something is seen at once. What can't be loaded is missing, and keeps nobody waiting.
/// </summary>
public partial class AssetLODStreaming : Behaviour
{
    public enum LoadBehaviourEnum
    {
        PlaceholderToDeviceQuality,
        PlaceHolderOnly,

        /// <summary>Finer meshes follow as the model grows on the screen.</summary>
        LODChain,

        DeviceQualityOnly
    }

    const string HolderName = "mesh_";
    const int Placeholder = -1;

    [Stored] public LoadBehaviourEnum LoadBehaviour;
    [Stored] bool _spawnAtZero;
    [Stored] bool _rebindAnimator;

    /// <summary>The models by level, the placeholder first.</summary>
    readonly SortedList<int, SceneObject> _meshes = new();

    MeshQualityReferences? _meshQ;
    Transform _holder = null!;
    Routine? _loading;
    int? _deviceQualityOverride;
    bool _overrideForcePlaceholderMaterial;

    /// <summary>Each time a renderer gets a material.</summary>
    public HubEvent<Renderer, Material> OnMaterialLoadedCallback;

    public HubEvent OnAssetsAreVisible;

    /// <summary>The level, -1 for the placeholder, and its mesh.</summary>
    public HubEvent<int, SceneObject> OnLODLevelEndLoad;

    public bool HasStartedLoading { get; private set; }
    public bool LoadingCompleted { get; private set; }
    public bool TargetQualityReached { get; private set; }
    public bool AllMeshVisible { get; private set; }
    public int TargetLOD { get; private set; }

    /// <summary>The finest is the last.</summary>
    public IList<SceneObject> LoadedMeshHolders => _meshes.Values;

    List<MeshQualityReferences.MaterialLink> Materials => _meshQ == null ? [] : _meshQ.MeshMaterials;
    int LevelCount => _meshQ == null ? 0 : _meshQ.MeshQualities.Count + (_meshQ.MeshPlaceholder != null ? 1 : 0);

    /// <summary>A model that is there in one piece, made to come in as a streamed one does: a placeholder first, then itself.</summary>
    public static SceneObject Wrap(AssetBundleResource loaded, Transform parent)
    {
        var model = new SceneObject("model");
        model.SetActive(false);
        model.Transform.SetParent(parent, false);
        new SceneObject(HolderName + "holder").Transform.SetParent(model.Transform, false);
        var meshes = model.AddComponent<MeshQualityReferences>();
        meshes.MeshPlaceholder = loaded.LoadedResource as SceneObject;
        meshes.MeshQualities.Add(loaded);
        model.AddComponent<AssetLODStreaming>();
        model.SetActive(true);
        return model;
    }

    /// <summary>Begins at once, for whoever has placed the model while it is still switched off.</summary>
    public void LoadAssets()
    {
        if (LoadingCompleted || _loading is { IsDone: false })
            return;

        _meshQ = GetComponent<MeshQualityReferences>();
        if (_meshQ == null || ShipUtilityEditor.GetChildTransformByName(Transform, HolderName) is not { } holder)
        {
            LoadingCompleted = AllMeshVisible = true;
            return;
        }

        _holder = holder;
        _loading = Load().RunApart();
    }

    /// <summary>A higher level is finer.</summary>
    public int GetDeviceQuality() => _deviceQualityOverride ?? QualityManager.Instance.QualitySetting switch
    {
        QualityManagerSetting.MD => Math.Max(0, LevelCount - 2),
        QualityManagerSetting.LD => Math.Max(0, LevelCount - 3),
        _ => Math.Max(0, LevelCount - 1),
    };

    /// <summary>Has to be called before the loading begins.</summary>
    public void OverrideDeviceQuality(int quality, bool forcePlaceholderMaterial)
    {
        _meshQ = GetComponent<MeshQualityReferences>();
        _deviceQualityOverride = Math.Clamp(quality, 0, Math.Max(0, LevelCount - 1));
        _overrideForcePlaceholderMaterial = forcePlaceholderMaterial;
    }

    protected override void OnEnabled() => LoadAssets();

    protected override void OnDestroyed()
    {
        Hub.Coroutine.StopCoroutine(_loading);
        Hub.AssetBundles.AssetBundleManager.ReleaseAssetsOf(SceneObject);
    }

    IEnumerator Load()
    {
        HasStartedLoading = true;
        if (_meshQ != null && _meshQ.MeshPlaceholder != null)
            Place(Placeholder, _meshQ.MeshPlaceholder);
        LoadMaterials();

        TargetLOD = GetDeviceQuality();
        var hasPlaceholder = _meshes.Count > 0;
        switch (LoadBehaviour)
        {
            case LoadBehaviourEnum.PlaceHolderOnly when hasPlaceholder:
                break;
            case LoadBehaviourEnum.PlaceHolderOnly:
                yield return LoadMesh(0, ResourceLoadPriority.Required);
                break;
            case LoadBehaviourEnum.LODChain:
                yield return LoadMesh(0, ResourceLoadPriority.Required);
                yield return LoadChain();
                break;
            case LoadBehaviourEnum.PlaceholderToDeviceQuality when !hasPlaceholder:
                yield return LoadMesh(0, ResourceLoadPriority.Required);
                yield return LoadMesh(TargetLOD, ResourceLoadPriority.Default);
                break;
            default:
                yield return LoadMesh(TargetLOD, hasPlaceholder ? ResourceLoadPriority.Default : ResourceLoadPriority.Required);
                break;
        }

        LoadingCompleted = true;
        Refresh();
    }

    void LoadMaterials()
    {
        var onlyPlaceholder = LoadBehaviour == LoadBehaviourEnum.PlaceHolderOnly || _overrideForcePlaceholderMaterial;
        var onlyShowMax = LoadBehaviour == LoadBehaviourEnum.DeviceQualityOnly && !_overrideForcePlaceholderMaterial;
        foreach (var link in Materials)
        {
            foreach (var first in onlyShowMax ? link.MaterialReferences : link.MaterialPlaceholderReferences)
                first.PriorityOverride = ResourceLoadPriority.Required;
            link.LoadMaterials(SceneObject, onlyPlaceholder, onlyShowMax, Refresh);
        }
    }

    IEnumerator LoadMesh(int level, ResourceLoadPriority priority)
    {
        var meshes = _meshQ == null ? [] : _meshQ.MeshQualities;
        level = Math.Min(level, meshes.Count - 1);
        while (!AssetBundleManager.Initialized && (level < 0 || !meshes[level].IsLoaded))
            yield return null;

        if (level >= 0 && !_meshes.ContainsKey(level))
        {
            var mesh = meshes[level];
            mesh.PriorityOverride = priority;
            yield return WaitForLoadedResource.LoadAndWait(mesh, SceneObject, bootStrapLoad: true);
            if (mesh.LoadedResource is SceneObject template && template != null)
                Place(level, template);
        }
    }

    /// <summary>Ends when the model has been close enough for each of its levels.</summary>
    IEnumerator LoadChain()
    {
        var asked = new HashSet<int> { 0 };
        while (asked.Count <= TargetLOD)
        {
            var level = LevelOnScreen();
            if (asked.Add(level))
                yield return LoadMesh(level, ResourceLoadPriority.Default);
            LoadingCompleted |= asked.Count > 1;
            yield return null;
        }
    }
}
