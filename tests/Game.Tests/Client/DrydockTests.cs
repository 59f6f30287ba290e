using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Officers;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Consumables;
using Vantro.Orvex.Cosmetics;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Game;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.PlayerResourceManagement;
using Vantro.Orvex.ShipManagement;
using Vantro.Orvex.Ships;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Hazards = Orvex.LocalServer.Fleets.Hazards;
using ServerMessages = Orvex.LocalServer.Messages.GameServer;
using ShipLevels = Orvex.LocalServer.Fleets.ShipLevels;
using Ships = Orvex.LocalServer.Fleets.Ships;

namespace Orvex.Game.Tests.Client;

/// <summary>What the player does to ships in their docks, by clicks.</summary>
[Collection("one client")]
public sealed class DrydockTests : IDisposable
{
    private const long Ironvar = 2;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AShipGrowsAndMakesPlaceForAnother()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 18 1", "ship 2", "ship 3", "resource 2 100000", "resource 5 10000", "resource 6 10000" })
            _bench.Control($"give {gift}");
        _bench.StepUntil(static () => FleetsManager.Instance.GetIdleShips().Count > 0);
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.StepUntil(() => _bench.Shows("hazards/row"));

        _bench.Click("orders/upgrade");
        _bench.Await(SectionID.ShipManagement_Upgrade);
        var (ship, part, hull) = (fleet.Ship, fleet.Ship!.ComponentIds![0], fleet.GetStat(StatType.HullHpMax).CurrentValue);
        _bench.ClickTwice("level/up");
        _bench.StepUntil(() => ship!.Level == 2);
        Assert.True(fleet.GetStat(StatType.HullHpMax).CurrentValue > hull, "A level makes the hull stronger.");
        _bench.Pass(1);
        _bench.Click("parts/a");
        _bench.Pass(1);
        _bench.ClickTwice("box/upgrade");
        _bench.StepUntil(() => ship!.ComponentIds![0] != part);
        _bench.Pass(1);
        Assert.False(_bench.Shows("box/upgrade"));
        Assert.Equal((1, 1), (_bench.Asked("instant_ship_level"), _bench.Asked("upgrade_ship_component")));

        // What is as good as it gets is called what it is, and has no price.
        _bench.Click("parts/a");
        _bench.Pass(1);
        Assert.Equal(("Tier 2", 0), (_bench.TextOf("box/head/words/tier"), _bench.Find("box/costs").Transform.Children.Count));
        _bench.Press(Key.Escape);

        Improve(ship!, 1);
        for (var level = 3; level <= ship!.MaxLevel; level++)
        {
            _bench.Pass(1);
            _bench.Click("level/up");
            _bench.StepUntil(() => ship.Level == level);
        }

        _bench.Pass(1);
        _bench.Click("panel/tierUp");
        _bench.Pass(1);
        Assert.DoesNotContain(_bench.Texts, static text => text.StartsWith('-'));
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal((false, SectionID.ShipManagement_Upgrade), (_bench.Shows("orders/action"), Hub.SectionManager.CurrentSection));
        _bench.Click("panel/tierUp");
        _bench.Pass(1);
        _bench.ClickTwice("orders/action");
        _bench.Await(SectionID.ShipManagement_Details);
        _bench.Pass(1);
        _bench.ClickTwice("refit/orders/instant");
        _bench.StepUntil(() => ship.Tier == 2);
        _bench.Pass(1);
        Assert.Equal(1, _bench.Asked("tier_up_ship"));
        Assert.Contains("New tier", _bench.Texts);

        _bench.Click("back");
        _bench.Await(SectionID.ShipManagement_Details);
        _bench.Click("orders/change");
        _bench.Await(SectionID.ShipManagement_Selection);
        var order = Scenes.FindAll<Vantro.Orvex.ShipManagement.AssignShipsWidget>().Single().Context.SortedFleets!.ToArray();
        _bench.Click("sort/way");
        _bench.Pass(1);
        Assert.Equal(order.Reverse(), Scenes.FindAll<Vantro.Orvex.ShipManagement.AssignShipsWidget>().Single().Context.SortedFleets!);
        var free = FleetsManager.Instance.GetIdleShips().First();
        _bench.Click(Scenes.FindAll<ShipRowWidget>().First(row => row.Context?.Ship?.ID == free.ID));
        _bench.Pass(1);
        _bench.ClickTwice("choice/assign");
        _bench.Await(SectionID.ShipManagement_Details);
        Assert.Equal((free.ID, 1), (fleet.Ship.ID, _bench.Asked("modify_fleet")));
        Assert.All(FleetsManager.Instance.GetIdleShips(), static idle => Assert.Null(idle.Fleet));

        _bench.Click("back");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.StepUntil(() => Scenes.FindAll<DrydockFleetVisuals>()
            .Any(dock => dock.Transform.Children.Any(place => place.Children.Any(model => model.SceneObject.Name == fleet.Ship.Hull!.Name))));
    }

    /// <summary>How fast a Gleaner mines was cut to whole tenths, and its page knew only the drill.</summary>
    [Fact]
    public void AShareIsReadToTheLastPercent()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 4");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Exists(static fleet => fleet.HullId == 4));
        _bench.Go(SectionID.ShipManagement_Details, FleetsManager.Instance.GetAllPlayerFleets().Find(static fleet => fleet.HullId == 4));
        _bench.Pass(1);
        Assert.Contains("137.5%", _bench.Texts);
    }

    /// <summary>The player has done so on another device.</summary>
    [Fact]
    public void ShipsThatHaveSwappedDocksAreInNoHangar()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 18 1");
        _bench.Control("give ship 2");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count == 2);
        var (first, second) = (FleetsManager.Instance.GetAllPlayerFleets()[0], FleetsManager.Instance.GetAllPlayerFleets()[1]);
        _bench.ActElsewhere(_ =>
        {
            var ships = _bench.Server.Get<Orvex.LocalServer.Fleets.Ships>();
            var (one, other) = (ships.In(first.ID)[0], ships.In(second.ID)[0]);
            ships.Move(one, second.ID);
            ships.Move(other, first.ID);
        });
        _bench.StepUntil(() => first.HullId == 2);
        Assert.Empty(FleetsManager.Instance.GetIdleShips());
    }

    /// <summary>Crew and patron together would do more than that.</summary>
    [Fact]
    public void NoShipWithstandsMoreThanAllOfAHazard()
    {
        const long Imre = 469691140;
        long[] crew = [856828706, 695567321, 1749930017];
        _bench.ArriveAtHome();
        var (server, fleet) = (_bench.Server, FleetsManager.Instance.GetAllPlayerFleets()[0]);
        var (player, roster) = (server.Get<AccountBook>().People().Single(), server.Get<Roster>());
        server.Get<Database>().InTransaction(() =>
        {
            Array.ForEach(crew, officer => roster.Recruit(player, officer));
            Array.ForEach(crew, officer => roster.Store(player, roster.Find(player, officer)! with { Rank = 5 }));
            roster.Seat(player, fleet.ID, crew);
            roster.Recruit(player, Imre);
            server.Get<PatronSeats>().Seat(player, 2201, Imre);
        });
        _bench.Control("give research 3312 3");
        var star = GalaxyNode.Galaxy.GetGalaxyNodeWithId(server.Get<StarMap>().Systems.First(star => server.Get<Hazards>().DamageAt(star.Id) > 0).Id);
        _bench.StepUntil(() => fleet.GetStat(StatType.HazardBaseMitigation).CurrentValue > 1);
        Assert.Equal(1, new HazardGalaxyViewContext(star).GetTotalShipHazardMitigation(fleet));
    }

    [Fact]
    public void WhoeverHasLeftIsNotLedBackByALateAnswer()
    {
        _bench.ArriveAtHome();
        _bench.Control("give ship 2");
        _bench.Control("give ship 3");
        _bench.StepUntil(static () => FleetsManager.Instance.GetIdleShips().Count > 0);
        var (fleet, free) = (FleetsManager.Instance.GetAllPlayerFleets()[0], FleetsManager.Instance.GetIdleShips()[0]);
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.Pass(1);
        _bench.Click("orders/change");
        _bench.Await(SectionID.ShipManagement_Selection);
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<ShipRowWidget>().First(row => row.Context?.Ship?.ID == free.ID));
        _bench.Pass(1);
        _bench.Control("delay modify_fleet 4");
        _bench.Click("choice/assign");
        _bench.Go(SectionID.InventoryList);
        _bench.StepUntil(() => fleet.Ship?.ID == free.ID);
        _bench.PassWithout(static () => !SectionID.InventoryList.IsCurrent || Hub.SectionManager.IsSectionChangeInProgress, 2);
    }

    [Fact]
    public void AShipOfRenownLeadsToItsResearchAndTellsWhatItsTiersAllow()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 18 1", "module 25 1", "research 21 1", "ship 7" })
            _bench.Control($"give {gift}");
        _bench.Pass(2);
        _bench.Go(SectionID.ShipManagement_Upgrade, FleetsManager.Instance.GetAllPlayerFleets().Single(static fleet => fleet.HullID == 7));
        _bench.StepUntil(() => _bench.Shows("prestige/bar/number") && _bench.TextOf("prestige/bar/number").StartsWith("1 ", StringComparison.Ordinal));
        Assert.Equal(("Tier 1", "Tier 2"), (_bench.TextOf("way/now"), _bench.TextOf("way/next")));
        _bench.Pass(1);
        _bench.Click("panel/head");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("Tier 2: up to level 10", StringComparison.Ordinal)));
        _bench.Pass(1);
        _bench.Click(Screen.Size / 3);
        _bench.Pass(1);
        _bench.Click("prestige/go");
        _bench.Await(SectionID.Research_TreeView);
    }

    [Fact]
    public void ADockShowsHowFarItsFleetIsWithItsMine()
    {
        _bench.ArriveAtHome();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Control("send 1001");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace, 200);
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var miner = server.Get<Orvex.LocalServer.Fleets.DeployedFleets>().Find(fleet.ID)!;
            server.Get<Miners>().Dock(miner, server.Get<DockingPoints>().FreeMinesIn(miner.Instance, server.Get<StarMap>().Find(miner.System)!).First(), server.Get<ServerClock>().Now);
        });
        _bench.StepUntil(() => fleet.IsMining);
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.StepUntil(() => _bench.Shows("facts/mine/dug"));
        var bar = _bench.Find("facts/mine").GetComponent<Slider>()!;
        Assert.InRange(bar.Value, 0, 0.1f);
        _bench.Control(FormattableString.Invariant($"clock {fleet.Timer!.TotalDuration.TotalSeconds / 2:0}"));
        // The game learns the time with its next request.
        _bench.Control("give resource 2 1");
        _bench.StepUntil(() => bar.Value is > 0.45f and < 0.6f);
    }

    [Theory]
    [InlineData("send 1001", FleetState.IdleInSpace, "You can only change a ship in dock")]
    [InlineData("give damage 0.5", FleetState.Docked, "This ship has to be repaired first.")]
    [InlineData("give damage 1", FleetState.Destroyed, "This ship has to be repaired first.")]
    public void WhoCannotImproveAPartReadsWhyNot(string command, FleetState state, string reason)
    {
        _bench.ArriveAtHome();
        foreach (var resource in new[] { 2, 5, 6 })
            _bench.Control($"give resource {resource} 10000");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Control(command);
        _bench.StepUntil(() => fleet.CurrentState == state && !fleet.CanPerformFleetAction, 200);
        _bench.Go(SectionID.ShipManagement_Upgrade, fleet);
        _bench.Pass(1);
        var before = Reasons();
        Assert.True(before > 0);
        Assert.Equal(fleet.IsHome, _bench.Find("level/up").GetComponent<Button>()!.Interactable);
        Assert.False(_bench.Shows("parts/a/better"));
        _bench.Click("parts/a");
        _bench.Pass(1);
        Assert.False(_bench.Find("box/upgrade").GetComponent<Button>()!.Interactable);
        _bench.Click("box/upgrade");
        _bench.StepUntil(() => Reasons() > before);

        int Reasons() => _bench.Texts.Count(text => text.StartsWith(reason, StringComparison.Ordinal));
    }

    [Fact]
    public void TheButtonSaysWhatTheNextLevelTakesAndBrings()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 2 100000");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Go(SectionID.ShipManagement_Upgrade, fleet);
        _bench.Pass(1);
        Assert.DoesNotContain(_bench.Texts, static text => text.StartsWith('+'));
        for (var level = 2; level <= 4; level++)
        {
            _bench.PointAt("level/up");
            _bench.Pass(1);
            var price = Scenes.FindAll<ResourceWidget>().Single(static widget => Elements.PathOf(widget.SceneObject).Contains("/level/up/", StringComparison.Ordinal));
            Assert.Contains(_bench.Texts, static text => text.StartsWith('+') && text.Length > 1);
            var (promised, gains) = (Numbers(0), Numbers(1));
            var (said, before) = (price.GetComponentsInChildren<Label>().Select(static label => label.Layout.Text).Single(static text => text.Any(char.IsDigit)), Owned());
            _bench.Click("level/up");
            _bench.StepUntil(() => fleet.Ship!.Level == level && Owned() != before);
            Assert.Equal(said, (before - Owned()).ToString("N0", CultureInfo.InvariantCulture));
            _bench.Pass(1);
            Assert.Equal(promised.Select((number, row) => number + gains[row]), Numbers(0));
        }

        // Those of the ship, or what the next level adds to them.
        static int[] Numbers(int column) => [.. Scenes.FindAll<StatElementWidget>().Where(static row => Elements.PathOf(row.SceneObject).Contains("/stats/", StringComparison.Ordinal))
            .Select(row => row.GetComponentsInChildren<Label>().Skip(1).Select(static label => label.Layout.Text).ElementAtOrDefault(column))
            .Select(static text => int.TryParse(text, NumberStyles.AllowThousands | NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number) ? number : 0)];

        static long Owned() => PlayerResourcesManager.Instance.GetOwnedResourceAmount(2);
    }

    [Fact]
    public void AShipIsLookedAtInItsDockAndOfQuickChoicesTheLastStandsThere()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "module 18 1", "ship 2", "ship 3", "ship 4", "ship 5" })
            _bench.Control($"give {gift}");
        _bench.StepUntil(static () => FleetsManager.Instance.GetIdleShips().Count > 2 && FleetsManager.Instance.GetAllPlayerFleets().Count > 1);
        var fleets = FleetsManager.Instance.GetAllPlayerFleets();
        _bench.Go(SectionID.ShipManagement_Details, fleets[0]);
        _bench.Pass(2);
        var distance = FromCamera(fleets[0]);
        Assert.InRange(distance, 50, 600);

        // Whoever comes back to a ship finds it as it was.
        _bench.Click("next");
        _bench.Pass(2);
        _bench.Click("previous");
        _bench.Pass(2);
        Assert.InRange(FromCamera(fleets[0]), distance * 0.97f, distance * 1.03f);

        // On and back at once: it never gets wholly dark, and the first one is looked at.
        var darkness = _bench.Find("ship/darkness").GetComponent<CanvasGroup>()!;
        _bench.Click("next");
        _bench.Pass(0.1f);
        Assert.True(darkness.Alpha > 0);
        _bench.Click("previous");
        for (var i = 0; i < 20; i++)
        {
            _bench.Pass(0.05f);
            Assert.True(darkness.Alpha < 1);
        }

        Assert.Equal(0, darkness.Alpha);
        Assert.InRange(FromCamera(fleets[0]), 50, 600);
        Assert.True(FromCamera(fleets[1]) > FromCamera(fleets[0]));

        _bench.Click("orders/change");
        _bench.Await(SectionID.ShipManagement_Selection);
        _bench.Pass(1);
        var choices = FleetsManager.Instance.GetIdleShips().Take(3).ToArray();
        foreach (var ship in choices)
            StarbaseShipController.Instance!.PreviewShip(fleets[0], ship);
        _bench.Pass(4);
        Assert.Equal([choices[2].Hull!.Name], ShipsIn(fleets[0]));

        // A hull with a refit is another ship, and wears it.
        var (own, slot) = (fleets[0].Ship, (int)Cosmetic.CosmeticSlot.Ship_Ability_Refit);
        var refit = SpecManager.Instance.GetCosmetics()!.First(look => look.Slot == Cosmetic.CosmeticSlot.Ship_Ability_Refit);
        Assert.True(ShipCosmeticsUtils.TryGetFitting(refit, out var fitting));
        own!.Cosmetics[slot] = refit.Id;
        StarbaseShipController.Instance!.PreviewShip(fleets[0], own);
        _bench.StepUntil(() => fitting.LoadedResource is SceneObject part && DrydockFleetVisuals.Of(fleets[0])!.FleetPopulator.Place.SceneObject.GetComponentsInChildren<Transform>()
            .Any(child => child.SceneObject.Name.StartsWith(part.Name, StringComparison.Ordinal)));
        own.Cosmetics.Remove(slot);

        // Leaving without a choice shows the player's ship again.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.ShipManagement_Details);
        _bench.Pass(1);
        Assert.Equal([fleets[0].Ship!.Hull!.Name], ShipsIn(fleets[0]));

        // One that is away is looked at in open space.
        _bench.Control("send 1002");
        _bench.StepUntil(static () => StarbaseShipController.Instance!.IsInSpace);

        // In warp it trembles, and comes to rest at its end.
        _bench.StepUntil(static () => ShipStage.Newest is { } stage && stage.Tremble != System.Numerics.Vector3.Zero);
        _bench.StepUntil(() => fleets[0].CurrentState == FleetState.IdleInSpace, 200);
        _bench.StepUntil(static () => ShipStage.Newest!.Tremble == System.Numerics.Vector3.Zero, 5);

        static float FromCamera(FleetPlayerData fleet) =>
            System.Numerics.Vector3.Distance(Vantro.Client.CameraController.CameraController.Instance.PrimaryCamera!.Transform.Position, DrydockFleetVisuals.Of(fleet)!.FleetPopulator.Place.Position);

        static string[] ShipsIn(FleetPlayerData fleet) =>
            [.. DrydockFleetVisuals.Of(fleet)!.FleetPopulator.Place.SceneObject.GetComponentsInChildren<Vantro.Client.Utils.HullModel>().Select(static hull => hull.Name).Distinct()];
    }

    [Fact]
    public void AClickExplainsANumberOfTheShip()
    {
        _bench.ArriveAtHome();
        _bench.Go(SectionID.ShipManagement_Details, FleetsManager.Instance.GetAllPlayerFleets()[0]);
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<StatElementWidget>().First(static row => row.GetComponentsInChildren<Label>().Any(static label => label.Layout.Text == "Attack")));
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("How hard the weapons hit", StringComparison.Ordinal)));
    }

    [Fact]
    public void ABoostForAKindOfShipIsSeenInItsDock()
    {
        const int Boost = 30011;
        _bench.ArriveAtHome();
        _bench.Control("give ship 2");
        _bench.Control($"give boost {Boost} 1");
        _bench.StepUntil(static () => FleetsManager.Instance.GetIdleShips().Count > 0);
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.Click("orders/change");
        _bench.Await(SectionID.ShipManagement_Selection);
        _bench.Click(Scenes.FindAll<ShipRowWidget>().First(static row => row.Context?.Ship?.Hull!.Id == 2));
        _bench.Pass(1);
        _bench.Click("choice/assign");
        _bench.Await(SectionID.ShipManagement_Details);
        Assert.False(_bench.Shows("state/boosts"));

        var (attack, spec) = (fleet.GetStat(StatType.Attack).CurrentValue, SpecManager.Instance.GetConsumableSpec(Boost)!);
        Assert.True(ConsumableManager.Instance.TryGetAvailableSlotForConsumable(spec, out var place, out _));
        ConsumableManager.Instance.ActivateConsumable(spec, place);
        _bench.Await(SectionID.Consumables);
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.StepUntil(() => _bench.Shows("state/boosts"));
        Assert.True(fleet.GetStat(StatType.Attack).CurrentValue > attack * 1.15);

        Assert.InRange(Ring(), 0.95f, 1);
        Later();
        _bench.StepUntil(static () => Ring() is > 0.48f and < 0.51f);
        Later();
        _bench.StepUntil(() => !_bench.Shows("state/boosts"));

        // The game learns the time with its next request.
        void Later()
        {
            _bench.Control("clock 1800");
            _bench.Control("give resource 2 1");
        }

        static float Ring() => Scenes.FindAll<ShipAutoBuffWidget>().First(static widget => widget.Context != null).SceneObject.Find("ring")!.GetComponent<Image>()!.FillAmount;
    }

    [Fact]
    public void APartIsImprovedOnTheShipItself()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "resource 2 100000", "resource 5 10000", "resource 6 10000" })
            _bench.Control($"give {gift}");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Go(SectionID.ShipManagement_Upgrade, fleet);
        _bench.Pass(1);
        var (camera, dock) = (Vantro.Client.CameraController.CameraController.Instance.PrimaryCamera!, DrydockFleetVisuals.Of(fleet)!.FleetPopulator);
        var usuallySeen = camera.CullingMask;
        _bench.Click("closer");
        _bench.Pass(1);
        Assert.Equal("729 / 729", _bench.TextOf("hullBar/number"));

        // The dock around the ship would hide most of them.
        Assert.Equal((true, false), (camera.Sees(dock.Place.SceneObject.Layer), camera.Sees(dock.SceneObject.Layer)));
        _bench.Click("points/engines");
        _bench.Pass(2);

        var engines = fleet.Ship!.ComponentIds!.Take(2).ToList();
        _bench.Click("tiles/a");
        _bench.Pass(1);
        _bench.ClickTwice("box/upgrade");
        _bench.StepUntil(() => !fleet.Ship.ComponentIds!.Take(2).SequenceEqual(engines));
        _bench.Pass(1);

        // Back by steps: to the whole ship, to its panel, to where one came from.
        _bench.Press(Key.Escape);
        _bench.Pass(2);
        Assert.True(_bench.Shows("points/engines"));
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        Assert.Equal((false, true, SectionID.ShipManagement_Upgrade), (_bench.Shows("points/engines"), _bench.Shows("parts/a"), Hub.SectionManager.CurrentSection));
        Assert.Equal((usuallySeen, dock.SceneObject.Layer), (camera.CullingMask, dock.Place.SceneObject.Layer));

        // The game may end while the parts are shown.
        _bench.Click("closer");
        _bench.Pass(1);
    }

    [Fact]
    public void APromotionIsHurriedWhereTheShipLies()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "resource 1 1000", "resource 2 100000", "resource 5 10000", "resource 6 10000" })
            _bench.Control($"give {gift}");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        var ship = fleet.Ship;
        Improve(ship!, 0);
        while (ship!.Level < ship.MaxLevel)
        {
            var level = ship.Level;
            FleetsManager.Instance.RequestLevelUp(ship, null);
            _bench.StepUntil(() => ship.Level > level);
        }

        // It has gone on fighting, and waits for its next level.
        var (server, last) = (_bench.Server, ship.Level);
        server.Get<Database>().InTransaction(() => server.Get<Ships>().Store(server.Get<ShipLevels>().Earn(server.Get<Ships>().In(fleet.ID)[0], 100_000)));

        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.Click("orders/upgrade");
        _bench.Await(SectionID.ShipManagement_Upgrade);
        _bench.Pass(1);
        _bench.Click("panel/tierUp");
        _bench.Pass(1);
        _bench.ClickTwice("orders/action");
        _bench.Await(SectionID.ShipManagement_Details);

        // The work goes on while nobody plays.
        _bench.RestartAll("MasterScene", away: 60);
        _bench.ArriveAtHome();
        fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        _bench.Pass(1);
        Assert.Equal("Wayfarer", _bench.TextOf("job/title"));
        _bench.ClickTwice("refit/orders/instant");
        _bench.StepUntil(() => fleet.Ship!.Tier == 2);
        _bench.Await(SectionID.ShipManagement_Upgrade);
        _bench.StepUntil(() => _bench.Texts.Contains("New tier"));
        Assert.Equal(1, _bench.Asked("tier_up_ship"));
        Assert.Equal(last + 1, fleet.Ship!.Level);
    }

    /// <summary>The order for the next one closed its page, and nobody saw the new tier of the first.</summary>
    /// <param name="later">Seconds that the player waits. After a minute the first is done.</param>
    [Theory, InlineData(0, "FINISH FREE"), InlineData(60, "DONE")]
    public void WhoeverOrdersTheNextRefitSeesTheFirst(int later, string answer)
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "resource 1 1000", "resource 2 100000", "resource 5 10000", "resource 6 10000", "module 18 1", "ship 2" })
            _bench.Control($"give {gift}");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }]);
        var (ship, first) = (FleetsManager.Instance.GetAllPlayerFleets()[0].Ship!, FleetsManager.Instance.GetAllPlayerFleets()[1].Ship!);
        Improve(ship, 0);
        while (ship.Level < ship.MaxLevel)
        {
            var level = ship.Level;
            FleetsManager.Instance.RequestLevelUp(ship, null);
            _bench.StepUntil(() => ship.Level > level);
        }

        _bench.ActElsewhere(player => _bench.Server.Get<JobBook>().Start(player, new ServerMessages.Job { Type = ServerMessages.JobType.ShipTierUp, TierUpShipParams = new() { ShipId = first.ID, NewTier = 2 } }, 60));
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.ShipTierUp, false).Count == 1);
        _bench.Pass(later);
        _bench.Go(SectionID.ShipManagement_Upgrade, ship.Fleet);
        _bench.Pass(1);
        _bench.Click("panel/tierUp");
        _bench.Pass(1);
        _bench.ClickTwice("orders/action");
        _bench.StepUntil(() => _bench.Texts.Contains(answer));
        _bench.Pass(1);

        // While a request is under way, frames follow each other so quickly: the answer is there before the question has faded.
        _bench.Frame = 0.004f;
        _bench.ClickText(answer);
        _bench.StepUntil(() => _bench.Texts.Contains("New tier"), 5);
        Assert.Equal((1, 2), (_bench.Asked("tier_up_ship"), first.Tier));
    }

    /// <summary>The price beside the button is that of the time: what else a refit takes has to be there, or is bought first.</summary>
    [Fact]
    public void WhoLacksSomethingForARefitAtOnceIsOfferedIt()
    {
        _bench.ArriveAtHome();
        foreach (var gift in new[] { "resource 1 1000", "resource 2 100000", "resource 5 10000", "resource 6 10000" })
            _bench.Control($"give {gift}");
        var ship = FleetsManager.Instance.GetAllPlayerFleets()[0].Ship!;
        Improve(ship, 0);
        // Only what can be done now calls the player: a level costs ironvar, and a refit waits for the last level.
        var fleet = ship.Fleet!;
        Spend(Ironvar);
        Assert.Equal(0, FleetsManager.Instance.ShipAvailableUpgradeCount(fleet));
        _bench.Control("give resource 2 100000");
        while (ship.Level < ship.MaxLevel)
        {
            var level = ship.Level;
            FleetsManager.Instance.RequestLevelUp(ship, null);
            _bench.StepUntil(() => ship.Level > level);
        }

        Assert.Equal(1, FleetsManager.Instance.ShipAvailableUpgradeCount(fleet));

        // Also whoever has all that it asks for can have it at once.
        _bench.Go(SectionID.ShipManagement_Upgrade, ship.Fleet);
        _bench.Pass(1);
        _bench.Click("panel/tierUp");
        _bench.Pass(1);
        Assert.True(_bench.Shows("orders/instant"));
        _bench.Press(Key.Escape);
        var missing = ship.GetActionCost(ActionType.Promote)!.First(static cost => cost.Spec.CanBePurchased && cost.SubType != ResourceSubtype.Hard);
        Spend(missing.Cost.ID);
        _bench.StepUntil(() => FleetsManager.Instance.ShipAvailableUpgradeCount(fleet) == 0);

        // Whoever can pay what is missing or the time, but not both, buys nothing in vain.
        Spend(ShopPlay.Lumerac);
        var price = Math.Max(ship.GetInstantCost(ActionType.Promote)!.Cost.Amount, OrvexApp.Service<ResourcesService>().ResourceToHardCurrencyAmount(missing.Shortfall));
        _bench.Control($"give resource 1 {price}");
        _bench.StepUntil(() => ShopPlay.Owned(ShopPlay.Lumerac) == price);
        AskForItAtOnce();
        _bench.AgreeToSpend();
        _bench.StepUntil(() => _bench.Texts.Contains("Buy what is missing?"));
        _bench.Pass(1);
        _bench.Click("answers/green");
        _bench.StepUntil(() => _bench.Texts.Contains("Not enough Lumerac"));
        _bench.Pass(1);
        _bench.ClickText("CANCEL");

        // Nor does whoever is offered their packages first, and buys all the same.
        _bench.Control("give resource 301 1");
        AskForItAtOnce();
        _bench.AgreeToSpend();
        _bench.StepUntil(static () => Scenes.FindAll<InventoryUseRowWidget>().Any(static row => row.Context is { IsLumeracUse: true }));
        _bench.Pass(1);
        _bench.Click(Scenes.FindAll<InventoryUseRowWidget>().Single(static row => row.Context is { IsLumeracUse: true }).SceneObject.Find("use")!);
        _bench.Pass(1);
        _bench.Click("answers/green");
        _bench.StepUntil(() => _bench.Texts.Contains("Not enough Lumerac"));
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        Spend(301);

        // Nor whoever could pay it all, and doesn't want to spend so much.
        _bench.Control("give resource 1 1000");
        AskForItAtOnce();
        _bench.StepUntil(() => _bench.Texts.Contains("Spend Lumerac?") || _bench.Texts.Contains("Buy what is missing?"));
        Assert.Contains("Spend Lumerac?", _bench.Texts);
        _bench.AgreeToSpend();
        _bench.StepUntil(() => _bench.Texts.Contains("Buy what is missing?"));
        Assert.Equal(0, _bench.Asked("buy_resources"));
        _bench.Pass(1);
        _bench.Click("answers/green");
        _bench.StepUntil(() => ship.Tier == 2);

        void AskForItAtOnce()
        {
            _bench.Pass(1);
            _bench.Click("panel/tierUp");
            _bench.Pass(1);
            _bench.ClickTwice("orders/instant");
        }
    }

    /// <summary>However long the answer takes, and whatever is pressed meanwhile.</summary>
    [Fact]
    public void WhoBuysWhatALevelCostsGetsTheLevel()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        Spend(Ironvar);
        _bench.Go(SectionID.ShipManagement_Upgrade, fleet);
        _bench.Pass(1);
        _bench.Control("delay buy_resources 4");
        _bench.Click("level/up");
        _bench.StepUntil(() => _bench.Texts.Contains("BUY"));
        _bench.Pass(1);
        Assert.Contains(_bench.Texts, static text => Regex.IsMatch(text, @"^You’re \d+ Ironvar short\. Buy the rest for \d+ Lumerac\?$"));
        _bench.ClickText("BUY");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => fleet.Ship!.Level == 2);

        // Whoever has what it costs needn't wait for it.
        _bench.Control("give resource 2 100000");
        _bench.Pass(1);
        _bench.Control("delay instant_ship_level 4");
        _bench.Click("level/up");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => fleet.Ship!.Level == 3);
        Assert.False(SectionID.ShipManagement_Upgrade.IsCurrent);
    }

    /// <summary>A fleet may bring it home while the player thinks about the price.</summary>
    [Fact]
    public void NobodyBuysWhatIsThereByTheTimeTheyAgree()
    {
        _bench.ArriveAtHome();
        _bench.Control("give resource 1 1000");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        Spend(Ironvar);
        _bench.Go(SectionID.ShipManagement_Upgrade, fleet);
        _bench.Pass(1);
        _bench.Click("level/up");
        _bench.StepUntil(() => _bench.Texts.Contains("BUY"));
        _bench.Control("give resource 2 100000");
        _bench.StepUntil(static () => PlayerResourcesManager.Instance.GetOwnedResourceAmount(Ironvar) > 0);
        _bench.Pass(1);
        _bench.ClickText("BUY");
        _bench.StepUntil(() => fleet.Ship!.Level == 2);
        Assert.Equal(0, _bench.Asked("buy_resources"));
    }

    [Fact]
    public void ADamagedShipIsWholeAtOnceForAPrice()
    {
        _bench.ArriveAtHome();
        _bench.Control("give damage 0.8");
        _bench.Control("give resource 1 1000");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.StepUntil(() => fleet.IsDamaged);
        // Short work costs nothing at once, but for whoever lacks what it asks for.
        Spend(Ironvar);
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        Assert.Equal("BUY", _bench.TextOf("repair/orders/instant"));
        _bench.ClickTwice("repair/orders/instant");
        _bench.AgreeToSpend();
        _bench.StepUntil(() => !fleet.IsDamaged);
        Assert.Equal(1, _bench.Asked("repair"));
    }

    /// <summary>As in the bar of fleets and on the ship's own page.</summary>
    [Fact]
    public void WhatARepairInTheDrydockLacksCanBeBought()
    {
        _bench.ArriveAtHome();
        _bench.Control("give damage 0.8");
        _bench.Control("give resource 1 1000");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.StepUntil(() => fleet.IsDamaged);
        Spend(Ironvar);
        _bench.Go(SectionID.Starbase_ModuleDetails, 17);
        _bench.Pass(1);
        _bench.Click("order/go");
        _bench.StepUntil(() => _bench.Texts.Contains("Buy what is missing?"));
        Assert.Equal(0, _bench.Asked("fleet/repair"));
        _bench.Pass(1);
        _bench.Click("answers/green");
        _bench.StepUntil(() => fleet.IsRepairing);
    }

    /// <summary>Whoever waits for a mechanic may have it by then.</summary>
    [Fact]
    public void WhatARepairLacksIsNotSoldWhileNobodyIsFreeForIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("give damage 0.8");
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.StepUntil(() => fleet.IsDamaged);
        Spend(Ironvar);
        _bench.ActElsewhere(player =>
        {
            for (var other = 1; other <= 4; other++)
                _bench.Server.Get<JobBook>().Start(player, new() { Type = Orvex.LocalServer.Messages.GameServer.JobType.RepairFleet, RepairFleetParams = new() { FleetId = fleet.ID + other } }, 600);
        });
        _bench.StepUntil(static () => Hub.JobsManager.GetJobs(JobType.RepairFleet, false) is { Count: 4 });
        _bench.Go(SectionID.Starbase_ModuleDetails, 17);
        _bench.Pass(1);
        _bench.Click("order/go");
        _bench.StepUntil(() => _bench.Shows("box/jobs/job/order") || _bench.Texts.Contains("Buy what is missing?"));
        Assert.DoesNotContain("Buy what is missing?", _bench.Texts);
    }

    [Fact]
    public void AShipThatIsOutIsShownOnTheMapWhateverThatHasShownLast()
    {
        _bench.ArriveAtHome();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Control("send 1001");
        _bench.StepUntil(() => fleet.CurrentState == FleetState.IdleInSpace, 200);
        foreach (var last in new[] { new NodeAddress(1001), NodeAddress.GalaxyAddress })
        {
            _bench.OpenMap(last);
            _bench.Go(SectionID.ShipManagement_Details, fleet);
            _bench.Click("away/locate");
            _bench.Await(SectionID.Navigation_System);
            _bench.Pass(1);
        }
    }

    /// <summary>The page named the star of the ship before.</summary>
    [Fact]
    public void AShipBetweenTwoStarsIsAtNone()
    {
        _bench.ArriveAtHome();
        var traveller = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Control("send 1203");
        _bench.StepUntil(() => traveller.CurrentState == FleetState.Warping);
        _bench.Control("give module 18 1");
        _bench.Control("give ship 2");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) == 2);
        _bench.Go(SectionID.ShipManagement_Details, FleetsManager.Instance.GetAllPlayerFleets().Single(fleet => fleet.HasShip && fleet != traveller));
        _bench.StepUntil(() => _bench.Shows("where/star"));
        _bench.Pass(1);
        _bench.Click("pages/next");
        _bench.Pass(1);
        Assert.False(_bench.Shows("where/star"));
        Assert.False(_bench.Shows("where/ruler/words"));
        _bench.Click("pages/next");
        _bench.Pass(1);
        Assert.True(_bench.Shows("where/star"));
    }

    /// <summary>Whoever is told of an attack may press that only when the fight is lost.</summary>
    [Fact]
    public void AWreckIsShownAtHomeFromAnyPage()
    {
        _bench.ArriveAtHome();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        _bench.Control("give damage 1");
        _bench.StepUntil(() => fleet.IsDestroyed);
        _bench.Go(SectionID.Inbox_Main);
        FleetsManager.Instance.RequestViewFleet(fleet, false);
        _bench.Await(SectionID.Navigation_System);
    }

    [Fact]
    public void ADockWithoutAShipHasItsLightsOn()
    {
        _bench.ArriveAtHome();
        Assert.False(IsFree("DrydockA"));
        _bench.Control("give module 18 1");
        _bench.StepUntil(static () => IsFree("DrydockB"), 3);
        Assert.False(IsFree("DrydockA"));
        _bench.Control("give ship 2");
        _bench.StepUntil(static () => !IsFree("DrydockB"));

        static bool IsFree(string dock) =>
            Scenes.FindAll<DrydockFleetVisuals>().Find(visuals => visuals.SceneObject.Name.StartsWith(dock, StringComparison.Ordinal))?.SceneObject.Find("empty") is { ActiveInHierarchy: true };
    }

    private void Spend(long resource)
    {
        var isSynced = false;
        _bench.Server.Get<Database>().InTransaction(() => _bench.Server.Get<ResourceStock>().Pay(
            _bench.Server.Get<AccountBook>().People().Single(), new Dictionary<long, long> { [resource] = PlayerResourcesManager.Instance.GetOwnedResourceAmount(resource) }));
        GameManager.Instance.Sync(new CallbackContainer<int>(_ => isSynced = true, null), SyncLevel.Full);
        _bench.StepUntil(() => isSynced && PlayerResourcesManager.Instance.GetOwnedResourceAmount(resource) == 0);
    }

    /// <summary>All its parts from one on, by a step.</summary>
    private void Improve(Ship ship, int first)
    {
        for (var slot = first; slot < ship.Components!.Count; slot++)
        {
            var (place, mounted) = (slot, ship.Components[slot]);
            if (mounted is not { UpgradeIds.Count: > 0 })
                continue;
            OrvexApp.Service<FleetService>().UpgradeShipComponent(ship.ID, slot, null!);
            _bench.StepUntil(() => ship.ComponentIds![place] != mounted.Id);
        }
    }
}
