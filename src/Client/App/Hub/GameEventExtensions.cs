namespace Vantro.Client.Core;

/// <summary>Posts and follows the cues of the game: <c>GameEvents.SHIP_STOP_ENGINE.Post(ship)</c>.</summary>
public static class GameEventExtensions
{
    static GameEventMessenger Messenger => Hub.Events.EventMessenger;

    extension(GameEvents gameEvent)
    {
        public void Post(object? data = null) => Messenger.PostEvent(gameEvent, data);
        public void Subscribe(GameEventCallback callback) => Messenger.AddSpecificEventListener(gameEvent, callback);
        public void Unsubscribe(GameEventCallback callback) => Messenger.RemoveSpecificEventListener(gameEvent, callback);
    }

    extension(HashedGameEvent gameEvent)
    {
        public void Post(object? data = null) => Messenger.PostEvent(gameEvent, data);
        public void Subscribe(GameEventCallback callback) => Messenger.AddSpecificEventListener(gameEvent, callback);
        public void Unsubscribe(GameEventCallback callback) => Messenger.RemoveSpecificEventListener(gameEvent, callback);
    }
}
