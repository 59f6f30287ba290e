using System.Collections.Generic;
using System.Linq;
using Vantro.Networking.Core;
using Vantro.Networking.RTC;
using Xunit;

namespace Orvex.Game.Tests.Net;

public sealed class PushTests : NetBench
{
    private readonly List<string> _pushes = [];

    private RealtimeService Channel => Services.GetService<RealtimeService>();

    [Fact]
    public void PushesArriveAlsoAfterABreakAndAReload()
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

        ToGame.ResetServerContext();
        ToGame.ResetServices();
        Connect();
        Await(() => Channel.IsSubscribedToChannel("wave_defense:global"), "the subscription after a reload");
        Push("three");
        Assert.Equal(["one", "two", "three"], _pushes);
    }

    [Fact]
    public void AnInvalidSessionEndsTheChannelUntilTheNextReload()
    {
        Connect();
        NetworkCoreEvents.TriggerGameSessionInvalidated();
        Await(() => !Channel.Initialized, "the end");
        Pass(20);
        Assert.False(Channel.Initialized);

        ToGame.ResetServerContext();
        ToGame.ResetServices();
        Connect();
        Push("again");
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
