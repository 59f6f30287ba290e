/*
 * Answers for each entity that it has no cooldown, status effect or stored ability result. The Try
 * methods return false and set their out value to null, except TryGetActiveStatusEffects, which
 * gives an empty list. No state is kept, so ActivateAbility and ClearStatusEffects change none of
 * the later answers.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>Abilities that the player fires by hand: their cooldowns, effects and results.</summary>
public class ActivatedAbilityService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt]
    public bool TryGetActivatedAbilityCooldown(EntityType entityType, long entityId, ActivatedAbilityType activatedAbilityType, out ActivatedAbilityCooldown cooldown)
    {
        cooldown = null;
        return false;
    }

    [NotBuilt]
    public bool TryGetStatusEffect(EntityType entityType, long entityId, StatusEffectType statusEffectType, out StatusEffect effect)
    {
        effect = null;
        return false;
    }

    [NotBuilt] public bool DoesEntityHaveActiveStatusEffects(long entityId) => false;
    /// <summary>
    /// Agrees with DoesEntityHaveActiveStatusEffects: 0 here goes with false there.
    /// </summary>
    [NotBuilt] public int GetActiveStatusCount(long entityId) => 0;

    [NotBuilt]
    public bool TryGetActiveStatusEffects(EntityType entityType, long entityId, out List<StatusEffect> effects)
    {
        // Empty rather than null, so that a caller may loop over it without testing the result.
        effects = [];
        return false;
    }

    [NotBuilt]
    public bool TryGetStatusEffectEndingSoonest(long entityId, out StatusEffect effect)
    {
        effect = null;
        return false;
    }

    /// <summary>
    /// removeDataOnceFetched makes no difference: a second call answers like the first.
    /// </summary>
    [NotBuilt]
    public bool TryGetActiveAbilityMetaData(EntityType entityType, long entityId, out AbilityMetaData data, bool removeDataOnceFetched)
    {
        data = null;
        return false;
    }

    [NotBuilt]
    public void ClearStatusEffects(long entityId)
    {
    }

    /// <summary>
    /// The dictionary is neither read nor changed.
    /// </summary>
    [NotBuilt]
    public void UpdateRemovedStatusEffects(Dictionary<int, StatusEffect> statusEffects, long fleetId)
    {
    }

    [NotBuilt]
    public void ActivateAbility(ActivatedAbility activatedAbility)
    {
    }
}
