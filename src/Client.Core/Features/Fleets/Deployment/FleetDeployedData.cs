/*
 * Holds what the client knows of one fleet on the map: the server's latest record, the ships built
 * from it, and state kept beside it, such as quick scans, map transforms and armada ties. Many
 * properties read straight from _deploymentFleet and follow it at once, while ships, carried cargo
 * and forbidden tech are stored copies or results. The constructor makes the ships before it reads
 * their damage, and then sets the course or place. The armada and highlight setters call
 * MarkUpdated only on a real change. A fake fleet has an empty record and no ships, so its
 * properties fall back on defaults.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A fleet on the map, whoever's it is. The object stays while newer records are merged into it; between them it moves on by
/// itself.
/// </summary>
public partial class FleetDeployedData : BaseFleet
{
    /// <summary>
    /// In seconds, as IsQuickScanDataTooOld compares it with TotalSeconds.
    /// </summary>
    public const float QuickScanValidityLength = 15;

    /// <summary>
    /// Matched by index with the record's FleetShipIds; null where the hull isn't known.
    /// </summary>
    readonly List<HullSpec?> _hulls;
    /// <summary>
    /// Leaves out ships whose hull or record is missing, so an index here needn't fit ShipLayout or
    /// Hulls.
    /// </summary>
    readonly DeployedShipData[] _ships;
    readonly UserProfile? _playerProfile;
    readonly DeployedFleetPVPBandHelper? _deployedFleetPvpBandHelper;
    IDeployedFleet _deploymentFleet;
    QuickScanFleetDataJSON? _latestQuickScanData;
    bool _localPlayerFleet;
    bool _needsHostileHighlight;
    /// <summary>
    /// Both clocks start when the object is made and start again with UpdateDataTime.
    /// </summary>
    double _lastUpdateTime = Clock.Time;
    int _lastFrameUpdate = Clock.Frame;

    /// <param name="hulls">One for each ship of the record.</param>
    public FleetDeployedData(GameWorldService gameWorldService, SpecService specService, ArmadaService armadaService, ResourcesService resourcesService,
        bool playerFleet, UserProfile? user, List<HullSpec?> hulls, IDeployedFleet deploymentFleet, UserProfile? playerProfile)
    {
        (User, _playerProfile, _localPlayerFleet, _deploymentFleet, _hulls) = (user, playerProfile, playerFleet, deploymentFleet, hulls);
        // A fleet first seen in battle keeps CarriedCargo null, so IsCarryingCargo is false
        // whatever its record lists.
        if (deploymentFleet.State != DeployedFleetState.Battling)
            CarriedCargo = deploymentFleet.AdditionalPlayerFleetData?.Cargo;

        // Reads the record and the hulls, so the fields above must be set by now.
        _ships = MakeShips(specService);
        // Goes over the ships that were just made.
        ReadDamage();
        ReadCoreStatModifiers();
        if (deploymentFleet.CurrentCourse is { } course)
            _activeCourseData = new CourseData(gameWorldService, resourcesService, course, this);
        else
            PlaceWithoutCourse(gameWorldService);

        // The helper is handed this fleet while it is still being built: the armada, status
        // effects and forbidden tech come after it.
        _deployedFleetPvpBandHelper = new DeployedFleetPVPBandHelper(playerProfile, this, specService.GetPVPBandingData());
        UpdateActiveArmada();
        UpdateAllStatusEffects();
        // Copied into a list of its own, so that changing ForbiddenTechList leaves the record
        // alone. It stays null when the record has none.
        if (deploymentFleet.ForbiddenTechList is { Count: > 0 } techs)
            ForbiddenTechList = [.. techs];
    }

    /// <summary>Stands in a list for a fleet that isn't known.</summary>
    FleetDeployedData(ArmadaAttack attack) => (IsFake, ActiveArmadaAttack, _ships, _hulls, _deploymentFleet) = (true, attack, [], [], new DeployedFleet());

    public HubEvent OnGameDataUpdated;
    public HubEvent OnMtaDataUpdated;
    public HubEvent OnQuickScanDataUpdated;

    public override long ID => _deploymentFleet?.FleetId ?? 0;
    public DeployedFleetType FleetType => _deploymentFleet.FleetType;

    /// <summary>The latest record.</summary>
    public IDeployedFleet DeployedFleet => _deploymentFleet;

    /// <summary>Null for an owner that nobody knows.</summary>
    public override UserProfile? User { get; }
    /// <summary>
    /// The known profile goes first, then the id in the record, and an empty string if neither has
    /// one.
    /// </summary>
    public string UserId => User?.UserId ?? _deploymentFleet?.Uid ?? "";
    public bool IsLocalPlayer => _localPlayerFleet;
    public PlayerAllianceInfo? AllianceProfile => User?.Alliance;
    /// <summary>
    /// A fake fleet has no helper and is never in the band.
    /// </summary>
    public bool IsFleetInAttackBand => _deployedFleetPvpBandHelper?.IsFleetInAttackBand == true;

    public IList<long> ShipLayout => _deploymentFleet.FleetShipIds;
    public List<HullSpec?> Hulls => _hulls;
    public DeployedShipData[] Ships => _ships;
    /// <summary>
    /// The first ship that could be made, which isn't always the first of ShipLayout; null if there
    /// is none. ShipStats rests on it too.
    /// </summary>
    public DeployedShipData? Ship => _ships.FirstOrDefault();
    public int Strength => (int)_deploymentFleet.GetAttribute(ClientModifierType.FleetStrength);
    public override long ForbiddenTechRating => (long)(_deploymentFleet?.GetAttribute(ClientModifierType.FleetForbiddenTechRating) ?? 0);
    public long RefId => _deploymentFleet?.RefId?.LocaId ?? -1;
    public DamageSources CauseOfDestruction => _deploymentFleet.CauseOfDestruction;
    public FactionsData? FactionData { get; set; }
    public FleetRemovalReason RemovalReason { get; set; }

    /// <summary>
    /// Also true for a fleet docked at a mining slot whose record doesn't say yet that it mines.
    /// UpdateActiveArmada needs to tell these two apart and therefore asks the record instead.
    /// </summary>
    public bool IsMining => _deploymentFleet is { } record && (record.IsMining || CurrentState == DeployedFleetState.Docked && record.MiningSlot != null);

    /// <summary>False for one that only stands at its mine, as its hold is full or nothing is left.</summary>
    public bool IsDigging => IsMining && _deploymentFleet.MiningSlot is { } mine && mine.AmountMined < mine.DockPointMetaData?.CollectableResourceAmount;

    /// <summary>Null while it fights.</summary>
    public Cargo? CarriedCargo { get; private set; }
    public bool IsCarryingCargo => CarriedCargo != null && !_deploymentFleet.IsEmpty;

    /// <summary>
    /// Ask only for fleets whose record carries the additional player data. Without it each read
    /// logs an error and gives 0.
    /// </summary>
    public long CargoMax
    {
        get
        {
            if (_deploymentFleet?.AdditionalPlayerFleetData is { } data)
                return data.CargoMax;
            Debug.LogErrorFormat(LogGroup, _deploymentFleet == null ? "Missing _deploymentFleet" : "Missing _deploymentFleet.AdditionalPlayerFleetData");
            return 0;
        }
    }

    /// <summary>Several armadas may attack one place at once.</summary>
    public bool IsMtaNode => _deploymentFleet?.IsMtaNode ?? false;
    public long MtaId => _deploymentFleet?.MtaId ?? -1;
    public int MtaNodeIdentifier { get; private set; }
    public int MtaSize { get; private set; }
    public bool IsArmadaAttackable => _deploymentFleet?.IsArmadaAttackable ?? false;

    /// <summary>The one that the fleet takes part in.</summary>
    public ArmadaAttack? ActiveArmadaAttack
    {
        get;
        set
        {
            // Setting the same attack again must not mark the fleet as updated.
            if (field == value)
                return;
            field = value;
            // Null ends the active attack but leaves the last one: after attack A and then null,
            // ActiveArmadaAttack is null and LastArmadaAttack is still A.
            LastArmadaAttack = value ?? LastArmadaAttack;
            MarkUpdated();
        }
    }

    /// <summary>The same, also once it is over.</summary>
    public ArmadaAttack? LastArmadaAttack { get; private set; }

    /// <summary>The station that it attacks, by what the map shows; 0 for none. Whoever has come only now has never heard of its armada.</summary>
    public long StationOnMap { get; set; }

    /// <summary>Whether the fleet only stands for those of an armada.</summary>
    public bool IsFake { get; }

    public List<ForbiddenTechData>? ForbiddenTechList { get; set; }

    public DateTime QuickScanTimestamp { get; private set; }
    /// <summary>
    /// True without a scan, and from exactly 15 seconds on: a scan aged 14.9 seconds still counts,
    /// one aged 15 doesn't.
    /// </summary>
    public bool IsQuickScanDataTooOld =>
        _latestQuickScanData == null || (DateTimeUtils.UtcNow - QuickScanTimestamp).TotalSeconds >= QuickScanValidityLength;

    public QuickScanFleetDataJSON? LatestQuickScanData
    {
        get => _latestQuickScanData;
        // The time is stamped with each assignment, even of null, so data must be set when it
        // arrives and not put back later.
        set => (_latestQuickScanData, QuickScanTimestamp) = (value, DateTimeUtils.UtcNow);
    }

    /// <summary>The map shows that it is hostile.</summary>
    public bool NeedsHostileHighlight
    {
        get => _needsHostileHighlight;
        set
        {
            if (_needsHostileHighlight == value)
                return;
            _needsHostileHighlight = value;
            MarkUpdated();
        }
    }

    /// <summary>The fleet's object on the map, while there is one.</summary>
    public Transform? ClientSidePositionTransform { get; set; }

    /// <inheritdoc cref="ClientSidePositionTransform"/>
    public Transform? ClientSideRotationTransform { get; set; }
    public bool SkipAnimation { get; set; }
    public bool PlayedScanFlash { get; set; }
    public bool IsPlanningRecallCourse { get; set; }

    /// <summary>
    /// Seconds by the game's clock since UpdateDataTime last ran, or since the object was made.
    /// </summary>
    public float TimeSinceLastUpdate => (float)(Clock.Time - _lastUpdateTime);
    public int FramesSinceLastUpdate => Clock.Frame - _lastFrameUpdate;

    protected override ShipStatData? ShipStats => Ship;

    public static FleetDeployedData CreateFakeDeployedFleet(ArmadaAttack attack) => new(attack);

    public void UpdateDataTime() => (_lastUpdateTime, _lastFrameUpdate) = (Clock.Time, Clock.Frame);

    public void UpdateMtaNodeIdentifier(int nodeIdentifier, int mtaSize)
    {
        (MtaNodeIdentifier, MtaSize) = (nodeIdentifier, mtaSize);
        // Raised after both values are set, so listeners read the new pair. It is raised even if
        // neither has changed.
        OnMtaDataUpdated.Raise();
    }

    /// <summary>A fleet that captures a mine has left its armada.</summary>
    public void UpdateActiveArmada()
    {
        // Docked with a slot but not mining yet is the moment of capture.
        if (CurrentState == DeployedFleetState.Docked && _deploymentFleet is { IsMining: false, MiningSlot: not null })
            ActiveArmadaAttack = null;
    }

    public bool TryGetCosmeticForSlot(Cosmetic.CosmeticSlot cosmeticSlot, out long appliedCosmeticId)
    {
        if (TryGetCosmetics(out var cosmetics) && cosmetics.TryGetValue((int)cosmeticSlot, out appliedCosmeticId))
            return true;
        // Covers both failures, no cosmetics at all and none for this slot, where TryGetValue
        // would leave 0.
        appliedCosmeticId = -1;
        return false;
    }

    /// <summary>
    /// True for an empty dictionary as well; only a missing one gives false.
    /// </summary>
    public bool TryGetCosmetics([NotNullWhen(true)] out IDictionary<int, long>? cosmetics) => (cosmetics = _deploymentFleet?.ShipCosmetics) != null;

    public bool HasForbiddenTechSlotted() => TryGetForbiddenTechSpecId(out _);

    public bool TryGetForbiddenTechSpecId(out long specId)
    {
        // Only the first tech counts. A null or empty list, or a null first entry, gives 0, which
        // stands for none.
        specId = ForbiddenTechList is [{ } tech, ..] ? tech.Id : 0;
        return specId != 0;
    }

    public ForbiddenTechSlotState GetForbiddenTechSlotState() => HasForbiddenTechSlotted() ? ForbiddenTechSlotState.Equipped : ForbiddenTechSlotState.Hidden;

    /// <summary>
    /// Without an object on the map this gives zero, which can't be told from a fleet that really
    /// stands at the origin.
    /// </summary>
    public Vector3 GetTransformPosition() => ClientSidePositionTransform == null ? Vector3.Zero : ClientSidePositionTransform.Position;

    /// <summary>
    /// Pairs ids and hulls by index and skips what is incomplete. With ids 10, 11, 12 and hulls A,
    /// null, C it makes ships 10 and 12, so ship 12 ends up at index 1.
    /// </summary>
    DeployedShipData[] MakeShips(SpecService specService)
    {
        var ids = _deploymentFleet.FleetShipIds;
        if (_hulls.Count < ids.Count)
            Debug.LogErrorFormat(LogGroup, "Fleet {0} has {1} ships, but only {2} hulls are known.", ID, ids.Count, _hulls.Count);

        var ships = new List<DeployedShipData>(ids.Count);
        // Stops at the shorter list, as too few hulls are only logged above and would otherwise be
        // read past their end.
        for (var i = 0; i < Math.Min(ids.Count, _hulls.Count); i++)
        {
            if (_hulls[i] is not { } hull || !_deploymentFleet.Ships.TryGetValue(ids[i], out var ship))
                continue;
            // A ship whose record lists no components gets the default ones of its hull.
            var components = ship.ComponentIds is { Count: > 0 } fitted ? fitted : hull.ComponentDefaults;
            ships.Add(new DeployedShipData(ids[i], hull, specService.GetComponentSpecs(components), ship));
        }

        return [.. ships];
    }
}
