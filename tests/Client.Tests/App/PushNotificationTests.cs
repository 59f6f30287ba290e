using System;
using System.Collections.Generic;
using Halvane;
using Vantro.Client.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.App;

public sealed class PushNotificationTests : HubTest, INotificationApi
{
    readonly INotificationApi? before = NotificationPackage.NotificationApi;
    readonly List<string> shown = new();

    public PushNotificationTests() => NotificationPackage.NotificationApi = this;

    [Fact]
    public void TheDeviceTellsWhatGetsReadyWhileTheGameIsOutOfSight()
    {
        var manager = Hub.PushNotificationManager;
        manager.EnqueueLocalNotification("ship", 100, "ship 1", 1);
        manager.EnqueueLocalNotification("now", 0, "now", 1);
        manager.EnqueueLocalNotification("mine", 200, "mine 1", 1);
        manager.EnqueueLocalNotification("nameless", 200, "", 1);
        Assert.Empty(shown);

        Loop.Pause(true);
        Assert.Equal(["ship", "mine"], shown);

        Loop.Pause(false);
        Assert.Empty(shown);

        Assert.True(manager.DequeueLocalNotification("ship 1", 1));
        Assert.False(manager.DequeueLocalNotification("ship 1", 1));
        Loop.Focus(false);
        Assert.Equal(["mine"], shown);

        // The game runs on in the background.
        manager.EnqueueLocalNotification("scan", 300, "scan 1", 1);
        Assert.Equal(["mine", "scan"], shown);

        // The mine lasts longer than was thought.
        Assert.True(manager.DequeueLocalNotification("mine 1", 1));
        manager.EnqueueLocalNotification("mine", 400, "mine 1", 1);
        Assert.Equal(["scan", "mine"], shown);

        // All windows were minimised and are back, and the player still works in another one.
        Loop.Pause(true);
        Loop.Pause(false);
        Assert.Equal(["scan", "mine"], shown);
        Loop.Focus(true);
        Assert.Empty(shown);
    }

    [Fact]
    public void WhoSwitchedThemOffIsLeftInPeace()
    {
        UserPrefs.ChangeCurrentAccount("player");
        Hub.PushNotificationManager.EnqueueLocalNotification("ship", 100, "ship 1", 1);
        Loop.Pause(true);
        PushNotificationManager.LocalNotificationsEnabled = false;
        Assert.Empty(shown);

        Hub.PushNotificationManager.EnqueueLocalNotification("mine", 100, "mine 1", 1);
        Loop.Pause(false);
        Loop.Pause(true);
        Assert.Empty(shown);

        PushNotificationManager.LocalNotificationsEnabled = true;
        Loop.Pause(false);
        Loop.Pause(true);
        Assert.Equal(["ship", "mine"], shown);
        Loop.Pause(false);
    }

    public void ScheduleLocalNotification(string msg, int secondsUntilShown) => shown.Add(msg);

    public void ClearLocalNotifications() => shown.Clear();

    public void CancelWaitingNotifications() => shown.Clear();

    public void TryToApproveNotifications(bool nonIntrusive)
    {
    }

    public void SetOnPushTokenReceived(Action<string> callback)
    {
    }

    public string? GetPushToken() => null;

    public void SetOnNotificationOpen(Action<bool, Dictionary<string, object?>> callback)
    {
    }

    public override void Dispose()
    {
        NotificationPackage.NotificationApi = before;
        base.Dispose();
    }
}
