using System.Collections;

namespace Vantro.Orvex.Shop;

/// <summary>
/// Owns the section in which a crate opens. Its storyboard is loaded while the order is on its way; an offer without one has that of its shelf. Without any the
/// player sees the result at once.
/// </summary>
public class ShopCinematicDirector : ShopGenericDirector
{
    [Stored] CinematicComponent _cinematicComponent = new();

    bool _hasStoryboard;

    protected override int SemaphoreGameEvent => (int)GameEvents.SHOP_CINEMATIC_READY;

    protected override void OnStarted()
    {
        base.OnStarted();
        if (!_cinematicComponent.Initialize(this, OnCinematicFinished))
            Debug.LogErrorFormat("Impossible to inizialize cinematic director component on {0}", Name);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        ShopEvents.PurchaseStartedEvent += OnPurchaseStartedEventCallback;
    }

    protected override void OnDisabled()
    {
        ShopEvents.PurchaseStartedEvent -= OnPurchaseStartedEventCallback;
        base.OnDisabled();
    }

    protected override bool OnSectionExitCheckIfPreviousOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitCheckIfPreviousOkToLeave(status, storage, ref answer);
        return _cinematicComponent.OnSectionExitCheckIfPreviousOkToLeave(status, storage, ref answer);
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        var offer = _shopSectionContext?.TargetBundle;
        _cinematicComponent.SetStoryboard(offer?.Metadata?.AssetId, offer?.Category, _shopSectionContext);
        _hasStoryboard = _cinematicComponent.OnSectionEnterPrepareActivate(status, storage, ref answer);
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer) && (!_hasStoryboard || _cinematicComponent.OnSectionEnterCheckReadyToActivate(status, storage, ref answer));

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterActivate(status, storage, ref answer);
        if (_hasStoryboard && _cinematicComponent.IsReady)
            return _cinematicComponent.OnSectionEnterActivate(status, storage, ref answer);

        StartRoutine(SkipOnArrival());
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitSleep(status, storage, ref answer);
        return _cinematicComponent.OnSectionExitSleep(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitDrop(status, storage, ref answer);
        if (!_cinematicComponent.OnSectionExitDrop(status, storage, ref answer))
            return false;
        _cinematicComponent.ClearStoryboard();
        return true;
    }

    IEnumerator SkipOnArrival()
    {
        while (Sections.IsSectionChangeInProgress)
            yield return null;
        SceneManager.TrySkipToSummary();
    }

    void OnPurchaseStartedEventCallback(Bundle bundle)
    {
        // The player waits while one is loaded, and what flies to its place needs none.
        if (bundle.AnimationOnClaimType != AnimationOnClaimType.Flyout && SceneManager.HasCrates(bundle.Category)
            && !_cinematicComponent.PreloadStoryboard(bundle.Metadata?.AssetId, bundle.Category))
            Debug.LogErrorFormat((int)OrvexLogGroups.Shop, "Impossible to load cinemtic with ID {0}", bundle.Metadata?.AssetId);
    }

    void OnCinematicFinished(HashedGameEvent gameEvent, object? data) => SceneManager.TrySkipToSummary();
}
