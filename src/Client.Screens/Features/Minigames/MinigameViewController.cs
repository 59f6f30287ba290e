/*
 * Runs a duel's screen from loading to leaving. AboutToShow subscribes to the events, sets the
 * stage and requests the background and the enemy's ship; OnShipLoaded places the ship and only
 * then builds the stage. The exit button, the back key and a pause of the app all lead to
 * OnExitClicked, which pauses the game and asks, and Leave acts on the answer. AboutToHide undoes
 * it all. The field _shipLoader is set between showing and hiding, and other methods read it as
 * the sign that the screen is in use.
 */
using Vantro.Orvex.Minigames.Analytics;
using Vantro.Orvex.Minigames.Game;
using Vantro.Orvex.Minigames.Game.Utils;
using GameManager = Vantro.Orvex.Minigames.Game.GameManager;
using MinigameEvents = Vantro.Orvex.Minigames.Game.MinigameEvents;

namespace Vantro.Orvex.Minigames;

/// <summary>Brings the ships of a stage into its scene, lets the duel begin, and offers the way out of it.</summary>
public class MinigameViewController : ViewController<MinigameContext>
{
    const long NoSkin = -1;

    [Stored] GenericButtonWidget _exitButton;
    [Stored] BackButtonViewController _backKey;
    [Stored] MinigamesLocaleSettings _localeSettings;

    SceneObject? _shipLoader;
    SceneObject? _ship;
    AssetBundleResource? _shipResource;
    AssetBundleResource? _backgroundResource;
    bool _isAway;

    static GameManager Game => GameManager.Instance;
    static MinigamesManager Minigames => MinigamesManager.Instance;

    protected override void AboutToShow()
    {
        // Without a context nothing is set up, and _shipLoader stays null, so that AboutToHide has
        // nothing to undo.
        if (m_context == null)
            return;

        _shipLoader = AssetBundleResource.CreateTrackerObject(nameof(MinigameViewController));
        OnClick(_exitButton, OnExitClicked);
        Hear(ref _backKey.OnBackButtonClicked, OnBackKey);
        Hear(ref MinigameEvents.GameStartedEvent, OnGameStarted);
        Hear(ref MinigameEvents.GameOverEvent, OnGameOver);
        Game.SetMinigameStageData(m_context.StageSettings.Id);
        // There is nothing to leave yet; OnGameStarted brings the button back.
        _exitButton.SceneObject.SetActive(false);

        if (m_context.StageSettings.Background != "")
        {
            _backgroundResource = AssetBundleResource.GenerateAssetBundleResource(m_context.StageSettings.Background);
            ShipAssetSpawner.RequestShipMeshSpawn(_backgroundResource, OnBackgroundLoaded, _shipLoader);
        }

        // The background may be loading already when the ship turns out to be missing. It hangs on
        // the same loader, so AboutToHide clears it too.
        if (!ShipCosmeticsUtils.TryGetShipResource(m_context.EnemyShipGuid, NoSkin, out _shipResource))
        {
            OnShipMissing();
            return;
        }

        Hear(ref _shipResource.DidFailLoadEvent, OnShipFailed);
        ShipAssetSpawner.RequestShipMeshSpawn(_shipResource, OnShipLoaded, _shipLoader);
    }

    protected override void AboutToHide()
    {
        if (_shipLoader == null)
            return;

        // The handlers go before the loader does, so that a load which completes late can't put a
        // model into a scene that was left.
        if (_shipResource != null)
            _shipResource.DidCompleteLoadEvent -= OnShipLoaded;

        if (_backgroundResource != null)
            _backgroundResource.DidCompleteLoadEvent -= OnBackgroundLoaded;
        _shipLoader.DestroyWithAssets();
        (_shipLoader, _ship, _shipResource, _backgroundResource) = (null, null, null, null);
        Minigames.StageLoader.ResetCurrentStage();
        Game.Reset();
        MinigameSoundManager.Instance.RemoveListeners();
        CombatManager.Instance.Reset();
    }

    protected override void OnPaused(bool paused) => _isAway = paused;

    /// <summary>Nobody is shot at who doesn't look. A duel that is loading meanwhile begins only then.</summary>
    protected override void OnUpdate()
    {
        // Asked in every update while the app is paused, as OnExitClicked does nothing until the
        // game is playing.
        if (_isAway)
            OnExitClicked();
    }

    void OnBackgroundLoaded(AssetBundleResource resource)
    {
        resource.DidCompleteLoadEvent -= OnBackgroundLoaded;
        Instantiate((SceneObject)resource.LoadedResource!, Game.BackgroundHolder);
    }

    void OnShipLoaded(AssetBundleResource resource)
    {
        resource.DidCompleteLoadEvent -= OnShipLoaded;
        // The ship's effects and targets have the same measures.
        var place = Game.EnemyHolder;
        (place.LocalPosition, place.LocalRotation, place.LocalScale) = (m_context.EnemyShipPosition, Turns.FromDegrees(m_context.EnemyShipRotation), m_context.EnemyShipScale);
        // The holder has its measures by now, and the ship is put under it.
        _ship = AssetLODStreaming.Wrap(resource, place);
        Scenes.FindAny<EnemyController>()!.FxHandle.SetModel(_ship);
        if (Game.EnemyTransitionRunner != null)
            Game.EnemyTransitionRunner.InitTransition(_ship, null);
        // Comes last, when the ship stands in its place and the effects know it. If the ship fails
        // to load, no stage is built.
        Minigames.StageLoader.BuildStage();
    }

    void OnShipFailed(AssetBundleResource resource, string error) => OnShipMissing();

    /// <summary>Nobody is left in an empty scene.</summary>
    void OnShipMissing() =>
        MessageBox.Show(MinigameMessageBoxes.GetErrorMessageBox(_localeSettings), static _ => SectionManager.GoBack());

    void OnGameStarted() => _exitButton.SceneObject.SetActive(true);
    void OnGameOver(bool win, int score, bool skipping) => _exitButton.SceneObject.SetActive(false);

    bool OnBackKey()
    {
        OnExitClicked();
        // True even if no question was asked because the game isn't playing.
        return true;
    }

    void OnExitClicked()
    {
        if (!Game.IsPlaying())
            return;

        Game.PauseGame(true);
        // One value picks both the question and its handler, so that they can't disagree. A
        // skippable stage outside the first step gets the plain question, and a yes there ends it
        // with no win and a score of 0.
        var completes = m_context.StageSettings.GameSettings.SkippableStage && Minigames.IsFirstStep;
        MessageBox.Show(MinigameMessageBoxes.GetSkipStageMessageBox(_localeSettings, completes),
            completes ? OnMinigameSkipStageDuringFtuePopupClicked : OnMinigameSkipStagePopupClicked);
    }

    void OnMinigameSkipStagePopupClicked(MessageBox.ButtonResult answer) => Leave(answer, win: false, score: 0, skipping: true);

    /// <summary>A stage of a player's first steps can be skipped, and counts as won.</summary>
    void OnMinigameSkipStageDuringFtuePopupClicked(MessageBox.ButtonResult answer) => Leave(answer, win: true, score: 1, skipping: false);

    /// <summary>A volley may have ended the duel behind the question, or a link has led away from it.</summary>
    void Leave(MessageBox.ButtonResult answer, bool win, int score, bool skipping)
    {
        // AboutToHide has cleared the loader if the screen was left while the question stood open.
        if (_shipLoader == null)
            return;

        // The pause ends with either answer; after a no the duel simply goes on.
        Game.PauseGame(false);
        if (!answer.IsYes() || !Game.IsPlaying())
            return;
        // Set before the event, so that listeners to the end of the game find the outcome in
        // place. It is a skip even where the stage counts as won.
        Minigames.MinigamesAnalyticsHelper.AnalyticsObject.UpdateOutcome(MinigameOutcome.Skip);
        MinigameEvents.TriggerGameOver(win, score, skipping);
    }
}
