using System;
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Client.Sections;

/// <summary>
/// Moves the client from one section to the next, one change at a time. Whoever takes part listens to the leave and enter
/// phases and answers each: it may refuse to leave, hold a phase until it is ready, or say that it dropped its section.
/// </summary>
public partial class SectionManager
{
    /// <summary>Only <see cref="NotOk"/> and <see cref="SectionDropped"/> make a difference.</summary>
    public enum CheckFeedback
    {
        Ignore, NotOk, Ok, SectionDropped
    }

    public enum SectionLeavePhases
    {
        _01_CheckingIfOkToLeave,
        _01_5_WaitUntilReadyToDeactivate,
        _02_Deactivate,
        _03_CheckIfDeactivationIsCompleted,
        _04_SectionWasDeactivated
    }

    public enum SectionEnterPhases
    {
        _01_PrepareSectionActivation,
        _02_CheckIfAllReadyForActivation,
        _03_ActivateSection,
        _04_SectionActivated
    }

    public delegate CheckFeedback LeaveSectionDelegateSignature(SectionStatus status, SectionLeavePhases phase, SectionStorage storage);
    public delegate CheckFeedback EnterSectionDelegateSignature(SectionStatus status, SectionEnterPhases phase, SectionStorage storage);
    public delegate void SectionChangeCompletedSignature(SectionStatus status);
    public delegate SectionID ReceiveNavTargetDelegateSignature(SectionStatus status, SectionNavHistory history);
    public delegate bool BackButtonPressedDelegateSignature();
    public delegate void SetReachableSignature(SectionID sectionId, bool isReachable, SectionStatus status, SectionStorage storage);

    const int LogGroup = (int)OrvexLogGroups.SectionManager;
    const float _delayBeforeSettingUnreachable = 7;

    readonly ICoroutine _coroutine;
    readonly WaitForSectionChange _waitForSectionChange;
    readonly SectionStatus _activationState = new();
    readonly SectionNavHistory _history = new();
    readonly SectionStorage _sectionStorage = new();
    readonly List<SectionID> _sectionsToUnload = new(4);

    public SectionManager(ICoroutine coroutine)
    {
        _coroutine = coroutine;
        _waitForSectionChange = new WaitForSectionChange(this);
    }

    public News<LeaveSectionDelegateSignature> OnLeaveSection;

    public News<EnterSectionDelegateSignature> OnEnterSection;

    public News<SectionChangeCompletedSignature> OnSectionChangeCompleted;

    /// <summary>Asked for the section that going back leads to; the current one and none count as no answer.</summary>
    public News<ReceiveNavTargetDelegateSignature> OnDefineGoBackTarget;

    public News<ReceiveNavTargetDelegateSignature> OnDefineGoNextTarget;

    /// <summary>Answering false takes the press.</summary>
    public News<BackButtonPressedDelegateSignature> OnBackButtonPressed;

    public News<SetReachableSignature> OnSetReachable;

    public HubEvent OnHarshReset;

    static SectionManager Shared => Hub.SectionManager;

    /// <summary>Asked in each phase of entering a section, like <see cref="OnEnterSection"/>.</summary>
    public static ref News<EnterSectionDelegateSignature> Entering => ref Shared.OnEnterSection;

    /// <summary>Asked in each phase of leaving a section, like <see cref="OnLeaveSection"/>.</summary>
    public static ref News<LeaveSectionDelegateSignature> Leaving => ref Shared.OnLeaveSection;

    /// <summary>Where the player is, or which section is still being left.</summary>
    public static SectionID Current => Shared.CurrentSection;
    public static bool IsChanging => Shared.IsSectionChangeInProgress;

    public SectionStatus Activation => _activationState;
    public SectionNavHistory History => _history;
    public SectionStorage Storage => _sectionStorage;
    public SectionID CurrentSection => _activationState.CurrentSection;
    public SectionID PreviousSection => _activationState.PreviousSection;
    static UIElements Elements => Hub.UI;
    static SectionDirectorMemoryManager Directors => SectionDirectorMemoryManager.Instance;
    static AnalyticsSystem Analytics => Hub.AnalyticsSystem;

    public CheckFeedback ClearAllCallbacks()
    {
        OnLeaveSection = default;
        OnEnterSection = default;
        OnDefineGoBackTarget = default;
        OnDefineGoNextTarget = default;
        OnBackButtonPressed = default;
        return CheckFeedback.Ok;
    }

    public void SetReachable(SectionID id)
    {
        _sectionsToUnload.Remove(id);
        OnSetReachable.RaiseBy(listener => listener(id, true, _activationState, _sectionStorage));
    }

    /// <summary>Tells the listeners after a while, unless the section becomes reachable again meanwhile.</summary>
    public void SetUnreachable(SectionID id)
    {
        if (!_sectionsToUnload.Contains(id))
            _coroutine.StartCoroutine(TellUnreachable());

        IEnumerator TellUnreachable()
        {
            _sectionsToUnload.Add(id);
            yield return _delayBeforeSettingUnreachable;
            if (_sectionsToUnload.Remove(id))
                OnSetReachable.RaiseBy(listener => listener(id, false, _activationState, _sectionStorage));
        }
    }

    void LogCallbackException(Exception exception, string phase)
    {
        HalvanePlatform.LeaveErrorReportingBreadcrumb($"{phase} to {_activationState.NextSection}");
        Debug.LogException(exception, LogGroup);
    }
}
