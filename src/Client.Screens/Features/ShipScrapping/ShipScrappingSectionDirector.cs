using System.Collections.Generic;

namespace Vantro.Orvex.ShipScrapping;

/// <summary>
/// Leads to the scrapyard and keeps its list up to date. Whoever comes for a resource, whose id is the argument, finds the first ship that yields it.
/// </summary>
public class ShipScrappingSectionDirector : SectionDirectorLoadAndShow
{
    /// <summary>What a ship yields, before the player agrees.</summary>
    [Stored] GenericLoadAndShowUI _rewardPreviewLoadAndShow;

    ShipScrappingListSectionContext? _sectionContext;
    JobFollower Job => field ??= new JobFollower(JobType.ShipScrap, OnJobChanged);

    /// <summary>Sorts the list once a frame, however often the player changed the order.</summary>
    protected override void OnUpdate()
    {
        if (_sectionContext is { } ships && ships.SortComparer != null)
            ships.SortComparer.TriggerUpdatedStateEvent();
    }

    public void ShowRewardsPreview(GenericRewardContext rewardContext) => _rewardPreviewLoadAndShow.LoadAndShowWithContext(rewardContext);

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        _sectionContext ??= new ShipScrappingListSectionContext(this);
        _sectionContext.InitSortComparer();
        _sectionContext.UpdateScrappingShips(FleetsManager.Instance.GetAllPlayerShips());
        if (!Sections.Activation.isGoBackStep && storage.LastTriggerArgs is long resource)
            _sectionContext.SetFocusShipIndexByScrappedResourceId(resource);
        return _sectionContext;
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isDone = base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        Hear(ref FleetEvents.ShipsRemovedEvent, OnShipsChanged);
        Hear(ref FleetEvents.ShipsAddedEvent, OnShipsChanged);
        Job.Start();
        return isDone;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Job.Stop();
        _rewardPreviewLoadAndShow.KillController();
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    void OnShipsChanged(List<Ship> ships) => _sectionContext!.UpdateScrappingShips(FleetsManager.Instance.GetAllPlayerShips());

    void OnJobChanged(IJob? job) => _sectionContext!.ScrappingJob = job;
}
