/*
 * Works out the stats of a fleet on the map from its latest record, its ships and its hull. A
 * rating callback left with RateWith waits until GetStat or RateNow runs it, so the work is put
 * off until a stat is needed. ReadDamage sums the ships' damage into HullDamage and ShieldDamage,
 * which the overrides pass on to the base class, and OverrideHullDamage can replace the hull's
 * sum. GetStatModifier gives 1 without a stats table, but 0 for a type that the table lacks, save
 * the support ship's ability duration.
 */
using System;

namespace Vantro.OrvexServer.Models;

public partial class FleetDeployedData
{
    static readonly StatType[] SupportedStats =
    [
        StatType.CurrentHullHP, StatType.CurrentShieldHP, StatType.DPR, StatType.Attack, StatType.Defense, StatType.Penetration, StatType.Health,
        StatType.Accuracy, StatType.OfficerStrength, StatType.OfficerDefenseBonus, StatType.ArmorPierce, StatType.Dodge, StatType.CargoMax,
        StatType.CargoProtected, StatType.Absorption, StatType.ShieldHP, StatType.HullHP, StatType.Plating, StatType.ShieldPierce, StatType.ImpulseVelocity,
        StatType.WarpSpeed, StatType.WarpDistance, StatType.Accuracy, StatType.CriticalChance, StatType.CriticalDamage, StatType.MiningBonus,
        StatType.MiningGrade, StatType.TotalStrength, StatType.ShipStrength, StatType.OfficerHealthBonus, StatType.Level, StatType.PlayerLevel,
        StatType.ShieldRegenDuration, StatType.RatingMax, StatType.GoodAgainst, StatType.ShipGrade, StatType.XP, StatType.OfficerAttackBonus,
        StatType.JumpAndTowCostEff, StatType.QuarrantDamage, StatType.QuarrantDefense, StatType.ForbiddenTechRating
    ];

    /// <summary>
    /// Null once the rating has run, or when none was left.
    /// </summary>
    Action<FleetDeployedData>? _rating;

    public float HullDamage { get; set; }
    public float ShieldDamage { get; set; }
    public bool IsDestroyed => GetStat(StatType.CurrentHullHP).NormalizedValue <= 0;

    internal override float CurrentHullDamage => HullDamage;
    internal override float CurrentShieldDamage => ShieldDamage;
    internal override DateTime DamagedAt => _deploymentFleet.LastUpdateDateTime;
    protected override double RatingMax => Hull?.RatingMax ?? 0;

    /// <summary>Answers for the fleet as it is now, whatever level or tier is asked for.</summary>
    public override IProgressData GetStat(StatType type, int level, int tier)
    {
        RateNow();
        return base.GetStat(type, Level, Tier);
    }

    /// <summary>The first to ask for a stat has the ratings worked out.</summary>
    public void RateWith(Action<FleetDeployedData> rating) => _rating = rating;

    /// <summary>Rates the ship, unless that is done.</summary>
    public void RateNow()
    {
        var rating = _rating;
        // Cleared before the call, so that a rating which itself asks for a stat doesn't start the
        // rating again without end. One that throws isn't tried again either.
        _rating = null;
        rating?.Invoke(this);
    }

    /// <summary>What the server says of costs and times of abilities. 1 changes nothing.</summary>
    public float GetStatModifier(ClientModifierType type) =>
        type == ClientModifierType.ModNone || _deploymentFleet?.FleetStats is not { } stats ? 1
        : stats.TryGetValue((int)type, out var value) ? value
        : type == ClientModifierType.ModSkillSupportShipAbilityDurationPercentage ? 1
        : 0;

    public void OverrideHullDamage(float damage)
    {
        HullDamage = damage;
        // The result is dropped: the stat is asked for so that it is worked out with the new
        // damage, which is why this follows the assignment.
        GetStat(StatType.CurrentHullHP);
    }

    /// <summary>Nobody knows those of a fleet on the map.</summary>
    public float GetOfficerDefenseBonusMultipliers(StatType type) => 0;

    public override bool IsHighlighted(StatType type, int level) => false;
    /// <summary>
    /// Hands out the shared array itself; a caller that wrote to it would change the list for all
    /// deployed fleets.
    /// </summary>
    public override StatType[] GetSupportedStats() => SupportedStats;

    /// <summary>
    /// The rating passed in plays no part. The hull alone sets the limit, and without a hull it is
    /// 0.
    /// </summary>
    protected override double GetMaxRating(double rating) => Hull?.RatingMax ?? 0;
    protected override double? GetOwnStat(StatType type) => type == StatType.JumpAndTowCostEff ? 1 : null;

    /// <summary>
    /// A ship without parts adds 0, and a fleet without ships gives 0. The values are added up as
    /// float and only the sum is widened.
    /// </summary>
    protected override double SumOfShips(StatType type)
    {
        var sum = 0f;
        foreach (var ship in _ships)
            sum += (float)(ship.Parts?.GetStat(type) ?? 0);
        return sum;
    }

    /// <summary>
    /// An existing view is kept and refreshed, so whoever holds it sees the new values. The
    /// projected flag counts only when the view is first made.
    /// </summary>
    protected override ProgressDataView UpdateCargo(CargoProgressData? cargo, bool projected)
    {
        if (cargo == null)
            return new CargoProgressData(this, projected);
        cargo.Update(this);
        return cargo;
    }

    /// <summary>
    /// Needs _ships to be filled. The totals start again from 0, so a repeated call doesn't double
    /// them: ships with 100 and 50 hull damage give 150 each time. It also discards a value set by
    /// OverrideHullDamage.
    /// </summary>
    void ReadDamage()
    {
        (HullDamage, ShieldDamage) = (0, 0);
        foreach (var ship in _ships)
        {
            HullDamage += ship.GetAttribute(ClientModifierType.ShipHullDamage);
            ShieldDamage += ship.GetAttribute(ClientModifierType.ShipShieldDamage);
        }
    }
}
