using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>A ship of the player, whether it is built, planned or only looked at.</summary>
public abstract partial class BaseShip : ShipStatData, IRewardable, IActionData
{
    static readonly StatType[] Supported = [StatType.DPR, StatType.HullHP, StatType.ShieldHP, StatType.Level];

    static readonly StatType[] HullSpecialities =
    [
        StatType.Dodge, StatType.ArmorPierce, StatType.Accuracy, StatType.Absorption, StatType.Plating, StatType.Modulation, StatType.ShieldPierce,
        StatType.MiningBonus, StatType.CargoMax, StatType.CargoProtected
    ];

    readonly List<BaseShipTierSpec> _cachedBaseShipTierSpecs = [];
    HullSpec? _hullSpec;
    HullHealthProgressData? _currentHullHpData;
    int _tier;
    int _level;
    IList<long> _componentIds = [];
    bool _isNew;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public override HullSpec? Hull
    {
        get => _hullSpec;
        set => (_hullSpec, Parts) = (value, new ShipParts(value, Components));
    }

    public override long HullId { get; set; }

    public override int Tier
    {
        get => _tier;
        set
        {
            if (_tier != value)
                DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Tier);
            _tier = value;
        }
    }

    public override int Level
    {
        get => _level;
        set
        {
            _level = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Level);
        }
    }

    public override IList<long> ComponentIds
    {
        get => _componentIds;
        set
        {
            _componentIds = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Components);
        }
    }

    /// <summary>The id of the hull, for a ship that isn't built.</summary>
    public virtual long ID { get => HullId; set => HullId = value; }
    public override long Id => ID;

    public virtual float HullDamage { get => 0; set { } }
    public virtual float ShieldDamage { get => 0; set { } }
    public virtual bool? IsDestroyed { get; set; }
    public virtual DamageSources CauseOfDestruction { get; set; }

    /// <summary>The server's time of its record.</summary>
    public virtual DateTime LastUpdateTime { get; set; }

    /// <summary>What its level gives it; null when the hull gains nothing.</summary>
    public List<IBuffData>? ShipLevelBonus { get; private set; }

    /// <summary>Listeners hear of it at once.</summary>
    public bool IsNew
    {
        get => _isNew;
        set
        {
            if (_isNew == value)
                return;
            _isNew = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.IS_NEW);
            ImmediatelyFireReactiveEvent();
        }
    }

    public int MaxTier => Hull?.TierMax ?? 0;

    /// <summary>-1 when the tier isn't known.</summary>
    public int MaxLevel => GetMaxLevel(Tier) ?? -1;

    public BaseShipTierSpec? BaseShipTierSpec => GetBaseShipTierSpecForTier(Tier);
    public BaseShipTierSpec? PreviousBaseShipTierSpec => GetBaseShipTierSpecForTier(Tier - 1);
    public BaseShipTierSpec? NextBaseShipTierSpec => GetBaseShipTierSpecForTier(Tier + 1);

    public override List<BaseShipTierSpec> AllBaseShipTierSpecs
    {
        get
        {
            if (_cachedBaseShipTierSpecs.Count == 0)
                _cachedBaseShipTierSpecs.AddRange(Enumerable.Range(1, MaxTier).Select(GetBaseShipTierSpecForTier).OfType<BaseShipTierSpec>());
            return _cachedBaseShipTierSpecs;
        }
    }

    public RarityState Rarity => Hull?.Rarity ?? default;
    public InventoryItemType ItemType => InventoryItemType.InventoryShip;
    public IdRefs? IdRefs => Hull?.IdRefs;
    public long Amount => 1;
    public ProgressData? Grade => Hull?.GradeProgressData;
    public IRewardable? Owned => null;

    public static BaseShipTierSpec? GetBaseShipTierSpecForTier(int tier) =>
        StaticFleetSpecs.BaseShipTierSpecs?.TryGetValue(tier, out var spec) == true ? spec : null;

    public static int GetComponentIndex(ComponentType type) => ComponentLayout.FirstIndexOfComponent(type);
    public static List<int> GetWeaponIndexes() => ComponentLayout.WeaponSlots;

    /// <summary>What the static data says of its hull and of what is mounted.</summary>
    public void PopulateSpecs(HullSpec? hull, IList<ComponentSpec?> components)
    {
        (_hullSpec, Parts) = (hull, new ShipParts(hull, components));
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.Components);
    }

    public void PopulateLevelBonus(ShipLevelUpBonusBuffSpec? levelUpBonusBuffSpecForHull) =>
        ShipLevelBonus = levelUpBonusBuffSpecForHull?.ShipLevelUpBonusBuffSpecs.Select(spec => (IBuffData)new BuffData(Level, spec, null)).ToList();

    public ComponentSpec? GetSpecFromIndex(int index) => index < Components?.Count ? Components[index] : null;
    public ComponentType GetTypeFromIndex(int index) => ComponentLayout.Layout[index];
    public ComponentSubType GetWeaponSlotSubtype(int slotIdx) => ComponentSubType.WeaponAny;

    public List<int> FillableSlotsOfType(ComponentType[] categories) =>
        (from slot in Hull?.ComponentIndices ?? [] from category in categories ?? [] where GetTypeFromIndex(slot) == category select slot).ToList();

    public override IProgressData GetStat(StatType type, int level) => GetStat(type, level, Tier);

    public override IProgressData GetStat(StatType type, int level, int tier) => type.Value switch
    {
        StatType.Values.Level => Fill(type, level, tier, Level, MaxLevel),
        StatType.Values.CurrentHullHP => _currentHullHpData ??= new HullHealthProgressData(this),
        _ => base.GetStat(type, level, tier)
    };

    public override bool IsHighlighted(StatType type, int level) => Array.IndexOf(HullSpecialities, type) >= 0 && Hull?.IsHighlighted(type, level) == true;

    public override StatType[] GetSupportedStats() => [.. Supported];

    public bool TryGetProgress(InventoryItemViewState state, [NotNullWhen(true)] out IProgressData? progress)
    {
        progress = ProgressData.Null;
        return false;
    }

    public IProgressData GetProgress(InventoryItemViewState state) => ProgressData.Null;

    public void ImmediatelyFireReactiveEvent()
    {
        _tierUpCostData?.DirtyFlagsObservable.TriggerReactiveEvent();
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>The damage has changed.</summary>
    protected void UpdateHullHp() => _currentHullHpData?.Update(this);

    public static class DirtyFlagsConsts
    {
        public const int IS_NEW = 2;
        public const int Components = 4;
        public const int Tier = 8;
        public const int Level = 16;
        public const int MaxLevel = 32;
        public const int XP = 64;
        public const int SupportedActions = 128;
        public const int ActionStatus = 256;
        public const int ActionCost = 512;
        public const int ActionTimeCost = 1024;
        public const int Requirements = 2048;
        public const int InstantCost = 4096;
        public const int CanDoInstantAction = 8192;
        public const int JobStatus = 16384;
    }
}
