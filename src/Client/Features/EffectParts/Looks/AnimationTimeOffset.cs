namespace Vantro.Client.Effects;

/// <summary>Begins an animation anywhere, so that copies of one effect don't move in step.</summary>
public class AnimationTimeOffset : Behaviour
{
    protected override void OnStarted()
    {
        if (GetComponent<Animator>() is { } animator)
            animator.Play(animator.GetCurrentState(0).FullNameHash, 0, SharedDice.Value);
    }
}
