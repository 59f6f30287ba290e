namespace Vantro.Client.Cinematic;

/// <summary>The animator's "Wait" is true until the state's clip has played once.</summary>
public class AnimationWait : AnimatorStateListener
{
    static readonly int Wait = NameHash.Of("Wait");

    [Stored] public bool EnableWait = true;

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (EnableWait)
            animator.SetBoolSafe(Wait, true);
    }

    protected override void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (state.NormalisedTime >= 1)
            animator.SetBoolSafe(Wait, false);
    }
}
