using Flags = Vantro.Orvex.ShipConstruction.ShipConstructionDetailsInventoryItem.DirtyFlagsConsts;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>A hull from close by: what it can do, what it takes to build it and what the player has of that, and the orders to build it.</summary>
public class ShipConstructionDetailsViewController : ViewController<ShipConstructionDetailsInventoryItem>, IActionForwarder, IDataContextProvider
{
    static readonly int PanelStateHash = NameHash.Of("PanelState");
    static readonly int RequiresSchematics = NameHash.Of("RequiresSchematics");
    static readonly int Locked = NameHash.Of("Locked");
    static readonly int IsPrestige = NameHash.Of("IsPrestige");

    [Stored] Animator _stateAnimator;
    [Stored] HullInfoWidget?[] _hullInfoWidgets = [];
    [Stored] IRewardableWidget _iRewardableWidget;
    [Stored] AbstractStatWidget?[] _statGroupWidgets = [];
    [Stored] BlueprintCostWidget?[] _blueprintCostWidgets = [];
    [Stored] ProgressBarWidget _prestigeResearchProgressBarWidget;
    [Stored] GenericButtonWidget _prestigeResearchButton;
    [Stored] InventoryNewFlagClearerWidget _inventoryNewFlagClearer;
    [Stored] ShipBonusWidget _shipBonusWidget;
    [Stored] TabBar _tabBar;
    [Stored] GenericButtonContext[] _tabOptions = [];

    /// <summary>The orders to build, with their prices.</summary>
    [Stored] ActionElementWidget _actionGroupElement;

    /// <summary>What the ship would wait for.</summary>
    [Stored] TextLocalizer _waits;
    [Stored] GenericHudResourcesWidget _hudResourcesWidget;
    [Stored] ShipAbilityIconsWidget _shipAbilityIconWidget;

    public enum PanelState
    {
        FindMoreBlueprints, RequirementsNotMet, ReadyToBuild
    }

    InventoryItem? Hull => CanvasContext?.InventoryItem is { ItemType: InventoryItemType.InventoryBlueprint, BlueprintSpec.OutputType: BlueprintOutputType.BlueprintOutputHull } hull ? hull : null;

    IActionHandler IActionForwarder.Actions => Hub.ShipConstructionManager;

    protected override void OnDidBindCanvasContext() => Hub.InventoryManager.ResolveReference(CanvasContext.InventoryItem, null);

    protected override void AboutToShow()
    {
        if (Hull is not { } hull)
            return;

        var fleet = CanvasContext.SyntheticFleetPlayerData;
        Hear(CanvasContext.DirtyFlagsObservable, CanvasReactiveEvent);
        foreach (var info in _hullInfoWidgets)
            info.Present(this, fleet?.Ship);
        _iRewardableWidget.Present(this, hull);
        foreach (var stats in _statGroupWidgets)
            stats.Present(this, fleet);
        foreach (var cost in _blueprintCostWidgets)
            cost.Present(this, hull);
        _shipBonusWidget.Present(this, SpecManager.Instance.GetShipBonusSpecByHull(hull.HullSpec.Id, out var bonus) ? new BuffData(1, bonus, null) : null);
        _actionGroupElement.Present(this, hull);
        _inventoryNewFlagClearer.Present(this, hull);
        CanvasContext.Prestige.Update();
        _prestigeResearchProgressBarWidget.Present(this, CanvasContext.Prestige.Progress);
        OnClick(_prestigeResearchButton, CanvasContext.Prestige.Open);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, ResourcesChangedEventHandler);
        _shipAbilityIconWidget.Present(this, fleet);
        ShowTabs();
        EvaluateState();
        NewShipPlace.Warn(_waits);
        RefreshCanvasResourceList();
        if (ShipStage.Newest.OrNull() is ShipAssetPreviewComponent stage)
            stage.LoadShip(hull.HullSpec.Id, ShipCosmeticsUtils.DefaultNoSkinID, null);
    }

    protected override void AboutToHide()
    {
        _tabBar.ClearContents();

        foreach (var part in (Widget?[])[.. _hullInfoWidgets, .. _statGroupWidgets, .. _blueprintCostWidgets, _iRewardableWidget, _prestigeResearchProgressBarWidget,
            _inventoryNewFlagClearer, _shipBonusWidget, _actionGroupElement, _shipAbilityIconWidget, _hudResourcesWidget])
            part.Drop();
    }

    void ShowTabs()
    {
        _tabBar.ClearAndGenerateContents(this, _tabOptions);
        _tabBar.SelectElement(0);
    }

    void CanvasReactiveEvent(int flags)
    {
        if ((flags & (Flags.INVENTORY_ITEM_CHANGED | Flags.NEW_INVENTORY_ITEM)) == 0)
            return;

        EvaluateState();
        RefreshCanvasResourceList();
    }

    void EvaluateState()
    {
        if (Hull is not { } hull)
            return;

        var state = hull.BlueprintStatus;
        var isReady = state == InventoryItem.BlueprintState.UnlockedSchematics;
        _stateAnimator.SetBoolSafe(RequiresSchematics, state != InventoryItem.BlueprintState.Locked && hull.BlueprintSpec.IsConsumable);
        _stateAnimator.SetBoolSafe(Locked, !isReady);
        _stateAnimator.SetIntegerSafe(PanelStateHash, (int)(!hull.AreAllRequirementsMet() ? PanelState.RequirementsNotMet : isReady ? PanelState.ReadyToBuild : PanelState.FindMoreBlueprints));
        _stateAnimator.SetBoolSafe(IsPrestige, CanvasContext.Prestige.IsPrestige);
    }

    /// <summary>Shows resources with the room that this hull's generation has.</summary>
    void RefreshCanvasResourceList() => _hudResourcesWidget.Present(this, GenericHudResourcesData.WithHardCurrency(
        PlayerResourcesManager.Instance.GetDefaultHUDResourcesWithCaps(true, Hull?.HullSpec.Generation ?? 0, false)));

    void ResourcesChangedEventHandler(PlayerResources resources) => _actionGroupElement.RefreshAppearance();
}
