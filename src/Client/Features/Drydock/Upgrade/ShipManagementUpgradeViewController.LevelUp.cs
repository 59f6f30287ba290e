using System.Linq;

namespace Vantro.Orvex.ShipManagement;

/// <summary>The next level of the ship, for whoever doesn't want to fight for it.</summary>
public partial class ShipManagementUpgradeViewController
{
    const int FreshLock = -1;

    static readonly StatType[] GrowWithLevels = [StatType.HullHP, StatType.OfficerAbility, StatType.ShieldHP];

    /// <summary>At the last level of a tier nothing more is gathered.</summary>
    static readonly IProgressData Full = new ProgressData(1, 1);

    StatDataSnapshot? _previousLevelStatDataSnapshot;

    /// <summary>What the next level takes, beside what the player has.</summary>
    ResourceCostData? ExperienceCost => _specServiceCache.Required.GetFleetConfig() is { } config && Resources.TryGetOwnedResourceByID(config.XpResourceId, out var owned)
        ? new ResourceCostData(new ResourceData(owned.Spec, Ship.GetRequiredXPForNextLevel()), owned)
        : null;

    public LevelUpState GetLevelUpState() => Ship.Level < Ship.MaxLevel ? LevelUpState.LevelsAvailable
        : Ship.Tier < Ship.MaxTier ? LevelUpState.TierUpToIncreaseLevel
        : LevelUpState.MaxLevelReached;

    void ShowLevel()
    {
        var canRise = Ship.Level < Ship.MaxLevel;
        _shipLevelWidget.SetContext(canRise
            ? new LocaleTextContext(_localeSettings.LevelWithMaxNumber, Texts, [Ship.Level, Ship.MaxLevel])
            : new LocaleTextContext(_localeSettings.LevelWithCurrentNumber, Texts, [Ship.Level]));
        _experience.Present(this, canRise ? Ship.GetStat(StatType.XP) : Full);
        _levelUpButton.OverrideInteractable(canRise && Fleet.IsHome);
        _levelUpButton.SetOffReason(canRise ? MessageUtility.WhyNoActionOnFleet(Fleet.CurrentState) : _localeSettings.HighestLevelContext);
        _levelUpButton.OverrideLayout(canRise ? ButtonLayoutType.LabelAndCost : ButtonLayoutType.LabelOnly);
        if (canRise && ExperienceCost is { } cost)
            _levelUpButton.OverrideResourceContext(cost.Cost);
        else
            _levelUpButton.ClearResourceData();
    }

    /// <summary>What the fleet would be with the level, while the player points at its button.</summary>
    IStatData? NextLevel => HasShip && Ship.Level < Ship.MaxLevel && _levelUpButton.SemaphoreButtonListener.Button.State is SelectableState.Hovered or SelectableState.Selected
        ? _fleetServiceCache.Required.CreateSyntheticFleet(Fleet, Ship.Tier, Ship.Level + 1)
        : null;

    void OnLevelUpButtonStateChanged(SelectableState state)
    {
        if (!ComponentPopupShowing && state != SelectableState.Pressed)
            ShowStats(NextLevel);
    }

    void OnLevelUpButtonPressed()
    {
        if (HasShip && !Fleet.IsHome)
        {
            MessageUtility.ShowCannotPerformActionOnFleet(Fleet.CurrentState);
            return;
        }

        if (!HasShip || ExperienceCost is not { } cost)
            return;

        CostHelperUtility.Pay([cost], () =>
        {
            if (!HasShip || !Lock())
                return;

            _previousLevelStatDataSnapshot = new StatDataSnapshot(Fleet, [.. GrowWithLevels]);
            FleetsManager.Instance.RequestLevelUp(Ship, new CallbackContainer<Ship>(OnLevelUpSuccess, _ => Unlock()));
        });
    }

    bool Lock()
    {
        var button = _levelUpButton.SemaphoreButtonListener;
        return SemaphoreManager.RaiseSemaphore(button.CategoryIdentifier, button.InstanceIdentifier, FreshLock);
    }

    void Unlock() => SemaphoreManager.ClearSemaphore(_levelUpButton.SemaphoreButtonListener);

    void OnLevelUpSuccess(Ship ship)
    {
        Unlock();
        if (!HasShip)
            return;

        var seats = Ship.Hull?.CrewSlots.Count(slot => slot?.UnlockLevel == Ship.Level) ?? 0;
        WriteRibbon(new LocaleTextContext(_localeSettings.LevelUpRibbonMainText, Texts, [Ship.Level]),
            seats > 0 ? new LocaleTextContext(_localeSettings.OfficerSlotUnlockedRibbonSubText, Texts, [seats]) : null);
        ShowGrowth(_previousLevelStatDataSnapshot, GrowWithLevels);
        RefreshComponentsAfterUpgrade(false);
        Play(VFXCascade.LevelUp);
        PostOfShip(GameEvents.SHIPMANAGEMENT_UPGRADE_LEVEL_UP_SHIP_SUCCESS_VFX, Ship);
    }

    /// <summary>Null leaves a line out.</summary>
    void WriteRibbon(LocaleTextContext? main, LocaleTextContext? sub)
    {
        _ribbonMainTextLocalizer.SceneObject.SetActive(main != null);
        _ribbonMainTextLocalizer.SetContext(main);
        _ribbonSubTextLocalizer.SceneObject.SetActive(sub != null);
        _ribbonSubTextLocalizer.SetContext(sub);
    }

    /// <param name="before">Null hides the list.</param>
    void ShowGrowth(StatDataSnapshot? before, params StatType[] stats)
    {
        var now = new StatDataSnapshot(Fleet, [.. stats]);
        var grown = before?.FindDiffedStatTypes(now);
        _abstractStatWidget.SetShown(grown is { Count: > 0 });
        if (grown is not { Count: > 0 })
            return;

        before!.SupportedStatsOverride = [.. grown];
        _abstractStatWidget.Compare(now);
        _abstractStatWidget.Present(this, before);
    }
}
