using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>An alliance's station as it stands on the map.</summary>
public class AllianceStarbaseData : IVisibleLocationData, IStatData, IStarbaseDetailedScanData
{
    /// <summary>The map finds things by their numbers, and ships have the low ones.</summary>
    const long FirstId = 1L << 43;

    static readonly StatType[] SupportedStats =
    [
        StatType.CurrentHullHP, StatType.CurrentShieldHP, StatType.ShieldHP, StatType.HullHP, StatType.PlayerLevel, StatType.ShieldRegenDuration,
        StatType.ArmorBuffed, StatType.OfficerAttackBonus, StatType.DPR, StatType.ArmorPierce, StatType.ShieldPierce, StatType.Accuracy,
        StatType.CriticalChance, StatType.CriticalDamage, StatType.OfficerDefenseBonus, StatType.Plating, StatType.Absorption, StatType.Dodge,
        StatType.OfficerHealthBonus, StatType.CargoMax, StatType.CargoProtected
    ];

    readonly ProgressData _currentHullHP = new();
    readonly IProgressData _currentShieldHP;
    StarbaseDetailedScan? _detailedScanData;

    public AllianceStarbaseData(NodeAddress address, TreeNode node, Vector3 systemPosition, Vector3 galaxyPosition, AllianceProfile allianceProfile)
    {
        AllianceProfile = allianceProfile;
        Update(address, node, systemPosition, galaxyPosition);
        _currentShieldHP = new StarbaseShielHPData(this);
    }

    public event Action? OnUpdate;
    public AllianceProfile AllianceProfile { get; }

    /// <summary>That of the station alone: the alliance has another.</summary>
    public long ID => FirstId + AllianceProfile.Id;

    public long Id => ID;
    public NodeAddress Address { get; private set; }
    public Vector3 GalaxyPosition { get; private set; }
    public Vector3 SystemPosition { get; private set; }
    public bool NonInteractive { get; private set; }

    /// <summary>Who attacks it, and how long they will; null unless the map shows an attack.</summary>
    public FleetDeployedData? Attacker { get; set; }

    /// <inheritdoc cref="Attacker"/>
    public TimerDataContext? AttackTime { get; set; }

    public bool Static => true;
    public bool MinorData => false;

    public StarbaseDetailedScan? DetailedScanData
    {
        get => _detailedScanData;
        set
        {
            _detailedScanData = value;
            OnUpdate?.Raise();
        }
    }

    [MemberNotNull(nameof(Address))]
    public void Update(NodeAddress address, TreeNode node, Vector3 systemPosition, Vector3 galaxyPosition) =>
        (Address, NonInteractive, SystemPosition, GalaxyPosition) = (address, node.ParsedAttributes.NonInteractive, systemPosition, galaxyPosition);

    public IProgressData GetStat(StatType type)
    {
        if (type == StatType.CurrentShieldHP)
            return _currentShieldHP;
        if (type != StatType.CurrentHullHP)
            return DetailedScanData?.DefensePlatformFleetData?.GetStat(type) ?? ProgressData.Zero;
        if (DetailedScanData != null)
        {
            _currentHullHP.CurrentValue = DetailedScanData.CurrentHp;
            _currentHullHP.MaxValue = DetailedScanData.MaxHp;
        }

        return _currentHullHP;
    }

    public IProgressData GetStat(StatType type, int level) => GetStat(type);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type);
    public StatType[] GetSupportedStats() => SupportedStats;

    public bool Equals(ILocationData? other) => other != null && (ReferenceEquals(this, other) || ID == other.ID);
}
