using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What the player can do with a ship itself: promote it to its next tier.</summary>
public abstract partial class BaseShip
{
    static readonly ActionTypeMask SupportedActionTypes = ActionType.Promote;

    ActionDataContainer? _tierUpCostData;

    public ActionTypeMask SupportedActions => SupportedActionTypes;
    public ActionTypeMask EnabledActions => SupportedActionTypes;
    public Domain Domain => Domain.Ship;

    public ActionStatus GetActionStatus(ActionType type) => PromotionOf(type)?.EvaluateActionStatus() ?? ActionStatus.Unsupported;
    public IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type) => PromotionOf(type)?.ReadOnlyCost;
    public ITimerData? GetActionTimeCost(ActionType type) => PromotionOf(type)?.Duration;
    public IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => PromotionOf(type)?.ReadOnlyRequirements;
    public ResourceCostData? GetInstantCost(ActionType type) => PromotionOf(type)?.InstantCost;
    public bool CanDoInstantAction(ActionType type) => true;
    public int GetGeneration() => Hull?.Generation ?? 0;

    public int RemapReactiveFlag(int type) => ActionDataReactiveFlags.InRow(type, DirtyFlagsConsts.SupportedActions, ActionDataReactiveFlags.JobStatus);

    /// <param name="job">The promotion under way, or null.</param>
    public void UpdateJob(IJob? job) => _tierUpCostData?.UpdateJob(job);

    /// <summary>What the next tier costs.</summary>
    public void UpdateTieringUpActionData(List<MutableResourceData> tieringUpCosts, ResourcesService resourcesService, MutableResourceData? instantCost,
        TimerDataContext duration)
    {
        _tierUpCostData ??= new ActionDataContainer(new CostList(), [], null, duration);
        _tierUpCostData.Costs.UpdateList(tieringUpCosts, resourcesService);
        _tierUpCostData.UpdateInstantCost(instantCost, resourcesService?.GetMainHardCurrency());
        _tierUpCostData.Duration?.SetNewData(duration.RemainingTime);
    }

    ActionDataContainer? PromotionOf(ActionType type) => type == ActionType.Promote ? _tierUpCostData : null;
}
