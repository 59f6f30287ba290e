/*
 * Differs from its base class only in the stored settings.
 */
namespace Vantro.Orvex.Combat;

public class CombatTorpedoTrackersRuntimeSystem : CombatTrackersRuntimeSystem;
