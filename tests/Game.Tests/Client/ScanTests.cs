using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.ForbiddenTechs;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.Combat;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Mining;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using static Orvex.Game.Tests.Bench.MapPlay;

namespace Orvex.Game.Tests.Client;

/// <summary>The player looks at somebody before the fight.</summary>
[Collection("one client")]
public sealed class ScanTests : IDisposable
{
    private const long Ember = 1101, QuietHarvest = 13;

    private readonly PlayBench _bench = new("MasterScene");

    public ScanTests()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
    }

    private float HeightOf(string path) => ((RectTransform)_bench.Find(path).Transform).ScreenRect.Center.Y;

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetSelectedFleetData()!;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void ALinkClosesWhatExplainsTheHulls()
    {
        var hostile = DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
            .Where(static fleet => fleet.FleetType == DeployedFleetType.Marauder).MinBy(static fleet => fleet.Level)!;
        Tap(POI.GetOfType(hostile.ID, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Shows("closer/scan"));
        _bench.Pass(1);
        _bench.Click("closer/scan");
        _bench.Await(SectionID.Combat_Scan);
        _bench.StepUntil(() => _bench.Shows("player/summary/strength"));
        _bench.Pass(1);
        _bench.Click("player/summary/strength");
        _bench.StepUntil(static () => ScreenManager.IsDialogShowing);
        _bench.Pass(1);
        Hub.App.OpenUrl("drevan://link/settings");
        _bench.Await(SectionID.GameSettings);
        Assert.False(ScreenManager.IsDialogShowing);
    }

    [Fact]
    public void AHostileIsScannedComparedAndEngagedFromThere()
    {
        var hostile = DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
            .Where(static fleet => fleet.FleetType == DeployedFleetType.Marauder).MinBy(static fleet => fleet.Level)!;
        Tap(POI.GetOfType(hostile.ID, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Shows("facts/threat") && _bench.Shows("orders/engage"));
        Assert.Equal(1, _bench.Asked("scanning/quick_multi_scan"));
        _bench.Pass(1);
        ButtonFaults.ExpectNone();

        // Somebody else shoots at it meanwhile. Rows may come, but no button leaves the player's hand.
        var hand = Hand();
        Assert.False(_bench.Shows("PreScanTargetWidget/health"));
        var harm = hostile.DeployedFleet.Ships[hostile.Ship!.Id].Attributes;
        harm![(int)ClientModifierType.ShipShieldDamage] = float.MaxValue;
        hostile.OnGameDataUpdated.Raise();
        Assert.True(_bench.Shows("PreScanTargetWidget/health"));
        _bench.Pass(0.2f);
        Assert.Equal(hand, Hand());
        harm.Remove((int)ClientModifierType.ShipShieldDamage);
        hostile.OnGameDataUpdated.Raise();
        _bench.Pass(0.2f);
        Assert.Equal(hand, Hand());

        Vector2 Hand() => ((RectTransform)_bench.Find("orders/engage").Transform).ScreenRect.Center;

        // More than the hold takes is said before the fight.
        var target = Scenes.FindAll<RewardsButtonWidget>().Select(static loot => loot.Context).First(static target => target != null)!;
        Assert.False(_bench.Shows("PreScanTargetWidget/hold"));
        var loot = target.Rewards!;
        target.Rewards = [new ResourceData(loot.First(static thing => thing.IsFreight).Spec, 1_000_000)];
        target.TriggerUpdated();
        Assert.StartsWith("Room in the hold: ", _bench.TextOf("PreScanTargetWidget/hold/words"), StringComparison.Ordinal);
        target.Rewards = loot;
        target.TriggerUpdated();

        _bench.Click("loot");
        _bench.StepUntil(() => _bench.Shows("lootList/title"));
        _bench.Pass(0.5f);
        _bench.Press(Key.Escape);
        _bench.Pass(0.5f);
        Assert.False(PlayBench.TakesClicks(_bench.Find("lootList/close")));

        var kind = _bench.TextOf("title/facts/class");
        _bench.Click("closer/scan");
        _bench.Await(SectionID.Combat_Scan);
        _bench.StepUntil(() => _bench.Shows("target/who/name") && Ships == 2);
        Assert.Equal("Raider", _bench.TextOf("target/who/name"));
        Assert.Equal("Shield +10%", _bench.TextOf("player/summary/bonus"));
        Assert.NotEqual("", _bench.TextOf("player/summary/strength/amount"));
        _bench.Pass(1);
        // The same figures stand beside each other, whoever has a crew.
        foreach (var figure in (string[])["strength", "ratings/attack", "health"])
            Assert.Equal(HeightOf($"player/summary/{figure}"), HeightOf($"target/summary/{figure}"), 0.5f);
        Assert.Equal(kind, _bench.TextOf("target/who/rank/class"));
        ButtonFaults.ExpectNone();
        _bench.Click("right/details");
        _bench.StepUntil(() => _bench.Shows("target/details") && Pictured == 2);

        // An alliance's station has no tier, and whoever is looked at after it has one again.
        var (tier, side) = (_bench.TextOf("target/details/tier"), _bench.Find("target/details").GetComponent<ShipOfficerStatsWidget>()!);
        var ship = side.Context;
        side.Present(null, new TargetData(false, ship.ParentData) { AllianceStarbaseData = new(new NodeAddress(Ember), new TreeNode { Attributes = [] }, default, default, new AllianceProfile()) });
        Assert.Equal("Uncommon", _bench.TextOf("target/details/tier"));
        side.Present(null, ship);
        Assert.Equal(tier, _bench.TextOf("target/details/tier"));
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => Pictured == 0);
        Assert.Equal(SectionID.Combat_Scan, Hub.SectionManager.CurrentSection);
        _bench.Click("player/summary/strength");
        _bench.StepUntil(() => _bench.Shows("explorer/own") && _bench.Shows("destroyer/opponent") && _bench.Shows("third/better"));
        Assert.False(_bench.Shows("third/worse"));
        _bench.Pass(0.5f);
        _bench.Click("CombatTriangleViewController/box/close");

        // The way back leads to the same target, and from there to the same scan.
        _bench.Pass(0.5f);
        _bench.Click("header/back");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Navigation_System && _bench.Shows("orders/engage"));
        _bench.Pass(1);
        _bench.Click("closer/scan");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Combat_Scan && _bench.Shows("target/who/name"));
        _bench.Pass(1);

        // However often it is pressed, there is one order. The fight begins, and the screen makes room for it.
        var engage = _bench.Find("orders/engage");
        _bench.Click("orders/engage");
        if (engage.ActiveInHierarchy)
            _bench.Click("orders/engage");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Navigation_System);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 100);
        Assert.Equal(1, _bench.Asked("courses/set_fleet_warp_course"));

        // Who looks at it now reads that his fleet is there, which is no refusal.
        Tap(POI.GetOfType(hostile.ID, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Shows("orders/engage"));
        _bench.Pass(1);
        Assert.Equal((FleetState.Battling, true, false), (Fleet.CurrentState, _bench.Texts.Contains("Your fleet is already fighting here."), _bench.Shows("orders/refusal")));
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 60);
        Assert.True(Fleet.Cargo!.Count > 0);
        _bench.StepUntil(() => _bench.Shows("flag/cargo"));
        _bench.StepUntil(static () => CombatVisualEntity.DataPool.countActive == 0);

        // The hold names what is in it.
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet));
        _bench.Pass(1);
        _bench.Click("facts/cargo");
        _bench.StepUntil(() => _bench.Shows("box/list"));
        _bench.Pass(1);
        Assert.Matches("^[A-Z][a-z]+$", _bench.TextOf("box/list"));
        Assert.Equal(("Cargo hold", "80 are saved if the ship is lost."), (_bench.TextOf("box/title"), _bench.TextOf("box/words")));
    }

    /// <summary>It mined there hours after its hold was full.</summary>
    [Fact]
    public void TheOwnFleetDoesTheSameInAScanAsInTheBar()
    {
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        var mine = server.Get<DockingPoints>().FreeMinesIn(player.Instance, server.Get<StarMap>().Find(Home)!).First();
        server.Get<Database>().InTransaction(() => server.Get<Miners>().Dock(server.Get<FleetOrders>().Launch(player, Fleet.ID), mine, server.Get<ServerClock>().Now.AddDays(-1)));
        _bench.StepUntil(() => _bench.TextOf("item/doing/state") == "Hold full", 90);

        Tap(POI.GetOfType(DeploymentManager.Instance.GetMarauder(-1, -1)!.ID, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Shows("closer/scan"));
        _bench.Pass(1);
        _bench.Click("closer/scan");
        _bench.Await(SectionID.Combat_Scan);
        _bench.StepUntil(() => _bench.Shows("player/status/doing"));
        Assert.Equal("Hold full", _bench.TextOf("player/status/doing"));
    }

    [Fact]
    public void AStationIsKeptUnderItsOwnersName()
    {
        var neighbours = OrvexApp.Service<SystemService>().GetActiveSystemStarbases().Where(static station => station.PlayerId != Fleet.User!.UserId).Take(2).ToList();
        _bench.StepUntil(() => neighbours.TrueForAll(static station => UserProfileManager.Instance.GetUserProfile(station.PlayerId, null, false) is { IsFetched: true }));
        // The second one is looked at while the first is being asked about.
        foreach (var neighbour in neighbours)
        {
            InputEvents.OnPOISingleClick.Raise(POI.Get(neighbour.PlayerId)!);
            Bookmark? kept = null;
            _bench.StepUntil(() => (kept = Scenes.FindAll<BookmarkWidget>().Find(keep => keep.Context is { LocationTypeEnum: BookmarkLocationType.PlayerStation } place
                && place.UserProfileId == neighbour.PlayerId)?.Context) != null);
            var owner = OrvexApp.Service<UserProfileService>().GetUserProfile(neighbour.PlayerId);
            Assert.NotEqual("", owner!.Name);
            Assert.Contains(owner.Name, BookmarksManager.Instance.GetDefaultBookmarkName(kept!), StringComparison.Ordinal);
        }
    }

    [Fact]
    public void AFleetOfAStationCanBeLookedAtAgain()
    {
        Tap(Scenes.FindAll<POI>().First(static poi => poi.InteractableType == InteractableType.Starbase && SystemManager.Instance.GetStarbaseData(poi.StringID)?.UserData?.IsLocalPlayer == false));
        _bench.StepUntil(() => _bench.Shows("closer/scan"));
        _bench.Pass(1);
        _bench.Click("closer/scan");
        _bench.Await(SectionID.Combat_Scan);
        for (var look = 0; look < 2; look++)
        {
            _bench.StepUntil(() => _bench.Shows("targets/all/fleets"));
            _bench.Pass(1);
            Assert.False(_bench.Find("targets/ways/back").GetComponent<Button>()!.Interactable);
            _bench.Click(Scenes.FindAll<SelectableDisplayElement>().First());
            _bench.StepUntil(() => _bench.Shows("targets/one"), 3);
            _bench.Pass(1);
            _bench.Click("targets/ways/back");
        }
    }

    [Fact]
    public void ADeepScanLeadsToTheStationOfAForeignFleet()
    {
        const long Meeting = 1101;
        _bench.Control($"send {Meeting}");
        PaintShip();
        var home = Home;
        var painter = OrvexApp.Service<UserProfileService>().GetLocalUserProfile()!.UserId;
        _bench.Restart("MasterScene", static folder => Directory.Delete(Path.Combine(folder, "client"), recursive: true));
        _bench.ArriveAtHome();
        _bench.Control($"send {Meeting}");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 200);
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(Meeting), Vector3.Zero, false, false, null);
        _bench.StepUntil(() => NavigationSectionManager.Initialized && !Hub.SectionManager.IsSectionChangeInProgress && !Map.ViewData.ChangeViewData.ChangingView);
        FleetDeployedData? stranger = null;
        _bench.StepUntil(() => (stranger = DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
            .FirstOrDefault(fleet => fleet.UserId == painter && fleet.CurrentState == DeployedFleetState.Idle)) != null);
        _bench.Pass(2);

        Tap(POI.GetOfType(stranger!.ID, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Shows("PreScanTargetWidget/abilities/first"));
        _bench.Pass(1);
        _bench.Click("facts/looks");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("Ember", StringComparison.Ordinal)));
        _bench.Pass(1);
        _bench.Click("TooltipViewController/everywhere");
        _bench.Pass(1);
        ButtonFaults.ExpectNone();
        _bench.Click("PreScanTargetWidget/abilities/first");
        _bench.Pass(1);
        _bench.Click("answers/use");
        _bench.Await(SectionID.Combat_Scan);
        _bench.StepUntil(() => _bench.Shows("tip/body/order/do"));
        _bench.Pass(1);

        // The details lie where it stands.
        _bench.Click("TooltipViewController/everywhere");
        _bench.Pass(1);
        _bench.Click("right/details");
        _bench.Pass(1);
        Assert.False(_bench.Shows("deepScan"));
        _bench.Click("right/details");
        _bench.Pass(1);
        _bench.Click("deepScan");
        _bench.StepUntil(() => _bench.Shows("tip/body/order/do"));
        _bench.Pass(1);
        _bench.Click("tip/body/order/do");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Navigation_System && Map.ViewData.ViewingAddress.System == home);

        void PaintShip()
        {
            var owner = _bench.Server.Get<AccountBook>().People().Single();
            _bench.Server.Get<Wardrobe>().Give(owner, Ember);
            _bench.Server.Get<PaintShop>().Apply(owner, Ember, _bench.Server.Get<Ships>().AllOf(owner)[0]);
        }
    }

    [Fact]
    public void TheAnswerAboutAStationSaysNothingAboutTheNextOne()
    {
        var owners = OrvexApp.Service<SystemService>().GetActiveSystemStarbases().Where(static station => station.UserData?.IsLocalPlayer == false).Select(static station => station.PlayerId).Take(2).ToList();
        _bench.Control("delay scan_starbase_detailed 5");
        var scans = OrvexApp.Service<ScanningService>();
        foreach (var owner in owners)
        {
            scans.RetrieveBattleTargetDataForStarbase(Fleet.ID, owner, false);
            _bench.Pass(1);
        }

        scans.RetryCurrentBattleTargetScan();
        _bench.PassWithout(() => scans.TargetDataCache.HasScanFailed, 15);
        Assert.Equal((owners[1], true), (scans.TargetDataCache.TargetStarbaseData!.PlayerId, scans.TargetDataCache.IsQuickScanDataReady));
    }

    [Fact]
    public void AStationShowsWhoDefendsIt()
    {
        var station = Scenes.FindAll<POI>()
            .First(static poi => poi.InteractableType == InteractableType.Starbase && SystemManager.Instance.GetStarbaseData(poi.StringID)?.UserData?.IsLocalPlayer == false);
        var garrison = _bench.Server.Get<Strongholds>().Find(station.StringID!)!.Garrison.Skip(1).ToDictionary(static fleet => fleet.Id);
        Dress(garrison.Keys.First());
        Tap(station);
        _bench.StepUntil(() => _bench.Shows("PreScanStationTargetWidget/title/name") && _bench.Shows("PreScanStationTargetWidget/facts"));
        // A player belongs to no faction, and the line for it takes no room.
        Assert.False(_bench.Find("PreScanStationTargetWidget").Find("title/faction")!.ActiveSelf);
        Assert.False(_bench.Shows("orders/ownStation"));

        // The captains are known, and make the ships as strong here as they are on the server.
        var defenders = SystemManager.Instance.GetStarbaseData(station.StringID)!.DetailedScanData!.DefensiveFleetsData;
        Assert.NotEmpty(defenders);
        Assert.All(defenders, fleet =>
        {
            Assert.NotNull(fleet.Captain);
            Assert.Equal(_bench.Server.Get<ShipSpecs>().Of(_bench.Server.Get<Ships>().In(fleet.ID)[0]).Strength, fleet.GetStat(StatType.TotalStrength).CurrentValue, 1.0);
        });

        // Of one in space the map tells the same.
        var others = defenders.SelectMany(fleet => Told(fleet.DeployedFleet).Zip(Told(ReadFromMap(garrison[fleet.ID])))).Where(static told => told.First != told.Second).ToList();
        Assert.True(others.Count == 0, string.Join('\n', others));

        // Either it can be attacked, or it says why not.
        _bench.StepUntil(() => _bench.Shows("orders/refusal") || _bench.Shows("orders/protected") || _bench.Shows("orders/engage"));
        _bench.Pass(1);
        ButtonFaults.ExpectNone();
        _bench.Click("PreScanStationTargetWidget/close");
        _bench.StepUntil(() => !_bench.Shows("PreScanStationTargetWidget/title/name"));
    }

    /// <summary>The server refuses the fight, also to whoever has just given up a truce for it.</summary>
    [Fact]
    public void FriendsOfTheAllianceAreNoTargets()
    {
        const string refusal = "Your alliance is at peace with this player.";
        var (server, miner, mine) = FindMiner();
        var friends = server.Get<AllianceBook>().Of(miner.Owner)!.Id;
        var fleet = server.Get<AllianceBook>().Members(friends).SelectMany(member => server.Get<Ships>().FleetsOf(server.Get<AccountBook>().Find(member.Player)!)).First(id => id != miner.Id);
        MakeFriends(friends);
        server.Get<Database>().InTransaction(() => server.Get<LocalServer.Fleets.DeployedFleets>().Save(
            new FleetInSpace { Id = fleet, Owner = server.Get<Ships>().In(fleet)[0].Owner, Instance = miner.Instance, System = Home, Position = new Spot(150, 150) }));
        _bench.StepUntil(() => POI.GetOfType(fleet, InteractableType.Fleet) != null);
        _bench.Pass(2);

        Tap(POI.GetOfType(fleet, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Shows("orders/engage") && _bench.Texts.Contains(refusal), 10);
        Assert.False(CanPress("orders/engage"));

        // It looked like a warning of them.
        Assert.True(_bench.Find("orders/refusal").GetComponent<Box>()!.Color is var note && note.G > note.R);
        Assert.False(_bench.Shows("orders/refusal/sign"));
        Assert.False(_bench.Shows("PreScanTargetWidget/loot"));

        // They stood there as a danger, with the attack before all else.
        Assert.False(_bench.Shows("facts/threat/level"));
        Assert.Contains("your fleet", _bench.TextOf("facts/threat/friend"), StringComparison.Ordinal);
        Assert.True(HeightOf("orders/visit") > HeightOf("orders/closer/scan") && HeightOf("orders/closer/scan") > HeightOf("orders/engage"));
        Tap(POI.Get(mine)!);
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/refusal/reason") && _bench.TextOf("MiningObjectViewerWidget/refusal/reason") == refusal, 10);
        Assert.False(_bench.Shows("MiningObjectViewerWidget/mine"));
        Assert.False(_bench.Shows("MiningObjectViewerWidget/refusal/sign"));
        Assert.False(_bench.Shows("miner/threat/level"));
        _bench.StepUntil(() => _bench.TextOf("miner/threat/friend").EndsWith("your fleet", StringComparison.Ordinal), 10);

        Tap(POI.GetOfType(fleet, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Shows("orders/visit"), 10);
        _bench.Pass(1);
        _bench.Click("orders/visit");
        _bench.Await(SectionID.PlayerProfile);

        float HeightOf(string button) => ((RectTransform)_bench.Find(button).Transform).ScreenRect.Center.Y;
    }

    /// <summary>Only the way back leads to that station again.</summary>
    [Fact]
    public void WhoGoesHomeFromAPlayersPageFindsNothingChosenOnTheMap()
    {
        Tap(POI.Get(OrvexApp.Service<SystemService>().GetActiveSystemStarbases().First(static station => station.UserData is { IsLocalPlayer: false }).PlayerId)!);
        OpenPage();
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Navigation_System);
        OpenPage();
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.OpenMapAtHome();
        _bench.PassWithout(() => _bench.Shows("PreScanStationTargetWidget/title/name"), 3);

        void OpenPage()
        {
            _bench.StepUntil(() => _bench.Shows("closer/page"));
            _bench.Pass(1);
            _bench.Click("closer/page");
            _bench.Await(SectionID.PlayerProfile);
        }
    }

    /// <summary>A heading stood over nothing.</summary>
    [Fact]
    public void AStationWithoutShipsNamesNoDefenders()
    {
        Tap(POI.Get(OrvexApp.Service<SystemService>().GetActiveSystemStarbases().First(static station => station.UserData is { IsLocalPlayer: false }).PlayerId)!);
        _bench.StepUntil(() => _bench.Shows("PreScanStationTargetWidget/facts") && _bench.Shows("PreScanStationTargetWidget/defenders"));
        var target = Scenes.FindAll<ScanEngageButtonsWidget>().Select(static orders => orders.Context).First(static target => target != null)!;
        target.TargetFleetCount = 0;
        target.TriggerUpdated();
        _bench.StepUntil(() => !_bench.Shows("PreScanStationTargetWidget/defenders"), 5);

        // Strangers are targets.
        Assert.True(_bench.Shows("facts/threat/level"));
        Assert.True(_bench.Shows("closer/page"));
        Assert.False(_bench.Shows("orders/visit"));
    }

    [Fact]
    public void NobodyGathersAgainstTheStationOfAFriend()
    {
        MakeFriends(QuietHarvest);
        TapStationOf(QuietHarvest);
        _bench.StepUntil(() => _bench.Texts.Contains("You can’t attack friends of your alliance."), 10);
        Assert.False(CanPress("orders/gather"));
    }

    /// <summary>It is a crate for everybody, and nothing that a hold has to have room for. Nobody stands by the station.</summary>
    [Fact]
    public void TheStationOfAnotherAllianceTellsWhatThereIsToWin()
    {
        _bench.Control("give level 20");
        TapStationOf(QuietHarvest);
        _bench.StepUntil(() => _bench.Shows("loot/chest") && _bench.Shows("facts/threat"), 10);
        Assert.False(_bench.Shows("loot/nothing"));
        Assert.False(_bench.Shows("PreScanStationTargetWidget/defenders"));
        _bench.Pass(1);
        _bench.Click("closer/scan");
        _bench.Await(SectionID.Combat_Scan);
        _bench.StepUntil(() => _bench.Shows("loot/amounts/chest"));
        Assert.False(_bench.Shows("loot/nothing"));
    }

    private void TapStationOf(long alliance)
    {
        var star = _bench.Server.Get<AllianceStations>().SystemOf(alliance)!.Id;
        _bench.Server.Get<LocalServer.Galaxy.VisitedSystems>().Visit(_bench.Server.Get<AccountBook>().People().Single(), star);
        _bench.Control("give resource 2 1");
        _bench.StepUntil(() => GalaxyNode.Galaxy.GetGalaxyNodeWithId(star).IsViewable);
        _bench.OpenMap(new NodeAddress(star));
        Tap(Scenes.FindAll<POI>().Single(poi => poi.AllianceId == alliance));
    }

    private bool CanPress(string button) => _bench.Find(button).GetComponent<SemaphoreButtonListener>()!.Interactable;

    /// <summary>The panel is open meanwhile.</summary>
    [Theory]
    [InlineData(false, false, "You’re in the same alliance.")]
    [InlineData(false, true, "You’re in the same alliance.")]
    [InlineData(true, false, "Your alliance is at peace with this player.")]
    [InlineData(true, true, "Your alliance is at peace with this player.")]
    public void WhoIsNoFriendAnyMoreCanBeAttackedAtOnce(bool isOfOthers, bool isMining, string refusal)
    {
        var (server, miner, mine) = FindMiner();
        var alliance = server.Get<AllianceBook>().Of(miner.Owner)!;
        var fleet = server.Get<AllianceBook>().Members(alliance.Id).SelectMany(member => server.Get<Ships>().FleetsOf(server.Get<AccountBook>().Find(member.Player)!)).First(id => id != miner.Id);
        if (isOfOthers)
            MakeFriends(alliance.Id);
        else
        {
            _bench.Control("give level 20");
            _bench.Control("alliance join " + alliance.Tag);
            _bench.StepUntil(static () => LocalPlayer.Alliance?.LocalPlayer != null);
        }

        server.Get<Database>().InTransaction(() => server.Get<LocalServer.Fleets.DeployedFleets>().Save(
            new FleetInSpace { Id = fleet, Owner = server.Get<Ships>().In(fleet)[0].Owner, Instance = miner.Instance, System = Home, Position = new Spot(150, 150) }));
        _bench.StepUntil(() => POI.GetOfType(fleet, InteractableType.Fleet) != null);
        _bench.Pass(2);
        Tap(isMining ? POI.Get(mine)! : POI.GetOfType(fleet, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Texts.Contains(refusal), 10);
        _bench.Pass(1);
        if (isOfOthers)
            AllianceManager.Instance.SetDiplomacyStatus(alliance.Id, (int)AllianceDiplomacyStatus.Enemy, null);
        else
            _bench.Control("alliance kick");
        _bench.StepUntil(() => !_bench.Texts.Contains(refusal), 5);
    }

    /// <summary>The player founds an alliance, which calls that one friendly.</summary>
    private void MakeFriends(long alliance)
    {
        _bench.Control("give level 20");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);
        AllianceManager.Instance.SetDiplomacyStatus(alliance, (int)AllianceDiplomacyStatus.Friendly, null);
    }

    /// <summary>No tap on the map opens the miner's own panel.</summary>
    [Fact]
    public void WhoHasLookedCloserAtAMinerComesBackToTheMine()
    {
        var (_, _, mine) = FindMiner();
        _bench.Control("give level 12");
        LookAtMiner(mine);
        _bench.Click("header/back");
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Navigation_System && !Hub.SectionManager.IsSectionChangeInProgress);
        _bench.StepUntil(() => Map.IsChosen(mine) && _bench.Shows("MiningObjectViewerWidget/mine"), 10);
    }

    /// <summary>It read as if the player's own level were too low.</summary>
    [Fact]
    public void WhoIsStillProtectedIsSaidToBe()
    {
        _bench.Control("give level 30");
        _bench.StepUntil(static () => LocalPlayer.Profile!.Level == 30);
        Tap(POI.Get(OrvexApp.Service<SystemService>().GetActiveSystemStarbases().First(static station => station.UserData is { IsLocalPlayer: false, Level: < 15 }).PlayerId)!);
        _bench.StepUntil(() => _bench.Texts.Contains("This player is protected until reaching level 15."));
    }

    /// <summary>It hid the buttons around the map behind rows that nobody needed.</summary>
    [Fact]
    public void WhatMattersOnlyInAFightIsLeftOutWhereNoneIsPossible()
    {
        var server = _bench.Server;
        var owner = server.Get<AccountBook>().All().First(other => other.IsPlayedByServer && server.Get<ProfileBook>().Of(other).Level is >= 20 and < 30);
        var fleet = server.Get<LocalServer.Fleets.Ships>().FleetsOf(owner).First();
        server.Get<Database>().InTransaction(() => server.Get<LocalServer.Fleets.DeployedFleets>().Save(
            new FleetInSpace { Id = fleet, Owner = owner.Id, Instance = owner.Instance, System = Home, Position = new Spot(150, 150) }));
        server.Get<Database>().InTransaction(() => server.Get<LocalServer.Fleets.Ships>().In(Fleet.ID).ForEach(ship => server.Get<LocalServer.Fleets.Ships>().Store(ship with { ShieldDamage = 1_000_000 })));
        _bench.Control("give damage 0.1");
        _bench.Control($"give level {server.Get<ProfileBook>().Of(owner).Level}");
        _bench.StepUntil(() => POI.GetOfType(fleet, InteractableType.Fleet) != null && Fleet.GetStat(StatType.CurrentShieldHP).NormalizedValue < 1);
        _bench.Pass(2);

        Tap(POI.GetOfType(fleet, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Shows("orders/engage") && _bench.Shows("facts/threat/level"), 10);
        var target = Scenes.FindAll<ScanEngageButtonsWidget>().Select(static orders => orders.Context).First(static target => target != null)!;
        target.Rewards = [];
        target.TriggerUpdated();
        Assert.Equal((true, true), Rows());

        _bench.Control("give level 60");
        _bench.StepUntil(() => target.IsTargetLevelTooLow);
        target.TriggerUpdated();
        Assert.Equal((false, false), Rows());

        (bool OwnShield, bool Loot) Rows() => (_bench.Shows("PreScanTargetWidget/ownShield"), _bench.Shows("PreScanTargetWidget/loot"));
    }

    /// <summary>The hold of the chosen fleet matters only where there is loot.</summary>
    [Fact]
    public void NobodyIsWarnedOfTheLootInTheirOwnStation()
    {
        Tap(POI.Get(LocalPlayer.Profile!.UserId)!);
        _bench.StepUntil(() => _bench.Shows("PreScanStationTargetWidget/title/name"));
        var target = Scenes.FindAll<ScanEngageButtonsWidget>().Select(static orders => orders.Context).First(static target => target != null)!;
        Assert.True(target.IsOwnStation);
        const int Ore = 5;
        target.Rewards = [new ResourceData(SpecManager.Instance.GetResourceSpec(Ore)!, 1_000_000)];
        Assert.True(target.Rewards[0].IsFreight);
        target.TriggerUpdated();
        Assert.False(_bench.Shows("PreScanStationTargetWidget/hold"));
    }

    /// <summary>"Threat: Deadly" stood above the reason why there can be no fight.</summary>
    [Fact]
    public void AMinerWhomNobodyCanFightIsNoThreat()
    {
        var (_, _, mine) = FindMiner();
        _bench.Control("give level 9");
        Tap(POI.Get(mine)!);
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/refusal/reason"), 10);

        // Nor is there a hold to fill: for a moment that took "0 min", and then the buttons below moved up.
        Assert.False(_bench.Shows("MiningObjectViewerWidget/duration"));
        _bench.Pass(2);
        Assert.False(_bench.Shows("miner/threat"));
    }

    /// <summary>Fights for mines are open earlier than others.</summary>
    [Fact]
    public void WhoLooksCloserAtAMinerReadsTheLevelThatCountsThere()
    {
        var (_, _, mine) = FindMiner();
        _bench.Control("give level 9");
        LookAtMiner(mine);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.Contains("open at level", StringComparison.Ordinal)));
        Assert.Equal(["Fights between players open at level 10."], _bench.Texts.Where(static text => text.Contains("open at level", StringComparison.Ordinal)).Distinct());
    }

    private void LookAtMiner(long mine)
    {
        Tap(POI.Get(mine)!);
        _bench.StepUntil(() => _bench.Shows("orders/scan") && _bench.Find("orders/scan").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Pass(1);
        _bench.Click("orders/scan");
        _bench.Await(SectionID.Combat_Scan);
        _bench.StepUntil(() => _bench.Shows("target/who/name"));
        _bench.Pass(1);
    }

    /// <summary>Somebody of level 12, who has an alliance, works at a mine here.</summary>
    private (LocalServerHost Server, FleetInSpace Miner, long Mine) FindMiner()
    {
        var server = _bench.Server;
        var owner = server.Get<AccountBook>().All()
            .First(other => other.IsPlayedByServer && server.Get<ProfileBook>().Of(other).Level == 12 && server.Get<AllianceBook>().Of(other.Id) is { } alliance && server.Get<AllianceBook>().Count(alliance.Id) > 1);
        var place = server.Get<DockingPoints>().FreeMinesIn(owner.Instance, server.Get<StarMap>().Find(Home)!).First();
        var miner = new FleetInSpace
        {
            Id = server.Get<LocalServer.Fleets.Ships>().FleetsOf(owner).First(), Owner = owner.Id, Instance = owner.Instance, System = Home, Position = new Spot(place.Place.X, place.Place.Y),
        };
        server.Get<Database>().InTransaction(() => server.Get<Miners>().Dock(miner, place, server.Get<ServerClock>().Now));
        Map.RefreshSystem();
        _bench.StepUntil(() => MiningManager.Instance.GetCachedNodeData(place.Place.Id) is { IsFree: false } mine && mine.MiningSlots[0].DockedFleet != null);
        _bench.Pass(1);
        return (server, miner, place.Place.Id);
    }

    /// <summary>Gives a ship colours and a machine.</summary>
    private void Dress(long fleet)
    {
        const long Machine = 801;
        var (ships, owner) = (_bench.Server.Get<Ships>(), _bench.Server.Get<AccountBook>().Find(_bench.Server.Get<Ships>().In(fleet)[0].Owner)!);
        _bench.Server.Get<TechShelf>().GiveShards(owner, Machine, 1);
        _bench.Server.Get<TechShelf>().Store(owner, new FoundTech(Machine, 3, 1, 1, 0));
        ships.Store(ships.In(fleet)[0] with { Looks = new() { [0] = Ember }, Tech = Machine });
    }

    private IDeployedFleet ReadFromMap(FleetInSpace fleet) =>
        new FullJsonIncrementalParsable(_bench.Server.Get<LocalServer.Fleets.DeployedFleets>().Describe(fleet).ToJsonString()).ToObject<DeployedFleetJSON>()!;

    /// <summary>All that the client can ask about a fleet, but for its place.</summary>
    private static IEnumerable<string> Told(IDeployedFleet fleet) => typeof(IDeployedFleet).GetProperties()
        .Where(static asked => asked.Name != nameof(IDeployedFleet.CurrentCoords)).Select(asked => $"{asked.Name}: {Words(asked.GetValue(fleet))}");

    private static string Words(object? value) => value switch
    {
        null => "",
        string or Enum or bool => value.ToString()!,
        IFormattable number => number.ToString("0.#", CultureInfo.InvariantCulture),
        IDictionary table => string.Join(", ", table.Keys.Cast<object>().Select(key => $"{Words(key)}: {Words(table[key])}").Order(StringComparer.Ordinal)),
        IEnumerable list => string.Join(", ", list.Cast<object>().Select(Words)),
        DeployedShip ship => Words(new object?[] { ship.Id, ship.HullId, ship.Tier, ship.Level, ship.LevelPercentage, ship.Attributes, ship.Stats, ship.ComponentIds }),
        _ => value.ToString()!,
    };

    private static int Ships => Scenes.FindAll<FullScreenSpawner>().Count(static side => side.Transform.Children.Any());

    /// <summary>Ships that stand before a camera of their own for a panel.</summary>
    private static int Pictured => Scenes.FindAll<POPController>().Count(static stage => stage.GetComponentInChildren<AssetLODStreaming>() != null);

    private void Tap(POI poi)
    {
        _bench.BringIntoView(poi);
        _bench.Tap(poi);
    }
}
