/*
 * Prices group attacks and sets their waiting time from the static data. An armada against a fleet
 * first tries the record of its marauder group; other targets, and groups without a record, go to
 * the table by target type and rarity. Station assaults read both price and wait from one PvP
 * record. Prices end in GenerateCost, which also adds what the player owns.
 */
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What it costs to attack with others, and how long everybody has to join.</summary>
public partial class SpecService
{
    /// <param name="level">Of the target.</param>
    /// <param name="countdown">Stays as it is when there is no price.</param>
    public ResourceCostData? GetCreateArmadaResourceCost(ArmadaTargetType targetType, Rarity rarity, int level, long marauderGroupId, ref ITimerData? countdown)
    {
        // A fleet whose group has no PvE record is no error here: it falls through to the general
        // table below.
        if (targetType == ArmadaTargetType.Fleet && GetArmadaPveSpec(marauderGroupId, out var group))
        {
            countdown = new TimerDataContext(group.AttackDuration);
            return GenerateCost(group.ResourceId, group.Quantity);
        }

        var spec = _dataContainer.ArmadaAttackSpecs?.Spec.FirstOrDefault(spec => spec.TargetType == targetType && spec.Rarity == rarity);
        if (spec == null)
        {
            Debug.LogErrorFormat(LogGroup, "[SpecService] Failed to find ArmadaAttackSpec for type {0} and rarity {1}", targetType, rarity);
            return null;
        }

        // The level is used directly as an index from 0, so with three costs 0 to 2 are good and 3
        // is logged and gives null.
        if (level < 0 || level >= spec.Costs.Count)
        {
            Debug.LogErrorFormat(LogGroup, "[SpecService] Failed to find ArmadaAttackSpec for type {0}, rarity {1} and level {2}", targetType, rarity, level);
            return null;
        }

        countdown = new TimerDataContext(_dataContainer.ArmadasConfig?.ArmadaAttackWaitTimer ?? 0);
        return GenerateCost(spec.ResourceId, spec.Costs[level]);
    }

    public ResourceCostData? GetCreateAsbAssaultCost()
    {
        if (AssaultSpec is { } spec)
            return GenerateCost(spec.ResourceId, spec.Quantity);

        Debug.LogError("[SpecService] Failed to find armadaPvpSpec for ASB");
        return null;
    }

    /// <summary>Seconds that an assault on a station waits before it begins.</summary>
    public int GetAsbAssaultAttackWaitTime()
    {
        if (AssaultSpec is { } spec)
            return spec.AttackDuration;

        Debug.LogError("[SpecService] Failed to find armadaPvpSpec for ASB and get assault wait time");
        return 0;
    }

    /// <summary>
    /// The table is keyed by the number of the target type, hence the cast.
    /// </summary>
    ArmadaPvpSpec? AssaultSpec => Find(_dataContainer.ArmadaPVPAttackSpecs?.Spec, (long)ArmadaTargetType.AllianceStation);
}
