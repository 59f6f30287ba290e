namespace Vantro.Orvex.Tournaments;

/// <summary>Owns what lies in one bucket of the events' store. Another tab leads back to all events.</summary>
public class TournamentStoreBucketContentDirector : TournamentSelectionDirector
{
    [Stored(Optional = true)] SectionID _normalListingSectionId = SectionID.Tournament_Group_Selection;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var argument = storage.LastTriggerArgs ?? storage.GetState(MySectionId);
        var context = PrepareContext(TournamentSelectionSectionViewControllerContext.NoGroup, TournamentViewTabs.Store, TournamentViewType.TournamentGroup, MySectionId);
        OpenBucket(context.ShopContext!, argument);
        return context;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _shopSectionContext?.DirtyFlagsObservable.Subscribe(LeaveWithTab, ShopSectionContext.Elements.SELECTED_TAB);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitCheckIfCurrentOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _shopSectionContext?.DirtyFlagsObservable.Unsubscribe(LeaveWithTab);
        LeaveBucket(storage);
        return base.OnSectionExitCheckIfCurrentOkToLeave(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) => Say(CheckFeedback.Ok, ref answer);

    void LeaveWithTab(int flags)
    {
        if (!MySectionId.IsCurrent || Sections.IsSectionChangeInProgress || _shopSectionContext is not { SelectedTabIndex: not (int)TournamentViewTabs.Store } context)
            return;

        context.DirtyFlagsObservable.Unsubscribe(LeaveWithTab);
        _normalListingSectionId.Enter(context.SelectedTabIndex);
    }
}
