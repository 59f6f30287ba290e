using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Linq;
using Vantro.Orvex.Minigames.Analytics;
using Vantro.Orvex.Minigames.Game;

namespace Vantro.Orvex.Minigames;

/// <summary>The way into the games within the game: which there are, which stage the player has chosen, and what follows a victory.</summary>
public partial class MinigamesManager : MonoSingleton<MinigamesManager>
{
    public const string EnableAllInstancesFlag = "ALL";

    /// <summary>The preference that says where the first steps go on.</summary>
    public const string NextStageIndexToPlay = "next_stage_index_to_play";

    /// <summary>Victories of which the server still has to hear: each a stage and its stars.</summary>
    const string Unreported = "unreported_duels";
    const string RefusalCategory = "minigames";

    /// <summary>Nobody can win again so soon after another victory. The server counts this one if it hears of it a little later.</summary>
    const int TooSoon = 3;

    /// <summary>Seconds after which another victory is never too soon.</summary>
    const float ReportPause = 20;

    /// <summary>Seconds in which a new session learns what the player has won before.</summary>
    const float FirstReportPause = 2;

    [Stored] StageLoader _stageLoader;

    CachedService<MinigamesService> _minigamesService;
    bool _minigamesFetched;
    bool _stagesFetched;
    bool _isRetryPending;
    bool _hasReported;
    Routine? _nextReport;
    MinigameStageSelectionSceneArguments? _sceneArguments;

    public StageLoader StageLoader => _stageLoader;
    public MinigamesAnalyticsHelper MinigamesAnalyticsHelper => field ??= new MinigamesAnalyticsHelper();

    /// <summary>Whether the server that the player is on has the games.</summary>
    public bool IsFeatureEnabled { get; private set; }

    /// <summary>-1 when no stage is chosen.</summary>
    public long SelectedStageId { get; private set; } = -1;
    public string SelectedMinigameConfigId { get; private set; } = "";
    public string SelectedStageConfigId { get; private set; } = "";

    /// <summary>Whether the first steps have sent the player here. Nobody is held up by the game then, and the lesson goes on afterwards.</summary>
    public bool IsFirstStep => SelectedMinigameConfigId == "" && !TutorialManager.IsTutorialCompleted();
    static SectionManager Sections => Hub.SectionManager;
    static PersistentPrefsManager Prefs => PersistentPrefsManager.Instance;

    /// <summary>Empty until the server has told of them.</summary>
    public IReadOnlyList<EventModel> GetAllMinigames() => _minigamesService.Service?.GetAllMinigames() ?? [];

    public IMinigame? GetFirstMinigame() => GetAllMinigames().FirstOrDefault();

    public bool TryGetSelectedMinigameStage([NotNullWhen(true)] out IMinigameStage? stage)
    {
        EventModel? found = null;
        _minigamesService.Service?.TryGetMinigameStage(SelectedStageId, out found);
        return (stage = found) != null;
    }

    /// <param name="retry">From within the game: it begins anew.</param>
    public void LaunchStage(string minigameConfigId, string configId, long stageId, bool retry)
    {
        (SelectedMinigameConfigId, SelectedStageConfigId, SelectedStageId) = (minigameConfigId, configId, stageId);
        _sceneArguments = new MinigameStageSelectionSceneArguments(configId);
        _isRetryPending = retry;
        MinigamesAnalyticsHelper.PostAnalyticsStartEvent();
        if (retry)
            SectionManager.GoBack();
        else
            SectionID.Minigame.Enter(_sceneArguments);
    }

    public void RestartStage()
    {
        if (SelectedStageConfigId != "")
            LaunchStage(SelectedMinigameConfigId, SelectedStageConfigId, SelectedStageId, true);
    }

    /// <summary>The next one of the player's first steps. Where there are no minigames they go on without.</summary>
    public void LaunchFirstAvailableTutorialStage()
    {
        if (IsMinigameTutorialActiveAndFeatureDisabled())
        {
            DisableMinigameTutorial();
            return;
        }

        var stage = StageLoader.GetStageIdByIndex(Prefs.GetInt(NextStageIndexToPlay, 0, true));
        LaunchStage("", stage, TwoLaneHash.Of(stage), false);
    }

    public bool IsMinigameTutorialActiveAndFeatureDisabled() => !IsFeatureEnabled && !TutorialManager.IsTutorialCompleted();

    public void DisableMinigameTutorial() => TutorialManager.Instance.InstantCompleteObjective();

    /// <summary>
    /// Reports a victory, and then those of which the server still has to hear. Each is kept until the server has counted or refused it, also over the end of the program, and reported
    /// again with the next session.
    /// </summary>
    /// <param name="starRating">From 1 to 3.</param>
    /// <param name="callbacks">Get the stage, or null when the server counts the victory a little later.</param>
    public void CompleteMinigameStage(string stageConfigId, int starRating, CallbackContainer<EventModel?> callbacks)
    {
        var victory = VictoryOf(stageConfigId, starRating);
        KeepUnreported(victory);
        _minigamesService.Service?.RequestCompleteMinigameStage(stageConfigId, starRating, new CallbackContainer<EventModel?>(
            stage =>
            {
                // An answer in which nothing stands isn't one.
                if (stage?.Score >= starRating)
                    EndReport();
                callbacks.OnSuccess?.Invoke(stage);
            },
            error =>
            {
                if (IsRefusal(error) && error!.Code == TooSoon)
                {
                    ReportNextIn(ReportPause);
                    callbacks.OnSuccess?.Invoke(null);
                    return;
                }

                if (IsRefusal(error))
                    EndReport();
                callbacks.OnError?.Invoke(error);
            }));

        void EndReport()
        {
            KeepUnreported([.. GetUnreported().Except([victory])]);
            ReportNextIn(ReportPause);
        }
    }

    /// <summary>The server has heard of the victory, and doesn't count it.</summary>
    public static bool IsRefusal(GSError? error) => error is { Type: GSError.ErrorType.PLATFORM, Category: RefusalCategory };

    /// <summary>Asks the server for them once more, if it can say anything of use by now.</summary>
    public void RequestMinigames()
    {
        if (_minigamesFetched)
            _minigamesService.Service?.RequestMinigames();
    }

    protected override void Listen()
    {
        TournamentStaticEvents.TournamentCategoriesFetchedEvent += OnTournamentCategoriesFetched;
        TournamentStaticEvents.OnScoreChangedEvent += OnTournamentScoresChanged;
        UserProfileEvents.OnLocalUserLevelChangedEvent += OnPlayerLevelChanged;
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
        Sections.OnSectionChangeCompleted += OnSectionChangeCompleted;
    }

    void OnGameSessionStarted()
    {
        _minigamesService.Service?.SetStageSettings(StageLoader.GetAllStages());
        _brokenOff = UserPrefs.GetString(Underway, addUserKey: true);
        IsFeatureEnabled = GameSettingsManager.Instance.PlatformConfig?.FeaturesConfig?.MinigamesConfig?.EnabledInstances is { Count: > 0 } instances
            && (instances.Contains(EnableAllInstancesFlag) || instances.Contains(Hub.App.AccountSystem.GetCurrentServerInstanceId().ToString("D3", CultureInfo.InvariantCulture)));
    }

    /// <summary>The list names games and stages that are events, too: it is of no use before these are there.</summary>
    void OnTournamentCategoriesFetched(EventCategoriesMask categories)
    {
        _minigamesFetched |= categories.Contains(EventCategories.MinigameCategory);
        _stagesFetched |= categories.Contains(EventCategories.MinigameStage);
        if (!_minigamesFetched || !_stagesFetched)
            return;
        _stagesFetched = false;
        RequestMinigames();
        if (_hasReported)
            return;
        _hasReported = true;
        ReportNextIn(FirstReportPause);
    }

    void ReportNextIn(float seconds)
    {
        if (_nextReport == null && GetUnreported().Count > 0)
            _nextReport = StartRoutine(ReportNext(seconds));
    }

    IEnumerator ReportNext(float seconds)
    {
        yield return seconds;
        // What is won there would come too soon after this.
        while (Sections.CurrentSection == SectionID.Minigame)
            yield return ReportPause;
        _nextReport = null;
        // The first victory over a stage opens the next one.
        foreach (var victory in GetUnreported().OrderBy(HasStars))
        {
            if (victory.Split(':') is not [var stage, var stars] || !int.TryParse(stars, CultureInfo.InvariantCulture, out var rating))
                continue;
            CompleteMinigameStage(stage, rating, new CallbackContainer<EventModel?>(null, null));
            break;
        }
    }

    bool HasStars(string victory)
    {
        EventModel? stage = null;
        _minigamesService.Service?.TryGetMinigameStage(TwoLaneHash.Of(victory.Split(':')[0]), out stage);
        return stage?.Score > 0;
    }

    void OnTournamentScoresChanged(IList<ITournament> tournaments)
    {
        if (tournaments.Any(static tournament => tournament.Category == EventCategories.MinigameStage))
            RequestMinigames();
    }

    void OnPlayerLevelChanged(int delta) => RequestMinigames();

    static List<string> GetUnreported() => [.. Prefs.GetStringList(Unreported, false) ?? []];

    static string VictoryOf(string stage, int stars) => string.Create(CultureInfo.InvariantCulture, $"{stage}:{stars}");

    static void KeepUnreported(string victory) => KeepUnreported([.. GetUnreported().Except([victory]), victory]);

    static void KeepUnreported(List<string> victories)
    {
        Prefs.SetStringList(Unreported, victories, true);
        Preferences.Save();
    }

    /// <summary>The scene has gone with the change, wherever that has led, and is made anew.</summary>
    void OnSectionChangeCompleted(SectionStatus status)
    {
        NoteUnderway(status);
        if (!_isRetryPending)
            return;
        _isRetryPending = false;
        Sections.TriggerSectionChange(SectionID.Minigame, _sceneArguments, forcedSectionChange: true);
    }
}

/// <summary>The stage that is to be played.</summary>
public class MinigameStageSelectionSceneArguments(string stageId) : SceneData
{
    public string StageId => stageId;
}
