/*
 * Holds the static events for cooldowns that begin and end. ActivatedAbilityEventsContainer passes
 * the trigger methods to its batches' lists as delegates, so listeners hear of a change when the
 * batches are fired.
 */
namespace Vantro.OrvexServer.Events;

/// <summary>News about the cooldowns of ship abilities.</summary>
public static class ActivatedAbilityEvents
{
    public static HubEvent<ActivatedAbilityCooldown> ActivatedAbilityCooldownExpiredEvent;
    public static HubEvent<ActivatedAbilityCooldown> ActivatedAbilityCooldownAddedEvent;

    public static void TriggerActivatedAbilityCooldownExpiredEvent(ActivatedAbilityCooldown activatedAbilityCooldown) => ActivatedAbilityCooldownExpiredEvent.Raise(activatedAbilityCooldown);
    public static void TriggerActivatedAbilityCooldownAddedEvent(ActivatedAbilityCooldown activatedAbilityCooldown) => ActivatedAbilityCooldownAddedEvent.Raise(activatedAbilityCooldown);
}
