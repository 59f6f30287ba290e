/*
 * Fills a tile with a stage's texts, score and state, and launches the stage when the play button
 * is pressed. Binding only hooks up the button; SetWidgetData does the drawing and can be extended
 * by a derived widget. The look of the tile comes from one number, which StateOf works out and the
 * animator receives.
 */
namespace Vantro.Orvex.Minigames;

/// <summary>A stage: its name, how the player stands in it, and perhaps the way into it.</summary>
public class MinigameStageWidgetBase : Widget<MinigameStageWidgetContext>
{
    /// <summary>
    /// The animator gets these as numbers, from Locked as 0 to CompletedGold as 3, so a change of
    /// order changes what it shows.
    /// </summary>
    public enum TileState
    {
        Locked, Active, Completed,

        /// <summary>Won with all stars.</summary>
        CompletedGold
    }

    const int AllStars = 3;

    static readonly int State = NameHash.Of("State");

    [Stored] protected MinigamesLocaleSettings _localeSettings;
    [Stored] Animator _animator;
    [Stored] TextLocalizer _title;
    [Stored(Optional = true)] TextLocalizer? _subtitle;
    [Stored] TextLocalizer _unlockCondition;
    [Stored] MinigameStageScoreWidget _score;
    [Stored(Optional = true)] GenericButtonWidget? _playButton;
    [Stored(Optional = true)] LocaleTextContext? _playText;
    [Stored(Optional = true)] LocaleTextContext? _replayText;

    protected override void OnDidBindContext() => OnClick(_playButton, OnPlayButtonClicked);

    protected override void SetWidgetData()
    {
        var stage = m_context.Stage;
        Say(_title, _localeSettings.Title);
        Say(_subtitle, _localeSettings.Subtitle);
        Say(_unlockCondition, _localeSettings.UnlockCondition);
        // The score widget is released first, as it may still hold the context of an earlier call.
        _score.ReleaseDataContext();
        _score.BindDataContext(DataProvider, new MinigameStageScoreWidgetContext(stage.Score));
        if (_playButton != null)
        {
            _playButton.OverrideTextContext(stage.IsCompleted() ? _replayText : _playText);
            _playButton.SemaphoreButtonListener.Interactable = !stage.Locked;
        }

        _animator.SetIntegerSafe(State, (int)StateOf(stage.Locked, stage.Score));
    }

    /// <summary>
    /// The lock outweighs the score: a locked stage with 3 stars is still Locked. Unlocked, 0 gives
    /// Active, 1 or 2 Completed, and 3 CompletedGold.
    /// </summary>
    static TileState StateOf(bool isLocked, int score) => isLocked ? TileState.Locked : score switch
    {
        0 => TileState.Active,
        AllStars => TileState.CompletedGold,
        _ => TileState.Completed
    };

    void Say(TextLocalizer? label, LocaleTextContext text)
    {
        // The stage's id goes into a new context, not into the one from the settings, which other
        // tiles use as well.
        if (label != null)
            label.SetContext(new LocaleTextContext(text) { IdentifierParameters = [m_context.Stage.ConfigId] });
    }

    void OnPlayButtonClicked() => MinigamesManager.Instance.LaunchStage(m_context.Minigame.ConfigId, m_context.Stage.ConfigId, m_context.Stage.EventId, false);
}
