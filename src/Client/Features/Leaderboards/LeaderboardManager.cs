using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Leaderboards;

/// <summary>Every feature's way to the lists of who is best at what, and to the one context that their screens share.</summary>
public class LeaderboardManager : MonoSingleton<LeaderboardManager>, IActionHandler
{
    // The tabs: players, then alliances.
    [Stored] LocaleTextContext[] _tabLocaleTextContext = [];
    [Stored] SectionID[] _tabSectionIDs = [];
    [Stored] LeaderboardLocaleSettings _leaderboardLocaleSettings;

    CachedService<LeaderboardService> _leaderboardServiceCache;
    LeaderboardContext? _sharedContext;
    bool _isWaitingForNewcomer;

    // Null before the login has made the services.
    LeaderboardService? Service => _leaderboardServiceCache.Service;

    public LeaderboardContext GetSharedContext() => _sharedContext ??= LeaderboardContext.GenerateContext(this, _tabLocaleTextContext, _leaderboardLocaleSettings);

    public bool TryGetSectionIDbyTabIndex(int selectedIndex, out SectionID sectionId)
    {
        var isThere = selectedIndex >= 0 && selectedIndex < _tabSectionIDs.Length;
        sectionId = isThere ? _tabSectionIDs[selectedIndex] : SectionID.ZDummyTerminator;
        return isThere;
    }

    /// <summary>Finds the rankings of players or of alliances.</summary>
    public bool TryGetLeaderboards(TournamentSource source, TournamentTerm term, [NotNullWhen(true)] out List<ILeaderboard>? leaderboardList)
    {
        leaderboardList = All?.Where(leaderboard => leaderboard.ParticipationType == source && (term == TournamentTerm.All || leaderboard.Schedule.ScheduleTerm == term)).ToList<ILeaderboard>();
        return leaderboardList != null;
    }

    public bool TryGetLeaderboard(long id, [NotNullWhen(true)] out ILeaderboard? leaderboard) => (leaderboard = All?.FirstOrDefault(known => known.EventId == id)) != null;

    /// <param name="leaderboardId">As the server names it.</param>
    public bool TryGetLeaderboard(string? leaderboardId, [NotNullWhen(true)] out ILeaderboard? leaderboard)
    {
        leaderboard = null;
        return leaderboardId != null && TryGetLeaderboard(TwoLaneHash.Of(leaderboardId), out leaderboard);
    }

    /// <summary>Fills the list with those that players choose from, in the order of what they rank by.</summary>
    public static void GetLeaderboardsExcludingFilter(IList<ILeaderboard>? allLeaderboards, TournamentGroupName groupName, ref List<ILeaderboard> filteredLeaderboards)
    {
        if (allLeaderboards != null)
            filteredLeaderboards = [.. allLeaderboards.Where(leaderboard => leaderboard.TournamentGroupName != groupName).OrderBy(static leaderboard => leaderboard.GroupName, StringComparer.Ordinal)];
    }

    /// <summary>Asks again which lists there are. <see cref="LeaderboardEvents"/> tells how that ends.</summary>
    public void FetchLists() => Service?.FetchLeaderboards();

    /// <summary>Fetches the rows of a leaderboard, which come later and tell of themselves.</summary>
    /// <returns>False when nothing was asked for.</returns>
    public bool FetchLeaderboardRank(ILeaderboard leaderboard) => Fetch((service, callbacks) => service.FetchLeaderboardRanks(leaderboard.EventId, callbacks));

    /// <summary>The members of the player's alliance.</summary>
    /// <inheritdoc cref="FetchLeaderboardRank"/>
    public bool FetchAllianceLeaderboardRanks(ILeaderboard leaderboard) => LocalPlayer.Alliance is { } alliance
        && Fetch((service, callbacks) => service.RequestAllianceLeaderboardRanks(alliance.Id, leaderboard.EventId, callbacks));

    /// <summary>Systems by how much fighting there has been.</summary>
    public IReadOnlyList<EventRank> GetBattleActivity() => Service?.GetBattleActivity() ?? [];

    public ActionStatus GetGenericActionStatus(IActionData? target, ActionType type, ActionBehaviour behaviourMask) =>
        target == null ? ActionStatus.Unknown : type == ActionType.View || type == ActionType.Chat ? ActionStatus.Ready : ActionStatus.Unsupported;

    /// <summary>Opens the page of who is in a row, or a talk with them.</summary>
    public bool RequestAction(IActionData? target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (target is not EventRank { UserProfile: { } player })
            return false;
        if (type == ActionType.View)
            PlayerProfileManager.Instance.ShowPlayerProfile(player.UserId, player.Name);
        else if (type == ActionType.Chat)
            ChatManager.Instance.OpenUserChannel(player.UserId, player.Name, player.HasAlliance ? player.Tag : "");
        else
            return false;
        return true;
    }

    // The server sends them without a category.
    IList<EventModel>? All => Service is { } service && service.TryGetCategory(EventCategories.Standard, out var leaderboards) ? leaderboards : null;

    protected override void Listen()
    {
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        UserProfileEvents.OnLocalUserLevelChangedEvent += OnLevelChanged;
        SectionManager.Entering += OnEnterSection;
    }

    void OnGameSessionStarted()
    {
        _isWaitingForNewcomer = TournamentManager.IsNewcomer;
        if (_isWaitingForNewcomer)
            TutorialManager.OnTutorialCompleted += StopWaitingForNewcomer;
        else
            StartFetch();
    }

    void StartFetch()
    {
        if (Service is not { } service)
        {
            Debug.LogError("LeaderboardManager: Unable to start fetch due to missing leaderboard service");
            return;
        }

        service.FetchLeaderboards();
        service.StartSync();
    }

    void OnLevelChanged(int delta)
    {
        if (!TournamentManager.IsNewcomer)
            StopWaitingForNewcomer();
    }

    void StopWaitingForNewcomer()
    {
        TutorialManager.OnTutorialCompleted -= StopWaitingForNewcomer;
        if (!_isWaitingForNewcomer)
            return;

        _isWaitingForNewcomer = false;
        StartFetch();
    }

    /// <summary>Leaderboards are as new as the player's last look at the station.</summary>
    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection is SectionID.Starbase_Exterior or SectionID.Starbase_Interior)
            Service?.FetchLeaderboards();
        return CheckFeedback.Ignore;
    }

    bool Fetch(Func<LeaderboardService, CallbackContainer<ILeaderboard>, bool> ask)
    {
        if (Service is not { } service)
            return false;

        var (waiting, onAnswer) = (ScreenManager.Await(), GetSharedContext().BeginFetch());
        var isAsked = ask(service, new CallbackContainer<ILeaderboard>(_ => End(false), _ => End(true), CallbackErrorHandling.LeaveAllToCaller));
        if (!isAsked)
            End(false);
        return isAsked;

        void End(bool hasFailed)
        {
            waiting.End();
            onAnswer(hasFailed);
        }
    }
}
