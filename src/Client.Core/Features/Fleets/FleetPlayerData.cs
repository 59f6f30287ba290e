using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A drydock's fleet: its ship, its crew, and all that the server says of where it is and what it does. What can be ordered is
/// decided here.
/// </summary>
public partial class FleetPlayerData : BaseFleet, IActionData, IDescriptiveStatData, IBuffComparer
{
    public const int MAX_CREW_SIZE = 10;
    public const int MAX_CAPTAIN_ACTIVE_ABILITIES = 2;
    public const int MAX_BRIDGE_OFFICERS_ACTIVE_ABILITIES = 2;
    public const int MAX_BELOW_DECK_OFFICERS_ACTIVE_ABILITIES = 7;

    const int BridgeSize = 3;

    readonly List<Officer?> _fleetOfficers = NewCrew();
    readonly List<Officer?> _fleetOfficersWithLockedCrew = NewCrew();
    UserProfile? _user;
    Ship? _ship;
    List<long> _activatedAbilityIds = [];

    public FleetPlayerData(long id, int drydockId, int fleetIndex, UserProfile? user, ResourcesService resourcesService, WaveDefenseService waveDefenseService)
    {
        (ID, DrydockID, Index, _user) = (id, drydockId, fleetIndex, user);
        InitialiseActionData(resourcesService, waveDefenseService);
    }

    /// <summary>Makes the same fleet with another ship, to look at. Course, mine and cargo stay those of the real one.</summary>
    /// <param name="officers">By seat; null for those of the real one.</param>
    public FleetPlayerData(FleetPlayerData other, Ship ship, ResourcesService resourcesService, WaveDefenseService waveDefenseService, BuffService buffService, IList<Officer?>? officers = null)
        : this(other.ID, other.DrydockID, other.Index, other.User, resourcesService, waveDefenseService)
    {
        UpdateShip(ship);
        UpdateOfficers(officers ?? other.FleetOfficersWithLockedCrew);
        (_activeCourse, PlannedCourse, WarpTime) = (other.ActiveCourse, other.PlannedCourse, other.WarpTime);
        (LocationData, MiningData, Cargo, BattleData) = (other.LocationData, other.MiningData, other.Cargo, other.BattleData);
        (DeployedState, _job, ForbiddenTechRatingValue) = (other.DeployedState, other.Job, other.ForbiddenTechRating);
        AddTimerData(other.Timer);
        UpdateWaveDefenseState(other.IsInWaveDefense);
        UpdateCargoHold();
    }

    public HubEvent OnStateChangedEvent;
    public HubEvent OnShipsChangedEvent;
    public HubEvent OnNotificationAdded;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public override long ID { get; }
    public override UserProfile? User => _user;
    public int DrydockID { get; }
    public int Index { get; }

    /// <summary>The fleet's place in the list of the player's fleets.</summary>
    public int UiOrderIndex { get; set; }

    /// <summary>Made up for a preview.</summary>
    public bool IsSynthetic { get; init; }

    public Ship? Ship
    {
        get => _ship;
        set
        {
            _triggerChangeShipsEvent |= !ReferenceEquals(_ship, value);
            _ship = value;
        }
    }

    [MemberNotNullWhen(true, nameof(_ship), nameof(Ship))]
    public override bool HasShip => _ship != null && base.HasShip;

    public int MaxLevel => HasShip ? _ship.MaxLevel : 0;
    public IReadOnlyList<long> ActivatedAbilityIds => _activatedAbilityIds;

    public Domain Domain => Domain.Fleet;
    public int ModuleID => DrydockID;
    public long FactionID => Hull?.FactionId ?? -1;
    public long HullID => HullId;
    public HullType HullType => Hull?.Type ?? HullType.Any;
    public int Grade => Hull?.Grade ?? 0;
    public bool IsStarbaseModule => false;
    public long ResourceID => -1;
    public List<IBuffData?> AdditionalBuffs => NonGlobalBuffs;

    public override Vector3 GalaxyPosition => LocationData?.GalaxyPosition ?? Vector3.Zero;
    public override Vector3 SystemPosition => LocationData?.SystemPosition ?? Vector3.Zero;
    public override NodeAddress Address => LocationData?.Address ?? NodeAddress.InvalidAddress;
    public override bool Static => ActiveCourse == null;
    public override float MaxImpulseSpeed => FleetDeployedData.ImpulseModifier * (float)GetStat(StatType.ImpulseVelocity).CurrentValue;
    public override float MaxWarpSpeed => FleetDeployedData.WarpModifier * (float)GetStat(StatType.WarpSpeed).CurrentValue;

    /// <summary>Who sits in the seats that the ship's level has opened.</summary>
    [NotNull]
    public override List<Officer?>? FleetOfficers { get => _fleetOfficers; set => UpdateOfficers(value); }

    /// <summary>The crew, with those whose seat is still closed.</summary>
    public List<Officer?> FleetOfficersWithLockedCrew => _fleetOfficersWithLockedCrew;

    protected override ShipStatData? ShipStats => _ship;
    internal override float CurrentHullDamage => _ship?.HullDamage ?? 0;
    internal override float CurrentShieldDamage => _ship?.ShieldDamage ?? 0;
    internal override DateTime DamagedAt => _ship?.LastUpdateTime ?? default;

    public int GetGeneration() => Hull?.Generation ?? 0;

    /// <summary>The server may tell of the fleets before it tells whose they are.</summary>
    internal void UpdateUser(UserProfile? user) => _user = user;

    /// <param name="ship">Null empties the drydock.</param>
    public bool UpdateShip(Ship? ship)
    {
        if (ship == null ? _ship == null : ship.Hull == null || ship.ID == _ship?.ID)
            return false;

        _previousStats = null;
        // It may have joined another fleet already.
        if (_ship?.Fleet == this)
            _ship.Fleet = null;
        Ship = ship;
        // Who only looks at a real ship leaves it where it is.
        if (ship != null && (!IsSynthetic || ship.IsSynthetic))
            ship.Fleet = this;

        ReadCoreStatModifiers();
        UpdateOfficersCrewSize();
        UpdateActivatedAbilityIds(ship);
        return true;
    }

    public bool UpdateActivatedAbilityIds(Ship? ship)
    {
        if (ship?.Hull == null)
            return false;
        _activatedAbilityIds = [.. ship.Hull.ActivatedAbilitiesIds];
        return true;
    }

    /// <param name="officers">By seat; seats that it doesn't name become free.</param>
    public bool UpdateOfficers(IList<Officer?>? officers)
    {
        var (captain, changed) = (Captain, false);
        for (var seat = 0; seat < MAX_CREW_SIZE; seat++)
        {
            var officer = seat < officers?.Count ? officers[seat] : null;
            changed |= officer?.Id != _fleetOfficersWithLockedCrew[seat]?.Id;
            if (officer?.Id != _fleetOfficersWithLockedCrew[seat]?.Id)
                _fleetOfficersWithLockedCrew[seat] = officer;
        }

        if (!changed)
            return false;

        UpdateOfficersCrewSize();
        if (captain != Captain)
            captain?.CaptainsManeuver?.UpdateSynergy(SynergyBuffData.NoSynergies);
        UpdateSynergy();
        return true;
    }

    /// <summary>Counts how much the captain's friends on the bridge help with the manoeuvre.</summary>
    public void UpdateSynergy() => Captain?.CaptainsManeuver?.UpdateSynergy([LeftSynergyLevel, RightSynergyLevel]);

    /// <summary>Called when the ship's level has changed.</summary>
    public void UpdateOfficersCrewSize()
    {
        var open = GetNumberOfCrewSlotsUnlocked();
        for (var seat = 0; seat < MAX_CREW_SIZE; seat++)
            _fleetOfficers[seat] = seat < open ? _fleetOfficersWithLockedCrew[seat] : null;
    }

    public int GetNumberOfCrewSlotsUnlocked()
    {
        if (!HasShip)
            return 0;

        var open = BridgeSize;
        foreach (var slot in Hull.CrewSlots)
        {
            if (slot.UnlockLevel <= Level)
                open = Math.Max(open, BridgeSize + slot.Index);
        }

        return open;
    }

    public int GetNumberOfAssignedOfficers() => _fleetOfficers.FindAll(static officer => officer != null).Count;

    static List<Officer?> NewCrew() => [.. new Officer?[MAX_CREW_SIZE]];
}
