using Vantro.Engine;

namespace Vantro.Orvex.Minigames.Game.Utils;

/// <summary>Lets an animation stand still while the game is paused.</summary>
public class MinigameAnimatorPauser : Behaviour
{
    Animator _animator = null!;
    float _animatorSpeed = 1;

    protected override void OnCreated()
    {
        _animator = GetComponent<Animator>()!;
        MinigameEvents.GamePausedEvent += OnGamePausedEventHandler;
    }

    protected override void OnDestroyed() => MinigameEvents.GamePausedEvent -= OnGamePausedEventHandler;

    void OnGamePausedEventHandler(bool isPaused)
    {
        if (isPaused && _animator.Speed > 0)
            (_animatorSpeed, _animator.Speed) = (_animator.Speed, 0);
        else if (!isPaused)
            (_animator.Enabled, _animator.Speed) = (true, _animatorSpeed);
    }
}
