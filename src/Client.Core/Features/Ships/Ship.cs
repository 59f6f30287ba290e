using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>One ship that the player owns. The object stays while newer records are merged into it.</summary>
public partial class Ship : BaseShip, IEquatable<Ship>, IBuffComparer
{
    static readonly List<int> KeysToRemove = [];

    /// <summary>Stands for "no ship" in lists of ships.</summary>
    public static readonly ShipWithCount EmptyShipObject = new()
    {
        ID = -1, ShipState = State.Invalid, ComponentIds = new List<long>(), Cosmetics = new Dictionary<int, long>()
    };

    ProgressData? _xpStatData;
    StatType[]? _supportedStats;
    long _requiredXpCalculated = -1;
    int _requiredXpCalculatedLevel = -1;

    public Ship()
    {
    }

    public Ship(IList<long>? componentIds, IDictionary<int, long>? cosmetics) =>
        (HACK_componentList, Cosmetics) = ([.. componentIds ?? []], new Dictionary<int, long>(cosmetics ?? new Dictionary<int, long>()));

    public enum State
    {
        Invalid = -1, Locked, NotAssigned, IsAssigned
    }

    /// <summary>How much experience each level takes.</summary>
    public static ShipXpConfig? XpConfig { get; set; }

    public State ShipState { get; set; } = State.NotAssigned;

    /// <summary>The fleet that flies it, if any.</summary>
    public FleetPlayerData? Fleet { get; set; }

    /// <summary>Made up for a preview.</summary>
    public bool IsSynthetic { get; set; }

    public override long ID { get; set; }
    public override int Tier { get; set; }
    public override long HullId { get; set; }
    public override int Level { get; set; }
    public override float HullDamage { get; set; }
    public override float ShieldDamage { get; set; }

    /// <summary>The parts as the server lists them. What is written here only tells listeners of a change.</summary>
    public override IList<long> ComponentIds { get => HACK_componentList; set => base.ComponentIds = value; }

    public BuffData? ShipBonus { get; set; }
    public List<int>? ForbiddenTechSlotsTierRequirement { get; set; }
    public List<EntitySlot>? ForbiddenTechSlots { get; set; }
    public List<ResourceCostData>? ForbiddenTechSlotCosts { get; set; }

    [MemberNotNullWhen(true, nameof(ForbiddenTechSlots))]
    public bool HasForbiddenTechSlots => ForbiddenTechSlots is [not null, ..];

    long IBuffComparer.FactionID => Hull?.FactionId ?? 0;
    long IBuffComparer.HullID => HullId;
    HullType IBuffComparer.HullType => Hull?.Type ?? HullType.Any;
    int IBuffComparer.Grade => Hull?.Grade ?? 0;
    long IBuffComparer.ResourceID => 0;

    public long RequiredTotalXpForNextLevel
    {
        get
        {
            if (_requiredXpCalculatedLevel == Level)
                return _requiredXpCalculated;

            _requiredXpCalculatedLevel = Level;
            _requiredXpCalculated = GetRequiredTotalXPForLevel(Level + 1, Hull?.Grade ?? 0);
            if (_requiredXpCalculated < 0)
            {
                // There is no next level.
                _requiredXpCalculated = GetRequiredTotalXPForLevel(Level, Hull?.Grade ?? 0);
                LevelPercentage = 1;
            }

            return _requiredXpCalculated;
        }
    }

    public long CurrentXpInThisLevel
    {
        get
        {
            var required = RequiredTotalXpForNextLevel;
            return (long)MathF.Floor(LevelPercentage * required);
        }
    }

    public long GetRequiredXPForNextLevel() => RequiredTotalXpForNextLevel - CurrentXpInThisLevel;

    /// <summary>-1 for a level that there isn't.</summary>
    public static long GetRequiredTotalXPForLevel(int level, int grade)
    {
        if (XpConfig?.XpConfig.TryGetValue(level, out var entry) != true)
            return -1;
        if (entry.XpRequired.TryGetValue(grade, out var required))
            return required;

        Debug.LogError("Grade for given level was not found: " + level + " in xpConfig " + entry);
        return 0;
    }

    /// <summary>All that it takes to rise from one level to another. Experience counts from zero in each.</summary>
    public static long GetRequiredTotalXPBetween(int level, int higherLevel, int grade)
    {
        var required = 0L;
        while (level < higherLevel)
            required += GetRequiredTotalXPForLevel(++level, grade);
        return required;
    }

    public override IProgressData GetStat(StatType type, int level, int tier)
    {
        if (type != StatType.XP)
            return base.GetStat(type, level, tier);

        _xpStatData ??= new ProgressData();
        _xpStatData.MaxValue = RequiredTotalXpForNextLevel;
        _xpStatData.NormalizedValue = LevelPercentage;
        return _xpStatData;
    }

    public override StatType[] GetSupportedStats() => _supportedStats ??= [.. base.GetSupportedStats(), StatType.XP];

    public void SetInternalComponentIds(List<long> componentIds) => HACK_componentList = componentIds;

    public bool TryGetEquippedForbiddenTechId(out long id)
    {
        id = HasForbiddenTechSlots ? ForbiddenTechSlots[0].SlotItemId ?? 0 : 0;
        return id != 0;
    }

    public ForbiddenTechSlotState GetForbiddenTechSlotState()
    {
        if (TryGetEquippedForbiddenTechId(out _))
            return ForbiddenTechSlotState.Equipped;
        if (HasForbiddenTechSlots)
            return ForbiddenTechSlotState.Unlocked;
        return Hull != null && Tier >= Hull.ForbiddenTechSlot1TierReq && ForbiddenTechSlotCosts is [{ CanAfford: true }, ..]
            ? ForbiddenTechSlotState.ReadyToUnlock
            : ForbiddenTechSlotState.Locked;
    }

    public bool TryGetCosmeticForSlot(Cosmetic.CosmeticSlot slot, out long id)
    {
        if (Cosmetics?.TryGetValue((int)slot, out id) == true)
            return true;
        id = -1;
        return false;
    }

    public bool Equals(Ship? other) => other != null && ID == other.ID;

    /// <returns>The <see cref="ShipReactiveFlags"/> of what the newer record changed.</returns>
    public int MergeFrom(Ship other)
    {
        var changes = 0;
        if (HullId != other.HullId)
            (HullId, changes) = (other.HullId, changes | ShipReactiveFlags.PROPERTY_HULLID);
        if (Tier != other.Tier)
            (Tier, changes) = (other.Tier, changes | ShipReactiveFlags.PROPERTY_TIER);
        if (Level != other.Level || LevelPercentage != other.LevelPercentage)
            (Level, LevelPercentage, changes) = (other.Level, other.LevelPercentage, changes | ShipReactiveFlags.PROPERTY_LEVEL);
        if (HullDamage != other.HullDamage || ShieldDamage != other.ShieldDamage)
        {
            (HullDamage, ShieldDamage, changes) = (other.HullDamage, other.ShieldDamage, changes | ShipReactiveFlags.PROPERTY_DAMAGE);
            UpdateHullHp();
        }

        if (MergeComponents(other.HACK_componentList ?? []))
            changes |= ShipReactiveFlags.PROPERTY_COMPONENTS;
        if (MergeCosmetics(other.Cosmetics))
            changes |= ShipReactiveFlags.PROPERTY_COSMETICS;

        LastUpdateTime = other.LastUpdateTime;
        CauseOfDestruction = other.CauseOfDestruction;
        if (IsDestroyed.HasValue)
            IsDestroyed = other.IsDestroyed;
        return changes;
    }

    bool MergeComponents(List<long> others)
    {
        HACK_componentList ??= [];
        if (HACK_componentList.SequenceEqual(others))
            return false;

        HACK_componentList.Clear();
        HACK_componentList.AddRange(others);
        return true;
    }

    bool MergeCosmetics(IDictionary<int, long> others)
    {
        var changed = false;
        Cosmetics ??= new Dictionary<int, long>();
        if (others == null || others.Count < Cosmetics.Count)
        {
            KeysToRemove.Clear();
            KeysToRemove.AddRange(Cosmetics.Keys.Where(slot => others?.ContainsKey(slot) != true));
            foreach (var slot in KeysToRemove)
                changed |= Cosmetics.Remove(slot);
        }

        foreach (var (slot, cosmetic) in others ?? new Dictionary<int, long>())
        {
            if (Cosmetics.TryGetValue(slot, out var known) && known == cosmetic)
                continue;
            Cosmetics[slot] = cosmetic;
            changed = true;
        }

        return changed;
    }
}

/// <summary>A ship with its place in a list.</summary>
public class ShipWithCount : Ship
{
    public int ListCount { get; set; }
}

public static class ShipReactiveFlags
{
    public const int None = 0;
    public const int PROPERTY_HULLID = 1;
    public const int PROPERTY_TIER = 2;
    public const int PROPERTY_LEVEL = 4;
    public const int PROPERTY_DAMAGE = 8;
    public const int PROPERTY_COMPONENTS = 16;
    public const int PROPERTY_COSMETICS = 32;
    public const int PROPERTIES = 63;
    public const int Everything = -1;
}
