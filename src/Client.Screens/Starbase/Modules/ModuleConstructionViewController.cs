using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Starbase.UI;

/// <summary>A module of the station from close by: what it does now and at its next level, what that takes, and the way to what it opens.</summary>
public partial class ModuleConstructionViewController : ViewController<ModuleDataContext>, IActionHandler
{
    static readonly int ModuleGenerationHash = NameHash.Of("ModuleGeneration");
    static readonly int DetailsStateHash = NameHash.Of("DetailsState");
    static readonly int GoToButtonVisibleHash = NameHash.Of("GoToButtonVisible");
    static readonly int WarehouseFullHash = NameHash.Of("WarehouseFull");

    [Stored] TextLocalizer _moduleName;
    [Stored] TextLocalizer _loreLocalizer;
    [Stored] SceneObject _resourceIconContainer;
    [Stored] ImageSelector _resourceIcon;
    [Stored] ColourSelector _resourceColour;
    [Stored(Optional = true)] AbstractStatWidget? _statGroupWidget;
    [Stored(Optional = true)] StatGroupWidget? _levelStatWidget;
    [Stored] MultiLevelStatWidget _multiLevelStatWidget;
    [Stored] BaseListContainer _buffStatsList;
    [Stored] ModuleInfoWidget _infoWidget;
    [Stored] ModuleStatusWidget _statusWidget;

    /// <summary>The upgrade, and its job while that runs.</summary>
    [Stored] ActionableJobWidget _upgrade;

    /// <summary>What the upgrade says as long as there is nothing to upgrade.</summary>
    [Stored] ActionLocaleSetting _firstLevelSettings;
    [Stored] GenericHudResourcesWidget _resources;

    /// <summary>An action that only this kind of module has.</summary>
    [Stored] ModuleActionControl _moduleAction;
    [Stored(Optional = true)] SemaphoreButtonListener? _backToStationButton;
    [Stored] Animator _screenStateAnimator;
    [Stored] TabBar _tabBar;
    [Stored] GenericButtonContext[] _tabOptions = [];
    [Stored] ModuleConstructionLocaleSettings _moduleLocaleSettings;
    [Stored] ModuleConstructionPipSettings _moduleConstructionPipSettings;

    /// <summary>About a new level.</summary>
    readonly AwaitedWords _words = new();
    IJob? _followedJob;
    ModuleData? _risen;

    /// <summary>The page that the player left last: a new level is shown on a screen of its own.</summary>
    (ModuleData? Module, int Tab) _left;

    public enum ScreenState
    {
        Build, Upgrade, Upgrading, MissingRequirements, MaxLevel, BuildComplete
    }

    ModuleData Module => CanvasContext.ModuleData!;
    ActionElementWidget? UpgradeAction => _upgrade.ActionGroupElement;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        CanvasContext?.Owner?.GetGenericActionStatus(target, type, behaviourMask) ?? ActionStatus.Disabled;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        CanvasContext?.Owner?.RequestAction(target, type, index, behaviourMask, callback) == true;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback) => CanvasContext?.Owner?.RequestAction(target, type, index, costs, behaviourMask, callback) == true;

    protected override void OnDidBindCanvasContext()
    {
        if (_risen != Module)
            _words.Forget();
        if (Module == null)
            return;

        InitializeAllUpgradeData();
        InitializeAllUpgradeDataWithMilitaryMight();
        OnBuildStatusChanged(Module);
        UpdateMultiLevelStatWidget();
        Hear(ref Module.OnBuildStatusChanged, OnBuildStatusChanged);
        Hear(ref Module.OnModuleUpgraded, OnModuleUpgradedEventHandler);
        FollowJob();
        RefreshCanvasResourceList();
        _infoWidget.Present(this, Module);
        _statusWidget.Present(this, Module);
        SpeakOfLevel();
        _upgrade.Present(this, Module);
        ShowNames();
        _buffStatsList.ClearAndGenerateContents(this, _allUpgradeDataWithMilitaryMight);
        ShowFunction();

        // Subscribed after the widgets, which show the news while this may already close the screen.
        Hear(Module.DirtyFlagsObservable, ModuleDataOnOnReactiveEvent);
    }

    protected override void OnUpdate()
    {
        if (_words.AreDue(SectionID.Starbase_ModuleDetails) && _words.Wait(MissionManager.Instance.IsToSpeakOf(_risen!)))
            BackToStation();
    }

    protected override void AboutToShow()
    {
        if (CanvasContext is not { ModuleData: not null })
            return;

        if (UpgradeAction != null)
            Hear(ref UpgradeAction.OnButtonClicked, HandleButtonClicked);

        OnBuildStatusChanged(Module);
        ShowFunction();
        Hear(ref BuffEvents.GlobalBuffsUpdatedEvent, OnBuffsUpdated);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnFleetsChanged);
        ShowRunningUpgrade();
        if (_backToStationButton != null)
            Hear(_backToStationButton.onClick, BackToStation);
        _tabBar.ClearAndGenerateContents(this, _tabOptions);
        _tabBar.SelectElement(Sections.Activation.isGoBackStep && _left.Module == Module ? _left.Tab : 0);

        StartRoutine(SetupPip());
        UpdateGoToButtonState();
        BindTotalOfficerLevel();
        _screenStateAnimator.SetBoolSafe(WarehouseFullHash, Module.WarehouseFull);
    }

    protected override void AboutToHide()
    {
        ReleaseTotalOfficerLevel();

        if (_statGroupWidget != null)
            _statGroupWidget.ReleaseComparedData();
        _statGroupWidget.Drop();
        _levelStatWidget.Drop();
        _multiLevelStatWidget.Drop();
        _left = (CanvasContext?.ModuleData, _tabBar.SelectedIndex);
        _tabBar.ClearContents();

        ReleaseGoToButton();
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        foreach (var widget in new Widget?[] { _infoWidget, _statusWidget, _statGroupWidget, _levelStatWidget, _upgrade, _resources })
            widget.Drop();
        _allUpgradeData.Clear();
        _allUpgradeDataWithMilitaryMight.Clear();
        if (Module == null)
            return;

        Await(null);
        LetJobGo();
    }

    void SetState(ScreenState state)
    {
        _screenStateAnimator.SetIntegerSafe(DetailsStateHash, (int)state);
        SetModuleGeneration(state == ScreenState.Upgrading && Module.GetActionJob(ActionType.Upgrade) is { } job ? job.Tier : Module.CurrentLevelGeneration);
    }

    void SetModuleGeneration(int generation) => _screenStateAnimator.SetIntegerSafe(ModuleGenerationHash, generation);

    void RefreshCanvas() => canvasController.RefreshAppearance();

    void OnBuildStatusChanged(ModuleData moduleData)
    {
        SetState(StateOf(moduleData));
        UpdateStatsWidget();
        _levelStatWidget.Present(this, moduleData);
        UpdateGoToButtonState();
        ShowMissing();
    }

    static ScreenState StateOf(ModuleData module)
    {
        var status = module.CurrentStatus;
        return status == BuildStatus.UpgradeInProgress ? ScreenState.Upgrading
            : status == BuildStatus.UpgradeAvailable_Requirements_Not_Met || IsAnyNotMet(module) ? ScreenState.MissingRequirements
            : module.CurrentLevel >= module.MaxLevel ? ScreenState.MaxLevel
            : status == BuildStatus.UpgradeComplete ? ScreenState.BuildComplete
            : module.CurrentLevel == 0 ? ScreenState.Build
            : ScreenState.Upgrade;
    }

    static bool IsAnyNotMet(ModuleData module)
    {
        foreach (var requirement in module.GetRequirements(ActionType.Upgrade) ?? [])
        {
            if (!requirement.IsMet)
                return true;
        }

        return false;
    }

    /// <summary>Research that was finished since the last visit may have changed it.</summary>
    void ShowFunction() => _moduleAction.UpdateModuleData(Module);

    /// <summary>What a drydock offers depends on where its ship is, and in what state.</summary>
    void OnFleetsChanged(List<FleetPlayerData> fleets) => ShowFunction();

    void ShowRunningUpgrade()
    {
        var status = Module.GetActionStatus(ActionType.Upgrade);
        if (status.IsSameOrder(ActionStatus.InProgress))
            SetState(ScreenState.Upgrading);
        else if (status == ActionStatus.Complete)
            SetState(ScreenState.BuildComplete);
        else
            return;
        RefreshCanvas();
    }

    void SpeakOfLevel()
    {
        if (UpgradeAction != null)
            UpgradeAction.LocaleSettings = Module.CurrentLevel == 0 ? _firstLevelSettings : null;
    }

    void ShowNames()
    {
        if (_moduleLocaleSettings.TryGetNameContext(false, false, out var name))
            _moduleName.SetContext(new LocaleTextContext(name) { IdentifierParameters = [Module.ModuleID] });
        _resourceIconContainer.SetActive(Module.IsResourceBuilding);
        if (Module.ResourceSpec is { } resource)
            ResourceSigns.Show(_resourceIcon, _resourceColour, resource);
        _loreLocalizer.SetContext(new LocaleTextContext(_moduleLocaleSettings.LoreContext) { IdentifierParameters = [Module.ModuleID] });
    }

    void UpdateStatsWidget()
    {
        if (_statGroupWidget == null)
            return;
        if (Module.CurrentLevel < Module.MaxLevel)
            _statGroupWidget.Compare(Module, Module.NextLevel);
        else
            _statGroupWidget.ReleaseComparedData();
        _statGroupWidget.Present(this, Module);
    }

    /// <summary>Shows the resources with the room that the next level's have.</summary>
    void RefreshCanvasResourceList()
    {
        var resources = PlayerResourcesManager.Instance.GetDefaultHUDResourcesWithCaps(true, Module.NextLevelGeneration, false);
        if (CanvasContext.ResourceList is { } shown)
            shown.UpdateData(resources, shown.HardResource);
        else
            CanvasContext.ResourceList = GenericHudResourcesData.WithHardCurrency(resources);
        CanvasContext.ResourceList.TriggerUpdatedStateEvent();
        _resources.Present(this, CanvasContext.ResourceList);
    }

    IEnumerator SetupPip()
    {
        yield return null;
        if (CanvasContext != null)
            _moduleConstructionPipSettings.Apply(_goToButtonPipWidget, Module.ModuleID, ModulePipPlacement.Details);
    }

    void ModuleDataOnOnReactiveEvent(int dirtyFlags)
    {
        FollowJob();
        if ((dirtyFlags & ModuleData.DirtyFlagsConsts.Level) != 0)
        {
            _risen = Module;
            _words.Expect();
            OnModuleUpgradedEventHandler(Module);
            ShowOfficers();
        }

        // Whoever is being shown how it is done goes on in the station. Others stay, also to read what the next level still lacks.
        if ((dirtyFlags & ModuleData.DirtyFlagsConsts.BuildStatus) != 0 && TutorialManager.IsBlockingInput)
        {
            BackToStation();
            return;
        }

        RefreshCanvas();
        UpdateStatsWidget();
        ShowMissing();
        _screenStateAnimator.SetBoolSafe(WarehouseFullHash, Module.WarehouseFull);
        RefreshCanvasResourceList();
    }

    void OnJobUpdated(int dirtyFlags)
    {
        if (Module.GetActionStatus(ActionType.Upgrade) != ActionStatus.Complete)
            return;
        SetState(ScreenState.BuildComplete);
        RefreshCanvas();
    }

    /// <summary>The upgrade may begin while the screen is open.</summary>
    void FollowJob()
    {
        var job = Module.GetActionJob(ActionType.Upgrade);
        if (ReferenceEquals(job, _followedJob))
            return;
        LetJobGo();
        _followedJob = job;
        job?.DirtyFlagsObservable.Subscribe(OnJobUpdated);
    }

    void LetJobGo()
    {
        _followedJob?.DirtyFlagsObservable.Unsubscribe(OnJobUpdated);
        _followedJob = null;
    }

    void BackToStation() => StarbaseManager.Instance.BackToStation(Module, true);
}
