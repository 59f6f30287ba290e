/*
 * Offers the static events that screens can subscribe to, each with a Trigger method that passes
 * its arguments on to Raise. ArmadaEventContainer calls these from FireEvents, which sets their
 * order and gathers many changes into one call. Nothing is checked or stored here. Being static,
 * the events outlive any single listener.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about the armadas of the current system and of the player's alliance.</summary>
public static class ArmadaEvents
{
    public static HubEvent<ICollection<ArmadaAttack>> SystemArmadasUpdatedEvent;
    public static HubEvent<ICollection<ArmadaAttack>> SystemArmadasAddedEvent;
    /// <summary>
    /// The second value tells listeners to let the armadas vanish at once; it comes from
    /// SkipRemovedAnimation and holds for the whole collection.
    /// </summary>
    public static HubEvent<ICollection<ArmadaAttack>, bool> SystemArmadasRemovedEvent;
    /// <summary>
    /// The flag events carry ids instead of armadas, since a flag may be cleared for an armada that
    /// is already gone from ArmadaDataContainer.
    /// </summary>
    public static HubEvent<ICollection<long>> AllianceAttackingArmadasNewFlagsRaisedEvent;
    public static HubEvent<ICollection<long>> AllianceAttackingArmadasNewFlagsClearedEvent;
    public static HubEvent<ICollection<long>> AllianceDefendingArmadasNewFlagsRaisedEvent;
    public static HubEvent<ICollection<long>> AllianceDefendingArmadasNewFlagsClearedEvent;
    /// <summary>
    /// Carries no data and is raised once per FireEvents, whether one allied armada changed or
    /// five, so listeners have to read the current list themselves.
    /// </summary>
    public static HubEvent AllianceAttackingArmadasUpdatedEvent;
    public static HubEvent AllianceDefendingArmadasUpdatedEvent;
    public static HubEvent<ArmadaAttack> PlayerArmadaUpdatedEvent;
    public static HubEvent<ArmadaAttack> PlayerArmadaRemovedEvent;

    public static void TriggerSystemArmadasUpdatedEvent(ICollection<ArmadaAttack> armadas) => SystemArmadasUpdatedEvent.Raise(armadas);
    public static void TriggerSystemArmadasAddedEvent(ICollection<ArmadaAttack> armadas) => SystemArmadasAddedEvent.Raise(armadas);
    public static void TriggerSystemArmadasRemovedEvent(ICollection<ArmadaAttack> armadas, bool skipAnimation) => SystemArmadasRemovedEvent.Raise(armadas, skipAnimation);
    public static void TriggerAllianceAttackingArmadasNewFlagRaisedEvent(ICollection<long> newFlagIds) => AllianceAttackingArmadasNewFlagsRaisedEvent.Raise(newFlagIds);
    public static void TriggerAllianceAttackingArmadasNewFlagClearedEvent(ICollection<long> newFlagIds) => AllianceAttackingArmadasNewFlagsClearedEvent.Raise(newFlagIds);
    public static void TriggerAllianceDefendingArmadasNewFlagRaisedEvent(ICollection<long> newFlagIds) => AllianceDefendingArmadasNewFlagsRaisedEvent.Raise(newFlagIds);
    public static void TriggerAllianceDefendingArmadasNewFlagClearedEvent(ICollection<long> newFlagIds) => AllianceDefendingArmadasNewFlagsClearedEvent.Raise(newFlagIds);
    public static void TriggerAllianceAttackingArmadasUpdatedEvent() => AllianceAttackingArmadasUpdatedEvent.Raise();
    public static void TriggerAllianceDefendingArmadasUpdatedEvent() => AllianceDefendingArmadasUpdatedEvent.Raise();
    public static void TriggerPlayerArmadaUpdatedEvent(ArmadaAttack armada) => PlayerArmadaUpdatedEvent.Raise(armada);
    public static void TriggerPlayerArmadaRemovedEvent(ArmadaAttack armada) => PlayerArmadaRemovedEvent.Raise(armada);
}
