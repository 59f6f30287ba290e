using static Vantro.Orvex.HUD.HudFrameContext;

namespace Vantro.Orvex.HUD;

/// <summary>Frames the picture while the player is away from the home server, or races against the clock of a challenge.</summary>
public class HUDFrameLoadAndShow : HUDLoadAndShow<HudFrameContext>
{
    TimerDataContext? _watched;

    public bool IsHudFrameActive() => Context is { Frame: not State.None };

    protected override void InitializeContext()
    {
        Context = new HudFrameContext(State.None, null);
        StopListening();
        Hear(ref MissionEvents.MissionStartedEvent, OnMissionChanged);
        Hear(ref MissionEvents.MissionFailedEvent, OnMissionChanged);
        Hear(ref MissionEvents.MissionCompletedEvent, OnMissionChanged);
        Sections.OnEnterSection += OnEnterSection;
        UpdateFrame();
    }

    protected override void OnDestroyed()
    {
        StopListening();
        base.OnDestroyed();
    }

    public override void ClearInternalState()
    {
        StopListening();
        base.ClearInternalState();
    }

    void UpdateFrame()
    {
        var wasActive = IsHudFrameActive();
        var timer = ChallengeManager.Instance is { HasActiveChallengeLadderSlot: true, HasActiveChallengeTimer: true } challenge
            && !WaveDefenseManager.Instance.IsActiveSystemWaveDefense() ? challenge.ActiveChallengeTimer : null;
        if (!LocalPlayer.IsAtHome)
            Context.Set(State.ServerClashActive, null);
        else
            Context.Set(timer != null ? State.ChallengeActive : State.None, timer);

        Watch(timer);
        if (wasActive && !IsHudFrameActive())
            HUDEvents.TriggerHudFrameDeactivatedEvent();
        else if (!wasActive && IsHudFrameActive())
            HUDEvents.TriggerHudFrameActivatedEvent();
    }

    /// <summary>The frame goes with the last second.</summary>
    void Watch(TimerDataContext? timer)
    {
        if (ReferenceEquals(timer, _watched))
            return;
        _watched?.DirtyFlagsObservable.Unsubscribe(OnTimerChanged);
        _watched = timer;
        _watched?.DirtyFlagsObservable.Subscribe(OnTimerChanged, TimerReactiveFlags.STATE);
    }

    void OnTimerChanged(int flags) => UpdateFrame();

    void OnMissionChanged(IMission mission)
    {
        if (mission.Type == MissionType.Challenge)
            UpdateFrame();
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated
            && (SectionSceneChangeController.IsNavigationSection(status.CurrentSection) || SectionSceneChangeController.IsStarbaseSection(status.CurrentSection)))
            UpdateFrame();
        return CheckFeedback.Ignore;
    }

    void StopListening()
    {
        Sections.OnEnterSection -= OnEnterSection;
        Watch(null);
    }
}
