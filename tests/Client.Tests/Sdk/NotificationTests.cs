using System.Collections.Generic;
using Halvane;
using Vantro.Client.Tests.Core;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

/// <summary>What the system's layer tells about notifications.</summary>
public sealed class NotificationTests : EngineTest, INotificationAnalytics
{
    readonly List<string> _tracked = new();

    [Theory]
    [InlineData(true, """{"notification_type":"remote","message_id":7,"metadata":{"a":1}}""", "received 7 {\"a\":1}, clicked 7 {\"a\":1}")]
    [InlineData(false, """{"notification_type":"remote","message_id":"m"}""", "received m ")]
    [InlineData(true, """{"notification_type":"remote"}""", "")]
    [InlineData(true, """{"message_id":"m"}""", "")]
    [InlineData(true, "[1]", "")]
    public void TheCampaignsMessagesAreReported(bool isRemote, string payload, string tracked)
    {
        var service = new NotificationService(this);
        service.NotificationReceived(isRemote, payload);
        service.NotificationOpened(isRemote, payload);
        Assert.Equal(tracked, string.Join(", ", _tracked));
    }

    [Fact]
    public void TheLatestOpenedOneWaitsForItsListener()
    {
        var opened = new List<string>();
        var service = new NotificationService(this);
        service.NotificationOpened(false, """{"origin":"first"}""");
        service.NotificationOpened(true, """{"origin":"second"}""");
        service.SetOnNotificationOpen((isRemote, data) => opened.Add($"{isRemote} {data["origin"]}"));
        Assert.Empty(opened);

        service.SetReadyForNotificationCallbacks();
        service.NotificationOpened(false, """{"origin":"third"}""");
        Assert.Equal(["True second", "False third"], opened);
    }

    [Fact]
    public void ANewTokenIsKeptBeforeAnybodyHearsOfIt()
    {
        var heard = new List<string>();
        var tokens = new PushTokenProvider();
        tokens.OnPushTokenChanged += token => heard.Add($"{token} {new PushTokenProvider().PushToken}");
        tokens.PushTokenChanged("");
        tokens.PushTokenChanged("abc");
        Assert.Equal(["abc abc"], heard);
    }

    void INotificationAnalytics.TrackPushStatus(bool status)
    {
    }

    void INotificationAnalytics.TrackPushTokenReceived(string pushToken)
    {
    }

    void INotificationAnalytics.TrackPushTokenRegisterError(string error)
    {
    }

    void INotificationAnalytics.TrackPushMessageReceived(string? messageId, string? campaignId, string? subCampaignId, string? metadata, string? executionId) =>
        _tracked.Add($"received {messageId} {metadata}");

    void INotificationAnalytics.TrackPushMessageClicked(string? messageId, string? campaignId, string? subCampaignId, string? metadata, string? executionId) =>
        _tracked.Add($"clicked {messageId} {metadata}");
}
