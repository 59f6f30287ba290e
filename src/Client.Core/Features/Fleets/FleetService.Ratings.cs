using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>What tiers, officers and buffs add to a fleet, and how strong that makes it.</summary>
public partial class FleetService
{
    const int AllTiers = -1;

    static readonly StatType[] Ratings =
        [StatType.DPR, StatType.Attack, StatType.Defense, StatType.Health, StatType.OfficerStrength, StatType.TotalStrength];

    /// <summary>How much more the abilities of officers in some seats do.</summary>
    struct AbilityEffect
    {
        public double Value;
        public double Percentage;
    }

    public void UpdateFleetRatings(FleetPlayerData fleetPlayerData, bool calcNextTier)
    {
        ResolveForbiddenTechData(fleetPlayerData);
        fleetPlayerData.EvaluateBuffs(BuffService.GetAllActiveUserBuffs(), BuffService, ForbiddenTechService);
        UpdateFleetRating(fleetPlayerData, calcNextTier);
        if (fleetPlayerData.HasShip)
            UpdateTierCosts(fleetPlayerData, fleetPlayerData.Ship);
        fleetPlayerData.UpdateActionData(this, ResourcesService, JobService, BuffService);
    }

    /// <param name="calcNextTier">Also for the ship as it will be after its next promotion.</param>
    public void UpdateFleetRating(IFleet fleet, bool calcNextTier)
    {
        fleet?.ClearStatsAndModifiers();
        if (fleet?.Hull == null)
            return;

        ResolveAndAddTierStatModifierData(fleet);
        ResolveOfficerAbilityBuffs(fleet);
        ResolveDefenseBonus(fleet);
        ResolveFleetHealthBonuses(fleet);
        fleet.SetStat(StatType.DPR, ThreatLevelService.CalculateFleetBaseDPR(fleet));

        // None of the three may see the others: stats are worked out anew once all are there.
        var attack = ThreatLevelService.CalculateFleetAttackRating(fleet);
        var defense = ThreatLevelService.CalculateFleetDefenseRating(fleet);
        var health = ThreatLevelService.CalculateFleetHealthRating(fleet);
        fleet.SetStat(StatType.Attack, attack);
        fleet.SetStat(StatType.Defense, defense);
        fleet.SetStat(StatType.Health, health);
        fleet.RecalculateStats();
        fleet.SetStat(StatType.OfficerStrength, ThreatLevelService.CalculateFleetOfficerRating(fleet));
        fleet.SetStat(StatType.TotalStrength, ThreatLevelService.CalculateFleetTotalStrengthRating(fleet));

        if (calcNextTier && fleet.Tier < fleet.Hull.TierMax && CreateSyntheticFleet(fleet, fleet.Tier + 1, fleet.Level) is { } next)
        {
            foreach (var rating in Ratings)
                fleet.SetStat(rating, fleet.Level, fleet.Tier + 1, next.GetStat(rating).CurrentValue);
        }
    }

    public void RecalculateFleetBuffs()
    {
        _syntheticFleets.Clear();
        foreach (var fleet in _playerFleetCacheList)
        {
            RateAndEvaluate(fleet);
            fleet.CountMiningAnew();
        }
    }

    /// <summary>Rates officers by where they really serve, after they were tried out in another ship.</summary>
    public void RateCrewsAnew()
    {
        foreach (var officer in InventoryService.GetAvailableOfficers())
        {
            officer.CaptainsManeuver?.UpdateSynergy(SynergyBuffData.NoSynergies);
            if (officer.AssignedFleet == null)
                officer.ClearModifiers();
        }

        foreach (var fleet in _playerFleetCacheList)
        {
            fleet.UpdateSynergy();
            RateAndEvaluate(fleet);
        }
    }

    public void ResolveForbiddenTechData(IFleet fleet)
    {
        if (fleet.HasShip)
            ForbiddenTechService.ResolveReferences(fleet.Ship);
    }

    /// <summary>A tier has what all tiers up to it add. The second one tells which modifiers there are.</summary>
    public static void ResolveAndAddTierStatModifierData(IFleet fleet)
    {
        if (!fleet.HasShip || fleet.Hull?.ShipTierSpec is not { } spec || !spec.TierStatModifiers.TryGetValue(2, out var known))
            return;

        foreach (var modifier in known.StatModifiers.Keys)
        {
            var types = StatDataUtilities.GetStatTypes(modifier);
            if (types == null)
                continue;

            var sum = 0.0;
            for (var tier = 1; tier <= fleet.Hull.TierMax; tier++)
            {
                if (!spec.TierStatModifiers.TryGetValue(tier, out var entry))
                    continue;
                sum += entry.StatModifiers.TryGetValue(modifier, out var value) ? value : 0;
                foreach (var type in types)
                    fleet.FleetStatModifiers.AddValueModifier(type, sum, tier);
            }
        }
    }

    public static void ResolveOfficerAbilityBuffs(IFleet fleet)
    {
        AbilityEffect captain = default, bridge = default, belowDeck = default;
        foreach (var buff in fleet.ActiveBuffs)
        {
            switch (buff.ModifierType)
            {
                case ClientModifierType.ModCptManeuverEffect:
                    AddTo(ref captain, buff);
                    break;
                case ClientModifierType.ModOffAbilityEffect:
                    AddTo(ref bridge, buff);
                    break;
                case ClientModifierType.ModBdAbilityEffect:
                    AddTo(ref belowDeck, buff);
                    break;
            }
        }

        ApplyBuffs(fleet, fleet.ActiveNonOfficerBuffs, 0, 0);
        ApplyBuffs(fleet, fleet.ActiveCaptainBuffs, captain.Value, captain.Percentage);
        ApplyBuffs(fleet, fleet.ActiveOfficerBuffs, bridge.Value, bridge.Percentage);
        ApplyBuffs(fleet, fleet.ActiveBelowDeckBuffs, belowDeck.Value, belowDeck.Percentage);

        fleet.FleetStatModifiers.AddPercentageModifierType(StatType.MinDamage, StatType.OfficerAttackBonus);
        fleet.FleetStatModifiers.AddPercentageModifierType(StatType.MaxDamage, StatType.OfficerAttackBonus);
        if (fleet.ActiveNonOfficerStatModifiers is { } own)
            ApplyBuffsToStatContainer(own, fleet.ActiveNonOfficerBuffs, BuffTarget.SelfAllOfficers);
    }

    /// <param name="valueModifier">Added to what each buff says.</param>
    /// <param name="percentageModifier">Then it grows by this share.</param>
    public static void ApplyBuffs(IFleet fleet, List<IBuffData> buffs, double valueModifier, double percentageModifier)
    {
        foreach (var buff in buffs)
        {
            if (StatDataUtilities.GetStatTypes((int)buff.ModifierType) is not { } types)
                continue;

            var amount = (1 + percentageModifier) * (buff.Value + valueModifier);
            if (buff.Target == BuffTarget.SelfShip || buff.Target == BuffTarget.SelfAllShips)
                AddModifier(fleet.FleetStatModifiers, buff, types, amount);
            else
            {
                foreach (var officer in fleet.FleetOfficers ?? [])
                {
                    if (officer != null && Reaches(buff.Target, fleet, officer))
                        AddModifier(officer.OfficerStatModifiers, buff, types, amount);
                }
            }
        }
    }

    public static void ApplyBuffsToStatContainer(StatModifierContainer statContainer, List<IBuffData> buffs, BuffTarget buffTarget)
    {
        foreach (var buff in buffs)
        {
            if (buff.Target == buffTarget && StatDataUtilities.GetStatTypes((int)buff.ModifierType) is { } types)
                AddModifier(statContainer, buff, types, buff.Value);
        }
    }

    public static void ResolveDefenseBonus(IFleet fleet)
    {
        if (fleet.Hull is not { } hull)
            return;

        foreach (var cap in StaticFleetSpecs.MitigationCapsSpec?.MitigationCaps ?? [])
        {
            if (cap.OfficerBonusMultipliers.TryGetValue((int)hull.Type, out var weight) && weight > 0)
                fleet.FleetStatModifiers.AddPercentageModifierType(weight, (StatType)cap.Name, StatType.OfficerDefenseBonus);
        }
    }

    public static void ResolveFleetHealthBonuses(IFleet fleet)
    {
        fleet.FleetStatModifiers.AddPercentageModifierType(StatType.ShieldHP, StatType.OfficerHealthBonus);
        fleet.FleetStatModifiers.AddPercentageModifierType(StatType.ShieldHpMax, StatType.OfficerHealthBonus);
        fleet.FleetStatModifiers.AddPercentageModifierType(StatType.HullHP, StatType.OfficerHealthBonus);
        fleet.FleetStatModifiers.AddPercentageModifierType(StatType.HullHpMax, StatType.OfficerHealthBonus);
    }

    static bool Reaches(BuffTarget target, IFleet fleet, Officer officer)
    {
        if (target == BuffTarget.SelfAllOfficers)
            return true;
        if (target == BuffTarget.SelfCaptain)
            return officer.Id == fleet.Captain?.Id;

        var isOnBridge = officer.Id == fleet.Captain?.Id || officer.Id == fleet.FirstOfficer?.Id || officer.Id == fleet.SecondOfficer?.Id;
        return target == BuffTarget.SelfBridge && isOnBridge || target == BuffTarget.SelfBelowDeck && !isOnBridge;
    }

    static void AddTo(ref AbilityEffect effect, IBuffData buff)
    {
        switch (buff.Spec.Op)
        {
            case BuffOperation.Add:
                effect.Value += buff.Value;
                break;
            case BuffOperation.Sub:
                effect.Value -= buff.Value;
                break;
            case BuffOperation.MultiplyAdd:
                effect.Percentage += buff.Value;
                break;
            case BuffOperation.MultiplySub:
                effect.Percentage -= buff.Value;
                break;
            default:
                ReportUnsupported(buff);
                break;
        }
    }

    static void AddModifier(StatModifierContainer container, IBuffData buff, StatType[] types, double amount)
    {
        foreach (var type in types)
        {
            switch (buff.Spec.Op)
            {
                case BuffOperation.Add:
                    container.AddValueModifier(type, amount, AllTiers);
                    break;
                case BuffOperation.Sub:
                    container.AddValueModifier(type, -amount, AllTiers);
                    break;
                case BuffOperation.MultiplyAdd:
                    container.AddPercentageModifier(type, amount, AllTiers);
                    break;
                case BuffOperation.MultiplySub:
                    container.AddPercentageModifier(type, -amount, AllTiers);
                    break;
                default:
                    ReportUnsupported(buff);
                    break;
            }
        }
    }

    static void ReportUnsupported(IBuffData buff) => Debug.LogErrorFormat("BuffOperation not supported: {0}", buff.Spec.Op);
}
