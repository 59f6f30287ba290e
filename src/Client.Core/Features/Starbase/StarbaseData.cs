using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Slot = Vantro.OrvexServer.Models.PlanetSlotsConfig.Types.Slot;

namespace Vantro.OrvexServer.Models;

/// <summary>A player's station as it stands on the map. What scans find out is added when they come back.</summary>
public class StarbaseData : IVisibleLocationData, IStatData, IStarbaseDetailedScanData
{
    const string EmptySlotId = "None";

    static readonly StatType[] SupportedStats =
    [
        StatType.CurrentHullHP, StatType.CurrentShieldHP, StatType.ShieldHP, StatType.HullHP, StatType.PlayerLevel, StatType.ShieldRegenDuration
    ];

    /// <summary>The map finds things by their numbers, and ships have the low ones.</summary>
    static long _internalId = 1L << 42;

    readonly ProgressData _currentHullHP = new();
    readonly IProgressData _currentShieldHP;
    DateTime? _ceasefireBrokenAt;
    StarbaseDetailedScan? _detailedScanData;

    public StarbaseData(UserProfile userData, NodeAddress address, Slot? point)
    {
        (ID, UserData) = (++_internalId, userData);
        Move(address, point, address.Planet);
        _currentShieldHP = new StarbaseShielHPData(this);
    }

    /// <summary>The truce of the whole game; null when everybody may attack.</summary>
    public static Ceasefire? CurrentCeaseFire { get; set; }

    /// <summary>Called after each change.</summary>
    public event Action? OnUpdate;

    /// <summary>No other station of this run has it.</summary>
    public long ID { get; }

    public long Id => ID;
    public UserProfile UserData { get; }
    public string PlayerId => UserData?.UserId ?? "";
    public NodeAddress Address { get; private set; }
    public Vector3 GalaxyPosition => Vector3.Zero;
    public Vector3 SystemPosition { get; private set; }
    public Slot? Point { get; private set; }
    public long PlanetId { get; private set; }

    /// <summary>Which of the planet's places it has.</summary>
    public int StarbaseSlotIndex { get; set; }

    public QuickScanStarbaseData? QuickScanData { get; private set; }
    public bool ExtraDataReady => QuickScanData != null;
    public StarbaseShieldData? ShieldData { get; private set; }
    public bool Shielded => ShieldData?.IsShieldActive == true;
    public int DrydockCount => QuickScanData?.ScanResult?.NumDrydocks ?? 0;
    public int SentinelCount => DetailedScanData?.DefensePlatformFleetData?.Sentinels.Length ?? 0;
    public bool Static => true;
    public bool MinorData => false;

    public StarbaseDetailedScan? DetailedScanData
    {
        get => _detailedScanData;
        set
        {
            _detailedScanData = value;
            TellUpdate();
        }
    }

    /// <summary>Whoever attacks during a ceasefire loses its protection, until the next one.</summary>
    public bool IsCeaseFireActive
    {
        get
        {
            if (CurrentCeaseFire is not { StartTime: { } start, EndTime: { } end } || end.ToDateTime() < DateTimeUtils.UtcNow)
                return false;
            return (QuickScanData?.ScanResult?.CeasefireBrokenAt ?? _ceasefireBrokenAt) is not { } brokenAt || brokenAt < start.ToDateTime();
        }
    }

    public static bool IsEmptySlot(string userId) => userId is null or "" or EmptySlotId;

    /// <param name="ceasefireBrokenAt">Null leaves what was known.</param>
    public void Update(NodeAddress address, Slot? point, long planetId, DateTime? ceasefireBrokenAt)
    {
        Move(address, point, planetId);
        _ceasefireBrokenAt = ceasefireBrokenAt ?? _ceasefireBrokenAt;
        TellUpdate();
    }

    public bool UpdateQuickScanData(QuickScanStarbaseData data)
    {
        QuickScanData = data;
        RefreshHull();
        ShieldData = data?.StarbaseShieldData;
        TellUpdate();
        return true;
    }

    internal void TellUpdate() => OnUpdate?.Raise();

    /// <summary>Tells nobody.</summary>
    public void UpdateShieldData(StarbaseShieldData? data) => ShieldData = data;

    public Vector3 GetRelativePosition(NodeDepth depth) =>
        ILocationData.PlaceAt(depth, SystemPosition, GalaxyPosition, "[FLEET DEPLOYED DATA] Relative position for {0} not supported.");

    public IProgressData GetStat(StatType type)
    {
        if (QuickScanData == null)
            return ProgressData.Zero;
        if (type == StatType.CurrentShieldHP)
            return _currentShieldHP;
        if (type != StatType.CurrentHullHP)
            return DetailedScanData?.DefensePlatformFleetData?.GetStat(type) ?? ProgressData.Zero;
        RefreshHull();
        return _currentHullHP;
    }

    public IProgressData GetStat(StatType type, int level) => GetStat(type);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type);
    public StatType[] GetSupportedStats() => SupportedStats;

    public bool Equals(ILocationData? other) => other != null && (ReferenceEquals(this, other) || ID == other.ID);

    [MemberNotNull(nameof(Address))]
    void Move(NodeAddress address, Slot? point, long planetId)
    {
        (Address, Point, PlanetId) = (address, point, planetId);
        SystemPosition = point == null ? Vector3.Zero : new Vector3(point.X, 0, point.Y);
    }

    void RefreshHull()
    {
        if (DetailedScanData == null)
            return;
        _currentHullHP.CurrentValue = DetailedScanData.CurrentHp;
        _currentHullHP.MaxValue = DetailedScanData.MaxHp;
        _currentHullHP.Tick();
    }
}
