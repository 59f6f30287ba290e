/*
 * Holds chat news in three lists and one bit per event type, so that it can be announced together.
 * The owner asks ShouldFireEvents and then calls FireEvents, which passes the lists on through
 * ChatEvents and leaves the container empty.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Gathers what happened in the chat until the end of the tick.</summary>
public class ChatEventContainer
{
    /// <summary>
    /// Block is 2, NewMessage 3 and Unblock 4, so the mask is 4 + 8 + 16 = 28. Report and Chat lie
    /// outside it and can't cause firing alone.
    /// </summary>
    const int AnnouncedEvents = 1 << (int)ChatEventType.Block | 1 << (int)ChatEventType.NewMessage | 1 << (int)ChatEventType.Unblock;

    readonly List<string> _mutedPlayers = [];
    readonly List<string> _unmutedPlayers = [];
    readonly List<Message> _newMessages = [];
    int _triggeredEvents;

    public void AddNewMessage(Message message)
    {
        _newMessages.Add(message);
        TriggerEvent(ChatEventType.NewMessage);
    }

    public void AddMutedPlayer(string player)
    {
        _mutedPlayers.Add(player);
        TriggerEvent(ChatEventType.Block);
    }

    /// <summary>Told only once <see cref="ChatEventType.Unblock"/> was triggered.</summary>
    public void AddUnmutePlayer(string player) => _unmutedPlayers.Add(player);

    public void TriggerEvent(ChatEventType eventType) => _triggeredEvents |= 1 << (int)eventType;

    /// <summary>
    /// The shift binds tighter than the &amp;, so the bit is made first and then tested.
    /// </summary>
    public bool IsEventToggled(ChatEventType eventType) => (_triggeredEvents & 1 << (int)eventType) != 0;

    public bool ShouldFireEvents() => (_triggeredEvents & AnnouncedEvents) != 0;

    public void FireEvents()
    {
        // Cleared first: what a listener adds waits for the next tick.
        var newMessages = IsEventToggled(ChatEventType.NewMessage) ? _newMessages.ToArray() : [];
        // ToArray copies, so the clearing below doesn't empty what is about to be told. A list
        // whose bit isn't set is dropped unheard.
        var muted = IsEventToggled(ChatEventType.Block) ? _mutedPlayers.ToArray() : [];
        var unmuted = IsEventToggled(ChatEventType.Unblock) ? _unmutedPlayers.ToArray() : [];
        Clear();

        foreach (var message in newMessages)
            ChatEvents.TriggerNewMessageStateEvent(message);
        foreach (var player in muted)
            ChatEvents.TriggerPlayerMutedStateEvent(player);
        foreach (var player in unmuted)
            ChatEvents.TriggerPlayerUnmutedStateEvent(player);
    }

    public void Clear()
    {
        _newMessages.Clear();
        _mutedPlayers.Clear();
        _unmutedPlayers.Clear();
        _triggeredEvents = 0;
    }
}
