#nullable disable
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Alliances;

/// <summary>The station that an alliance shares.</summary>
[NotBuilt]
public class AllianceStarbaseManager : IActionHandler
{
    public static AllianceStarbaseManager Instance { get; } = new();

    public bool TryGetAllianceResourceData(long resourceId, out ResourceData resourceData)
    {
        resourceData = null;
        return false;
    }

    public bool HasPermissionToHarvest() => false;
    public float GetModuleNormalizedProductionAmount(int moduleId) => 0;

    /// <returns>The category of the lock that is up until the answer comes; -1 for none.</returns>
    public int ModuleClicked(ModuleData moduleData, bool fromMainFloaty) => -1;

    public bool TrySectionChangeToModule(ModuleData module) => false;
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Unknown;
    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour> callback) => false;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData> costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour> callback) => false;

    /// <summary>In seconds.</summary>
    public double RemainingRelocationCooldown() => 0;

    public ResourceData GetAllianceStarbaseRelocationCost() => null;

    public void RelocateAllianceStarbase(NodeAddress address, CallbackContainer<bool> callbacks)
    {
    }
}
