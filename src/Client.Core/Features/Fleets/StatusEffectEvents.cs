/*
 * Passes status effects on to the listeners of two static hub events, one for additions and one
 * for removals; each trigger method raises its event with the effect it gets.
 */
namespace Vantro.OrvexServer.Events;

/// <summary>News about status effects on deployed fleets.</summary>
public static class StatusEffectEvents
{
    public static HubEvent<StatusEffect> StatusEffectAddedEvent;
    public static HubEvent<StatusEffect> StatusEffectRemovedEvent;

    public static void TriggerStatusEffectAddedEvent(StatusEffect statusEffectData) => StatusEffectAddedEvent.Raise(statusEffectData);
    public static void TriggerStatusEffectRemovedEvent(StatusEffect statusEffect) => StatusEffectRemovedEvent.Raise(statusEffect);
}
