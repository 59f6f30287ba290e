namespace Vantro.Orvex.ShipManagement;

/// <summary>The next tier of the ship, once all its parts and levels are reached.</summary>
public partial class ShipManagementUpgradeViewController
{
    const string Texts = "ship_management";

    public static RarityIncrease GetRarityIncrease(RarityState before, RarityState after) => ((int)before, (int)after) switch
    {
        (1, 2) => RarityIncrease.CommonToUncommon,
        (2, 3) => RarityIncrease.UncommonToRare,
        (3, 4) => RarityIncrease.RareToEpic,
        _ => RarityIncrease.None
    };

    /// <summary>Leads to the ship, and to what its new tier has made of it.</summary>
    public static void OpenWithNewTier(FleetPlayerData fleet)
    {
        if (Sections.IsSectionChangeInProgress)
            return;

        ShowTierUpFX = true;
        SectionID.ShipManagement_Upgrade.Enter(fleet);
    }

    /// <summary>The button says itself what is still missing.</summary>
    void ShowTierUpButton()
    {
        var (lacksParts, lacksLevels) = (GetScreenState() != ScreenState.ReadyToTierUp, Ship.Level < Ship.MaxLevel);
        var reason = Fleet.Job is { Type: JobType.ShipTierUp } ? _localeSettings.UnderWayContext
            : Ship.Tier >= Ship.MaxTier ? _localeSettings.HighestTierContext
            : !Fleet.CanPerformFleetAction ? MessageUtility.WhyNoActionOnFleet(Fleet.CurrentState)
            : lacksLevels ? new LocaleTextContext(lacksParts ? _localeSettings.NeedsBothContext : _localeSettings.NeedsLevelContext) { TextParameters = [Ship.MaxLevel] }
            : lacksParts ? _localeSettings.NeedsPartsContext
            : null;
        _tierUpButton.Context.Interactable = reason == null;
        _tierUpButton.Widget.OverrideInteractable(reason == null);
        _tierUpButton.Widget.SetOffReason(reason);
        _tierUpButton.Context.JobTier = Ship.Hull?.Generation ?? 0;
        _tierUpReason.SceneObject.SetActive(reason != null);
        if (reason != null)
            _tierUpReason.SetContext(reason);
        PostOfShip(reason == null ? GameEvents.SHIPMANAGEMENT_UPGRADE_SHIP_READY_TO_TIER_UP_VFX : GameEvents.SHIPMANAGEMENT_UPGRADE_SHIP_CLEANUP_VFX, Ship);
    }

    void OnTierUpButtonPressed()
    {
        if (_fleetServiceCache.Required.CreateSyntheticFleet(Fleet, Ship.Tier + 1, Ship.Level) is { } next)
            ShowStats(next);
        ComponentPopupShowing = true;
        _tierUpPopUp.LoadAndShowWithContext(CanvasContext);
        SetScreenPopupState(true, false);
    }

    /// <summary>The work has begun. Its end leads back here.</summary>
    void TierUpRequestSuccessful(HashedGameEvent happened, object? data)
    {
        if (data is not Ship ship || !HasShip || ship.ID != Ship.ID)
            return;

        PostOfShip(GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_SUCCESS_VFX, Ship);
        if (!Hub.JobsManager.IsShipDue)
            SectionManager.GoBack();
    }

    void OnTierUpSuccessful(HashedGameEvent happened, object? data) => CelebrateTier();

    void CelebrateTier()
    {
        RefreshComponentsAfterUpgrade(false);
        _animator.SetIntegerSafe(RarityIncreaseHash, (int)GetRarityIncrease((RarityState)(Ship.PreviousBaseShipTierSpec?.Rarity ?? 0), (RarityState)(Ship.BaseShipTierSpec?.Rarity ?? 0)));

        // Some tiers have no better parts than the one before.
        WriteRibbon(new LocaleTextContext(_localeSettings.TierUpRibbonMainText, Texts), Ship.Tier >= Ship.MaxTier ? new LocaleTextContext(_localeSettings.MaxTierRibbonSubText, Texts)
            : CanvasContext.UpgradeableComponentList.Exists(static part => !part.IsUpgradeUnavailable) ? new LocaleTextContext(_localeSettings.NewComponentTierRibbonSubText, Texts, [Ship.Tier + 1])
            : null);
        ShowGrowth(null);
        Play(VFXCascade.TierUp);
        foreach (var button in _componentButtons)
            button.TierUpMakeTilesShine();
        PostOfShip(GameEvents.SHIPMANAGEMENT_UPGRADE_TIER_UP_SHIP_INSTANT_SUCCESS_VFX, Ship);
        SetScreenPopupState(false, true);
    }

    void Play(VFXCascade what)
    {
        _animator.SetIntegerSafe(VFXCascadeHash, (int)what);
        _animator.SetTriggerSafe(TriggerVFXHash);
    }
}
