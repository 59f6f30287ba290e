/*
 * Derives ship, crew and synergy values for a fleet from a few abstract members. Subclasses supply
 * ShipStats, FleetOfficers and the positions; hull, tier, level, officer seats and synergy are
 * worked out from these at each read, so they follow a change without a refresh. The officer stat
 * modifiers work differently: ReadCoreStatModifiers stores them in three fields and
 * GetCoreStatModifier only looks them up. After a change of ship the lookup keeps giving the
 * former hull's modifiers until ReadCoreStatModifiers runs again.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using CoreStatModifier = Vantro.OrvexServer.Models.HullSpec.Types.CoreStatModifier;

namespace Vantro.OrvexServer.Models;

/// <summary>What the player's own fleets and those on the map have in common: a place, a crew, stats, buffs and effects.</summary>
public abstract partial class BaseFleet : IFleet, IVisibleLocationData, ICourseTarget, IStatusCountersOwner
{
    /// <summary>
    /// Seats are positions in FleetOfficers, so the order of that list decides who is captain.
    /// Places from 3 on are below deck and play no part in synergy.
    /// </summary>
    public const int CAPTAIN_INDEX = 0;
    public const int FIRST_OFFICER_INDEX = 1;
    public const int SECOND_OFFICER_INDEX = 2;
    public const int FIRST_BELOW_DECK_OFFICER_INDEX = 3;

    protected const int LogGroup = (int)OrvexLogGroups.Ships;

    CoreStatModifier? _attackCoreStatModifier;
    CoreStatModifier? _defenseCoreStatModifier;
    CoreStatModifier? _healthCoreStatModifier;

    public abstract long ID { get; }
    public long Id => ID;
    public abstract UserProfile? User { get; }

    IShip? IFleet.Ship => ShipStats;
    /// <summary>
    /// The attribute lets the compiler treat Hull and ShipStats as not null once this is true,
    /// which is why the getters below read them unchecked. An override must keep that promise.
    /// </summary>
    [MemberNotNullWhen(true, nameof(Hull), nameof(ShipStats))]
    public virtual bool HasShip => ShipStats != null && Hull != null;
    public HullSpec? Hull => ShipStats?.Hull;
    public int Tier => HasShip ? ShipStats.Tier : 0;
    public int Level => HasShip ? ShipStats.Level : 0;
    /// <summary>
    /// Without a ship the id is -1, while tier and level fall back to 0.
    /// </summary>
    public long HullId => HasShip ? ShipStats.HullId : -1;
    public IList<long> ComponentIds => HasShip ? ShipStats.ComponentIds : [];
    public List<BaseShipTierSpec>? AllBaseShipTierSpecs => null;

    public abstract Vector3 GalaxyPosition { get; }
    public abstract Vector3 SystemPosition { get; }
    public abstract NodeAddress Address { get; }
    public abstract bool Static { get; }
    public abstract float MaxImpulseSpeed { get; }
    public abstract float MaxWarpSpeed { get; }
    public abstract CourseData? PlannedCourse { get; set; }
    public abstract CourseData? ActiveCourse { get; }
    public bool MinorData => false;

    public abstract List<Officer?>? FleetOfficers { get; set; }
    public Officer? Captain => SeatOf(CAPTAIN_INDEX);
    public Officer? FirstOfficer => SeatOf(FIRST_OFFICER_INDEX);
    public Officer? SecondOfficer => SeatOf(SECOND_OFFICER_INDEX);

    /// <summary>How well the first officer goes with the captain.</summary>
    public SynergyLevel LeftSynergyLevel => SynergyWithCaptain(FirstOfficer);

    /// <summary>How well the second officer does. It counts less when the first one already brings the same.</summary>
    public SynergyLevel RightSynergyLevel
    {
        // Say captain and both officers share a group, the captain is of class A and both officers
        // of class B. The second officer alone would be Major, but as the first officer has the
        // same class he drops to Minor. With a second officer of class C both stay Major.
        get
        {
            var synergy = SynergyWithCaptain(SecondOfficer);
            return synergy == SynergyLevel.Major && Captain is { } captain && FirstOfficer is { } first && SecondOfficer is { } second
                && AreOfOneGroup(captain, first) && AreOfOneClass(first, second)
                ? SynergyLevel.Minor
                : synergy;
        }
    }

    /// <summary>The ship that stands for the whole fleet; null for a fleet without one.</summary>
    protected abstract ShipStatData? ShipStats { get; }

    public Vector3 GetRelativePosition(NodeDepth depth) =>
        ILocationData.PlaceAt(depth, SystemPosition, GalaxyPosition, "Relative position for {0} not supported.", LogGroup);

    /// <summary>
    /// Identity rests on the ID alone, so two objects of different types that describe the same
    /// fleet are equal.
    /// </summary>
    public bool Equals(ILocationData? other) => ReferenceEquals(this, other) || other != null && other.ID == ID;

    /// <summary>
    /// Null means either that the hull has no modifier of this kind or that ReadCoreStatModifiers
    /// hasn't stored one yet; only an unhandled type is logged.
    /// </summary>
    public CoreStatModifier? GetCoreStatModifier(OfficerCoreStatType type)
    {
        switch (type)
        {
            case OfficerCoreStatType.Attack:
                return _attackCoreStatModifier;
            case OfficerCoreStatType.Defense:
                return _defenseCoreStatModifier;
            case OfficerCoreStatType.Health:
                return _healthCoreStatModifier;
            default:
                Debug.LogErrorFormat(LogGroup, "FleetPlayerData – GetBonus – Cannot find CoreStatModifier as the type of {0} is unhandled!", type);
                return null;
        }
    }

    /// <summary>What the hull makes of its officers. The last of a kind counts.</summary>
    protected void ReadCoreStatModifiers()
    {
        // Cleared before the ship check, so that a fleet that lost its ship, or got a hull with
        // fewer kinds, keeps nothing of the old one.
        _attackCoreStatModifier = _defenseCoreStatModifier = _healthCoreStatModifier = null;
        if (!HasShip)
            return;

        foreach (var modifier in Hull.CoreStatModifiers)
        {
            switch (modifier.Type)
            {
                case OfficerCoreStatType.Attack:
                    _attackCoreStatModifier = modifier;
                    break;
                case OfficerCoreStatType.Defense:
                    _defenseCoreStatModifier = modifier;
                    break;
                case OfficerCoreStatType.Health:
                    _healthCoreStatModifier = modifier;
                    break;
            }
        }
    }

    /// <summary>
    /// Two officers without a Spec compare as null to null and so count as one group; the same goes
    /// for the class below.
    /// </summary>
    static bool AreOfOneGroup(Officer one, Officer other) => one.Spec?.SynergyId == other.Spec?.SynergyId;
    static bool AreOfOneClass(Officer one, Officer other) => one.Spec?.OfficerClassType == other.Spec?.OfficerClassType;

    /// <summary>
    /// A missing list makes the comparison false, so no list and a short list both give an empty
    /// seat.
    /// </summary>
    Officer? SeatOf(int seat) => seat < FleetOfficers?.Count ? FleetOfficers[seat] : null;

    /// <summary>
    /// Another group than the captain's gives None whatever the class. Within the group a different
    /// class is worth more than the same one: Major against Minor.
    /// </summary>
    SynergyLevel SynergyWithCaptain(Officer? officer) =>
        Captain is not { } captain || officer == null || !AreOfOneGroup(captain, officer) ? SynergyLevel.None
        : AreOfOneClass(captain, officer) ? SynergyLevel.Minor
        : SynergyLevel.Major;
}
