/*
 * Works out which list of missions to open and returns the manager's context for it. The choice
 * comes from the trigger arguments, then from the state stored for this section, then from the
 * manager. Entering marks that context as preparing data until activation succeeds. From then
 * until the exit, accepting a mission leads back to the last valid section.
 */
using Vantro.Client.Sections;
using Vantro.OrvexServer.Models;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Missions;

/// <summary>Leads to one of the lists of missions. All share one screen: whoever goes from one to another stays there.</summary>
public class MissionsSectionDirector : SectionDirectorLoadAndShow
{
    MissionContext? _missionContext;

    /// <summary>Who opens it may say which list, and which mission in it.</summary>
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var manager = MissionManager.Instance;
        manager.LastMissionListSectionID = MySectionId;
        // Arguments win over the stored state, so reopening without them returns to the list that
        // was saved at the end of this method.
        var meta = storage.LastTriggerArgs as MissionsSectionMeta ?? (storage.GetState(MySectionId) as MissionsSectionMeta);
        if (meta == null && !manager.TryGetSectionMeta(manager.GetMissionListViewBySectionID(MySectionId), NodeAddress.InvalidAddress, out meta))
            return null;

        // Offers belong to a planet. Without one there are only the player's own missions.
        if (meta!.View == MissionListView.Available && ReferenceEquals(meta.NodeAddress, NodeAddress.InvalidAddress))
            manager.TryGetSectionMeta(MissionListView.Accepted, NodeAddress.InvalidAddress, out meta);
        _missionContext = manager.GetSectionContext(meta!);
        // Views without a tab of their own, such as Accepted, Available and Archived, fall to the
        // Missions tab.
        _missionContext.SelectedTabIndex = (int)(meta!.View switch
        {
            MissionListView.AwayTeams => MissionViewController.Tabs.AwayTeams,
            MissionListView.Daily => MissionViewController.Tabs.DailyGoals,
            MissionListView.Achievements => MissionViewController.Tabs.Achievements,
            _ => MissionViewController.Tabs.Missions
        });
        // Saved after the fallback above, so an Available list without a planet is stored as the
        // Accepted one.
        storage.SetState(MySectionId, meta);
        return _missionContext;
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isDone = base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (_missionContext != null)
            _missionContext.IsPreparingData = true;
        return isDone;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // While the base answers false the flag stays set and no handler is added.
        if (!base.OnSectionEnterActivate(status, storage, ref answer))
            return false;

        if (_missionContext != null)
            _missionContext.IsPreparingData = false;
        MissionEvents.MissionAcceptedEvent += OnMissionAccepted;
        return true;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // Pairs with the subscription in the activation. Without it each further visit would add
        // the handler again, and one acceptance would go back several times.
        MissionEvents.MissionAcceptedEvent -= OnMissionAccepted;
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    /// <summary>Its first words are waiting outside.</summary>
    static void OnMissionAccepted(IMission mission) => Client.Core.Hub.SectionManager.TriggerGoBackToLastValidSection(false);
}
