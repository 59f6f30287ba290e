using System;
using System.Collections;
using System.Collections.Generic;
using Newtonsoft.Json;

namespace Halvane;

/// <summary>
/// Notifications on a desktop. It has no calendar for them, so the game waits itself until each is due; a game that has ended tells nothing
/// more. Nobody pushes messages to a desktop either.
/// </summary>
public class NotificationNativeService(IEngineFacade engineFacade) : INotificationNativeService
{
    readonly List<Routine> _waiting = new();
    NoticeOutcome? _lastOutcome;

    static NotificationNativeBridge Bridge => NotificationNativeBridge.Instance;

    /// <summary>Known only after the first notification: asking the desktop would already start what shows them.</summary>
    public void UpdatePushNotificationStatus()
    {
        if (_lastOutcome is { } outcome)
            Bridge.HandleNativeNotificationStatus(outcome == NoticeOutcome.Shown ? "1" : "0");
    }

    /// <summary>A desktop doesn't ask; its own settings say who may tell something.</summary>
    public void TryToApproveNotifications(bool nonIntrusive)
    {
    }

    public void ScheduleLocalNotification(string? title, string msg, int secondsUntilShown)
    {
        _waiting.RemoveAll(static routine => routine.IsDone);
        _waiting.Add(engineFacade.StartRoutine(ShowWhenDue(title, msg, Clock.Source.GetUtcNow().AddSeconds(secondsUntilShown))));
    }

    public void ClearLocalNotifications()
    {
        CancelWaitingNotifications();
        Notices.Withdraw();
    }

    public void CancelWaitingNotifications()
    {
        _waiting.ForEach(engineFacade.StopRoutine);
        _waiting.Clear();
    }

    IEnumerator ShowWhenDue(string? title, string msg, DateTimeOffset due)
    {
        while (Clock.Source.GetUtcNow() < due)
            yield return null;

        var payload = JsonConvert.SerializeObject(new { title, message = msg });
        var showing = Notices.ShowAsync(title, msg, () => Bridge.HandleNativeLocalNotificationOpen(payload));
        while (!showing.IsCompleted)
            yield return null;

        Report(showing.Result);
        if (showing.Result == NoticeOutcome.Shown)
            Bridge.HandleNativeLocalNotificationReceived(payload);
    }

    /// <summary>Whoever hears nothing shall find the reason in the log, once.</summary>
    void Report(NoticeOutcome outcome)
    {
        if (outcome == _lastOutcome)
            return;

        _lastOutcome = outcome;
        if (outcome != NoticeOutcome.Shown)
            Log.Info(outcome == NoticeOutcome.NoService ? "This desktop has no notification service, so notifications are dropped." : "The desktop refused a notification.");
        UpdatePushNotificationStatus();
    }
}
