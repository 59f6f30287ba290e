using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Missions;

/// <summary>Stands between the buttons of a mission and the <see cref="MissionManager"/>: small rewards fly to where they are kept before they are asked for. A part of the screen that has the buttons.</summary>
[Serializable]
public class MissionActionHelper : IActionHandler, IDataContextProvider
{
    [Stored] MissionActionGroup _actionArea = null!;
    [Stored] FlyByRewardsController _rewardsController = new();

    /// <summary>The ships that fly.</summary>
    [Stored] RewardTypes _rewardsType = RewardTypes.All;

    List<InventoryItem> _filteredRewards = new(InventoryItem.MaxFilterListCapacity);

    static MissionManager Missions => MissionManager.Instance;

    public bool IsValid() => _actionArea != null;

    /// <summary>Called again after the mission was put away or taken up: its main button does something else then.</summary>
    public void BindDataContext(IMission mission) => _actionArea.BindDataContext(this, mission);

    public void ReleaseDataContext()
    {
        if (_actionArea != null)
            _actionArea.ReleaseDataContext();
    }

    /// <summary>Resources are known to everybody. All else is worth a screen of its own, and nothing is paid before somebody has said what for.</summary>
    /// <param name="rewards">Gets what there is to show.</param>
    public static bool CanFly(IMission mission, RewardTypes type, ref List<InventoryItem> rewards)
    {
        InventoryItem.GetItemsExcludingFilter(mission.GetRewards(type), ShowInInventoryRule.Hidden, ref rewards);
        return mission.Metadata?.RewardAnimation != MissionRewardAnimation.Popup && !Missions.IsToBeToldOf(mission) && !rewards.Exists(static item => item.ItemType is
            InventoryItemType.InventoryBlueprint or InventoryItemType.InventoryChest or InventoryItemType.InventoryConnectionUnlock or InventoryItemType.InventoryOfficer or
            InventoryItemType.InventoryShip or InventoryItemType.InventoryOfficerShard or InventoryItemType.InventoryForbiddenTechShard or InventoryItemType.InventoryForbiddenTech);
    }

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        Missions.GetGenericActionStatus(target, type, behaviourMask);

    /// <returns>False while rewards fly, although they will be asked for.</returns>
    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (type != ActionType.Claim || target is not IMission mission || !CanFly(mission, _rewardsType, ref _filteredRewards))
            return Missions.RequestAction(target, type, index, behaviourMask, callback);

        SemaphoreManager.RaiseSemaphore(target.GetCategoryHash(type), target.Id);
        _rewardsController.SpawnRewards(_filteredRewards, () =>
            Missions.RequestAction(target, type, index, behaviourMask & ~ActionBehaviour.RequestConfirmation, callback));
        return false;
    }

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Missions.RequestAction(target, type, index, costs, behaviourMask, callback);
}
