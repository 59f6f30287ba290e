/*
 * Holds the settings, state and default hooks of a section's director. Once started, it listens to
 * SectionManager's enter and leave events, whose phases call the virtual hooks; derived directors
 * override these to load, show and release something real. Each hook reports through its answer
 * parameter, mostly by way of Say. The context is made when the entry is prepared and released
 * when the section sleeps or is dropped. SectionDirectorMemoryManager, where each director
 * registers, has a say in what is kept, preloaded or instantiated early.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Sections;

/// <summary>
/// Owns one section: loads what it shows, shows it, and decides when the player leaves whether it sleeps in memory or goes.
/// </summary>
public abstract partial class SectionDirectorBase : Behaviour
{
    /// <summary>
    /// PreLoaded means that a preload was asked for, not that it is finished. Active is set only
    /// after the activation hook returned true.
    /// </summary>
    public enum State
    {
        NotLoaded, PreLoaded, Active, Sleeping,

        /// <summary>Left for a sibling that shows the same screen.</summary>
        Idle
    }

    /// <summary>
    /// PreInstantiate is required by CanPreInstantiate, and only Default lets SafeSectionExitDrop
    /// free the section.
    /// </summary>
    public enum MemorySetting
    {
        PreInstantiate, KeepAfterLoad, Default
    }

    public enum LoadingScreenSetting
    {
        Always, IfNotSleeping, Never
    }

    public enum SectionFrameContext
    {
        None, Main, Side
    }

    /// <summary>
    /// Retries after the first failure; the failure after the third one brings up the reset dialog.
    /// </summary>
    const int MAX_LOAD_RETRIES = 3;

    [Stored] SectionID _mySectionId;
    [Stored(Optional = true)] SectionID[] _nextSections = [];
    [Stored] bool _hasBackButton = true;
    [Stored(Optional = true)] SectionID[] _backLogicSkipSectionIds = [];
    [Stored] MemorySetting _highMemorySetting = MemorySetting.Default;
    [Stored] MemorySetting _lowMemorySetting = MemorySetting.Default;
    [Stored] LoadingScreenSetting _hdLoadingScreenSetting = LoadingScreenSetting.IfNotSleeping;
    [Stored] LoadingScreenSetting _mdLoadingScreenSetting = LoadingScreenSetting.Always;
    [Stored] LoadingScreenSetting _ldLoadingScreenSetting = LoadingScreenSetting.Always;
    [Stored(Optional = true)] HUDSettings? _hudSettings;
    [Stored] MessageBoxContext _errorMessageBoxContext;
    [Stored(Optional = true)] ShortcutsSettings? _shortcutsSettings;

    State _myState;
    /// <summary>
    /// Null outside a visit. InitializeLocalContext fills it anew for each entry, by default with
    /// the trigger arguments.
    /// </summary>
    protected object? _context;
    bool _sectionLoadFailed;
    int _currentLoadRetryCount;
    SectionFrameContext _sectionFrameContext;
    /// <summary>
    /// The skip list with this section's own id added, built on the first step back that needs it.
    /// </summary>
    SectionID[]? backlogicCache;
    /// <summary>
    /// Listeners that last for one visit; LeaveSection forgets them.
    /// </summary>
    HeardNews _heard;

    public State MyState => _myState;
    public SectionID MySectionId => _mySectionId;

    public MemorySetting SectionMemorySetting =>
        Quality.IsLowMemoryDevice ? _lowMemorySetting : _highMemorySetting;

    /// <summary>Sections that going back from here passes over.</summary>
    protected SectionID[] BackLogicSkipSectionIds
    {
        // Clears the cache as well, otherwise GoBackBehaviour would go on using the old list.
        set => (_backLogicSkipSectionIds, backlogicCache) = (value, null);
    }

    /// <summary>All visits share one screen. Any other is made anew for each visit, and only the way back finds it as it was left.</summary>
    protected virtual bool HasOneScreen => true;

    protected bool KeepSectionInMemory => Directors.KeepSectionInMemory(this);
    protected static SectionManager Sections => Hub.SectionManager;
    static QualityManager Quality => QualityManager.Instance;
    static UIElements Elements => Hub.UI;
    static SectionDirectorMemoryManager Directors => SectionDirectorMemoryManager.Instance;

    protected override void OnStarted()
    {
        _myState = State.NotLoaded;
        Sections.OnEnterSection += OnEnterSection;
        Sections.OnLeaveSection += OnLeaveSection;
        _errorMessageBoxContext.OnSelection = OnResetSelected;
        Directors.RegisterSectionDirectorBase(this);
    }

    protected override void OnDestroyed()
    {
        Directors.UnRegisterSectionDirectorBase(this);
    }

    /// <summary>Called when the section is entered, <c>Hear</c> lasts until it is left.</summary>
    protected sealed override void KeepHeard(IListeners joined, Delegate listener)
    {
        // What is joined while the component is being enabled goes to the base class instead, so
        // leaving the section doesn't end it.
        if (IsBeingEnabled)
            base.KeepHeard(joined, listener);
        else
            _heard.Keep(joined, listener);
    }

    public virtual void CheckIfNextSectionsWasCorrect(SectionStatus status)
    {
        // Only logs and doesn't stop the change. Steps back and core sections are exempt, since
        // they needn't be listed.
        if (!status.isGoBackStep && !_nextSections.Contains(status.NextSection) && !Utils.IsCoreSection(status.NextSection))
            Debug.LogErrorFormat((int)OrvexLogGroups.SectionManager,
                "SectionDirector: Section {0} was not added to the preload list of {1}", status.NextSection, status.CurrentSection);
    }

    public virtual LoadingStatus GetLoadingStatus() => LoadingStatus.Invalid;

    /// <summary>Shows that it is tried again; the last failure offers the player a new start instead.</summary>
    protected virtual void HandleSectionLoadFailure(SectionStatus status, SectionStorage storage)
    {
        // The count goes up before it is compared: failures 1, 2 and 3 show the download error,
        // and the fourth makes 4 > 3 and opens the dialog.
        if (++_currentLoadRetryCount > MAX_LOAD_RETRIES)
        {
            FireResetMessageBox();
            _sectionLoadFailed = true;
            // Gives a later entry its full number of retries again.
            _currentLoadRetryCount = 0;
        }
        else if (Elements.IsLoadingScreenActive)
        {
            Elements.LoadingManager.UpdateMessagingType(TransitionMessagingType.DownloadError);
        }
        else
        {
            ShowLoadingScreen(status, storage, TransitionMessagingType.DownloadError);
        }
    }

    /// <summary>Adds what the player may want after this section.</summary>
    protected virtual void GetPossibleNextSections(HashSet<SectionID> sections)
    {
        sections.UnionWith(_nextSections);
        if (!_hasBackButton)
            return;

        var manager = Sections;
        // Asked while this section is next, CurrentSection is the one the back button would return
        // to, so it is worth keeping. If going back passes over that one, the history is searched
        // for the last section not on the skip list.
        sections.Add(_backLogicSkipSectionIds.Contains(manager.CurrentSection)
            ? manager.History.FindToLastThatIsNot(_backLogicSkipSectionIds)
            : manager.CurrentSection);
    }

    protected virtual void Preload(SectionStatus status, SectionStorage storage)
    {
    }

    protected virtual object? InitializeLocalContext(SectionStorage storage) => storage.LastTriggerArgs;

    protected virtual void ReleaseLocalContext() => _context = null;

    /// <summary>
    /// Marks the section as Sleeping rather than PreLoaded, so IfNotSleeping shows no loading
    /// screen for it and SafeSectionPreload leaves it alone.
    /// </summary>
    protected virtual void PreInstantiate() => _myState = State.Sleeping;

    protected virtual bool PreInstantiateInProgress() => false;

    /// <summary>
    /// The phase code ignores what this hook returns and looks only at the answer.
    /// OnSectionEnterActivate is the one hook whose return value it reads.
    /// </summary>
    protected virtual bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(CheckFeedback.Ignore, ref answer);

    protected virtual bool OnSectionExitCheckIfCurrentOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(CheckFeedback.Ignore, ref answer);

    protected virtual bool OnSectionExitIdle(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(CheckFeedback.Ignore, ref answer);

    /// <summary>
    /// An override that still needs _context has to use it before calling this.
    /// </summary>
    protected virtual bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        ReleaseLocalContext();
        return Say(CheckFeedback.Ignore, ref answer);
    }

    protected virtual bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        ReleaseLocalContext();
        return Say(CheckFeedback.SectionDropped, ref answer);
    }

    /// <summary>Called before the section sleeps, idles or goes.</summary>
    protected virtual bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(CheckFeedback.Ignore, ref answer);

    /// <summary>This section comes next; the one before it has just been put to sleep or dropped.</summary>
    protected virtual bool OnPreviousSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(CheckFeedback.Ignore, ref answer);

    protected virtual void ShowLoadingScreen(SectionStatus status, SectionStorage storage, TransitionMessagingType messagingType) =>
        ShowLoadingScreen(status, TransitionType.DirectorNotInstantiated, messagingType);

    protected virtual bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // Set before the activation, so that it is there when the screen is shown.
        _context = InitializeLocalContext(storage);
        return Say(CheckFeedback.Ignore, ref answer);
    }

    protected virtual bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(CheckFeedback.Ignore, ref answer);

    /// <summary>Shows the section. False when it couldn't, so that it doesn't count as active.</summary>
    protected virtual bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        Say(CheckFeedback.Ignore, ref answer);

    /// <summary>Pops the history up to the section to go back to. Naming the current section means "ask somebody else".</summary>
    protected virtual SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history)
    {
        // Every main section with a back button has a handler here at its time, so one that isn't
        // current steps aside.
        if (status.CurrentSection != _mySectionId)
            return status.CurrentSection;
        if (_backLogicSkipSectionIds.Length == 0)
            return history.PopLast();

        // The own id is added because this section must not be its own target. With a skip list of
        // X and Y in section M, the list becomes X, Y, M, and a history ending in A, M, X leads
        // back to A.
        backlogicCache ??= [.. _backLogicSkipSectionIds, _mySectionId];
        return history.PopToLastThatIsNot(backlogicCache);
    }

    /// <summary>
    /// A plain director has no siblings, so this and the three checks below are false until a
    /// derived class overrides them.
    /// </summary>
    public virtual bool MovingToSiblingSection(SectionStatus status) => false;

    public virtual bool ComingFromSiblingSection(SectionStatus status) => false;

    public virtual bool CheckIfAnySiblingIsPreloaded(SectionStatus status) => false;

    public virtual bool IsCurrentSiblingSection(SectionStatus status) => false;

    /// <summary>Frees an inactive section at once, outside a change.</summary>
    public virtual void DropSection()
    {
        // The state isn't checked, so it is up to the caller to do this only for an inactive
        // section. The base only resets its own bookkeeping; a derived class has to remove its
        // screen.
        if (KeepSectionInMemory)
            return;

        ReleaseLocalContext();
        _sectionFrameContext = SectionFrameContext.None;
        _myState = State.NotLoaded;
    }

    public bool HasSectionLoadFailed() => _sectionLoadFailed;

    /// <summary>
    /// All three must agree: the first tutorial is over, the quality settings allow it, and so does
    /// the memory manager for this director.
    /// </summary>
    public bool AllowPreloading() =>
        TutorialManager.IsInitialTutorialExperienceCompleted() &&
        Quality.AllowPreload &&
        Directors.AllowPreloading(this);

    /// <summary>Only while the player is still being signed in, when there is time for it.</summary>
    protected bool CanPreInstantiate() =>
        !Hub.App.AccountSystem.Ready &&
        TutorialManager.IsInitialTutorialExperienceCompleted() &&
        SectionMemorySetting == MemorySetting.PreInstantiate &&
        Directors.AllowPreInstantiate(this) &&
        Quality.AllowPreInstantiate;

    protected bool ShouldShowLoadingScreen()
    {
        var setting = Quality.QualitySetting switch
        {
            QualityManagerSetting.MD => _mdLoadingScreenSetting,
            QualityManagerSetting.HD => _hdLoadingScreenSetting,
            _ => _ldLoadingScreenSetting
        };
        // With IfNotSleeping, NotLoaded and PreLoaded show the loading screen, while Sleeping,
        // Idle and Active don't. The pattern takes in both states, so the second one isn't a
        // condition of its own.
        return setting == LoadingScreenSetting.Always ||
               setting == LoadingScreenSetting.IfNotSleeping && _myState is State.NotLoaded or State.PreLoaded;
    }

    /// <returns>False when the press has led somewhere.</returns>
    public virtual bool OnBackButtonPressed()
    {
        // The base counts the press as not having led anywhere, hence true.
        ScreenManager.GiveUp();
        return true;
    }

    public CheckFeedback SafeSectionExitDrop(SectionStatus status, SectionStorage storage)
    {
        var answer = CheckFeedback.Ignore;
        // Leaves sections alone that are active, idle or not loaded, and those whose memory
        // setting isn't Default. The answer is then Ignore.
        if (SectionMemorySetting != MemorySetting.Default || _myState is not (State.PreLoaded or State.Sleeping))
            return answer;

        OnSectionExitDrop(status, storage, ref answer);
        _myState = State.NotLoaded;
        return answer;
    }

    public bool SafeSectionPreload(SectionStatus status, SectionStorage storage)
    {
        // Makes repeated calls harmless, since only the first one gets past NotLoaded.
        if (_myState != State.NotLoaded)
            return false;

        Preload(status, storage);
        _myState = State.PreLoaded;
        return true;
    }

    protected void FireResetMessageBox()
    {
        _errorMessageBoxContext.CustomButtonLeftKey = null;
        Hub.ErrorDialogMan.EnableDialogOverride(_errorMessageBoxContext);
        Hub.ErrorDialogMan.ShowOverride();
    }

    public static void OnResetSelected(MessageBox.ButtonResult selection)
    {
        // Only the right button restarts; any other result changes nothing.
        if (selection != MessageBox.ButtonResult.Right)
            return;

        // A reload is refused before the first section of the game; there it is the only way out.
        if (Utils.IsAppInitSection(Sections.CurrentSection))
            Sections.HarshReset(SectionID.PrepareForReentry);
        Hub.App.Reload();
    }

    protected static void ShowLoadingScreen(SectionStatus status, TransitionType type, TransitionMessagingType messagingType)
    {
        // Without a LoadingManager the change goes on with no loading screen.
        if (Elements.LoadingManager != null)
            Elements.LoadingManager.SetLoadingScreen(status, type, messagingType);
    }

    /// <summary>
    /// Returns true so that a hook can answer and return in one expression. The last call wins: a
    /// derived hook that calls its base and then says something else replaces the base's answer.
    /// </summary>
    protected static bool Say(CheckFeedback feedback, ref CheckFeedback answer)
    {
        answer = feedback;
        return true;
    }
}
