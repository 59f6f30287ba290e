/*
 * Runs CombatTrackersRuntimeSystem unchanged; the stored fields choose its weapon and pool.
 */
namespace Vantro.Orvex.Combat;

public class CombatLancorTrackerRuntimeSystem : CombatTrackersRuntimeSystem;
