using System;

namespace Vantro.Orvex.HUD;

/// <summary>Whoever has played while two servers clashed hears which has won, with own points or without, and also on coming back later. A visitor hears it at home, as news are lost on the way.</summary>
public class ToastServerClashObserver : ToastObserver
{
    /// <summary>The minute in which the last clash began that the player has seen, until its end was told.</summary>
    const string SeenKey = "clash_seen";

    CachedService<TournamentService> _service;
    bool _isAsking;

    static int Seen
    {
        get => PersistentPrefsManager.Instance.GetInt(SeenKey, 0, true);
        set
        {
            if (value != Seen)
                PersistentPrefsManager.Instance.SetInt(SeenKey, value, true);
        }
    }

    protected override void Listen()
    {
        _isAsking = false;
        TournamentStaticEvents.TournamentCategoriesFetchedEvent += OnFetched;
        TournamentStaticEvents.OnTournamentStateChangedEvent += OnStateChanged;
    }

    void OnFetched(EventCategoriesMask categories)
    {
        if (!categories.Contains(EventCategories.ServerClashEvent) || _service.Service?.TryGetCategory(EventCategories.ServerClashEvent, out var clashes) != true)
            return;
        foreach (var clash in clashes!.ToList())
            Follow(clash);
    }

    void OnStateChanged(ITournament tournament)
    {
        if (tournament is EventModel clash && clash.Category == EventCategories.ServerClashEvent)
            Follow(clash);
    }

    void Follow(EventModel clash)
    {
        if (clash.RoundSchedule is not { } schedule || !schedule.IsInProgress() && !schedule.IsCompleted())
            return;

        var minute = (int)(schedule.StartTime - DateTime.UnixEpoch).TotalMinutes;
        if (!schedule.IsCompleted())
            Seen = minute;
        else if (Seen == minute && !_isAsking && LocalPlayer.IsAtHome)
            _isAsking = TournamentManager.Instance.RequestTournamentRanks(clash.EventId,
                new CallbackContainer<ITournament>(ranks => Tell(clash, ranks), _ => _isAsking = false, CallbackErrorHandling.LeaveAllToCaller));
    }

    void Tell(EventModel clash, ITournament ranks)
    {
        (_isAsking, Seen) = (false, 0);
        var home = (int)(LocalPlayer.Profile?.GameworldId ?? 0);
        var rival = TournamentDetailServerClashViewController.GetRivalServerInstanceId(clash.MetaData.GroupInstances, home);
        var (own, theirs) = (TournamentDetailServerClashViewController.GetScore(ranks, home), TournamentDetailServerClashViewController.GetScore(ranks, rival));
        var (ownName, theirName) = (ServerTransferManager.NameOf((uint)home), ServerTransferManager.NameOf((uint)rival));
        var text = own == theirs
            ? new LocaleTextContext(_localeSettings.ServerClashDrawnContext)
            : new LocaleTextContext(_localeSettings.ServerClashWonContext) { TextParameters = [own > theirs ? ownName : theirName] };
        EnqueueToast(new TournamentToast(text, _localeSettings, own > theirs
            ? GameEvents.TOASTS_SHOW_POSITIVE
            : GameEvents.TOASTS_SHOW_NEUTRAL, clash, static toast => TournamentManager.Instance.GoToTournamentDetails(((ITournament)toast.Data!).EventId))
        {
            SecondaryTextLocaleTextContext = new LocaleTextContext(_localeSettings.ServerClashScoreContext)
            {
                TextParameters = [ownName, LocaleUtilities.LocalizeNumberNoZeroes(own), theirName, LocaleUtilities.LocalizeNumberNoZeroes(theirs)]
            },
            Timeout = ToastTimeout.Long, WaitsForLearners = true
        });
    }
}
