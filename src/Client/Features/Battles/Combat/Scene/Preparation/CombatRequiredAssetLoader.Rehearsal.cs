/*
 * Runs nodes of the effect graphs for each ship and weapon without a real shot, to find out which
 * sounds and projectiles they ask for. Each preparation subscribes its recorder, stores its
 * callback, starts a wait and only then rehearses with made-up values on the blackboards. The
 * sounds raised on the way are counted by the recorders, which also start the wait again, and the
 * end of the wait begins the loading.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Names = Vantro.Orvex.Combat.BattleBehaviourTreeConsts;

namespace Vantro.Orvex.Combat;

public partial class CombatRequiredAssetLoader
{
    /// <summary>Heard in every battle.</summary>
    static readonly Dictionary<string, int> OfficerSounds = new() { ["UI/Combat/OfficerReveal"] = 1, ["UI/Combat/OfficerDisappear"] = 1 };

    /// <summary>
    /// The order matters: the first node runs before the ship is set as the target, the others
    /// after it.
    /// </summary>
    static readonly string[] ShipNodes = ["ShipEngines", "ShipLowDamage", "ShipShieldsDown", "ShipHeavyDamage", "ShipDisabled"];

    /// <param name="prepareCompleted">Told once.</param>
    public void PrepareShipAudioAndEffects(List<CombatShip> uniqueShips, Action prepareCompleted)
    {
        FabricTreePoolEvents.OnFabricEventRaised += RecordShipFabricEventRaised;
        if (uniqueShips == null)
        {
            // Null is answered at once. An empty list takes the normal way instead and still loads
            // the officer sounds.
            prepareCompleted?.Invoke();
            return;
        }

        _prepareShipAudioAndEffectsComplete = prepareCompleted;
        // Started before the rehearsals, so the preparation also ends when no node raises a sound.
        Restart(ref _waitForFinishedShipAudioRecording, WaitForShipAudio());
        var board = _audioTree.Blackboard;
        board.SetValue(Names.PoolModeActive, true);
        foreach (var ship in uniqueShips)
        {
            // The variable gets the art ID, not HullId. The cast keeps the low 32 bits: 4294967301
            // becomes 5.
            board.SetValue(Names.ShipEffectsHullID, unchecked((int)ship.ShipArtId));
            board.SetValue(Names.ShipEnginesShouldBeOn, true);
            Rehearse(_audioTree, ShipNodes[0]);
            board.SetValue(Names.LastAttackData, new AttackData { TargetedShip = ship });
            foreach (var node in ShipNodes.Skip(1))
                Rehearse(_audioTree, node);
        }
    }

    /// <param name="prepareCompleted">Told once, when both the sounds and the shots are there.</param>
    public void PrepareWeaponAudioAndEffects(List<WeaponUsage> weaponsUsage, Action prepareCompleted)
    {
        FabricTreePoolEvents.OnFabricEventRaised += RecordWeaponFabricEventRaised;
        if (weaponsUsage == null)
        {
            prepareCompleted?.Invoke();
            return;
        }

        _prepareWeaponAudioAndEffectsComplete = prepareCompleted;
        // Stays on until FinishedPoolingWeaponVFX switches it off.
        _missleManager.FillPoolMode = true;
        Restart(ref _waitForFinishedWeaponAudioRecording, WaitForWeaponAudio());
        // Entries with the same weapon ID are added up: 3 and 4 shots give 7. This has to be ready
        // before the rehearsals, as RecordMissileAssetUsed takes the size of the pool from it.
        _weaponsUsageCounts = weaponsUsage.GroupBy(static usage => usage.Spec.Id).ToDictionary(static uses => uses.Key, static uses => uses.Sum(static usage => usage.UsageCount));
        var (effects, sounds) = (_vfxTree.Blackboard, _audioTree.Blackboard);
        effects.SetValue(Names.PoolModeActive, true);
        sounds.SetValue(Names.PoolModeActive, true);
        foreach (var usage in weaponsUsage)
        {
            var isKinetic = usage.Spec.Subtype == ComponentSubType.WeaponKinetic;
            // Also the first part of the node tags, as in KineticWeaponFired. Each subtype other
            // than WeaponKinetic counts as energy.
            var kind = isKinetic ? "Kinetic" : "Energy";
            var attack = new AttackData
            {
                WeaponID = usage.Spec.Id, WeaponGrade = usage.Spec.Grade, WeaponType = isKinetic ? WeaponSubType.Kinetic : WeaponSubType.Energy, WeaponFaction = usage.Spec.Faction
            };
            effects.SetValue(Names.LastAttackData, attack);
            sounds.SetValue(Names.LastAttackData, attack);
            sounds.SetValue(Names.FiredWeaponGrade, (int)usage.Spec.Grade);
            Rehearse(_vfxTree, kind + "WeaponFired");
            Rehearse(_vfxTree, kind + "WeaponHit");
            Rehearse(_audioTree, kind + "WeaponFired");
            // Set only for the travel node, which runs last; for the next weapon the value is
            // still there.
            sounds.SetValue(Names.LastDetectedGameEvent, new HashedGameEvent(GameEvents.BATTLE_MISSILE_TRAVELING));
            Rehearse(_audioTree, "MissileTravel");
        }
    }

    /// <summary>
    /// Without a running tree or a node of this tag nothing happens and nothing is logged, so a
    /// mistyped tag only shows as missing sounds or shots.
    /// </summary>
    static void Rehearse(GraphOwner tree, string tag) => tree.Run?.Find(tag)?.Execute(tree, tree.Blackboard);

    public struct WeaponUsage
    {
        public ComponentSpec Spec;

        /// <summary>Shots in the whole battle.</summary>
        public int UsageCount;
    }
}
