using Vantro.Orvex.AwayTeams;

namespace Vantro.Orvex.Missions;

/// <summary>Leads to one of the lists of missions. All share one screen: whoever goes from one to another stays there.</summary>
public class MissionsSectionDirector : SectionDirectorLoadAndShow
{
    MissionContext? _missionContext;
    MissionsSectionMeta? _list;

    /// <summary>What a list keeps for the way back, as all of them share one screen.</summary>
    sealed record Visit(MissionsSectionMeta List, long Read);

    static AwayTeamsManager AwayTeams => AwayTeamsManager.Instance;

    /// <summary>Whoever opens it may say which list, and which mission in it.</summary>
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var manager = MissionManager.Instance;
        manager.LastMissionListSectionID = MySectionId;
        var last = storage.GetState(MySectionId) as Visit;
        if (last != null && Sections.Activation.isGoBackStep)
            last.List.SelectedId = last.Read;
        var meta = storage.LastTriggerArgs as MissionsSectionMeta ?? last?.List;
        if (meta == null && !manager.TryGetSectionMeta(manager.GetMissionListViewBySectionID(MySectionId), NodeAddress.InvalidAddress, out meta))
            return null;

        // Offers belong to a planet. Without one there are only the player's own missions.
        if (meta!.View == MissionListView.Available && ReferenceEquals(meta.NodeAddress, NodeAddress.InvalidAddress))
            manager.TryGetSectionMeta(MissionListView.Accepted, NodeAddress.InvalidAddress, out meta);
        _missionContext = manager.GetSectionContext(meta!);
        _missionContext.AssignmentListDataContext ??= AwayTeams.CreateAssignmentListDataContext();
        _missionContext.SelectedTabIndex = (int)(meta!.View switch
        {
            MissionListView.AwayTeams => MissionViewController.Tabs.AwayTeams,
            MissionListView.Daily => MissionViewController.Tabs.DailyGoals,
            MissionListView.Achievements => MissionViewController.Tabs.Achievements,
            _ => MissionViewController.Tabs.Missions
        });
        _list = meta;
        return _missionContext;
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isDone = base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (_missionContext is not { } context)
            return isDone;

        context.IsPreparingData = true;
        if (ShouldRequestAwayTeamsData(context))
            RequestAwayTeamsData(context.AssignmentListDataContext!);
        return isDone;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterActivate(status, storage, ref answer))
            return false;

        if (_missionContext != null)
            _missionContext.IsPreparingData = false;
        Hear(ref MissionEvents.MissionAcceptedEvent, OnMissionAccepted);
        return true;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isDone = base.OnSectionExitSleepOrDrop(status, storage, ref answer);
        if (_list != null)
            storage.SetState(MySectionId, new Visit(_list, _missionContext?.SelectedMission?.Id ?? MissionsSectionMeta.NoMission));
        if (_missionContext is { } context && status.NextSection != SectionID.AwayTeamAssignments && !MovingToSiblingSection(status))
        {
            context.AssignmentListDataContext?.Dispose();
            context.AssignmentListDataContext = null;
        }

        return isDone;
    }

    /// <summary>Once for each visit, and again after a failure.</summary>
    static bool ShouldRequestAwayTeamsData(MissionContext context) => context.AssignmentListDataContext is { IsAwayTeamsUnlocked: true } list
        && (!list.DataRequestedPreviously || context.CurrentListView == MissionListView.AwayTeams && list.FetchStatus == DataStatus.Error);

    static void RequestAwayTeamsData(AssignmentListDataContext list)
    {
        list.DataRequestedPreviously = true;
        list.SetFetchStatus(DataStatus.Loading);
        AwayTeams.RequestAssignmentsList(new CallbackContainer<ReactiveList<AwayAssignmentInstance>>(_ =>
        {
            (AwayTeams.IsShuttleBayJustBuilt, AwayTeams.IsNewSlotJustAdded) = (false, false);
            list.SetFetchStatus(DataStatus.Done);
        }, _ => list.SetFetchStatus(DataStatus.Error), CallbackErrorHandling.HandleError));
    }

    /// <summary>Leaves the page, as the first words of the mission wait outside.</summary>
    static void OnMissionAccepted(IMission mission) => SectionManager.GoBack();
}
