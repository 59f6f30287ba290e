/// <summary>Posts the game event that an animation asks for.</summary>
public class TriggerGameEvent : Behaviour
{
    public void TriggerEvent(GameEventAnimationEvent obj) => obj.Event.Post();
}
