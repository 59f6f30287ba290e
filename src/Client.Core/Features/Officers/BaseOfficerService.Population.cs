/*
 * Fills officers with specs, limits, core stats, strength ratings and abilities. The public
 * methods lead to PopulateOfficerInternal, which does its steps in a fixed order because later
 * ones read what earlier ones set. The synthetic variants first build an officer from an ID, level
 * and rank, then populate it and add its abilities. Strength tables are kept in SpecService by
 * officer ID, so RateLevels runs only for an ID that has none yet.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Makes whole officers of the few numbers that the server sends, also of those who serve others.</summary>
public abstract partial class BaseOfficerService
{
    /// <summary>
    /// The officer comes back even if no spec is found; it then holds little more than its level.
    /// </summary>
    public Officer GenerateOfficer(long officerId, int level)
    {
        var officer = new Officer { Level = level };
        PopulateOfficer(officerId, officer);
        return officer;
    }

    public void PopulateOfficer(long officerId, Officer? officer) => PopulateOfficerInternal(officerId, ref officer, refresh: true, isSynthetic: false);

    /// <param name="officer">Without one, that of the player.</param>
    public void PopulateOfficerByRef(long officerId, ref Officer? officer) => PopulateOfficerInternal(officerId, ref officer, refresh: true, isSynthetic: false);

    public void PopulateOfficers(IDictionary<long, Officer> officers)
    {
        foreach (var (id, officer) in officers)
            PopulateOfficer(id, officer);
    }

    public virtual void PopulateOfficerInternal(long officerId, ref Officer? officer, bool refresh, bool isSynthetic)
    {
        // Without an officer, that of the player with this ID is taken and handed back through the
        // ref. If there is none either, it stays null.
        officer ??= GetOfficerById(officerId);
        if (officer == null)
            return;
        if (officer.Spec == null)
            officer.Spec = SpecService.GetOfficerSpec(officerId);
        // Without ranks there are no limits to work with, so the officer stays as it is: no stats,
        // strength or faction are set.
        if (officer.Spec is not { Ranks.Count: > 0 } spec)
            return;

        officer.Id = spec.Id;
        officer.ResolveReferences(SpecService, ResourceService, InventoryService);
        (officer.OverallMaxLevel, officer.OverallMaxRank) = (spec.Ranks[^1].MaxLevel, spec.Ranks.Count - 1);
        // Needs the overall limits set just above, as does RateLevels.
        CreateCoreStats(officer);
        if (!SpecService.OfficerStrengthValues.ContainsKey(officerId))
            RateLevels(officerId, officer);
        (officer.StrengthMap, officer.MaxStrength) = (SpecService.OfficerStrengthValues[officerId], SpecService.OfficerMaxStrengthValues[officerId]);
        officer.FactionSpec = SpecService.TryGetFactionsSpec(spec.FactionId, out var faction) ? faction : null;
        // Rank 0 is raised to 1, because the strength rows begin at rank 1.
        officer.RankIndex = Math.Max(1, officer.RankIndex);
        officer.StatMaxima = SpecService.GetOfficerConfig()?.StatMaxima;
        if (refresh)
            RefreshOfficer(officer, -1);
    }

    /// <summary>
    /// Needs the spec and OverallMaxLevel to be set. An existing CoreStats is filled anew, not
    /// replaced.
    /// </summary>
    public void CreateCoreStats(Officer officer)
    {
        var spec = officer.Spec;
        officer.CoreStats ??= new CoreStats(officer.OverallMaxLevel);
        for (var level = 1; level <= officer.OverallMaxLevel; level++)
        {
            // A level or rarity without a factor counts as 1, which leaves the values of the spec.
            // With a factor of 1.5, an attack of 100 becomes 150.
            var factor = SpecService.GetOfficerCoreStats(level)?.Stats.TryGetValue((int)spec.Rarity, out var known) == true ? known : 1;
            officer.CoreStats.SetStats(level, MathUtils.Round(factor * spec.Attack), MathUtils.Round(factor * spec.Defense), MathUtils.Round(factor * spec.Health));
        }

        // Level 0 is treated as level 1, the first that has stats.
        officer.CoreStats.UpdateCurrentLevel(Math.Max(1, officer.Level));
    }

    /// <summary>Copies to try something with.</summary>
    public List<Officer?>? CreateSyntheticOfficers(IList<Officer?>? officers) => officers?.Select(CreateSyntheticOfficer).ToList();

    /// <inheritdoc cref="CreateSyntheticOfficers(IList{Officer})"/>
    public Officer? CreateSyntheticOfficer(Officer? officer) =>
        officer == null ? null : CreateSyntheticOfficer(officer.Id, officer.Level, officer.RankIndex, officer.OwningFleetType, officer.AssignedFleetId);

    public Officer? CreateSyntheticOfficer(long officerID, int level, long rank, DeployedFleetType deployedFleetType, long fleetId)
    {
        // The same condition as in PopulateOfficerInternal, so an officer made here doesn't stop
        // halfway there.
        if (SpecService.GetOfficerSpec(officerID) is not { Ranks.Count: > 0 } spec)
            return null;

        Officer? officer = new Officer(spec, level, rank, deployedFleetType) { ShardCount = spec.Ranks[0].ShardsRequired, AssignedFleetId = fleetId };
        PopulateOfficerInternal(officerID, ref officer, refresh: true, isSynthetic: true);
        // Comes after populating, which has raised the rank to at least 1; the abilities are made
        // for that rank.
        GiveAbilities(officer!);
        return officer;
    }

    /// <param name="officers">By their seats.</param>
    public List<Officer?>? CreateSyntheticOfficers(IDictionary<int, OfficerData> officers, DeployedFleetType deployedFleetType, long fleetId, IdRefs? fallbackIdRefs, int fallbackLevel) =>
        CreateSyntheticOfficers(
            Enumerable.Range(0, SpecService.GetFleetConfig()?.MaxCrewSize ?? 0).Select(seat => officers.TryGetValue(seat, out var officer) ? officer : null).ToList(),
            deployedFleetType, fleetId, fallbackIdRefs, fallbackLevel);

    /// <param name="fallbackIdRefs">Who stands for a crew of which nothing is known; null for nobody.</param>
    public List<Officer?>? CreateSyntheticOfficers(IList<OfficerData?>? officers, DeployedFleetType deployedFleetType, long fleetId, IdRefs? fallbackIdRefs, int fallbackLevel)
    {
        // Empty seats stay null and keep their place. A crew list made only of empty seats still
        // counts as known, so it doesn't lead to the fallback.
        if (officers is { Count: > 0 })
            return officers.Select(officer => officer == null ? null : CreateSyntheticOfficer(officer.OfficerId, officer.OfficerLevel, officer.OfficerRank, deployedFleetType, fleetId)).ToList();
        if (fallbackIdRefs == null)
            return null;

        var spec = new OfficerSpec { Rarity = Rarity.Common, IdRefs = new IdRefs { ArtId = fallbackIdRefs.ArtId, LocaId = fallbackIdRefs.LocaId } };
        return [new Officer(spec, fallbackLevel, 0, deployedFleetType) { ShardCount = 1, AssignedFleetId = fleetId }];
    }

    /// <summary>Gives an officer what the rank allows. Abilities that are there already follow it.</summary>
    protected void GiveAbilities(Officer officer)
    {
        // The maneuver doesn't depend on the rank, so one that is there is left alone.
        if (officer.CaptainsManeuver == null && FindAbility(officer.Spec.CaptainManeuverId) is { } maneuver)
            officer.CaptainsManeuver = new SynergyBuffData(SynergyBuffData.NoSynergies, maneuver);
        officer.OfficerAbility = AtRank(officer.OfficerAbility, officer.Spec.OfficerAbilityId, officer.RankIndex);
        officer.BelowDeckAbility = AtRank(officer.BelowDeckAbility, officer.Spec.BelowDecksAbilityId, officer.RankIndex);
    }

    BuffData? AtRank(BuffData? ability, long id, int rank)
    {
        // Null when the officer has no such ability. An existing one is kept and only moved to the
        // new rank when that differs.
        if (ability == null)
            return FindAbility(id) is { } spec ? new BuffData(rank, spec, null) : null;
        if (ability.Rank != rank)
            ability.UpdateRank(rank);
        return ability;
    }

    /// <summary>
    /// A negative ID stands for no ability and isn't looked up.
    /// </summary>
    BuffSpec? FindAbility(long id) => id < 0 ? null : SpecService.GetBuffSpec(id, true);

    /// <summary>The longest work, done once for each officer of the game.</summary>
    void RateLevels(long officerId, Officer officer)
    {
        // Works on a copy, because the loops below change rank and level at each step, and the
        // officer has to keep its own.
        var copy = new Officer(officer) { OverallMaxLevel = officer.OverallMaxLevel, OverallMaxRank = officer.OverallMaxRank };
        CreateCoreStats(copy);
        // Row and column are one less than rank and level: rank 2 at level 5 is in strength[1][4].
        // A spec with only one rank entry has an overall maximum rank of 0 and gives no rows.
        var strength = new float[officer.OverallMaxRank][];
        for (var rank = 1; rank <= officer.OverallMaxRank; rank++)
        {
            var levels = copy.Spec.Ranks[rank].MaxLevel;
            // Each rank gets one level beyond its cap, except where the cap is the overall
            // maximum, after which there are no core stats. Caps of 10 and then 15 as the last
            // give rows of 11 and 15.
            strength[rank - 1] = new float[levels == officer.OverallMaxLevel ? levels : levels + 1];
            copy.RankIndex = rank;
            for (var level = 1; level <= strength[rank - 1].Length; level++)
            {
                copy.Level = level;
                // Moves the stats along with the level, so that the rating sees both at the same
                // step.
                copy.CoreStats.UpdateCurrentLevel(level);
                strength[rank - 1][level - 1] = (float)ThreatService.CalculateOfficerRating(officerId, copy);
            }
        }

        // Both tables are written together at the end, because the check before RateLevels looks
        // only at the first. If a rating throws, neither is stored and the next call tries again.
        SpecService.OfficerStrengthValues[officerId] = strength;
        // The highest value of all ranks, not just the last; without rows it is 0.
        SpecService.OfficerMaxStrengthValues[officerId] = strength.SelectMany(static row => row).DefaultIfEmpty().Max();
    }
}
