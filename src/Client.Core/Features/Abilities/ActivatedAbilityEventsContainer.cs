/*
 * Collects changes to status effects and cooldowns in four batches until FireEvents hands each
 * entry to the static events. ActivatedAbilityDataContainer fills the batches while it changes its
 * lists, so listeners don't run in the middle of such a change. The owner has to call FireEvents
 * for anything to be heard.
 */
namespace Vantro.OrvexServer.Events;

public class ActivatedAbilityEventsContainer
{
    readonly EventBatch<StatusEffect> _addedStatusEffects = new();
    readonly EventBatch<StatusEffect> _removedStatusEffects = new();
    readonly EventBatch<ActivatedAbilityCooldown> _addedActivatedAbilityCooldowns = new();
    readonly EventBatch<ActivatedAbilityCooldown> _expiredActivatedAbilityCooldowns = new();

    public void AddToAddedStatusEffects(StatusEffect statusEffect) => _addedStatusEffects.AddOnce(statusEffect);
    public void AddToRemovedStatusEffects(StatusEffect statusEffect) => _removedStatusEffects.AddOnce(statusEffect);

    public void AddToAddedActivatedAbilityCooldowns(ActivatedAbilityCooldown activatedAbilityCooldown) =>
        _addedActivatedAbilityCooldowns.AddOnce(activatedAbilityCooldown);

    public void AddToExpiredActivatedAbilityCooldowns(ActivatedAbilityCooldown activatedAbilityCooldown) =>
        _expiredActivatedAbilityCooldowns.AddOnce(activatedAbilityCooldown);

    /// <summary>
    /// Additions go before removals and expiries. An effect that was added and removed since the
    /// last call is thus announced first and taken back after, not the other way round.
    /// </summary>
    public void FireEvents()
    {
        if (_addedStatusEffects.TryTake(out var effects))
            effects.ForEach(StatusEffectEvents.TriggerStatusEffectAddedEvent);
        if (_removedStatusEffects.TryTake(out effects))
            effects.ForEach(StatusEffectEvents.TriggerStatusEffectRemovedEvent);
        if (_addedActivatedAbilityCooldowns.TryTake(out var cooldowns))
            cooldowns.ForEach(ActivatedAbilityEvents.TriggerActivatedAbilityCooldownAddedEvent);
        if (_expiredActivatedAbilityCooldowns.TryTake(out cooldowns))
            cooldowns.ForEach(ActivatedAbilityEvents.TriggerActivatedAbilityCooldownExpiredEvent);
    }

    /// <summary>
    /// Drops what is waiting without raising an event for it.
    /// </summary>
    public void Clear()
    {
        _addedStatusEffects.Clear();
        _removedStatusEffects.Clear();
        _addedActivatedAbilityCooldowns.Clear();
        _expiredActivatedAbilityCooldowns.Clear();
    }
}
