using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Halvane;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Storage;
using Vantro.Client.CameraController;
using Vantro.Client.Core;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HeadsUpDisplay;
using Vantro.Orvex.Inventories;
using Vantro.Orvex.Minigames;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.Shop;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.TerritoryCapture;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The common station as a member sees it.</summary>
[Collection("one client")]
public sealed class AllianceYardTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AMemberFoundsItBuildsAndFindsItOnTheMap()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        _bench.Control("give level 5");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null);

        // Without anything in the bank the player hears where it comes from.
        EnterForTheFirstTime();
        _bench.Pass(1);
        _bench.Click("upgrade/orders/orders/action");
        _bench.StepUntil(() => _bench.Texts.Contains("The bank hasn’t got enough"));
        _bench.ClickText("CANCEL");
        _bench.Control("yard bank");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000)!.CanAffordAllUpgradeCosts());
        _bench.Pass(1);
        _bench.Click("upgrade/orders/orders/action");
        _bench.Await(SectionID.Alliance_Starbase_Management);
        _bench.Pass(1);
        Assert.Contains("Owls of Weir", _bench.Texts);

        // The way back doesn't lead through the pictures again.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
        AllianceStarbaseManager.Instance.Enter();
        _bench.Await(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(static () => Scenes.FindAll<Vantro.Orvex.Starbase.Traffic>().Any(static way => way.Name == "home"));

        // The free builders lead to a module that can be built, and work goes on while the player is elsewhere.
        _bench.ClickText("BUILD");
        _bench.Await(SectionID.Alliance_Starbase_Build);
        _bench.Pass(1);
        _bench.Click("upgrade/orders/orders/action");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.Modules.Exists(static module => module.Job != null));

        // Whoever wants to build more sees what keeps the common builders busy.
        Hub.InventoryManager.ShowJobQueueFullPopup(JobType.StarbaseConstruction, AllianceStarbaseManager.Instance, null, true, null);
        _bench.StepUntil(static () => Scenes.FindAll<JobQueueFullViewController>().SelectMany(static popup => popup.SceneObject.GetComponentsInChildren<JobListItemWidget>()).Any(
            static row => row.Context?.Job != null && AllianceStarbaseManager.Instance.Modules.Exists(module => module.Job == row.Context.Job)));
        Hub.InventoryManager.HideJobQueueFullPopup();
        _bench.Pass(1);
        _bench.Click("whole");
        _bench.Await(SectionID.Alliance_Starbase_Management);
        _bench.Pass(1);
        _bench.Click("ways/map");
        _bench.Await(SectionID.Navigation_System);

        // Where memory is short the models go, and come back with the player.
        Assert.NotEmpty(AllianceStarbaseManager.Instance.ModuleVisualDataLookup);
        Assert.Single(Scenes.FindAll<AllianceStarbaseManagerSectionDirector>()).SafeSectionExitDrop(Hub.SectionManager.Activation, null!);
        Assert.Empty(AllianceStarbaseManager.Instance.ModuleVisualDataLookup);
        _bench.StepUntil(static () => Scenes.FindAll<NavigationAllianceStarbaseEntity>().Count == 1);
        Assert.True(AllianceContainerManager.Instance.TryGetAllianceStarbaseData(AllianceManager.Instance.GetLocalAllianceProfileId(), out var shown));
        Assert.Equal(shown!.SystemPosition, AllianceStarbaseManager.Instance.GetStarbaseCoordinates());

        // Members who can't move it read whose it is.
        _bench.Control("alliance rank 4");
        _bench.StepUntil(static () => !LocalPlayer.May(AlliancePermission.RelocateAllianceStarbase));
        _bench.Tap(Scenes.FindAll<POI>().Single(static poi => poi.AllianceId == LocalPlayer.AllianceId));
        _bench.StepUntil(() => _bench.Texts.Contains("Your alliance’s station"));
        _bench.Press(Key.Escape);
        _bench.Control("alliance lead");

        Assert.EndsWith("it lies elsewhere", _bench.Control("yard move 1101"));
        _bench.StepUntil(() => _bench.Texts.Contains("Your shared station is at Fenwick now"));
        _bench.Control("yard recall");
        _bench.StepUntil(() => _bench.Texts.Contains("Your shared station has left its mooring"));
        _bench.StepUntil(static () => Scenes.FindAll<NavigationAllianceStarbaseEntity>().Count == 0);
        _bench.Control("yard finish");

        // Each member has something of a larger keel.
        _bench.Await(SectionID.RewardScreen);
        Assert.Equal(2, AllianceStarbaseManager.Instance.GetModuleData(1000)!.CurrentLevel);
        _bench.Pass(2);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Navigation_Galaxy);
        AllianceStarbaseManager.Instance.Enter();
        _bench.Await(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(() => _bench.Shows("sign/nowhere"));
    }

    [Fact]
    public void WhoIsPutOutWhileHeLooksAtAModuleBeginsAnewInHisNextAlliance()
    {
        ArriveWithAlliance();
        _bench.Control("yard bank");
        _bench.Control("yard grow 2");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1016)!.CurrentLevel == 2);
        AllianceStarbaseManager.RequestSectionChangeToModule(AllianceStarbaseManager.Instance.GetModuleData(1016)!, false);
        _bench.Await(SectionID.Alliance_Starbase_Build);
        _bench.Control("alliance kick");
        _bench.Await(SectionID.Starbase_Exterior);
        Assert.Null(AllianceManager.Instance.GetLocalAllianceProfile());

        Found("Wrens of Weir", "WREN");
        EnterForTheFirstTime();
        Assert.Equal((0, 0), (AllianceStarbaseManager.Instance.GetModuleData(1016)!.CurrentLevel, AllianceStarbaseManager.Instance.GetModuleData(1000)!.CurrentLevel));
        _bench.Control("yard bank");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000)!.CanAffordAllUpgradeCosts());
        _bench.Pass(1);
        _bench.Click("upgrade/orders/orders/action");
        _bench.Await(SectionID.Alliance_Starbase_Management);

        // What the player reads about the station leads there, but it belongs to others now.
        AllianceStarbaseManager.Instance.Explain();
        _bench.Await(SectionID.SlideShowDialog);
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() == null);
        _bench.Click("box/next");
        _bench.Click("box/next");
        _bench.Click("box/close");
        _bench.Await(SectionID.Starbase_Exterior);
    }

    /// <summary>The bank couldn't be read at the start, and whose the territory is has been seen on the map.</summary>
    [Fact]
    public void WhoWantsToMoveItIsAnsweredOnceTheBankIsKnown()
    {
        ArriveWithAlliance();
        _bench.Control("yard bank");
        _bench.Control("yard grow 2");
        _bench.Control("refuse get_alliance_bank 9 home");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        var territories = TerritoryCaptureManager.Instance;
        _bench.StepUntil(() => AllianceStarbaseManager.Instance.HasAllianceStarbase() && AllianceManager.Instance.GetLocalAllianceProfile() != null && territories.TerritoriesLoaded);

        Territory? territory = null;
        var star = Enumerable.Range(1001, 200).First(star => territories.TryGetTerritoryForSystem(star, out territory));
        territories.RequestTerritoryOwnerData(territory!.TerritoryId, null);
        _bench.StepUntil(() => territories.TryGetTerritoryOwnerData(territory.TerritoryId, out _));
        _bench.Control("heal");
        _bench.Control("delay get_alliance_bank 3");
        var move = new RelocationContext
        {
            SelectedSystemId = star, AllianceProfile = AllianceManager.Instance.GetLocalAllianceProfile(), IsRelocatingAllianceStarbase = true, HasAllianceStarbase = true,
            SystemNameContext = new LocaleTextContext("title_{0}", "entity") { IdentifierParameters = [star] }
        };
        move.UpdateResourceCostData(false, AllianceStarbaseManager.Instance.GetAllianceStarbaseRelocationCost()!);
        UIManager.Instance.ShowRelocationPopUp(move);
        _bench.Pass(1);
        Assert.False(CanConfirm());
        _bench.StepUntil(CanConfirm);
        Assert.Equal(LocaleUtilities.Localize(territories.Texts.GetTerritoryNameAndTierContext(territory), false, false), _bench.TextOf("box/zone"));

        // What the player buys doesn't come into the bank.
        var (server, price) = (_bench.Server, move.ResourceCostData!);
        server.Get<Database>().InTransaction(() =>
            server.Get<Bank>().Pay(server.Get<AllianceBook>().Find(move.AllianceProfile!.Id)!, new Dictionary<long, long> { [price.Cost.ID] = price.Owned!.Amount }));
        _bench.StepUntil(() => !AllianceStarbaseManager.Instance.TryGetAllianceResourceData(price.Cost.ID, out var owned) || owned.Amount == 0);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        move.UpdateResourceCostData(false, price.Cost);
        UIManager.Instance.ShowRelocationPopUp(move);
        _bench.Pass(1);
        Assert.Equal((true, false), (_bench.Shows("needs/first/price/amount"), _bench.Shows("needs/first/price/more")));

        bool CanConfirm() => _bench.Find("answers/relocate").GetComponent<GenericButtonWidget>()!.Interactable;
    }

    /// <summary>Any member may finish the keel at any moment.</summary>
    [Fact]
    public void ALargerKeelTakesNobodyOutOfADuel()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 1");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000)!.CurrentLevel == 1);
        _bench.Settle();
        MinigamesManager.Instance.LaunchStage("duel", "duel_mail", TwoLaneHash.Of("duel_mail"), false);
        _bench.Await(SectionID.Minigame);

        _bench.Control("yard grow 2");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000)!.CurrentLevel == 2);
        _bench.Pass(1);
        Assert.Equal((SectionID.Minigame, false), (Hub.SectionManager.CurrentSection, Hub.SectionManager.IsSectionChangeInProgress));
        _bench.LeaveFor(SectionID.MinigameStages);
        _bench.Await(SectionID.RewardScreen);
    }

    [Fact]
    public void WhoWasAwayWhenTheKeelGrewIsShownWhatItBroughtHim()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 1");
        GrowKeel(2);
        _bench.Pass(1);
        Assert.True(_bench.Shows("long/job/begin"), "The player's own builders are free.");
        _bench.Restart("MasterScene", _ => _bench.Control("yard finish"));
        _bench.Await(SectionID.Shop_Summary);
        Assert.Equal(2, ShopSceneManager.Instance.GetSharedContext<ShopSectionContext>(SectionID.Shop_Summary)!.FlattenedItemsList.Count);
        _bench.StepUntil(() => _bench.Shows("orders/done"));
        _bench.Click("orders/done");
        _bench.Await(SectionID.Starbase_Exterior);

        // A game that has only lost its line sees it by itself, and tells it once.
        GrowKeel(3);
        _bench.Tolerate("WebSocket got error");
        _bench.Control("cut game");
        _bench.Control("yard finish");
        _bench.Await(SectionID.RewardScreen);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Pass(10);
        Assert.Equal(SectionID.Starbase_Exterior, Hub.SectionManager.CurrentSection);
    }

    [Fact]
    public void EveryMemberIsToldWhereTheStationHasGone()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 1");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000)!.CurrentLevel == 1);
        var mooring = _bench.Server.Get<StarMap>().Systems.First(star => star.Bodies.Exists(body => body.Kind == Body.AllianceContainer && _bench.Server.Get<AllianceStations>().At(1, body.Id) == 0));
        _bench.Control($"yard move {mooring.Id}");
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Your shared station is at", StringComparison.Ordinal)), 60);
        _bench.Control("yard recall");
        _bench.StepUntil(() => _bench.Texts.Contains("Your shared station has left its mooring"), 60);
    }

    /// <summary>The system tells anew what lies in it whenever the line comes back, or somebody asks for it.</summary>
    [Fact]
    public void OneSignStandsWhereTheStationIsAndGoesWithIt()
    {
        var place = FindStation();
        _bench.OpenMap(place);
        _bench.StepUntil(static () => Signs().Count == 1);
        for (var times = 0; times < 2; times++)
        {
            var isThere = false;
            OrvexApp.Service<SystemService>().RefreshActiveSystem(() => isThere = true);
            _bench.StepUntil(() => isThere);
            _bench.Pass(1);
            var sign = Assert.Single(Signs());
            Assert.True(AllianceContainerManager.Instance.TryGetAllianceStarbaseData(AllianceManager.Instance.GetLocalAllianceProfileId(), out var station));
            Assert.Same(station, Assert.Single(Scenes.FindAll<NavigationAllianceStarbaseEntity>()).Data);
            Assert.Same(station, sign.Context);
        }

        _bench.Control("yard move 1101");
        _bench.StepUntil(static () => Signs().Count == 0 && Scenes.FindAll<NavigationAllianceStarbaseEntity>().Count == 0);
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        Assert.Empty(Signs());

        static List<NavigationAllianceStarbaseWidget> Signs() => Scenes.FindAll<NavigationAllianceStarbaseWidget>().Where(static sign => sign.Context != null).ToList();
    }

    /// <summary>Who looked away while its model was loading found a plain one there ever after.</summary>
    [Fact]
    public void TheStationHasItsOwnHullAlsoForWhoLeavesItsStarAtOnce()
    {
        var place = FindStation();
        NavigationSectionManager.ChangeNavigationSection(place, Vector3.Zero, false, false, null);
        _bench.StepUntil(static () => Scenes.FindAll<NavigationAllianceStarbaseEntity>().Exists(static station => station.Data != null) && !Hub.SectionManager.IsSectionChangeInProgress);
        Assert.False(HasOwnHull());
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.OpenMap(place);
        _bench.StepUntil(static () => HasOwnHull(), 5);

        static bool HasOwnHull() => Scenes.FindAll<NavigationAllianceStarbaseEntity>().Single().GetComponentsInChildren<Transform>().Any(static part => part.SceneObject.Name == "CommonHull");
    }

    [Fact]
    public void TheStationSaysOnTheMapWhoAttacksItAsLongAsTheyDo()
    {
        _bench.OpenMap(FindStation());
        Assert.Contains("gathers", _bench.Control("armada assault 5"));
        _bench.StepUntil(static () => Attackers() != null, 60);
        Assert.Matches("^Attacked by .+", Attackers()!);
        Assert.All(DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
            .Where(static fleet => fleet is { CurrentState: DeployedFleetState.Battling, FleetType: DeployedFleetType.Player }), static fleet => Assert.True(Enemies.Include(fleet)));
        _bench.StepUntil(static () => Attackers() == null, 60);
    }

    /// <summary>It stood there for ever, as nobody saw the end.</summary>
    [Fact]
    public void WhoComesBackAfterAnAttackOnTheStationReadsOfNoAttacker()
    {
        var place = FindStation();
        _bench.OpenMap(place);
        _bench.Control("armada assault 5");
        _bench.StepUntil(static () => Attackers() != null, 60);
        _bench.LeaveFor(SectionID.Starbase_Exterior);
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Pass(20);
        _bench.OpenMap(place);
        Assert.Null(Attackers());
    }

    /// <summary>Its alliance was asked for but once, before the game knew it.</summary>
    [Fact]
    public void WhoStartsTheGameDuringAnAttackOnTheStationReadsWhoAttacks()
    {
        var place = FindStation();
        _bench.Control("armada assault 4");
        _bench.Pass(8);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.OpenMap(place);
        _bench.StepUntil(static () => Attackers()?.Length > "Attacked by ".Length);
    }

    [Fact]
    public void WhoIsPutOutWhileHeLooksAtTheStationSeesTheRingOfOthers()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        _bench.Control("give level 20");
        _bench.Control("alliance join AMBER");
        var (server, place) = (_bench.Server, GrowStation());
        server.Get<Database>().InTransaction(() => server.Get<Orvex.LocalServer.Galaxy.VisitedSystems>().Visit(server.Get<AccountBook>().People().Single(), place.System));
        _bench.OpenMap(place);
        _bench.StepUntil(static () => HasRing("own"));
        var station = Scenes.FindAll<NavigationAllianceStarbaseEntity>().First(static station => station.Data != null).GetComponent<POI>()!;
        _bench.BringIntoView(station);
        _bench.Tap(station);
        _bench.StepUntil(() => _bench.Shows("AllianceStarbaseObjectViewerWidget/enter"));
        _bench.Pass(1);
        Assert.False(_bench.Shows("AllianceStarbaseObjectViewerWidget/recall"));
        _bench.Control("alliance rank 1");
        _bench.StepUntil(() => _bench.Shows("AllianceStarbaseObjectViewerWidget/recall"), 5);
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => HasRing("other"));
        _bench.Pass(2);
        Assert.False(_bench.Shows("AllianceStarbaseObjectViewerWidget/enter"));

        static bool HasRing(string name) => Scenes.FindAll<NavigationAllianceStarbaseEntity>().Exists(station => station.Data != null && station.SceneObject.Find("model/" + name) is { ActiveInHierarchy: true });
    }

    /// <summary>The press did nothing.</summary>
    /// <param name="isAsked">They have pressed already, and read what the tow needs.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoIsPutOutWhileHeLooksAtAMooringCannotCallTheStationThere(bool isAsked)
    {
        ArriveWithAlliance();
        LookAtAMooring(MapPlay.Home);
        if (isAsked)
        {
            _bench.Click("CelestialObjectViewerWidget/move");
            _bench.StepUntil(() => _bench.Shows("answers/relocate"));
            _bench.Pass(1);
        }

        _bench.Control("alliance kick");
        _bench.StepUntil(() => !CanMove() && !_bench.Shows("answers/relocate"), 5);
    }

    /// <summary>They read that all was ready for it, and only then that it rests.</summary>
    [Fact]
    public void WhoWouldMoveTheStationAgainReadsAtOnceWhenItCan()
    {
        const long Fenwick = 1101;
        FindStation();
        _bench.Control($"yard move {Fenwick}");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.RemainingRelocationCooldown() > 0 && LocalPlayer.May(AlliancePermission.RelocateAllianceStarbase));
        AllianceStarbaseManager.Instance.RecallStarbase(null);
        _bench.StepUntil(() => _bench.Texts.Any(static words => words.StartsWith("It leaves its mooring, ", StringComparison.Ordinal) && words.Contains("It can move again in ", StringComparison.Ordinal)));
        LookAtAMooring(Fenwick);
        _bench.Click("CelestialObjectViewerWidget/move");
        _bench.StepUntil(() => _bench.Texts.Any(static words => words.StartsWith("It can move again in ", StringComparison.Ordinal)), 5);
        Assert.False(_bench.Shows("answers/relocate"));
    }

    /// <summary>At the free one that is nearest to a star.</summary>
    private void LookAtAMooring(long from)
    {
        var server = _bench.Server;
        var star = server.Get<StarMap>().Systems.Where(star => star.Bodies.Exists(body => body.Kind == Body.AllianceContainer && server.Get<AllianceStations>().At(1, body.Id) == 0))
            .MinBy(star => server.Get<Navigator>().FindWay(from, star.Id, int.MaxValue)?.Count ?? int.MaxValue)!;
        _bench.Restart("MasterScene", _ =>
            server.Get<Database>().InTransaction(() => server.Get<Orvex.LocalServer.Galaxy.VisitedSystems>().Visit(server.Get<AccountBook>().People().Single(), star.Id)));
        _bench.ArriveAtHome();
        _bench.OpenMap(new NodeAddress(star.Id));
        var mooring = star.Bodies.Find(static body => body.Kind == Body.AllianceContainer)!.Id;
        _bench.StepUntil(() => MapPlay.Map.CanSelectPoi(mooring));
        MapPlay.Map.SelectPoi(mooring);
        _bench.StepUntil(() => _bench.Shows("CelestialObjectViewerWidget/move") && CanMove());
    }

    private bool CanMove() => _bench.Find("CelestialObjectViewerWidget/move").GetComponent<SemaphoreButtonListener>()!.Interactable;

    private static string? Attackers() => Scenes.FindAll<NavigationAllianceStarbaseWidget>().Find(static sign => sign.Context != null)?.SceneObject.Find("attack") is { ActiveInHierarchy: true } attack
        ? attack.Find("by")!.GetComponent<Label>()!.Layout.Text : null;

    private NodeAddress FindStation()
    {
        ArriveWithAlliance();
        return GrowStation();
    }

    private NodeAddress GrowStation()
    {
        _bench.Control("yard grow 1");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.HasAllianceStarbase() && AllianceStarbaseManager.Instance.GetStarbaseAddress().System > 0);
        var place = new NodeAddress(AllianceStarbaseManager.Instance.GetStarbaseAddress().System);
        _bench.StepUntil(() => GameWorldManager.Instance.GetGalaxyNode(place).IsViewable);
        return place;
    }

    /// <summary>There is nothing left to order, so nobody needs a rank for it.</summary>
    [Fact]
    public void AModuleAtItsHighestLevelAsksForNoRank()
    {
        const int WatchRoom = 1020;
        _bench.ArriveAtHome();
        _bench.Pass(3);
        _bench.Control("give level 20");
        _bench.Control("alliance join AMBER");
        _bench.Control("yard grow 5");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile()?.LocalPlayer != null && AllianceStarbaseManager.Instance.GetModuleData(WatchRoom) is { IsMaxLevel: true });
        AllianceStarbaseManager.RequestSectionChangeToModule(AllianceStarbaseManager.Instance.GetModuleData(WatchRoom)!, false);
        _bench.Await(SectionID.Alliance_Starbase_Build);
        _bench.StepUntil(() => _bench.Texts.Contains("At its highest level"));
        _bench.Pass(1);
        Assert.DoesNotContain("Your rank must allow building", _bench.Texts);
    }

    [Fact]
    public void TheBankShowsAllThatItTakesOnceItHasSomething()
    {
        const int Ironvar = 2;
        _bench.ArriveAtHome();
        _bench.Pass(3);
        _bench.Control("give level 20");
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile()?.LocalPlayer != null);
        _bench.Control($"alliance give {Ironvar} 1");
        _bench.Go(SectionID.Alliance_Inventory);
        _bench.StepUntil(() => _bench.Texts.Contains("Ironvar"));
        _bench.Pass(1);
        var texts = _bench.Texts.ToList();
        Assert.Subset(texts.Skip(1).Zip(texts).ToHashSet(), new HashSet<(string, string)> { ("Crovanite", "0"), ("Vethrium", "0") });
    }

    [Fact]
    public void WhoseRankIsTooLowToBuildReadsWhatToDo()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        _bench.Control("give level 20");
        _bench.Control("alliance join AMBER");
        _bench.Control("yard grow 1");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile()?.LocalPlayer != null && AllianceStarbaseManager.Instance.GetModuleData(1016)?.CurrentLevel == 1);
        AllianceStarbaseManager.RequestSectionChangeToModule(AllianceStarbaseManager.Instance.GetModuleData(1016)!, false);
        _bench.Await(SectionID.Alliance_Starbase_Build);
        _bench.StepUntil(() => _bench.Texts.Contains("Your rank must allow building") && _bench.Texts.Contains("Your alliance’s leader can give you a higher rank."));
        Assert.False(_bench.Find("upgrade/orders/orders/action").GetComponent<GenericButtonWidget>()!.Interactable);

        const string Reason = "Your rank is too low to build here. Your alliance’s leader can raise it.";
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        EnterForTheFirstTime(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(() => _bench.Texts.Contains(Reason) && _bench.Shows("jobs/job/begin"));
        Assert.Equal(Reason, LocaleUtilities.Localize(_bench.Find("jobs/job/begin").GetComponent<OffReason>()!.Header!, false, false));

        // Whoever may build has nothing to do either, until the keel is larger.
        _bench.Control("alliance lead");
        _bench.StepUntil(() => !_bench.Texts.Contains(Reason));
        _bench.Control("yard bank");
        _bench.StepUntil(static () => LocalPlayer.May(AlliancePermission.BuildOrUpgradeAllianceModule) && AllianceStarbaseManager.Instance.GetModuleData(1000)!.CanAffordAllUpgradeCosts());
        AllianceStarbaseManager.Instance.UpgradeAllianceStarbaseModule(1000, 2, false, null);
        _bench.StepUntil(() => _bench.Texts.Contains("The other modules wait for a larger keel."));
    }

    /// <summary>Whoever may build can pay for the rest of the time. What costs nothing any more anybody can finish.</summary>
    [Fact]
    public void WhoseRankIsTooLowToBuildFinishesOnlyWhatIsFree()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 1");
        GrowKeel(2);
        _bench.Control("alliance rank 4");
        EnterForTheFirstTime(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(() => _bench.Shows("jobs/job/order") && !AllianceStarbaseManager.Instance.HasPermissionToSpeedupJob());
        _bench.Pass(1);
        Assert.False(CanFinish());

        // Whoever rises or falls meanwhile sees at once what they may do there.
        _bench.Control("alliance rank 1");
        _bench.StepUntil(() => CanFinish() && CanMove(), 5);
        _bench.Control("alliance rank 4");
        _bench.StepUntil(() => !CanFinish() && !CanMove(), 5);
        var keel = AllianceStarbaseManager.Instance.GetModuleData(1000)!;
        _bench.Control($"clock {(int)keel.Job!.RemainingTime.TotalSeconds - 60}");
        _bench.Control("give resource 2 1");
        _bench.StepUntil(CanFinish);
        _bench.Pass(1);
        _bench.Click("jobs/job/order");
        _bench.StepUntil(() => keel.CurrentLevel == 2);

        bool CanFinish() => _bench.Find("jobs/job/order").GetComponent<SemaphoreButtonListener>()!.Interactable;

        bool CanMove() => _bench.Texts.Contains("RECALL THE STATION") && _bench.Texts.Contains("Free moorings nearby");
    }

    [Fact]
    public void ALinkToAStationThatHasNotBegunLeadsToItsPlace()
    {
        ArriveWithAlliance();
        Assert.True(Hub.App.OpenUrl("drevan://link/alliance/station"));
        _bench.Await(SectionID.Alliance_Starbase_Build);
        _bench.StepUntil(() => _bench.Texts.Contains("A station for your whole alliance begins here, as soon as a member who may build lays its keel."));
    }

    /// <summary>It comes before the game knows whether there is one.</summary>
    [Fact]
    public void ALinkThatStartsTheGameLeadsToTheStationThatStands()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 1");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.HasAllianceStarbase());
        _bench.Restart("MasterScene", _ => _bench.Control("delay get_entity_starbase_info 5"));
        HalvanePlatform.Instance.HandleNativeOpenUrl("drevan://link/alliance/station");
        _bench.StepUntil(static () => Hub.SectionManager.PreviousSection == SectionID.Starbase_Exterior && !Hub.SectionManager.IsSectionChangeInProgress);
        Assert.Equal(SectionID.Alliance_Starbase_Management, Hub.SectionManager.CurrentSection);
        _bench.StepUntil(() => _bench.Texts.Contains("Keel") && _bench.Texts.Any(static text => text.StartsWith("Elmsett", StringComparison.Ordinal)));
        _bench.StepUntil(() => !_bench.Texts.Any(static text => text.StartsWith("Your rank is too low", StringComparison.Ordinal)));
    }

    /// <summary>News about the station lead there from any page.</summary>
    [Fact]
    public void WhoComesFromTheDockOfAFleetOnTheMapSeesTheStation()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 1");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.HasAllianceStarbase());
        _bench.OpenMapAtHome();
        _bench.Pass(1);
        _bench.Go(SectionID.ShipManagement_Details, FleetsManager.Instance.GetAllPlayerFleets()[0]);
        _bench.Go(SectionID.Alliance_Starbase_Management);
        Assert.True(StarbaseManager.Instance.SceneObject.ActiveInHierarchy);
    }

    [Theory]
    [InlineData(Languages.English)]
    [InlineData(Languages.Russian)]
    [InlineData(Languages.Arabic)]
    public void EachModuleHasItsNameClearOfTheOthers(Languages language)
    {
        Preferences.SetInt(LanguageManager.SelectedLanguageKey, (int)language);
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Control("alliance join AMBER");
        _bench.Control("yard grow 5");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000)?.CurrentLevel == 5);
        _bench.Settle();
        _bench.Go(SectionID.Alliance_Starbase_Management);
        try
        {
            foreach (var (width, height) in new[] { (1920, 1080), (960, 540), (1080, 1920) })
            {
                Screen.SetSize(width, height);
                _bench.Pass(1);
                var names = Names();
                Assert.Equal(6, names.Count);
                Assert.All(names, name => Assert.True(name.Size.X > 0 && name.Min.X >= 0 && name.Max.X <= width, $"{name} at {width}x{height}"));
                Assert.All(names, name => Assert.Single(names, other => name.Overlaps(other)));
            }

            // Whoever turns the station finds some modules behind others.
            Screen.SetSize(1920, 1080);
            for (var angle = 30; angle < 360; angle += 50)
            {
                ((OrbitFrameProvider)AllianceStarbaseManager.Instance.Stage!.UserView).RotationAngle = angle;
                _bench.Pass(1);
                var names = Names();
                Assert.InRange(names.Count, 3, 6);
                Assert.All(names, name => Assert.Single(names, other => name.Overlaps(other)));
            }
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }

        static List<Rect> Names() => Scenes.FindAll<StationFloatyDetailsWidget>().Where(static sign => sign is { Context: not null, IsNameShown: true }).Select(static sign => sign.NameArea).ToList();
    }

    [Fact]
    public void WhoComesBackToAModuleSeesThatTheStationHasAMooringNow()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 2");
        _bench.Control("yard recall");
        EnterForTheFirstTime();
        _bench.StepUntil(() => _bench.Shows("panel/nowhere"));
        _bench.Go(SectionID.GameSettings);
        _bench.Control("yard move 1101");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Alliance_Starbase_Build);
        _bench.StepUntil(() => !_bench.Shows("panel/nowhere"), 3);
    }

    /// <summary>The way back led to the explanation, and that into the station.</summary>
    [Fact]
    public void WhoIsPutOutAfterTheFirstLookAtTheStationDoesNotComeBackThere()
    {
        ArriveWithAlliance();
        EnterForTheFirstTime();
        _bench.Go(SectionID.GameSettings);
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => !LocalPlayer.HasAlliance);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Starbase_Exterior);
    }

    [Fact]
    public void TheStationsPageNamesFreeMooringsAndLeadsThere()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 3");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000)!.CurrentLevel == 3);

        // A star that the player hasn't seen is shown among the others, from so near that small ones have their names too.
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        MapPlay.Map.NavigationCamera.SetFocusPositionAndZoom(GameWorldManager.Instance.GetHomePosition(), ZoomLevels.Far);
        EnterForTheFirstTime(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(() => _bench.Shows("moorings/stars/1"));
        Assert.True(_bench.Shows("moorings/stars/1/unexplored"));
        var unseen = AllianceStarbaseManager.Instance.FreeMoorings[0];
        _bench.Click("moorings/stars/1");
        _bench.Await(SectionID.Navigation_Galaxy);
        _bench.StepUntil(() => MapPlay.Map.IsChosen(unseen));
        Assert.Equal(ZoomLevels.Near, MapView.ZoomLevel);
        _bench.StepUntil(() => _bench.Texts.Contains("Free mooring"));

        _bench.Control("send 1102");
        _bench.StepUntil(static () => GameWorldManager.Instance.GetGalaxyNode(1102).IsViewable, 200);
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        AllianceStarbaseManager.Instance.Enter();
        _bench.Await(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(() => _bench.Shows("moorings/stars/1") && AllianceStarbaseManager.Instance.FreeMoorings[0] == 1102);
        var star = AllianceStarbaseManager.Instance.FreeMoorings[0];
        Assert.Contains(_bench.Server.Get<StarMap>().Find(star)!.Bodies, body => body.Kind == Body.AllianceContainer && _bench.Server.Get<AllianceStations>().At(1, body.Id) == 0);
        Assert.Equal((1102, _bench.Server.Get<StarMap>().Find(star)!.Name), (star, _bench.TextOf("moorings/stars/1")));
        Assert.False(_bench.Shows("moorings/stars/1/unexplored"));

        // Whoever doesn't wait for the star is led nowhere.
        _bench.Control("delay game_world/system 4");
        _bench.Click("moorings/stars/1");
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.PassWithout(static () => SectionSceneChangeController.IsOnMap, 6);
        AllianceStarbaseManager.Instance.Enter();
        _bench.Await(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(() => _bench.Shows("moorings/stars/1"));
        _bench.Click("moorings/stars/1");
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(() => MapPlay.Map.ViewData.ViewingAddress.InSameSystem(star));
        _bench.StepUntil(() => _bench.Texts.Contains("Free mooring") && MapPlay.Map.IsChosen(_bench.Server.Get<StarMap>().Find(star)!.Bodies.Find(static body => body.Kind == Body.AllianceContainer)!.Id));
        _bench.Control("yard move 1102");
        _bench.StepUntil(static () => Scenes.FindAll<NavigationMooringWidget>().TrueForAll(static sign => sign.Context == null));
    }

    /// <summary>Also at the first look, when the system around it is still on its way.</summary>
    [Fact]
    public void AFullHoldIsCalledFull()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 1");
        _bench.Control("yard hold");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000)!.CurrentLevel == 1);
        EnterForTheFirstTime(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.EndsWith(": the hold is full", StringComparison.Ordinal)));
    }

    /// <summary>The player thinks about which of their own work to hurry.</summary>
    [Fact]
    public void TheListOfBusyBuildersStaysOpenWhileOthersCollectWorkOfTheAlliance()
    {
        const int Module = 1016;
        ArriveWithRoomToBuild();
        _bench.StepUntil(static () => Yard.GetModuleData(Module)!.CanAffordAllUpgradeCosts());
        Yard.RequestAction(Yard.GetModuleData(Module)!, ActionType.Upgrade, 0, ActionBehaviour.Default, null);
        _bench.StepUntil(static () => Yard.GetModuleData(Module)!.Job != null);
        _bench.Control("give upgrade 0");
        _bench.Pass(1);
        Hub.InventoryManager.ShowJobQueueFullPopup(JobType.StarbaseConstruction, StarbaseManager.Instance, null, false, null);
        _bench.StepUntil(() => _bench.Shows("box/jobs/job"));
        _bench.Control("yard finish");
        _bench.StepUntil(static () => Yard.GetModuleData(Module)!.Job == null);
        _bench.PassWithout(() => !_bench.Shows("box/jobs/job"), 3);
    }

    /// <summary>Nothing that the alliance owns hurries such work, so the list of busy builders leads to a price.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void WhatWaitsForABuilderBeginsOnlyIfOneIsBoughtFree(bool buys, bool goesElsewhere)
    {
        const int Third = 1102;
        ArriveWithRoomToBuild();
        foreach (var module in new[] { 1016, 1101, Third })
        {
            _bench.StepUntil(() => Yard.GetModuleData(module)!.CanAffordAllUpgradeCosts());
            Yard.RequestAction(Yard.GetModuleData(module)!, ActionType.Upgrade, 0, ActionBehaviour.Default, null);
            _bench.StepUntil(() => module == Third ? _bench.Shows("box/jobs/job/order") : Yard.GetModuleData(module)!.Job != null);
        }

        _bench.Pass(1);
        _bench.Click("box/jobs/job/order");
        if (buys)
        {
            _bench.AgreeToSpend();
            _bench.StepUntil(static () => Yard.GetModuleData(Third)!.Job != null);
            _bench.StepUntil(() => !_bench.Shows("box/jobs/job"), 3);
            return;
        }

        _bench.StepUntil(() => _bench.Texts.Contains("Spend Lumerac?"));
        _bench.Pass(1);
        _bench.ClickText("CANCEL");
        _bench.Pass(1);
        if (goesElsewhere)
        {
            _bench.Go(SectionID.Shop_List);
            _bench.Go(SectionID.Starbase_Exterior);
        }
        else
            _bench.Click("box/close");
        _bench.Pass(1);
        _bench.Control("yard finish");
        _bench.StepUntil(static () => Yard.GetModuleData(1016)!.Job == null);
        _bench.Pass(3);
        Assert.Null(Yard.GetModuleData(Third)!.Job);
    }

    [Fact]
    public void WhoMayRepairItAgreesToThePriceFirst()
    {
        ArriveWithAlliance();
        _bench.Control("yard grow 2");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.GetModuleData(1000)!.CurrentLevel == 2);
        _bench.Server.Get<Database>().InTransaction(() =>
        {
            var alliance = _bench.Server.Get<AllianceBook>().Find(AllianceManager.Instance.GetLocalAllianceProfileId())!;
            var guns = _bench.Server.Get<Ships>().In(_bench.Server.Get<CommonDefences>().Of(alliance).Id)[0];
            _bench.Server.Get<Ships>().Store(guns with { Damage = _bench.Server.Get<Ships>().HullOf(guns) });
            _bench.Server.Get<AllianceWorks>().Mend(alliance);
        });
        _bench.StepUntil(static () => Repair() != null);

        EnterForTheFirstTime(SectionID.Alliance_Starbase_Management);
        _bench.StepUntil(() => _bench.Shows("repair/words"));
        _bench.Pass(1);
        _bench.Click("repair");
        _bench.StepUntil(() => _bench.Shows("box/now"));
        _bench.Pass(0.5f);
        _bench.Click("box/now");
        var purse = ShopPlay.Owned(ShopPlay.Lumerac);
        _bench.AgreeToSpend();
        _bench.StepUntil(() => Repair() == null && ShopPlay.Owned(ShopPlay.Lumerac) < purse);

        static Job? Repair() => Hub.JobsManager.GetJobs(JobType.StarbaseRepair, true).FirstOrDefault();
    }

    private static AllianceStarbaseManager Yard => AllianceStarbaseManager.Instance;

    private void ArriveWithAlliance()
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        _bench.Control("give level 20");
        Found("Owls of Weir", "OWLS");
    }

    /// <summary>The keel is larger than all that stands on it.</summary>
    private void ArriveWithRoomToBuild()
    {
        ArriveWithAlliance();
        _bench.Control("yard bank");
        _bench.Control("yard grow 2");
        _bench.StepUntil(static () => Yard.GetModuleData(1000)!.CurrentLevel == 2);
        GrowKeel(3);
        _bench.Control("yard finish");
        _bench.Await(SectionID.RewardScreen);
        _bench.ClickText("COLLECT");
        _bench.Await(SectionID.Starbase_Exterior);
        _bench.Control("yard bank");
    }

    private void GrowKeel(int level)
    {
        _bench.Control("yard bank");
        _bench.Control("yard hold");
        var keel = AllianceStarbaseManager.Instance.GetModuleData(1000)!;
        _bench.StepUntil(() => AllianceManager.Instance.GetLocalAllianceProfile()?.LocalPlayer != null && keel.CurrentLevel == level - 1 && keel.CanAffordAllUpgradeCosts());
        AllianceStarbaseManager.Instance.UpgradeAllianceStarbaseModule(1000, level, false, null);
        _bench.StepUntil(() => keel.Job != null);
    }

    /// <summary>Through the pictures that tell what the station is about.</summary>
    private void EnterForTheFirstTime(SectionID where = SectionID.Alliance_Starbase_Build)
    {
        AllianceStarbaseManager.Instance.Enter();
        _bench.Await(SectionID.SlideShowDialog);
        _bench.Click("box/next");
        _bench.Click("box/next");
        _bench.Click("box/close");
        _bench.Await(where);
    }

    private void Found(string name, string tag)
    {
        _bench.Control("give resource 1 100000");
        _bench.Control("give resource 2 1000");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = name, Tag = tag }, null);
        _bench.StepUntil(() => AllianceManager.Instance.GetLocalAllianceProfile()?.Tag == tag);
    }
}
