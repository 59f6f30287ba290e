/*
 * Runs the end screen of a duel. Binding the context subscribes the buttons and calls OpenEndGame,
 * which sets result, buttons and animation, then rewards, record, summary and mission, and finally
 * posts the analytics and completes pending objectives. Exit, continue and the back key share
 * OnExitClicked, which picks the next section, while retry restarts the stage. Both ways go
 * through Hide, which ends in Reset and so removes the handlers.
 */
using Vantro.Orvex.Minigames.Analytics;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>How the duel has ended: its stars and what they bring, or what went wrong; and the way on, back or again.</summary>
public class EndGameController : ViewController<MinigameEndGameContext>
{
    /// <summary>
    /// These numbers go to the animator, so their order matters: Defeat is 0, Success 1 and Perfect
    /// 2. They are not scores, as Success covers the scores 1 and 2.
    /// </summary>
    public enum Results
    {
        Unknown = -1, Defeat, Success, Perfect
    }

    const int NoNextObjective = -1;

    static readonly int Result = NameHash.Of("Result");
    static readonly int Stars = NameHash.Of("Stars");
    static readonly int ShowResult = NameHash.Of("ShowResult");
    static readonly int HideTrigger = NameHash.Of("HideTrigger");
    static readonly int IsRecord = NameHash.Of("IsRecord");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _titleTextLocalizer;
    [Stored] MinigamesLocaleSettings _localeSettings;
    [Stored] SceneObject _repeatedVictoryText;
    [Stored] Button _exitButton;
    [Stored] Button _retryButton;
    [Stored] Button _continueButton;
    [Stored] BackButtonViewController _backKey;
    [Stored] BaseListContainer _rewardsList;

    /// <summary>Names the mission that the duel has ended.</summary>
    [Stored] TextLocalizer _missionDone;

    /// <summary>Tells why.</summary>
    [Stored] DuelSummaryWidget _summary;

    Results _combatResult = Results.Unknown;
    int _scoringResult;
    bool _showHighscore;

    static MinigamesManager Minigames => MinigamesManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        _exitButton.Clicked.Add(OnExitClicked);
        _continueButton.Clicked.Add(OnExitClicked);
        _backKey.OnBackButtonClicked += OnBackKey;
        _retryButton.Clicked.Add(OnRetryClicked);
        OpenEndGame(m_context.IsVictory, m_context.Score);
    }

    protected override void OnAboutToReleaseCanvasContext() => Reset();

    public void OpenEndGame(bool win, int score)
    {
        SetupResult(win, score);
        SetupButtonsContainer(win);
        SetupAnimations();

        // Stays null after a defeat, because the lookup is then skipped, and that keeps the text
        // for repeated victories hidden below.
        IMinigameStage? stage = null;
        if (win && Minigames.TryGetSelectedMinigameStage(out stage))
        {
            // Only a higher score is a record: 3 after 2 counts, 2 after 2 doesn't.
            _showHighscore = m_context.PreviousScore < score;
            SetupRewards(stage, m_context.PreviousScore > 0);
        }

        _repeatedVictoryText.SetActive(stage != null && m_context.PreviousScore > 0);
        ShowHighscore();
        _summary.Show(win);
        // Must run before the objectives are completed at the end of this method, since it looks
        // for missions whose minigame objective is still active.
        ShowMission();
        SetupNextStageForTutorial(win);
        UpdateAnalytics(win, score);
        // At once: the player may leave the game here.
        CompleteAnyPendingMinigameObjective();
    }

    public void SetupResult(bool win, int score)
    {
        _scoringResult = score;
        // The score alone decides here, not the win flag. A score outside 0 to 3 keeps the result
        // held so far and passes null as the title.
        var (result, title) = score switch
        {
            0 => (Results.Defeat, _localeSettings.DefeatTitle),
            1 or 2 => (Results.Success, _localeSettings.VictorySuccessTitle),
            3 => (Results.Perfect, _localeSettings.VictoryPerfectTitle),
            _ => (_combatResult, null)
        };
        _combatResult = result;
        _titleTextLocalizer.SetContext(title);
    }

    public void SetupButtonsContainer(bool win)
    {
        _continueButton.SceneObject.SetActive(win);
        _exitButton.SceneObject.SetActive(!win);
        _retryButton.SceneObject.SetActive(!win);
    }

    public void SetupAnimations()
    {
        _animator.SetIntegerSafe(Result, (int)_combatResult);
        _animator.SetIntegerSafe(Stars, _scoringResult);
        _animator.SetTriggerSafe(ShowResult);
    }

    /// <summary>Shows what the first victory brings; later ones bring nothing.</summary>
    public void SetupRewards(IMinigameStage stage, bool isStageCompleted)
    {
        if (!isStageCompleted)
            _rewardsList.ClearAndGenerateContents(null, stage.GetStageRewards());
    }

    /// <summary>Here nobody talks, and the list of duels has no notices: without a word the player would fight on for the same mission.</summary>
    void ShowMission()
    {
        // A mission counts only if its active objective has no completion options, with null and
        // an empty list treated alike. Find returns null when none fits, and the line is then
        // hidden.
        var mission = MissionManager.Instance.GetActiveMissionsWithMinigameObjectiveActive().Find(static mission => mission.ActiveObjective is { CompletionOptions: null or { Count: 0 } });
        _missionDone.SceneObject.SetActive(mission != null);
        if (mission != null)
            _missionDone.SetTextParameters(MissionManager.Instance.TitleOf(mission));
    }

    public void ShowHighscore() => _animator.SetBoolSafe(IsRecord, _showHighscore);

    /// <summary>Begins the next stage after a victory, where first steps go on with it.</summary>
    public static void SetupNextStageForTutorial(bool win)
    {
        var next = Minigames.StageLoader.GetStageNumber() + 1;
        // The next number must stay below the count of stages: with 5 stages, number 3 stores 4,
        // while number 4 stores nothing.
        if (win && !TutorialManager.IsTutorialCompleted() && next < Minigames.StageLoader.GetNumberOfStages())
            PersistentPrefsManager.Instance.SetInt(MinigamesManager.NextStageIndexToPlay, next, true);
    }

    public static void UpdateAnalytics(bool win, int score)
    {
        var played = Minigames.MinigamesAnalyticsHelper.AnalyticsObject;
        // A skipped stage keeps its Skip outcome, but its score is still set and the end event is
        // still posted.
        if (played.Outcome != MinigameOutcome.Skip)
            played.UpdateOutcome(win ? MinigameOutcome.Win : MinigameOutcome.Lose);
        played.UpdateScore(score);
        Minigames.MinigamesAnalyticsHelper.PostAnalyticsEndEvent();
    }

    bool OnBackKey()
    {
        OnExitClicked();
        return true;
    }

    public void OnExitClicked()
    {
        // This and the next answer are worked out before Hide, while the context is still bound.
        var leadsToMap = Minigames.StageLoader.CurrentLoadedStage is { GameSettings.SkippableStage: true } && Minigames.IsFirstStep;
        // In the list of duels the player would wait for the story in vain. After a defeat the button names that list.
        var leadsToStory = !leadsToMap && m_context.IsVictory && MissionManager.Instance.IsToSpeakAfter(ObjectiveType.MinigameStage);
        Hide();
        // GoWherePeopleTalk is called only when a story waits. If it returns false, the stage list
        // opens, because leadsToStory already rules out the map. Without a story, leadsToMap
        // chooses between the two sections.
        if (!leadsToStory || !MissionManager.Instance.GoWherePeopleTalk())
            (leadsToMap ? SectionID.Navigation_System : SectionID.MinigameStages).Enter();
    }

    public void OnRetryClicked()
    {
        Minigames.MinigamesAnalyticsHelper.IncreaseCurrentStageRetryCount();
        Hide();
        Minigames.RestartStage();
    }

    public void Hide()
    {
        _animator.SetTriggerSafe(HideTrigger);
        // A bool keeps its value until it is set again, so the record mark is cleared here and
        // can't linger into the next showing.
        _animator.SetBoolSafe(IsRecord, false);
        m_canvasController.Hide();
        Reset();
    }

    /// <summary>
    /// Called both from Hide and on release of the context, so each step must bear being repeated.
    /// The removals mirror the handlers added in OnDidBindCanvasContext; one added there also needs
    /// its removal here, or the next binding would leave it subscribed twice.
    /// </summary>
    public void Reset()
    {
        _exitButton.Clicked.Remove(OnExitClicked);
        _continueButton.Clicked.Remove(OnExitClicked);
        _backKey.OnBackButtonClicked -= OnBackKey;
        _retryButton.Clicked.Remove(OnRetryClicked);
        _rewardsList.ClearContents();
        _combatResult = Results.Unknown;
    }

    /// <summary>Whoever was sent here has fought, whether they have won or lost.</summary>
    public static void CompleteAnyPendingMinigameObjective()
    {
        // ToList takes a copy, because completing an objective may change the collection of active
        // missions during the loop.
        foreach (var mission in MissionManager.Instance.GetActiveMissionsWithMinigameObjectiveActive().ToList())
            MissionManager.Instance.CompleteObjective(mission, NoNextObjective);
    }
}
