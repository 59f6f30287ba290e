using System;
using System.Collections.Generic;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Client.Tests.Fleets;

public sealed class FleetEventTests : IDisposable
{
    readonly FleetEventContainer _events = new(4);

    public void Dispose() => (DeploymentEvents.FleetsTargetedStartEvent, DeploymentEvents.FleetsTargetedEndEvent) = (default, default);

    [Fact]
    public void ThingsAreAnnouncedOnceAndWhatListenersAddWaits()
    {
        var heard = new List<string>();
        DeploymentEvents.FleetsTargetedStartEvent += fleets =>
        {
            heard.Add("start " + string.Join(' ', fleets));
            _events.AddFleetTargetStart(9);
        };
        DeploymentEvents.FleetsTargetedEndEvent += fleets => heard.Add("end " + string.Join(' ', fleets));

        foreach (long fleet in new[] { 3, 1, 3, 2 })
            _events.AddFleetTargetStart(fleet);
        _events.AddFleetTargetEnd(7);
        _events.FireEvents();
        Assert.Equal(["end 7", "start 3 1 2"], heard);
        _events.FireEvents();
        Assert.Equal("start 9", heard[^1]);
    }
}
