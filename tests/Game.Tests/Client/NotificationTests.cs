using System.Collections.Generic;
using System.Threading.Tasks;
using Vantro.Networking.RTC;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class NotificationTests : ClientBench
{
    [Fact]
    public async Task APushedNotificationReachesItsFeatureUnlessItHasExpired()
    {
        Enter();
        Game.StartGameRTC();
        StepUntil(() => Service<RealtimeService>().Connected);
        var told = new List<NotificationProducerType>();
        NotificationsEvents.NotificationsChangedEvent += told.Add;

        await Control("push user_notification {\"UUID\":\"old\",\"producer_type\":5,\"expiry_timestamp\":1}");
        await Control("push user_notification {\"UUID\":\"new\",\"producer_type\":9}");
        StepUntil(() => told.Count > 0);
        NotificationsEvents.NotificationsChangedEvent -= told.Add;

        Assert.Equal([NotificationProducerType.CargoCollect], told);
        Assert.Equal("new", Assert.Single(Service<NotificationsService>().GetNotifications(NotificationProducerType.CargoCollect)).Uuid);
        Assert.Empty(Service<NotificationsService>().GetNotifications(NotificationProducerType.Faction));
    }
}
