/*
 * Holds one buff's rank and expiry, and reads its value and chance from the spec's tables. Ranks
 * count from 1 and table rows from 0, so SetRank keeps _lookupRank one below Rank; setting Rank
 * alone would leave Value on the old row. UpdateRank and UpdateExpiresAt store the change first
 * and then tell the observers.
 */
using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A buff whose rank selects its value. Rank 0 is a buff that the player doesn't have.</summary>
public class BuffData : BuffDataBase
{
    const int RankChanged = 2;
    const int ExpiryChanged = 4;

    readonly IProgressData[] _statPerLevel;
    int _lookupRank;

    public BuffData(int currentRank, BuffSpec spec, DateTime? expiresAt) : base(spec, expiresAt)
    {
        SetRank(currentRank);
        // One place more than MaxRank, so that a level can index it directly: 3 ranks need places
        // 0 to 3.
        _statPerLevel = new IProgressData[MaxRank + 1];
    }

    public BuffData(BuffData other) : base(other.Spec, other.ExpiresAt)
    {
        SetRank(other.Rank);
        // Can be shared, since its entries depend on the Spec and the level and not on the rank.
        _statPerLevel = other._statPerLevel;
    }

    /// <summary>Only to be shown: it has a name and a level, and does nothing.</summary>
    public BuffData(long locaId, int currentLevel, int maxLevel) : base(new BuffSpec { IdRefs = new IdRefs { LocaId = locaId } }, null)
    {
        // With no places in it, GetStat answers ProgressData.Null for every level.
        _statPerLevel = [];
        ModuleData = new ModuleData(currentLevel, new StarbaseSpec(), 0, null) { MaxLevel = maxLevel };
    }

    /// <summary>The module that gives it, if any.</summary>
    public ModuleData? ModuleData { get; set; }

    public override double Value => ValueAt(_lookupRank);
    public override float Chance => ChanceAt(_lookupRank);

    public bool HasResourceID(long resourceID) => Spec.Attributes?.Resources.Contains(resourceID) == true;

    public double GetValueAtRank(int rank) => ValueAt(rank - 1);
    public float GetChanceAtRank(int rank) => rank > Spec.RankedChances.Count ? MaxChance : ChanceAt(rank - 1);

    public void UpdateRank(int newRank)
    {
        SetRank(newRank);
        Tell(RankChanged);
    }

    public void UpdateExpiresAt(DateTime? newExpiresAt)
    {
        ExpiresAt = newExpiresAt;
        Tell(ExpiryChanged);
    }

    public override IProgressData GetStat(StatType type, int level)
    {
        if (!IsBonus(type) || level < 0 || level >= _statPerLevel.Length)
            return ProgressData.Null;

        var value = GetValueAtRank(level);
        return _statPerLevel[level] ??= new ProgressData(value, value);
    }

    /// <summary>
    /// Closes the bracket that the base text leaves open.
    /// </summary>
    public override string ToString() => $"{base.ToString()}, ExpiresAt={(object?)ExpiresAt ?? "NO EXPIRY"}]";

    void SetRank(int rank) => (Rank, _lookupRank) = (rank, rank - 1);

    void Tell(int change)
    {
        DirtyFlagsObservable.SetFlag(change);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
