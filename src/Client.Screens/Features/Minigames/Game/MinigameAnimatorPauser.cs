/*
 * Sets the animator's speed to 0 on a pause and gives it back afterwards.
 */
namespace Vantro.Orvex.Minigames.Game.Utils;

/// <summary>Lets an animation stand still while the game is paused.</summary>
public class MinigameAnimatorPauser : Behaviour
{
    Animator Animator => Beside(ref field);
    float _animatorSpeed = 1;

    protected override void OnCreated()
    {
        MinigameEvents.GamePausedEvent += OnGamePausedEventHandler;
    }

    void OnGamePausedEventHandler(bool isPaused)
    {
        // A second pause in a row finds speed 0 and is passed over; otherwise it would store 0,
        // and the animation would never go on.
        if (isPaused && Animator.Speed > 0)
            (_animatorSpeed, Animator.Speed) = (Animator.Speed, 0);
        else if (!isPaused)
            (Animator.Enabled, Animator.Speed) = (true, _animatorSpeed);
    }
}
