/*
 * Copies a server model's result once into read-only properties, so that it can be handed on as
 * action data. The action members give the same fixed answers for each instance.
 */
namespace Vantro.OrvexServer.Models;

/// <summary>What an ability has found out, such as a deep scan.</summary>
public class AbilityMetaData(AbilityMetaDataModel model) : IActionData
{
    public long EntityId { get; } = model.EntityId;
    public EntityType EntityType { get; } = model.EntityType;
    public bool IsSuccessful { get; } = model.IsSuccessful;
    public DeepScanResponse DeepScanData { get; } = model.ScanResponse;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public ActionTypeMask SupportedActions => default;
    public ActionTypeMask EnabledActions => default;
    public Domain Domain => default;
    /// <summary>
    /// The same for all instances, so it can't tell them apart; ActivatedAbilityDataContainer finds
    /// them by entity id and type instead.
    /// </summary>
    public long Id => 0;

    public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Ready;
    public bool CanDoInstantAction(ActionType type) => true;
    public int RemapReactiveFlag(int type) => 0;
}
