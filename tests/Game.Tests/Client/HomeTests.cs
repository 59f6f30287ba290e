using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Vantro.Client.CameraController;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Universe;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using ServerMessages = Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class HomeTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose()
    {
        OrvexApp.CountGuests = null;
        _bench.Dispose();
    }

    /// <summary>Also while the inside, which shares them, is being loaded ahead.</summary>
    [Fact]
    public void SignsStandOverTheModulesFromTheFirstMomentOn()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Assert.NotEmpty(Scenes.FindAll<StationFloatyDetailsWidget>());
    }

    /// <summary>All that takes time would else last for hours more or less, until the next sync.</summary>
    [Fact]
    public void WhoseOwnClockIsWrongReadsTheRightTimesAlsoAfterALookElsewhere()
    {
        _bench.ArriveAtHome();
        _bench.Control("clock 10800");
        var own = DateTimeUtils.UtcNow;
        _bench.StepUntil(() => DateTimeUtils.UtcNow - own > TimeSpan.FromHours(2), 90);
        var before = DateTimeUtils.UtcNow;
        _bench.PutTheWindowAway();
        Assert.InRange(DateTimeUtils.UtcNow - before, TimeSpan.Zero, TimeSpan.FromSeconds(1));
    }

    /// <summary>Outside no name stands below it, so the mouse reads it.</summary>
    [Fact]
    public void ANumberOutsideKnowsWhoseItIs()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var number = Scenes.FindAll<StationFloatyDetailsWidget>().First(static number => number.Context?.ModuleID == 17);
        var hint = number.SceneObject.GetComponentInChildren<Hint>(true)!;
        Assert.True(hint.Enabled);
        Assert.Equal("Drydock A", LocaleUtilities.Localize(hint.Words, false, false));
    }

    [Fact]
    public void ANewNameFromAnotherDeviceStandsOnTheSignAtOnce()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        _bench.ActElsewhere(player => _bench.Server.Get<AccountBook>().Rename(player, "Wanderer"));
        _bench.StepUntil(() => _bench.TextOf("sign/commander") == "Wanderer", 5);
    }

    /// <summary>The planet turns once in half an hour. Its moon once went along, through the camera.</summary>
    [Fact]
    public void NothingInTheSkyComesNearWhoeverStaysForLong()
    {
        _bench.ArriveAtHome();
        var planet = Scenes.FindAll<BuildingBlockSpawnPoint>(includeInactive: true);
        _bench.StepUntil(static () => Moons().Any());
        for (var turn = 0; turn < 360; turn += 15)
        {
            planet.ForEach(point => point.yaw = turn);
            _bench.Step(2);
            Assert.All(Moons(), moon => Assert.True(Vector3.Distance(moon.Transform.Position, CameraUtility.CurrentSkyCamera!.Transform.Position) > 0.5f, $"{moon.Transform.Position} after {turn} degrees"));
        }

        static IEnumerable<Satellite> Moons() => Scenes.FindAll<Satellite>().Where(static moon => moon.SceneObject.ActiveInHierarchy);
    }

    [Fact]
    public void WhoTurnsTheStationStaysOutside()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var way = Scenes.FindAll<ColliderEventBroadcaster>().Single(static thing => thing.Name == "way");
        _bench.Drag(Hull(), Hull() + new Vector2(150, 0), frames: 3);
        _bench.PassWithout(static () => SectionManager.IsChanging, 2);

        _bench.Click(Hull());
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Starbase_Interior);

        Vector2 Hull()
        {
            var place = Camera.Main!.WorldToScreen(way.Transform.Position);
            return new Vector2(place.X, place.Y);
        }
    }

    /// <summary>On a fast display it turned half as far, and less.</summary>
    [Fact]
    public void TheStationFeelsAlikeWithAnyNumberOfFrames()
    {
        _bench.ArriveAtHome();
        _bench.Pass(2);
        var view = Scenes.FindAll<OrbitFrameProvider>().Single(static view => view.FrameProviderInUse);
        var (turn, way) = Move(30);
        Assert.True(turn > 10 && way > 1, $"{turn}, {way}");
        foreach (var rate in (float[])[60, 144])
        {
            var (otherTurn, otherWay) = Move(rate);
            Assert.Equal(turn, otherTurn, turn * 0.02f);
            Assert.Equal(way, otherWay, way * 0.02f);
        }

        (float Turn, float Way) Move(float rate)
        {
            _bench.Frame = 1 / rate;
            var (angle, radius) = (view.RotationAngle, view.Radius);
            var middle = Screen.Size / 2;
            _bench.Drag(middle, middle + new Vector2(150, 0), rest: 10);
            _bench.Pass(1);
            var turned = MathF.Abs(view.RotationAngle - angle);
            _bench.Scroll(1);
            _bench.Pass(1);
            var moved = MathF.Abs(view.Radius - radius);
            _bench.Scroll(-1);
            _bench.Pass(1);
            return (turned, moved);
        }
    }

    [Fact]
    public void EachStoreIsLookedAtTwiceASecond()
    {
        _bench.ArriveAtHome();
        var store = new Store();
        ResourceCollectionPeriodicUpdateManager.AddToLoop(store);
        _bench.Pass(10);
        ResourceCollectionPeriodicUpdateManager.RemoveFromLoop(store);
        Assert.InRange(store.Looks, 15, 25);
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

    [Theory]
    [InlineData(0, "Your fleets carry on with their orders while you’re away.")]
    [InlineData(1, "Others are playing on your server. It stops when you leave, and they lose their connection.")]
    public void WhoLeavesReadsWhatThatMeansForHisGuests(int guests, string words)
    {
        OrvexApp.CountGuests = () => guests;
        _bench.ArriveAtHome();
        _bench.Pass(2);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => _bench.Texts.Contains(words));
    }

    /// <summary>The station has come from elsewhere with its truce.</summary>
    [Fact]
    public void WhereNoTruceCanBeNobodyIsAskedWhetherToReplaceIt()
    {
        const long Token = 311, LongerToken = 312, Contested = 1013;
        _bench.ArriveAtHome();
        _bench.Control($"give resource {LongerToken} 1");
        _bench.Control("territory sleepers_bay owner NINE");
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var player = server.Get<AccountBook>().People().Single();
            server.Get<Truces>().Begin(player, Token);
            server.Get<Starbases>().Move(player, Contested);
        });
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Assert.Equal((true, Contested), (StarbaseManager.Instance.IsShielded, StarbaseManager.Instance.GetStarbaseAddress().System));
        var token = OrvexApp.Service<InventoryService>().FindInventoryItemByRefId(InventoryId.Resources, LongerToken)!;
        InventoryManager.Instance.UsePeaceShield(token, ActionType.Claim, 0, [new ResourceCostData(new ResourceData(token.ResourceSpec, 1), token.ResourceData)], ActionBehaviour.Default, false);
        _bench.StepUntil(() => _bench.Texts.Contains("There are no truces in contested territories."));
        Assert.DoesNotContain("Replace the truce?", _bench.Texts);
    }

    /// <summary>Before anything is bought for it.</summary>
    [Fact]
    public void WhereNoTruceCanBeNobodyIsSoldOne()
    {
        const long Contested = 1013;
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        _bench.Control("territory sleepers_bay owner NINE");
        _bench.ActElsewhere(player => _bench.Server.Get<Starbases>().Move(player, Contested));
        _bench.StepUntil(static () => StarbaseManager.Instance.GetStarbaseAddress().System == Contested);
        Buy(312);
        _bench.StepUntil(() => _bench.Texts.Contains("There are no truces in contested territories."));
        Assert.DoesNotContain("Spend Lumerac?", _bench.Texts);
    }

    /// <summary>Whatever the map shows meanwhile: it forgets the fleets of other stars.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoseFleetIsOutToFightAPlayerIsSoldNoTruce(bool besieges)
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Control("give resource 1 1000");
        var server = _bench.Server;
        var (stations, orders, ships) = (server.Get<Starbases>(), server.Get<FleetOrders>(), server.Get<Ships>());
        _bench.ActElsewhere(player =>
        {
            var (home, fleet) = (stations.HomeSystem(player), ships.FleetsOf(player)[0]);
            var (neighbour, way) = server.Get<AccountBook>().All()
                .Where(other => other.IsPlayedByServer && other.Instance == player.Instance && stations.HomeSystem(other) != home && server.Get<PvpBands>().MayAttack(player, other, null))
                .Select(other => (other, Way: server.Get<Navigator>().FindWay(home, stations.HomeSystem(other), server.Get<ShipSpecs>().Of(ships.In(fleet)[0]).WarpRange)))
                .First(static other => other.Way != null);
            var attacker = orders.Launch(player, fleet);
            if (besieges)
            {
                (attacker.System, attacker.Position) = (way![^1], stations.PositionOf(neighbour));
                server.Get<Sieges>().Begin([attacker], server.Get<Strongholds>().Of(neighbour), server.Get<ServerClock>().Now, static battle => battle);
                return;
            }

            var target = orders.Launch(neighbour, ships.FleetsOf(neighbour)[0]);
            orders.Send(player, fleet, way!, way![^1], target.Position, ServerMessages.TargetAction.Attack, target.Id.ToString(CultureInfo.InvariantCulture));
        });
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets()[0].IsDeployed);
        Buy(312);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        Assert.Contains(_bench.Texts, static text => text.Contains("or a fleet of yours is out to attack a player", StringComparison.Ordinal));
    }

    /// <summary>It would hold for two hours of its day, and nobody could call another.</summary>
    [Fact]
    public void WhoseTruceAClashWouldEndIsAskedFirst()
    {
        const string Question = "The truce would end";
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        _bench.Control("event clash begin 7200 3600");
        var starbases = _bench.Server.Get<Starbases>();
        var dangerous = _bench.Server.Get<StarMap>().Systems.First(star => star.Level >= 20 && starbases.HasRoomIn(1, star.Id)).Id;
        _bench.ActElsewhere(player => starbases.Move(player, dangerous));
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(2);
        Buy(312);
        _bench.StepUntil(() => _bench.Texts.Contains(Question));
        _bench.Pass(1);
        Assert.Contains(_bench.Texts, static text => text.StartsWith("The next clash of servers begins in 1 h ", StringComparison.Ordinal));
        _bench.ClickText("YES");
        _bench.AgreeToSpend();
        _bench.StepUntil(static () => StarbaseManager.Instance.IsShielded);
        Assert.DoesNotContain(Question, _bench.Texts);
    }

    [Fact]
    public void WhoBuysALongerTruceIsAskedOnceWhetherToReplaceTheirs()
    {
        const string Question = "Replace the truce?";
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        _bench.ActElsewhere(player => _bench.Server.Get<Truces>().Begin(player, 311));
        _bench.StepUntil(static () => StarbaseManager.Instance.IsShielded);
        Buy(312);
        _bench.StepUntil(() => _bench.Texts.Contains(Question));
        _bench.Pass(1);
        _bench.Click("answers/green");
        _bench.StepUntil(() => !_bench.Texts.Contains(Question));
        _bench.AgreeToSpend();
        _bench.StepUntil(() => _bench.Texts.Contains(Question) || _bench.Asked("use_shield_token") == 1);
        Assert.DoesNotContain(Question, _bench.Texts);
    }

    /// <summary>They agreed to spend what they don't have, or to give up a truce for one that they can't pay.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLacksLumeracForATruceReadsThatAtOnce(bool hasOne)
    {
        _bench.ArriveAtHome();
        if (hasOne)
        {
            _bench.ActElsewhere(player => _bench.Server.Get<Truces>().Begin(player, 311));
            _bench.StepUntil(static () => StarbaseManager.Instance.IsShielded);
        }

        Buy(312);
        _bench.StepUntil(static () => MessageBox.IsMessageBoxVisible);
        Assert.Contains("Not enough Lumerac", _bench.Texts);
    }

    private static void Buy(long truce)
    {
        var token = OrvexApp.Service<InventoryService>().FindInventoryItemByRefId(InventoryId.Resources, truce)!;
        InventoryManager.Instance.RequestAction(
            token, ActionType.Purchase, 0, [new ResourceCostData(new ResourceData(token.ResourceSpec, 1), token.ResourceData)], ActionBehaviour.Instant, null);
    }

    /// <summary>The server wants a gain of a minute.</summary>
    [Fact]
    public void AnotherTruceOfTheSameLengthWouldNotHelpAndIsNotAskedFor()
    {
        const long Token = 311;
        _bench.ArriveAtHome();
        _bench.Control($"give resource {Token} 2");
        _bench.Pass(1);
        Use();
        _bench.StepUntil(static () => StarbaseManager.Instance.IsShielded);
        _bench.Pass(2);
        var asked = _bench.Asked("use_shield_token");
        Use();
        _bench.StepUntil(() => _bench.Texts.Contains("The truce in force lasts at least as long."), 3);
        Assert.DoesNotContain("Replace the truce?", _bench.Texts);
        Assert.Equal(asked, _bench.Asked("use_shield_token"));

        static void Use()
        {
            var token = OrvexApp.Service<InventoryService>().FindInventoryItemByRefId(InventoryId.Resources, Token)!;
            InventoryManager.Instance.UsePeaceShield(token, ActionType.Claim, 0, [new ResourceCostData(new ResourceData(token.ResourceSpec, 1), token.ResourceData)], ActionBehaviour.Default, false);
        }
    }

    private sealed class Store : IPeriodic
    {
        public int Looks { get; private set; }

        public void PeriodicUpdate() => Looks++;
    }
}
