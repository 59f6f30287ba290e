using System.Collections.Generic;
using System.Globalization;

namespace Vantro.Orvex.Tournaments;

/// <summary>The page of a clash of servers. As long as somebody looks at it, it hears how both stand.</summary>
public class TournamentDetailServerClashDirector : SectionDirectorLoadAndShow
{
    /// <summary>Seconds from one look at the scores to the next.</summary>
    const float PauseBetweenScores = 10;

    [Stored] bool showHardResources = true;

    TournamentDetailServerClashContext? _clash;
    float _sinceScores;
    bool _isAsking;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        _clash ??= new TournamentDetailServerClashContext();
        if (GetLastTournamentDetailSceneArguments(storage) is not { } chosen)
            return _clash;

        (_clash.Event, _clash.Leaderboard) = (TournamentManager.Instance.TryGetEventModel(chosen.SelectedEventId, out var known) ? known : null, null);
        if (_clash.Event?.MetaData.ServerTransferCost is { AmountUlong: > 0 } price && long.TryParse(price.Id, CultureInfo.InvariantCulture, out var id)
            && PlayerResourcesManager.Instance.TryGetOwnedResourceByID(id, out var owned))
            _clash.ResourceList = new GenericHudResourcesData(new List<ResourceData> { owned }, showHardResources ? PlayerResourcesManager.Instance.GetMainHardCurrency() : null);
        return _clash;
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterPrepareActivate(status, storage, ref answer))
            return false;
        // The last question of whoever goes over to the other server stays unanswered.
        _isAsking = false;
        AskForScores();
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_clash?.Event is { } clash)
            storage.SetState(MySectionId, new SceneArgs { [TournamentDetailSceneArguments.Key] = new TournamentDetailSceneArguments(clash.EventId) });
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    protected override void OnUpdate()
    {
        if (MyState != State.Active)
            return;
        _sinceScores += Clock.UnscaledDelta;
        if (_sinceScores > PauseBetweenScores)
            AskForScores();
    }

    TournamentDetailSceneArguments? GetLastTournamentDetailSceneArguments(SectionStorage storage)
    {
        if ((storage.LastTriggerArgs ?? storage.GetState(MySectionId)) is SceneArgs arguments)
            return arguments[TournamentDetailSceneArguments.Key] as TournamentDetailSceneArguments;
        Debug.LogError("TournamentDetailDirector has illegal scene arguments");
        return null;
    }

    void AskForScores()
    {
        _sinceScores = 0;
        if (!_isAsking && _clash?.Event is { } clash)
            _isAsking = TournamentManager.Instance.RequestTournamentRanks(clash.EventId,
                new CallbackContainer<ITournament>(OnFetchLeaderboardRanksSuccess, OnFetchLeaderboardRanksError, CallbackErrorHandling.LeaveAllToCaller));
    }

    void OnFetchLeaderboardRanksSuccess(ITournament tournament)
    {
        _isAsking = false;
        _clash!.Leaderboard = tournament;
        _clash.DirtyFlagsObservable.SetFlag(TournamentDetailServerClashContext.DirtyFlagsConsts.ParticipantList);
        _clash.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    void OnFetchLeaderboardRanksError(GSError? error)
    {
        _isAsking = false;
        Debug.LogErrorFormat("Failed to fetch Server Clash Ranks, error: {0}", error?.Message);
    }
}
