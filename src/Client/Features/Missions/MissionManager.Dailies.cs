using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Priority = Vantro.Orvex.Missions.MissionNotificationPriority;

namespace Vantro.Orvex.Missions;

/// <summary>The goals of the day are events. A new day is announced once, what waits to be claimed has a badge, and the open list follows.</summary>
public partial class MissionManager
{
    const string LastDailyMilestoneTimestampKey = "MM_daily_milestone_time";
    const string LastDailyMilestoneTimestampDefault = "0";

    readonly List<long> _notificationDailiesIds = [];

    /// <param name="tournamentList">Others may have begun in the same moment.</param>
    /// <param name="requireRewards">Only if there is something to claim.</param>
    /// <param name="evaluateTimestamp">Only if this day wasn't announced yet.</param>
    public void HandleTournamentRoundNotification(IList<ITournament> tournamentList, bool requireRewards, bool evaluateTimestamp)
    {
        var dailies = tournamentList.Where(IsDaily).ToList();
        if (dailies.FindLast(static daily => daily.IsDailyMilestone) is not { RoundSchedule: { } schedule } round || round is not IMission milestone
            || requireRewards && !dailies.Exists(static daily => daily.IsRewardClaimable))
            return;

        var (start, prefs) = (DateTimeUtils.ToUnix(schedule.StartTime), Prefs);
        if (evaluateTimestamp && long.TryParse(prefs.GetString(LastDailyMilestoneTimestampKey, LastDailyMilestoneTimestampDefault, true), CultureInfo.InvariantCulture, out var announced))
        {
            if (announced >= start)
                return;
            ClearDailiesNotifications();
        }

        // Whoever has only just begun is led by the first mission.
        if (_notificationPreferences.ShowAnnouncementsForDailies && LocalPlayer.Profile is not { Level: <= 1 })
            HandleNewNotification(Priority.Announcement, milestone, null);
        prefs.SetString(LastDailyMilestoneTimestampKey, start.ToString(CultureInfo.InvariantCulture), true);
    }

    /// <summary>The day is announced again.</summary>
    public void ClearLastMilestoneTimestamp() => Prefs.SetString(LastDailyMilestoneTimestampKey, LastDailyMilestoneTimestampDefault, true);

    public void UpdateDailiesPipManager()
    {
        if (Service != null)
            PipType.Dailies.SetCount(_notificationDailiesIds.Count);
    }

    public void AddDailiesNotification(long missionId)
    {
        if (missionId == NoMission || _notificationDailiesIds.Contains(missionId))
            return;
        _notificationDailiesIds.Add(missionId);
        UpdateDailiesPipManager();
    }

    public void RemoveDailiesNotification(long missionId)
    {
        if (missionId != NoMission && _notificationDailiesIds.Remove(missionId))
            UpdateDailiesPipManager();
    }

    public void ClearDailiesNotifications()
    {
        _notificationDailiesIds.ForEach(RemoveMissionNotification);
        _notificationDailiesIds.Clear();
        UpdateDailiesPipManager();
    }

    public void LogDailiesIds() => Debug.LogErrorFormat("Dailies Ids: [{0}]", string.Join(',', _notificationDailiesIds));

    public void UpdateDailyMilestone() =>
        _sharedSectionContext?.UpdateDailyMilestones(Tournaments.TryGetDailies(EventCategories.Dailymilestone, out var milestones, excludeClosed: false) ? milestones : []);

    static bool IsDaily(ITournament tournament) => tournament.Category == EventCategories.Dailygoals || tournament.IsDailyMilestone;

    void RegisterDailies()
    {
        TournamentStaticEvents.OnRoundStartedEvent += OnTournamentRoundStarted;
        TournamentStaticEvents.OnRoundAboutToExpireEvent += OnTournamentRoundAboutToExpire;
        TournamentStaticEvents.OnTournamentAvailableEvent += OnTournamentAvailable;
        TournamentStaticEvents.OnTournamentStateChangedEvent += OnTournamentStateChange;
        TournamentStaticEvents.OnScoreChangedEvent += OnTournamentScoreChange;
        TournamentStaticEvents.OnDiscardedTournamentsEvent += OnTournamentDiscarded;
        TournamentStaticEvents.OnClaimedTournamentRewardEvent += OnTournamentRewardCollected;
    }

    void OnTournamentRoundStarted(EventCategoriesMask categories, IList<ITournament> tournaments)
    {
        if (!categories.Contains(EventCategories.Dailymilestone))
            return;

        UpdateSharedContext();
        RemoveAllNotificationsOfPriorityAndMissionType(Priority.ObjectiveProgress | Priority.MissionComplete, MissionType.DailyGoal, true);
        RemoveAllNotificationsOfPriorityAndMissionType(Priority.Announcement | Priority.ObjectiveProgress | Priority.MissionComplete, MissionType.DailyMilestone, true);
        HandleTournamentRoundNotification(tournaments, requireRewards: false, evaluateTimestamp: true);
    }

    void OnTournamentRoundAboutToExpire(EventCategoriesMask categories, IList<ITournament> tournaments)
    {
        if (categories.Contains(EventCategories.Dailymilestone))
            HandleTournamentRoundNotification(tournaments, requireRewards: true, evaluateTimestamp: false);
    }

    void OnTournamentAvailable(EventCategoriesMask categories, IList<ITournament> tournaments)
    {
        if (!categories.Contains(EventCategories.Dailymilestone))
            return;

        HandleTournamentRoundNotification(tournaments, requireRewards: false, evaluateTimestamp: true);
        foreach (var daily in tournaments.Where(IsDaily).OfType<IMission>().Where(static daily => daily.IsClaimable))
        {
            AddDailiesNotification(daily.Id);
            // It may have been won before the game was started.
            TellOfPrize(daily);
        }

        UpdateSharedContext();
    }

    void OnTournamentStateChange(ITournament tournament)
    {
        if (!IsDaily(tournament) || tournament is not IMission daily)
            return;

        if (daily.IsClaimable)
            AddDailiesNotification(daily.Id);
        if (daily is { State: MissionState.ObjectivesComplete, IsClaimable: true } && _notificationPreferences.ShowMissionCompleteForDailies)
            HandleNewNotification(Priority.MissionComplete, daily, null);
        UpdateDailyList();
    }

    void OnTournamentScoreChange(IList<ITournament> tournaments)
    {
        foreach (var daily in tournaments.OfType<IMission>())
        {
            if (daily is { Type: MissionType.DailyGoal, State: MissionState.InProgress } && _notificationPreferences.ShowProgressForDailies)
                HandleNewNotification(Priority.ObjectiveProgress, daily, daily as IMissionObjective);
            else
                TellOfPrize(daily);
        }

        if (tournaments.Any(IsDaily))
            _sharedSectionContext?.UpdateDailyScore();
    }

    /// <summary>Goals tell of their pay themselves.</summary>
    void TellOfPrize(IMission daily)
    {
        if (daily is { Type: MissionType.DailyMilestone, IsClaimable: true } && _notificationPreferences.ShowAnnouncementsForDailies)
            HandleNewNotification(Priority.Announcement, daily, null);
    }

    void OnTournamentDiscarded(IList<long> tournaments)
    {
        foreach (var id in tournaments)
            RemoveDailiesNotification(id);
        if (_sharedSectionContext?.DailyMilestone is { } shown && tournaments.Contains(shown.Id))
            UpdateSharedContext();
    }

    void OnTournamentRewardCollected(long tournamentId)
    {
        RemoveDailiesNotification(tournamentId);
        OnMissionRewardCollected(tournamentId);
    }

    /// <summary>Whoever reads about a mission meanwhile isn't disturbed.</summary>
    void UpdateDailyList()
    {
        if (_sharedSectionContext?.CurrentListView == MissionListView.Daily)
            UpdateSharedContext();
    }
}
