using System.Collections.Generic;
using static Vantro.Orvex.Starbase.StarbaseSectionChanger;

namespace Vantro.Orvex.Starbase;

/// <summary>Loads the halves of the station, and keeps the models of their modules up to date.</summary>
public partial class StarbaseManager
{
    /// <summary>Ahead of time, after everything else.</summary>
    public void PreloadStarbase(StarbaseModuleSection section)
    {
        HalfOf(section).Loader.Preload();
        if (_starbaseServiceCache.Service?.GetStarbaseDetailedData() is { } data)
            HalfOf(section).Populator.PreloadModules(ModulesOf(section, data));
    }

    /// <summary>Shows the station, and loads the half unless that has begun.</summary>
    public void LoadAndCreateStarbase(StarbaseModuleSection section)
    {
        EnableStarbaseRoot();
        var half = HalfOf(section);
        if (half.IsLoading)
            return;

        half.IsLoading = true;
        StarbaseShouldBeLoadingSection = section == StarbaseModuleSection.EXTERIOR ? StarbaseLoadingSection.Exterior : StarbaseLoadingSection.Interior;
        half.Loader.LoadPrefabs(skeleton => OnSkeletonLoaded(half, skeleton));
        UpdateStarbaseVisuals();
    }

    /// <summary>All of it can be seen, or will never come.</summary>
    public bool SectionReadyForEntering(StarbaseModuleSection section)
    {
        var half = HalfOf(section);
        return half.Loader.FullyInitialised() && half.Surroundings.TrueForAll(static model => model == null || model.IsShown) && (half.AreModulesVisible || half.Locators == null);
    }

    /// <summary>Gives up the rooms; the rest stays.</summary>
    public void UnloadStarbase(StarbaseModuleSection section)
    {
        if (section != StarbaseModuleSection.INTERIOR)
            return;

        _interiorAmbienceController.UnloadAll();
        _interior.Loader.Unload();
        _interior.Populator.UnloadModules();
        _interior.Modules.ForEach(module => ModuleVisualDataLookup.Remove(module.ModuleID));
        _interior.Modules.Clear();
        (_interior.IsLoading, _interior.AreModulesVisible, _interior.Locators) = (false, false, null);
    }

    /// <summary>Places what is new, and changes what has risen.</summary>
    public void UpdateStarbaseVisuals()
    {
        if (_starbaseServiceCache.Service?.GetStarbaseDetailedData() is not { } data)
            return;

        Populate(StarbaseModuleSection.INTERIOR, StarbaseLoadingSection.Interior, ModulesOf(StarbaseModuleSection.INTERIOR, data));
        if (_exterior.Locators != null)
            Populate(StarbaseModuleSection.EXTERIOR, StarbaseLoadingSection.Exterior, [.. ModulesOf(StarbaseModuleSection.EXTERIOR, data), .. UpdateFakeModules()]);
    }

    static List<ModuleData> ModulesOf(StarbaseModuleSection section, StarbaseDetailedData data) =>
        section == StarbaseModuleSection.EXTERIOR ? data.ExteriorModulesList : data.InteriorModulesList;

    static ModuleData Fake(ModuleData? known, int id, int level)
    {
        if (known?.CurrentLevel == level)
            return known;

        var spec = new StarbaseSpec { Id = id, Section = (int)StarbaseModuleSection.EXTERIOR };
        for (var i = 0; i <= level; i++)
            spec.Levels.Add(new StarbaseSpec.Types.Level());
        known?.Dispose();
        return new ModuleData(level, spec, 0, null);
    }

    StarbaseHalf HalfOf(StarbaseModuleSection section) => section == StarbaseModuleSection.EXTERIOR ? _exterior : _interior;

    void Populate(StarbaseModuleSection section, StarbaseLoadingSection loading, List<ModuleData> modules)
    {
        var half = HalfOf(section);
        if (half.Locators != null)
            half.Populator.PopulateBuiltModules(modules, half.Locators, () => half.AreModulesVisible = true,
                StarbaseShouldBeLoadingSection == loading || StarbaseShouldBeLoadingSection == StarbaseLoadingSection.Both, false);
    }

    void OnSkeletonLoaded(StarbaseHalf half, SceneObject skeleton)
    {
        half.Locators = skeleton.GetComponent<LocatorManager>();
        // The half may still be hidden.
        half.Surroundings = skeleton.GetComponentsInChildren<ModuleModel>(includeInactive: true);
        half.Surroundings.ForEach(static model => model.Show(0));
        if (skeleton.GetComponent<SubAssetSpawner>() is { } life)
            life.SpawnAllOnce();
        if (half.Locators == null)
            Debug.LogErrorFormat((int)OrvexLogGroups.Starbase, "StarbaseManager::OnSkeletonLoaded - {0} has no LocatorManager, so that no module can be placed", skeleton.Name);
        UpdateStarbaseVisuals();
    }

    ModuleData[] UpdateFakeModules() =>
    [
        _fakeRing = Fake(_fakeRing, FakeRingModuleId, GetMaxBuiltDryDockLevel()),
        _fakeHull = Fake(_fakeHull, FakeHullModuleId, Service.GetCurrentLevel(OpsModuleId)),
    ];

    void ModuleLoaded(ModulePopulator.LoadedModuleMetaData metaData, ModuleVisualData? visualData)
    {
        var id = (int)metaData.ConfigData.Id;
        if (visualData == null || id is FakeRingModuleId or FakeHullModuleId)
            return;

        visualData.BindConfigurationData(metaData.ConfigData, metaData.LoadedLevel, GetModuleData(id));
        var half = HalfOf(visualData.ModuleSection);
        if (ModuleVisualDataLookup.TryGetValue(id, out var old))
        {
            half.Modules.Remove(old);
            if (old != null)
                Destroy(old.SceneObject);
        }

        ModuleVisualDataLookup[id] = visualData;
        half.Modules.Add(visualData);
        OnModuleVisualDataUpdatedEvent.Raise();
    }

    void OnStarbaseModulesChanged(List<int> modules)
    {
        if (SceneObject.ActiveInHierarchy)
            UpdateStarbaseVisuals();
        else
            NoteUntoldLevels();
    }

    void OnModuleDataStateChanged(ModuleData module)
    {
        if (IsActiveAndEnabled && !module.IsAllianceModule && module.CurrentStatus == BuildStatus.UpgradeInProgress)
            HalfOf(module.Section).Populator.AddScaffoldingToExistingModule(module);
    }

    void RequestHarvestResourcesEventHandler(ModuleData module)
    {
        if (!ModuleVisualDataLookup.TryGetValue(module.ModuleID, out var visual) || visual == null)
        {
            Debug.LogErrorFormat("[ Starbase Manager ] OnDidHarvestResourceEvent – Cannot trigger harvest effect as the key {0} is not found in the ModuleVisualDataLookup dictionary. The dictionary's count is {1}",
                module.ModuleID, ModuleVisualDataLookup.Count);
            return;
        }

        ResourceCollectionEvents.FireResourceCollected(module.ResourceSpec?.IdRefs?.ArtId ?? 0);
        visual.TriggerRequestResourceHarvestEffect();
    }
}
