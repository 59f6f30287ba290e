/*
 * Plays a fleet's arrival, departure and explosion, and switches the ring around one that attacks
 * the player. TriggerAddAnimation, the last step of Begin, picks an entry; TriggerRemoveAnimation
 * picks an exit and puts the seconds it needs into _warpTime. Reading CanBeRemoved counts that
 * time down until the fleet may go. The checks for the ring and for death by hazard run whenever
 * the fleet's data is updated. Warps and ring share one animator, so each clears the triggers that
 * contradict it before it sets its own.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>How a fleet arrives, leaves and ends, and the ring around one that attacks the player.</summary>
public partial class NavigationFleetEntity
{
    static readonly int AnimatorIdleTriggerHash = NameHash.Of("IdleTrigger");
    static readonly int AnimatorInstantWarpStartTriggerHash = NameHash.Of("InstantWarpStartTrigger");
    static readonly int AnimatorWarpStartTriggerHash = NameHash.Of("WarpStartTrigger");
    static readonly int AnimatorInstantWarpEndTriggerHash = NameHash.Of("InstantWarpEndTrigger");
    static readonly int AnimatorWarpEndTriggerHash = NameHash.Of("WarpEndTrigger");
    /// <summary>
    /// Compared with the animator's current state in WarpOut, and not set as a trigger.
    /// </summary>
    static readonly int AnimatorWarpStartStateHash = NameHash.Of("WarpStart");
    /// <summary>
    /// This and the next go to SetTrigger and ResetTrigger, though their names speak of states.
    /// </summary>
    static readonly int AttackStartTriggerStateHash = NameHash.Of("AttackStartTrigger");
    static readonly int AttackEndTriggerStateHash = NameHash.Of("AttackEndTrigger");

    /// <summary>Seconds between the first burst of a giant and that in which it breaks up.</summary>
    const float GiantBurns = 0.85f;

    /// <summary>Seconds that a fleet stays while it warps out.</summary>
    [Stored] float _warpAnimationTime = 3;
    /// <summary>
    /// Replaces _warpAnimationTime when the player's own fleet leaves by instant warp: 1.5 seconds
    /// by default instead of 3.
    /// </summary>
    [Stored] float _instantWarpAnimationTime = 1.5f;
    [Stored] SystemViewSpawnType _instantWarpOutVFXType;
    [Stored] SystemViewSpawnType _instantWarpInVFXType;
    [Stored] ExplosionSpawner _explosionSpawner;
    [Stored] MarauderSpawner _marauderSpawner;

    /// <summary>
    /// Seconds left of the exit. At 0 or below nothing holds the fleet back.
    /// </summary>
    float _warpTime;
    /// <summary>
    /// Lets DidBindData notice that a fleet on its way out has got data again, and run Begin, which
    /// calls the exit off.
    /// </summary>
    bool _isLeaving;

    /// <summary>Whether the fleet is on its way out and stays where it is.</summary>
    public bool WarpCharging => _warpTime > 0;

    public bool CanBeRemoved
    {
        get
        {
            // Each read takes a frame's time off, so read it once a frame: two reads would halve
            // the wait. With 1.5 seconds left and frames of 0.05, it takes about 30 reads. With 0
            // left, the first read already gives true.
            _warpTime -= Clock.Delta;
            return _warpTime <= 0;
        }
    }

    public void TriggerRemoveAnimation()
    {
        // Set before the way out for skipped animations, so that these fleets too count as leaving
        // when they are bound again.
        _isLeaving = true;
        if (Data.SkipAnimation)
            return;

        // A branch that sets no time leaves this 0, and the fleet can go at the next read of
        // CanBeRemoved.
        _warpTime = 0;
        // The order matters: a beaten giant burns first, whatever the reason for its removal, and
        // a hazard comes before any warp.
        if (IsArmadaAttackable && _hasLostBattle)
            _warpTime = GiantBurns;
        else if (Data.RemovalReason == FleetRemovalReason.Hazard)
            SelfDestruct(Data.ID, Position, Rotation);
        else if (Data.IsLocalPlayer && Data.ActiveCourse is { IsInstantWarp: true })
        {
            SystemViewVFXSystem.Trigger(this, _instantWarpOutVFXType);
            WarpOut(AnimatorInstantWarpStartTriggerHash, _instantWarpAnimationTime);
        }
        else if (WarpsOut())
            WarpOut(AnimatorWarpStartTriggerHash, _warpAnimationTime);
        else if (Data.RemovalReason != FleetRemovalReason.Destroyed && !_hasLostBattle)
            ShowHostile(MarauderSpawner.State.Out);
    }

    public bool SelfDestruct(long fleetId, Vector3 position, Quaternion rotation)
    {
        _explosionSpawner.Initialize(fleetId);
        if (SpawnableConfig != null)
            _explosionSpawner.SetupConfig(fleetId, SpawnableConfig);
        return _explosionSpawner.ExplodeEntity(fleetId, position, rotation);
    }

    /// <summary>
    /// Holds for anybody's player fleet that left the system, or whose course has reached the
    /// galaxy. Death by hazard rules it out even then. Without a course, only the removal reason
    /// can make it true.
    /// </summary>
    bool WarpsOut() => Data.CauseOfDestruction != DamageSources.Hazard && Data.FleetType == DeployedFleetType.Player &&
        (Data.RemovalReason == FleetRemovalReason.ExitedActiveSystem || Data.ActiveCourse is { IsInGalaxyCourseSection: true });

    /// <param name="trigger">Of a warp or of a leap.</param>
    void WarpOut(int trigger, float time)
    {
        // The warp out is already playing, so neither its trigger nor its time is set again.
        if (_animator.GetCurrentState(0).NameHash == AnimatorWarpStartStateHash)
            return;

        _animator.Enabled = true;
        // An idle or entry trigger that is still pending would compete with the exit.
        _animator.ResetTrigger(AnimatorIdleTriggerHash);
        _animator.ResetTrigger(AnimatorWarpEndTriggerHash);
        _animator.ResetTrigger(AnimatorInstantWarpEndTriggerHash);
        _animator.SetTrigger(trigger);

        _warpTime = time;
    }

    /// <summary>Hostile ones have no course that would bring them; they come out of nowhere.</summary>
    void ShowHostile(MarauderSpawner.State state)
    {
        if (Data.FleetType == DeployedFleetType.Marauder)
            _marauderSpawner.Spawn(state, SceneObject.Layer);
    }

    void TriggerAddAnimation()
    {
        if (!Data.SkipAnimation)
            ShowHostile(MarauderSpawner.State.In);
        // Returns without a course, and also when this course has brought the fleet in before:
        // bound again on the same course, it doesn't warp in twice.
        if (Data.ActiveCourse is not { HasWarpedIn: false } course)
            return;

        if (Data.IsLocalPlayer && course.IsInstantWarp)
        {
            SystemViewVFXSystem.Trigger(this, _instantWarpInVFXType);
            WarpIn(AnimatorInstantWarpEndTriggerHash);
        }
        else if (Data.FleetType == DeployedFleetType.Player && course.ShouldWarpIn())
            WarpIn(AnimatorWarpEndTriggerHash);
        else
            return;

        // Reached only once an entry was set off. In other cases the course keeps false, and a
        // later Begin may still play it.
        course.HasWarpedIn = true;
    }

    /// <inheritdoc cref="WarpOut"/>
    void WarpIn(int trigger)
    {
        _animator.Enabled = true;
        _animator.ResetTrigger(AnimatorIdleTriggerHash);
        _animator.ResetTrigger(AnimatorWarpStartTriggerHash);
        _animator.ResetTrigger(AnimatorInstantWarpStartTriggerHash);
        _animator.SetTrigger(trigger);
    }

    void CheckForAttackingPlayerHighlight()
    {
        // The course may be read without a null check only because IsOnItsWay is asked first and
        // && stops when it says no.
        var isWanted = Enemies.IsOnItsWay(Data) && IsAttackerSeen(Data.ActiveCourse!.Course!);
        // Data updates come often, but only a change of the answer may reach the animator.
        if (isWanted == _attackingRingActive)
            return;

        _attackingRingActive = isWanted;
        _animator.Enabled = true;
        _animator.ResetTrigger(isWanted ? AttackEndTriggerStateHash : AttackStartTriggerStateHash);
        _animator.SetTrigger(isWanted ? AttackStartTriggerStateHash : AttackEndTriggerStateHash);
    }

    /// <summary>
    /// An attacker that isn't among the deployed fleets counts as seen. Only one that is cloaked
    /// and not detected gets no ring.
    /// </summary>
    static bool IsAttackerSeen(Course course) =>
        DeploymentManager.Instance.GetDeployedFleet(course.FleetId) is not { } attacker ||
        !attacker.HasActiveStatusEffect(StatusEffectType.Cloaked) || attacker.IsDetected;

    void CheckForDestructionOutOfCombat()
    {
        if (!ShouldSelfDestruct())
            return;

        SelfDestruct(Data.ID, Position, Rotation);
        _explosionSpawner.Release();
    }

    /// <summary>
    /// The cheap test of the view comes first: off screen, nothing explodes and the hazard isn't
    /// looked up.
    /// </summary>
    bool ShouldSelfDestruct() => _inViewRect && Data is { FleetType: DeployedFleetType.Player, IsDestroyed: true, CauseOfDestruction: DamageSources.Hazard } &&
        Fleets.IsFleetInHazardousSystem(Data.ID);
}
