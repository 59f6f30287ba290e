namespace Vantro.Client.Cinematic;

/// <summary>Posts a game event when an animator enters or leaves a state, or the group that it stands at.</summary>
public abstract class AnimatorEventTriggerAbstractState : AnimatorStateListener
{
    [Stored] HashedGameEvent _eventId = new();

    protected void Post()
    {
        Hub.Events.EventMessenger.PostEvent(_eventId, null);
    }
}

public class AnimatorEventTriggerOnStateEnter : AnimatorEventTriggerAbstractState
{
    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => Post();

    protected override void OnGroupEntered(Animator animator, AnimatorStateInfo state, int layer) => Post();
}

public class AnimatorEventTriggerOnStateExit : AnimatorEventTriggerAbstractState
{
    protected override void OnStateLeft(Animator animator, AnimatorStateInfo state, int layer) => Post();

    protected override void OnGroupLeft(Animator animator, AnimatorStateInfo state, int layer) => Post();
}
