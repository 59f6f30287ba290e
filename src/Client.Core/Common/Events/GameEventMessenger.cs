/*
 * Keeps two tables of delegates, one by event and one by the hash of an event's group, and calls
 * the matching ones synchronously when an event is posted. The int and GameEvents overloads only
 * convert their argument to a HashedGameEvent, so posting and listening meet on the same key
 * whichever form the callers use. Calls go through RaiseBy, so a listener that throws is logged
 * and the others still run. Nothing is queued: an event without listeners is gone.
 */
using System.Collections.Generic;
using System.Linq;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Vantro.Client.Core;

/// <summary>Delivers game events at once: to the listeners of the event's group, then to its own.</summary>
public class GameEventMessenger
{
    /// <summary>
    /// Keys compare by their two hashes, so separate HashedGameEvent instances for one event share
    /// an entry. A value turns null when its last callback is removed, while the key stays.
    /// </summary>
    readonly Dictionary<HashedGameEvent, GameEventCallback?> _eventListeners = new();
    readonly Dictionary<int, GameEventCallback?> _groupListeners = new();

    /// <summary>
    /// The number is taken as a GameEvents value; one that no member has makes the HashedGameEvent
    /// constructor throw.
    /// </summary>
    public void PostEvent(int gameEvent, object? data) => PostEvent((GameEvents)gameEvent, data);
    public void PostEvent(GameEvents gameEvent, object? data) => PostEvent(new HashedGameEvent(gameEvent), data);

    public void PostEvent(HashedGameEvent gameEvent, object? data)
    {
        _groupListeners.GetValueOrDefault(gameEvent.HashedGroup)?.RaiseBy(listener => listener(gameEvent, data));
        // Looked up after the group has been told, so a group listener that adds or removes a
        // listener of this event changes who is called here. Changes made by the event's own
        // listeners count from the next post.
        _eventListeners.GetValueOrDefault(gameEvent)?.RaiseBy(listener => listener(gameEvent, data));
    }

    public void AddSpecificEventListener(int eventToListenFor, GameEventCallback callback) =>
        AddSpecificEventListener((GameEvents)eventToListenFor, callback);

    public void AddSpecificEventListener(GameEvents eventToListenFor, GameEventCallback callback) =>
        AddSpecificEventListener(new HashedGameEvent(eventToListenFor), callback);

    public void AddSpecificEventListener(HashedGameEvent eventToListenFor, GameEventCallback callback) =>
        Add(_eventListeners, eventToListenFor, callback);

    public void RemoveSpecificEventListener(int eventToListenFor, GameEventCallback callback) =>
        RemoveSpecificEventListener((GameEvents)eventToListenFor, callback);

    public void RemoveSpecificEventListener(GameEvents eventToListenFor, GameEventCallback callback) =>
        RemoveSpecificEventListener(new HashedGameEvent(eventToListenFor), callback);

    public void RemoveSpecificEventListener(HashedGameEvent eventToListenFor, GameEventCallback callback) =>
        Remove(_eventListeners, eventToListenFor, callback);

    public void AddGroupListener(int hashedGameEventGroup, GameEventCallback callback) =>
        Add(_groupListeners, hashedGameEventGroup, callback);

    public void RemoveGroupListener(int hashedGameEventGroup, GameEventCallback callback) =>
        Remove(_groupListeners, hashedGameEventGroup, callback);

    /// <summary>Drops an object's handlers of single events, but not those of groups.</summary>
    public void RemoveSpecificEventListenerForAllCallbacks(object listener)
    {
        // Matches by the delegate's Target. A static method has none, and a lambda that captures
        // locals has its closure there, so neither is found by passing the object that registered
        // it.
        var held = from entry in _eventListeners
                   where entry.Value != null
                   from GameEventCallback callback in entry.Value.GetInvocationList()
                   where ReferenceEquals(callback.Target, listener)
                   select (entry.Key, callback);

        // ToList completes the query before the first removal, since the removals write to the
        // dictionary that the query reads.
        foreach (var (gameEvent, callback) in held.ToList())
            RemoveSpecificEventListener(gameEvent, callback);
    }

    /// <summary>A handler is held once; adding it again moves it to the end.</summary>
    static void Add<TKey>(Dictionary<TKey, GameEventCallback?> listeners, TKey key, GameEventCallback callback) where TKey : notnull =>
        listeners[key] = listeners.GetValueOrDefault(key) - callback + callback;

    static void Remove<TKey>(Dictionary<TKey, GameEventCallback?> listeners, TKey key, GameEventCallback callback) where TKey : notnull
    {
        // Removing from an unknown key does nothing and creates no entry; removing a callback that
        // isn't held leaves the delegate as it was.
        if (listeners.TryGetValue(key, out var held))
            listeners[key] = held - callback;
    }
}
