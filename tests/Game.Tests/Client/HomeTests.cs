using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Ships;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class HomeTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ThePlayersOwnShipIsAtHome()
    {
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior, 60);
        var specs = Hub.App.Services.GetService<SpecService>();
        var ship = Hub.App.GameServer.Models.FetchModel<PlayerShips>().Ships.Values.Single();
        Assert.Equal(specs.GetArtId(ship.HullId), ShownShip);

        ship.HullId = specs.HullIds.First(id => id != ship.HullId);
        GameEvents.TriggerOnSyncCompleteEvent();
        Assert.Equal(specs.GetArtId(ship.HullId), ShownShip);
    }

    /// <summary>At whatever moment of its entrance: the next frame may be the one in which that ends.</summary>
    [Fact]
    public void WhatEscapeOpensEscapeCloses()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        for (var frames = 0; frames < 16; frames++)
        {
            _bench.Press(Key.Escape);
            Assert.True(_bench.Shows("box/answers"));
            _bench.Step(frames);
            _bench.Press(Key.Escape);
            _bench.StepUntil(() => !_bench.Shows("box/answers"), 3);
        }
    }

    private static long ShownShip => Scenes.FindAll<ShipDisplay>().Single().ArtId;
}
