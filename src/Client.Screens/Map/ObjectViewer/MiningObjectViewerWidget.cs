using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>
/// A mine, or a place where alliances earn a territory: what it holds, how fast it gives, who is there, and how long the chosen fleet
/// would work. All events lead to one refresh; it plans the way, and what can be done follows from that.
/// </summary>
public partial class MiningObjectViewerWidget : ObjectViewerBaseWidget
{
    const float _refreshInterval = 0.9f;

    [Stored] TextLocalizer _placeName;
    [Stored] BookmarkWidget _bookmarkWidget;
    [Stored] Combat.ThreatLevelWidget _threatLevelWidget;
    [Stored] Widget _occupantWidget;
    [Stored] ScanEngageButtonsWidget _scanEngageButtonsWidget;
    [Stored] ActivateAbilityButtonsWidget _abilityButtonsWidget;
    [Stored] ResourceWidget _resourceWidget;
    [Stored] TextLocalizer _rateLocalizer;
    [Stored] TextLocalizer _amountLocalizer;
    [Stored] TextLocalizer _cannotMineMessageLocalizer;
    [Stored] GenericButtonWidget _mineButton;
    [Stored] MiningObjectViewerLocaleSettings _localeSettings;
    [Stored] TimerWidget _miningTimerWidget;
    [Stored] TextLocalizer _miningEndLocalizer;

    /// <summary>Only the alliance that owns the territory may mine here.</summary>
    [Stored] TooltipTrigger _mineIconInfo;
    [Stored] TooltipTrigger _mineButtonToolTip;

    /// <summary>The territory that the system lies in: its name, its owner, and when it is fought for.</summary>
    [Stored] Widget[] _territoryWidgets = [];
    [Stored] TextLocalizer _pointsPerMinLabel;
    [Stored] MultipleResourcesWidget _toll;

    /// <summary>The spawn rates, which the map uses, too.</summary>
    [Stored] MineSpawnRatesConfig _spawnRates;

    readonly TimerDataContext _miningTimerWidgetContext = new(0);
    readonly TimerDataContext _courseTimer = new(0);
    CachedService<BuffService> _buffs;
    TreeNode? _node;
    Territory? _territory;
    MiningSlotData? _nodeSlot;
    FleetPlayerData? _selectedFleet;
    FleetDeployedData? _targetFleet;
    BattleTargetData? _target;
    CourseData? _plannedCourse;
    Routine? _tryPlanRoutine;
    bool _isShowing;
    float _timeSinceLastUpdate;
    bool _isCaptureNode;
    OccupiedState _occupiedState;
    AnimatorParameterInfo _tolledPathAnimatorParameterInfo;
    AnimatorParameterInfo _isCaptureNodeParameterInfo;
    AnimatorParameterInfo _isTerritoryParameterInfo;
    AnimatorParameterInfo _isTakeoverActiveParameterInfo;
    AnimatorParameterInfo _targetTypeAnimatorParameter;

    enum OccupiedState
    {
        NotOccupied, LocalPlayerOccupied, OtherPlayerOccupied
    }

    /// <summary>The one that digs here, or else the chosen one, which could.</summary>
    FleetPlayerData? Miner => _occupiedState == OccupiedState.LocalPlayerOccupied ? Fleets.GetFleetPlayerData(_nodeSlot?.DockedFleet?.ID ?? 0) : _selectedFleet;

    bool IsForOwners => !_isCaptureNode && _node?.ParsedAttributes.TerritoryOwnerExclusiveMine == true;
    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    protected override void OnCreated()
    {
        _tolledPathAnimatorParameterInfo = new AnimatorParameterInfo(_animator, "Tolled");
        _isCaptureNodeParameterInfo = new AnimatorParameterInfo(_animator, "IsCaptureNode");
        _isTerritoryParameterInfo = new AnimatorParameterInfo(_animator, "IsTerritory");
        _isTakeoverActiveParameterInfo = new AnimatorParameterInfo(_animator, "IsTakeoverActive");
        _targetTypeAnimatorParameter = new AnimatorParameterInfo(_animator, "TargetType");
    }

    protected override void OnUpdate()
    {
        if (!_isShowing || _nodeSlot == null)
            return;

        if (_occupiedState == OccupiedState.LocalPlayerOccupied && _miningTimerWidgetContext.Tick(Clock.Delta))
            _miningTimerWidgetContext.DirtyFlagsObservable.TriggerReactiveEvent();
        _timeSinceLastUpdate += Clock.Delta;
        if (_timeSinceLastUpdate < _refreshInterval)
            return;

        _timeSinceLastUpdate = 0;
        if (_nodeSlot.DockedFleet != null)
        {
            _nodeSlot.ParentNode.RefreshSlotsResources();
            UpdateResourceAmount(_nodeSlot);
        }

        if (_plannedCourse != null)
        {
            _plannedCourse.UpdateProgress();
            UpdateMineButtonsTimer(_plannedCourse.TravelSeconds);
        }

        if (_occupiedState != OccupiedState.LocalPlayerOccupied)
            UpdateTimerWidget();
        if (_occupiedState != StateOf(_nodeSlot))
            UpdateSlotInfo();
    }

    public override void Show()
    {
        base.Show();
        _isShowing = true;
        SubscribeEvents();
        ContextChanged();
    }

    public override void Hide(bool instant)
    {
        base.Hide(instant);
        _isShowing = false;
    }

    public override void FleetStateChanged() => UpdateSlotInfo();

    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback)
    {
        if (_node?.ParsedAttributes.CardAssetId is { } card and not -1)
            return [new BackgroundAssetViewerConfig(card), new ActorAssetViewerConfig(long.MinValue)];
        usingFallback = _nodeSlot == null || _isCaptureNode && _node?.ParsedAttributes.VisualId == null;
        if (usingFallback)
            return GetFallbackConfig();
        if (_isCaptureNode)
            return [new UniverseAssetViewerConfig(_node!.ParsedAttributes.VisualId!.Value), new BackgroundAssetViewerConfig(0)];

        var slot = _nodeSlot!.SlotData;
        var isRich = slot.PerHourRate > _spawnRates.GetThresholdSpawnRate(slot.ResourceId);
        var mine = new UniverseAssetViewerConfig(slot.ResourceId) { MineNode = true, MiningSlot = _nodeSlot, UseHighRateAsset = isRich };
        return _node?.ParsedAttributes.VisualId is { } planet
            ? [new UniverseAssetViewerConfig(planet), mine, new BackgroundAssetViewerConfig(0)]
            : [mine, new BackgroundAssetViewerConfig(0)];
    }

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        UnsubscribeSources();
        var poi = CanvasContext.Poi;
        TakeFleet(Fleets.GetSelectedFleetData());
        _nodeSlot?.DirtyFlagsObservable.Unsubscribe(OnSlotChanged);
        _nodeSlot = poi == null ? null : MiningManager.Instance.GetCachedNodeData(poi.ID)?.MiningSlots.FirstOrDefault();
        _nodeSlot?.DirtyFlagsObservable.Subscribe(OnSlotChanged);
        if (_nodeSlot == null)
        {
            HideAllViewers();
            return;
        }

        _node = World.GetTreeNode(poi!.ID);
        _placeName.OverrideLocalizedText(NameOf(_node));
        OnClick(_mineButton, MineClicked);
        BindBookmark(poi);
        BindTerritory(poi);
        UpdateSlotInfo();

        // Mines fill up again, and nobody tells.
        if (HasLessThan(1))
            NavigationManager.Current.RefreshSystem();
    }

    protected override void OnAboutToReleaseContext() => Clear();

    protected override void ContextChanged()
    {
        base.ContextChanged();
        UpdateTollState();
    }

    protected override void OnPlayerFleetSelectionChanged(FleetPlayerData fleetPlayerData)
    {
        TakeFleet(fleetPlayerData);
        UpdateSlotInfo();
    }

    protected override void Clear()
    {
        StopPlanning();
        UnsubscribeSources();
        foreach (var widget in (Widget?[])[_mineButton, _scanEngageButtonsWidget, _abilityButtonsWidget, _bookmarkWidget, _miningTimerWidget, _resourceWidget,
            _threatLevelWidget, _occupantWidget, _toll])
            widget.Drop();
        foreach (var widget in _territoryWidgets)
            widget.Drop();
        ReleaseResources(true);
        (_territory, _node, _nodeSlot, _selectedFleet, _targetFleet, _target, _plannedCourse) = (null, null, null, null, null, null, null);
        (_timeSinceLastUpdate, _isCaptureNode) = (0, false);
    }

    void UpdateSlotInfo()
    {
        if (_nodeSlot is not { } slot || CanvasContext.Poi == null)
            return;

        (_isCaptureNode, _occupiedState) = (slot.SlotData.DockPointType == DockPointType.CAPTURING, StateOf(slot));
        _animator.SetParameter(_isCaptureNodeParameterInfo, _isCaptureNode);
        _mineIconInfo.SetShown(IsForOwners);
        _animator.SetParameter(_isTakeoverActiveParameterInfo, _territory != null && Territories.IsTerritoryTakeoverActive(_territory.TerritoryId));
        if (_isCaptureNode)
            _pointsPerMinLabel.SetTextParameters(slot.SlotData.PointData.CaptureNodeBasePoints);
        if (!_isCaptureNode)
        {
            _resourceWidget.Present(DataProvider, slot.SlotResourceData);
            _rateLocalizer.SetTextParameters(slot.SlotData.PerHourRate * (Miner is { } miner ? _buffs.Required.GetBuffedMiningRate(miner, slot.SlotData.ResourceId, miner) : 1));
        }

        UpdateResourceAmount(slot);
        WatchOccupant(slot.DockedFleet);
        BattleTargetData? target = null;
        if (_occupiedState == OccupiedState.OtherPlayerOccupied && _selectedFleet != null && slot.DockedFleet != null)
        {
            target = Scanning.RetrieveBattleTargetDataForFleet(_selectedFleet.ID, slot.DockedFleet.ID, false);
            if (target != null)
                target.PoiID = CanvasContext.Poi.ID;
        }

        UpdateTimerWidget();
        _threatLevelWidget.SetShown(target != null);
        _threatLevelWidget.Present(DataProvider, target);
        _occupantWidget.SetShown(slot.DockedFleet != null);
        _occupantWidget.Present(DataProvider, slot.UserProfile);
        StopPlanning();
        _plannedCourse = null;
        _target = target;
        RefreshActions(slot, target);
        if (_selectedFleet != null && (target != null || _occupiedState == OccupiedState.NotOccupied))
            _tryPlanRoutine = StartRoutine(TryPlan(_selectedFleet, slot, target));
        else
            UpdateTollState();
    }

    IEnumerator TryPlan(FleetPlayerData fleet, MiningSlotData slot, BattleTargetData? target)
    {
        var place = NavigationManager.Current.ViewData.Camera.WorldSpaceToGameSpace(CanvasContext.Poi!.Transform.Position);
        yield return Deployments.PlanCourse(fleet, slot.NodeAddress, place, slot.DockedFleet, null, null);
        if (_nodeSlot != slot || CanvasContext.Poi == null)
            yield break;

        _tryPlanRoutine = null;
        _plannedCourse = Deployments.GetPlannedCourse(fleet.ID);
        if (_plannedCourse == null)
            yield break;

        CanvasContext.UpdateWithCourse(_plannedCourse);
        target?.UpdatePlannedCourseToTarget(_plannedCourse);
        UpdateMineButtonsTimer(_plannedCourse.TravelSeconds);
        UpdateTollState();
        RefreshActions(slot, target);
    }

    void UpdateResourceAmount(MiningSlotData slot)
    {
        _amountLocalizer.SetTextParameters(_isCaptureNode ? slot.SlotData.PointData.CaptureNodeBasePoints : slot.SlotResourceData?.Amount ?? 0);
    }

    /// <summary>Counts down until the hold is full, or the mine empty.</summary>
    void UpdateTimerWidget()
    {
        var fleet = Miner;
        _miningTimerWidget.SetShown(!_isCaptureNode && fleet != null && (_occupiedState == OccupiedState.LocalPlayerOccupied || _occupiedState == OccupiedState.NotOccupied && HasDrill));
        if (fleet == null)
            return;

        MiningManager.Instance.PopulateMiningDurationTimerDataContext(_nodeSlot, fleet, _miningTimerWidgetContext);
        _miningTimerWidget.Present(DataProvider, _miningTimerWidgetContext);
        _miningEndLocalizer.SetContext(MiningManager.Instance.IsMineEmptiedBy(fleet, _nodeSlot) ? _localeSettings.TimeToMineEmpty : _localeSettings.TimeToHoldFull);
    }

    void TakeFleet(FleetPlayerData? fleet)
    {
        if (_selectedFleet != null)
            _selectedFleet.OnStateChangedEvent -= UpdateSlotInfo;
        _selectedFleet = fleet;
        if (fleet == null)
            return;

        fleet.OnStateChangedEvent += UpdateSlotInfo;
        _mineButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(FleetsManager.EngageCourseCategoryHash, fleet.Index);
    }

    /// <summary>Whoever isn't seen yet is waited for.</summary>
    void WatchOccupant(FleetDeployedData? docked)
    {
        DeploymentEvents.OnFleetsUpdatedEvent -= OnFleetsUpdated;
        if (_targetFleet != null)
            _targetFleet.OnQuickScanDataUpdated -= UpdateSlotInfo;
        _targetFleet = docked == null ? null : Deployments.GetDeployedFleet(docked.ID);
        if (_targetFleet != null)
            _targetFleet.OnQuickScanDataUpdated += UpdateSlotInfo;
        else if (docked != null)
            DeploymentEvents.OnFleetsUpdatedEvent += OnFleetsUpdated;
    }

    void BindBookmark(POI poi)
    {
        if (!World.TryGetGalaxyNode(poi.Address.System, out var star))
            return;

        var location = new Location(star.Address, star.GalaxyPosition, CanvasContext.Position, NodeDepth.SolarSystem, 0);
        var isCapture = _nodeSlot!.SlotData.DockPointType == DockPointType.CAPTURING;
        _bookmarkWidget.BindDataContext(DataProvider, new Bookmark(location.ToKeep(), isCapture ? BookmarkLocationType.TakeoverNode : BookmarkLocationType.ResourceMine)
        {
            ResourceLocaId = isCapture ? 0 : _nodeSlot.SlotResourceData?.Spec.IdRefs.LocaId ?? 0, PlanetLocaId = _node?.ParsedAttributes.TranslationId ?? 0
        });
    }

    void BindTerritory(POI poi)
    {
        _territory = Territories.TryGetTerritoryForSystem(poi.Address.System, out var territory) ? territory : null;
        _animator.SetParameter(_isTerritoryParameterInfo, _territory != null);
        var context = _territory == null ? null : new TerritoryContext(_territory);
        foreach (var widget in _territoryWidgets)
            widget.Present(DataProvider, context);
    }

    void SubscribeEvents()
    {
        Hear(ref MiningEvents.SlotDataStateChangedEvent, OnSlotsChanged);
        Hear(ref MiningEvents.SystemMinesUpdatedEvent, OnMinesUpdated);
        Hear(ref MiningEvents.UserProfileUpdatedEvent, OnProfilesUpdated);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, OnProfilesUpdated);
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, OnTakeoverUpdated);
        Hear(ref TerritoryCaptureEvents.TerritoryOwnerUpdatedEvent, OnOwnerUpdated);
        Hear(ref DeploymentEvents.OnSetCourseResponseEvent, OnSetCourseResponse);
    }

    void UnsubscribeSources()
    {
        TakeFleet(null);
        WatchOccupant(null);
        _nodeSlot?.DirtyFlagsObservable.Unsubscribe(OnSlotChanged);
    }

    void StopPlanning()
    {
        if (_tryPlanRoutine != null)
            StopRoutine(_tryPlanRoutine);
        _tryPlanRoutine = null;
    }

    void OnSlotsChanged(List<MiningSlotData> slots)
    {
        if (slots.Exists(slot => slot.ParentNode == _nodeSlot?.ParentNode))
            UpdateSlotInfo();
    }

    /// <summary>A new amount alone changes no slot.</summary>
    void OnMinesUpdated()
    {
        if (_nodeSlot is not { } slot)
            return;
        UpdateResourceAmount(slot);
        ShowRestriction();
    }

    /// <summary>Who it is decides whether they can be challenged. More isn't asked anew: that would ask for the profile again.</summary>
    void OnProfilesUpdated()
    {
        if (_nodeSlot is { } slot && CanvasContext.Poi != null)
            RefreshActions(slot, _target);
    }

    void OnSlotChanged(int flags)
    {
        if ((flags & MiningSlotData.ReactiveFlags.Resources) == 0)
            return;
        DisplayAsset();
        UpdateSlotInfo();
    }

    void OnTakeoverUpdated(TerritoryTakeover takeover)
    {
        if (takeover?.TerritoryId == _territory?.TerritoryId)
            UpdateSlotInfo();
    }

    void OnOwnerUpdated(TerritoryOwner owner)
    {
        if (owner?.TerritoryId == _territory?.TerritoryId)
            UpdateSlotInfo();
    }

    void OnFleetsUpdated(List<FleetDeployedData> fleets) => UpdateSlotInfo();

    static OccupiedState StateOf(MiningSlotData slot) =>
        !slot.SlotData.IsOccupied ? OccupiedState.NotOccupied : slot.DockedFleet is { IsLocalPlayer: true } ? OccupiedState.LocalPlayerOccupied : OccupiedState.OtherPlayerOccupied;
}
