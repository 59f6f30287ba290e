/*
 * Lets rating equations read an officer alone in the same way as a whole fleet. With a fleet
 * inside, almost everything is passed on to it; without one the answers are neutral: -1 for ids,
 * empty lists, zero stats, false or null. The caller picks the weapon or officer through the two
 * index fields, while the constructor for a single officer sets the seat itself. Setting or
 * recalculating stats reaches the fleet inside and changes it, and does nothing when there is
 * none.
 */
using System.Collections.Generic;
using CoreStatModifier = Vantro.OrvexServer.Models.HullSpec.Types.CoreStatModifier;

namespace Vantro.OrvexServer.Services;

/// <summary>What rating equations look at: a fleet with one of its weapons or officers, or an officer alone.</summary>
public class RatingParams : IFleet
{
    /// <summary>
    /// Seats and slots count from 0, so -1 can't be mistaken for one. The ids use it too when there
    /// is no fleet.
    /// </summary>
    const int Unset = -1;

    /// <summary>The seat of the officer in question.</summary>
    public int OfficerIndex = Unset;

    /// <summary>The slot of the weapon in question.</summary>
    public int SlotIndex = Unset;

    /// <summary>
    /// Each constructor fills one of these two and leaves the other null; a fleet that is given as
    /// null leaves both null.
    /// </summary>
    readonly IFleet? _fleet;
    readonly List<Officer?>? _officers;

    public RatingParams(IFleet? fleet) => _fleet = fleet;

    /// <summary>
    /// The officer becomes a crew of one and OfficerIndex points at it, so looking up FleetOfficers
    /// by that index works as it does with a real fleet.
    /// </summary>
    public RatingParams(long officerId, Officer officer) => (_officers, OfficerIndex) = ([officer], 0);

    public long Id => ID;
    public long ID => _fleet?.ID ?? Unset;
    public long HullId => _fleet?.HullId ?? Unset;
    /// <summary>
    /// Without a fleet each call makes a new empty list, so anything added to it is lost. The buff
    /// lists below work the same way.
    /// </summary>
    public IList<long> ComponentIds => _fleet?.ComponentIds ?? [];
    /// <summary>
    /// A fleet's answer counts even when it is null; the list of one is used only without a fleet.
    /// </summary>
    public List<Officer?>? FleetOfficers => _fleet == null ? _officers : _fleet.FleetOfficers;
    public Officer? Captain => _fleet?.Captain;
    public Officer? FirstOfficer => _fleet?.FirstOfficer;
    public Officer? SecondOfficer => _fleet?.SecondOfficer;
    public List<IBuffData> ActiveBuffs => _fleet?.ActiveBuffs ?? [];
    public List<IBuffData> ActiveCaptainBuffs => _fleet?.ActiveCaptainBuffs ?? [];
    public List<IBuffData> ActiveOfficerBuffs => _fleet?.ActiveOfficerBuffs ?? [];
    public List<IBuffData> ActiveBelowDeckBuffs => _fleet?.ActiveBelowDeckBuffs ?? [];
    public List<IBuffData> ActiveNonOfficerBuffs => _fleet?.ActiveNonOfficerBuffs ?? [];
    public StatModifierContainer? ActiveNonOfficerStatModifiers => _fleet?.ActiveNonOfficerStatModifiers;
    /// <summary>
    /// Unlike the empty lists, the container for a missing fleet is made once and kept, so what is
    /// put into it is still there at the next call.
    /// </summary>
    public StatModifierContainer FleetStatModifiers => _fleet?.FleetStatModifiers ?? (field ??= new StatModifierContainer(this));
    public UserProfile? User => _fleet?.User;
    public bool HasShip => _fleet?.HasShip == true;
    /// <summary>
    /// HasShip is asked first, so Ship isn't read on a fleet that has none.
    /// </summary>
    public IShip? Ship => _fleet?.HasShip == true ? _fleet.Ship : null;

    // Equations have no use for these.
    public HullSpec? Hull => null;
    public List<BaseShipTierSpec>? AllBaseShipTierSpecs => null;
    public List<IBuffData?>? NonGlobalBuffs => null;
    public IBuffData? ShipBuff => null;
    public int Tier => 0;
    public int Level => 0;

    /// <summary>
    /// Falling back on a zero object instead of null lets equations read CurrentValue without a
    /// check.
    /// </summary>
    public IProgressData GetStat(StatType type) => _fleet?.GetStat(type) ?? ProgressData.Zero;
    public IProgressData GetStat(StatType type, int level) => _fleet?.GetStat(type, level) ?? ProgressData.Zero;
    public IProgressData GetStat(StatType type, int level, int tier) => _fleet?.GetStat(type, level, tier) ?? ProgressData.Zero;
    /// <summary>
    /// Comparing with true turns the null of a missing fleet into false.
    /// </summary>
    public bool IsHighlighted(StatType type) => _fleet?.IsHighlighted(type) == true;
    public bool IsHighlighted(StatType type, int level) => _fleet?.IsHighlighted(type, level) == true;
    public StatType[]? GetSupportedStats() => _fleet?.GetSupportedStats();
    public double GetValueModifier(StatType type) => _fleet?.GetValueModifier(type) ?? 0;
    public double GetValueModifier(StatType type, int tier) => _fleet?.GetValueModifier(type, tier) ?? 0;
    public double GetPercentageModifier(StatType type) => _fleet?.GetPercentageModifier(type) ?? 0;
    public double GetPercentageModifier(StatType type, int tier) => _fleet?.GetPercentageModifier(type, tier) ?? 0;
    public CoreStatModifier? GetCoreStatModifier(OfficerCoreStatType type) => _fleet?.GetCoreStatModifier(type);
    public void SetStat(StatType type, double value) => _fleet?.SetStat(type, value);
    public void SetStat(StatType type, int level, double value) => _fleet?.SetStat(type, level, value);
    public void SetStat(StatType type, int level, int tier, double value) => _fleet?.SetStat(type, level, tier, value);
    public void RecalculateStats() => _fleet?.RecalculateStats();
    public void ClearStatsAndModifiers() => _fleet?.ClearStatsAndModifiers();
}
