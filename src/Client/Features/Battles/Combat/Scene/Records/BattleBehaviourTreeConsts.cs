/*
 * Names the blackboard variables shared by the code that sets them and the graphs that read them.
 * The string is the key: a constant can be renamed freely, but a changed string must be changed in
 * each graph that uses it too. Ship values come in three parallel sets, for the targeted ship, the
 * attacking ship and the ship of an effect, told apart by the prefix of the string.
 */
namespace Vantro.Orvex.Combat;

/// <summary>The variables by which the effect graphs of a battle learn what happens.</summary>
public static class BattleBehaviourTreeConsts
{
    /// <summary>
    /// True during the rehearsals and false once their waits end. Each graph has its own
    /// blackboard, so it is set on both for weapons, but only on the audio graph for ships.
    /// </summary>
    public const string PoolModeActive = "poolModeActive";
    /// <summary>
    /// Holds a HashedGameEvent, not the bare name of the event.
    /// </summary>
    public const string LastDetectedGameEvent = "lastDetectedGameEvent";
    /// <summary>
    /// Holds a whole AttackData. It is set to null in the visual graph after pooling, so readers
    /// have to cope with that.
    /// </summary>
    public const string LastAttackData = "lastAttackData";
    public const string ShipEffectsData = "shipEffectsData";
    public const string LastAttackMissed = "lastAttack_Missed";
    public const string LastAttackCriticalHit = "lastAttack_Critical_Hit";
    /// <summary>
    /// The targeted ship has one flag for before the shot and one for after it, the attacking ship
    /// below only a single one.
    /// </summary>
    public const string LastAttackTargetedShipShieldedBefore = "lastAttack_TargetedShip_Shielded_Before";
    public const string LastAttackTargetedShipShieldedAfter = "lastAttack_TargetedShip_Shielded_After";
    public const string LastAttackAttackingShipIsShielded = "lastAttack_AttackingShip_Is_Shielded";
    public const string TargetedShipHealth = "targetedShip_Health_Number";
    public const string AttackingShipHealth = "attackingShip_Health_Number";
    /// <summary>
    /// The constant has an extra Ship in its name, but its string follows the same pattern as the
    /// other two sets.
    /// </summary>
    public const string ShipEffectsShipHealth = "shipEffects_Health_Number";
    public const string TargetedShipHealthMax = "targetedShip_Health_Max_Number";
    public const string AttackingShipHealthMax = "attackingShip_Health_Max_Number";
    public const string ShipEffectsHealthMax = "shipEffects_Health_Max_Number";
    /// <summary>
    /// The percent strings end in Before or After and lack the Number ending of the plain values.
    /// </summary>
    public const string TargetedShipHealthPercentBefore = "targetedShip_Health_Percent_Before";
    public const string AttackingShipHealthPercentBefore = "attackingShip_Health_Percent_Before";
    public const string ShipEffectsHealthPercentBefore = "shipEffects_Health_Percent_Before";
    public const string TargetedShipHealthPercentAfter = "targetedShip_Health_Percent_After";
    public const string AttackingShipHealthPercentAfter = "attackingShip_Health_Percent_After";
    public const string ShipEffectsHealthPercentAfter = "shipEffects_Health_Percent_After";
    public const string TargetedShipShields = "targetedShip_Shields_Number";
    public const string AttackingShipShields = "attackingShip_Shields_Number";
    public const string ShipEffectsShields = "shipEffects_Shields_Number";
    public const string TargetedShipShieldsMax = "targetedShip_Shields_Max_Number";
    public const string AttackingShipShieldsMax = "attackingShip_Shields_Max_Number";
    public const string ShipEffectsShieldsMax = "shipEffects_Shields_Max_Number";
    public const string TargetedShipShieldsPercentBefore = "targetedShip_Shields_Percent_Before";
    public const string AttackingShipShieldsPercentBefore = "attackingShip_Shields_Percent_Before";
    public const string ShipEffectsShieldsPercentBefore = "shipEffects_Shields_Percent_Before";
    public const string TargetedShipShieldsPercentAfter = "targetedShip_Shields_Percent_After";
    public const string AttackingShipShieldsPercentAfter = "attackingShip_Shields_Percent_After";
    public const string ShipEffectsShieldsPercentAfter = "shipEffects_Shields_Percent_After";
    public const string TargetedShipGrade = "targetedShip_Grade_Number";
    public const string AttackingShipGrade = "attackingShip_Grade_Number";
    public const string ShipEffectsGrade = "shipEffects_Grade_Number";
    /// <summary>
    /// Without a ship prefix, as this and the next one belong to none of the three sets.
    /// </summary>
    public const string MaxShipGrade = "max_Ship_Grade";
    public const string MaxWeaponGrade = "max_Weapon_Grade";
    /// <summary>
    /// Set to true for each ship before its ShipEngines node is rehearsed.
    /// </summary>
    public const string ShipEnginesShouldBeOn = "ship_Engines_Should_Be_On";
    public const string AttackingShipHullID = "attackingShip_Hull_ID";
    public const string TargetedShipHullID = "targetedShip_Hull_ID";
    /// <summary>
    /// The rehearsal writes the ship's art ID here, cut to an int.
    /// </summary>
    public const string ShipEffectsHullID = "shipEffects_Hull_ID";
    public const string FiredWeaponID = "firedWeapon_ID";
    /// <summary>
    /// Written as an int, while WeaponGrade in AttackData is a long.
    /// </summary>
    public const string FiredWeaponGrade = "firedWeapon_Grade_Number";
    /// <summary>
    /// The rehearsals set neither this nor the next one: there the kind is told by WeaponType in
    /// the attack and by the tag of the node.
    /// </summary>
    public const string FiredWeaponKinetic = "firedWeapon_Kinetic";
    public const string FiredWeaponEnergy = "firedWeapon_Energy";
}
