namespace Vantro.Orvex.Minigames.Game;

/// <summary>What the player feels: that the fight begins, and that their ship was hit.</summary>
public class FeedbackController : Behaviour
{
    const float VisibleValue = 1;
    const float InvisibleValue = 0;

    static readonly int PlayerHit = NameHash.Of("PlayerHit");

    [Stored] Animator _animator;
    [Stored] CanvasGroup _shieldFrame;
    [Stored] float _shieldFrameFadeDuration = 0.16f;
    [Stored] SceneObject _startContainer;

    protected override void OnStarted()
    {
        MinigameEvents.PlayerShipLifeUpdatedEvent += OnPlayerHit;
        MinigameEvents.ShipShieldPointsDepletedEvent += OnShieldHit;
    }

    public void ShowStartGameFeedback() => _startContainer.SetActive(true);

    /// <summary>Shots that land after a victory do no harm, and the report comes up meanwhile.</summary>
    void OnPlayerHit()
    {
        if (!GameManager.Instance.IsWon())
            _animator.SetTriggerSafe(PlayerHit);
    }

    void OnShieldHit(float damage, bool onPlayer)
    {
        if (!onPlayer)
            return;
        _shieldFrame.SceneObject.SetActive(true);
        Tweens.Kill(_shieldFrame);
        Tweens.Fade(_shieldFrame, VisibleValue, _shieldFrameFadeDuration).OnComplete(() => Tweens.Fade(_shieldFrame, InvisibleValue, _shieldFrameFadeDuration * 3));
    }
}
