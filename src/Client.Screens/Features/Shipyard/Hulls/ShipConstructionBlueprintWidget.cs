using System.Collections;
using System.Linq;
using Standard_Assets.Vantro.Shared;

namespace Vantro.Orvex.ShipConstruction;

/// <summary>A hull in the yards: its picture, what it is good at, and whether it can be built. A tap shows it from close by.</summary>
public class ShipConstructionBlueprintWidget : InventoryBaseWidget, IActionForwarder, IDataContextProvider
{
    static readonly int ShipYardLevelOn = NameHash.Of("ShipYardLevelOn");
    static readonly int IsHiddenShipCard = NameHash.Of("IsHiddenShipCard");
    static readonly LocaleTextContext HangarFull = new("hangar_full", "starbase_modules");
    static readonly LocaleTextContext PartsMissing = new("plan_source", "ship_construction");

    [Stored] HullInfoWidget _hullInfoWidget;
    [Stored] BlueprintCostWidget _blueprintCostWidget;
    [Stored] ImageResourceLoader _highResImageLoader;
    [Stored] IRewardableWidget _iRewardableWidget;
    [Stored] ShipConstructionBlueprintFleetLocalViewController _statsLocalViewController;
    [Stored] NotificationPipWidget _pip;
    [Stored] ActionElementWidget _actionGroupElement;
    [Stored] SlipwayOrder _order;
    [Stored] GenericButtonWidget _orderButton;
    [Stored] TextLocalizer _shipyardLevelRequirementLabel;

    /// <summary>Says that a mission waits for this ship.</summary>
    [Stored] SceneObject _wantedMark;

    /// <summary>The label of the card that stands for those that come later.</summary>
    [Stored] TextLocalizer _nextUnlockLabel;

    bool _bindingChanged;

    IActionHandler IActionForwarder.Actions => Hub.ShipConstructionManager;

    protected override void OnButtonClickedEventCallback()
    {
        if (m_context.IsSynthetic)
            return;

        // The list remembers where the player was.
        (DataProvider as ICarouselSelectHandler)?.RequestSelect(this, simulated: false);
        Hub.ShipConstructionManager.RequestAction(m_context, ActionType.View, 0, ActionBehaviour.Default, null);
    }

    protected override void OnDidBindContext()
    {
        _bindingChanged = true;
        base.OnDidBindContext();
        if (!m_context.IsSynthetic)
        {
            BindHull(m_context.HullSpec);
            Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
            Hear(ref JobEvents.UserJobsUpdatedEvent, OnJobsUpdated);
        }

        RefreshAppearance();
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _statsLocalViewController.ReleaseDataContext();
        foreach (var part in new Widget?[] { _hullInfoWidget, _blueprintCostWidget, _iRewardableWidget, _actionGroupElement })
            part.Drop();
        _highResImageLoader.ShowShip(null);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _animator.SetBoolSafe(IsHiddenShipCard, m_context.IsSynthetic);
        if (m_context.IsSynthetic)
        {
            _nextUnlockLabel.SetTextParameters(m_context.SyntheticNextUnlockAtLevel);
            return;
        }

        var needed = m_context.GetRequirements(ActionType.Purchase)?.OfType<Requirement>()
            .FirstOrDefault(static need => need.Type == RequirementType.ModuleLevel && need.TargetId == ModuleIDConsts.ShipyardModuleId && !need.IsMet);
        _animator.SetBoolSafe(ShipYardLevelOn, needed != null);
        if (needed != null)
            _shipyardLevelRequirementLabel.SetTextParameters(needed.Level);

        foreach (var part in new Widget?[] { _hullInfoWidget, _blueprintCostWidget, _iRewardableWidget, _actionGroupElement })
        {
            if (part != null)
                part.RefreshAppearance();
        }

        ShowWhetherReady();
        ShowWhetherWanted();
        if (!_bindingChanged || !IsActiveAndEnabled)
            return;

        _bindingChanged = false;
        StartRoutine(WaitAndRefresh());
    }

    void BindHull(HullSpec? hull)
    {
        _actionGroupElement.Present(this, m_context);
        _statsLocalViewController.BindDataContext(DataProvider, m_context);
        if (hull == null)
            return;

        var ship = OrvexApp.Service<FleetService>().CreateSyntheticShip(hull, cacheResult: true);
        _hullInfoWidget.Present(this, ship);
        _blueprintCostWidget.SetShown(m_context.BlueprintSpec is { PartsNeeded: > 1 });
        _blueprintCostWidget.Present(this, m_context);
        _iRewardableWidget.Present(this, m_context);
        _highResImageLoader.ShowShip(ship);
    }

    void OnResourcesChanged(PlayerResources resources) => ShowWhetherReady();

    void OnJobsUpdated()
    {
        ShowWhetherReady();
        ShowWhetherWanted();
    }

    /// <summary>Marks what can be built and paid right now.</summary>
    void ShowWhetherReady()
    {
        var isReady = m_context.BlueprintStatus == InventoryItem.BlueprintState.UnlockedSchematics && m_context.AreAllRequirementsMet()
            && m_context.GetActionCost(ActionType.Purchase) is { } price && price.All(static cost => cost.CanAfford)
            && !StarbaseManager.IsShipHangarFull() && !Hub.ShipConstructionManager.IsShipQueueFull();
        // Once the slipway is taken, the button asks for another ship.
        if (_pip.Count > 0 && !isReady)
            _actionGroupElement.ChangeMeaning();
        (_pip.IconType, _pip.Count) = (PipNotificationIconType.ExclamationMark, isReady ? 1 : 0);
        _orderButton.SetOffReason(m_context.BlueprintStatus != InventoryItem.BlueprintState.UnlockedSchematics ? PartsMissing : StarbaseManager.IsShipHangarFull() ? HangarFull : null);
    }

    void ShowWhetherWanted()
    {
        _wantedMark.SetActive(!m_context.IsSynthetic && MissionManager.Instance.IsWanted(m_context));
        _order.StandsBack = _statsLocalViewController.CanvasContext?.IsNext(m_context) == false;
    }

    IEnumerator WaitAndRefresh()
    {
        yield return null;
        RefreshAppearance();
    }
}
