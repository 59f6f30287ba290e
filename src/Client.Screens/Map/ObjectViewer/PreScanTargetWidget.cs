using System;
using System.Linq;
using Libs.Vantro.UI.Layout;

namespace Vantro.Orvex.Combat;

/// <summary>
/// Somebody whom the chosen fleet could fight: who it is, how strong, how dangerous and what it would yield. From here the player scans
/// or engages them. What it shows belongs to the scanning service and stays when the player goes on to the scan.
/// </summary>
public partial class PreScanTargetWidget : ObjectViewerBaseWidget
{
    [Stored] ShipStrengthWidget _shipStrengthWidget;
    [Stored] ThreatLevelWidget _threatLevelWidget;
    [Stored] ShipClassWidget _shipClassWidget;

    /// <summary>Who commands there.</summary>
    [Stored(Optional = true)] OfficerWidget? _officerWidget;
    [Stored] ScanEngageButtonsWidget _scanEngageButtonsWidget;
    [Stored] StatGroupWidget _targetShipHealthWidget;

    /// <summary>The shield of the chosen fleet, which may still be down from its last fight.</summary>
    [Stored] StatGroupWidget _ownShieldWidget;

    /// <summary>Friends aren't shown as targets.</summary>
    static readonly int IsFriend = NameHash.Of("IsFriend");

    /// <summary>Nor is it a warning that the rules protect somebody.</summary>
    static readonly int IsSpared = NameHash.Of("IsSpared");

    /// <summary>Hardly any loot fits into the rest.</summary>
    const float AsGoodAsFull = 0.95f;

    /// <summary>Says how much of the loot would be left behind, or what a defeat would cost.</summary>
    [Stored] SceneObject _holdWarning;
    [Stored] TextLocalizer _holdWarningText;
    [Stored(Optional = true)] ActiveAbilityEffectsWidget? _activeAbilityEffectsWidget;

    /// <summary>What the target is good at.</summary>
    [Stored] ShipBonusWidget?[] _shipBonusWidgets = [];
    [Stored(Optional = true)] ActivateAbilityButtonsWidget? _abilityButtonsWidget;
    [Stored] RewardsButtonWidget _rewardsButtonWidget;

    /// <summary>Any widget of a profile.</summary>
    [Stored] Widget _userProfileWidget;
    [Stored] ServerRivalWidget _serverRivalWidget;
    [Stored(Optional = true)] FactionDetailsWidget? _factionDetailsWidget;
    [Stored] PreScanRewardsViewController _rewardsController;
    [Stored] RectTransform _inputBlocker;
    [Stored] SteadyFoot _steadyFoot;
    [Stored] protected BookmarkWidget _bookmarkWidget;
    [Stored] VisibilityController _rewardsVisibilityController;
    [Stored] Button _openProfileButton;

    /// <summary>The same for a friend, with whom there is nothing better to do.</summary>
    [Stored] GenericButtonWidget _visitFriendButton;
    [Stored(Optional = true)] Image? _openProfileButtonBGImage;
    [Stored(Optional = true)] AllianceProfileWidget? _allianceProfileWidget;
    [Stored(Optional = true)] TextLocalizer? _asbTargetLevel;
    [Stored] LocaleTextContext _fleetDataVerifyFailedContext = new("fleet_data_verify_failed", "scanning_information");
    [Stored] LocaleTextContext _fleetDataVerifyFailedThresholdContext = new("fleet_data_verify_failed_threshold", "scanning_information");
    [Stored] LocaleTextContext _targetFleetCloakedContext = new("navigation_target_hidden", "navigation");
    [Stored(Optional = true)] TextLocalizer? _rarityLabel;
    [Stored(Optional = true)] AppliedCosmeticsInfoWidget? _appliedCosmeticsInfoWidget;

    /// <summary>What the wild machine aboard is good at.</summary>
    [Stored(Optional = true)] ForbiddenTechTypeWidget? _forbiddenTechTypeWidget;

    AnimatorParameterInfo _attackStateIntHashAnimatorParameter;
    AnimatorParameterInfo _eventHighlightAnimatorParameter;
    AnimatorParameterInfo _rewardStateAnimatorParameter;
    AnimatorParameterInfo _switchTargetAnimatorParameter;
    AnimatorParameterInfo _switchFleetAnimatorParameter;
    AnimatorParameterInfo _battleTypeAnimatorParameter;
    AnimatorParameterInfo _loadingStateAnimatorParameter;
    AnimatorParameterInfo _isServerRivalAnimatorParameter;
    AnimatorParameterInfo _isServerHomeAnimatorParameter;
    AnimatorParameterInfo _hasAppliedCosmeticAnimatorParameter;
    AnimatorParameterInfo _targetRarityParameter;
    AnimatorParameterInfo _hasRarityParameter;
    AnimatorParameterInfo _targetTypeAnimatorParameter;
    AnimatorParameterInfo _isASBTargetAnimatorParameter;

    protected BattleTargetData? _battleTargetData;
    POI? _currentTarget;

    FleetDeployedData? _watchedFleet;
    DeployedFleetShieldHPData? _shield;

    /// <summary>What it has said of the target and of the chosen fleet stays until the player chooses others, though it may be whole again.</summary>
    bool _isHealthShown;
    bool _isOwnShieldShown;

    /// <summary>Whether the player is on the way to the scan, which shows the same.</summary>
    bool _keepDataAlive;

    enum LoadingState
    {
        Loading, Loaded, Failed
    }

    static MultitargetArmadasManager MultitargetArmadas => MultitargetArmadasManager.Instance;
    static NavigationSectionManager Map => NavigationSectionManager.Instance;
    static AllianceStarbaseManager AllianceStation => AllianceStarbaseManager.Instance;

    protected override void OnCreated()
    {
        _attackStateIntHashAnimatorParameter = new AnimatorParameterInfo(_animator, "AttackState");
        _eventHighlightAnimatorParameter = new AnimatorParameterInfo(_animator, "EventHighlight");
        _rewardStateAnimatorParameter = new AnimatorParameterInfo(_animator, "RewardState");
        _switchTargetAnimatorParameter = new AnimatorParameterInfo(_animator, "SwitchTarget");
        _switchFleetAnimatorParameter = new AnimatorParameterInfo(_animator, "SwitchFleet");
        _battleTypeAnimatorParameter = new AnimatorParameterInfo(_animator, "BattleType");
        _loadingStateAnimatorParameter = new AnimatorParameterInfo(_animator, "LoadingState");
        _isServerRivalAnimatorParameter = new AnimatorParameterInfo(_animator, "IsServerRival");
        _isServerHomeAnimatorParameter = new AnimatorParameterInfo(_animator, "IsServerHome");
        _hasAppliedCosmeticAnimatorParameter = new AnimatorParameterInfo(_animator, "HasAppliedCosmetic");
        _targetRarityParameter = new AnimatorParameterInfo(_animator, "Rarity");
        _hasRarityParameter = new AnimatorParameterInfo(_animator, "HasRarity");
        _targetTypeAnimatorParameter = new AnimatorParameterInfo(_animator, "TargetType");
        _isASBTargetAnimatorParameter = new AnimatorParameterInfo(_animator, "IsASBTarget");
    }

    protected override void OnDestroyed()
    {
        UnsubscribeEvents();
        base.OnDestroyed();
    }

    public override void Show()
    {
        base.Show();
        if (CanvasContext.ContextDataState != NavigationInteractionUIContext.DataState.Verified)
            return;

        SubscribeEvents();
        _keepDataAlive = false;
        ContextChanged();
        CanvasContext.ReSeltingPreviousPOI = false;
    }

    public override void Hide(bool instant)
    {
        base.Hide(instant);
        if (_battleTargetData?.IsTargetLost == true)
            Popups.HideActionPromptPopupViewController(Fleets.GetSelectedFleetID());
    }

    public override void FleetStateChanged()
    {
    }

    public bool IsPointOnCanvas(System.Numerics.Vector2 point) => _inputBlocker.ContainsScreenPoint(point);

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        // While the way to the next choice is planned, the panel of this one is still there.
        if (_currentTarget == null || _currentTarget == CanvasContext.Poi)
            SetupBookmarkWidget();
    }

    protected override void ContextChanged()
    {
        var poi = CanvasContext.Poi;
        if (poi == null)
        {
            Hide(false);
            HideAllViewers();
            return;
        }

        base.ContextChanged();
        var isNew = poi != _currentTarget;
        if (Fleets.GetSelectedFleetData() is not { } fleet || Retrieve(poi, fleet, !isNew) is not { } target)
            return;

        _battleTargetData = target;
        target.PoiID = poi.ID;
        _isHealthShown = _isOwnShieldShown = false;
        _steadyFoot.IsHeld = false;
        if (isNew)
        {
            TargetChanged();
            _animator.SetTriggerSafe(_switchTargetAnimatorParameter.ParameterNameHash);
            _currentTarget = poi;
        }
        else
            _animator.SetTriggerSafe(_switchFleetAnimatorParameter.ParameterNameHash);

        HidePopout(_rewardsVisibilityController);
        HideArmada();
        _animator.SetParameter(_eventHighlightAnimatorParameter, Array.Exists(target.TargetFleets, static entry => entry.FleetDeployedData?.NeedsHostileHighlight == true) ? 0 : -1);

        _threatLevelWidget.Present(DataProvider, target);
        _shipStrengthWidget.Present(DataProvider, target.TotalTargetFleetStats);
        _scanEngageButtonsWidget.Present(DataProvider, target);
        _abilityButtonsWidget.Present(DataProvider, _battleTargetData);
        _rewardsController.BindDataContext(DataProvider, target);
        ShowLooks(target.SelectedTargetFleet);
        ShowMachine(target.SelectedTargetFleet?.FleetDeployedData);
        ShowServer(target.TargetUser);
        ShowRarity();
        SetupBookmarkWidget();
        if (Hub.HudManager != null)
            Hub.HudManager.SetPanelState(HUDElements.FleetBar, PanelState.Expanded);
        Refresh(true);
    }

    /// <summary>Looks again at another target.</summary>
    protected virtual void TargetChanged()
    {
        DisplayAsset();
        _animator.SetParameter(_battleTypeAnimatorParameter, _battleTargetData!.IsStarbase ? 1 : 0);
        if (_battleTargetData.IsTargetFriend || _battleTargetData.IsNPC)
            _animator.SetParameter(_rewardStateAnimatorParameter, 0);
        else if (_battleTargetData.IsMarauder || _battleTargetData.TargetIsOtherPlayer || _battleTargetData.IsStarbase || _battleTargetData.IsAllianceStarbase)
            _animator.SetParameter(_rewardStateAnimatorParameter, 1);
        _targetShipHealthWidget.Present(DataProvider, _battleTargetData.TargetFleets[0]);
    }

    protected override void Clear()
    {
        UnsubscribeEvents();
        WatchShield(null);
        ClearPreScanCourse();
        ClearContexts();
        ReleaseResources(false);
        _currentTarget = null;
    }

    protected virtual void ClearContexts()
    {
        foreach (var widget in (Widget?[])[_officerWidget, _scanEngageButtonsWidget, _rewardsButtonWidget, _userProfileWidget, _factionDetailsWidget, _shipStrengthWidget,
                     _targetShipHealthWidget, _ownShieldWidget, _threatLevelWidget, _bookmarkWidget, _allianceProfileWidget, _abilityButtonsWidget,
                     _activeAbilityEffectsWidget, _appliedCosmeticsInfoWidget, _forbiddenTechTypeWidget])
            widget.Drop();
        _rewardsController.ReleaseDataContext();
    }

    /// <summary>Nobody looks at the target any more. Hiding ends twice, and by then the next panel may look at its own.</summary>
    protected virtual void ClearPreScanCourse()
    {
        if (!_keepDataAlive && _battleTargetData != null && _currentTarget != null)
            Scanning.ReleaseBattleTargetData();
        _battleTargetData = null;
    }

    BattleTargetData? Retrieve(POI poi, FleetPlayerData fleet, bool keepInfoFromPreviousScan)
    {
        switch (poi.InteractableType)
        {
            case InteractableType.Fleet:
                return Scanning.RetrieveBattleTargetDataForFleet(fleet.ID, poi.ID, keepInfoFromPreviousScan);
            case InteractableType.Starbase:
                return Scanning.RetrieveBattleTargetDataForStarbase(fleet.ID, poi.StringID, keepInfoFromPreviousScan);
            case InteractableType.AllianceStarbase:
                return Scanning.RetrieveBattleTargetDataForAllianceStarbase(fleet.ID, poi.AllianceId, keepInfoFromPreviousScan);
            default:
                Debug.LogError($"[PreScanTargetWidget] Unsupported poi type {poi.InteractableType}");
                return null;
        }
    }

    void Refresh(bool full)
    {
        if (_battleTargetData is not { } target)
            return;

        if (target is { IsTargetLost: true, IsStarbase: false, IsAllianceStarbase: false } || target.PlayerFleets[0] is { IsAvailable: false })
        {
            LeaveLostTarget(target);
            return;
        }

        if (full && CanvasController != null)
            CanvasController.RefreshAppearance();
        _rewardsButtonWidget.Present(DataProvider, target);
        if (Deployments.TryGetPlannedCourse(Fleets.GetSelectedFleetID(), out var course))
            UpdateActiveCourseForBattleData(course);
        _scanEngageButtonsWidget.RefreshAppearance();
        if (!target.IsAllianceStarbase)
        {
            _userProfileWidget.Present(DataProvider, target.TargetUser);
            if (_factionDetailsWidget != null)
                _factionDetailsWidget.Clear();
            _factionDetailsWidget.Present(DataProvider, target.TargetFleets[0]);
        }

        _shipClassWidget.ShowClassOf(target.IsStarbase || target.IsAllianceStarbase ? HullType.Defense : target.TargetFleets[0].HullType);
        ShowCaptain(target);
        ShowHealth(target);
        var fleet = target.TargetFleets[0].FleetDeployedData;
        _activeAbilityEffectsWidget.SetShown(fleet?.HasAnyActiveStatusEffect() == true);
        _activeAbilityEffectsWidget.Present(DataProvider, fleet);

        // Players don't tell.
        ShipBonusWidget.Show(_shipBonusWidgets, fleet == null || target.TargetUser is { IsPlayer: true } ? [] : fleet.ShipPassiveBuffs);
        ShowStates(target);
    }

    void LeaveLostTarget(BattleTargetData target)
    {
        Popups.HideActionPromptPopupViewController(Fleets.GetSelectedFleetID());
        // Whoever has sent a fleet there reads that it searches.
        if (target is { IsTargetCloaked: true, IsDetected: false, TargetFleetDeployedData: { } ship } && !LocalPlayer.Fleets.Exists(fleet => fleet.ActiveCourse?.TargetDeployedFleetId == ship.ID))
            Popups.ShowTransientBox(_targetFleetCloakedContext);
        Map.NavigationManager.HideInteraction();
    }

    /// <summary>Shows who commands it, which nobody knows of hostiles.</summary>
    void ShowCaptain(BattleTargetData target)
    {
        var captain = target.TargetFleets[0].Captain is { Id: > 0 } known ? known : null;
        _officerWidget.SetShown(captain != null && !target.HasScanFailed);
        _officerWidget.Present(DataProvider, captain);
        if (target.HasScanFailed && _officerWidget != null)
            _officerWidget.LoadingFailed();
    }

    /// <summary>Shows bars for what is damaged.</summary>
    void ShowHealth(BattleTargetData target)
    {
        _shipStrengthWidget.SetShown(target.IsQuickScanDataReady);
        var fleet = target.TargetFleets[0];
        WatchShield(fleet.FleetDeployedData);
        var own = Fleets.GetSelectedFleetData();
        _ownShieldWidget.Present(DataProvider, own);
        _isOwnShieldShown |= own?.GetStat(StatType.CurrentShieldHP) is { MaxValue: > 0, NormalizedValue: < 1 };
        _ownShieldWidget.SetShown(_isOwnShieldShown && own?.IsShipDestroyed() == false && CombatHelper.IsFoe(target));
        ShowHold(target, own);
        _isHealthShown |= target.IsQuickScanDataReady && !fleet.IsStarbase && !fleet.IsAllianceStarbase
            && (fleet.GetStat(StatType.CurrentHullHP).NormalizedValue < 1 || _shield is { MaxValue: > 0, NormalizedValue: < 1 });
        _targetShipHealthWidget.SetShown(_isHealthShown);
    }

    void ShowHold(BattleTargetData target, FleetPlayerData? own)
    {
        var warning = own == null || !CombatHelper.IsFoe(target) ? null : WarnOfHold(target, own);
        _holdWarning.SetActive(warning != null);
        if (warning != null)
            _holdWarningText.SetContext(warning);
    }

    static LocaleTextContext? WarnOfHold(BattleTargetData target, FleetPlayerData own)
    {
        var hold = own.CargoHoldData;
        var atRisk = own.IsDeployed && target.EngagementThreatLevel is ThreatLevel.Hard or ThreatLevel.VeryHard ? (long)(hold.CurrentCargo.CurrentValue - hold.ProtectedCargoProgress.MaxValue) : 0;
        if (atRisk > 0)
            return new LocaleTextContext("cargo_at_risk", "scanning_information") { TextParameters = [atRisk] };
        // What is won there goes to nobody's hold.
        if (target.IsAllianceStarbase)
            return null;
        if (own.IsDeployed && own.CargoResourceFillLevel >= AsGoodAsFull)
            return new LocaleTextContext("hold_full", "mining");
        // All who come share it.
        if (target.IsArmadaAttackable)
            return null;
        var room = (long)(hold.CurrentCargo.MaxValue - hold.CurrentCargo.CurrentValue);
        return target.Rewards?.Where(static loot => loot.IsFreight).Sum(static loot => loot.Amount) > room ? new LocaleTextContext("loot_too_much", "scanning_information") { TextParameters = [room] } : null;
    }

    /// <summary>Follows the shield, as others may shoot at the target meanwhile.</summary>
    void WatchShield(FleetDeployedData? fleet)
    {
        if (_watchedFleet == fleet)
            return;

        _shield?.Dispose();
        (_watchedFleet, _shield) = (fleet, fleet == null ? null : new DeployedFleetShieldHPData(fleet));
        _shield?.DirtyFlagsObservable.Subscribe(OnShieldChanged);
    }

    void OnShieldChanged(int flags)
    {
        if (_battleTargetData is { } target)
            ShowHealth(target);
    }

    protected virtual void ShowStates(BattleTargetData target)
    {
        var owner = target.TargetUser;
        // Known figures are shown while the panel still comes in, so nobody waits for them.
        var isLoaded = target.IsQuickScanDataReady && (target.IsAllianceStarbase ? target.TargetAllianceProfile != null : owner is { IsFetched: true } or { IsPlayer: false });
        if (isLoaded)
            _steadyFoot.IsHeld = true;
        _animator.SetParameter(_loadingStateAnimatorParameter, (int)(isLoaded ? LoadingState.Loaded : target.HasScanFailed ? LoadingState.Failed : LoadingState.Loading));
        _animator.SetParameter(_attackStateIntHashAnimatorParameter, (int)(target.IsOwnStation ? BattleTargetData.AttackState.YourStation : target.GetAttackState(default)));
        if (owner != null)
            _animator.SetParameter(_targetTypeAnimatorParameter, (int)owner.ProfileType);
        _animator.SetParameter(_isASBTargetAnimatorParameter, target.IsAllianceStarbase);
        _animator.SetBoolSafe(IsFriend, target.IsTargetFriend);
        _animator.SetBoolSafe(IsSpared, CombatHelper.IsSpared(target));
        if (target.IsAllianceStarbase)
        {
            if (_userProfileWidget is TargetNameWidget title && title != null)
                title.ShowAlliance(target.TargetAllianceProfile, target.TargetLevel);
            _allianceProfileWidget.Present(DataProvider, target.TargetAllianceProfile);
            if (_asbTargetLevel != null)
                _asbTargetLevel.SetTextParameters(target.TargetLevel);
        }

        var isOwn = owner?.IsLocalPlayer == true;
        _threatLevelWidget.SetShown(!isOwn);
        _rewardsButtonWidget.SetShown(!isOwn && !target.IsTargetFriend && (CombatHelper.IsFoe(target) || !RewardsButtonWidget.IsEmpty(target)));
        var hasPage = target.IsAllianceStarbase || owner?.ProfileType == UserProfileDataType.OtherPlayer;
        _openProfileButton.SetShown(hasPage && !target.IsTargetFriend);
        _visitFriendButton.SetShown(hasPage && target.IsTargetFriend);
        if (_openProfileButtonBGImage != null)
            _openProfileButtonBGImage.Enabled = hasPage;
    }

    void ShowServer(UserProfile? owner)
    {
        _serverRivalWidget.Present(DataProvider, owner);
        var isAway = owner != null && !UserProfileManager.Instance.IsUserAtHomeServer(owner);
        _animator.SetParameter(LocalPlayer.IsAtHome ? _isServerRivalAnimatorParameter : _isServerHomeAnimatorParameter, isAway);
    }

    void ShowLooks(TargetData? fleet)
    {
        var looks = fleet is { HasVisibleCosmetics: true } && fleet.TryGetCosmetics(out var worn) ? new AppliedCosmeticsInfoWidgetContext(worn) : null;
        _animator.SetParameter(_hasAppliedCosmeticAnimatorParameter, looks != null);
        _appliedCosmeticsInfoWidget.SetShown(looks != null);
        _appliedCosmeticsInfoWidget.Present(DataProvider, looks);
    }

    void ShowMachine(FleetDeployedData? fleet)
    {
        var machine = fleet?.TryGetForbiddenTechSpecId(out var id) == true ? ForbiddenTechManager.Instance.GetForbiddenTechSpecById(id) : null;
        _forbiddenTechTypeWidget.SetShown(machine != null);
        _forbiddenTechTypeWidget.Present(DataProvider, machine);
    }

    void ShowRarity()
    {
        var rarity = _battleTargetData is { IsMarauder: true, SelectedTargetFleet.Hull: { } hull } ? (int)hull.Rarity : 0;
        if (rarity > 0 && _rarityLabel != null)
            _rarityLabel.SetIdentifierParams(rarity);
        _animator.SetParameter(_hasRarityParameter, rarity > 0);
        _animator.SetParameter(_targetRarityParameter, rarity);
    }

    static void HidePopout(VisibilityController? popout)
    {
        if (popout != null)
            popout.Hide(true);
    }
}
