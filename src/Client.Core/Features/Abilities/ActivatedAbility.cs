namespace Vantro.OrvexServer.Models;

/// <summary>One use of an ability, as the player orders it.</summary>
public class ActivatedAbility(long entityId, EntityType entityType, long abilityId, ActivatedAbilityType activatedAbilityType, long duration,
    ResourceCostData? costData, ActivatedAbilityCostType activatedAbilityCostType, CallbackContainer<int>? callbackContainer, long targetId, EntityType targetType)
{
    public long EntityId { get; } = entityId;
    public EntityType EntityType { get; } = entityType;

    /// <summary>-1 for an ability that aims at nothing.</summary>
    public long TargetId { get; } = targetId;
    public EntityType TargetType { get; } = targetType;
    public long AbilityId { get; } = abilityId;
    public ActivatedAbilityType ActivatedAbilityType { get; } = activatedAbilityType;
    public long Duration { get; } = duration;

    /// <summary>Null for an ability that costs no resource.</summary>
    public ResourceCostData? CostData { get; } = costData;
    public ActivatedAbilityCostType ActivatedAbilityCostType { get; } = activatedAbilityCostType;
    public CallbackContainer<int>? CallbackContainer { get; } = callbackContainer;
}
