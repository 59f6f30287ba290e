/*
 * Posts its stored event when the animator enters a state, and posts nothing as long as Hub.Events
 * is null.
 */
#nullable enable
using Vantro.Client.Core;
using Vantro.Engine;

namespace Vantro.Client.Cinematic;

/// <summary>Tells the game that a state begins.</summary>
public class AnimatorEventTriggerOnStateEnter : AnimatorStateListener
{
    [Stored] HashedGameEvent _eventId = new();

    protected override void OnStateEntered(Animator animator, AnimatorStateInfo state, int layer) => Hub.Events?.EventMessenger.PostEvent(_eventId, null);
}
