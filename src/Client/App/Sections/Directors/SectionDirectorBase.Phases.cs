/*
 * Turns the phases of a section change into calls of the director's overridable hooks and keeps
 * _myState and _sectionFrameContext in step with them. Leave first checks and then deactivates;
 * Enter prepares, waits for readiness, activates and finally starts preloads. The directors share
 * status.SectionsToPreload: the next section fills it in the first leave phase, and Deactivate and
 * the last enter phase read it to decide what stays or is loaded. A director taken by the main
 * frame ignores calls for the side frame and the other way round, while one with no frame listens
 * to both.
 */
namespace Vantro.Client.Sections;

/// <summary>What a director does in each phase of a change, as a main section or in a frame at the side.</summary>
public abstract partial class SectionDirectorBase
{
    public CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage) =>
        _sectionFrameContext == SectionFrameContext.Side ? CheckFeedback.Ignore : Leave(status, phase, storage, SectionFrameContext.Main);

    public CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage) =>
        _sectionFrameContext == SectionFrameContext.Side ? CheckFeedback.Ignore : Enter(status, phase, storage, SectionFrameContext.Main);

    public CheckFeedback OnLeaveFrameSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage) =>
        _sectionFrameContext == SectionFrameContext.Main ? CheckFeedback.Ignore : Leave(status, phase, storage, SectionFrameContext.Side);

    public CheckFeedback OnEnterFrameSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage) =>
        _sectionFrameContext == SectionFrameContext.Main ? CheckFeedback.Ignore : Enter(status, phase, storage, SectionFrameContext.Side);

    /// <summary>
    /// Phases without a matching case answer Ignore. The case for the next section stands first, so
    /// when a section is changed to itself only that one runs, not the check for the current
    /// section.
    /// </summary>
    CheckFeedback Leave(SectionStatus status, SectionLeavePhases phase, SectionStorage storage, SectionFrameContext frame)
    {
        var answer = CheckFeedback.Ignore;
        switch (phase)
        {
            case SectionLeavePhases._01_CheckingIfOkToLeave when status.NextSection == _mySectionId:
                // Must be done before the Deactivate phase, where the set keeps wanted sections
                // from being dropped.
                GetPossibleNextSections(status.SectionsToPreload);
                OnSectionExitCheckIfPreviousOkToLeave(status, storage, ref answer);
                if (ShouldShowLoadingScreen() && !IsCurrentSiblingSection(status))
                    ShowLoadingScreen(status, storage, TransitionMessagingType.Default);
                break;
            case SectionLeavePhases._01_CheckingIfOkToLeave when status.CurrentSection == _mySectionId:
                OnSectionExitCheckIfCurrentOkToLeave(status, storage, ref answer);
                break;
            case SectionLeavePhases._02_Deactivate:
                Deactivate(status, storage, frame, ref answer);
                break;
        }

        return answer;
    }

    void Deactivate(SectionStatus status, SectionStorage storage, SectionFrameContext frame, ref CheckFeedback answer)
    {
        // Reentry overrides the wish to keep a section in memory.
        var mayDrop = status.NextSection == SectionID.Reentry || !KeepSectionInMemory;
        var isWantedSoon = status.SectionsToPreload.Contains(_mySectionId) && AllowPreloading();
        var isNext = status.NextSection == _mySectionId;

        // A section that follows itself stays untouched if its visits share one screen. Otherwise
        // it is left like any other, but only put to sleep, since isNext rules out the drop below.
        if (status.CurrentSection == _mySectionId && !(isNext && HasOneScreen))
        {
            LeaveSection(status, storage, ref answer);
            if (MovingToSiblingSection(status))
            {
                // The sibling goes on using the same screen, so nothing is hidden or released
                // here. The director also keeps its frame and stays Idle until the group of
                // siblings is left.
                OnSectionExitIdle(status, storage, ref answer);
                _myState = State.Idle;
            }
            else
            {
                SleepOrDrop(status, storage, mayDrop && !isWantedSoon && !isNext, ref answer);
            }

            // Takes back what the last enter phase adds for a main section. Removing
            // GoBackBehaviour does no harm if there was no back button and it was never added.
            if (frame == SectionFrameContext.Main)
            {
                Sections.OnDefineGoBackTarget -= GoBackBehaviour;
                Sections.OnBackButtonPressed -= OnBackButtonPressed;
            }
        }
        else if (!isNext && !(MovingToSiblingSection(status) && IsCurrentSiblingSection(status)))
        {
            // An idle director isn't the current one, so it has to notice here that the siblings
            // are done. With A idle behind its sibling B, a change from B to C puts A to sleep or
            // drops it, while a change from B to another sibling of A skips this block.
            if (_myState == State.Idle)
            {
                LeaveSection(status, storage, ref answer);
                SleepOrDrop(status, storage, mayDrop && !isWantedSoon, ref answer);
            }
            else if (mayDrop && !isWantedSoon && _myState is State.PreLoaded or State.Sleeping)
            {
                // Sections that are in memory but not on screen go as soon as they are neither
                // kept nor wanted soon. The pattern covers both states, so the conditions before
                // it apply to Sleeping as well.
                SleepOrDrop(status, storage, drop: true, ref answer);
            }
        }

        if (isNext)
            OnPreviousSectionExitSleepOrDrop(status, storage, ref answer);
    }

    void LeaveSection(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _heard.Forget();
        OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    void SleepOrDrop(SectionStatus status, SectionStorage storage, bool drop, ref CheckFeedback answer)
    {
        if (drop)
            OnSectionExitDrop(status, storage, ref answer);
        else
            OnSectionExitSleep(status, storage, ref answer);

        // Without a frame the director can next be entered as a main section or at the side.
        _myState = drop ? State.NotLoaded : State.Sleeping;
        _sectionFrameContext = SectionFrameContext.None;
    }

    CheckFeedback Enter(SectionStatus status, SectionEnterPhases phase, SectionStorage storage, SectionFrameContext frame)
    {
        // The side frame's starting value lasts only where no hook answers, as in the first two
        // phases for a section that isn't next. The later phases set their own.
        var answer = frame == SectionFrameContext.Main ? CheckFeedback.Ignore : CheckFeedback.SectionDropped;
        switch (phase)
        {
            case SectionEnterPhases._01_PrepareSectionActivation when status.NextSection == _mySectionId:
                // A new entry may try to load again, even if the last one gave up.
                _sectionLoadFailed = false;
                OnSectionEnterPrepareActivate(status, storage, ref answer);
                break;
            case SectionEnterPhases._01_PrepareSectionActivation:
                // Getting sections ready ahead of time happens only on the way into a game
                // session, and only for directors that hold nothing yet.
                if (_myState == State.NotLoaded && CanPreInstantiate() && Utils.IsEnteringGameSessionStartSection(phase, status))
                    PreInstantiate();
                break;

            case SectionEnterPhases._02_CheckIfAllReadyForActivation when status.NextSection == _mySectionId:
                // A director that came with the section's scene hasn't said it yet.
                GetPossibleNextSections(status.SectionsToPreload);
                OnSectionEnterCheckReadyToActivate(status, storage, ref answer);
                // Comes after the readiness hook, which may itself have started the load whose
                // status is read here.
                FollowLoading(status, storage);
                break;
            case SectionEnterPhases._02_CheckIfAllReadyForActivation:
                // Holds the change back until the early loading is done, but only while
                // CanPreInstantiate still holds.
                if (CanPreInstantiate() && PreInstantiateInProgress())
                    answer = CheckFeedback.NotOk;
                break;

            case SectionEnterPhases._03_ActivateSection:
                answer = CheckFeedback.Ignore;
                // From this phase on the entered section is found as CurrentSection, no longer as
                // NextSection. If the hook returns false, the state and the frame stay as they
                // were.
                if (status.CurrentSection == _mySectionId && OnSectionEnterActivate(status, storage, ref answer))
                    BecomeActive(frame);
                break;

            case SectionEnterPhases._04_SectionActivated:
                answer = CheckFeedback.Ok;
                if (status.CurrentSection != _mySectionId)
                {
                    // Preloading waits until the new section is active, so that it doesn't compete
                    // with what that section needs.
                    if (_myState == State.NotLoaded && status.SectionsToPreload.Contains(_mySectionId) && AllowPreloading())
                        SafeSectionPreload(status, storage);
                }
                else if (frame == SectionFrameContext.Main)
                {
                    if (_hasBackButton)
                        Sections.OnDefineGoBackTarget += GoBackBehaviour;
                    Sections.OnBackButtonPressed += OnBackButtonPressed;
                }

                break;
        }

        return answer;
    }

    void FollowLoading(SectionStatus status, SectionStorage storage)
    {
        switch (GetLoadingStatus())
        {
            case LoadingStatus.Failed:
                HandleSectionLoadFailure(status, storage);
                break;
            // Takes the download error message off the loading screen once a retry has worked.
            case LoadingStatus.Success when _currentLoadRetryCount > 0 && Elements.IsLoadingScreenActive:
                Elements.LoadingManager.UpdateMessagingType(TransitionMessagingType.Default);
                break;
        }
    }

    void BecomeActive(SectionFrameContext frame)
    {
        // A section at the side leaves the HUD and the shortcuts as the main section set them.
        if (frame == SectionFrameContext.Main && _mySectionId != SectionID.Reentry)
        {
            if (_hudSettings != null)
                _hudSettings.SetState();
            ShortcutsManager.Instance.SetSettings(_shortcutsSettings);
        }

        _sectionFrameContext = frame;
        _myState = State.Active;
    }
}
