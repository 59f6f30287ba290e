namespace Vantro.Engine;

/// <summary>Lets a state be heard as it begins.</summary>
public sealed class SoundOnEntry : AnimatorStateListener
{
    [Stored] public string EventName = "";

    protected internal override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer)
    {
        if (AudioManager.Instance is { } manager)
        {
            manager.Post(EventName);
        }
    }
}
