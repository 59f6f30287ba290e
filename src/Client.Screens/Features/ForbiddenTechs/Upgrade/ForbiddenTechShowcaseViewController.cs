/*
 * Runs the page on which a tech is improved. Binding, inventory updates and answers to tries all
 * ask for fresh chances and redraw; the chances object then reports through its dirty flags, which
 * redraws again. RequestUpgradeParameters raises _isAsking and OnChancesChanged lowers it, so
 * requests don't overlap. The widgets present the data and start the tries, while the results come
 * back here through the manager.
 */
namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>A tech from close by: what it does, what the next step adds, how likely that works, and how the last try went.</summary>
public class ForbiddenTechShowcaseViewController : ViewController<ForbiddenTechShowcaseContext>
{
    [Stored] ForbiddenTechUpgradePreviewWidget _forbiddenTechUpgradePreviewWidget;
    [Stored] ForbiddenTechUpgradeWidget _forbiddenTechUpgradeWidget;
    [Stored] BaseListContainer _forbiddenTechUpgradeRowListContainer;
    [Stored] ForbiddenTechUpgradeResultWidget _upgradeResultWidget;
    [Stored] ImageSelector _backgroundImage;
    [Stored] GenericHudResourcesWidget _resourcesWidget;

    /// <summary>The answer to a try also brings what it cost: the chances are asked for once.</summary>
    bool _isAsking;

    static ForbiddenTechManager Techs => ForbiddenTechManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        // Despite their names, both events can also bring failed tries; ShowResult looks at the
        // outcome.
        Techs.SubscribeToOnLevelUpSuccess(OnLevelUp);
        Techs.SubscribeToOnTierUpSuccess(OnTierUp);
        // Heard before the first request, so that its answer can't be missed.
        Hear(CanvasContext.ForbiddenTechUpgradeChancesData?.DirtyFlagsObservable, OnChancesChanged);
        // An earlier visit may have ended before its answer came. A flag left up would block the
        // request below.
        _isAsking = false;
        RequestUpgradeParameters();
        // Needed even after the request, which returns early for a tech the player doesn't own and
        // then triggers no redraw.
        RefreshContent();
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        // The manager is shared and outlives the page, so handlers left on it would still be
        // called after release.
        Techs.UnsubscribeToOnLevelUpSuccess(OnLevelUp);
        Techs.UnsubscribeToOnTierUpSuccess(OnTierUp);
        _forbiddenTechUpgradePreviewWidget.Drop();
        _forbiddenTechUpgradeWidget.Drop();
        _forbiddenTechUpgradeRowListContainer.ClearContents();
    }

    protected override void AboutToShow()
    {
        Hear(ref Techs.ForbiddenTechInventoryUpdatedEvent, OnInventoryUpdated);
        _resourcesWidget.Present(this, CanvasContext?.ResourceList);
    }

    protected override void AboutToHide() => _resourcesWidget.Drop();

    void OnInventoryUpdated()
    {
        RequestUpgradeParameters();
        RefreshContent();
    }

    /// <summary>
    /// The level is the one the answer brings, or 0 if it has no tech.
    /// </summary>
    void OnLevelUp(ForbiddenTechInstance answer) => ShowResult(answer, ForbiddenTechUpgradeResultWidget.UpgradeType.Level, answer.ForbiddenTech?.Level ?? 0);
    void OnTierUp(ForbiddenTechInstance answer) => ShowResult(answer, ForbiddenTechUpgradeResultWidget.UpgradeType.Tier, answer.ForbiddenTech?.Tier ?? 0);

    void ShowResult(ForbiddenTechInstance answer, ForbiddenTechUpgradeResultWidget.UpgradeType step, int reached)
    {
        // Whatever is not Success is shown as failure.
        if (answer.Outcome == ForbiddenTechOutcome.Success)
            _upgradeResultWidget.ShowSuccess(step, reached);
        else
            _upgradeResultWidget.ShowFailure();

        // A step taken changes what the next one needs, so the chances are asked for again.
        RequestUpgradeParameters();
        RefreshContent();
    }

    void RequestUpgradeParameters()
    {
        if (CanvasContext == null)
        {
            Debug.LogError("ForbiddenTechShowcaseViewController::RequestUpgradeParameters - Context is null.");
            return;
        }

        // Only the player's own can be improved.
        if (_isAsking || CanvasContext is not { ForbiddenTech.ForbiddenTech: { } tech, ForbiddenTechUpgradeChancesData: { } chances } || Techs.GetForbiddenTechById(tech.Id) is not { IsLocked: false })
            return;

        // The old chances go and Loading is set before the event is triggered, so listeners redraw
        // the waiting state and not the last numbers. The request comes last, so that its answer
        // can't be wiped by this clearing.
        chances.ClearChancesData();
        chances.FetchStatus = DataStatus.Loading;
        _isAsking = true;
        // ClearStatus redraws without ending the wait, since OnChancesChanged lowers _isAsking for
        // FetchStatus alone.
        chances.DirtyFlagsObservable.SetFlag(ForbiddenTechChances.DirtyFlagsConsts.ClearStatus);
        chances.DirtyFlagsObservable.TriggerReactiveEvent();
        Techs.RequestUpgradeParameters(CanvasContext.ForbiddenTech, chances);
    }

    void OnChancesChanged(int dirtyFlags)
    {
        // FetchStatus ends the wait and redraws, ClearStatus just redraws, and both together
        // redraw once. Other flags do nothing here.
        if ((dirtyFlags & ForbiddenTechChances.DirtyFlagsConsts.FetchStatus) != 0)
            _isAsking = false;
        if ((dirtyFlags & (ForbiddenTechChances.DirtyFlagsConsts.FetchStatus | ForbiddenTechChances.DirtyFlagsConsts.ClearStatus)) != 0)
            RefreshContent();
    }

    void RefreshContent()
    {
        if (CanvasContext is not { ForbiddenTech: { } item } context)
            return;

        // Both widgets get the same chances object, so the preview and the buttons speak of the
        // same step.
        _forbiddenTechUpgradePreviewWidget.Present(this, context.ForbiddenTechUpgradeChancesData);
        _forbiddenTechUpgradeWidget.Present(this, context.ForbiddenTechUpgradeChancesData);
        _forbiddenTechUpgradeRowListContainer.ClearAndGenerateContents(this, context.ForbiddenTechUpgradeRowContexts);
        _upgradeResultWidget.Present(this, item);
        _backgroundImage.SetIdentifierParams(item.IdRefs?.ArtId ?? 0);
    }
}
