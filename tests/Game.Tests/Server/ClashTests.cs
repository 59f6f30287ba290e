using System;
using System.Collections.Generic;
using System.Linq;
using System.Net.Http;
using System.Text.Json.Nodes;
using System.Threading.Tasks;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Feats;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.Platform;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.ServerClash;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Tournaments;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Two servers against each other.</summary>
public sealed class ClashTests : GameBench
{
    private const int Rival = 2, Third = 3;
    private const int Accepted = 200, NotOpen = 2;
    private const long Ironvar = 2;

    private Player Me => Host.Get<AccountBook>().Find((string)Account["instance_account"]!["account_id"]!)!;

    [Fact]
    public async Task WhatIsDoneOnTheOtherServerCountsForMore()
    {
        await SignIn();
        Assert.Equal(NotOpen, await GoTo(Rival));
        await Control("clash begin 3600");
        See(new Feat.Destroyed(null!, 10));
        Assert.Equal(20, await Points());

        await Control("give resource 2 1000");
        var money = Host.Get<ResourceStock>().Of(Me)[Ironvar];
        Assert.NotEqual(Accepted, await GoTo(Third));
        Assert.Equal(Accepted, await GoTo(Rival));
        Time.Advance(10);
        Assert.Equal((Rival, 1, money - 200), (Me.Instance, Me.Home, Host.Get<ResourceStock>().Of(Me)[Ironvar]));

        // Natives are rivals there, fellow visitors aren't.
        var native = Host.Get<AccountBook>().All().First(static player => player.Home == Rival);
        See(new Feat.Destroyed(null!, 10));
        See(new Feat.Defeated(native, 10));
        See(new Feat.Defeated(Me, 10));
        Assert.Equal(20 + 60 + 100, await Points());
        var rows = await Ranks();
        Assert.Equal(new[] { "1", "2", Me.Id }.Order(StringComparer.Ordinal), rows.Select(static row => row.Id).Order(StringComparer.Ordinal));
        Assert.All(rows, static row => Assert.True(row.ScoreDouble > 0));
    }

    /// <summary>The game was off at the end. The prize comes once, whoever has won.</summary>
    [Fact]
    public async Task WhoIsAwayAtTheEndComesHomeWithoutHisGame()
    {
        await SignIn();
        await Control("give resource 2 1000");
        await Control("clash begin 3600");
        Assert.Equal(Accepted, await GoTo(Rival));
        Time.Advance(10);
        See(new Feat.Destroyed(null!, 10));
        var star = Host.Get<Starbases>().HomeSystem(Me);

        // The clash ends later than was said at the departure.
        await Control("clash end 7200");
        Time.Advance(3700);
        Assert.Equal(Rival, (await Fresh()).Instance);
        Restart(() => Time.Advance(4000));
        await Fresh();
        Time.Advance(40);
        Assert.Equal((1, star), ((await Fresh()).Instance, Host.Get<Starbases>().HomeSystem(Me)));

        var lumerac = Host.Get<ResourceStock>().Of(Me).GetValueOrDefault(1);
        Assert.Equal(200, await Claim());
        Assert.NotEqual(200, await Claim());
        Assert.Contains(Host.Get<ResourceStock>().Of(Me)[1] - lumerac, new long[] { 25, 80 });
    }

    /// <summary>The visit was for one clash, and by the next start there is another one.</summary>
    [Fact]
    public async Task WhoIsAwayUntilTheNextClashFindsHimselfAtHome()
    {
        await SignIn();
        await Control("give resource 2 1000");
        await Control("clash begin 3600");
        Assert.Equal(Accepted, await GoTo(Rival));
        Time.Advance(10);
        var clash = Host.Get<Clashes>().Current!.Value;
        var next = Calendar.StartAfter(clash.Plan, clash.Round)!.Value;
        Restart(() => Time.Advance((next.AddHours(1) - clash.Round.Starts).TotalSeconds));
        await Fresh();
        Assert.Equal(next, Host.Get<Clashes>().Current!.Value.Round.Starts);
        Time.Advance(40);
        Assert.Equal(1, (await Fresh()).Instance);
    }

    /// <summary>Alliances at home may invite him all the time. They know him by his old name, which somebody else bears over there.</summary>
    [Fact]
    public async Task WhoVisitsTheRivalIsFoundByNameAtHome()
    {
        await SignIn();
        await Control("give resource 2 1000");
        await Control("clash begin 3600");
        var (name, accounts) = (Me.Name, Host.Get<AccountBook>());
        Host.Get<Database>().InTransaction(() => accounts.Rename(accounts.All().First(static other => other.Instance == Rival), name));
        Assert.Equal(Accepted, await GoTo(Rival));
        Time.Advance(10);
        Assert.Equal((Rival, false), (Me.Instance, Me.Name == name));
        using var reply = await Platform(HttpMethod.Get, "/accounts/v1/actions/lookup_name/1/" + Uri.EscapeDataString(name), session: (string)Account["session_id"]!);
        Assert.Equal(Me.Id, (string?)JsonNode.Parse(await reply.Content.ReadAsStringAsync())!["account"]?["account_id"]);
    }

    /// <summary>The way takes some seconds, however long the game is closed meanwhile.</summary>
    [Fact]
    public async Task AMinerIsCalledHomeWhenItsOwnerGoesOver()
    {
        await SignIn();
        await Control("give resource 2 1000");
        await Control("clash begin 36000");
        var (fleets, places) = (Host.Get<FleetOrders>(), Host.Get<DockingPoints>());
        Host.Get<Database>().InTransaction(() =>
        {
            var fleet = fleets.Launch(Me, Host.Get<Ships>().FleetsOf(Me)[0]);
            Host.Get<Miners>().Dock(fleet, places.FreeMinesIn(1, Host.Get<LocalServer.Galaxy.StarMap>().Find(fleet.System)!).First(), Now);
        });
        Assert.Equal(Accepted, await GoTo(Rival));
        Restart(() => Time.Advance(3600));
        Assert.Equal(Rival, (await Fresh()).Instance);
        Assert.InRange(Host.Get<Deeds>().Of(Me.Id, Deeds.FreightHome), 0, 20);
    }

    /// <summary>When all is over their own stations are where they were.</summary>
    [Fact]
    public async Task NeighboursOfTheRivalComeOverAndGoHome()
    {
        await SignIn();

        // The neighbours had planned to come for a later clash.
        Host.Get<Database>().InTransaction(() => Host.Get<Timetable>().Set<RivalsComeOver>("1", Host.Get<LocalServer.ServerClock>().Now.AddDays(1)));
        await Control("clash begin 3600");
        var (people, starbases) = (Host.Get<NeighbourList>(), Host.Get<Starbases>());
        var homes = people.From(Rival).ToDictionary(static player => player.Id, starbases.HomeSystem);
        await Game("POST sync");
        Time.Advance(25);
        await Fresh();
        var first = Assert.Single(Guests());
        Assert.Contains(Host.Get<LocalServer.Galaxy.StarMap>().Around(starbases.HomeSystem(Me), 2), star => star.Id == starbases.HomeSystem(first));
        for (var i = 0; i < 9; i++)
        {
            Time.Advance(76);
            await Game("POST sync");
        }

        Assert.Equal(6, Guests().Count());
        await Control("clash end 0");
        for (var i = 0; i < 3; i++)
        {
            await Fresh();
            Time.Advance(600);
        }

        await Fresh();
        Assert.Equal(homes, people.From(Rival).ToDictionary(static player => player.Id, starbases.HomeSystem));
        Assert.Empty(Guests());

        IEnumerable<Player> Guests() => people.From(Rival).Where(static player => player.IsAway);
    }

    /// <summary>The station is besieged when its owner is called home, who signs in again meanwhile.</summary>
    [Fact]
    public async Task WhomAFightKeepsPlaysOnUntilItIsOver()
    {
        await SignIn();
        await Control("give resource 2 1000");
        await Control("give level 20");
        await Control("clash begin 3600");
        Assert.Equal(Accepted, await GoTo(Rival));
        Time.Advance(10);
        await Fresh();
        Assert.Contains("reaches", await Control("raid station"));
        for (var i = 0; i < 100 && !Host.Get<BattleBook>().IsBesieged(Me.Id); i++)
        {
            Time.Advance(5);
            await Fresh();
        }

        Assert.True(Host.Get<BattleBook>().IsBesieged(Me.Id));
        Assert.Equal(200, (int)(await Post($"/accounts/v1/accounts/instance_accounts/{Me.Id}/recall_home_server", session: (string)Account["session_id"]!))["code"]!);
        Time.Advance(5);
        var reply = await Post($"/accounts/v1/sessions/{Account["session_id"]}/instances", new() { ["account_id"] = Me.Id }, (string)Account["session_id"]!);
        Assert.Equal((200, Rival), ((int)reply["code"]!, Me.Instance));
        for (var i = 0; i < 10 && Host.Get<BattleBook>().IsBesieged(Me.Id); i++)
        {
            Time.Advance(120);
            await Fresh();
        }

        Time.Advance(60);
        Assert.Equal(1, (await Fresh()).Instance);
    }

    [Fact]
    public async Task NoTruceHoldsInDangerousSystems()
    {
        await SignIn();
        var (shields, home) = (Host.Get<PeaceShields>(), Host.Get<Starbases>().HomeSystem(Me));
        Host.Get<Database>().InTransaction(() => shields.Raise(Me, new PeaceShield(1, DateTime.UnixEpoch, DateTime.MaxValue)));
        var dangerous = Host.Get<LocalServer.Galaxy.StarMap>().Systems.First(star => star.Level >= 20 && Host.Get<Starbases>().HasRoomIn(1, star.Id)).Id;
        foreach (var (command, star, holds) in new[] { ("clash", dangerous, true), ("clash begin 600", home, true), ("clash", dangerous, false), ("clash end 0", dangerous, true) })
        {
            await Control(command);
            Host.Get<Database>().InTransaction(() => Host.Get<Starbases>().Move(Me, star));
            Assert.Equal((command, holds), (command, shields.Of(Me.Id) != null));
        }

        // What fell due while the game was closed is judged by its own hour, too.
        await Control("clash begin 600");
        var during = Now.AddSeconds(1);
        Time.Advance(700);
        Assert.Equal((false, true), (Host.Get<LocalServer.ServerClock>().At(during, () => shields.Of(Me.Id) != null), shields.Of(Me.Id) != null));
    }

    private void See(Feat feat) => Host.Get<Database>().InTransaction(() => Host.Get<Scorer>().See(Me, feat));

    /// <summary>After a request, with which the server catches up.</summary>
    private async Task<Player> Fresh()
    {
        await Control("clash");
        return Me;
    }

    private async Task<double> Points() => (await Ranks()).Single(row => row.Id == Me.Id).ScoreDouble;

    private async Task<EventRank[]> Ranks()
    {
        using var reply = await Platform(HttpMethod.Get, $"/contents/v1/products/orvex/event/rankings/1/clash?count=100&start=0&account_id={Me.Id}", session: (string)Account["session_id"]!);
        return [.. EventRanking.Parser.ParseFrom(ServiceResponse.Parser.ParseFrom(await reply.Content.ReadAsByteArrayAsync()).EntityGroups.Single().Group).Ranks];
    }

    private async Task<int> GoTo(int world) => (int)(await Post($"/contents/v1/server_transfer/{Me.Id}/event/clash/instance/{world}", session: (string)Account["session_id"]!))["code"]!;

    private async Task<int> Claim() =>
        (int)(await Post($"/contents/v1/products/orvex/event/claim_reward/1/clash?master_session_id={Account["session_id"]}&instance_session_id={Session}",
        session: (string)Account["session_id"]!))["code"]!;
}
