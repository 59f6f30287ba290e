using System.Collections.Generic;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Services;

/// <summary>Notices for players who have come to a certain point of their game.</summary>
public class PlayerLifeCycleDataContainer : IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>
{
    public HubEvent<IList<PlayerlifecycleNotification>> PlcNotificationsReceivedEvent;

    /// <summary>What the last answer told that told anything.</summary>
    public IList<PlayerlifecycleNotification> PlcNotifications { get; private set; } = [];

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        PlcNotifications = [];
        if (entityGroup.Type != EntityGroup.Types.Type.PlayerlifecycleNotification)
            return;

        PlcNotifications = Notifications.Parser.ParseFrom(entityGroup.Group).PlayerlifecycleNotifications;
        PlcNotificationsReceivedEvent.Raise(PlcNotifications);
    }
}
