using System;
using System.Collections;
using System.Linq;

namespace Vantro.Orvex.ObjectViewer;

/// <summary>A planet that takes stations: whether there is room, and whether the player may bring one.</summary>
public class HousingObjectViewerWidget : ObjectViewerBaseWidget
{
    const string RelocateCantAffordOpen = "relocate_notenough_popup";

    static readonly int HousingSlotsStatus = NameHash.Of("HousingSlotsStatus");
    static readonly int Locked = NameHash.Of("Locked");

    [Stored] BookmarkWidget _bookmarkWidget;
    [Stored] TextLocalizer _locationName;
    [Stored] TextLocalizer _openSlotsText;
    [Stored] TextLocalizer _lockTitleText;
    [Stored] TextLocalizer _lockDetailText;
    [Stored] GenericButtonWidget _moveButton;
    [Stored] HousingObjectViewerLocaleSettings _localeSettings;

    CachedService<StarbaseService> _starbaseService;

    /// <summary>The planet whose scan is under way.</summary>
    long? _scanned;
    Routine? _countdown;

    enum HousingSlotState
    {
        SlotsFull, SlotsNotFull, HomePlanet
    }

    enum LockState
    {
        Unlocked, LowLevel, RelocateTimer
    }

    TimeSpan Cooldown => _starbaseService.Required.GetRelocationCooldownRemaining().RemainingTime;

    public override void Show()
    {
        base.Show();
        _moveButton.OverrideTextContext(_localeSettings.MoveStationButtonLocaleContext);
        OnClick(_moveButton, MoveClicked);

        ContextChanged();
    }

    public override void FleetStateChanged() => ContextChanged();

    public override void ReleaseResources(bool force)
    {
    }

    protected override AssetViewerConfig[] GetConfig(ref bool usingFallback)
    {
        var attributes = CanvasContext.TreeNode?.ParsedAttributes;
        if (attributes?.CardAssetId is { } card and not -1)
            return [new BackgroundAssetViewerConfig(card), new ActorAssetViewerConfig(long.MinValue)];
        usingFallback = attributes?.VisualId == null;
        return usingFallback ? GetFallbackConfig() : [new UniverseAssetViewerConfig(attributes!.VisualId!.Value), new BackgroundAssetViewerConfig(0)];
    }

    protected override void ContextChanged()
    {
        base.ContextChanged();
        var poi = CanvasContext.Poi;
        if (poi == null || CanvasContext.TreeNode is not { } node)
            return;

        ShowSlots(poi, node);
        _locationName.OverrideLocalizedText(NameOf(node));
        if (World.TryGetGalaxyNode(poi.Address.System, out var star))
        {
            var bookmark = new Bookmark(new Location(star.Address, star.GalaxyPosition, CanvasContext.Position, NodeDepth.SolarSystem, 0).ToKeep(), BookmarkLocationType.Planet);
            bookmark.SetPlanet(node.ParsedAttributes.TranslationId ?? 0, BookmarkPlanetType.HousingPlanet);
            _bookmarkWidget.BindDataContext(DataProvider, bookmark);
        }

        Scan(poi);
    }

    protected override void Clear() => _bookmarkWidget.Drop();

    void ShowSlots(POI poi, TreeNode node)
    {
        var isHome = IsHome(poi);
        var all = node.ParsedAttributes.SlotsId is { } layout ? Specs.GetPlanetSlots(layout)?.Count ?? 0 : 0;
        var free = SystemManager.Instance.StationSlotsCount(poi.ID);
        _animator.SetIntegerSafe(HousingSlotsStatus, (int)(isHome ? HousingSlotState.HomePlanet : free > 0 ? HousingSlotState.SlotsNotFull : HousingSlotState.SlotsFull));
        _moveButton.SetShown(!isHome && free > 0);
        _openSlotsText.SetContext(isHome ? _localeSettings.HomePlanetContext : free < 1 ? _localeSettings.FullSlotsContext
            : new LocaleTextContext(_localeSettings.AvailableSlotsContext) { TextParameters = [free, all] });
    }

    bool IsHome(POI poi) => _starbaseService.Required.GetStarbaseAddress() is var home && home.System == poi.Address.System && home.NodeID == CanvasContext.TreeNode?.ID;

    /// <summary>The server knows whom a planet takes. An answer about another planet says nothing.</summary>
    void Scan(POI poi)
    {
        if (_scanned == poi.ID)
            return;

        var planet = poi.ID;
        StopRoutine(_countdown);
        _moveButton.OverrideInteractable(false);
        if (IsHome(poi))
            _animator.SetIntegerSafe(Locked, (int)LockState.Unlocked);
        if (IsHome(poi) || LocalPlayer.SelectedFleet is not { } fleet)
            return;

        _scanned = planet;
        Scanning.QuickScan(fleet.ID, QuickScanTargetType.PLANET, planet, new CallbackContainer<QuickScanAbstractData>(
            scan =>
            {
                if (_scanned == planet)
                    _scanned = null;
                if (this != null && CanvasContext.Poi != null && CanvasContext.Poi.ID == planet && scan is QuickScanPlanetData { ScanResult: { } result })
                    ShowLock(result);
            },
            error =>
            {
                if (_scanned == planet)
                    _scanned = null;
                Debug.LogErrorFormat("OnQuickScanError {0}", error);
            }));
    }

    LockState GetLockState(QuickScanPlanetResult result)
    {
        var level = OrvexApp.Service<UserProfileService>().GetLocalUserProfile()?.Level ?? 0;
        return result.PlayerMaxLevel < 1 ? level < result.PlayerMinLevel ? LockState.LowLevel : ByCooldown() : level > result.PlayerMaxLevel ? LockState.LowLevel : ByCooldown();

        LockState ByCooldown() => Cooldown <= TimeSpan.Zero ? LockState.Unlocked : LockState.RelocateTimer;
    }

    void ShowLock(QuickScanPlanetResult result)
    {
        var state = GetLockState(result);
        if (state != LockState.Unlocked)
        {
            var (title, details, value) = state == LockState.LowLevel
                ? (_localeSettings.LowLevelLockedTitleContext, _localeSettings.LowLevelLockedDetailsContext, (object)result.PlayerMinLevel)
                : (_localeSettings.RelocateTimerLockedTitleContext, _localeSettings.RelocateTimerLockedDetailsContext, LocaleUtilities.LocalizeTimeToTwoDegrees((long)Cooldown.TotalMilliseconds));
            var reason = new LocaleTextContext(details) { TextParameters = [value] };
            _lockTitleText.SetContext(title);
            _lockDetailText.SetContext(reason);
            _moveButton.SetOffReason(title, reason);
        }

        _animator.SetIntegerSafe(Locked, (int)state);
        _moveButton.OverrideInteractable(state == LockState.Unlocked);
        if (state == LockState.RelocateTimer)
            _countdown = StartRoutine(ShowLockAgain(result));
    }

    IEnumerator ShowLockAgain(QuickScanPlanetResult result)
    {
        yield return 1;
        ShowLock(result);
    }

    /// <summary>Whoever would lose a shield by it is asked first.</summary>
    void MoveClicked()
    {
        var poi = CanvasContext.Poi;
        if (poi == null)
            return;

        if (_starbaseService.Required.GetLocalUserStarbase() is { State: StarbaseState.BATTLING })
        {
            Popups.ShowTransientBox(new LocaleTextContext("home_error_14", "shared_common"));
            return;
        }

        if (!StarbaseManager.Instance.IsShielded
            || !InventoryManager.Instance.AskWhetherToLoseShield(poi.Address, StarbaseManager.Instance.GetShield()?.GetRemainingTimespan() ?? TimeSpan.Zero, () => Move(poi)))
            Move(poi);
    }

    void Move(POI poi)
    {
        var star = poi.Address.System;
        var relocation = new RelocationContext
        {
            SelectedSystemId = star,
            POI = poi,
            InSystemRequirementMet = FleetsAllowMove(star),
            SystemNameContext = new LocaleTextContext(_localeSettings.PlanetNameLocaleContext) { IdentifierParameters = [star] }
        };
        relocation.UpdateResourceCostData(true, _starbaseService.Required.GetRelocationCost());
        relocation.CanPerformRelocate = relocation.InSystemRequirementMet && Cooldown <= TimeSpan.Zero;
        if (relocation.CanPerformRelocate && !relocation.HasEnoughResources)
            AnalyticsSystem.PostTap(RelocateCantAffordOpen, "", SceneObject.Name);
        Popups.ShowRelocationPopUp(relocation);
    }

    /// <summary>Fleets that would be left behind hinder it.</summary>
    static bool FleetsAllowMove(long star) => (LocalPlayer.Fleets ?? []).All(fleet =>
        !fleet.HasShip || (fleet.CurrentState & FleetState.Deployed) == 0 || fleet.Address.InSameSystem(star) || fleet.ActiveCourse is { } course && course.TotalWarpDistance <= 0);
}
