using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>
/// The game's one entry to events: has them fetched while somebody plays, and tells screens what they need of them. Screens hold an
/// <see cref="ITournament"/> and listen to <see cref="TournamentStaticEvents"/>; schedules are evaluated elsewhere.
/// </summary>
public partial class TournamentManager : MonoSingleton<TournamentManager>
{
    /// <summary>A new level may open events, but the server has to hear of it first.</summary>
    const float SecondsAfterLevelUp = 10;
    const float SecondsAfterAllianceChange = 1;

    CachedService<TournamentService> _tournamentServiceCached;
    CachedService<SpecService> _specServiceCached;
    bool _hasGameSessionFetchStarted;

    /// <summary>Whether events wait until the player has found their feet, or wants to see them.</summary>
    bool _isWaitingForNewcomer;

    /// <summary>What can be claimed, or the list of events, has changed.</summary>
    public readonly SafeAction RefreshHudDisplay = new();

    /// <summary>The first events of the session are still to come.</summary>
    public bool IsExpectingEvents => _hasGameSessionFetchStarted && Service is { IsAnswered: false };

    TournamentService? Service => _tournamentServiceCached.Service;
    static UserProfileManager Profiles => UserProfileManager.Instance;
    static UIManager Popups => UIManager.Instance;
    static PipManager Pips => Hub.PipManager;

    protected override void Listen()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        LifecycleManagerEvents.GameSessionEndedEvent += OnGameSessionEnded;
        LifecycleManagerEvents.ApplicationPauseEvent += OnApplicationPause;
        UserProfileEvents.OnLocalUserLevelChangedEvent += OnLevelChanged;
        AllianceEvents.OwnAllianceChangedEvent += OnAllianceChanged;
        TournamentStaticEvents.OnScoreChangedEvent += OnScoreChanged;
        TournamentStaticEvents.OnClaimableTournamentRewardEvent += OnClaimable;
        TournamentStaticEvents.OnDiscardedTournamentsEvent += OnDiscarded;
        TournamentStaticEvents.OnTournamentAvailableEvent += OnAvailable;
        TournamentStaticEvents.OnTournamentStateChangedEvent += OnStateChanged;
        TournamentStaticEvents.TournamentCategoriesFetchedEvent += BattlePassTournamentCategoriesFetchedEventHandler;
        TournamentStaticEvents.TournamentCategoriesFetchedEvent += OnServerClashFetched;
    }

    /// <summary>Whether the player takes the very first steps, and has enough to look at. Later lessons go on for days, beside all the rest.</summary>
    public static bool IsNewcomer => TutorialManager.IsActive && Profiles.GetLocalUserProfile() is not { Level: > 1 };

    void OnGameSessionStarted()
    {
        ReadServerClashTimes();
        if (Service == null)
        {
            _hasGameSessionFetchStarted = true;
            Debug.LogError("TournamentManager: Unable to start fetch due to missing tournament service");
            return;
        }

        _isWaitingForNewcomer = IsNewcomer;
        if (_isWaitingForNewcomer)
        {
            TutorialManager.OnTutorialCompleted += StopWaitingForNewcomer;
        }
        else
        {
            _hasGameSessionFetchStarted = true;
            Service.StartTournamentFetch();
        }

        Service.StartMinigameTournamentsFetch();
    }

    /// <summary>The player is on the second level, has been let go, or stands before a screen that shows events.</summary>
    public void StopWaitingForNewcomer()
    {
        TutorialManager.OnTutorialCompleted -= StopWaitingForNewcomer;
        if (!_isWaitingForNewcomer || Service is not { } service)
            return;

        (_isWaitingForNewcomer, _hasGameSessionFetchStarted) = (false, true);
        service.StartTournamentFetch();
    }

    void OnGameSessionEnded()
    {
        (_hasGameSessionFetchStarted, _isWaitingForNewcomer) = (false, false);
        ForgetServerClash();
        TutorialManager.OnTutorialCompleted -= StopWaitingForNewcomer;
        Service?.StopTournamentFetch();
    }

    /// <summary>A pause stops all groups, so all have to begin again.</summary>
    void OnApplicationPause(bool isPaused)
    {
        if (!_hasGameSessionFetchStarted || Service is not { } service)
            return;
        if (isPaused)
        {
            service.StopTournamentFetch();
            return;
        }

        service.StartTournamentFetch();
        service.StartMinigameTournamentsFetch();
        UpdateNextServerClashEventToExpire();
        ForcePlayerHomeIfRequired();
    }

    void OnLevelChanged(int delta)
    {
        if (!IsNewcomer)
            StopWaitingForNewcomer();
        if (!_hasGameSessionFetchStarted)
            return;
        foreach (var group in (EventFetchGroupName[])[EventFetchGroupName.BattlePass, EventFetchGroupName.Dailies, EventFetchGroupName.Standard, EventFetchGroupName.ServerClash])
            ScheduleFetchForGroup(group, SecondsAfterLevelUp);
    }

    /// <summary>Where alliances compete, the player may stand in another row now.</summary>
    void OnAllianceChanged()
    {
        if (_hasGameSessionFetchStarted)
            ScheduleFetchForGroup(EventFetchGroupName.Standard, SecondsAfterAllianceChange);
    }

    void OnScoreChanged(IList<ITournament> tournaments)
    {
        if (tournaments.Any(static tournament => tournament.IsRewardClaimable))
            RefreshHud();
        RefreshClaimPips();
    }

    void OnClaimable(ITournament tournament)
    {
        RefreshHud();
        RefreshClaimPips();
    }

    void OnDiscarded(IList<long> tournaments)
    {
        RefreshDiscardedBattlePasses(tournaments);
        RefreshHud();
        RefreshClaimPips();
    }

    void OnAvailable(EventCategoriesMask categories, IList<ITournament> tournaments) => BattlePassTournamentCategoriesFetchedEventHandler(categories);

    void OnStateChanged(ITournament tournament)
    {
        RefreshBattlePasses(tournament);
        RefreshCutscenes(tournament);
        RefreshClaimPips();
        OnServerClashStateChanged(tournament);
    }

    static void RefreshCutscenes(ITournament tournament)
    {
        if (tournament.Category == EventCategories.Cutscenes && Hub.VideoPlayerManager.IsVideoPlaybackEnabled)
            CutsceneStaticEvents.TriggerCutsceneAvailableEvent(tournament);
    }
}
