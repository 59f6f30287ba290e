/*
 * Serves officer specs, some of them only from a set date on, and the tables for their stats,
 * intel, traits, buffs and factions. Searches that respect the dates go through FindOfficers,
 * which also notes the earliest date still to come. NewOfficersNowVisible compares a caller's last
 * check with those notes, so its answer depends on searches made before. Synergy groups are kept
 * as lists that later calls extend.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Officers, some of whom nobody knows before their day has come; and traits, buffs and factions.</summary>
public partial class SpecService
{
    /// <summary>
    /// Holds the very lists that callers receive, by synergy id, so a change made by one caller is
    /// seen by the others.
    /// </summary>
    readonly Dictionary<int, List<OfficerSpec>> _synergyGroups = new();

    // When the next officer shows up, and what was said of it before the latest look.
    DateTime _nextOfficerUnlockTime = DateTime.MaxValue;
    DateTime _oldNextOfficerUnlockTime = DateTime.MaxValue;

    /// <summary>Strength by rank and level. The service that makes officers fills it.</summary>
    public Dictionary<long, float[][]> OfficerStrengthValues { get; } = new();

    /// <inheritdoc cref="OfficerStrengthValues"/>
    public Dictionary<long, float> OfficerMaxStrengthValues { get; } = new();

    /// <summary>The level from which on nothing changes any more.</summary>
    public int MaxOfficerCoreStatSpecsLevel => _dataContainer.OfficerCoreStatSpecs?.Keys.DefaultIfEmpty().Max() ?? 0;

    public OfficerSpec? GetOfficerSpec(long officerId)
    {
        var spec = Find(_dataContainer.OfficerSpecs, officerId);
        if (spec == null)
            Debug.LogErrorFormat(LogGroup, "Unable to find spec for officer '{0}'", officerId);
        return spec;
    }

    /// <param name="nextAvailableTime">Moves to an earlier time when this officer comes before it.</param>
    public bool IsSpecCurrentlyVisible(OfficerSpec spec, ref DateTime utcNow, ref DateTime nextAvailableTime)
    {
        var validFrom = spec.ValidFromDateTime;
        // An officer is visible from the exact moment of its date, not just after it.
        if (validFrom <= utcNow)
            return true;
        // The time only ever moves forward to an earlier date. Starting at MaxValue, officers due
        // at 12:00 and 11:00 bring it to 12:00 and then to 11:00.
        if (validFrom < nextAvailableTime)
            nextAvailableTime = validFrom;
        return false;
    }

    /// <summary>
    /// Without respect for dates, officers still to come are included and the unlock times stay
    /// untouched.
    /// </summary>
    public List<OfficerSpec> GetOfficerSpecs(bool respectValidFrom) => FindOfficers(static _ => true, respectValidFrom);

    /// <summary>Whether there may be officers who weren't there at the last check.</summary>
    public bool NewOfficersNowVisible(DateTime utcNow, ref DateTime lastCheckTime, ref DateTime validUntil)
    {
        // The caller learns the next date whichever way the answer goes.
        validUntil = _nextOfficerUnlockTime;
        // While the older time is still DateTime.MaxValue, a last check before that gives true.
        if (utcNow > _nextOfficerUnlockTime || lastCheckTime < _oldNextOfficerUnlockTime)
            return true;

        // The last check moves only when the answer is false. After true the caller's time is left
        // as it was.
        lastCheckTime = utcNow;
        return false;
    }

    /// <summary>The list stays the same, and grows as officers of the group show up.</summary>
    public List<OfficerSpec> GetOfficerSpecsOfSynergyGroup(int synergyGroup, bool respectValidFrom)
    {
        // respectValidFrom matters only for the call that creates the group. If that call ignored
        // the dates, later officers are in the list from the start.
        if (!_synergyGroups.TryGetValue(synergyGroup, out var group))
            return _synergyGroups[synergyGroup] = FindOfficers(spec => spec.SynergyId == synergyGroup, respectValidFrom);

        // The search finishes its own list before AddRange runs, so the group isn't changed while
        // Exists reads it. The test by id keeps officers from being added twice.
        group.AddRange(FindOfficers(spec => spec.SynergyId == synergyGroup && !group.Exists(known => known.Id == spec.Id), respectValidFrom: true));
        return group;
    }

    public void ResolveReferences(OfficerSpec officerSpec)
    {
        foreach (var level in officerSpec.Levels)
            ResolveRewards(level.Rewards);
    }

    public OfficerIntelRequirementSpec? GetOfficerIntelSpec(OfficerType officerType, int officerLevel)
    {
        // Commanders have a table of their own; all other types share one.
        var table = officerType == OfficerType.Commander ? _dataContainer.CommanderIntelRequirementSpecs : _dataContainer.OfficerIntelRequirementSpecs;
        var spec = Find(table, officerLevel);
        if (spec == null)
            Debug.LogErrorFormat(LogGroup, table == null
                ? "SPEC SERVICE::GetOfficerIntelSpec({0}) - Cannot return spec as static data is null or missing when looking up Level {0}"
                : "SPEC SERVICE::GetOfficerIntelSpec({0}) - Cannot return spec for Level {0} as this level doesn't exist in the static data", officerLevel);
        return spec;
    }

    public OfficerIntelRequirementSpec? GetRequirementSpecForLevel(int level) => Find(_dataContainer.OfficerIntelRequirementSpecs, level);

    public int GetOfficerIntelRequirementSpecCount() => _dataContainer.OfficerIntelRequirementSpecs?.Count ?? 0;

    /// <summary>Above the highest level nothing changes any more.</summary>
    public OfficerCoreStatSpec? GetOfficerCoreStats(int level)
    {
        var table = _dataContainer.OfficerCoreStatSpecs;
        if (table == null)
            Debug.LogErrorFormat(LogGroup,
                "SPEC SERVICE::GetOfficerCoreStats({0}) - Cannot return spec as static data is null or missing when looking up Level {0}", level);
        // Any level without an entry falls back to the highest: with levels 1 to 50, level 60 gets
        // the stats of 50. In a missing or empty table the highest level is 0, so the second
        // lookup gives null too.
        return Find(table, level) ?? Find(table, MaxOfficerCoreStatSpecsLevel);
    }

    public OfficerCoreStatThresholdsSpec? GetOfficerCoreStatThresholdsSpec(OfficerCoreStatType type)
    {
        var spec = Find(_dataContainer.OfficerCoreStateThresholdsSpec, (int)type);
        if (spec == null)
            Debug.LogErrorFormat("Cannot find officer core state threshold specs for type {0}", type);
        return spec;
    }

    public BuffSpec? GetBuffSpec(long buffSpecId, bool ignoreWarning)
    {
        var spec = Find(_dataContainer.BuffSpecs, buffSpecId);
        // ignoreWarning silences only the message; the result is null either way.
        if (spec == null && !ignoreWarning)
            Debug.LogErrorFormat(LogGroup, "Unable to find spec for buff '{0}'", buffSpecId);
        return spec;
    }

    public bool TryGetCommanderSkillSpec(long researchId, [NotNullWhen(true)] out CommanderSkillSpec? commanderSkillSpec) =>
        (commanderSkillSpec = Find(_dataContainer.CommanderSkillSpecs, researchId)) != null;

    public bool TryGetFactionsSpec(long factionID, [NotNullWhen(true)] out FactionSpec? spec) => (spec = Find(_dataContainer.FactionSpecs, factionID)) != null;

    public bool TryGetFactionsBehaviourSpec(int factionInfluence, [NotNullWhen(true)] out FactionBehaviourSpec? spec) =>
        (spec = Find(_dataContainer.FactionBehaviourSpecs, factionInfluence)) != null;

    public IList<TraitsSpec>? GetTraits() => _dataContainer.TraitSpec;

    public TraitsSpec? GetTrait(long traitID) => First(_dataContainer.TraitSpec, trait => trait.Id == traitID, "trait", traitID);

    public IList<OfficerToTraitSpec>? GetOfficersTraitsSpecs() => _dataContainer.OfficerTraitsSpecs;

    /// <summary>
    /// Null for an officer without traits, and only a missing table is logged.
    /// </summary>
    public OfficerToTraitSpec? GetOfficerTrait(long officerID) =>
        First(_dataContainer.OfficerTraitsSpecs, traits => traits.OfficerId == officerID, "traits of officer", officerID);

    /// <summary>The traits of each officer, null for those without any.</summary>
    public OfficerToTraitSpec?[] GetOfficersTraits(IList<long>? officersID) => (officersID ?? []).Select(GetOfficerTrait).ToArray();

    List<OfficerSpec> FindOfficers(Func<OfficerSpec, bool> isWanted, bool respectValidFrom)
    {
        // Read once, so that all officers are judged by the same moment.
        var now = DateTimeUtils.UtcNow;
        var unlockTime = _nextOfficerUnlockTime;
        var found = new List<OfficerSpec>();
        foreach (var (_, spec) in _dataContainer.OfficerSpecs ?? new Dictionary<long, OfficerSpec>())
        {
            // The order matters: the date is looked at only for wanted officers, so others have no
            // effect on the next unlock time. The field is passed by reference and changes during
            // the loop.
            if (isWanted(spec) && (!respectValidFrom || IsSpecCurrentlyVisible(spec, ref now, ref _nextOfficerUnlockTime)))
                found.Add(spec);
        }

        // Compared once after the loop, so steps in between aren't kept. If one search goes from
        // MaxValue over 12:00 to 11:00, the older time becomes MaxValue and not 12:00.
        if (_nextOfficerUnlockTime != unlockTime)
            _oldNextOfficerUnlockTime = unlockTime;
        return found;
    }

    void ForgetOfficerStrength()
    {
        // The dictionaries are emptied and not replaced, so whoever holds a reference to them sees
        // them empty too.
        OfficerStrengthValues.Clear();
        OfficerMaxStrengthValues.Clear();
    }
}
