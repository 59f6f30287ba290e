/*
 * Adds client-side state to the armada message: profiles, resolved fleets, countdown, positions
 * and the side it is on. The JSON constructor only copies what was sent; ArmadaService then sets
 * profiles and positions and fills the fleet lists. Setting profiles recomputes RelationType,
 * which ArmadaDataContainer asks for again at every tick. GetStat and HasFleetAsEligible read
 * CurrentEligibleFleets, so they are only as fresh as the last time that list was filled.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>An armada with those who take part. <see cref="Services.ArmadaService"/> fills in what the server doesn't send.</summary>
public sealed partial class ArmadaAttack : IStatData, INewFlaggable, IReactiveObservable, IVisibleLocationData
{
    public static class DirtyFlagConsts
    {
        public const int ELIGIBLE_FLEETS = 2;
        /// <summary>
        /// Minus one has all bits set, so it overlaps ELIGIBLE_FLEETS and any other flag.
        /// </summary>
        public const int Everything = -1;
    }

    static readonly StatType[] SupportedStats = [StatType.TotalStrength];

    public bool SkipAnimation;

    /// <summary>
    /// Made on the first GetStat and overwritten by later ones, so a caller that keeps the result
    /// sees it change.
    /// </summary>
    ProgressData _strength;
    Vector3 _systemPosition;
    Vector3 _galaxyPosition;
    /// <summary>
    /// Kept from the last SetUserProfiles with an alliance target, because RefreshRelationType
    /// takes no arguments but has to compare it.
    /// </summary>
    long _localAllianceId;

    public ArmadaAttack(ArmadaAttackJSON other) : this()
    {
        Id = other.Id;
        OwnerId = other.OwnerId ?? "";
        CreatedAt = other.CreatedAt;
        AttacksAt = other.AttacksAt;
        Location = other.Location;
        Target = other.Target;
        NodeAddress = other.NodeAddress;
        State = other.State;
        FleetCapacity = other.FleetCapacity;
        ServerInstanceId = other.ServerInstanceId;
        MultiTargetArmadaAttackId = other.MultiTargetArmadaAttackId;
        // A null list or map adds nothing and leaves the collection as the chained constructor
        // made it.
        if (other.MemberFleetIds != null)
            MemberFleetIds.Add(other.MemberFleetIds);
        if (other.GuaranteedSlots != null)
            GuaranteedSlots.Add(other.GuaranteedSlots);
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public UserProfile? Owner { get; set; }
    public UserProfile? TargetUserProfile { get; set; }
    public AllianceProfile TargetAllianceProfile { get; set; }

    /// <summary>Counts down to the attack.</summary>
    public TimerDataContext TimerDataContext { get; set; }

    public ILocationData? TargetLocationData { get; set; }
    public List<FleetDeployedData> MemberFleets { get; set; } = [];

    /// <summary>The fleets that count for the attack as things stand.</summary>
    public List<FleetDeployedData> CurrentEligibleFleets { get; set; } = [];

    public int CurrentEligibleFleetsEstimatedCount { get; set; }
    public bool IsJoinedByLocalPlayer { get; set; }
    /// <summary>
    /// Stays Unknown until a refresh finds both an owner and a target.
    /// </summary>
    public ArmadaRelationType RelationType { get; private set; } = ArmadaRelationType.Unknown;

    public bool IsMtaCombat => MultiTargetArmadaAttackId > 0;
    public int MtaNodeIdentifier => -1;
    public int MtaSize => 3;
    /// <summary>
    /// The first match wins, so a solo target stays Solo whatever else is set. An alliance station
    /// with MultiTargetArmadaAttackId 7 gives Assault, not MultiTarget; without a target, 7 gives
    /// MultiTarget and 0 gives Regular.
    /// </summary>
    public ArmadaKind Kind => Target?.Category == FleetArmadaCategory.Solo ? ArmadaKind.Solo
        : Target?.Type == ArmadaTargetType.AllianceStation ? ArmadaKind.Assault
        : IsMtaCombat ? ArmadaKind.MultiTarget
        : ArmadaKind.Regular;

    public bool IsAttacking => State is ArmadaAttackState.PreBattle or ArmadaAttackState.Battling;

    public long ID => Id;
    public long NewFlagID => Id;
    public Vector3 GalaxyPosition => _galaxyPosition;
    public Vector3 SystemPosition => _systemPosition;
    public NodeAddress Address => NodeAddress;
    public bool Static => true;
    public bool MinorData => false;

    public void SetNavigationPositions(Vector3 galaxyPosition)
    {
        // The eligibility check in ArmadaService measures distances from the system position, so
        // this has to run before fleets are chosen. The location's Y becomes Z on the flat map:
        // (3, 5) turns into (3, 0, 5). Without a location the armada sits at the origin.
        _galaxyPosition = galaxyPosition;
        _systemPosition = Location is { } location ? new Vector3(location.X, 0, location.Y) : Vector3.Zero;
    }

    public void SetUserProfiles(UserProfile? owner, UserProfile? target)
    {
        (Owner, TargetUserProfile) = (owner, target);
        RefreshRelationType();
    }

    public void SetUserProfiles(UserProfile? owner, AllianceProfile target, long localAllianceId)
    {
        (Owner, TargetAllianceProfile, _localAllianceId) = (owner, target, localAllianceId);
        RefreshRelationType();
    }

    /// <summary>
    /// Without an owner or a target this logs an error and keeps the old relation.
    /// ArmadaDataContainer checks both before it calls, as it does so at every tick.
    /// </summary>
    public void RefreshRelationType()
    {
        if (Owner == null || Target == null)
        {
            Debug.LogErrorFormat(Owner == null
                ? "[ArmadaAttack] RefreshRelationType failed because owner user profile is null"
                : "[ArmadaAttack] RefreshRelationType failed because Target is null");
            return;
        }

        var (regular, solo) = GetRelationTypes(Owner);
        // The pair is equal only when Neutral, which therefore holds for any category. Otherwise a
        // category that is neither Regular nor Solo leaves the relation as it was.
        if (regular == solo || Target.Category == FleetArmadaCategory.Regular)
            RelationType = regular;
        else if (Target.Category == FleetArmadaCategory.Solo)
            RelationType = solo;
    }

    (ArmadaRelationType Regular, ArmadaRelationType Solo) GetRelationTypes(UserProfile owner)
    {
        // Ownership is asked before the target: an armada led by an alliance mate counts as the
        // alliance's, even when it is aimed at the local player.
        if (owner.IsLocalPlayer)
            return (ArmadaRelationType.OwnedByLocalPlayer, ArmadaRelationType.OwnedByLocalPlayerSolo);
        if (owner.HasAlliance && owner.Alliance is { OwnAlliance: true })
            return (ArmadaRelationType.OwnedByLocalPlayerAlliance, ArmadaRelationType.OwnedByLocalPlayerAllianceSolo);
        if (TargetUserProfile is { IsLocalPlayer: true })
            return (ArmadaRelationType.HostileToLocalPlayer, ArmadaRelationType.HostileToLocalPlayerSolo);
        if (TargetAllianceProfile is { } alliance && alliance.Id == _localAllianceId)
            return (ArmadaRelationType.HostileToLocalPlayerAlliance, ArmadaRelationType.HostileToLocalPlayerAllianceSolo);
        return (ArmadaRelationType.Neutral, ArmadaRelationType.Neutral);
    }

    public void RaiseEligibleFleetsDirtyFlag()
    {
        // The flag must be set before the trigger, so that observers find it when they are called.
        DirtyFlagsObservable.SetFlag(DirtyFlagConsts.ELIGIBLE_FLEETS);
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    public bool HasFleetAsEligible(long fleetId) => CurrentEligibleFleets.Exists(fleet => fleet.ID == fleetId);

    public bool TryGetJoinedFleetId(UserProfile? userProfile, ref long fleetId)
    {
        // With several fleets of the same user, the first in MemberFleets is taken. The ref
        // argument is written in either case: it becomes -1 when there is no profile or no match,
        // so an earlier value is lost.
        var joined = userProfile == null ? null : MemberFleets.Find(fleet => userProfile.Equals(fleet?.User));
        fleetId = joined?.ID ?? -1;
        return joined != null;
    }

    public bool IsLeader(UserProfile? userProfile) => Owner != null && Owner.Equals(userProfile);

    public IProgressData GetStat(StatType type) => GetStat(type, 0);
    public IProgressData GetStat(StatType type, int level, int tier) => GetStat(type, level);

    public IProgressData GetStat(StatType type, int level)
    {
        // Level and tier have no effect; only the type is checked.
        if (!SupportedStats.Contains(type))
        {
            Debug.LogErrorFormat("Armadas do not support stats of type {0}", type);
            return ProgressData.Zero;
        }

        _strength ??= new ProgressData();
        // Returns the shared zero and leaves _strength with its last sum, which is not valid while
        // no fleet is eligible.
        if (CurrentEligibleFleets.Count == 0)
            return ProgressData.Zero;

        double total = 0;
        // Current and maximum get the same sum, so the strength always reads as full: fleets of
        // 1200 and 800 give 2000 of 2000.
        foreach (var fleet in CurrentEligibleFleets)
            total += fleet.GetStat(StatType.TotalStrength).CurrentValue;
        (_strength.CurrentValue, _strength.MaxValue) = (total, total);
        return _strength;
    }

    public StatType[] GetSupportedStats() => SupportedStats;

    public bool Equals(ILocationData? other) => Equals(other as ArmadaAttack);

    /// <summary>A newer version of an armada replaces its members instead of adding to them.</summary>
    partial void OnMergeFrom(ArmadaAttack other)
    {
        // Merging with itself would clear the ids and then add the emptied list to itself.
        if (ReferenceEquals(other, this))
            return;
        // Only the ids are replaced. MemberFleets keeps the old fleets until ArmadaService
        // resolves the ids again, and ArmadaDataContainer clears GuaranteedSlots itself before it
        // merges.
        MemberFleetIds.Clear();
        MemberFleetIds.Add(other.MemberFleetIds);
    }
}
