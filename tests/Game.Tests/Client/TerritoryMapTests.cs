using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Mining;
using Orvex.LocalServer.Profiles;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Territories;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Alliances.TerritoryCapture;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.PlayerProfile;
using Vantro.Orvex.TerritoryCapture;
using Vantro.OrvexServer.Models;
using Xunit;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using VisitedSystems = Orvex.LocalServer.Galaxy.VisitedSystems;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class TerritoryMapTests : IDisposable
{
    private const long FirstSilence = 9001, SleepersBay = 9002;

    private readonly PlayBench _bench = new("MasterScene");

    private static TerritoryOverlay Overlay => MapPlay.Map.TerritoryOverlay;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheGalaxyFollowsWhoeverTakesATerritory()
    {
        _bench.ArriveAtHome();
        _bench.Control("territory first_silence owner QH");
        _bench.Control("territory sleepers_bay owner NINE");
        _bench.Pass(1);
        _bench.Click("screen/map");
        _bench.StepUntil(static () => NavigationSectionManager.Initialized && MapPlay.Map.TerritoryOverlay != null && TerritoryCaptureManager.Instance.TerritoriesLoaded);
        _bench.Pass(1);
        _bench.StepUntil(static () => ColourOf(FirstSilence).A == byte.MaxValue && ColourOf(SleepersBay).A == byte.MaxValue);
        var (quiet, ninth) = (ColourOf(FirstSilence), ColourOf(SleepersBay));
        Assert.NotEqual(quiet, ninth);

        _bench.Control("territory first_silence owner NINE");
        _bench.StepUntil(() => ColourOf(FirstSilence).Equals(ninth), 1);
        _bench.Control("territory sleepers_bay owner nobody");
        _bench.StepUntil(() => ColourOf(SleepersBay).A < byte.MaxValue, 1);

        // The territory's name leads to its embassy.
        MapPlay.Map.NavigationCamera.SetFocusPosition(Overlay.GetTerritoryCentre(FirstSilence));
        _bench.StepUntil(static () => Name() != null, 5);
        _bench.Pass(2);
        _bench.Click(Name()!.GetComponent<RectTransform>()!.ScreenRect.Center);
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.TerritoryCapture_Embassy && !Hub.SectionManager.IsSectionChangeInProgress);
        Assert.Contains("First Silence", _bench.Texts);
    }

    /// <summary>The player is in the station, where nothing of the galaxy is in sight.</summary>
    [Fact]
    public void WhoHasATerritoryHearsThatOthersWantItAndWhoIsPutOutSeesNothingMore()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.Control("territory first_silence owner AMBER");
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.IsEmissaryAssignedToTerritory(FirstSilence));
        _bench.Control("territory first_silence begin 1 600");
        _bench.StepUntil(() => _bench.Texts.Contains("First Silence is under attack. Defend it!"));

        // The bar tells which of the player's fleets count there.
        Assert.False(_bench.Shows("signs/scoring"));
        DockAtARelay();
        _bench.Click("screen/map");
        _bench.Await(SectionID.Navigation_Galaxy);
        _bench.StepUntil(() => _bench.Shows("signs/scoring"));

        // From near each of its stars tells whose it is, and how long others still want it.
        MapPlay.Map.NavigationCamera.SetFocusPosition(GameWorldManager.Instance.GetGalaxyNode(1287).GalaxyPosition);
        MapPlay.Map.NavigationCamera.SnapToDistance(MapPlay.Map.NavigationCamera.NavZoomCamera.Minimum);
        _bench.StepUntil(() => _bench.Shows("territory/owner/who") && _bench.Shows("territory/fight/on"));

        // An armada leaves long before the fight for a territory ends.
        _bench.StepUntil(() => _bench.Shows("together/facts/words") && _bench.TextOf("together/facts/words") == "Territories");
        _bench.Control("armada call 600");
        _bench.StepUntil(() => _bench.TextOf("together/facts/words") == "Armada" && _bench.Shows("together/facts/time"));
        _bench.Control("armada off");
        _bench.StepUntil(() => _bench.TextOf("together/facts/words") == "Territories");

        _bench.Go(SectionID.TerritoryCapture_HUB);
        _bench.Control("alliance kick");
        _bench.Await(SectionID.Navigation_Galaxy);
    }

    /// <summary>Hours after the fight it still captured, for "0 s".</summary>
    [Fact]
    public void AFleetAtARelayCapturesOnlyWhileItIsFoughtFor()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.Control("territory first_silence owner AMBER");
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.IsEmissaryAssignedToTerritory(FirstSilence));
        _bench.Control("territory first_silence begin 1 40");
        DockAtARelay();
        _bench.StepUntil(() => _bench.TextOf("item/doing/state") == "Capturing");
        Assert.False(_bench.Shows("item/doing/time"));
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null));
        _bench.StepUntil(() => _bench.Shows("who/doing"));
        Assert.Equal("Capturing", _bench.TextOf("who/doing"));
        Assert.False(_bench.Shows("who/time"));

        _bench.StepUntil(() => _bench.TextOf("item/doing/state") == "Awaiting orders", 60);
        _bench.StepUntil(() => _bench.TextOf("who/doing") == "In space", 1);
    }

    /// <summary>It beat the ship there, and then lay idle beside the free relay.</summary>
    [Fact]
    public void WhoeverScansTheShipAtARelayAndEngagesItTakesTheRelay()
    {
        const long star = 1287;
        long relay = 0;
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        _bench.Control("alliance join AMBER");
        _bench.Control("territory first_silence begin 0 900");
        Launch((fleet, server) =>
        {
            fleet.System = star;
            server.Get<DeployedFleets>().Save(fleet);
            server.Get<VisitedSystems>().Visit(server.Get<AccountBook>().People()[0], star);
            var (place, alliances) = (server.Get<DockingPoints>().RelaysIn(1, server.Get<StarMap>().Find(star)!).First(static relay => relay.IsFree), server.Get<AllianceBook>());
            var rival = server.Get<AccountBook>().All().First(other => other.IsPlayedByServer && server.Get<ProfileBook>().Of(other).Level is > 15 and < 25 && alliances.Of(other.Id)?.Tag != "AMBER");
            server.Get<Miners>().Dock(new FleetInSpace
            {
                Id = server.Get<Ships>().FleetsOf(rival).First(), Owner = rival.Id, Instance = rival.Instance, System = star, Position = new Spot(place.Place.X, place.Place.Y),
            }, place, server.Get<ServerClock>().Now);
            relay = place.Place.Id;
        });
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.OpenMap(new NodeAddress(star));
        _bench.StepUntil(() => POI.Get(relay) != null);
        _bench.BringIntoView(POI.Get(relay)!);
        _bench.Tap(POI.Get(relay)!);
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/orders/scan"));
        _bench.Pass(1);
        _bench.Click("MiningObjectViewerWidget/orders/scan");
        _bench.Await(SectionID.Combat_Scan);
        _bench.StepUntil(() => _bench.Texts.Contains("ENGAGE"));
        _bench.Pass(1);
        _bench.ClickText("ENGAGE");
        _bench.StepUntil(static () => FleetsManager.Instance.GetSelectedFleetData() is { ActiveCourse.TargetAction: TargetAction.Capture });
    }

    [Fact]
    public void AllThatWasLostMeanwhileIsToldAtOnceAndLeadsToTheFirst()
    {
        string[] lost = ["first_silence", "sleepers_bay", "stopped_clocks"];
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        foreach (var territory in lost)
            _bench.Control($"territory {territory} owner AMBER");
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.IsEmissaryAssignedToTerritory(SleepersBay + 1));
        _bench.Pass(1);

        _bench.Restart("MasterScene", _ => Array.ForEach(lost, territory => _bench.Control($"territory {territory} owner nobody")));
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains("Lost by your alliance"));
        Assert.Contains("First Silence, Sleepers’ Bay, Stopped Clocks", _bench.Texts);
        _bench.Pass(0.5f);
        _bench.ClickText("Lost by your alliance");
        _bench.Await(SectionID.TerritoryCapture_Embassy);
        Assert.Contains("First Silence", _bench.Texts);
    }

    /// <summary>The alliance has paid for it, and only who was there heard how it ended.</summary>
    [Fact]
    public void WhoIsAwayWhenAFightForATerritoryIsLostReadsSo()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.Control("territory first_silence owner NINE");
        _bench.Control("territory first_silence begin 0 900");
        _bench.Control("territory first_silence join");
        _bench.Control("territory sleepers_bay owner AMBER");
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.IsEmissaryAssignedToTerritory(FirstSilence));
        _bench.Pass(1);

        _bench.Restart("MasterScene", _ => _bench.Control("clock 1000"));
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Texts.Contains("The fight is lost"));
        Assert.Contains("Others have won First Silence", _bench.Texts);
    }

    /// <summary>The embassy is open while the line is cut, the fight begins and the server starts anew.</summary>
    [Fact]
    public void AnEmbassyFollowsItsTerritoryThroughFaults()
    {
        _bench.Tolerate("WebSocket got error");
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.TerritoriesLoaded);
        _bench.Control("territory first_silence owner nobody");
        _bench.Go(SectionID.TerritoryCapture_Embassy, FirstSilence);
        _bench.Control("answer /push/ 503");
        _bench.Control("cut game");
        _bench.Control("territory first_silence owner NINE");
        _bench.Control("territory first_silence begin 1 900");
        _bench.Pass(5);
        Assert.DoesNotContain("Ninth Watch", _bench.Texts);
        _bench.Control("heal");
        _bench.StepUntil(() => _bench.Texts.Contains("Ninth Watch"), 90);
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.IsTerritoryTakeoverActive(FirstSilence));
    }

    [Fact]
    public void WhoLooksForAFightFindsTheNextOnesAndComesBackPastTheForm()
    {
        LeadAnAlliance();
        _bench.Go(SectionID.TerritoryCapture_HUB);
        _bench.StepUntil(static () => Fights().Count == 3);
        Assert.Equal(FirstSilence, Fights()[0].Context.Territory.TerritoryId);
        _bench.Click(Fights()[0].UiTransform!.ScreenRect.Center);
        _bench.Await(SectionID.TerritoryCapture_Embassy);
        _bench.Click("orders/join");
        _bench.Await(SectionID.TerritoryCapture_JoinTakeover);
        _bench.StepUntil(() => _bench.Find("box/join").GetComponent<GenericButtonWidget>()!.Interactable);
        _bench.Click("box/join");
        _bench.Await(SectionID.TerritoryCapture_Embassy);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.TerritoryCapture_HUB);
        _bench.StepUntil(static () => Fights().Count == 0);
    }

    /// <summary>The list kept the height of two lines, with half of the page free below it.</summary>
    [Fact]
    public void AllEmissariesAreInSightInAWindowThatWasTurned()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.Go(SectionID.TerritoryCapture_HUB);
        _bench.StepUntil(() => HeightOf("emissaries/list/viewport/content") > 0);
        try
        {
            Screen.SetSize(1080, 1920);
            _bench.Pass(1);
            Assert.True(HeightOf("emissaries/list/viewport/content") <= HeightOf("emissaries/list"));
        }
        finally
        {
            Screen.SetSize(1920, 1080);
        }

        float HeightOf(string part) => ((RectTransform)_bench.Find(part).Transform).Size.Y;
    }

    [Fact]
    public void NewsOfALostFightDoNotSayThatTheTerritoryWasOurs()
    {
        LeadAnAlliance();
        _bench.Control("territory first_silence owner NINE");
        _bench.Control("territory first_silence begin 1 20");
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.IsTerritoryTakeoverActive(FirstSilence));
        _bench.Control("territory first_silence join");
        _bench.StepUntil(() => _bench.Texts.Contains("The fight is lost"), 60);
        Assert.Contains("Others have won First Silence", _bench.Texts);
    }

    [Fact]
    public void WhoeverHasLeftTheFormIsNotLedToTheFightByALateAnswer()
    {
        LeadAnAlliance();
        _bench.Go(SectionID.TerritoryCapture_JoinTakeover, FirstSilence);
        _bench.StepUntil(() => _bench.Find("box/join").GetComponent<GenericButtonWidget>()!.Interactable);
        _bench.Pass(1);
        _bench.Control("delay territory/join_takeover 4");
        _bench.Click("box/join");
        _bench.Go(SectionID.InventoryList);
        _bench.PassWithout(static () => !SectionID.InventoryList.IsCurrent || Hub.SectionManager.IsSectionChangeInProgress, 7);
        Assert.Equal(1, _bench.Asked("territory/join_takeover"));
    }

    [Fact]
    public void WhoRisesWhileTheFormIsOpenMayJoinTheFight()
    {
        LeadAnAlliance();
        _bench.Control("alliance rank 4");
        _bench.StepUntil(static () => !LocalPlayer.May(AlliancePermission.JoinTakeover));
        _bench.Go(SectionID.TerritoryCapture_JoinTakeover, FirstSilence);
        _bench.Pass(2);
        Assert.False(CanJoin());
        _bench.Control("alliance rank 1");
        _bench.StepUntil(CanJoin, 5);
        _bench.Control("alliance rank 4");
        _bench.StepUntil(() => !CanJoin(), 5);

        bool CanJoin() => _bench.Find("box/join").GetComponent<GenericButtonWidget>()!.Interactable;
    }

    [Fact]
    public void AFightThatTheBankCannotPayForSaysSoInTheListAndLeadsToGiving()
    {
        const string tooDear = "The bank can’t afford it";
        LeadAnAlliance(hasBank: false);
        _bench.Go(SectionID.TerritoryCapture_HUB);
        _bench.StepUntil(() => Fights().Count == 3 && _bench.Texts.Count(static text => text == tooDear) == 3);

        // The button that is off leads to what is missing.
        _bench.Go(SectionID.TerritoryCapture_JoinTakeover, FirstSilence);
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.IsTerritoryTakeoverActive(FirstSilence));
        _bench.Pass(2);
        _bench.Click("box/join");
        _bench.StepUntil(() => _bench.Texts.Contains("GIVE TO THE BANK"));
        _bench.Pass(1);
        _bench.ClickText("GIVE TO THE BANK");
        _bench.Await(SectionID.Alliance_Contribution);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.TerritoryCapture_JoinTakeover);
        _bench.Go(SectionID.TerritoryCapture_HUB);
        _bench.StepUntil(() => _bench.Texts.Contains(tooDear));
        _bench.Control("yard bank");
        AllianceManager.Instance.RequestAllianceInventory(null);
        _bench.StepUntil(() => !_bench.Texts.Contains(tooDear));
        Assert.Equal(3, Fights().Count);
    }

    [Fact]
    public void JoiningAFightCallsOnlyOnceItHasBegun()
    {
        LeadAnAlliance(beginsIn: 60);
        _bench.Go(SectionID.TerritoryCapture_Embassy, FirstSilence);
        var join = _bench.Find("orders/join").GetComponent<GenericButtonWidget>()!;
        Assert.Equal(ButtonAppearanceType.Secondary, join.AppearanceType);
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.IsTerritoryTakeoverActive(FirstSilence), 90);
        _bench.StepUntil(() => join.AppearanceType == ButtonAppearanceType.Primary, 5);
    }

    [Fact]
    public void EachTerritoryHasAnEmissaryOfItsOwn()
    {
        var pictures = PackagedResources.Load<TerritorySpritesDatabase>("Territories/Pictures")!;
        var emissaries = _bench.Server.Get<TerritoryMap>().All.ConvertAll(territory =>
            pictures.TryGetBackgroundForArtId(territory.Art, TerritorySpriteType.EmissarySprite, out var emissary) ? emissary!.Guid : "");
        Assert.Equal(emissaries.Count, emissaries.Distinct().Count());
    }

    /// <summary>The first thing that is missing is a fight; once that has begun, another member joins it.</summary>
    [Fact]
    public void AFormTellsWhatToDoAndLeadsOnWhenSomebodyElseWasQuicker()
    {
        LeadAnAlliance(beginsIn: 30);
        _bench.Go(SectionID.TerritoryCapture_JoinTakeover, FirstSilence);
        _bench.StepUntil(() => _bench.Texts.Contains("A fight under way"));
        _bench.Pass(1);
        _bench.Click("box/join");
        _bench.StepUntil(() => _bench.Texts.Contains("Come back when the fight has begun."), 5);
        _bench.StepUntil(() => _bench.Find("box/join").GetComponent<GenericButtonWidget>()!.Interactable, 90);
        _bench.StepUntil(() => !_bench.Texts.Contains("Come back when the fight has begun."), 2);
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() => server.Get<Takeovers>().Join(server.Get<AccountBook>().People()[0], server.Get<TerritoryMap>().Find(FirstSilence)!));
        _bench.Await(SectionID.TerritoryCapture_Embassy);
    }

    /// <summary>The player looks at the mine while the territory changes hands.</summary>
    [Fact]
    public void AMineForTheOwnersOfATerritoryOpensToThemAlone()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.Control("territory first_silence owner NINE");
        var mine = _bench.Server.Get<StarMap>().Systems.SelectMany(static system => system.Bodies).First(static body => body.IsForOwners && body.Name == "Hespura");
        var star = mine.Id / StarMap.BodiesInASystem;
        Launch((fleet, server) =>
        {
            fleet.System = star;
            server.Get<DeployedFleets>().Save(fleet);
            server.Get<VisitedSystems>().Visit(server.Get<AccountBook>().People()[0], star);
        });

        // This is the player's second session.
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => TerritoryCaptureManager.Instance.TerritoriesLoaded && GalaxyNode.Galaxy.GetGalaxyNodeWithId(star).IsViewable);
        _bench.OpenMap(new NodeAddress(star));
        _bench.StepUntil(() => POI.Get(mine.Id) != null);
        _bench.BringIntoView(POI.Get(mine.Id)!);
        _bench.Tap(POI.Get(mine.Id)!);
        _bench.StepUntil(() => _bench.Shows("territory/kept") && _bench.Shows("restriction/reason") && _bench.Texts.Contains("Ninth Watch"));
        Assert.Equal("Only the alliance that owns this territory may mine here.", _bench.TextOf("restriction/reason"));
        Assert.False(CanMine());

        _bench.Control("territory first_silence owner AMBER");
        _bench.StepUntil(() => CanMine() && !_bench.Shows("restriction/reason"));
        _bench.Control("territory first_silence begin 1 600");
        _bench.StepUntil(() => _bench.Texts.Contains("Fight ends in"));
        _bench.Control("territory first_silence owner nobody");
        _bench.StepUntil(() => !CanMine() && _bench.Shows("restriction/reason"));

        bool CanMine() => _bench.Find("MiningObjectViewerWidget/mine").GetComponent<SemaphoreButtonListener>()!.Interactable;
    }

    /// <summary>His alliance has no part in it, as he has none.</summary>
    [Fact]
    public void WhoHasNoAllianceIsntToldThatItStaysAway()
    {
        const long star = 1287;
        _bench.ArriveAtHome();
        _bench.Control("territory first_silence begin 0 900");
        Launch(static (fleet, server) =>
        {
            fleet.System = star;
            server.Get<DeployedFleets>().Save(fleet);
            server.Get<VisitedSystems>().Visit(server.Get<AccountBook>().People()[0], star);
        });
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        LookAtTheFleet();
        Assert.False(PlayBench.TakesClicks(_bench.Find("apart/words/go")));
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => AllianceManager.Instance.IsLocalPlayerPartOfAlliance());
        _bench.Go(SectionID.Starbase_Exterior);
        LookAtTheFleet();
        Assert.True(PlayBench.TakesClicks(_bench.Find("apart/words/go")));

        void LookAtTheFleet()
        {
            _bench.OpenMap(new NodeAddress(star));
            _bench.StepUntil(static () => TerritoryCaptureManager.Instance.TerritoriesLoaded && TerritoryCaptureManager.Instance.IsTerritoryTakeoverActive(FirstSilence));
            if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
                _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context != null));
            _bench.Pass(2);
        }
    }

    /// <summary>The scores lay over the line that says who is coming.</summary>
    [Fact]
    public void AnAttackOnTheStationIsToldBelowTheScores()
    {
        const long star = 1287;
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        var server = _bench.Server;
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("alliance join AMBER");
            server.Get<Database>().InTransaction(() => server.Get<VisitedSystems>().Visit(server.Get<AccountBook>().People()[0], star));
        });
        _bench.ArriveAtHome();
        _bench.Control("territory first_silence begin 0 900");
        _bench.Control("territory first_silence join");
        _bench.Control("territory first_silence points 100");
        _bench.OpenMap(new NodeAddress(star));
        _bench.StepUntil(AreScoresSeen);
        _bench.Control("raid station");
        _bench.StepUntil(() => _bench.Shows("warning/words/who"));
        _bench.Pass(1);
        Assert.True(AreScoresSeen());
        Assert.False(AreaOf("warning").Overlaps(AreaOf("fight/box")));

        bool AreScoresSeen() => _bench.Shows("fight/box") && _bench.Find("fight/box").GetComponent<LabelObstacle>()!.IsSeen;
        Rect AreaOf(string part) => ((RectTransform)_bench.Find(part).Transform).ScreenRect;
    }

    /// <summary>The fight of this Sunday was still in summer, and the next one won't be.</summary>
    [Fact]
    public void TheOwnTimeOfAFightIsThatOfTheNextOne()
    {
        // There it belongs to the machine.
        if (OperatingSystem.IsWindows())
            return;

        const string zone = "TZ";
        var before = Environment.GetEnvironmentVariable(zone);
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => TerritoryCaptureManager.Instance.TerritoriesLoaded);
        Assert.True(TerritoryCaptureManager.Instance.TryGetTerritory(SleepersBay, out var territory));
        try
        {
            Environment.SetEnvironmentVariable(zone, "Europe/Berlin");
            TimeZoneInfo.ClearCachedData();
            var (device, monday) = (Clock.Source.GetUtcNow().UtcDateTime, new DateTime(2030, 10, 21, 9, 0, 0, DateTimeKind.Utc));
            DateTimeUtils.ResetDelta();
            DateTimeUtils.UpdateServerTime(device, monday, monday, device);
            Assert.Contains("1:00\u202fPM", LocaleUtilities.Localize(TerritoryCaptureManager.Instance.GetTerritoryScheduleDescription(territory), true, false));
        }
        finally
        {
            Environment.SetEnvironmentVariable(zone, before);
            TimeZoneInfo.ClearCachedData();
            DateTimeUtils.ResetDelta();
        }
    }

    private static List<NextFightWidget> Fights() => Scenes.FindAll<NextFightWidget>().Where(static fight => fight.Context != null).ToList();

    private void LeadAnAlliance(int beginsIn = 1, bool hasBank = true)
    {
        _bench.ArriveAtHome();
        _bench.Pass(3);
        _bench.Control("give level 20");
        _bench.Control("give resource 1 100000");
        _bench.Control("give resource 2 1000");
        AllianceManager.Instance.CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() != null && TerritoryCaptureManager.Instance.TerritoriesLoaded);
        if (hasBank)
            _bench.Control("yard bank");
        _bench.Control("territory first_silence owner nobody");
        _bench.Control($"territory first_silence begin {beginsIn} 900");
    }

    private void DockAtARelay()
    {
        Launch(static (fleet, server) =>
        {
            var relay = server.Get<TerritoryMap>()
                .Find(FirstSilence)!.Systems.SelectMany(system => server.Get<DockingPoints>().RelaysIn(1, server.Get<StarMap>().Find(system)!)).First(static relay => relay.IsFree);
            fleet.System = relay.System;
            server.Get<Miners>().Dock(fleet, relay, server.Get<ServerClock>().Now);
        });
        _bench.Control("push sync {\"sync_level\":2}");
    }

    private void Launch(Action<FleetInSpace, LocalServerHost> place)
    {
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var player = server.Get<AccountBook>().People()[0];
            place(server.Get<FleetOrders>().Launch(player, server.Get<Ships>().FleetsOf(player).First()), server);
        });
    }

    private static NavigationTerritoryEntityWidget? Name() => Scenes.FindAll<NavigationTerritoryEntityWidget>().FirstOrDefault(static label => label.Context?.ID == FirstSilence);

    private static Color32 ColourOf(long territory)
    {
        var texture = Overlay.ColorLookupTexture;
        var place = Overlay.GetTerritoryColourTextureCoordinate(territory);
        var at = ((int)(place.Y * texture.Height) * texture.Width + (int)(place.X * texture.Width)) * 4;
        return new Color32(texture.Data[at], texture.Data[at + 1], texture.Data[at + 2], texture.Data[at + 3]);
    }
}
