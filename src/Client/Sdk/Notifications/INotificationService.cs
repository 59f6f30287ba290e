using System;
using System.Collections.Generic;

namespace Halvane;

/// <summary>Takes what notifications carry, as JSON, from the system's layer.</summary>
public interface INotificationService
{
    void NotificationOpened(bool isRemote, string notificationPayload);
    void NotificationReceived(bool isRemote, string notificationPayload);
    void SetOnNotificationOpen(Action<bool, Dictionary<string, object?>> callback);
}
