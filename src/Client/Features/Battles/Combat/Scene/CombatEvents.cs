/*
 * Turns the outcome of an attack into a game event, and tells direct listeners when the intro and
 * the playback have finished.
 */
namespace Vantro.Orvex.Combat;

/// <summary>What a replayed battle tells those who present it.</summary>
public static class CombatEvents
{
    public delegate void VoidEvent();

    static VoidEvent? _introFinished;

    public static event VoidEvent OnIntroFinishedEvent
    {
        // Taking the listener off before adding it means that subscribing twice still brings one
        // call.
        add => _introFinished = _introFinished - value + value;
        remove => _introFinished -= value;
    }

    /// <summary>Tells whether it was skipped.</summary>
    public static HubEvent<bool> OnPlaybackFinishedEvent;

    public static void SendFinishedAttackEvent(AttackData attack) => OutcomeOf(attack).Post(attack);

    /// <summary>
    /// Whatever is not Kinetic counts as energy: a missed Kinetic shot takes the first arm, another
    /// miss the second.
    /// </summary>
    static GameEvents OutcomeOf(AttackData attack) => (attack.ShotMissed, attack.WeaponType) switch
    {
        (true, WeaponSubType.Kinetic) => GameEvents.BATTLE_KINETIC_WEAPON_MISSED,
        (true, _) => GameEvents.BATTLE_ENERGY_WEAPON_MISSED,
        (false, WeaponSubType.Kinetic) => GameEvents.BATTLE_KINETIC_WEAPON_HIT,
        _ => GameEvents.BATTLE_ENERGY_WEAPON_HIT
    };

    public static void TriggerIntroFinished() => _introFinished?.RaiseBy(static listener => listener());
    public static void TriggerPlaybackFinished(bool skipped) => OnPlaybackFinishedEvent.Raise(skipped);
}
