using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Both ways to improve a tech. Their prices are those that the server has named last, together with the chances.</summary>
public partial class ForbiddenTech : IActionData
{
    static readonly ActionTypeMask Supported = ActionType.Assign + ActionType.Promote + ActionType.Upgrade;

    ActionDataContainer? _levelUpCostData;
    ActionDataContainer? _tierUpCostData;

    public ActionTypeMask SupportedActions => Supported;
    public ActionTypeMask EnabledActions => Supported;
    public Domain Domain => Domain.Forbiddentech;

    /// <summary>Unsupported until the server has named the prices of a level and of a tier.</summary>
    public ActionStatus GetActionStatus(ActionType type) => HasBothPrices && ContainerOf(type) is { } container ? container.EvaluateActionStatus() : ActionStatus.Unsupported;

    public IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type) => ContainerOf(type)?.ReadOnlyCost;
    public IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => HasBothPrices ? ContainerOf(type)?.ReadOnlyRequirements : null;

    public int RemapReactiveFlag(int type) => ActionDataReactiveFlags.InRow(type, DirtyFlagsConsts.SupportedActions, ActionDataReactiveFlags.CanDoInstantAction);

    /// <param name="requirements">Only those of the first call count.</param>
    public void UpdateLevelUpActionData(List<MutableResourceData> levelUpCost, List<ActionRequirement> requirements, ResourcesService resourcesService) =>
        Update(ref _levelUpCostData, levelUpCost, requirements, resourcesService);

    /// <inheritdoc cref="UpdateLevelUpActionData"/>
    public void UpdateTierUpActionData(List<MutableResourceData> tierUpCosts, List<ActionRequirement> requirements, ResourcesService resourcesService) =>
        Update(ref _tierUpCostData, tierUpCosts, requirements, resourcesService);

    bool HasBothPrices => _levelUpCostData != null && _tierUpCostData != null;

    ActionDataContainer? ContainerOf(ActionType type) => type == ActionType.Upgrade ? _levelUpCostData : type == ActionType.Promote ? _tierUpCostData : null;

    static void Update(ref ActionDataContainer? action, List<MutableResourceData> costs, List<ActionRequirement> requirements, ResourcesService resourcesService)
    {
        action ??= new ActionDataContainer(new CostList(), requirements, null, null);
        action.Costs.UpdateList(costs, resourcesService);
    }
}
