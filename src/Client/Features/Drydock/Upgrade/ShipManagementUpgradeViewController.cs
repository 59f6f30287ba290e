using System;
using System.Linq;

namespace Vantro.Orvex.ShipManagement;

/// <summary>Where a ship gets better: its parts, its level and its tier, each with what the next step brings and takes.</summary>
public partial class ShipManagementUpgradeViewController : ViewController<ShipUpgradeContext>, IActionForwarder
{
    const int BackButtonSemaphoreCategory = (int)GameEvents.UI_BUTTON_BACK_CLICK;

    static readonly int VFXCascadeHash = NameHash.Of("VFXCascade");
    static readonly int IsPopupVisibleHash = NameHash.Of("IsPopupVisible");
    static readonly int ScreenStateHash = NameHash.Of("ScreenState");
    static readonly int TriggerVFXHash = NameHash.Of("TriggerVFX");
    static readonly int RarityIncreaseHash = NameHash.Of("RareityIncrease");
    static readonly int LevelUpStateHash = NameHash.Of("LevelUpState");
    static readonly int IsPrestigeHash = NameHash.Of("IsPrestige");

    [Stored] Animator _animator;
    [Stored] ShipUpgradeLocaleSettings _localeSettings;
    [Stored] TextLocalizer _shipTitle;
    [Stored] AbstractStatWidget[] _statGroupWidgets = [];
    [Stored] HullInfoWidget[] _hullInfoWidgets = [];

    /// <summary>A button for each place that the hull has for a part.</summary>
    [Stored] ComponentButtonWidget[] _componentButtons = [];
    [Stored] TierProgressWidget _tierProgressWidget;
    [Stored] ButtonAndContextWrapper _tierUpButton = new();

    /// <summary>Why the next tier has to wait.</summary>
    [Stored] TextLocalizer _tierUpReason;
    [Stored] GenericButtonWidget _levelUpButton;
    [Stored] TextLocalizer _shipLevelWidget;
    [Stored] ProgressBarWidget _experience;
    [Stored] ShipBonusWidget _shipBonusWidget;
    [Stored] ShipAbilityIconsWidget _shipAbilityIconsWidget;

    /// <summary>How far the research is that makes the ship famous.</summary>
    [Stored] ProgressBarWidget _prestigeResearchProgressBarWidget;
    [Stored] GenericButtonWidget _prestigeResearchButton;
    [Stored] GenericHudResourcesWidget _hudResources;
    [Stored] GenericLoadAndShowUI _componentPopUp;
    [Stored] GenericLoadAndShowUI _tierUpPopUp;
    [Stored] TextLocalizer _ribbonMainTextLocalizer;
    [Stored] TextLocalizer _ribbonSubTextLocalizer;

    /// <summary>What a new level has made better.</summary>
    [Stored] AbstractStatWidget _abstractStatWidget;
    [Stored] Color _commonColor = new(125 / 255f, 222 / 255f, 253 / 255f);
    [Stored] Color _uncommonColor = new(61 / 255f, 149 / 255f, 46 / 255f);
    [Stored] Color _rareColor = new(0, 100 / 255f, 197 / 255f);
    [Stored] Color _epicColor = new(0.6f, 44 / 255f, 1);

    CachedService<FleetService> _fleetServiceCache;
    CachedService<SpecService> _specServiceCache;

    public enum ScreenState
    {
        Default, ReadyToTierUp, FullyUpgraded
    }

    public enum VFXCascade
    {
        ComponentUpgrade, LevelUp, TierUp
    }

    public enum RarityIncrease
    {
        None, CommonToUncommon, UncommonToRare, RareToEpic
    }

    public enum LevelUpState
    {
        LevelsAvailable, TierUpToIncreaseLevel, MaxLevelReached
    }

    /// <summary>The next time that the screen shows it celebrates the tier that the ship has reached.</summary>
    public static bool ShowTierUpFX { get; set; }

    /// <summary>A pop-up is open, and takes the way back for itself.</summary>
    public static bool ComponentPopupShowing { get; set; }

    FleetPlayerData Fleet => CanvasContext.CurrentFleet!;
    Ship Ship => CanvasContext.CurrentShip!;
    bool HasShip => CanvasContext?.CurrentShip != null;
    static PlayerResourcesManager Resources => PlayerResourcesManager.Instance;

    IActionHandler IActionForwarder.Actions => FleetsManager.Instance;

    /// <summary>Keeps the player here while something is shown that shouldn't be missed.</summary>
    public void SetBlockingSemaphore() => SemaphoreManager.RaiseSemaphore(BackButtonSemaphoreCategory);

    public void ClearBlockingSemaphore() => SemaphoreManager.ClearSemaphore(BackButtonSemaphoreCategory);

    public ScreenState GetScreenState() => CanvasContext.GetCompletedSlotCount() < CanvasContext.SlotCount ? ScreenState.Default
        : Ship.Tier < Ship.MaxTier ? ScreenState.ReadyToTierUp
        : ScreenState.FullyUpgraded;

    protected override void OnEnabled()
    {
        Hear(ref SemaphoreManager.SemaphoreActivatedEvent, OnLocked);
        Hear(ref SemaphoreManager.SemaphoreReleasedEvent, OnUnlocked);
        Hear(ref SemaphoreManager.SemaphoreTimeoutEvent, OnUnlocked);
    }

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;
        if (!HasShip)
        {
            Debug.LogError("ShipManagementUpgradeViewController was called with a fleet that has no ships. How can I upgrade a fleet with no ships?");
            return;
        }

        CleanUpFX();
        _fleetServiceCache.Required.UpdateFleetRatings(Fleet, true);
        CalculateComponents(false);
        _shipTitle.SetIdentifierParams(Fleet.Index);
        ShowShip();
        _tierUpButton.Widget.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_TIER_UP_SHIP, Fold(Ship.ID));
        _tierUpButton.Bind(this, OnTierUpButtonPressed);
        _levelUpButton.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)GameEvents.SHIPMANAGEMENT_UPGRADE_REQUEST_LEVEL_UP_SHIP, Fold(Ship.HullId));
        OnClick(_levelUpButton, OnLevelUpButtonPressed);
        _levelUpButton.SemaphoreButtonListener.Button.StateChanged += OnLevelUpButtonStateChanged;
        ShowPrestige();
        Hear(CanvasContext.DirtyFlagsObservable, OnCanvasContextTriggerEvent);
        Hear(Ship.DirtyFlagsObservable, OnShipTriggerEvent);
        Hear(ref Fleet.OnStateChangedEvent, OnFleetStateChanged);
        GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_INSTANT_SUCCESS.Subscribe(OnTierUpSuccessful);
        GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_SUCCESS.Subscribe(TierUpRequestSuccessful);
        Hear(ref _componentPopUp.OnHidden, OnComponentPopupHidden);
        Hear(ref _tierUpPopUp.OnHidden, OnTierupPopupHidden);
        Hear(ref Sections.OnLeaveSection, OnLeaveSection);
        SetScreenPopupState(false, true);
        if (!ShowTierUpFX)
            return;

        ShowTierUpFX = false;
        CelebrateTier();
    }

    protected override void AboutToHide()
    {
        _levelUpButton.SemaphoreButtonListener.Button.StateChanged -= OnLevelUpButtonStateChanged;
        _componentPopUp.Hide();
        _tierUpPopUp.Hide();
        ComponentPopupShowing = false;
        GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_INSTANT_SUCCESS.Unsubscribe(OnTierUpSuccessful);
        GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_SUCCESS.Unsubscribe(TierUpRequestSuccessful);
        _tierUpButton.Release(OnTierUpButtonPressed);
        foreach (var widget in (Widget?[])[.. _statGroupWidgets, .. _hullInfoWidgets, .. _componentButtons, _tierProgressWidget, _experience, _shipBonusWidget, _shipAbilityIconsWidget,
            _prestigeResearchProgressBarWidget])
            widget.Drop();
        Array.ForEach(_componentButtons, static button => button.UnSubscribeToOnClick());
    }

    static long Fold(long id) => id.GetHashCode();

    static void PostOfShip(GameEvents happened, Ship ship) => happened.Post(ship.ID);

    /// <summary>Binds all that shows the ship itself.</summary>
    void ShowShip()
    {
        foreach (var widget in _statGroupWidgets)
            widget.Present(this, Fleet);
        foreach (var widget in _hullInfoWidgets)
            widget.Present(this, Ship);
        _shipBonusWidget.Present(this, Ship.ShipBonus);
        _shipAbilityIconsWidget.Present(this, Fleet);
        BindComponents();
        _tierProgressWidget.Present(this, CanvasContext);
        ShowLevel();
        ShowTierUpButton();
    }

    void ShowPrestige()
    {
        if (CanvasContext.Prestige is not { } prestige)
            return;

        prestige.Update();
        _animator.SetBoolSafe(IsPrestigeHash, prestige.IsPrestige);
        _prestigeResearchProgressBarWidget.Present(this, prestige.Progress);
        OnClick(_prestigeResearchButton, prestige.Open);
    }

    /// <summary>Opens and closes the state in which a pop-up stands in front.</summary>
    void SetScreenPopupState(bool isOpen, bool forceRefresh)
    {
        if (!HasShip)
            return;

        _animator.SetBoolSafe(IsPopupVisibleHash, isOpen);
        if (!isOpen)
        {
            _animator.SetIntegerSafe(ScreenStateHash, (int)GetScreenState());
            _animator.SetIntegerSafe(LevelUpStateHash, (int)GetLevelUpState());
            ShowStats(NextLevel);
        }

        CanvasContext.ResourceList = GenericHudResourcesData.WithHardCurrency(
            Resources.GetDefaultHUDResourcesWithCaps(true, Ship.Hull?.Generation ?? 1, false));
        if (forceRefresh)
            canvasController.RefreshAppearance();
    }

    /// <param name="change">What the fleet would be; null for no change.</param>
    void ShowStats(IStatData? change)
    {
        foreach (var widget in _statGroupWidgets)
        {
            if (change == null)
                widget.ReleaseComparedData();
            else
                widget.Compare(change);

            // Rows know of a comparison from their making on.
            widget.Present(this, Fleet);
        }
    }

    void OnCanvasContextTriggerEvent(int dirtyFlags)
    {
        if ((dirtyFlags & ShipUpgradeContext.DirtyFlagsConsts.ResourceList) != 0)
            _hudResources.Present(this, CanvasContext.ResourceList);
        if ((dirtyFlags & ShipUpgradeContext.DirtyFlagsConsts.Ship) != 0 && HasShip)
            RefreshComponentsAfterUpgrade(true);
    }

    void OnShipTriggerEvent(int dirtyFlags)
    {
        if ((dirtyFlags & BaseShip.DirtyFlagsConsts.Components) != 0)
            RefreshComponentsAfterUpgrade(true);
    }

    /// <summary>Away from its dock a ship can't be changed.</summary>
    void OnFleetStateChanged()
    {
        if (!HasShip)
            return;

        BindComponents();
        ShowLevel();
        ShowTierUpButton();
    }

    void OnComponentPopupHidden(CanvasController controller)
    {
        ComponentPopupShowing = false;
        SetScreenPopupState(false, false);
    }

    void OnTierupPopupHidden(CanvasController controller) => OnComponentPopupHidden(controller);

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._02_Deactivate && status.CurrentSection == SectionID.ShipManagement_Upgrade)
            CleanUpFX();
        return CheckFeedback.Ok;
    }

    void CleanUpFX()
    {
        if (HasShip)
            PostOfShip(GameEvents.SHIPMANAGEMENT_UPGRADE_SHIP_CLEANUP_VFX, Ship);
    }

    void OnLocked(int category, long identifier) => SetBackButtonBlocked(category, true);

    void OnUnlocked(int category, long identifier) => SetBackButtonBlocked(category, false);

    void SetBackButtonBlocked(int category, bool isBlocked)
    {
        if (category == BackButtonSemaphoreCategory && CanvasContext != null)
            CanvasContext.BackButtonBlocked = isBlocked;
    }

    void SetUpColorsInContext()
    {
        var parts = CanvasContext.UpgradeableComponentList;
        var rarity = parts.Count == 0 ? (int)Ship.Rarity : Math.Max(1, parts.Max(static part => (int)(part.Spec?.Rarity ?? 0)));
        CanvasContext.RarityColour = rarity switch { 1 => _commonColor, 2 => _uncommonColor, 3 => _rareColor, 4 => _epicColor, _ => CanvasContext.RarityColour };
    }
}
