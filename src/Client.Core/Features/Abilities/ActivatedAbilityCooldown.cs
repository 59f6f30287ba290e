using System;

namespace Vantro.OrvexServer.Models;

/// <summary>The time until an entity can use an ability again.</summary>
public class ActivatedAbilityCooldown(ActivatedAbilityType activatedAbilityType, long entityId, EntityType entityType, DateTime cooldownExpiry)
    : EntityTimer(entityId, entityType, cooldownExpiry)
{
    public ActivatedAbilityType ActivatedAbilityType { get; } = activatedAbilityType;
    public bool IsCooldownActive => IsCounting;
}
