using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Networking.RTC;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Net;

public sealed class PushTests : NetBench
{
    private readonly List<string> _pushes = [];

    private RealtimeService Channel => Services.GetRequiredService<RealtimeService>();

    [Fact]
    public void PushesArriveAlsoAfterABreak()
    {
        Connect();
        Channel.SubscribeToChannel("wave_defense:global");
        Await(() => Channel.IsSubscribedToChannel("wave_defense:global"), "the subscription");
        Push("one");

        Command("cut game");
        Await(() => !Channel.Connected, "the break");
        Assert.False(Channel.IsSubscribedToChannel("wave_defense:global"));
        Pass(1);
        Await(() => Channel.IsSubscribedToChannel("wave_defense:global"), "the new subscription");
        Push("two");
        Assert.Equal(["one", "two"], _pushes);
    }

    [Fact]
    public void ASubscriptionIsMadeAgainWhenItsConnectionWasLostMeanwhile()
    {
        Connect();
        Command("delay channel_subscribe 0.2");
        Channel.SubscribeToChannel("wave_defense:global");
        Await(() => VantroHttpClientDebug.HttpJobs.Exists(job => job.State == HttpJobState.RequestSending), "the request");
        Command("cut game");
        Await(() => !Channel.Connected, "the break");
        Pass(1);
        Await(() => Channel.IsSubscribedToChannel("wave_defense:global"), "the subscription", 0.25);
        Assert.Equal(2, Log.Split('\n').Count(line => line.Contains("/channel_subscribe 200")));
    }

    [Fact]
    public void AnInvalidSessionEndsTheChannel()
    {
        Connect();
        NetworkCoreEvents.TriggerGameSessionInvalidated();
        Await(() => !Channel.Initialized, "the end");
        Pass(20);
        Assert.False(Channel.Initialized);
    }

    [Fact]
    public void AChannelWithoutAnswersIsGivenUpAndOpenedAgain()
    {
        var (health, tell) = (new List<ConnectionHealth>(), ConnectivityEvents.LogEvent);
        ConnectivityEvents.LogEvent = change =>
        {
            if (change.Data is ConnectionHealthConnectivityEventData line)
            {
                health.Add(line.State);
            }

            tell(change);
        };
        Endless = "socket";
        using var peer = new SilentPeer();
        Channel.Initialise("ws://" + peer.Address, Player, "test");
        Await(() => Channel.Connected, "the connection");
        Await(() => peer.Frames.Count > 3, "three pings and a farewell", 0.25);
        Assert.Equal([9, 9, 9, 8], peer.Frames.Take(4).Select(frame => frame.Opcode));
        Assert.Equal(ConnectionHealth.Unhealthy, health.First());
        Await(() => peer.Requests.Count > 1, "the next connection", 0.25);
        ConnectivityEvents.LogEvent = tell;
        Assert.Equal([ConnectionHealth.Unhealthy, ConnectionHealth.Healthy], health.Take(2));
    }

    [Fact]
    public void ASlowLineHasTimeToOpen()
    {
        Endless = "socket";
        var pause = new TaskCompletionSource();
        using var peer = new SilentPeer { Pause = pause.Task };
        Channel.Initialise("ws://" + peer.Address, Player, "test");
        Await(() => !peer.Requests.IsEmpty, "the handshake");
        Pass(6);
        pause.SetResult();
        Await(() => Channel.Connected, "the connection");
        Assert.Single(peer.Requests);
    }

    [Fact]
    public void AServerThatIsGoneIsTriedLessAndLessOften()
    {
        var attempts = new List<double>();
        Action<WebSocketsBase, GSPersistentConnectionState> note = (_, state) =>
        {
            if (state == GSPersistentConnectionState.Connecting)
            {
                attempts.Add(Clock.Time);
            }
        };
        NetworkCoreEvents.PersistentConnectionStateChangedEvent += note;
        Channel.Initialise("ws://127.0.0.1:1", Player, "test");
        Pass(25, 0.05);
        NetworkCoreEvents.PersistentConnectionStateChangedEvent -= note;
        Assert.Equal([0, 0, 2, 4, 7, 7], attempts.Zip(attempts.Skip(1), (one, next) => Math.Floor(next - one)).Take(6));
    }

    [Fact]
    public void MessagesInPiecesAndAProxyAreUnderstood()
    {
        using var proxy = new SilentPeer();
        Channel.ProxyUrl = "http://" + proxy.Address;
        Channel.Proxy = true;
        Channel.RegisterDataByTargetListener("t", payload => _pushes.Add(payload.Data));
        Channel.Initialise("ws://game.invalid:81", Player, "test");
        Await(() => Channel.Connected, "the connection");
        Assert.Equal("CONNECT game.invalid:81 HTTP/1.1", proxy.Requests.First());

        var text = """{"rtc_data":{"payload":[{"key":"t","data":"Grüße"}]}}"""u8.ToArray();
        proxy.Say([0x01, 20, .. text[..20]]);
        proxy.Say(0x89, 2, 1, 2);
        proxy.Say([0x80, (byte)(text.Length - 20), .. text[20..]]);
        Await(() => _pushes.Count == 1, "the message");
        Assert.Equal("Grüße", _pushes[0]);
        Await(() => proxy.Frames.Contains((10, 2)), "the answer to the ping");

        // Servers don't mask: the connection is ended.
        proxy.Say(0x81, 0x81, 0, 0, 0, 0, 65);
        Await(() => !Channel.Connected, "the end");
        Assert.Equal(1002, Channel.StatusCode);
    }

    private void Connect()
    {
        Channel.RegisterDataByTargetListener("sync", payload => _pushes.Add(payload.Data.Trim('"')));
        Channel.Initialise(ToGame.Dispatcher.Config.Endpoints["gs_gtw"], Player, RealtimeService.WEBSOCKET_IDENTIFIER);
        Await(() => Channel.Connected, "the connection");
    }

    private void Push(string text)
    {
        var count = _pushes.Count;
        Command($"push sync \"{text}\"");
        Await(() => _pushes.Count > count, "the push");
    }
}
