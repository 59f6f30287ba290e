using System;
using System.Collections;
using LogLevel = Vantro.Log.LogLevel;

namespace Vantro.Client.Sections;

/// <summary>How a change runs: as a routine that listeners may hold.</summary>
public partial class SectionManager
{
    const float _recheckDelayInSec = 0.005f;

    /// <summary>Seconds after which the log names who holds a change.</summary>
    const double LongWait = 20;

    /// <summary>Seconds after which whoever waits for the next section sees a sign. The last one is gone by then.</summary>
    const double ShortWait = 0.5;

    /// <summary>Unscaled seconds after a change in which a second press of the same was meant for it, too.</summary>
    const float DoublePress = 0.4f;

    /// <summary>The change in progress. One that was cancelled isn't held here any more and so knows that it has to end.</summary>
    SectionChange? _change;

    /// <summary>What the player has asked for meanwhile, and by what.</summary>
    (Action Do, object? Control)? _press;

    /// <summary>What is being pressed, and what was pressed for the last change.</summary>
    object? _pressed, _control;

    /// <summary>A step of a change, perhaps of a cancelled one, is on the stack.</summary>
    bool _isStepping;

    float _lastSectionChangeTime;

    /// <summary>What the current section was opened with.</summary>
    object? _openedWith;

    public bool IsSectionChangeInProgress => _change != null;

    /// <summary>
    /// Asks for a change; false when one is in progress already. The listeners are asked for their leave within this call,
    /// so a change that nobody holds is over when it returns, and one that was refused too.
    /// </summary>
    public bool TriggerSectionChange(
        SectionID nextSectionID, object? args, bool forcedSectionChange = false, bool isGoBackStep = false, bool allowSameSection = false,
        object? first = null)
    {
        if (IsSectionChangeInProgress || !allowSameSection && nextSectionID == CurrentSection)
            return false;
        if (!forcedSectionChange && !SectionSceneChangeController.IsOpen(nextSectionID))
        {
            UIManager.Instance.ShowTransientBox("section_not_open", "hud");
            return false;
        }

        if (!forcedSectionChange && nextSectionID == SectionID.Shop_Refining_List && !StarbaseManager.Instance.HasRefinery)
        {
            UIManager.Instance.ShowTransientBox("refinery_missing", "shop");
            return false;
        }

        _change = new SectionChange(nextSectionID, args, first, forcedSectionChange, isGoBackStep);
        _control = _pressed;
        if (!_isStepping)
            Start(_change);
        return true;
    }

    /// <summary>A press of the player counts also while the last change is still ending: what it asks for follows then. Of several the last one.</summary>
    /// <param name="control">What was pressed. Pressed twice it leads on once.</param>
    public void WhenThere(Action press, object? control = null)
    {
        if (control != null && control == _control && (IsSectionChangeInProgress || Clock.UnscaledTime < _lastSectionChangeTime + DoublePress))
            return;

        if (!IsSectionChangeInProgress)
        {
            Press(press, control);
            return;
        }

        var isWaiting = _press != null;
        _press = (press, control);
        if (!isWaiting)
            _coroutine.StartCoroutine(FollowPress());
    }

    IEnumerator FollowPress()
    {
        while (IsSectionChangeInProgress || ScreenManager.IsBlocked)
            yield return null;
        if (_press is not var (press, control))
            yield break;

        _press = null;
        Press(press, control);
    }

    void Press(Action press, object? control)
    {
        _pressed = control;
        try
        {
            press();
        }
        finally
        {
            _pressed = null;
        }
    }

    public void CancelAllSectionChanges()
    {
        Cancel();
        _history.Clear();
    }

    /// <summary>Is in the section from now on, without asking anybody.</summary>
    public void HarshReset(SectionID sectionId)
    {
        Cancel();
        try
        {
            OnHarshReset.Raise();
        }
        catch (Exception exception)
        {
            LogCallbackException(exception, "OnHarshResetDelegate");
        }

        Cancel();
        _activationState.ResetTo(sectionId);
        _history.Clear();
    }

    void Cancel()
    {
        if (!_isStepping)
            _coroutine.StopCoroutine(_change?.Routine);
        _change?.Sign?.End();
        (_change, _press) = (null, null);
    }

    void Start(SectionChange change)
    {
        (_sectionStorage.LastTriggerArgs, _sectionStorage.First) = (change.Args, change.First);
        change.Routine = _coroutine.StartCoroutine(Run(change));
    }

    IEnumerator Run(SectionChange change)
    {
        var phases = Phases(change);
        while (Step(phases) && _change == change)
        {
            if (phases.Current == null)
                continue;

            if (change.Holder is { } holder && Clock.UnscaledTime - change.Began > LongWait)
            {
                PlatformLogger.Log(LogLevel.Warning, $"Section change to {change.Target} is still held by {holder.Target ?? holder.Method}");
                change.Began = double.PositiveInfinity;
            }

            Activity.Hasten();
            yield return phases.Current;
        }

        if (_change == change)
            End();
        else if (_change != null)
            Start(_change); // was asked for by a listener of the cancelled change
    }

    bool Step(IEnumerator phases)
    {
        _isStepping = true;
        try
        {
            return phases.MoveNext();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception, LogGroup);
            return false;
        }
        finally
        {
            _isStepping = false;
        }
    }

    /// <summary>
    /// Yields how long to wait, or null where a cancelled change ends. Once the next section is the current one the change
    /// is told to everybody, cancelled or not: a reload begins in the middle of that.
    /// </summary>
    IEnumerator Phases(SectionChange change)
    {
        var status = _activationState;
        Analytics.PostTutorialEvent(AnalyticsTarget.Halvane, "Section Change", (int)Clock.RealTime, false, "initial",
            $"Current Section: {status.CurrentSection}Next Section: {change.Target}");

        status.SectionsToPreload.Clear();
        status.SectionsDropped.Clear();
        status.isGoBackStep = change.IsGoBackStep;

        if (OnLeaveSection.Count > 0)
        {
            status.NextSection = change.Target;
            Directors.StartSectionChange();
            if (!MayLeave(change))
            {
                _change = null;
                // The director of the next section may have shown it already.
                if (Elements.IsLoadingScreenActive)
                    Elements.LoadingManager.Hide(status);
                yield break;
            }

            yield return null;
            Directors.PreDeactivate();

            Delegate[] leaving;
            while (!AllReady(leaving = OnLeaveSection.Present, SectionLeavePhases._01_5_WaitUntilReadyToDeactivate))
                yield return _recheckDelayInSec;

            yield return null;
            var dropped = Tell(leaving, SectionLeavePhases._02_Deactivate);

            while (!AllReady(leaving = OnLeaveSection.Present, SectionLeavePhases._03_CheckIfDeactivationIsCompleted))
                yield return _recheckDelayInSec;

            yield return null;
            AllReady(leaving, SectionLeavePhases._04_SectionWasDeactivated);

            yield return null;
            if (dropped && Elements.IsLoadingScreenActive)
                yield return Hub.ReclaimMemory();
        }

        if (OnEnterSection.Count == 0)
            yield break;

        status.NextSection = change.Target;
        Tell(OnEnterSection.Present, SectionEnterPhases._01_PrepareSectionActivation);

        Delegate[] entering;
        var began = Clock.UnscaledTime;
        while (!AllReady(entering = OnEnterSection.Present, SectionEnterPhases._02_CheckIfAllReadyForActivation))
        {
            if (change.Sign == null && Clock.UnscaledTime > began + ShortWait && !Elements.IsLoadingScreenActive)
                change.Sign = ScreenManager.Await(canGiveUp: false);
            yield return _recheckDelayInSec;
        }

        change.Sign?.End();
        yield return null;
        status.ActivateNext();
        if (!change.IsGoBackStep && status.PreviousSection != status.CurrentSection)
            _history.Add(status.PreviousSection, _sectionStorage.GetState(status.PreviousSection), _openedWith);
        _openedWith = change.Args;

        Tell(entering, SectionEnterPhases._03_ActivateSection);
        Tell(entering, SectionEnterPhases._04_SectionActivated);
    }

    void End()
    {
        Directors.EndSectionChange();
        _lastSectionChangeTime = (float)Clock.UnscaledTime;
        _change = null;
        OnSectionChangeCompleted.RaiseBy(listener => listener(_activationState));

        Bugsnag.Context = CurrentSection.ToString();
        if (CurrentSection == SectionID.Starbase_Interior)
            Analytics.PostSectionStarbaseInteriorEvent(AnalyticsTarget.Halvane);
        else if (CurrentSection == SectionID.Navigation_System)
            Analytics.PostSectionSystemViewEvent(AnalyticsTarget.Halvane);
    }

    bool MayLeave(SectionChange change)
    {
        const SectionLeavePhases phase = SectionLeavePhases._01_CheckingIfOkToLeave;
        var answer = CheckFeedback.Ignore;
        foreach (var listener in OnLeaveSection.Present)
        {
            try
            {
                answer = Ask(listener, phase);
            }
            catch (Exception exception)
            {
                LogCallbackException(exception, NameOf(phase));
            }

            if (answer != CheckFeedback.NotOk)
                continue;

            if (!change.IsForced)
            {
                Debug.LogErrorFormat("Section change to {0} was stopped by {1}", change.Target, listener.Target ?? listener.Method);
                return false;
            }

            Debug.LogError($"Section change {phase} returned NotOk but FORCED is true so trying to move on to: {change.Target}");
        }

        return true;
    }

    /// <summary>Tells everybody, also after one that failed. True when somebody dropped a section.</summary>
    bool Tell(Delegate[] listeners, Enum phase)
    {
        var dropped = false;
        foreach (var listener in listeners)
        {
            try
            {
                dropped |= Ask(listener, phase) == CheckFeedback.SectionDropped;
            }
            catch (Exception exception)
            {
                LogCallbackException(exception, NameOf(phase));
            }
        }

        return dropped;
    }

    /// <summary>Asks everybody up to one that fails, which doesn't hold the change.</summary>
    bool AllReady(Delegate[] listeners, Enum phase)
    {
        var ready = true;
        try
        {
            foreach (var listener in listeners)
            {
                if (Ask(listener, phase) != CheckFeedback.NotOk)
                    continue;

                ready = false;
                if (_change != null)
                    _change.Holder = listener;
            }
        }
        catch (Exception exception)
        {
            LogCallbackException(exception, NameOf(phase));
        }

        return ready;
    }

    CheckFeedback Ask(Delegate listener, Enum phase) => phase is SectionLeavePhases leavePhase
        ? ((LeaveSectionDelegateSignature)listener)(_activationState, leavePhase, _sectionStorage)
        : ((EnterSectionDelegateSignature)listener)(_activationState, (SectionEnterPhases)phase, _sectionStorage);

    static string NameOf(Enum phase) => $"{phase.GetType().Name}.{phase}";

    sealed class SectionChange(SectionID target, object? args, object? first, bool isForced, bool isGoBackStep)
    {
        public readonly SectionID Target = target;
        public readonly object? Args = args;
        public readonly object? First = first;
        public readonly bool IsForced = isForced;
        public readonly bool IsGoBackStep = isGoBackStep;
        public Routine? Routine;
        public double Began = Clock.UnscaledTime;

        /// <summary>Who wasn't ready when last asked.</summary>
        public Delegate? Holder;

        /// <summary>Stands over the empty screen.</summary>
        public ScreenManager.Waiting? Sign;
    }
}
