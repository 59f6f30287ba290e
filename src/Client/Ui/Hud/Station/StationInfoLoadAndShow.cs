using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Orvex.HUD.StationInfoContext;

namespace Vantro.Orvex.HUD;

/// <summary>Finds out how the player's station is, whenever something has changed there.</summary>
public class StationInfoLoadAndShow : HUDLoadAndShow<StationInfoContext>
{
    /// <summary>Elsewhere only an attack is shown.</summary>
    [Stored] SectionID[] _sectionsToShowShield = [];

    /// <summary>What is on its way to the player's station.</summary>
    readonly List<Notification> _attacks = [];
    CachedService<StarbaseService> _starbases;

    protected override void InitializeContext()
    {
        Context = new StationInfoContext();
        Hear(ref JobEvents.UserJobsUpdatedEvent, Refresh);
        Hear(ref StarbaseEvents.StarbaseShieldActivatedEvent, OnShieldChanged);
        Hear(ref StarbaseEvents.StarbaseShieldChanged, OnShieldChanged);
        Hear(ref StarbaseEvents.StarbaseShieldDisabledEvent, Refresh);
        Hear(ref StarbaseEvents.StarbaseCeaseFireChangedEvent, Refresh);
        Hear(ref NotificationsEvents.NotificationsChangedEvent, OnNotificationsChanged);
        Hear(ref ArmadaEvents.AllianceDefendingArmadasUpdatedEvent, Refresh);
        Hear(ref StarbaseEvents.PlayerStarbaseUpdated, OnStarbaseUpdated);
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        OnNotificationsChanged(NotificationProducerType.IncomingFleet);
        Refresh();
    }

    protected override void OnCanvasControllerSpawned()
    {
        base.OnCanvasControllerSpawned();
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (Context == null)
            return;

        if (Context.ShieldState == ShieldStates.IncomingAttack)
            Tick(Context.IncomingAttackTimer);
        if (Context.CeaseFire)
            Tick(Context.CeaseFireTimer);
        if (_attacks.RemoveAll(IsOver) > 0 || Context.CeaseFire && Context.CeaseFireTimer.TimerState == TimerStates.Complete)
            Refresh();
    }

    public override void ClearInternalState()
    {
        _attacks.Clear();
        base.ClearInternalState();
    }

    public void Refresh()
    {
        if (Context == null)
            return;

        var section = Sections.CurrentSection;
        Context.Shield = _starbases.Service?.GetShield();
        Context.CeaseFire = _starbases.Service?.GetLocalUserStarbaseData()?.IsCeaseFireActive == true;
        if (Context.CeaseFire && StarbaseData.CurrentCeaseFire is { } ceaseFire)
            Context.CeaseFireTimer.SetNewData(ceaseFire.EndTime.ToDateTime(), TimerTypes.Date);
        Context.ShieldState = FindShieldState(section);
        Context.RepairState = section is not (SectionID.Starbase_Interior or SectionID.Starbase_Exterior) ? RepairStates.Off
            : Hub.JobsManager.GetJobs(JobType.StarbaseRepair, false) is [{ State: JobState.Active }, ..] ? RepairStates.On : RepairStates.Home;
        if (Controller != null)
            Controller.GetComponent<StationInfoViewController>()!.Refresh();
    }

    ShieldStates FindShieldState(SectionID section)
    {
        if (LocalPlayer.Profile is not { } player || player.Level < SpecManager.Instance.GetPvPBandingData().StationPVPUnlock)
            return ShieldStates.Unavailable;

        if (_starbases.Service?.GetLocalUserStarbase() is { State: StarbaseState.BATTLING })
            return ShieldStates.Fight;

        var isShielded = Context!.Shield is { IsShieldActive: true };
        if (!isShielded && NextAttack is { } next)
        {
            Context.IncomingAttackTimer.SetNewData(next, TimerTypes.Date);
            return ShieldStates.IncomingAttack;
        }

        return !_sectionsToShowShield.Contains(section) ? ShieldStates.Unavailable : isShielded ? ShieldStates.Active : ShieldStates.Inactive;
    }

    /// <summary>The time at which a fleet under way, or an armada that gathers, attacks.</summary>
    DateTime? NextAttack => _attacks.Select(static attack => attack.ExpiryTimestamp.ToDateTime())
        .Concat(ArmadaManager.Instance.GetAllianceDefendingArmadas()
            .Where(static armada => armada is { RelationType: ArmadaRelationType.HostileToLocalPlayer, IsAttacking: false, AttacksAt: not null })
            .Select(static armada => armada.AttacksAt.ToDateTime()))
        .Select(static time => (DateTime?)time).Min();

    static bool IsOver(Notification attack) => attack.ExpiryTimestamp.ToDateTime() <= DateTimeUtils.UtcNow;

    static void Tick(TimerDataContext timer)
    {
        timer.Tick(Clock.Delta);
        timer.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void OnShieldChanged(StarbaseShieldData shield) => Refresh();

    void OnStarbaseUpdated(OrvexServer.Models.Starbase starbase) => Refresh();

    /// <summary>The server names all attacks that are under way. One that was called off isn't among them, or is over.</summary>
    void OnNotificationsChanged(NotificationProducerType producer)
    {
        if (producer != NotificationProducerType.IncomingFleet)
            return;

        _attacks.Clear();
        _attacks.AddRange(NotificationManager.Instance.GetNotifications(producer)
            .Where(static attack => attack is { IncomingFleetParams.TargetType: NotificationIncomingAttackTargetType.Station, ExpiryTimestamp: not null } && !IsOver(attack)));
        Refresh();
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._03_ActivateSection)
            Refresh();
        return CheckFeedback.Ignore;
    }
}
