/*
 * Turns lists of buffs into changed costs, times, rates and amounts. Active buffs are selected by
 * type and, where a method needs it, by their conditions and the resource they name;
 * GetBuffModifierValueMult then sums them into one BuffModifierValues. ApplyBuffModifiersToValue
 * multiplies by the result, while ApplyBuffModifiersToCostVal divides by it. Since the sums are
 * made first, the order of the buffs doesn't matter.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What buffs make of numbers. Some add to a value, the others multiply the sum; costs and times are divided by both.</summary>
public partial class BuffService
{
    /// <summary>
    /// These are taken together; which resource a buff serves is decided by its attributes in
    /// Matches, not by its type.
    /// </summary>
    static readonly List<ClientModifierType> _miningRateTypes =
    [
        ClientModifierType.ModMiningRate, ClientModifierType.ModMiningRateIronvar, ClientModifierType.ModMiningRateCrovanite,
        ClientModifierType.ModMiningRateVethrium, ClientModifierType.ModMiningRateOre, ClientModifierType.ModMiningRateHydrocarbon
    ];

    /// <summary>
    /// Asked when GetBuffedMiningRate gets a fleet in space. Only a rate above 0 is taken from it:
    /// with no such fleet, or a rate of 0, the rate is calculated from the buffs.
    /// </summary>
    DeploymentService DeploymentService => field ??= Services.GetRequiredService<DeploymentService>();

    /// <summary>Lists of fleets have free places in them.</summary>
    public static List<IBuffData>? ExtractBuffsOfType(ClientModifierType buffType, List<IBuffData?>? buffs) =>
        buffs?.OfType<IBuffData>().Where(buff => buff.ModifierType == buffType).ToList();

    /// <inheritdoc cref="ExtractBuffsOfType"/>
    public static List<IBuffData>? ExtractBuffsOfTypes(List<ClientModifierType> buffTypes, List<IBuffData?>? buffs) =>
        buffs?.OfType<IBuffData>().Where(buff => buffTypes.Contains(buff.ModifierType)).ToList();

    /// <summary>
    /// Null or an empty list gives two zeros, which leave a value or a cost as it is.
    /// </summary>
    public static BuffModifierValues GetBuffModifierValueMult<T>(IEnumerable<T> buffs) where T : IBuffData
    {
        var values = new BuffModifierValues();
        foreach (var buff in buffs ?? [])
            AddBuffDataToModifierValues(buff, ref values);
        return values;
    }

    /// <summary>
    /// The struct goes by ref, since sums added to a copy would be lost. A BuffData at rank 0 adds
    /// 0, and an operation not listed changes nothing.
    /// </summary>
    public static void AddBuffDataToModifierValues(IBuffData buff, ref BuffModifierValues modifiers)
    {
        switch (buff.Spec.Op)
        {
            case BuffOperation.Add:
                modifiers.AdditionVal += buff.Value;
                break;
            case BuffOperation.Sub:
                modifiers.AdditionVal -= buff.Value;
                break;
            case BuffOperation.MultiplyAdd:
                modifiers.MultVal += buff.Value;
                break;
            case BuffOperation.MultiplySub:
                modifiers.MultVal -= buff.Value;
                break;
        }
    }

    /// <summary>
    /// A value of 100 with an addition of 10 and multipliers of 0.2 and -0.05 gives 110 * 1.15 =
    /// 126.5.
    /// </summary>
    public static double ApplyBuffModifiersToValue(double value, BuffModifierValues modifiers) => (modifiers.AdditionVal + value) * (1 + modifiers.MultVal);

    public static double FetchAndApplyBuffModifiersToValue<T>(double value, List<T> buffs) where T : IBuffData =>
        ApplyBuffModifiersToValue(value, GetBuffModifierValueMult(buffs));

    /// <summary>The result isn't rounded.</summary>
    public static double ApplyBuffModifiersToCostVal(double cost, BuffModifierValues modifiers) => cost / ((1 + modifiers.AdditionVal) * (1 + modifiers.MultVal));

    /// <summary>
    /// In the divisor an addition counts as a fraction too: a cost of 100 with AdditionVal 0.25 and
    /// MultVal 0.6 becomes 100 / (1.25 * 1.6) = 50.
    /// </summary>
    public static double ApplyBuffModifiersToCostVal<T>(double cost, List<T> buffs) where T : IBuffData =>
        MathUtils.RoundDouble(ApplyBuffModifiersToCostVal(cost, GetBuffModifierValueMult(buffs)));

    /// <summary>1 when nothing changes the value.</summary>
    public static double GetBuffBonus<T>(List<T>? buffs, double value) where T : IBuffData => buffs is { Count: > 0 } ? FetchAndApplyBuffModifiersToValue(value, buffs) : 1;

    /// <summary>Leaves those that serve this thing.</summary>
    [return: NotNullIfNotNull(nameof(buffs))]
    public List<T>? FilterInvalidBuffs<T>(List<T>? buffs, IBuffComparer? comparer, bool excludeFactionBuffs = false) where T : IBuffData =>
        buffs?.FindAll(buff => AreAllBuffConditionsMet(buff, comparer, excludeFactionBuffs));

    /// <summary>
    /// With a value of 1 the result is a plain factor. GetBuffedTime divides by two of them, one
    /// for the player's buffs and one for the thing's own: 60 seconds with multipliers of 0.2 and
    /// 0.5 become 60 / (1.2 * 1.5), rounded to 33.
    /// </summary>
    public double GetBonusForValidBuffs<T>(List<T>? buffs, IBuffComparer comparer, double value) where T : IBuffData => GetBuffBonus(FilterInvalidBuffs(buffs, comparer), value);

    /// <summary>The time is rounded to whole seconds.</summary>
    public double GetBuffedTime(float time, ClientModifierType buffType, IBuffComparer comparer) => MathUtils.RoundDouble(time /
        (GetBonusForValidBuffs(GetAllActiveBuffsOfType(buffType), comparer, 1) * GetBonusForValidBuffs(ExtractBuffsOfType(buffType, comparer.AdditionalBuffs), comparer, 1)));

    /// <summary>Changes the amounts in the list, and answers it.</summary>
    [return: NotNullIfNotNull(nameof(resources))]
    public List<MutableResourceData>? GetBuffedCost(List<MutableResourceData>? resources, ClientModifierType buffType, IBuffComparer? comparer, bool excludeFactionBuffs)
    {
        var buffs = FilterInvalidBuffs(GetAllActiveBuffsOfType(buffType), comparer, excludeFactionBuffs);
        if (buffs.Count == 0)
            return resources;

        foreach (var resource in resources ?? [])
        {
            // Each resource has its own matching buffs, and keeps its amount when there are none.
            // The amount is overwritten, so a second call on the same list divides again: 100 with
            // a multiplier of 0.25 becomes 80, then 64.
            if (buffs.FindAll(buff => Matches(buff, resource.ID)) is { Count: > 0 } matching)
                resource.UpdateAmount((long)ApplyBuffModifiersToCostVal(resource.Amount, matching));
        }

        return resources;
    }

    /// <summary>How much a module makes or holds. Without a buff that adds something it is 0.</summary>
    public double GetBuffedResourceProducerVal(ClientModifierType buffType, IBuffComparer comparer) =>
        FetchAndApplyBuffModifiersToValue(0, FilterInvalidBuffs(GetAllActiveBuffsOfType(buffType), comparer).FindAll(buff => Matches(buff, comparer.ResourceID)));

    /// <summary>How much of a resource attackers can't take. Here a buff has to name the resource.</summary>
    public double GetBuffedResourceProtectionVal(ClientModifierType buffType, long resourceId) =>
        FetchAndApplyBuffModifiersToValue(0, GetAllActiveBuffsOfType(buffType).FindAll(buff => buff.HasResourceID(resourceId)));

    public float GetBuffedMiningRate(float baseMiningRate, long resourceId, IBuffComparer? comparer)
    {
        if (comparer == null)
            return baseMiningRate;

        var own = ExtractBuffsOfTypes(_miningRateTypes, comparer.AdditionalBuffs) ?? [];
        // The player's buffs and the thing's own go into one sum, unlike in GetBuffedTime: a rate
        // of 10 with multipliers of 0.2 and 0.3 becomes 10 * 1.5 = 15, not 10 * 1.2 * 1.3 = 15.6.
        var matching = FilterInvalidBuffs(GetAllActiveBuffsOfTypes(_miningRateTypes), comparer).Concat(FilterInvalidBuffs(own, comparer))
            .Where(buff => Matches(buff, resourceId));
        return (float)ApplyBuffModifiersToValue(baseMiningRate, GetBuffModifierValueMult(matching));
    }

    /// <summary>Leaves a fleet in space to the server, which knows better once it has said so.</summary>
    public float GetBuffedMiningRate(FleetPlayerData fleet, long resourceId, IBuffComparer? comparer) =>
        fleet.IsDeployed && DeploymentService.GetDeployedFleet(fleet.ID)?.DeployedFleet?.GetMiningRateForResource(resourceId) is > 0 and var rate
            ? rate
            : GetBuffedMiningRate(fleet.GetMiningRate(), resourceId, comparer);

    /// <summary>
    /// A buff that names no resource serves every one, whereas HasResourceID wants it named.
    /// </summary>
    static bool Matches(IBuffData buff, long resourceId) => buff.Spec.Attributes?.Resources is not { Count: > 0 } resources || resources.Contains(resourceId);

    /// <summary>What several buffs add up to.</summary>
    public struct BuffModifierValues
    {
        public double AdditionVal;
        /// <summary>
        /// Counts from 0, not from 1: 0.2 means 20 percent more.
        /// </summary>
        public double MultVal;
    }
}
