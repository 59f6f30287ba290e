using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.Shop;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using static Vantro.Orvex.GeneratedEvents.GeneratedGameEvents;

namespace Vantro.Orvex.Officers;

/// <summary>What the player does with an officer. While a request is under way its lock is up, so that nobody asks twice.</summary>
public partial class OfficerManager : IActionHandler, IFallbackActionHandler
{
    /// <summary>Where officers can be found.</summary>
    static readonly BundleGroupConfig _purchaseActionTarget = new(ShopCategory.Gacha, CurrencyType.Virtual, false);

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => target is Officer ? ActionStatus.Ready : ActionStatus.Disabled;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, 1, target?.GetActionCost(type)?.ToList(), behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (target is not Officer officer || !officer.SupportedActions.Contains(type))
            return false;

        if (type == ActionType.Manage)
            return GoTo(SectionID.OfficerShowcase, officer);
        if (type == ActionType.Purchase || type == ActionType.Promote && officer.GetActionStatus(type) == ActionStatus.Ready_Requirement)
            return GoToOffers();
        if (type == ActionType.Assign)
            return officer.AssignedFleet is { } fleet && CanBeCrewed(fleet) && GoTo(SectionID.Officer_Assignment, fleet);

        BaseOfficerService service = officer.Spec.OfficerType == OfficerType.Commander ? _drevanerServiceCache.Service : _officerServiceCache.Service;
        return type == ActionType.Upgrade ? CanPay() && Send(officer, type, service.RequestLevelUpOfficer, OnOfficerLevelupSuccess, OnOfficerLevelupError)
            : type == ActionType.Promote ? CanPay() && Send(officer, type, service.RequestEvolveOfficer, OnOfficerPromoteSuccess, OnOfficerPromoteError)
            : type == ActionType.UpgradeTrait && CanPay() && Send(officer, type, _officerServiceCache.Service.LevelUpTrait, OnTraitLevelupSuccess, OnTraitLevelupError);

        bool CanPay() => _costUtility.EvaluateActionCosts(target, type, index, costs, behaviourMask);
    }

    public bool RequestDefault(Domain domain, ActionType actionType)
    {
        if (domain != Domain.Officers)
            return false;
        if (actionType == ActionType.Purchase)
            return GoToOffers();
        if (actionType == ActionType.Manage)
            return GoTo(SectionID.OfficerInventory, null);
        return actionType == ActionType.Assign && _fleetServiceCache.Service.GetAllPlayerFleets().Find(CanBeCrewed) is { } fleet && GoTo(SectionID.Officer_Assignment, fleet);
    }

    /// <summary>Crates hold officers too, and are there before the shop opens.</summary>
    static bool GoToOffers() => SectionSceneChangeController.IsOpen(SectionID.Shop_List) ? GoTo(SectionID.Shop_List, _purchaseActionTarget) : GoTo(SectionID.InventoryList, "loot_chests");

    static bool CanBeCrewed(FleetPlayerData fleet) => fleet.HasShip && fleet.CanPerformFleetAction;

    static bool GoTo(SectionID section, object? argument)
    {
        Hub.SectionManager.TriggerSectionChange(section, argument);
        return true;
    }

    static bool Send(Officer officer, ActionType type, Action<long, CallbackContainer<Officer>> request, OnSuccess<Officer> onSuccess, OnError onError)
    {
        var category = officer.GetCategoryHash(type);
        if (SemaphoreManager.Instance.IsActive(category, officer.Id))
            return false;

        request(officer.Id, new SemaphoreCallbackContainer<Officer>(onSuccess, onError, category, officer.Id));
        return true;
    }

    static void Tell(GameEvents what, Officer? officer) => Hub.Events.EventMessenger.PostEvent(what, officer);

    void OnOfficerLevelupSuccess(Officer officer)
    {
        RateFleet(officer);
        Tell(GameEvents.OFFICERS_LEVEL_UP_SUCCESS, officer);
        _officerServiceCache.Service.UpdateCurrentTotalOfficerLevel();
    }

    void OnOfficerLevelupError(GSError error)
    {
        Tell(GameEvents.OFFICERS_LEVEL_UP_FAILURE, null);
        Hub.ErrorDialogMan.AddError(error);
        _sharedSectionContext?.UpdateActionCost();
    }

    void OnOfficerPromoteSuccess(Officer officer)
    {
        RateFleet(officer);
        Tell(GameEvents.OFFICERS_PROMOTE_SUCCESS, officer);
        _sharedSectionContext?.UpdateActionCost();
        if (officer.HasEnoughShardsAndRankToPromote)
            NewFlagsManager.Instance.SetBreadcrumb(NewFlagType.InventoryItemOfficers, officer.Id);
        else
            NewFlagsManager.Instance.ClearBreadcrumb(NewFlagType.InventoryItemOfficers, officer.Id);
    }

    static void OnOfficerPromoteError(GSError error)
    {
        Tell(GameEvents.OFFICERS_PROMOTE_FAILURE, null);
        Hub.ErrorDialogMan.AddError(error);
    }

    static void OnTraitLevelupSuccess(Officer officer) => Tell(GameEvents.OFFICERS_TRAIT_LEVEL_UP_SUCCESS, officer);
    static void OnTraitLevelupError(GSError error) => Tell(GameEvents.OFFICERS_TRAIT_LEVEL_UP_FAILURE, null);

    /// <summary>Its ship is as strong as he is.</summary>
    void RateFleet(Officer officer)
    {
        if (officer.AssignedFleet is { } fleet)
            _fleetServiceCache.Service.UpdateFleetRating(fleet, calcNextTier: false);
    }
}
