using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Armadas;
using Vantro.Orvex.BattleResults;
using Vantro.Orvex.Combat;
using Vantro.Orvex.Factions;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.ObjectViewer;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using static Orvex.Game.Tests.Bench.MapPlay;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using Ships = Orvex.LocalServer.Fleets.Ships;
using Spot = Orvex.LocalServer.Galaxy.Spot;
using Told = Orvex.LocalServer.Messages.GameServer;
using VisitedSystems = Orvex.LocalServer.Galaxy.VisitedSystems;

namespace Orvex.Game.Tests.Client;

/// <summary>Fights as the player sees them on the map.</summary>
[Collection("one client")]
public sealed class MapBattleTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public MapBattleTests()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
    }

    private static IEnumerable<long> Marks() => Scenes.FindAll<SelectionReticleEntity>().Where(static mark => mark.Data != null).Select(static mark => mark.ID);

    private static InputInteractionType Offer => Map.NavigationInteractionUIViewController!.CanvasContext.InputInteractionType;
    private static AudioSwitch Threat => (AudioSwitch)AudioManager.Instance!.Find("Threat")!;
    private static string? Music => ((AudioSwitch)AudioManager.Instance!.Find("Places")!).Current;
    private static FleetPlayerData Fleet => FleetsManager.Instance.GetSelectedFleetData()!;

    public void Dispose() => _bench.Dispose();

    /// <summary>What showed the one that has warped away is used again.</summary>
    [Fact]
    public void FleetsAreSeenAfterAnotherHasLeft()
    {
        _bench.Control($"send {Home}");
        _bench.StepUntil(static () => Shown().Any(static fleet => fleet.Data.IsLocalPlayer));
        _bench.Control("send 1101");
        _bench.StepUntil(static () => !Shown().Any(static fleet => fleet.Data.IsLocalPlayer));
        int others = Shown().Count();
        _bench.Control($"fleets {Home} 6 1000000 100");
        _bench.StepUntil(() => Shown().Count() >= others + 6);
        // Whoever comes or goes just now is small for a moment.
        _bench.StepUntil(static () => Shown().All(static fleet => fleet.MeshSelector.FleetRotationTransform.SceneObject.Find("run")!.Transform.LocalScale.X > 0.99f));

        static IEnumerable<NavigationFleetEntity> Shown() => Scenes.FindAll<NavigationFleetEntity>().Where(static fleet => fleet.Data != null);
    }

    /// <summary>A mark is used again by others, and two hulls share one.</summary>
    [Fact]
    public void AMarkHasTheColourOfWhoeverItStandsFor()
    {
        _bench.Control($"send {Home}");
        _bench.StepUntil(static () => Fleets(true).Any() && Fleets(false).Any());
        var (own, hostile) = (Fleets(true).First(), Fleets(false).First());
        var marks = own.MeshSelector.SceneObject.Find("heading/run/pips")!;
        foreach (var (fleet, strength) in new[] { (own, 0), (hostile, 1), (own, 0) })
        {
            var colour = own.SharedSettings.PipMaterialOf(fleet.Data);
            own.MeshSelector.SetActiveFleetMesh(fleet.Data, colour, null, false, strength);
            Assert.Same(colour, marks.GetComponentsInChildren<MeshRenderer>(true).Single(static mark => mark.SceneObject.ActiveSelf).SharedMaterial);
        }

        static IEnumerable<NavigationFleetEntity> Fleets(bool own) => Scenes.FindAll<NavigationFleetEntity>().Where(fleet => fleet.Data != null && fleet.Data.IsLocalPlayer == own);
    }

    [Fact]
    public void ATapOnAFightLetsGoOfWhatWasChosen()
    {
        _bench.Control($"fleets {Home} 2 1000000 100");
        _bench.Control($"stage battle {Home} 1");
        _bench.StepUntil(static () => Scenes.FindAll<POI>().Exists(static poi => poi.InteractableType == InteractableType.Battle));
        InputEvents.OnPOISingleClick.Raise(Scenes.FindAll<POI>().Find(static poi => poi.InteractableType == InteractableType.Planet)!);
        _bench.StepUntil(static () => Offer > InputInteractionType.TapLocationPlanningPath);
        InputEvents.OnPOISingleClick.Raise(Scenes.FindAll<POI>().Find(static poi => poi.InteractableType == InteractableType.Battle)!);
        _bench.Pass(1);
        Assert.Equal(InputInteractionType.HideAll, Offer);
    }

    [Fact]
    public void TheMarkOfTheChosenShipOutshinesNoFightThatIsWatchedFromNear()
    {
        var hostile = ChooseHostile();
        Assert.True(IsMarkSeen());
        _bench.Click("orders/engage");
        _bench.StepUntil(static () => !IsMarkSeen(), 100);
        Assert.Equal([hostile.ID], Marks());
        MapView.Zoom!.Distance *= 3;
        _bench.Step();
        Assert.True(IsMarkSeen());

        // Nor does it shine up where the ship has burst.
        MapView.Zoom.Distance /= 3;
        for (_bench.Step(); Marks().Contains(hostile.ID); _bench.Step())
            Assert.False(IsMarkSeen());

        static bool IsMarkSeen() => Scenes.FindAll<SelectionReticleEntity>().Exists(static mark => mark.SceneObject.Find("mark")!.ActiveInHierarchy);
    }

    /// <summary>The objects that show shots are used again and again, and both ships fly as they like.</summary>
    [Fact]
    public void EachBeamShinesAndNobodyLeavesTheFight()
    {
        const float FarthestFromIt = 65;
        _bench.Control($"fleets {Home} 6 1000000 100");
        _bench.Control($"stage battle {Home} 3");
        _bench.StepUntil(static () => Fights().Count() == 3);
        var (beams, used, farthest) = (new Dictionary<LancorTracker, float>(), new List<float>(), 0f);
        for (var left = 240; left > 0; left--)
        {
            _bench.Step();
            foreach (var beam in Scenes.FindAll<LancorTracker>())
                beams[beam] = MathF.Max(beams.GetValueOrDefault(beam), beam.SceneObject.Find("effect/core")!.Transform.LocalScale.X);
            foreach (var beam in beams.Keys.Where(static beam => !beam.SceneObject.ActiveInHierarchy).ToList())
            {
                used.Add(beams[beam]);
                beams.Remove(beam);
            }

            foreach (var fight in Fights())
                farthest = MathF.Max(farthest, Vector3.Distance(fight.InjectedFleet!.Position, fight.Transform.Position));
        }

        Assert.True(used.Count > 10);
        Assert.All(used, static width => Assert.True(width > 1));
        Assert.InRange(farthest, 20, FarthestFromIt);

        // The game may be left in the middle of it.

        static IEnumerable<NavigationBattleEntity> Fights() =>
            Scenes.FindAll<NavigationBattleEntity>().Where(static fight => fight.InjectedFleet is { FleetEntitySteeringState: NavigationFleetEntity.SteeringState.VehicleSteer });
    }

    /// <summary>The player chooses another language, say, while it is going on.</summary>
    [Fact]
    public void AfterANewStartInTheMiddleOfAFightTheNextOneIsSeen()
    {
        Stage();
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        Stage();
        _bench.Control($"stage peace {Home} 1");
        _bench.StepUntil(static () => CombatVisualEntity.DataPool.countActive == 0);

        void Stage()
        {
            _bench.Control($"fleets {Home} 2 1000000 100");
            _bench.Control($"stage battle {Home} 1");
            _bench.StepUntil(static () => CombatVisualEntity.DataPool.countActive > 2);
        }
    }

    [Fact]
    public void WhoBesiegesAStationStaysAtIt()
    {
        _bench.Control("give level 20");
        _bench.Pass(1);
        _bench.Control("raid station");
        _bench.StepUntil(static () => Siege() != null, 600);
        var (siege, farthest) = (Siege()!, 0f);
        for (var i = 0; i < 16; i++)
        {
            _bench.Pass(0.5f);
            farthest = MathF.Max(farthest, Vector3.Distance(siege.InjectedFleet!.Position, siege.Transform.Position));
        }

        Assert.InRange(farthest, 20, 40);
        _bench.StepUntil(static () => CombatVisualEntity.DataPool.countActive == 0);
    }

    /// <summary>The button was lit for another fleet, and the server refused.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AStationIsAttackedByOneAtATime(bool isArmada)
    {
        foreach (var gift in new[] { "level 20", "module 18 1", "module 23 1", "ship 7" })
            _bench.Control($"give {gift}");
        _bench.Control("alliance join AMBER");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets() is [_, { HasShip: true }, ..]);
        var (server, accounts, stations) = (_bench.Server, _bench.Server.Get<AccountBook>(), _bench.Server.Get<Starbases>());
        var me = accounts.People().Single();
        var owner = accounts.All().First(other => other.IsPlayedByServer && other.Instance == me.Instance && stations.SystemOf(other.Id) != 0
            && server.Get<AllianceBook>().Of(other.Id)?.Tag != "AMBER" && server.Get<PvpBands>().MayBesiege(me, other) && server.Get<PeaceShields>().Of(other.Id) == null);
        var (first, second) = (Put(0), Put(1));
        server.Get<VisitedSystems>().Visit(me, first.System);
        _bench.Control("give resource 2 1");
        _bench.StepUntil(() => Fleet.Address.System == first.System && GalaxyNode.Galaxy.GetGalaxyNodeWithId(first.System).IsViewable);
        _bench.OpenMap(new NodeAddress(first.System));
        var station = Scenes.FindAll<POI>().First(poi => poi.InteractableType == InteractableType.Starbase && poi.StringID == owner.Id);
        _bench.BringIntoView(station);
        _bench.Tap(station);
        _bench.StepUntil(() => _bench.Shows("orders/engage") && CanEngage() && _bench.Find("orders/gather").GetComponent<Button>()!.Interactable);

        // Nor during its truce, whose end is seen without another tap.
        var start = server.Get<ServerClock>().Now;
        server.Get<Database>().InTransaction(() => server.Get<PeaceShields>().Raise(owner, new PeaceShield(0, start, start.AddSeconds(10))));
        ScanningManager.Instance.RetryCurrentBattleTargetScan();
        _bench.StepUntil(() => _bench.Shows("orders/protected"), 5);
        _bench.StepUntil(() => !_bench.Shows("orders/protected") && CanEngage(), 15);

        server.Get<Database>().InTransaction(() =>
        {
            var now = server.Get<ServerClock>().Now;
            if (!isArmada)
            {
                Assert.True(server.Get<Sieges>().Meet(second, owner, now));
                return;
            }

            second.Position += new Spot(130, 0);
            server.Get<DeployedFleets>().Save(second);
            var (book, alliance) = (server.Get<ArmadaBook>(), server.Get<AllianceBook>().Of(me.Id)!.Id);
            book.Join(book.Add(new Armada(0, me.Id, alliance, me.Instance, second.System, second.Position, Told.ArmadaTargetType.Station, owner.Id, owner.Id, default, now, now.AddHours(1), 3, 0)), second.Id, me.Id);
        });
        if (isArmada)
            _bench.Control("armada begin 2");
        _bench.StepUntil(() => ArmadaManager.Instance.GetPlayerArmada() == null && !CanEngage() && _bench.Texts.Contains("Your fleet is already fighting here."), 8);
        Assert.False(_bench.Find("orders/gather").GetComponent<Button>()!.Interactable);
        _bench.StepUntil(() => _bench.Shows("orders/protected") || CanEngage(), 60);

        FleetInSpace Put(int index) => server.Get<Database>().InTransaction(() =>
        {
            var fleet = server.Get<FleetOrders>().Launch(me, FleetsManager.Instance.GetAllPlayerFleets()[index].ID);
            (fleet.System, fleet.Position) = (stations.HomeSystem(owner), stations.PositionOf(owner));
            server.Get<DeployedFleets>().Save(fleet);
            return fleet;
        });
        bool CanEngage() => _bench.Find("orders/engage").GetComponent<Button>()!.Interactable;
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheViewComesToAnAttackOnOnesStationAndGoesBackUnlessThePlayerHasZoomed(bool zooms)
    {
        _bench.Control("give level 20");
        _bench.Pass(1);
        var away = MapView.Zoom!.Distance;
        _bench.Control("raid station");
        _bench.StepUntil(static () => Siege() != null, 600);
        _bench.Pass(2);
        Assert.InRange(MapView.Zoom.Distance, 0, away * 0.6f);
        Assert.Same(Siege()!.InjectedFleet!.SharedSettings.MarauderPipMaterial, Siege()!.InjectedFleet!.SharedSettings.PipMaterialOf(Siege()!.InjectedFleet!.Data));
        var station = Map.ViewData.Camera.MainCamera.WorldToViewport(Siege()!.Opponent!.Position);
        Assert.InRange(Vector2.Distance(new Vector2(station.X, station.Y), new Vector2(0.5f)), 0, 0.15f);

        var chosen = MapView.Zoom.Distance * 1.3f;
        if (zooms)
            MapView.Zoom.Distance = chosen;
        _bench.StepUntil(static () => Siege() == null, 60);
        _bench.Pass(6);
        Assert.InRange(MapView.Zoom.Distance, (zooms ? chosen : away) * 0.95f, (zooms ? chosen : away) * 1.05f);
    }

    [Fact]
    public void AFightAtTheEdgeOfTheViewNeverLeavesItWhileTheCameraComesCloser()
    {
        _bench.Control("give level 20");
        _bench.Pass(1);
        var (zoom, pan) = (MapView.Zoom!, MapView.Pan!);
        var home = Map.ViewData.Camera.GameSpaceToWorldSpace(OrvexApp.Service<StarbaseService>().GetStarbaseCoordinates());
        for (var i = 0; OffMiddle(home) < 0.42f && i < 400; i++)
            pan.SetFocusPosition(pan.CurrentPosition + new Vector3(zoom.Distance * 0.005f, 0, 0));
        _bench.Control("raid station");
        _bench.StepUntil(static () => Siege() != null, 600);
        var (away, aside) = (zoom.Distance, OffMiddle(Siege()!.Opponent!.Position));
        Assert.InRange(aside, 0.35f, 0.5f);
        for (var left = 40; left > 0; left--)
        {
            _bench.Step();
            var now = OffMiddle(Siege()!.Opponent!.Position);
            Assert.InRange(now, 0, aside + 0.01f);
            aside = now;
        }

        Assert.InRange(aside, 0, 0.02f);
        Assert.InRange(zoom.Distance, 0, away * 0.6f);

        float OffMiddle(Vector3 place) => MathF.Abs(zoom.SceneCamera.WorldToViewport(place).X - zoom.SceneCamera.WorldToViewport(pan.Transform.Position).X);
    }

    /// <summary>Its ships fought beside the station then, and the view came to an empty place.</summary>
    /// <param name="isCommon">The station of the alliance.</param>
    /// <param name="order">The armada is forgotten before its fight is shown, or nobody has told yet that it attacks, or the player looks at the map only now.</param>
    [Theory]
    [InlineData(false, "forgotten")]
    [InlineData(true, "forgotten")]
    [InlineData(false, "untold")]
    [InlineData(true, "untold")]
    [InlineData(false, "late")]
    [InlineData(true, "late")]
    public void AnArmadaFightsTheStationInWhateverOrderTheNewsOfItCome(bool isCommon, string order)
    {
        if (isCommon)
        {
            _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
            _bench.ArriveAtHome();
            _bench.Control("yard grow 1");
        }

        _bench.Control("give level 20");
        _bench.Control($"armada {(isCommon ? "assault" : "siege")} 12");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceDefendingArmadas().Count == 1);
        var armada = ArmadaManager.Instance.GetAllianceDefendingArmadas()[0];
        if (order == "late")
        {
            _bench.OpenMap(NodeAddress.GalaxyAddress);
            _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceDefendingArmadas().Count == 0);
            _bench.Pass(1);
            _bench.OpenMap(new NodeAddress(armada.NodeAddress.System));
        }
        else
        {
            _bench.OpenMap(new NodeAddress(armada.NodeAddress.System));
            _bench.StepUntil(() => armada.IsAttacking);
            Assert.Null(Siege());
            if (order == "untold")
                armada.State = ArmadaAttackState.Idle;
            else
                _bench.Frame = 1;
            _bench.Step();
            _bench.Frame = 1 / 30f;
        }

        _bench.StepUntil(static () => Siege() != null, 5);
        Assert.True(Siege()!.IsSiegeOfOurs);
    }

    private static NavigationBattleEntity? Siege() =>
        Scenes.FindAll<NavigationBattleEntity>().FirstOrDefault(static fight => fight.InjectedFleet is { FleetEntitySteeringState: NavigationFleetEntity.SteeringState.VehicleSteer });

    [Fact]
    public void AHostileIsAttackedByMouseAndItsEndIsSeen()
    {
        var hostile = ChooseHostile();
        _bench.Click("orders/engage");

        foreach (var (faction, music) in new[] { (1, "Karsk"), (2, "Lantern"), (3, "Pilgrim") })
        {
            Assert.True(FactionsManager.Instance.TryGetFaction(faction, out var ruler));
            NavigationSoundMusicManager.PlayFactionMusic(ruler, null, default);
            _bench.StepUntil(() => Music == music);
            Assert.False(Threat.IsActive);
        }

        // A stranger in the heart of a faction, and in one that hunts everybody.
        Assert.True(FactionsManager.Instance.TryGetFaction(3, out var stern));
        foreach (var (influence, layer) in new[] { (2, ""), (3, "Watched") })
        {
            Assert.True(SpecManager.Instance.TryGetFactionsBehaviourSpec(influence, out var behaviour));
            NavigationSoundMusicManager.PlayFactionMusic(stern, behaviour, default);
            Assert.Equal((layer != "", layer), (Threat.IsActive, Threat.Current));
        }

        NavigationSoundMusicManager.PlayFactionMusic(stern, new FactionBehaviourSpec { MinAttackPeriod = 60, MaxAttackPeriod = 600, AttackPeriod = { 60, 60, 60 } }, default);
        Assert.Equal("Hunted", Threat.Current);

        Assert.Equal(hostile.ID, Assert.Single(Marks()));
        var seen = new HashSet<HitType>();
        var shots = new HashSet<IBattleTarget?>();
        CombatDataRuntimeSystem.FireEventInstance!.MonoListeners += entity =>
        {
            seen.Add(entity.HitTarget);
            shots.Add(entity.Source);
        };
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 100);
        _bench.StepUntil(static () => Music == "Fight" && !Threat.IsActive);
        _bench.StepUntil(() => shots.Count(static source => source != null) == 2, 15);

        // Whoever asks for another place meanwhile is told to wait, and may go there afterwards.
        InputEvents.OnEmptySpaceSingleClick.Raise(Scenes.FindAll<NavigationFleetEntity>()[0].Transform.Position);
        _bench.StepUntil(static () => Offer == InputInteractionType.InvalidAction, 3);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 30);
        _bench.StepUntil(static () => Offer == InputInteractionType.TapEmptySpace, 3);
        _bench.Press(Key.Escape);
        Assert.Null(DeploymentManager.Instance.GetDeployedFleet(hostile.ID));
        Assert.Contains(HitType.FinalBlow, seen);
        _bench.StepUntil(static () => Music == "Danger");
        Assert.Equal(("Hunted", true), (Threat.Current, Threat.IsActive));

        // The survivor is back under way, and nothing of the fight is left.
        _bench.StepUntil(static () => Scenes.FindAll<NavigationFleetEntity>().All(static fleet => fleet.FleetEntitySteeringState != NavigationFleetEntity.SteeringState.VehicleSteer));
        _bench.StepUntil(static () => CombatVisualEntity.DataPool.countActive == 0);
        Assert.Empty(Marks());

        // Another one comes before the player's eyes.
        _bench.StepUntil(static () => Scenes.FindAll<DestroyAfter>().Any(static effect => effect.Name.StartsWith("HostileArrival", StringComparison.Ordinal)), 100);

        // The ship has learned from it.
        BattleResultsManager.Instance.ShowBattleReport(Assert.Single(OrvexApp.Service<BattleResultService>().GetBattleReportHeaders()));
        _bench.StepUntil(() => _bench.Shows("more/experience/gain"));
        _bench.StepUntil(() => _bench.Texts.Contains("+60") && _bench.Texts.Contains("60"));
    }

    /// <summary>Or else nobody would talk to the player any more.</summary>
    [Fact]
    public void AnAttackFromTheComparisonOfBothSidesClosesThePanelOnTheMap()
    {
        ChooseHostile();
        Assert.True(ParentObjectViewerLoadAndShow.IsOpen);
        _bench.Click("scan");
        _bench.StepUntil(() => _bench.Texts.Contains("Comparison"));
        _bench.Pass(1);
        _bench.Click("orders/engage");
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Navigation_System && !Hub.SectionManager.IsSectionChangeInProgress);
        _bench.Pass(2);
        Assert.False(ParentObjectViewerLoadAndShow.IsOpen);
    }

    [Fact]
    public void WhoIsInsideTheStationHearsNothingOfAFightElsewhere()
    {
        ChooseHostile();
        _bench.Click("orders/engage");
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Go(SectionID.Starbase_Interior);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 100);
        _bench.Pass(2);
        Assert.Equal("Inside", Music);
        _bench.StepUntil(static () => Fleet.CurrentState != FleetState.Battling, 60);
        _bench.Pass(2);
        Assert.Equal("Inside", Music);
    }

    [Fact]
    public void TheMusicOfADuelOutlastsAFightElsewhere()
    {
        const int FortyYearsOfOil = 5005;
        MissionManager.ConsoleDialoguesEnabled = false;
        foreach (var command in (string[])["give mission", "mission", "mission"])
            _bench.Control($"{command} {FortyYearsOfOil}");
        ChooseHostile();
        _bench.Click("orders/engage");
        _bench.Go(SectionID.MinigameStages);
        _bench.StepUntil(() => _bench.Texts.Contains("FIGHT"));
        _bench.Pass(1);
        _bench.ClickText("FIGHT");
        _bench.BeginDuel();
        var music = Music;
        Assert.Contains(Fleet.CurrentState, new[] { FleetState.Impulsing, FleetState.Battling });
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 100);
        _bench.Pass(1);
        Assert.Equal((music, true), (Music, DuelPlay.Duel.IsPlaying()));
    }

    /// <summary>The news that it is gone come a little later.</summary>
    [Fact]
    public void WhoeverHasBurstAtAStationIsNotSeenWholeAgain()
    {
        _bench.Control("give level 20");
        _bench.Pass(1);
        _bench.Control("raid station");
        _bench.StepUntil(static () => Siege() != null, 600);
        var attacker = Siege()!.InjectedFleet!;
        _bench.StepUntil(() => attacker.HasBurst, 60);
        Assert.NotNull(attacker.Data);
        for (var left = 50; left > 0 && attacker.Data != null; left--)
        {
            Assert.False(attacker.MeshSelector.FleetRotationTransform.SceneObject.ActiveInHierarchy);
            _bench.Step();
        }
    }

    /// <summary>The camera has come no closer then, and whoever backs off from the edge of a system leaves it.</summary>
    [Fact]
    public void WhoIsSpokenToDuringAFightStaysAtTheStar()
    {
        ChooseHostile();
        MapView.Zoom!.Distance = MapView.Zoom.Maximum;
        _bench.Click("orders/engage");
        Gestures.IsBlocked = true;
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 100);
        _bench.Pass(2);
        Gestures.IsBlocked = false;
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 30);
        _bench.Pass(5);
        Assert.Equal(NodeDepth.SolarSystem, Map.ViewData.ViewingAddress.NodeDepth);
    }

    /// <summary>Often a mission ends with the fight, and somebody talks at once: after that there would be empty space on view.</summary>
    /// <param name="later">Seconds after the fight; the camera is on its way back at the later one.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(2.3f)]
    public void WhoIsSpokenToAfterAFightGetsTheirViewOfTheStarBack(float later)
    {
        ChooseHostile();
        var away = MapView.Zoom!.Distance;
        _bench.Click("orders/engage");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 100);
        _bench.StepUntil(() => MapView.Zoom.Distance < away * 0.8f);
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 30);
        _bench.Pass(later);
        Gestures.IsBlocked = true;
        _bench.Pass(6);
        Assert.InRange(MapView.Zoom.Distance, 0, away * 0.9f);
        Gestures.IsBlocked = false;
        _bench.StepUntil(() => MapView.Zoom.Distance > away * 0.95f, 4);
    }

    /// <summary>Ships fly about, and what the screen has at its edges would soon cover one.</summary>
    [Fact]
    public void TheViewStaysWithBothFightersUntilThePlayerMovesIt()
    {
        var hostile = ChooseHostile();
        _bench.Click("orders/engage");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 100);
        _bench.StepUntil(() => Fight()?.InjectedOtherFleet?.ID == hostile.ID);
        _bench.Pass(2);
        var fight = Fight()!;
        var (middle, away) = (OnView(), new Vector3(60, 0, 0));
        FlyTo(away);
        Assert.InRange(Vector2.Distance(OnView(), middle), 0, 0.05f);

        // The nearer one would fly behind the fleets at the lower edge.
        const float HalfOfShip = 80;
        FlyTo(default, new Vector3(0, 0, 29));
        Assert.InRange(Map.ViewData.Camera.MainCamera.WorldToScreen(fight.InjectedOtherFleet!.Transform.Position).Y,
            ((RectTransform)Scenes.FindAll<FleetBarItem>().First().Transform).ScreenRect.Max.Y + HalfOfShip, Screen.Height / 2f);

        MapView.Pan!.Push(new Vector2(0, 5));
        middle = OnView();
        FlyTo(-away);
        Assert.InRange(Vector2.Distance(OnView(), middle), 0.15f, 0.5f);

        void FlyTo(Vector3 way, Vector3? aside = null)
        {
            var (one, other) = (fight.InjectedFleet!.Position + way, fight.InjectedOtherFleet!.Position + way);
            if (aside is { } half)
                (one, other) = ((one + other) / 2 + half, (one + other) / 2 - half);
            for (var i = 0; i < 75; i++)
            {
                (fight.InjectedFleet.Transform.Position, fight.InjectedOtherFleet.Transform.Position) = (one, other);
                _bench.Step();
            }
        }

        Vector2 OnView()
        {
            var place = Map.ViewData.Camera.MainCamera.WorldToViewport((fight.InjectedFleet!.Transform.Position + fight.InjectedOtherFleet!.Transform.Position) / 2);
            return new Vector2(place.X, place.Y);
        }

        static NavigationBattleEntity? Fight() => Scenes.FindAll<NavigationBattleEntity>().FirstOrDefault(static fight => fight.InjectedFleet is { Data.IsLocalPlayer: true });
    }

    /// <summary>It jumped back where the first shot falls later, at stations and between players.</summary>
    [Fact]
    public void TheTimeOfAFightRunsOnceToItsEnd()
    {
        _bench.Control("give level 20");
        _bench.Control("send 1001");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace, 200);
        _bench.Control("raid fleet");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 600);
        var (left, share) = (double.MaxValue, 0.0);
        while (Fleet is { CurrentState: FleetState.Battling, Timer: { RemainingTime.TotalSeconds: > 0.6 } timer })
        {
            Assert.InRange(timer.RemainingTime.TotalSeconds, 0, left);
            Assert.InRange(((IProgressData)timer).NormalizedValue, share, 1);
            (left, share) = (timer.RemainingTime.TotalSeconds, ((IProgressData)timer).NormalizedValue);
            _bench.Pass(0.5f);
        }

        Assert.InRange(left, 0, 2);
    }

    /// <summary>A tap on its tile put the golden brackets around it in the middle of the fight.</summary>
    [Fact]
    public void WhoeverIsChosenIsMarkedOnlyWhileItDoesNotFight()
    {
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.HasShip) == 2);
        _bench.Control($"send {Home}");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.CurrentState == FleetState.IdleInSpace) == 2, 100);
        _bench.Pass(2);
        var fleets = FleetsManager.Instance.GetAllPlayerFleets();
        var (fighter, other) = (fleets.Find(static fleet => fleet.Ship is { HullId: 7 })!, fleets.Find(static fleet => fleet.Ship is { HullId: not 7 })!);
        FleetsManager.Instance.SelectPlayerFleet(other);
        FleetsManager.Instance.SelectPlayerFleet(fighter);
        _bench.StepUntil(IsMarked);
        ChooseHostile();
        _bench.Click("orders/engage");
        _bench.StepUntil(() => fighter.CurrentState == FleetState.Battling, 100);
        _bench.StepUntil(() => !IsMarked(), 2);
        FleetsManager.Instance.SelectPlayerFleet(other);
        FleetsManager.Instance.SelectPlayerFleet(fighter);
        _bench.PassWithout(IsMarked, 1);
        _bench.StepUntil(() => fighter.CurrentState == FleetState.IdleInSpace, 60);
        _bench.StepUntil(IsMarked, 2);

        bool IsMarked() => Scenes.FindAll<NavigationFleetEntity>().Find(fleet => fleet.ID == fighter.ID)!.MeshSelector.SceneObject.Find("selected") is { ActiveInHierarchy: true };
    }

    [Fact]
    public void WhoMeetInOnePointFlyApart()
    {
        var fleets = Scenes.FindAll<NavigationFleetEntity>().Where(static entity => entity.Data != null).Take(2).ToArray();
        foreach (var fleet in fleets)
        {
            fleet.FleetEntitySteeringState = NavigationFleetEntity.SteeringState.VehicleSteer;
            fleet.PrepareForCombat();
            fleet.Transform.Position = fleets[0].Transform.Position;
        }

        fleets[0].EnableSteeringForShipVersusShipCombat(fleets[1], fleets[0].Position);
        fleets[1].EnableSteeringForShipVersusShipCombat(fleets[0], fleets[0].Position);
        // Before the server's next news take one of them back.
        _bench.StepUntil(() => Vector3.Distance(fleets[0].Position, fleets[1].Position) > 24, 1.8f);
    }

    [Fact]
    public void AMarkGoesWhenThePlayerLetsGo()
    {
        var hostile = ChooseHostile();
        Assert.Equal(hostile.ID, Assert.Single(Marks()));
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => !Marks().Any(), 2);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMarkOfAShipGoesWithTheFleetThatWasSentForIt(bool isLost)
    {
        var hostile = ChooseHostile();
        if (isLost)
            Wreck();
        _bench.Click("orders/engage");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Impulsing);
        _bench.Pass(1);
        Assert.Equal([hostile.ID], Marks());
        if (isLost)
            _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Destroyed, 100);
        else
            DeploymentManager.Instance.RecallFleet(Fleet.ID, false, new CallbackContainer<int>(null, null));
        _bench.StepUntil(static () => !Marks().Any(), 3);

        void Wreck()
        {
            var (server, ships) = (_bench.Server, _bench.Server.Get<Ships>());
            var ship = ships.In(Fleet.ID)[0];
            server.Get<Database>().InTransaction(() => ships.Store(ship with { Damage = ships.HullOf(ship) - 1, ShieldDamage = 1_000_000, Changed = server.Get<ServerClock>().Now }));
        }
    }

    [Fact]
    public void AShipThatItsStarDestroysExplodes()
    {
        var fleet = Scenes.FindAll<NavigationFleetEntity>().First(static entity => entity.Data != null);
        Assert.True(fleet.SelfDestruct(fleet.ID, fleet.Position, fleet.Rotation));
        _bench.StepUntil(static () => Scenes.FindAll<AudioEventTrigger>().Any(static sound => sound.EventName == "battle_explosion"), 3);
        _bench.StepUntil(static () => CombatVisualEntity.DataPool.countActive == 0, 5);
    }

    /// <summary>The weakest one near home, by a click.</summary>
    private FleetDeployedData ChooseHostile()
    {
        var hostile = DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
            .Where(static fleet => fleet.FleetType == DeployedFleetType.Marauder).MinBy(static fleet => fleet.Level)!;
        var poi = POI.GetOfType(hostile.ID, InteractableType.Fleet)!;
        _bench.BringIntoView(poi);
        _bench.Tap(poi);
        _bench.StepUntil(() => _bench.Shows("orders/engage") && !_bench.Shows("PreScanTargetWidget/scanning"));
        _bench.Pass(1);
        return hostile;
    }
}
