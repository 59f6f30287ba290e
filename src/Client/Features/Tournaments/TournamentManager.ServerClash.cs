using System;
using System.Linq;
using static Vantro.Orvex.ServerClash.ServerClashReturnHomeContext;
using static Vantro.Orvex.Tournaments.TournamentListPredicates;

namespace Vantro.Orvex.Tournaments;

/// <summary>When two servers have fought it out, whoever visits the other one is brought home. Meanwhile no shield holds in dangerous systems.</summary>
public partial class TournamentManager
{
    // In seconds, as long as the platform says nothing else
    int _serverClashEndPopupMinSeconds = 7;
    int _serverClashEndPopupMaxSeconds = 15;
    int _serverClashEndPopupAutoReturnMinSeconds = 4;
    int _serverClashStuckForceHomeFreqSecs = 900;

    /// <summary>The one that ends first, and the end for which the way home is planned.</summary>
    ITournament? _joinedActiveServerClashTournament;
    DateTime _plannedEnd;

    DelayedServerClashGameTask? _serverClashForceHomeTask;
    DelayedServerClashGameTask? _serverClashNearEndTask;
    DelayedServerClashGameTask? _triggerAutoReturnTask;
    ServerClashReturnHomeContext? _serverClashReturnHomeContext;

    /// <summary>Before the first answer nobody knows whether a clash is on.</summary>
    bool _serverClashEventsFetched;

    /// <summary>How many seconds before the end nobody sets out for the other server any more.</summary>
    public int ServerClashEndTransferBlockTime { get; private set; } = 60;

    static uint HomeServer => (uint)Math.Max(0, Hub.App.AccountSystem.GetHomeServerInstanceId());

    protected override void OnUpdate()
    {
        _serverClashForceHomeTask?.Tick();
        _serverClashNearEndTask?.Tick();
        _triggerAutoReturnTask?.Tick();
        _serverClashReturnHomeContext?.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>Chooses the clash from whose end the player has to be brought home, and plans that. A later or earlier end is planned anew.</summary>
    public void UpdateNextServerClashEventToExpire()
    {
        var next = Sorted(In(EventCategories.ServerClashEvent).Where(static clash => IsInProgress(clash) && !IsCompleted(clash)), HUDComparer).MinBy(static clash => clash.RoundSchedule!.EndTime);
        if (ReferenceEquals(next, _joinedActiveServerClashTournament) && (next == null || next.RoundSchedule!.EndTime == _plannedEnd))
            return;

        var isOver = next == null && _plannedEnd <= DateTimeUtils.UtcNow;
        (_joinedActiveServerClashTournament, _plannedEnd) = (next, next?.RoundSchedule!.EndTime ?? default);
        (_serverClashNearEndTask, _triggerAutoReturnTask) = (null, null);
        ServerClashEventNearlyComplete();

        // The player should be on the way by now. If nothing came of it, the question comes once more, unless it has just been refused.
        if (isOver && _serverClashForceHomeTask == null && _serverClashReturnHomeContext is not { IsRequestInProgress: true })
            ForcePlayerHomeIfRequired();
    }

    /// <summary>Sends it, also for the popup's button.</summary>
    public void SendStartRecallToHomeServerTransfer()
    {
        if (_serverClashReturnHomeContext is { IsRequestInProgress: true })
            return;

        _triggerAutoReturnTask = null;
        Report(ServerClashRecallHomeState.RequestSent);
        ServerTransferManager.Instance.SendStartRecallToHomeServerTransfer(HomeServer, new CallbackContainer<bool>(
            _ => Report(ServerClashRecallHomeState.ResponseSuccess),
            _ =>
            {
                Report(ServerClashRecallHomeState.ResponseError);
                LookAgainLater();
            },
            CallbackErrorHandling.Ignore));

        void Report(int state) => _serverClashReturnHomeContext?.DirtyFlagsObservable.SetFlag(state);
    }

    /// <summary>Brings home whoever is still away although the clash is over, and looks again later.</summary>
    public void ForcePlayerHomeIfRequired()
    {
        _serverClashForceHomeTask = null;
        // A fight may keep the player for a while after the departure.
        if (!IsStuckOnRivalServerAfterServerClashEvent() || SectionID.ServerTransferProgress.IsCurrent)
            return;

        ScheduleTriggerAutoReturn(DateTimeUtils.UtcNow.AddSeconds(_serverClashEndPopupMaxSeconds));
        ShowServerClashReturnHomePopup(_serverClashEndPopupMaxSeconds, true);
        LookAgainLater();
    }

    public bool IsStuckOnRivalServerAfterServerClashEvent() => _serverClashEventsFetched && !Profiles.IsLocalUserAtHome() && !IsServerClashEventActive();

    /// <summary>Shields in systems that are too dangerous for them go as long as servers clash, and come back afterwards.</summary>
    public void UpdateActiveSystemAndLocalPlayerShields()
    {
        if (_specServiceCached.Service?.GetPeaceShieldConfigs() is not { } rules)
            return;

        var isViewed = NavigationSectionManager.Instance.OrNull()?.NavigationManager.ViewData?.ViewingAddress is { } viewed && IsSuspendedIn(viewed);
        var isHome = StarbaseManager.Instance.OrNull()?.GetStarbaseAddress() is { } home && IsSuspendedIn(home);
        if (!IsServerClashEventActive())
        {
            if (isViewed || isHome)
                ScanningManager.Instance.QuickScanActiveSystemStarbasesAndLocalPlayerShield(null);
            return;
        }

        if (isViewed)
            SystemManager.Instance.ManuallyRemoveActiveSystemShields();
        if (isHome)
            StarbaseManager.Instance.ManuallyRemoveLocalPlayerShield();

        bool IsSuspendedIn(NodeAddress address) => GameWorldManager.Instance.TryGetGalaxyNode(address, out var node) && node.Level >= rules.SuspendSystemLevel;
    }

    void ReadServerClashTimes()
    {
        if (Hub.App.Services.GetService<PlatformSettingsService>()?.PlatformConfig?.FeaturesConfig is not { } times)
            return;
        (_serverClashEndPopupMinSeconds, _serverClashEndPopupMaxSeconds) = (times.ServerClashEndPopupMinSeconds, times.ServerClashEndPopupMaxSeconds);
        (_serverClashEndPopupAutoReturnMinSeconds, ServerClashEndTransferBlockTime) = (times.ServerClashEndPopupAutoReturnMinSeconds, times.ServerClashEndTransferBlock);
        _serverClashStuckForceHomeFreqSecs = times.ServerClashStuckForceHomeFreqSecs;
    }

    void ForgetServerClash()
    {
        (_joinedActiveServerClashTournament, _plannedEnd, _serverClashEventsFetched) = (null, default, false);
        (_serverClashForceHomeTask, _serverClashNearEndTask, _triggerAutoReturnTask) = (null, null, null);
    }

    void OnServerClashFetched(EventCategoriesMask categories)
    {
        if (!categories.Contains(EventCategories.ServerClashEvent))
            return;

        UpdateNextServerClashEventToExpire();
        if (_serverClashEventsFetched)
            return;

        _serverClashEventsFetched = true;
        // Whoever couldn't be brought home a moment ago plays on for a while.
        if (ServerTransferManager.Instance.ServerTransferFailedCount == 0)
            ForcePlayerHomeIfRequired();
        else if (IsStuckOnRivalServerAfterServerClashEvent())
            LookAgainLater();
    }

    void OnServerClashStateChanged(ITournament tournament)
    {
        if (tournament.Category != EventCategories.ServerClashEvent)
            return;
        UpdateNextServerClashEventToExpire();
        UpdateActiveSystemAndLocalPlayerShields();
    }

    /// <summary>Takes the player home, with a word of warning if there is time for it.</summary>
    void ServerClashEventNearlyComplete()
    {
        if (_joinedActiveServerClashTournament == null || Profiles.IsLocalUserAtHome())
            return;

        if ((_plannedEnd - DateTimeUtils.UtcNow).TotalSeconds <= _serverClashEndPopupMinSeconds)
        {
            SendStartRecallToHomeServerTransfer();
            return;
        }

        var end = _plannedEnd.AddSeconds(-_serverClashEndPopupAutoReturnMinSeconds);
        ScheduleTriggerAutoReturn(end);
        _serverClashNearEndTask = new(() => ShowServerClashReturnHomePopup((int)(end - DateTimeUtils.UtcNow).TotalSeconds, false), _plannedEnd.AddSeconds(-_serverClashEndPopupMaxSeconds));
    }

    void ScheduleTriggerAutoReturn(DateTime time) => _triggerAutoReturnTask = new(SendStartRecallToHomeServerTransfer, time);

    void LookAgainLater() => _serverClashForceHomeTask = new(ForcePlayerHomeIfRequired, DateTimeUtils.UtcNow.AddSeconds(_serverClashStuckForceHomeFreqSecs));

    void ShowServerClashReturnHomePopup(int seconds, bool playerStuckAfterEventEnded)
    {
        var context = _serverClashReturnHomeContext = new ServerClashReturnHomeContext(seconds, playerStuckAfterEventEnded);
        context.DirtyFlagsObservable.Subscribe(OnPopupChanged);
        Popups.ShowServerClashReturnHomePopup(context);

        void OnPopupChanged(int flags)
        {
            if ((flags & ServerClashRecallHomeState.PopupClosed) == 0)
                return;
            context.DirtyFlagsObservable.Unsubscribe(OnPopupChanged);
            if (_serverClashReturnHomeContext == context)
                _serverClashReturnHomeContext = null;
        }
    }

    /// <summary>Something that happens once, by the server's clock.</summary>
    sealed class DelayedServerClashGameTask(Action action, DateTime executionDateTime)
    {
        bool _isExecuted;

        public void Tick()
        {
            if (_isExecuted || DateTimeUtils.UtcNow < executionDateTime)
                return;
            _isExecuted = true;
            action();
        }
    }
}
