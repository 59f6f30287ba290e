using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>Abilities that the player fires by hand: their cooldowns, effects and results.</summary>
[NotBuilt]
public class ActivatedAbilityService(ServerContext ctx) : GSService(ctx)
{
    public bool TryGetActivatedAbilityCooldown(EntityType entityType, long entityId, ActivatedAbilityType activatedAbilityType, out ActivatedAbilityCooldown cooldown)
    {
        cooldown = null;
        return false;
    }

    public bool TryGetStatusEffect(EntityType entityType, long entityId, StatusEffectType statusEffectType, out StatusEffect effect)
    {
        effect = null;
        return false;
    }

    public bool DoesEntityHaveActiveStatusEffects(long entityId) => false;
    public int GetActiveStatusCount(long entityId) => 0;

    public bool TryGetActiveStatusEffects(EntityType entityType, long entityId, out List<StatusEffect> effects)
    {
        effects = [];
        return false;
    }

    public bool TryGetStatusEffectEndingSoonest(long entityId, out StatusEffect effect)
    {
        effect = null;
        return false;
    }

    public bool TryGetActiveAbilityMetaData(EntityType entityType, long entityId, out AbilityMetaData data, bool removeDataOnceFetched)
    {
        data = null;
        return false;
    }

    public void ClearStatusEffects(long entityId)
    {
    }

    public void UpdateRemovedStatusEffects(Dictionary<int, StatusEffect> statusEffects, long fleetId)
    {
    }

    public void ActivateAbility(ActivatedAbility activatedAbility)
    {
    }
}
