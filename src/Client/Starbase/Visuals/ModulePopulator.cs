using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Starbase;

/// <summary>
/// Puts the models of a station's modules on their places, and says when all of them can be seen. A model that can't be loaded is missing, and
/// keeps nobody waiting.
/// </summary>
public class ModulePopulator : Behaviour
{
    const int NeverPlaced = 42;

    readonly List<LoadedModuleMetaData> _moduleLoadTracker = new();
    Action? _allModulesLoadedAndVisibleCallback;

    /// <summary>Some models are there at once, while others haven't been asked for.</summary>
    bool _isPlacing;
    SceneObject? _preLoadReference;

    public enum StateEnum
    {
        Idle,
        TemplateLoading,

        /// <summary>The module can be seen, though not all of it is there.</summary>
        MinimalAssetsLoaded,
        TemplateLoaded,
    }

    /// <summary>A model that was placed: a module at one level.</summary>
    public class LoadedModuleMetaData
    {
        public required StarbaseSpec ConfigData { get; init; }
        public required int LoadedLevel { get; init; }
        public required Transform LocatorTransform { get; init; }
        public required AssetBundleResource ModuleResource { get; init; }
        public required AssetBundleResource ScaffoldingResource { get; init; }

        /// <summary>Holds the assets as long as it exists.</summary>
        public required SceneObject AssetBundleObjectReference { get; init; }

        /// <summary>False for the empty place of a module that can't be built yet.</summary>
        public bool ZeroLevelRequirementsMet { get; set; }

        /// <summary>The player watches it come to this level.</summary>
        public bool IsRising { get; init; }
        public bool NeedsScaffolding { get; set; }
        public StateEnum State { get; set; }
        public AssetLODStreaming? AssetStreamer { get; set; }
        public SceneObject? Scaffolding { get; set; }
    }

    /// <summary>Called for each model that was placed.</summary>
    public Action<LoadedModuleMetaData, ModuleVisualData?>? ModuleLoadedCallback { get; set; }

    /// <summary>Finer meshes come by themselves.</summary>
    public bool StreamInAssets { get; private set; } = true;
    static SectionManager Sections => Hub.SectionManager;
    static AssetBundles Bundles => Hub.AssetBundles;

    public int GetModulesActivesCount() => _moduleLoadTracker.Count(static record => record.ZeroLevelRequirementsMet);
    public int GetModulesLoadedCount() => _moduleLoadTracker.Count(static record => record.State >= StateEnum.MinimalAssetsLoaded);

    /// <summary>Fetches the models ahead of time.</summary>
    public void PreloadModules(List<ModuleData> moduleDataCollection)
    {
        ReleasePreloaded();
        _preLoadReference = AssetBundleResource.CreateTrackerObject();
        foreach (var module in moduleDataCollection.Where(IsEnabled))
        {
            if (DefinitionOf(module) is not { } definition || ChooseAsset(module, definition).Asset is not { IsEmpty: false } asset)
                continue;

            asset.PriorityOverride = ResourceLoadPriority.Preload;
            asset.Load(null, _preLoadReference, false);
        }
    }

    /// <summary>Places what isn't there at its level. Those that stand already are left alone.</summary>
    /// <param name="allModulesLoadedAndVisibleCallback">Each time when all can be seen.</param>
    public void PopulateBuiltModules(List<ModuleData> moduleDataCollection, LocatorManager locators, Action allModulesLoadedAndVisibleCallback,
        bool streamAssetsInBackground, bool isAllianceStarbase)
    {
        _allModulesLoadedAndVisibleCallback = allModulesLoadedAndVisibleCallback;
        StreamInAssets = streamAssetsInBackground;
        if (moduleDataCollection == null || locators == null)
        {
            Debug.LogError("ModulePopulator::PopulateBuiltModules needs ModuleData list and Locators to work");
            return;
        }

        _isPlacing = true;
        try
        {
            foreach (var module in moduleDataCollection)
            {
                var known = RecordOf(module);
                if (known is { ZeroLevelRequirementsMet: false } && module.CurrentLevel == 0 && IsBuildReadyOrComplete(module))
                    known = null;
                if (known == null)
                {
                    if (locators.LocatorIdDictionary.TryGetValue(module.ModuleID, out var locator))
                        AddAndLoadModule(module, locator);
                }
                else if (streamAssetsInBackground && known.AssetStreamer is { HasStartedLoading: false } streamer && streamer != null)
                {
                    streamer.LoadAssets();
                }
            }
        }
        finally
        {
            _isPlacing = false;
        }

        ReleasePreloaded();
        CheckOfAllModulesAreVisible();
    }

    public void AddScaffoldingToExistingModule(ModuleData moduleData)
    {
        if (RecordOf(moduleData) is { ScaffoldingResource.IsEmpty: false } record)
            LoadScaffolding(record);
    }

    public void UnloadModules()
    {
        foreach (var record in _moduleLoadTracker)
            Bundles.AssetBundleManager.DestroyObjectAndAssets(record.AssetBundleObjectReference);
        _moduleLoadTracker.Clear();
        ReleasePreloaded();
    }

    protected override void OnDestroyed()
    {
        if (Bundles.AssetBundleManager != null)
            UnloadModules();
    }

    static bool IsEnabled(ModuleData module) => module.ModuleID != ModuleIDConsts.MinigamesBuildingId || MinigamesManager.Instance.IsFeatureEnabled;

    static bool IsBuildReadyOrComplete(ModuleData module) => IsBeingBuilt(module)
        || module.CurrentStatus == BuildStatus.ReadyToBuild || module.CurrentStatus == BuildStatus.UpgradeAvailable_Requirements_Met;

    static bool IsBeingBuilt(ModuleData module) => module.CurrentStatus == BuildStatus.UpgradeInProgress || module.CurrentStatus == BuildStatus.UpgradeComplete;

    static ModuleDefinition? DefinitionOf(ModuleData module) => Bundles.AssetLookup.FindDefinition<ModuleDefinition>(module.ModuleID);

    static (AssetBundleResource Asset, bool IsOfLevel) ChooseAsset(ModuleData module, ModuleDefinition definition) =>
        module.CurrentLevel == 0 && !IsBuildReadyOrComplete(module) ? (definition.Resource, false) : (definition.GetLevelResource(module.CurrentLevel), true);

    /// <summary>Whether the player sees the place, and a module that rises there.</summary>
    internal static bool IsSeen(ModuleData module) => module.Section switch
    {
        StarbaseModuleSection.INTERIOR => Sections.CurrentSection is SectionID.Starbase_Interior or SectionID.Starbase_ModuleDetails,
        StarbaseModuleSection.EXTERIOR => Sections.CurrentSection is SectionID.Starbase_Exterior or SectionID.Starbase_ModuleDetails,
        StarbaseModuleSection.ALLIANCE => Sections.CurrentSection is SectionID.Alliance_Starbase_Management or SectionID.Alliance_Starbase_Build,
        _ => true,
    };

    /// <summary>The newest one at the module's own level.</summary>
    LoadedModuleMetaData? RecordOf(ModuleData module) =>
        _moduleLoadTracker.FindLast(record => record.LoadedLevel == module.CurrentLevel && record.ConfigData.Id == module.ModuleID);

    void AddAndLoadModule(ModuleData module, Transform locator)
    {
        if (module.ModuleID == NeverPlaced || !IsEnabled(module) || DefinitionOf(module) is not { } definition)
            return;

        var (asset, isOfLevel) = ChooseAsset(module, definition);
        if (asset.IsEmpty)
        {
            Debug.LogErrorFormat("ModulePopulator::AddModule Can't find AssetBundleResource of module with ID: {0}", module.ModuleID);
            return;
        }

        var isRising = module.CurrentLevel >= 1 && module.PreviousLevel >= 0 && module.PreviousLevel != module.CurrentLevel && IsSeen(module);
        var record = new LoadedModuleMetaData
        {
            ConfigData = module.ConfigData,
            LoadedLevel = module.CurrentLevel,
            LocatorTransform = locator,
            ModuleResource = asset,
            ScaffoldingResource = definition.ScaffoldingResource,
            AssetBundleObjectReference = AssetBundleResource.CreateTrackerObject(),
            ZeroLevelRequirementsMet = isOfLevel,
            NeedsScaffolding = !definition.ScaffoldingResource.IsEmpty && IsBeingBuilt(module),
            State = StateEnum.TemplateLoading,
            IsRising = isRising,
        };
        _moduleLoadTracker.Add(record);
        asset.PriorityOverride = ResourceLoadPriority.Required;
        if (isRising && !definition.SpawnVFX.IsEmpty)
            Load(definition.SpawnVFX, record, effect => Flash(effect, locator), static () => { });
        Load(asset, record, template => SpawnInstance(template, record), () => GiveUp(record));
    }

    /// <summary>Runs on the hub's routines, as the station may be switched off meanwhile.</summary>
    void Load(AssetBundleResource asset, LoadedModuleMetaData record, Action<SceneObject> show, Action giveUp) => asset.GetLoadedResource<SceneObject>(Hub.CoroutineMonoBehaviour,
        template =>
        {
            // The station may have gone, or the module may have risen again.
            if (this == null || !_moduleLoadTracker.Contains(record) || record.LocatorTransform == null)
                return;
            if (template == null)
                giveUp();
            else
                show(template);
        },
        error =>
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.Starbase, "ModulePopulator - the model of the module {0} is missing: {1}", record.ConfigData.Id, error);
            giveUp();
        },
        record.AssetBundleObjectReference);

    void GiveUp(LoadedModuleMetaData record)
    {
        record.State = StateEnum.MinimalAssetsLoaded;
        CheckOfAllModulesAreVisible();
    }

    void Flash(SceneObject template, Transform locator)
    {
        var effect = Instantiate(template);
        (effect.Transform.Position, effect.Transform.Rotation) = (locator.Position, locator.Rotation);
        if (effect.GetComponent<DestroyAfter>() == null)
            effect.AddComponent<DestroyAfter>();
    }

    void SpawnInstance(SceneObject template, LoadedModuleMetaData record)
    {
        // Whoever came later shows the module as it is now.
        if (_moduleLoadTracker.FindLast(other => other.ConfigData.Id == record.ConfigData.Id) != record)
        {
            GiveUp(record);
            return;
        }

        foreach (var old in record.LocatorTransform.Children.ToArray())
            Destroy(old.SceneObject);
        var instance = Instantiate(template, record.LocatorTransform);
        var models = instance.GetComponentsInChildren<ModuleModel>(includeInactive: true);
        models.ForEach(model => model.Show(record.LoadedLevel, record.IsRising));
        ModuleLoadedCallback?.Invoke(record, instance.GetComponentInChildren<ModuleVisualData>(includeInactive: true));
        record.AssetStreamer = instance.GetComponent<AssetLODStreaming>();
        record.State = StateEnum.TemplateLoaded;
        if (record.AssetStreamer != null && StreamInAssets)
            record.AssetStreamer.LoadAssets();
        if (record.NeedsScaffolding)
            LoadScaffolding(record);
        WaitUntilSeen(record, models).RunApart();
    }

    IEnumerator WaitUntilSeen(LoadedModuleMetaData record, List<ModuleModel> models)
    {
        while (!models.TrueForAll(static model => model == null || model.IsShown) || record.AssetStreamer != null && StreamInAssets && !record.AssetStreamer.AllMeshVisible)
            yield return null;
        if (this != null && _moduleLoadTracker.Contains(record))
            GiveUp(record);
    }

    void LoadScaffolding(LoadedModuleMetaData record)
    {
        if (record.Scaffolding == null)
            Load(record.ScaffoldingResource, record, template => SpawnScaffolding(template, record), static () => { });
    }

    static void SpawnScaffolding(SceneObject template, LoadedModuleMetaData record)
    {
        record.Scaffolding = Instantiate(template, record.LocatorTransform);
        record.Scaffolding.GetComponentsInChildren<ModuleModel>(includeInactive: true).ForEach(model => model.Show(record.LoadedLevel));
    }

    void CheckOfAllModulesAreVisible()
    {
        if (!_isPlacing && _moduleLoadTracker.TrueForAll(static record => record.State == StateEnum.MinimalAssetsLoaded))
            _allModulesLoadedAndVisibleCallback?.Invoke();
    }

    void ReleasePreloaded()
    {
        if (_preLoadReference != null)
            Bundles.AssetBundleManager.DestroyObjectAndAssets(_preLoadReference);
        _preLoadReference = null;
    }
}
