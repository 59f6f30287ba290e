using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Alliances;

/// <summary>The ways to the station and between its parts. One part of it is shown at a time.</summary>
public partial class AllianceStarbaseManager
{
    readonly List<ModuleVisualData> _moduleVisualDatas = [];
    Routine? _transition;
    bool _isFirstTimeViewingModules = true;
    (ModuleData Module, bool PostEvent)? _goToModule;

    /// <summary>A module was placed, or has another model.</summary>
    public HubEvent OnModuleVisualDataUpdatedEvent;

    /// <summary>More is known about it than before.</summary>
    public HubEvent StationUpdatedEvent;

    /// <summary>Null while its scene isn't loaded.</summary>
    public AllianceStarbaseStage? Stage { get; private set; }

    /// <summary>The modules that stand, by their ids.</summary>
    public Dictionary<int, ModuleVisualData> ModuleVisualDataLookup { get; } = [];

    public int CurrentStationIndex { get; private set; }
    public int ASBStationsCount => Stations.Length;
    public ASBStationInstance? CurrentStation => Stations.ElementAtOrDefault(CurrentStationIndex);

    /// <summary>Without a keel there is nothing that the others could hang on.</summary>
    List<ModuleData> ShownModules => HasAllianceStarbase() ? Modules : Modules.FindAll(static module => module.ModuleID == ModuleIDConsts.ASBOperationsModuleId);

    ASBStationInstance[] Stations => Stage == null ? [] : Stage.Stations;

    static bool IsExplained => PersistentPrefsManager.Instance.GetBool(AllianceStarbaseTutorialSeenKey, false, true);

    static bool IsAtStation => Sections.CurrentSection is SectionID.Alliance_Starbase_Management or SectionID.Alliance_Starbase_Build;

    /// <param name="stage">Null when its scene goes.</param>
    public void SetStage(AllianceStarbaseStage? stage)
    {
        (Stage, CurrentStationIndex, _transition) = (stage, 0, null);
        _moduleVisualDatas.Clear();
        ModuleVisualDataLookup.Clear();
        foreach (var station in Stations)
            station.ModulePopulator.ModuleLoadedCallback = OnModuleLoaded;
    }

    /// <summary>Once for each time that the station is loaded.</summary>
    public bool IsFirstTimeViewingModules()
    {
        var isFirst = _isFirstTimeViewingModules;
        _isFirstTimeViewingModules = false;
        return isFirst;
    }

    public void PreloadStarbase() => Array.ForEach(Stations, station => station.Preload(ShownModules));

    public void LoadAndCreateCurrentStation()
    {
        EnableAllianceStarbaseVisuals();
        CurrentStation?.LoadPrefabs(() => ShownModules);
    }

    /// <summary>Shows it in place of the player's own station, until that is looked at again.</summary>
    public void EnableAllianceStarbaseVisuals()
    {
        if (Stage == null)
            return;
        StarbaseManager.Instance.SetAllianceView();
        Array.ForEach(Stations, station => station.VisualsHolder.SetActive(station == CurrentStation));
    }

    /// <summary>All of the part that is shown can be seen, or will never come.</summary>
    public bool SectionReadyForEntering() => CurrentStation?.IsReady != false;

    /// <summary>Lists the modules of the part that is shown.</summary>
    public List<ModuleVisualData> GetModuleVisualDataForCurrentStation() =>
        CurrentStation?.LocatorManager is var locators && locators != null ? _moduleVisualDatas.FindAll(visual => visual != null && locators.LocatorIdDictionary.ContainsKey(visual.ModuleID)) : [];

    public void UnloadSecondaryStarbaseVisuals()
    {
        foreach (var station in Stations.Skip(1))
            station.UnloadStationVisuals();
        CurrentStationIndex = 0;
    }

    public void UnloadStarbaseVisuals()
    {
        Array.ForEach(Stations, static station => station.UnloadStationVisuals());
        _moduleVisualDatas.Clear();
        ModuleVisualDataLookup.Clear();
        (CurrentStationIndex, _isFirstTimeViewingModules) = (0, true);
    }

    /// <returns>The place in the row of the one that is shown next.</returns>
    public int GoToNextStation() => GoToStationIndex((CurrentStationIndex + 1) % Math.Max(1, ASBStationsCount), null);

    /// <inheritdoc cref="GoToNextStation"/>
    public int GoToPreviousStation() => GoToStationIndex((CurrentStationIndex + ASBStationsCount - 1) % Math.Max(1, ASBStationsCount), null);

    /// <inheritdoc cref="GoToNextStation"/>
    public int GoToStationIndex(int index, Action? callback)
    {
        if (Stage == null || index >= ASBStationsCount || _transition is { IsDone: false })
            return CurrentStationIndex;

        _transition = Routines.StartCoroutine(Travel(Stage, index, callback));
        return index;
    }

    /// <summary>Opens the screen of a module, from anywhere.</summary>
    /// <param name="postEvent">Tells the game that the player has chosen it.</param>
    public static void RequestSectionChangeToModule(ModuleData moduleData, bool postEvent)
    {
        var manager = Instance;
        manager._goToModule = (moduleData, postEvent);
        if (IsAtStation)
        {
            Routines.StartCoroutine(manager.GoToModule());
            return;
        }

        Sections.OnSectionChangeCompleted -= manager.OnSectionChanged;
        if (SectionID.Alliance_Starbase_Management.Enter())
            Sections.OnSectionChangeCompleted += manager.OnSectionChanged;
    }

    /// <summary>What a requirement leads to.</summary>
    public void TrySectionChangeToModule(ModuleData? moduleData)
    {
        if (Alliance == null)
            SectionID.Alliance_Join.Enter();
        else if (IsExplained && HasAllianceStarbase() && moduleData != null)
            AllianceStarbaseBuildSectionDirector.RequestSectionChangeToModuleWithHistory(moduleData);
        else
            Enter();
    }

    /// <summary>Leads to the station, or to its beginning. Whoever has never been there reads first what it is about.</summary>
    public void Enter()
    {
        var entrance = HasAllianceStarbase() ? SectionID.Alliance_Starbase_Management : SectionID.Alliance_Starbase_Build;
        if (IsExplained)
        {
            entrance.Enter();
            return;
        }

        (_allianceStarbaseSlideShowDialogContext.HasNextSection, _allianceStarbaseSlideShowDialogContext.NextSectionID) = (true, entrance);
        PersistentPrefsManager.Instance.SetBool(AllianceStarbaseTutorialSeenKey, true, true);
        SectionID.SlideShowDialog.Enter(_allianceStarbaseSlideShowDialogContext);
    }

    /// <summary>Explains the station once more, for whoever asks, and leads back afterwards.</summary>
    public void Explain()
    {
        _allianceStarbaseSlideShowDialogContext.HasNextSection = false;
        SectionID.SlideShowDialog.Enter(_allianceStarbaseSlideShowDialogContext);
    }

    void OnSectionChanged(SectionStatus status)
    {
        Sections.OnSectionChangeCompleted -= OnSectionChanged;
        if (IsAtStation)
            Routines.StartCoroutine(GoToModule());
    }

    IEnumerator GoToModule()
    {
        while (Stage != null && !Array.TrueForAll(Stations, static station => station.LocatorManager != null))
        {
            Array.ForEach(Stations, station => station.LoadPrefabs(() => ShownModules));
            yield return null;
        }

        if (_goToModule is not { } wish || Stage == null)
            yield break;

        _goToModule = null;
        var index = Array.FindIndex(Stations, station => station.LocatorManager!.LocatorIdDictionary.ContainsKey(wish.Module.ModuleID));
        if (index >= 0 && index != CurrentStationIndex)
        {
            GoToStationIndex(index, null);
            while (_transition is { IsDone: false })
                yield return null;
        }

        if (wish.PostEvent)
            GameEvents.STARBASE_MODULE_SELECTED.Post();
        Sections.TriggerSectionChange(SectionID.Alliance_Starbase_Build, new AllianceStarbaseModuleDataContext(this, wish.Module, Alliance), false, false, allowSameSection: true);
    }

    /// <summary>The camera flies off to one side, and arrives from the other.</summary>
    IEnumerator Travel(AllianceStarbaseStage stage, int index, Action? callback)
    {
        var isForward = CurrentStationIndex < index;
        Rig.SetFrameProvider(isForward ? stage.RightView : stage.LeftView, stage.Flight, false);
        ScreenManager.FadeCameraToBlack(true, stage.FadeDuration, false);
        yield return stage.FadeDuration;

        CurrentStationIndex = index;
        LoadAndCreateCurrentStation();
        OnModuleVisualDataUpdatedEvent.Raise();
        Rig.SetFrameProvider(isForward ? stage.LeftView : stage.RightView, false);
        do
            yield return null;
        while (stage != null && !SectionReadyForEntering());

        ScreenManager.FadeCameraToBlack(false, stage!.FadeDuration, false);
        Rig.SetFrameProvider(stage.UserView, stage.Flight, false);
        yield return stage.FadeDuration;
        callback?.Invoke();
    }

    /// <summary>The job that led to a new level ends a moment after it, and only then is the scaffolding gone.</summary>
    IEnumerator UpdateStationVisualsSoon()
    {
        yield return 0.2f;
        UpdateStationVisuals();
    }

    void UpdateStationVisuals()
    {
        StationUpdatedEvent.Raise();
        if (Stage != null)
            CurrentStation?.UpdateStationVisuals(ShownModules);
    }

    void OnModuleLoaded(ModulePopulator.LoadedModuleMetaData metaData, ModuleVisualData? visual)
    {
        var id = (int)metaData.ConfigData.Id;
        if (visual == null || GetModuleData(id) is not { } module)
            return;

        visual.BindConfigurationData(metaData.ConfigData, metaData.LoadedLevel, module);
        if (ModuleVisualDataLookup.TryGetValue(id, out var old))
            _moduleVisualDatas.Remove(old);
        ModuleVisualDataLookup[id] = visual;
        _moduleVisualDatas.Add(visual);
        OnModuleVisualDataUpdatedEvent.Raise();
    }

    void OnModuleDataStateChanged(ModuleData module)
    {
        if (Stage != null && module.IsAllianceModule && module.CurrentStatus == BuildStatus.UpgradeInProgress)
            Array.ForEach(Stations, station => station.ModulePopulator.AddScaffoldingToExistingModule(module));
    }
}
