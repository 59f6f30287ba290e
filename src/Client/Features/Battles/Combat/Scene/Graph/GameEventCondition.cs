/*
 * Turns game events into a condition of a behaviour tree. The first check subscribes; from then on
 * EventReceived queues what arrives, and each check takes the oldest entry, or fails when there is
 * none. OnCheck writes the event itself in every such case, while two stored flags decide whether
 * its data is written out as an attack or as ship data. Write(AttackData) can pass the target on
 * to Write(ShipEffectsData), so one attack may fill both sets of keys.
 */
using System.Collections.Generic;
using Names = Vantro.Orvex.Combat.BattleBehaviourTreeConsts;

namespace Vantro.Client.VFX;

/// <summary>
/// Succeeds once for each event of a kind, and then leaves all that is known of it on the blackboard: what follows in the same tick reads that, also
/// when more has happened since.
/// </summary>
public class GameEventCondition : ConditionTask
{
    [Stored] GameEvents gameEvent;
    [Stored] bool hasBattleAttackData;
    [Stored] bool hasShipData;
    [Stored] bool createShipDataFromTargetAttackData;

    /// <summary>
    /// Events wait here between checks: three that arrive before one check let that check and the
    /// next two succeed. Unsubscribing doesn't empty it.
    /// </summary>
    readonly Queue<(HashedGameEvent Event, object? Data)> _received = new();
    bool _isListening;

    protected override bool OnCheck()
    {
        // Testing this at each check, not once at the start, makes a check after
        // ClearEventListener listen again.
        if (!_isListening)
        {
            _isListening = true;
            gameEvent.Subscribe(EventReceived);
        }

        if (!_received.TryDequeue(out var news))
            return false;

        Blackboard.SetValue(Names.LastDetectedGameEvent, news.Event);
        // With hasBattleAttackData set, ship data that came with the event is ignored, even if
        // hasShipData is set too. Data that fits neither branch still lets the check succeed, and
        // the other keys keep their earlier values.
        if (hasBattleAttackData && news.Data is AttackData attack)
            Write(attack);
        else if (!hasBattleAttackData && hasShipData && news.Data is ShipEffectsData { CombatShip: not null } ship)
            Write(ship);
        return true;
    }

    public void ClearEventListener()
    {
        _isListening = false;
        gameEvent.Unsubscribe(EventReceived);
    }

    /// <summary>
    /// The value is 0 when the maximum or the value isn't above zero, so a ship damaged beyond its
    /// health reads 0: 30 of 120 gives 0.25, but 30 - 50 = -20 gives 0. A value above the maximum
    /// isn't capped. The cast prevents whole-number division.
    /// </summary>
    static float Share(int value, int maximum) => maximum <= 0 || value < 1 ? 0 : value / (float)maximum;

    void EventReceived(HashedGameEvent received, object? data)
    {
        // The agent can be gone while the subscription still stands; the event is then dropped and
        // the subscription ended.
        if (Agent == null)
            ClearEventListener();
        else
            _received.Enqueue((received, data));
    }

    void Write(AttackData attack)
    {
        // The pattern only names the result, null included; the comparison after it does the test.
        if (Agent.GetComponent<VFXManager>() is var manager && manager != null)
            manager.lastAttackData = attack;
        Blackboard.SetValue(Names.LastAttackData, attack);
        Blackboard.SetValue(Names.FiredWeaponID, (int)attack.WeaponID);
        Blackboard.SetValue(Names.FiredWeaponGrade, (int)attack.WeaponGrade);
        Blackboard.SetValue(Names.FiredWeaponKinetic, attack.WeaponType == WeaponSubType.Kinetic);
        Blackboard.SetValue(Names.FiredWeaponEnergy, attack.WeaponType == WeaponSubType.Energy);
        Blackboard.SetValue(Names.LastAttackMissed, attack.ShotMissed);
        Blackboard.SetValue(Names.LastAttackCriticalHit, attack.CriticalHit);
        if (attack.TargetedShip is { } target)
        {
            Blackboard.SetValue(Names.TargetedShipHealth, (float)target.ShipHealth);
            Blackboard.SetValue(Names.TargetedShipHealthMax, (float)target.MaxShipHealth);
            // The ship's values count as those before the hit, and the After keys subtract its
            // damage: 80 of 100 health with 30 damage gives 0.8 and 0.5.
            Blackboard.SetValue(Names.TargetedShipHealthPercentBefore, Share(target.ShipHealth, target.MaxShipHealth));
            Blackboard.SetValue(Names.TargetedShipHealthPercentAfter, Share(target.ShipHealth - attack.HpDamage, target.MaxShipHealth));
            Blackboard.SetValue(Names.LastAttackTargetedShipShieldedBefore, target.ShipShields > 0);
            // Shields brought to exactly 0 count as gone. PlayHitAction reads this key to choose
            // its asset.
            Blackboard.SetValue(Names.LastAttackTargetedShipShieldedAfter, target.ShipShields - attack.ShieldDamage > 0);
            Blackboard.SetValue(Names.TargetedShipShields, (float)target.ShipShields);
            Blackboard.SetValue(Names.TargetedShipShieldsMax, (float)target.MaxShipShields);
            Blackboard.SetValue(Names.TargetedShipShieldsPercentBefore, Share(target.ShipShields, target.MaxShipShields));
            Blackboard.SetValue(Names.TargetedShipShieldsPercentAfter, Share(target.ShipShields - attack.ShieldDamage, target.MaxShipShields));
            Blackboard.SetValue(Names.TargetedShipGrade, (int)target.Grade);
            if (createShipDataFromTargetAttackData)
                Write(new ShipEffectsData { CombatShip = target });
        }

        if (attack.AttackingShip is not { } attacker)
            return;
        // Nothing is subtracted for the attacker, so its Before and After keys hold the same
        // share.
        var (health, shields) = (Share(attacker.ShipHealth, attacker.MaxShipHealth), Share(attacker.ShipShields, attacker.MaxShipShields));
        Blackboard.SetValue(Names.AttackingShipHealth, (float)attacker.ShipHealth);
        Blackboard.SetValue(Names.AttackingShipHealthMax, (float)attacker.MaxShipHealth);
        Blackboard.SetValue(Names.AttackingShipHealthPercentBefore, health);
        Blackboard.SetValue(Names.AttackingShipHealthPercentAfter, health);
        Blackboard.SetValue(Names.LastAttackAttackingShipIsShielded, attacker.ShipShields > 0);
        Blackboard.SetValue(Names.AttackingShipShields, (float)attacker.ShipShields);
        Blackboard.SetValue(Names.AttackingShipShieldsMax, (float)attacker.MaxShipShields);
        Blackboard.SetValue(Names.AttackingShipShieldsPercentBefore, shields);
        Blackboard.SetValue(Names.AttackingShipShieldsPercentAfter, shields);
        Blackboard.SetValue(Names.AttackingShipGrade, (int)attacker.Grade);
    }

    /// <summary>
    /// CombatShip must not be null, as its art id is read. OnCheck matches on that, and the other
    /// caller passes a target it has already tested.
    /// </summary>
    void Write(ShipEffectsData data)
    {
        Blackboard.SetValue(Names.ShipEffectsData, data);
        Blackboard.SetValue(Names.ShipEnginesShouldBeOn, data.EnginesShouldBeOn);
        Blackboard.SetValue(Names.ShipEffectsHullID, (int)data.CombatShip.ShipArtId);
    }
}
