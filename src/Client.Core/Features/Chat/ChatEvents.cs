/*
 * Offers static events that anyone can subscribe to, each with a trigger that raises it at once.
 * ChatEventContainer.FireEvents calls the triggers for messages, muting and unmuting; the one for
 * new channels isn't raised from there.
 */
namespace Vantro.OrvexServer.Events;

/// <summary>News from the chat.</summary>
public static class ChatEvents
{
    public static HubEvent<string> OnPlayerMutedEvent;
    public static HubEvent<string> OnPlayerUnmutedEvent;
    public static HubEvent<Message> OnNewMessageEvent;
    public static HubEvent<string> OnNewChannelEvent;

    public static void TriggerPlayerMutedStateEvent(string player) => OnPlayerMutedEvent.Raise(player);
    public static void TriggerPlayerUnmutedStateEvent(string player) => OnPlayerUnmutedEvent.Raise(player);
    public static void TriggerNewMessageStateEvent(Message message) => OnNewMessageEvent.Raise(message);
    public static void TriggerNewChannelStateEvent(string channelID) => OnNewChannelEvent.Raise(channelID);
}
