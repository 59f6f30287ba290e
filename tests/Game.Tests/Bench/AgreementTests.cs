/*
 * Checks that the bench's comparison of client and server finds real differences. The client
 * arrives at home first, so that it has a state of its own. Then the server hands out ships,
 * resources, a mission, research and damage straight in its database, and the first AssertAgreed
 * must throw and name them. The second one must pass.
 */
using System;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Control;
using Orvex.LocalServer.Storage;
using Xunit;
using Xunit.Sdk;

namespace Orvex.Game.Tests.Bench;

[Collection("one client")]
public sealed class AgreementTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhateverTheClientHasNotHeardOfIsNamed()
    {
        _bench.ArriveAtHome();
        var server = _bench.Server;
        var player = server.Get<AccountBook>().People()[0];
        server.Get<Database>().InTransaction(() =>
        {
            // As "./play ctl give", but nobody is told.
            server.Get<GiveUpgrade>().Hand(player, ["0"]);
            server.Get<Components>().All<Gift>().ForEach(gift => gift.HandAll(player));
            server.Get<GiveMission>().Hand(player, ["5301"]);
            server.Get<GiveResearch>().Hand(player, ["1", "2"]);
            server.Get<GiveDamage>().Hand(player, ["0.5"]);
        });

        var differences = Assert.ThrowsAny<XunitException>(_bench.AssertAgreed).Message;
        // These are pieces of the message. Where only the client's value is fixed, the piece stops
        // after "server ". The first one shows a gift of 1000000 on top of 200.
        Assert.All(
            ["ourcesIndex[1].amount: client 200, server 1000200", "playerShips[", ".HullDamage: client 0, server ", "OwnedOfficers[",
                ".ForbiddenTech.shardCount: client 0, server ", "Inventories[Blueprints].items[", "Inventories[Chests].items[",
                "InteriorModulesList[0].currentLevel: client 1, server ", "researchProjects[1]: client nothing, server ",
                "activeMissionCache[5301]: client nothing, server ", "JobService.jobs[", "factionDataCache[1].standing"],
            part => Assert.Contains(part, differences, StringComparison.Ordinal));

        // By now it has heard of everything.
        _bench.AssertAgreed();
    }
}
