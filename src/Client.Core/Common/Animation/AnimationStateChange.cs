namespace Vantro.Client.Animation;

/// <summary>Writes to parameters of its animator when the state that it stands on is entered and left.</summary>
public class AnimationStateChange : AnimatorStateListener
{
    [Stored] string _stateName = "";

    /// <summary>True while the named state is current.</summary>
    [Stored(Optional = true)] string _boolParameterName = "";

    /// <summary>Set at both ends of the named state.</summary>
    [Stored(Optional = true)] string _triggerParameterName = "";

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => Write(animator, state, true);

    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) => Write(animator, state, false);

    void Write(Animator animator, AnimatorStateInfo state, bool entered)
    {
        var isNamed = state.IsName(_stateName);
        if (!string.IsNullOrEmpty(_boolParameterName))
            animator.SetBoolWrapper(_boolParameterName, isNamed == entered);
        if (!string.IsNullOrEmpty(_triggerParameterName) && isNamed)
            animator.SetTriggerWrapper(_triggerParameterName);
    }
}
