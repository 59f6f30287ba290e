using System.Collections.Generic;
using static Vantro.OrvexServer.Models.ClientModifierType;

namespace Vantro.Orvex.Stats;

public static class StatDataUtilities
{
    static readonly Dictionary<ClientModifierType, StatType[]> StatTypes = new()
    {
        [ModAllDamage] = [StatType.MinDamage, StatType.MaxDamage],
        [ModShotsPerAttack] = [StatType.BurstFire],
        [ModAllLoadSpeed] = [StatType.ChargeTime],
        [ModAccuracy] = [StatType.Accuracy],
        [ModArmorPiercing] = [StatType.ArmorPierce, StatType.Penetration],
        [ModShieldPiercing] = [StatType.ShieldPierce, StatType.Modulation],
        [ModCritChance] = [StatType.CriticalChance],
        [ModCritDamage] = [StatType.CriticalDamage],
        [ModShipDodge] = [StatType.Dodge],
        [ModShipArmor] = [StatType.Plating],
        [ModShields] = [StatType.Absorption],
        [ModMiningRate] = [StatType.MiningBonus],
        [ModMiningRewardIronvar] = [StatType.MiningBonus],
        [ModMiningRewardCrovanite] = [StatType.MiningBonus],
        [ModMiningRewardVethrium] = [StatType.MiningBonus],
        [ModMiningRewardOre] = [StatType.MiningBonus],
        [ModMiningRewardHydrocarbon] = [StatType.MiningBonus],
        [ModOfficerStatAttack] = [StatType.SegmentedOfficerAttack, StatType.Attack],
        [ModOfficerStatDefense] = [StatType.SegmentedOfficerDefense, StatType.Defense],
        [ModOfficerStatHealth] = [StatType.SegmentedOfficerHealth, StatType.Health],
        [ModOfficerStatAll] = [StatType.SegmentedOfficerAttack, StatType.SegmentedOfficerDefense, StatType.SegmentedOfficerHealth, StatType.Attack, StatType.Defense, StatType.Health],
        [ModShieldHpMax] = [StatType.ShieldHpMax, StatType.ShieldHP],
        [ModHullHpMax] = [StatType.HullHpMax, StatType.HullHP],
        [ModImpulseSpeed] = [StatType.ImpulseVelocity],
        [ModWarpSpeed] = [StatType.WarpSpeed],
        [ModWarpDistance] = [StatType.WarpDistance],
        [ModCargoCapacity] = [StatType.CargoMax],
        [ModCargoProtection] = [StatType.CargoProtected],
        [ModAllDefenses] = [StatType.Dodge, StatType.Plating, StatType.Absorption],
        [ModAllPiercing] = [StatType.ArmorPierce, StatType.Accuracy, StatType.ShieldPierce],
        [ModShieldRegenTime] = [StatType.ShieldRegenDuration],
        [ModResourceProtection] = [StatType.ResourceProtectionAmountKey],
        [ModShipInventorySize] = [StatType.HangarShipCountLimit],
        [ModJumpAndTowCostEff] = [StatType.JumpAndTowCostEff],
        [ModSkillCloakingCooldown] = [StatType.CloakingCooldown],
        [ModSkillCloakingDuration] = [StatType.CloakingDuration],
        [ModSkillCloakingCost] = [StatType.CloakingCostEff],
        [ModQuarrantDamage] = [StatType.QuarrantDamage],
        [ModQuarrantDefense] = [StatType.QuarrantDefense],
        [ModHazardTypeAMitigation] = [StatType.HazardTypeAMitigation],
        [ModHazardTypeBMitigation] = [StatType.HazardTypeBMitigation],
        [ModHazardTypeCMitigation] = [StatType.HazardTypeCMitigation],
        [ModHazardTypeDMitigation] = [StatType.HazardTypeDMitigation],
        [ModHazardBaseMitigation] = [StatType.HazardBaseMitigation],
        [FleetForbiddenTechRating] = [StatType.ForbiddenTechRating]
    };

    /// <summary>The stats that a buff's modifier acts on, or null.</summary>
    public static StatType[]? GetStatTypes(int clientStatModifier) => StatTypes.GetValueOrDefault((ClientModifierType)clientStatModifier);
}
