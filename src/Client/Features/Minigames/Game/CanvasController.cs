/*
 * Shows and hides a panel through the alpha and input flags of its canvas group. OnCreated hides
 * it until Initialize hands over the stage settings and fades it in. From then on OnUpdate hides
 * it at once when a message opens and fades it in when the message closes, until SetVisibility is
 * told that the game is over.
 */
namespace Vantro.Orvex.Minigames.Game;

/// <summary>A panel of the duel. It can't be seen before the duel begins, nor behind a message.</summary>
public abstract class CanvasController : Behaviour
{
    [Stored] protected CanvasGroup _canvasGroup;
    [Stored] protected float _showFadeTime = 1;

    protected StageSettings? _settings;
    protected bool _shouldUpdate;
    protected bool _onPopupOpen;
    protected Tween? _fadeTween;

    protected override void OnCreated()
    {
        SetShouldUpdate();
        SetVisibility(false, false);
    }

    protected override void OnUpdate()
    {
        // _onPopupOpen is the state last acted upon, so SetVisibility runs once per change. Called
        // in each frame, it would keep restarting the fade.
        if (!_shouldUpdate || _settings == null || MessageBox.IsMessageBoxVisible == _onPopupOpen)
            return;
        _onPopupOpen = MessageBox.IsMessageBoxVisible;
        SetVisibility(!_onPopupOpen, false);
    }

    /// <summary>Whether it makes way for messages.</summary>
    public virtual void SetShouldUpdate() => _shouldUpdate = true;

    public virtual void Initialize(StageSettings stageSettings)
    {
        _settings = stageSettings;
        SetVisibility(true, false);
    }

    /// <param name="gameOver">It stays as it is from now on.</param>
    public void SetVisibility(bool visible, bool gameOver)
    {
        // A fade left running would raise the alpha again after the panel was hidden.
        _fadeTween?.Kill();
        _fadeTween = null;
        if (visible)
            _fadeTween = Tweens.Fade(_canvasGroup, 1, _showFadeTime);
        else
            _canvasGroup.Alpha = 0;
        _canvasGroup.Interactable = _canvasGroup.BlocksRaycasts = visible;
        // This can clear the flag but not set it again.
        _shouldUpdate &= !gameOver;
    }

    public void SetInstantVisibility(bool visible)
    {
        _fadeTween?.Kill();
        _fadeTween = null;
        _canvasGroup.Alpha = visible ? 1 : 0;
        _canvasGroup.Interactable = _canvasGroup.BlocksRaycasts = visible;
    }
}
