using System;
using System.Collections.Generic;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.Alliances.Starbases;

/// <summary>The common station with all that goes on there: what floats over its modules, what is being built, where it lies, and its recall.</summary>
public class AllianceStarbaseViewController : StationUIViewControllerBase<AllianceStarbaseDataContext>, IDataContextProvider, IActionHandler, IFallbackActionHandler
{
    static readonly int StateHash = NameHash.Of("State");
    static readonly int ArrowsHash = NameHash.Of("StationNavigationArrowState");
    static readonly int CanRepairHash = NameHash.Of("CanRepair");
    static readonly LocaleTextContext OnOtherServer = new("territory_error_8", "shared_common");

    [Stored] Animator _animator;
    [Stored] AllianceLocaleSettings _allianceLocaleSettings;

    /// <summary>The name of its star, and the way there. Of a station that lies nowhere, to the map.</summary>
    [Stored] TextLocalizer _systemTextLocalizer;
    [Stored] GenericButtonWidget _systemButton;
    [Stored] ImageSelector _emblem;
    [Stored] TextLocalizer _allianceName;
    [Stored] GenericHudResourcesWidget _resources;
    [Stored] BaseListContainer _jobList;

    /// <summary>Why nobody can give the free builders anything to do.</summary>
    [Stored] TextLocalizer _whyNoWork;

    /// <summary>What is dug here, and how much more of it the hold takes.</summary>
    [Stored] TextLocalizer _resourceAmount;
    [Stored] GenericButtonWidget _infoButtonWidget;
    [Stored] GenericButtonWidget _recallButton;
    [Stored] TooltipTrigger _recallButtonTooltip;

    /// <summary>Where another mooring is free. Only for whoever may move the station.</summary>
    [Stored] SceneObject _moorings;
    [Stored] GenericButtonWidget[] _mooringButtons = [];

    /// <summary>Above each of them, for stars into which nobody can look before a fleet has been there.</summary>
    [Stored] SceneObject[] _unexploredMarks = [];
    [Stored] GenericButtonWidget _previousStationButton;
    [Stored] GenericButtonWidget _nextStationButton;

    public enum ASBState
    {
        NotDeployed, DeployedNotHarvesting, DeployedHarvesting
    }

    public enum StationNavigationArrowsState
    {
        None, Both, Left, Right
    }

    static AllianceStarbaseManager Manager => AllianceStarbaseManager.Instance;

    static AllianceProfile? Alliance => LocalPlayer.Alliance;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        m_context?.Owner.GetGenericActionStatus(target, type, behaviourMask | ActionBehaviour.RequestConfirmation) ?? ActionStatus.Disabled;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        m_context?.Owner.RequestAction(target, type, index, behaviourMask | ActionBehaviour.RequestConfirmation, callback) == true;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        m_context?.Owner.RequestAction(target, type, index, costs, behaviourMask | ActionBehaviour.RequestConfirmation, callback) == true;

    /// <summary>Free builders lead to the first module that waits for them.</summary>
    public bool RequestDefault(Domain domain, ActionType actionType)
    {
        if (domain != Domain.Modules)
            return false;
        if (FindNext() is { } next)
            AllianceStarbaseManager.RequestSectionChangeToModule(next, true);
        return true;
    }

    public bool CanRequestDefault(Domain domain, ActionType actionType) => domain == Domain.Modules && FindNext() != null;

    public LocaleTextContext? WhyNoDefault(Domain domain, ActionType actionType) => WhyNoWork;

    protected override void OnDidBindCanvasContext()
    {
        ShowPlace();
        SetRecallButton();
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        Hear(ref AllianceEvents.AllianceModulesUpdatedEvent, OnModuleVisualDataUpdated);
        Hear(ref AllianceEvents.AllianceStarbaseRelocate, OnRelocated);
        Hear(ref Manager.OnModuleVisualDataUpdatedEvent, OnModuleVisualDataUpdated);
        Hear(ref Manager.OnHarvestedEvent, ShowHarvest);
        Hear(ref SlotEvents.SlotAddedEvent, OnSlotChanged);
        Hear(ref SlotEvents.SlotAssignedItemEvent, OnSlotChanged);
        Hear(ref JobEvents.UserJobsUpdatedEvent, ListJobs);
        Hear(ref AllianceEvents.AllianceMemberRankChangedEvent, OnRankChanged);
        Hear(ref AllianceEvents.LocalAllianceSyncedEvent, OnAllianceSynced);
        Hear(ref JobEvents.UserJobsUpdatedEvent, SetRepairButton);
        Hear(ref ModuleData.OnModuleDataStateChanged, OnModuleChanged);
        Hear(ref ArmadaEvents.AllianceDefendingArmadasUpdatedEvent, SetRecallButton);
        Hear(ref ArmadaEvents.AllianceAttackingArmadasUpdatedEvent, SetRecallButton);
        Hear(m_context?.DirtyFlagsObservable, OnContextChanged);
        OnClick(_infoButtonWidget, Explain);
        OnClick(_systemButton, GoToSystem);
        OnClick(_recallButton, Recall);
        OnClick(_previousStationButton, GoToPreviousStation);
        OnClick(_nextStationButton, GoToNextStation);
        for (var i = 0; i < _mooringButtons.Length; i++)
        {
            var place = i;
            OnClick(_mooringButtons[i], () => GoToMooring(place));
        }

        ShowMoorings();
        AskForMoorings();
        ListJobs();
        SetRepairButton();
        SetupStationNavigationArrowButtons(Manager.CurrentStationIndex);
        SetASBState();
        Hear(ref InventoryEvents.AllianceInventoryUpdatedEvent, ShowRoom);
        Hear(ref GameWorldEvents.SystemNodeLoadedEvent, OnSystemLoaded);
        ShowRoom();
        if (m_context != null)
            _resources.Present(null, m_context.ResourceList); // the player’s own hold has no more for the bank
    }

    protected override void AboutToHide()
    {
        _jobList.ClearContents();
        _resources.Drop();
        base.AboutToHide();
    }

    protected override void UpdateCurrentModuleVisualDatas() => _currentModuleList = Manager.GetModuleVisualDataForCurrentStation();

    static ModuleData? FindNext() => Manager.HasPermissionToSpeedupJob()
        ? Manager.Modules.Find(static module => !AllianceStarbaseManager.GetModuleIdsToIgnore.Contains(module.ModuleID) && !module.IsMaxLevel
            && (module.CurrentStatus == BuildStatus.ReadyToBuild || module.CurrentStatus == BuildStatus.UpgradeAvailable_Requirements_Met))
        : null;

    static LocaleTextContext? WhyNoWork => FindNext() != null ? null : new LocaleTextContext(
        !Manager.HasPermissionToSpeedupJob() ? "work_needs_rank" : Manager.GetModuleData(ModuleIDConsts.ASBOperationsModuleId) is { IsMaxLevel: true } ? "work_done" : "work_waits", "alliance_starbase");

    void ListJobs()
    {
        var jobs = Hub.JobsManager.GetJobsOfType(JobType.StarbaseConstruction, true).ToList();
        _jobList.ClearAndGenerateContents(this, jobs);
        var areBusy = jobs.Count > 0 && jobs.Count >= SlotManager.Instance.GetWorkerSlotOfJobTypeCount(JobType.StarbaseConstruction, EntityType.Alliance);
        var reason = areBusy ? null : WhyNoWork;
        _whyNoWork.SceneObject.SetActive(reason != null);
        if (reason != null)
            _whyNoWork.SetContext(reason);
    }

    void ShowPlace()
    {
        if (Alliance is { } alliance)
        {
            _emblem.SetIdentifierParams(alliance.Emblem);
            _allianceName.SetTextParameters(alliance.Name);
        }

        if (m_context is not { IsDeployed: true })
            return;

        var star = GameWorldManager.Instance.GetGalaxyNode(m_context.StarbaseAddress);
        var name = new LocaleTextContext(_allianceLocaleSettings.StarName) { IdentifierParameters = [star.TranslationId] };
        _systemTextLocalizer.SetContext(new LocaleTextContext(_allianceLocaleSettings.SystemNameTemplate) { TextParameters = [name, star.Level] });
    }

    /// <summary>What can be dug there is known from then on.</summary>
    void OnSystemLoaded(long system) => ShowRoom();

    void ShowRoom() => Manager.ShowRoomFor(Manager.GetAllianceStarbaseDeployedTreeNode()?.ParsedAttributes.HarvestingResourceId, _resourceAmount);

    void SetASBState() => _animator.SetIntegerSafe(StateHash,
        (int)(m_context is not { IsDeployed: true } ? ASBState.NotDeployed : Manager.IsHarvesting() ? ASBState.DeployedHarvesting : ASBState.DeployedNotHarvesting));

    void SetRecallButton()
    {
        var isShown = Alliance is { LocalPlayer: not null } && m_context is { IsDeployed: true } && LocalPlayer.May(AlliancePermission.RelocateAllianceStarbase);
        var (isAway, isAttacked) = (!LocalPlayer.IsAtHome, Manager.IsAllianceStarbaseUnderAttack);
        var isBlocked = isAway || isAttacked || Manager.IsAllianceAssaulting;
        _recallButton.SceneObject.SetActive(isShown);
        _recallButton.OverrideInteractable(!isBlocked);
        _recallButtonTooltip.Enabled = isBlocked;
        (_recallButtonTooltip.Header, _recallButtonTooltip.Description) = isAway ? (null, OnOtherServer) : Manager.Texts.WhyNoRecall(isAttacked);
    }

    /// <summary>After a siege the guns are being mended, and whose rank allows it can hurry that.</summary>
    void SetRepairButton() => _animator.SetBoolSafe(CanRepairHash,
        LocalPlayer.May(AlliancePermission.RepairAllianceStarbase) && Hub.JobsManager.GetJobs(JobType.StarbaseRepair, true).Count > 0);

    void SetupStationNavigationArrowButtons(int index)
    {
        var count = Manager.ASBStationsCount;
        _animator.SetIntegerSafe(ArrowsHash, (int)(count < 2 ? StationNavigationArrowsState.None
            : index == 0 ? StationNavigationArrowsState.Right
            : index == count - 1 ? StationNavigationArrowsState.Left
            : StationNavigationArrowsState.Both));
    }

    void OnContextChanged(int flags)
    {
        SetASBState();
        SetRecallButton();
        ShowPlace();
        ShowRoom();
        m_context.ResourceList.TriggerUpdatedStateEvent();
    }

    void OnRelocated(OrvexServer.Models.Starbase starbase)
    {
        m_context?.DirtyFlagsObservable.TriggerReactiveEvent();
        AskForMoorings();
    }

    /// <summary>Others take moorings, and leave them.</summary>
    void AskForMoorings()
    {
        if (LocalPlayer.May(AlliancePermission.RelocateAllianceStarbase))
            Manager.GetAllianceStarbaseInfo(new CallbackContainer<int>(_ => ShowMoorings(), static _ => { }));
    }

    void ShowMoorings()
    {
        var stars = Manager.FreeMoorings;
        _moorings.SetActive(stars.Count > 0 && LocalPlayer.May(AlliancePermission.RelocateAllianceStarbase));
        for (var i = 0; i < _mooringButtons.Length; i++)
        {
            _mooringButtons[i].SceneObject.SetActive(i < stars.Count);
            if (i >= stars.Count)
                continue;

            var star = GameWorldManager.Instance.GetGalaxyNode(stars[i]);
            _mooringButtons[i].OverrideTextContext(new LocaleTextContext(_allianceLocaleSettings.StarName) { IdentifierParameters = [star.TranslationId] });
            _unexploredMarks[i].SetActive(!star.IsViewable);
        }
    }

    /// <summary>Chooses the mooring, so that the station can be called there at once. Whoever hasn't seen that star yet is led to it in the galaxy.</summary>
    void GoToMooring(int place)
    {
        if (place >= Manager.FreeMoorings.Count)
            return;

        var star = GameWorldManager.Instance.GetGalaxyNode(Manager.FreeMoorings[place]);
        if (!star.IsViewable)
        {
            FleetsManager.Instance.OnViewLocationInSpace(NodeAddress.GalaxyAddress, star.GalaxyPosition, false, ZoomLevels.Near, star.ID, false);
            return;
        }

        var waiting = ScreenManager.Await();
        GameWorldManager.Instance.LoadSolarSystem(star.ID, waiting.Then<NodeSystem>(ShowMooring, fail: _ =>
        {
            // The map says what is wrong.
            if (!waiting.IsTooLate)
                NavigationSectionManager.ChangeNavigationSection(star.Address, null, false, false, null);
        }), backgroundFetch: true, CallbackErrorHandling.LeaveToCaller);
    }

    static void ShowMooring(NodeSystem system)
    {
        var mooring = system.CelestialObjects.Values.FirstOrDefault()?.NodeData;
        FleetsManager.Instance.OnViewLocationInSpace(new NodeAddress(system.ID), mooring?.Coords?.ToVec3XZ(), false, null, mooring?.ID ?? 0, false);
    }

    void OnModuleChanged(ModuleData module)
    {
        if (module.IsAllianceModule)
            SetASBState();
    }

    /// <summary>Whoever has waited for it here may build now.</summary>
    void OnRankChanged(AllianceRank member)
    {
        if (member.UserId != LocalPlayer.Profile?.UserId)
            return;

        ListJobs();
        SetRepairButton();
        SetRecallButton();
        ShowMoorings();
        AskForMoorings();
    }

    /// <summary>Whoever comes here right after the start has no rank yet.</summary>
    void OnAllianceSynced(AllianceProfile alliance)
    {
        if (_whyNoWork.SceneObject.ActiveSelf)
            ListJobs();
    }

    void OnSlotChanged(EntitySlot slot)
    {
        if (slot.SlotType != SlotType.Worker)
            return;
        ListJobs();
        SetRepairButton();
    }

    void GoToPreviousStation() => SetupStationNavigationArrowButtons(Manager.GoToPreviousStation());
    void GoToNextStation() => SetupStationNavigationArrowButtons(Manager.GoToNextStation());
    void Explain() => Manager.Explain();
    void Recall() => Manager.RecallStarbase(null);

    void GoToSystem()
    {
        if (m_context is { IsDeployed: true })
            NavigationSectionManager.ChangeNavigationSection(m_context.StarbaseAddress.FilterByDepth(NodeDepth.SolarSystem), Manager.GetStarbaseCoordinates(), false, false, null);
        else
            NavigationSectionManager.ChangeNavigationSection(NodeAddress.GalaxyAddress, GameWorldManager.Instance.GetHomeRegion(), zoomUsingRatio: true, showSystemInfo: false, null);
    }
}
