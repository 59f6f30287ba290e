namespace Vantro.Engine;

/// <summary>Hears of a state's life. A class of its own with stored fields, put on states in the content.</summary>
public abstract class AnimatorStateListener
{
    protected internal virtual void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) { }

    /// <summary>Once a frame while the state is current.</summary>
    protected internal virtual void OnStateUpdated(Animator animator, AnimatorStateInfo state, int layer) { }

    protected internal virtual void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) { }

    /// <summary>Tells listeners of a group of states the state that it is entered by.</summary>
    protected internal virtual void OnGroupEntered(Animator animator, AnimatorStateInfo state, int layer) { }

    /// <summary>Tells listeners of a group of states the last state of it.</summary>
    protected internal virtual void OnGroupLeft(Animator animator, AnimatorStateInfo state, int layer) { }
}
