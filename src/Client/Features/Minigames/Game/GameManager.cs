/*
 * Runs one duel as a small state machine with the states Over, Playing and Paused. SetupStageData
 * waits, raises the start event, sets up ships, weapons and dial, and only then switches to
 * Playing, which lets GameTime run. The end comes back through GameOverEvent into OnGameOver, from
 * where the paths part: a skipped duel shows its result at once, a victory waits and is reported
 * first, a defeat waits for its feedback. They meet again in ShowEndGamePopup. The three systems
 * are made in Initialize and dropped in Reset, so nothing can be set up after Reset.
 */
using System.Collections;
using Vantro.Orvex.Minigames.Game.Utils;

namespace Vantro.Orvex.Minigames.Game;

/// <summary>One duel, from its first moment to its result. Its scene is made anew for each, and this with it.</summary>
public class GameManager : MonoSingleton<GameManager>
{
    public enum GameState
    {
        /// <summary>No round runs: it is over, or hasn't begun.</summary>
        Over,
        Playing, Paused
    }

    const int ReportCategory = (int)SectionID.Minigame;

    [Stored] Transform _enemyHolder;
    [Stored] Transform _backgroundHolder;
    [Stored] LODTransitionRunner _enemyTransitionRunner;

    // In seconds: from the music to the sign to begin, from there to the beginning, and from a victory to its report.
    [Stored] float _gameShowTime = 1;
    [Stored] float _gameStartTime = 1.2f;
    [Stored] float _endGameAppearTime = 2.2f;
    [Stored] MinigamesLocaleSettings _localeSettings;
    [Stored] string _sortingLayer = SortingLayers.Default;
    [Stored] Canvas _hpCanvas;
    [Stored] Canvas _weaponsCanvas;
    [Stored] Canvas _gameCanvas;
    [Stored] HeaderController _headerController;
    [Stored] WeaponsController _weaponsController;
    [Stored] QTEController _qteController;
    [Stored] FeedbackController _feedbackController;
    [Stored] EnemyAttackAlertController _enemyAttackAlertController;
    [Stored] GenericLoadAndShowUI _endGameView;

    readonly MinigameEndGameContext _endGameContext = new();
    /// <summary>
    /// Sent both when the duel ends and when a victory is reported, so SetMinigameStageData has to
    /// be called before the game is over.
    /// </summary>
    string _loadedStageId = "";
    /// <summary>
    /// Kept from OnGameOver for the paths that show the result later. IsVictory can't serve them,
    /// as it is written only once the result is shown.
    /// </summary>
    bool _win;
    /// <summary>
    /// The wait between a victory and its report. Win clears it when the wait is over; OnGameOver
    /// and Reset stop it earlier.
    /// </summary>
    Routine? _victory;

    /// <summary>Where the enemy's ship and what lies behind it belong.</summary>
    public Transform EnemyHolder => _enemyHolder;
    public Transform BackgroundHolder => _backgroundHolder;
    public LODTransitionRunner? EnemyTransitionRunner => _enemyTransitionRunner;
    public HeaderController HeaderController => _headerController;
    public WeaponsController WeaponsController => _weaponsController;
    public QTEController QteController => _qteController;

    /// <summary>Null before a stage begins.</summary>
    public EnemyController? EnemyController { get; private set; }
    public AimTargetsController? AimTargetsController { get; private set; }

    // What decides. Gone once the duel is left.
    public DamagingSystem? DamagingSystem { get; private set; }
    public CombatSystem? CombatSystem { get; private set; }
    public ScoringSystem? ScoringSystem { get; private set; }

    public GameState State { get; private set; }
    /// <summary>
    /// None until the game is over, then the score of the event, cast from its number.
    /// </summary>
    public ScoringSystem.ScoringType CurrentScore { get; private set; } = ScoringSystem.ScoringType.None;

    /// <summary>Seconds of play.</summary>
    public float GameTime { get; private set; }

    /// <summary>The result that was shown last.</summary>
    public bool IsVictory { get; private set; }
    public int Score { get; private set; }

    protected override void Initialize()
    {
        // The event is static and would go on calling this object after its scene, so Reset has to
        // take the listener off again.
        MinigameEvents.GameOverEvent += OnGameOver;
        (State, GameTime) = (GameState.Over, 0);
        (DamagingSystem, CombatSystem, ScoringSystem) = (new DamagingSystem(), new CombatSystem(), new ScoringSystem());
        foreach (var canvas in new[] { _hpCanvas, _weaponsCanvas, _gameCanvas })
        {
            // Without a main UI camera a canvas keeps the camera and mode it has; its sorting
            // layer is set either way.
            if (ScreenManager.MainUICamera != null)
                (canvas.Camera, canvas.Mode) = (ScreenManager.MainUICamera, CanvasMode.Camera);
            canvas.SortingLayer = _sortingLayer;
        }
    }

    protected override void OnUpdate()
    {
        if (State == GameState.Playing)
            GameTime += Clock.Delta;
    }

    public bool IsPlaying() => State == GameState.Playing;
    public bool IsPaused() => State == GameState.Paused;
    /// <summary>
    /// State is Over before the first round too, but _win is still false then, so this answers
    /// false until a duel has been won.
    /// </summary>
    public bool IsWon() => State == GameState.Over && _win;
    /// <summary>
    /// Changes the state without telling anyone. PauseGame is the way that also raises the pause
    /// event.
    /// </summary>
    public void SetGameState(GameState state) => State = state;

    /// <summary>Names the stage under which a victory is reported.</summary>
    public void SetMinigameStageData(string stageId) => _loadedStageId = stageId;

    /// <summary>The music, the sign to begin, and the beginning.</summary>
    public IEnumerator SetupStageData(StageSettings stageSettings, int stageNumber)
    {
        MinigameSoundManager.Instance.PlayMusic(stageSettings.GameSettings.EnemyShip.Type);
        yield return _gameShowTime;

        _feedbackController.ShowStartGameFeedback();
        // Looked up only after the first wait. A missing enemy doesn't stop the start: the duel
        // goes on without it, and the error is logged three times in all, once here and twice
        // through HasEnemy in SetupEntities.
        EnemyController = Scenes.FindAny<EnemyController>();
        if (EnemyController == null)
            Debug.LogError("No enemy Controller found in the scene.");
        else
            EnemyController.InitializeMovement();
        yield return _gameStartTime;

        // Listeners run before SetupEntities, so they mustn't count on anything that it sets.
        MinigameEvents.TriggerGameStarted();
        SetupEntities(stageSettings, stageNumber);
        // Comes last, so that GameTime starts from a duel that is fully set up.
        State = GameState.Playing;
    }

    public void SetupHeader(StageSettings stageSettings) => _headerController.Initialize(stageSettings);
    public void SetupWeapons(StageSettings stageSettings) => _weaponsController.Initialize(stageSettings);
    public void SetupQTE(StageSettings stageSettings) => _qteController.Initialize(stageSettings);

    /// <summary>Clock, guns and enemy stand still. Shots that are under way still land.</summary>
    public void PauseGame(bool pause)
    {
        // Without this, PauseGame(false) after the end would set Playing again and let the clock
        // run on.
        if (State == GameState.Over)
            return;
        // Set before the event is raised, so listeners that ask IsPaused get the new answer. The
        // event is raised even if the state was the same before.
        State = pause ? GameState.Paused : GameState.Playing;
        MinigameEvents.TriggerGamePaused(pause);
    }

    /// <summary>The player leaves.</summary>
    public void Reset()
    {
        MinigameEvents.GameOverEvent -= OnGameOver;
        MinigameSoundManager.ResetMusic();
        // A victory still waiting would otherwise be reported after the stage's name has been
        // cleared below.
        StopRoutine(_victory);
        _victory = null;
        State = GameState.Over;
        // Disposed first, then set to null, so a second Reset finds nothing to dispose.
        // HeaderController takes the nulls as the sign that the duel was left and ignores volleys
        // that end later.
        DamagingSystem?.Dispose();
        CombatSystem?.Dispose();
        ScoringSystem?.Dispose();
        (DamagingSystem, CombatSystem, ScoringSystem) = (null, null, null);
        (AimTargetsController, _loadedStageId, CurrentScore, GameTime) = (null, "", ScoringSystem.ScoringType.None, 0);
    }

    public void OnGameOver(bool win, int score, bool skipping)
    {
        State = GameState.Over;
        (CurrentScore, _win) = ((ScoringSystem.ScoringType)score, win);
        // A second game over during the wait, such as a skip, replaces the first, so the old wait
        // can't report as well.
        StopRoutine(_victory);
        _victory = null;
        // A defeat counts as 0 here, whatever score came with the event.
        MinigamesManager.Instance.EndDuel(_loadedStageId, win ? score : 0);
        // With neither skip nor victory nothing is shown yet: the result waits for
        // OnFeedbackCompleted or FailStage.
        if (skipping)
            ShowEndGamePopup(win, score);
        else if (win)
            _victory = StartRoutine(Win());
    }

    /// <summary>The player's ship has burnt out.</summary>
    public void OnFeedbackCompleted()
    {
        // All three are needed: before a game over and after Reset the state is Over and _win may
        // be false, but CurrentScore is None, so feedback that ends then shows nothing.
        if (State == GameState.Over && !_win && CurrentScore == ScoringSystem.ScoringType.Defeat)
            ShowEndGamePopup(false, (int)CurrentScore);
    }

    /// <summary>Called by animations of the scene.</summary>
    public void FailStage() => ShowEndGamePopup(_win, (int)CurrentScore);

    /// <summary>Reports the victory. What the stage was worth before is noted first: the answer changes it.</summary>
    public void CompleteStage()
    {
        // Without a selected stage the score before counts as 0.
        _endGameContext.PreviousScore = MinigamesManager.Instance.TryGetSelectedMinigameStage(out var stage) ? stage.Score : 0;
        // The result is shown only from the success callback; a failure ends in a message box that
        // leads back.
        MinigamesManager.Instance.CompleteMinigameStage(_loadedStageId, (int)CurrentScore,
            new SemaphoreCallbackContainer<EventModel?>(OnCompleteStageSuccess, OnCompleteStageFailed, ReportCategory, 0));
    }

    public void ShowEndGamePopup(bool win, int score)
    {
        MinigameSoundManager.ResetMusic();
        // Raised after the music has been reset; MinigameSoundManager answers it with the closing
        // cue. Score and IsVictory still hold their old values here, so listeners should use the
        // arguments.
        MinigameEvents.TriggerOpenEndGame(win, score);
        // Nothing of the duel shines through its result.
        _headerController.SetVisibility(false, true);
        _weaponsController.SetVisibility(false, true);
        (_endGameContext.IsVictory, _endGameContext.Score) = (win, score);
        // One context object is used throughout, so it must be filled before this call.
        // PreviousScore is written only by CompleteStage; on the other paths it stays as it was, 0
        // in a new context.
        _endGameView.LoadAndShowWithContext(_endGameContext);
        (Score, IsVictory) = (score, win);
    }
    /// <summary>Sets them up in this order: targets ask which weapon is chosen, shots ask for the weapons of both sides.</summary>
    void SetupEntities(StageSettings stageSettings, int stageNumber)
    {
        var game = stageSettings.GameSettings;
        // HeaderController fills its bars from the same settings and writes what is left back here
        // after each volley, so both have to start from the same figures.
        CombatSystem!.SetPlayerData(game.PlayerShip.HullHp, game.PlayerShip.ShieldHp);
        CombatSystem.SetEnemyData(game.EnemyShip.HullHp, game.EnemyShip.ShieldHp);
        ScoringSystem!.SetScoreData(game.TwoStarRequirement, game.ThreeStarRequirement);
        if (HasEnemy())
            EnemyController!.Initialize(stageSettings);
        AimTargetsController = Scenes.FindAny<AimTargetsController>();
        if (AimTargetsController == null)
            Debug.LogError("No Aim Target Controller found in the scene.");
        else
            AimTargetsController.Initialize(stageSettings);
        SetupHeader(stageSettings);
        SetupWeapons(stageSettings);
        SetupQTE(stageSettings);
        // The alert works on the enemy itself, so it is left out when there is none.
        if (HasEnemy())
            _enemyAttackAlertController.Initialize(EnemyController!);
        CombatManager.Instance.SetupCombatEntities(stageNumber);
    }

    bool HasEnemy()
    {
        if (EnemyController != null)
            return true;
        Debug.LogError("No enemy Controller found in the scene.");
        return false;
    }

    IEnumerator Win()
    {
        yield return _endGameAppearTime;
        // Cleared before the report, so that OnGameOver or Reset don't later stop a routine that
        // has already run out.
        _victory = null;
        CompleteStage();
    }

    void OnCompleteStageSuccess(EventModel? stage) => ShowEndGamePopup(_win, (int)CurrentScore);

    void OnCompleteStageFailed(GSError? error)
    {
        Debug.LogError("Unable to open end game, stage not completed. Exiting");
        // A refusal gets the error text, any other failure the text for a victory that couldn't be
        // reported. Both boxes lead to the same callback.
        MessageBox.Show(MinigamesManager.IsRefusal(error)
            ? MinigameMessageBoxes.GetErrorMessageBox(_localeSettings)
            : MinigameMessageBoxes.GetUnreportedMessageBox(_localeSettings), OnMinigameErrorPopupClicked);
    }

    /// <summary>
    /// The answer isn't looked at: whichever way the box is closed, the player goes back.
    /// </summary>
    static void OnMinigameErrorPopupClicked(MessageBox.ButtonResult answer) => SectionManager.GoBack();
}
