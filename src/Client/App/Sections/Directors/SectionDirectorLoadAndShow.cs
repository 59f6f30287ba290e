/*
 * Fills the director's hooks with the work of one GenericLoadAndShowUI: it is loaded on preload or
 * preparation, checked for readiness, given the context and shown, then hidden or marked for
 * destruction on leaving. Sections listed as siblings share that screen, so the steps that load,
 * hide or destroy it first ask whether a sibling is about to use it. Without a loader the hooks
 * still answer, and the section counts as ready at once.
 */
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Client.Sections;

/// <summary>The director of a section that is one screen, perhaps shared with sibling sections.</summary>
public class SectionDirectorLoadAndShow : SectionDirectorBase
{
    [Stored(Optional = true)] SectionID[] _sectionsSharingThisLoadShow = [];
    [Stored(Optional = true)] protected GenericLoadAndShowUI? _loadAndShow;

    /// <summary>The way by which the screen comes in.</summary>
    protected virtual int EntryPoint => 0;

    /// <summary>
    /// Each visit going forward gets a new screen, and the hidden one is kept for the way back.
    /// </summary>
    protected override bool HasOneScreen => false;

    [MemberNotNullWhen(true, nameof(_loadAndShow))]
    bool HasLoader => _loadAndShow != null;

    public override LoadingStatus GetLoadingStatus()
    {
        if (!HasLoader)
            return LoadingStatus.Invalid;
        if (_loadAndShow.HasFailedLoad)
            return LoadingStatus.Failed;
        if (_loadAndShow.IsLoaded)
            return LoadingStatus.Success;
        // Invalid here means that no load was ever started, or that one has stopped without a
        // result.
        return _loadAndShow.Resource.IsLoading ? LoadingStatus.Loading : LoadingStatus.Invalid;
    }

    protected override void HandleSectionLoadFailure(SectionStatus status, SectionStorage storage)
    {
        // After the reset dialog has come up, further failures are ignored until the next entry
        // clears the flag.
        if (HasSectionLoadFailed())
            return;

        base.HandleSectionLoadFailure(status, storage);
        // The base only counts and informs the player; the new attempt starts here.
        if (HasLoader)
            _loadAndShow.Load();
    }

    protected override void Preload(SectionStatus status, SectionStorage storage)
    {
        // Another section may be about to show the same screen.
        if (HasLoader && !_loadAndShow.InProgress && !MovingToSiblingSection(status))
            Load(_loadAndShow, ResourceLoadPriority.Preload);
    }

    protected override void ReleaseLocalContext()
    {
        base.ReleaseLocalContext();
        // The screen has to let go of the data too, or it would hold on to it while hidden.
        if (HasLoader)
            _loadAndShow.ReleaseDataContext();
    }

    protected override void PreInstantiate()
    {
        base.PreInstantiate();
        // Skips a screen that is loaded or on its way, so that nothing is started twice.
        if (HasLoader && !_loadAndShow.IsLoaded && !_loadAndShow.InProgress)
            _loadAndShow.PreInstantiate();
    }

    protected override bool PreInstantiateInProgress() => HasLoader && _loadAndShow.Resource.IsLoading;

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (HasLoader && !MovingToSiblingSection(status))
        {
            _loadAndShow.Hide();
            // After a step back nobody returns to this visit, so its screen may go. After a step
            // forward it stays hidden, ready for the way back.
            SetDestroyOnHidden(status.isGoBackStep && !HasOneScreen);
        }

        base.OnSectionExitSleep(status, storage, ref answer);
        return Say(CheckFeedback.Ignore, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!MovingToSiblingSection(status))
        {
            // A sibling wanted soon needs the same screen, so it is only hidden instead of being
            // marked for destruction.
            if (CheckIfAnySiblingIsPreloaded(status))
            {
                OnSectionExitSleep(status, storage, ref answer);
            }
            else if (HasLoader)
            {
                status.SectionsDropped.Add(MySectionId);
                SetDestroyOnHidden(true);
                _loadAndShow.ClearInternalState();
            }
        }

        // Releases the context and answers SectionDropped, also when the screen itself was only
        // put to sleep.
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    protected override void ShowLoadingScreen(SectionStatus status, SectionStorage storage, TransitionMessagingType messagingType)
    {
        var isLoaded = HasLoader && _loadAndShow.IsLoaded;
        ShowLoadingScreen(status, isLoaded ? TransitionType.DirectorNotInstantiated : TransitionType.DirectorNotDownloaded, messagingType);
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (!HasLoader)
            return Say(CheckFeedback.Ignore, ref answer);

        // Gets rid of the screen of an earlier visit. It is kept on a step back, which wants it as
        // it was left, and when it is visible or a sibling is using it right now.
        if (!HasOneScreen && !status.isGoBackStep && !_loadAndShow.IsShownOrShowing && !IsCurrentSiblingSection(status))
            _loadAndShow.KillController();
        // Also called if a preload is under way, which raises its priority to Required.
        Load(_loadAndShow, ResourceLoadPriority.Required);
        return Say(CheckFeedback.Ignore, ref answer);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!HasLoader)
            return Say(CheckFeedback.Ignore, ref answer);

        // A director that came with the section's scene has missed the first phase.
        if (_loadAndShow is { IsLoaded: false, InProgress: false, HasFailedLoad: false })
            OnSectionEnterPrepareActivate(status, storage, ref answer);

        // A failed load answers NotOk as well. FollowLoading sees the failure right after this and
        // starts the next attempt.
        answer = _loadAndShow.IsLoaded ? CheckFeedback.Ok : CheckFeedback.NotOk;
        return _loadAndShow.IsLoaded;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        if (HasLoader)
        {
            // The context comes first, so that the screen has its data when it is shown.
            _loadAndShow.SetContext(_context);
            _loadAndShow.LoadAndShow(EntryPoint);
        }

        return Say(CheckFeedback.Ignore, ref answer);
    }

    public override bool MovingToSiblingSection(SectionStatus status) => IsSibling(status.NextSection);

    public override bool ComingFromSiblingSection(SectionStatus status) => IsSibling(status.PreviousSection);

    public override bool IsCurrentSiblingSection(SectionStatus status) => IsSibling(status.CurrentSection);

    /// <summary>
    /// Siblings in the preload set count only if preloading is allowed, because otherwise they
    /// wouldn't be loaded.
    /// </summary>
    public override bool CheckIfAnySiblingIsPreloaded(SectionStatus status) =>
        AllowPreloading() && _sectionsSharingThisLoadShow.Any(status.SectionsToPreload.Contains);

    public override void DropSection()
    {
        base.DropSection();
        // A controller that is active and enabled is left alone, since it may be showing a sibling
        // section.
        if (HasLoader && _loadAndShow.Controller != null && !_loadAndShow.Controller.IsActiveAndEnabled)
            ScreenManager.Instance.ForceDismiss(_loadAndShow.Controller);
    }

    bool IsSibling(SectionID section) => _sectionsSharingThisLoadShow.Contains(section);

    void Load(GenericLoadAndShowUI loader, ResourceLoadPriority priority)
    {
        // Set before Load, so that the request starts with the right priority.
        loader.Resource.PriorityOverride = priority;
        loader.Load();
    }

    void SetDestroyOnHidden(bool destroy)
    {
        // Before the screen has been created there is no controller to mark, and nothing happens.
        if (HasLoader && _loadAndShow.Controller != null)
            _loadAndShow.Controller.ShouldDestroyOnHide = destroy;
    }
}
