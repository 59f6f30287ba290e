/*
 * Stores notifications by producer type and announces each change. They come in a server reply,
 * which ParseBinaryObject keeps in _received until HandleResponseData, or singly as a push. Both
 * ways end in UpdatePlayerNotifications, which empties the store, sorts the arrivals, runs the
 * post-processors and raises an event for each type. InjectNotification goes round this and adds
 * to what is there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>Sorts what the server has to tell the player by who tells it. Each arrival takes the place of the one before.</summary>
public class NotificationsService : GSService, IBinaryDataContainer<EntityGroup, Type>
{
    const string RtcTarget = "user_notification";

    readonly Dictionary<NotificationProducerType, List<Notification>> _playerNotifications = new();
    /// <summary>
    /// At most one for each type; a second is refused with an error until the first is removed.
    /// </summary>
    readonly Dictionary<NotificationProducerType, Action<List<Notification>>> _postProcessors = new();

    /// <summary>Have come and aren't sorted yet.</summary>
    List<Notification> _received = new();

    public NotificationsService(ServerContext ctx) : base(ctx) => ListenForPushes();

    /// <summary>The notifications of the latest arrival.</summary>
    public List<Notification> GetNotifications(NotificationProducerType type) => _playerNotifications.GetValueOrDefault(type) ?? new List<Notification>();

    /// <summary>Works on the notifications of a type before anybody hears of them.</summary>
    public void AddPostProcessor(NotificationProducerType type, Action<List<Notification>> postProcessor)
    {
        if (!_postProcessors.TryAdd(type, postProcessor))
            Debug.LogErrorFormat("[NotificationsService] Failed to add post processor for {0}, one as already been added!", type);
    }

    public void RemovePostProcessor(NotificationProducerType type) => _postProcessors.Remove(type);

    public void InjectNotification(Notification notification)
    {
        // Added to the current ones without clearing them, and the post-processor doesn't run.
        Sort(notification);
        NotificationsEvents.TriggerNotificationsChangedEvent(notification.ProducerType);
    }

    public void UpdatePlayerNotifications()
    {
        // Swapped for an empty list first, so that nothing is sorted twice when a listener sets
        // off another update.
        var received = _received;
        _received = new List<Notification>();
        // Drops the lists but doesn't empty them, so a list handed out earlier keeps its content.
        // Types that aren't in this arrival become empty and get no event.
        _playerNotifications.Clear();
        received.ForEach(Sort);

        foreach (var type in received.Select(notification => notification.ProducerType).Distinct().ToList())
        {
            // Gets the stored list itself, so its edits last, and runs before the event so that
            // listeners find the result.
            OneByOne.Try(this, "with its news of " + type, service => service._postProcessors.GetValueOrDefault(type)?.Invoke(service.GetNotifications(type)));
            NotificationsEvents.TriggerNotificationsChangedEvent(type);
        }
    }

    /// <summary>A notification that has expired on its way is dropped.</summary>
    public void NotificationAddedRtcEventHandler(RealtimeDataPayload data)
    {
        // Without an expiry time the comparison with null is false, and the notification is kept.
        if (!RealtimeJsonHelper.TryParseJsonData<Notification>(IncrementalJsonParsing, data.Data, out var notification) ||
            notification.ExpiryTimestamp?.ToDateTime() < DateTimeUtils.UtcNow)
            return;

        _received.Add(notification);
        UpdatePlayerNotifications();
    }

    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData) => true;

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        // Only parsed here; sorting and events wait for HandleResponseData.
        if (entityGroup.Type == Type.Notifications)
            _received = NotificationsResponse.Parser.ParseFrom(entityGroup.Group).Notifications.ToList();
    }

    public void HandleResponseData(Type type)
    {
        if (type == Type.Notifications)
            UpdatePlayerNotifications();
    }

    protected override void RegisterEvents(ServerContext ctx) =>
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(this, Type.Notifications);

    protected override void UnregisterEvents(ServerContext ctx) => RemovePostProcessor(NotificationProducerType.PlatformChest);

    void Sort(Notification notification)
    {
        // The first notification of a type creates its list; the others follow in order of
        // arrival.
        if (!_playerNotifications.TryGetValue(notification.ProducerType, out var ofType))
            _playerNotifications[notification.ProducerType] = ofType = new List<Notification>();
        ofType.Add(notification);
    }

    /// <summary>
    /// Pushes are optional: without a RealtimeService, only replies bring notifications.
    /// </summary>
    void ListenForPushes() => Services.GetService<RealtimeService>()?.RegisterDataByTargetListener(RtcTarget, NotificationAddedRtcEventHandler);
}
