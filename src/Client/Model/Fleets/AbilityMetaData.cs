/*
 * Wraps an ability's result so that action-driven screens can show it through IActionData. The
 * result is taken from the model once, at construction. The action side is fixed: no costs,
 * timers, requirements or jobs for any type.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Orvex.Actions;

namespace Vantro.OrvexServer.Models;

/// <summary>What an ability has found out, such as a deep scan.</summary>
public class AbilityMetaData(AbilityMetaDataModel model) : IActionData
{
    /// <summary>
    /// Read in the initializer, so a null model throws here, and later assignments to the model's
    /// properties do not show.
    /// </summary>
    public long EntityId { get; } = model.EntityId;
    public EntityType EntityType { get; } = model.EntityType;
    public bool IsSuccessful { get; } = model.IsSuccessful;
    public DeepScanResponse DeepScanData { get; } = model.ScanResponse;

    /// <summary>
    /// One per instance, so observers of one result hear nothing from another.
    /// </summary>
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public ActionTypeMask SupportedActions => default;
    public ActionTypeMask EnabledActions => default;
    public Domain Domain => default;
    public long Id => 0;

    /// <summary>
    /// Ready for every type, even though EnabledActions holds just its default value.
    /// </summary>
    public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Ready;
    /// <summary>
    /// Null means no cost list at all, so check before counting or looping.
    /// </summary>
    public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type) => null;
    public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type, int index) => null;
    public ITimerData GetActionTimeCost(ActionType type) => null;
    public ITimerData GetActionTimeCost(ActionType type, int index) => null;
    public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type) => null;
    public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type, int index) => null;
    public ResourceCostData GetInstantCost(ActionType type) => null;
    public bool CanDoInstantAction(ActionType type) => true;
    public IJob GetActionJob(ActionType type) => null;
    public int RemapReactiveFlag(int type) => 0;
    public int GetGeneration() => 0;
}
