/*
 * Succeeds when a ship's art id is in the stored list. The attacker and target of the last attack
 * are asked first, if chosen, and then the hull id on the blackboard.
 */
using System;

namespace Vantro.Client.VFX;

/// <summary>Asks for the ids of the models.</summary>
public class ShipIdCondition : ConditionTask
{
    [Stored] bool CheckCurrentShipId = true;
    [Stored] bool CheckAttackingShip;
    [Stored] bool CheckTargetedShip;
    [Stored] int[] _shipIds = [];

    protected override bool OnCheck()
    {
        if ((CheckAttackingShip || CheckTargetedShip) && _shipIds.Length > 0)
        {
            // Both ships must be there even if only one is asked for; otherwise the check fails
            // without trying the current ship.
            if (Blackboard.GetValue<AttackData>(BattleBehaviourTreeConsts.LastAttackData) is not { AttackingShip: { } attacker, TargetedShip: { } target })
                return false;
            if (CheckAttackingShip && IsOneOfThem(attacker.ShipArtId) || CheckTargetedShip && IsOneOfThem(target.ShipArtId))
                return true;
        }

        return CheckCurrentShipId && IsOneOfThem(Blackboard.GetValue<int>(BattleBehaviourTreeConsts.ShipEffectsHullID));
    }

    bool IsOneOfThem(long artId) => Array.Exists(_shipIds, id => id == artId);
}
