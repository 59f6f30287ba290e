/*
 * Keeps three lists, of cooldowns, status effects and ability results, and answers questions about
 * them by entity. The Set methods move the end of a timer that is held or add a new one; Tick
 * advances the timers and takes out those that are complete. Additions and removals of timers are
 * only noted in the events container, and listeners hear of them when its FireEvents runs. Results
 * have no timer and no events: they stay until they are fetched with removal or all is cleared.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What abilities have left behind: the time until they can be used again, what holds for a time, and what they found out.</summary>
public class ActivatedAbilityDataContainer(ActivatedAbilityEventsContainer eventsContainer)
{
    readonly List<ActivatedAbilityCooldown> _abilitiesInCooldown = [];
    readonly List<StatusEffect> _activeStatusEffects = [];
    readonly List<AbilityMetaData> _abilitiesMetaData = [];

    /// <summary>
    /// Finds an entry as long as it is in the list, which may include one that is over but hasn't
    /// been taken out by a tick yet.
    /// </summary>
    public bool TryGetActivatedAbilityCooldown(EntityType entityType, long entityId, ActivatedAbilityType activatedAbilityType, [NotNullWhen(true)] out ActivatedAbilityCooldown? cooldown) =>
        (cooldown = _abilitiesInCooldown.Find(known => Is(known, entityType, entityId) && known.ActivatedAbilityType == activatedAbilityType)) != null;

    public bool TryGetStatusEffect(EntityType entityType, long entityId, StatusEffectType statusEffectType, [NotNullWhen(true)] out StatusEffect? effect) =>
        (effect = _activeStatusEffects.Find(known => Is(known, entityType, entityId) && known.EffectType == statusEffectType)) != null;

    /// <summary>
    /// Goes by the id alone, whatever the entity's type, unlike the lookups that take a type.
    /// </summary>
    public int GetActiveStatusCount(long entityId) => _activeStatusEffects.Count(effect => effect.EntityId == entityId && effect.IsStatusActive);

    /// <summary>
    /// The list is a new one, empty rather than null where nothing matches, so the caller may keep
    /// it while effects come and go.
    /// </summary>
    public bool TryGetActiveStatusEffects(EntityType entityType, long entityId, out List<StatusEffect> effects) =>
        (effects = _activeStatusEffects.FindAll(effect => Is(effect, entityType, entityId) && effect.IsStatusActive)).Count > 0;

    /// <summary>
    /// MinBy gives null for an entity without effects, which becomes false. Effects that are no
    /// longer active but still listed take part too.
    /// </summary>
    public bool TryGetStatusEffectEndingSoonest(long entityId, [NotNullWhen(true)] out StatusEffect? effect) =>
        (effect = _activeStatusEffects.Where(known => known.EntityId == entityId).MinBy(static known => known.GetRemainingTimespan())) != null;

    /// <summary>
    /// Gives the oldest result for the entity, since new ones are added at the end. With removal,
    /// repeated calls hand out the results in the order they came; without it, the same one comes
    /// back each time.
    /// </summary>
    public bool TryGetActiveAbilityMetaData(EntityType entityType, long entityId, [NotNullWhen(true)] out AbilityMetaData? data, bool removeDataOnceFetched)
    {
        data = _abilitiesMetaData.Find(known => known.EntityType == entityType && known.EntityId == entityId);
        if (removeDataOnceFetched && data != null)
            _abilitiesMetaData.Remove(data);
        return data != null;
    }

    public void AddNewAbilityMetaData(AbilityMetaDataModel data) => _abilitiesMetaData.Add(new AbilityMetaData(data));

    /// <summary>
    /// Doesn't look for an entry of the same kind. A second one would stay hidden behind the first
    /// in lookups, so use SetCooldown where one may be held.
    /// </summary>
    public void AddNewCooldown(ActivatedAbilityType activatedAbilityType, long entityId, EntityType entityType, DateTime expiry)
    {
        var cooldown = new ActivatedAbilityCooldown(activatedAbilityType, entityId, entityType, expiry);
        _abilitiesInCooldown.Add(cooldown);
        eventsContainer.AddToAddedActivatedAbilityCooldowns(cooldown);
    }

    public void AddNewStatusEffect(StatusEffectType statusEffectType, long entityId, EntityType entityType, DateTime end)
    {
        var effect = new StatusEffect(statusEffectType, entityId, entityType, end);
        _activeStatusEffects.Add(effect);
        eventsContainer.AddToAddedStatusEffects(effect);
    }

    /// <summary>A cooldown that is over already only ends the one that is held.</summary>
    public void SetCooldown(ActivatedAbilityType activatedAbilityType, long entityId, EntityType entityType, DateTime expiry)
    {
        // A held entry keeps its identity and only gets a new end, so no added event is noted for
        // it. An end in the past isn't handled here: the entry leaves in TickCooldowns, which also
        // notes the expiry.
        if (TryGetActivatedAbilityCooldown(entityType, entityId, activatedAbilityType, out var known))
            known.SetNewTimerData(expiry);
        else if (expiry > DateTimeUtils.UtcNow)
            AddNewCooldown(activatedAbilityType, entityId, entityType, expiry);
    }

    /// <inheritdoc cref="SetCooldown"/>
    public void SetStatusEffect(StatusEffectType statusEffectType, long entityId, EntityType entityType, DateTime end)
    {
        if (TryGetStatusEffect(entityType, entityId, statusEffectType, out var known))
            known.SetNewTimerData(end);
        else if (end > DateTimeUtils.UtcNow)
            AddNewStatusEffect(statusEffectType, entityId, entityType, end);
    }

    /// <summary>Entities that the server no longer lists have no cooldown any more.</summary>
    public void UpdateCooldowns(FleetSkills fleetSkills)
    {
        // Entries are ended, not removed: the list mustn't change during this loop, and leaving
        // through TickCooldowns is what gets the expiry noted.
        foreach (var cooldown in _abilitiesInCooldown)
        {
            if (!fleetSkills.PlayerFleetSkills.ContainsKey(cooldown.EntityId))
                cooldown.SetNewTimerData(DateTimeUtils.UtcNow);
        }
    }

    public void ClearStatusEffects(long entityId) => RemoveStatusEffects(effect => effect.EntityId == entityId);

    /// <summary>
    /// The keys are effect types as numbers. An effect of the fleet whose type is missing among
    /// them goes, so an empty dictionary removes all of the fleet's effects; those of other ids
    /// stay.
    /// </summary>
    public void UpdateRemovedStatusEffects(Dictionary<int, StatusEffect> statusEffects, long fleetId) =>
        RemoveStatusEffects(effect => effect.EntityId == fleetId && !statusEffects.ContainsKey((int)effect.EffectType));

    public void Tick()
    {
        TickStatusEffects();
        TickCooldowns();
    }

    public void TickStatusEffects()
    {
        // The check itself advances the timers, so it must run on each tick. The search that makes
        // a new list follows only when something has ended.
        if (HasEnded(_activeStatusEffects))
            RemoveStatusEffects(static effect => effect.IsTimerStateComplete);
    }

    public void TickCooldowns()
    {
        if (!HasEnded(_abilitiesInCooldown))
            return;
        // FindAll returns a separate list, which allows removing from the original inside the
        // loop.
        foreach (var cooldown in _abilitiesInCooldown.FindAll(static cooldown => cooldown.IsTimerStateComplete))
        {
            _abilitiesInCooldown.Remove(cooldown);
            eventsContainer.AddToExpiredActivatedAbilityCooldowns(cooldown);
        }
    }

    /// <summary>
    /// Notes no removals or expiries, and leaves alone what already waits in the events container.
    /// </summary>
    public void Clear()
    {
        _abilitiesInCooldown.Clear();
        _activeStatusEffects.Clear();
        _abilitiesMetaData.Clear();
    }

    static bool Is(EntityTimer timer, EntityType entityType, long entityId) => timer.EntityType == entityType && timer.EntityId == entityId;

    /// <summary>
    /// Advances each timer and tells whether at least one is complete. Generic because a list of a
    /// derived timer can't be passed as a list of EntityTimer.
    /// </summary>
    static bool HasEnded<T>(List<T> timers) where T : EntityTimer
    {
        var hasEnded = false;
        foreach (var timer in timers)
        {
            timer.Tick();
            // No early return at the first hit, or the timers after it would miss their tick.
            hasEnded |= timer.IsTimerStateComplete;
        }

        return hasEnded;
    }

    /// <summary>
    /// The common way out for effects, whether ended, cleared or dropped by the server, so that
    /// each removal is noted for the listeners. Clear alone goes past it.
    /// </summary>
    void RemoveStatusEffects(Predicate<StatusEffect> isOver)
    {
        foreach (var effect in _activeStatusEffects.FindAll(isOver))
        {
            _activeStatusEffects.Remove(effect);
            eventsContainer.AddToRemovedStatusEffects(effect);
        }
    }
}
