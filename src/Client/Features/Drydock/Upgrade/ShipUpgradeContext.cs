using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ShipManagement;

/// <summary>The ship that is being improved, with its parts. All screens of the upgrade share it.</summary>
public class ShipUpgradeContext(FleetsManager owner) : IReactiveObservable, IOwnedContext<IActionHandler>, IBackButtonContext
{
    FleetPlayerData? _currentFleet;
    ComponentUpgradeContext? _currentComponent;
    GenericHudResourcesData? _resources;

    public static class DirtyFlagsConsts
    {
        public const int ResourceList = 1;
        public const int CurrentComponent = 16;
        public const int Ship = 32;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public IActionHandler Owner => owner;
    public GenericButtonContext? ButtonContext => null;
    public Action OnBackButtonClicked => OnBackButtonClickedMethod;

    /// <summary>Set while an animation runs that nobody should leave.</summary>
    public bool BackButtonBlocked { get; set; }

    /// <summary>The parts that can grow. They stay the same for as long as the ship does.</summary>
    public List<ComponentUpgradeContext> UpgradeableComponentList { get; } = new(14);

    /// <summary>What the ship was worth when the screen last looked.</summary>
    public StatDataSnapshot? StatDataSnapshot { get; set; }

    /// <summary>What the ship would gain with the better part that is shown.</summary>
    public IReadOnlyList<(StatType Type, double Amount)> Gains { get; set; } = [];

    /// <summary>The colour of the best part.</summary>
    public Color RarityColour { get; set; }
    public Ship? CurrentShip => _currentFleet?.Ship;
    public int SlotCount => UpgradeableComponentList.Count;

    /// <summary>Null without a ship.</summary>
    public PrestigeResearch? Prestige { get; private set; }

    public FleetPlayerData? CurrentFleet
    {
        get => _currentFleet;
        set
        {
            if (ReferenceEquals(_currentFleet, value) && value != null)
                return;

            _currentFleet = value;
            StatDataSnapshot = value == null ? null : new StatDataSnapshot(value);
            Prestige = value?.Ship == null ? null : new PrestigeResearch(value.HullID);
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Ship);
        }
    }

    public ComponentUpgradeContext? CurrentComponent
    {
        get => _currentComponent;
        set
        {
            if (ReferenceEquals(_currentComponent, value) && value != null)
                return;

            _currentComponent = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.CurrentComponent);
        }
    }

    public GenericHudResourcesData? ResourceList
    {
        get => _resources;
        set
        {
            _resources = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.ResourceList);
        }
    }

    /// <summary>Parts for which the ship's tier has nothing better.</summary>
    public int GetCompletedSlotCount() => UpgradeableComponentList.Count(static part => part.IsUpgradeUnavailable);

    /// <summary>Tells once a frame what has changed, the ship included.</summary>
    public void ImmediatelyFireReactiveEvent()
    {
        var hasShipChanged = CurrentShip is { DirtyFlagsObservable.DirtyFlags: not 0 };
        if (!hasShipChanged && DirtyFlagsObservable.DirtyFlags == 0)
            return;

        if (hasShipChanged)
        {
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Ship);
            CurrentShip!.ImmediatelyFireReactiveEvent();
        }

        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void OnBackButtonClickedMethod()
    {
        if (!BackButtonBlocked && !ShipManagementUpgradeViewController.ComponentPopupShowing)
            SectionManager.GoBack();
    }
}
