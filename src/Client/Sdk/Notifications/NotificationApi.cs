/*
 * Offers notifications to the game by passing each call on: showing and cancelling to the native
 * service, tokens and status to PushTokenProvider, opened notifications to the notification
 * service. It keeps no state beyond these three. Constructing it also connects analytics to the
 * token provider's events, so a second instance on the same provider would report everything
 * twice.
 */
using System;
using System.Collections.Generic;

namespace Halvane;

public class NotificationApi : INotificationApi
{
    readonly INotificationNativeService _nativeService;
    readonly PushTokenProvider _pushTokenProvider;
    readonly INotificationService _notificationService;

    public NotificationApi(
        INotificationNativeService nativeService, PushTokenProvider pushTokenProvider, INotificationService notificationService, INotificationAnalytics analytics)
    {
        (_nativeService, _pushTokenProvider, _notificationService) = (nativeService, pushTokenProvider, notificationService);
        SetOnPushTokenRetrieveError(analytics.TrackPushTokenRegisterError);
        // PushTokenProvider subscribes its own handler in its constructor, so the token is already
        // stored when analytics hears of it.
        SetOnPushTokenReceived(analytics.TrackPushTokenReceived);
        SetOnPushNotificationStatusChanged(analytics.TrackPushStatus);
    }

    public void TryToApproveNotifications(bool nonIntrusive) => _nativeService.TryToApproveNotifications(nonIntrusive);
    public void ScheduleLocalNotification(string msg, int secondsUntilShown) => _nativeService.ScheduleLocalNotification(null, msg, secondsUntilShown);
    public void ClearLocalNotifications() => _nativeService.ClearLocalNotifications();
    public void CancelWaitingNotifications() => _nativeService.CancelWaitingNotifications();
    /// <summary>
    /// Adds to the handlers instead of replacing them. A token that came earlier isn't repeated to
    /// a new callback; GetPushToken returns it.
    /// </summary>
    public void SetOnPushTokenReceived(Action<string> callback) => _pushTokenProvider.OnPushTokenChanged += callback;
    public void SetOnPushTokenRetrieveError(Action<string> callback) => _pushTokenProvider.OnPushTokenError += callback;
    public void SetOnPushNotificationStatusChanged(Action<bool> callback) => _pushTokenProvider.OnPushStatusChanged += callback;
    public string? GetPushToken() => _pushTokenProvider.PushToken;
    /// <summary>
    /// The callback can run before this call returns, if an opened notification is already waiting
    /// and the service is ready.
    /// </summary>
    public void SetOnNotificationOpen(Action<bool, Dictionary<string, object?>> callback) => _notificationService.SetOnNotificationOpen(callback);
}
