using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>
/// Remembers what will be ready when. While the game is out of sight the device tells the player; on the way back
/// all of it is withdrawn.
/// </summary>
public class PushNotificationManager : Behaviour
{
    public const string NotificationSettingKey = "options/notification_setting";

    readonly List<LocalPushNotification> _queuedLocalNotifications = new();

    /// <summary>A session may begin while the player looks elsewhere.</summary>
    bool _isOutOfSight = !Loop.HasFocus;

    readonly record struct LocalPushNotification(int CategoryIdentifier, string InstanceIdentifier, DateTime DueTime, LocaleTextContext Message);

    public static bool LocalNotificationsEnabled
    {
        get => PersistentPrefsManager.Instance.GetBool(NotificationSettingKey, true, true);
        set
        {
            if (!value)
                ClearLocalNotifications();
            PersistentPrefsManager.Instance.SetBool(NotificationSettingKey, value, true);
        }
    }

    /// <summary>Null until the SDK has started.</summary>
    static INotificationApi? Device => NotificationPackage.NotificationApi;

    static DateTime Now => Clock.Source.GetUtcNow().UtcDateTime;

    public static void ClearLocalNotifications() => Device?.ClearLocalNotifications();

    public static void TryToApproveNotifications() => Device?.TryToApproveNotifications(false);

    public void EnqueueLocalNotification(string message, int secondUntilShown, string notificationIdentifier, int notificationCategoryIdentifier) =>
        EnqueueLocalNotification(new LocaleTextContext(message, ""), secondUntilShown, notificationIdentifier, notificationCategoryIdentifier);

    public void EnqueueLocalNotification(LocaleTextContext message, int secondUntilShown, string notificationIdentifier, int notificationCategoryIdentifier) =>
        EnqueueLocalNotification(message, Now.AddSeconds(secondUntilShown), notificationIdentifier, notificationCategoryIdentifier);

    /// <summary>Doesn't replace an older one of the same name: dequeue that first.</summary>
    public void EnqueueLocalNotification(LocaleTextContext message, DateTime dueTime, string notificationIdentifier, int notificationCategoryIdentifier)
    {
        if (string.IsNullOrEmpty(notificationIdentifier))
            return;

        RemoveCompletedNotifications();
        var queued = new LocalPushNotification(notificationCategoryIdentifier, notificationIdentifier, dueTime, message);
        _queuedLocalNotifications.Add(queued);
        // A desktop's game runs on while it is minimised, and learns of new things.
        if (_isOutOfSight && LocalNotificationsEnabled)
            HandOver(queued);
    }

    public bool DequeueLocalNotification(string notificationIdentifier, int notificationCategoryIdentifier)
    {
        var index = _queuedLocalNotifications.FindIndex(queued =>
            queued.CategoryIdentifier == notificationCategoryIdentifier && queued.InstanceIdentifier == notificationIdentifier);
        if (index < 0 || string.IsNullOrEmpty(notificationIdentifier))
            return false;

        _queuedLocalNotifications.RemoveAt(index);
        // The device has it already, and can only forget all.
        if (_isOutOfSight)
        {
            Device?.CancelWaitingNotifications();
            HandOverAll();
        }

        return true;
    }

    protected override void OnEnabled() => Hear(ref SectionManager.Entering, OnEnterSection);

    /// <summary>A window that is seen again may still lie beside the one that the player works in.</summary>
    protected override void OnPaused(bool paused) => ScheduleOrClearNotifications(paused || !Loop.HasFocus);

    protected override void OnFocused(bool focused) => ScheduleOrClearNotifications(!focused);

    static CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._01_PrepareSectionActivation && status.CurrentSection == SectionID.AppInit)
            TryToApproveNotifications();
        return CheckFeedback.Ok;
    }

    void ScheduleOrClearNotifications(bool schedule)
    {
        _isOutOfSight = schedule;
        ClearLocalNotifications();
        if (!schedule)
            return;

        RemoveCompletedNotifications();
        HandOverAll();
    }

    void HandOverAll()
    {
        if (LocalNotificationsEnabled)
            _queuedLocalNotifications.ForEach(HandOver);
    }

    static void HandOver(LocalPushNotification queued)
    {
        if (SecondsUntil(queued) is > 0 and var seconds)
            Device?.ScheduleLocalNotification(Localizer.Localise(queued.Message, false, TextLocalizer.TextCase.Default), seconds);
    }

    static int SecondsUntil(LocalPushNotification queued) => (int)(queued.DueTime - Now).TotalSeconds;

    void RemoveCompletedNotifications() => _queuedLocalNotifications.RemoveAll(static queued => SecondsUntil(queued) < 1);
}
