using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Orvex.Officers.OfficerRequests;

namespace Vantro.Orvex.Officers;

/// <summary>What the player does with an officer. Patrons have a manager of their own, who gets what is meant for them.</summary>
public partial class OfficerManager : IActionHandler, IFallbackActionHandler
{
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => target is Officer ? ActionStatus.Ready : ActionStatus.Disabled;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, 1, target?.GetActionCost(type)?.ToList(), behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (target is not Officer officer || !officer.SupportedActions.Contains(type))
            return false;

        if (officer.Spec.OfficerType == OfficerType.Commander)
            return DrevanerManager.Instance.RequestAction(target, type, index, costs, behaviourMask, callback);
        if (type == ActionType.Manage)
            return GoTo(SectionID.OfficerShowcase, officer);
        if (type == ActionType.Purchase || type == ActionType.Promote && officer.GetActionStatus(type) == ActionStatus.Ready_Requirement)
            return GoToOffers();
        if (type == ActionType.Assign)
            return officer.AssignedFleet is { HasShip: true } own && ShowCrew(own);

        var service = _officerServiceCache.Required;
        return type == ActionType.Upgrade ? Pay(() => Send(officer, type, service.RequestLevelUpOfficer, OnAnswer))
            : type == ActionType.Promote ? Pay(() => Send(officer, type, service.RequestEvolveOfficer, OnAnswer))
            : type == ActionType.UpgradeTrait && Pay(() => Send(officer, type, service.LevelUpTrait, null));

        bool Pay(Func<bool> send)
        {
            var isSent = false;
            CostUtility.Pay(target, type, index, costs, behaviourMask, () => isSent = send());
            return isSent;
        }
    }

    public bool RequestDefault(Domain domain, ActionType actionType)
    {
        if (domain != Domain.Officers)
            return false;
        if (actionType == ActionType.Purchase)
            return GoToOffers();
        if (actionType == ActionType.Manage)
            return GoTo(SectionID.OfficerInventory, null);
        if (actionType != ActionType.Assign)
            return false;

        // Whoever has lost a fight wants a crew for that ship, not for the miner beside it.
        return _fleetServiceCache.Required.GetAllPlayerFleets().Where(static fleet => fleet.HasShip)
            .MaxBy(static fleet => (fleet.IsHome, fleet.HullType != HullType.Survey, fleet.GetStat(StatType.TotalStrength).CurrentValue)) is { } ship && ShowCrew(ship);
    }

    /// <summary>Where a damaged ship or one that is out can be seen, there is the button that repairs it or calls it home, and words tell why.</summary>
    static bool ShowCrew(FleetPlayerData ship)
    {
        if (ship.CanPerformFleetAction)
            return GoTo(SectionID.Officer_Assignment, ship);

        GoTo(SectionID.ShipManagement_Details, ship);
        Hub.SectionManager.WhenThere(static () => UIManager.Instance.ShowTransientBox("not_now", "crews"));
        return true;
    }

    /// <summary>Crates hold officers too, and are there before the shop opens.</summary>
    static bool GoToOffers() => SectionSceneChangeController.IsOpen(SectionID.Shop_List) ? GoToShop() : GoTo(SectionID.InventoryList, "loot_chests");

    /// <summary>Rates the officer's ship anew, which is as strong as its officers.</summary>
    void OnAnswer(Officer? risen)
    {
        if (risen?.AssignedFleet is { } fleet)
            _fleetServiceCache.Required.UpdateFleetRating(fleet, calcNextTier: false);
        _officerServiceCache.Required.UpdateCurrentTotalOfficerLevel();
        _sharedSectionContext?.UpdateActionCost();
    }
}
