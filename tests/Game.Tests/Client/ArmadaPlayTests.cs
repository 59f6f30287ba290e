using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.AllianceStarbase;
using Orvex.LocalServer.Armadas;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Hostiles;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Starbase;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Alliances;
using Vantro.Orvex.Armadas;
using Vantro.Orvex.BattleResults;
using Vantro.Orvex.Combat;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Mining;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Navigation.Armadas;
using Vantro.Orvex.ObjectViewer;
using Vantro.Orvex.ShipManagement;
using Vantro.Orvex.Starbase;
using Vantro.Orvex.Stats;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using static Orvex.Game.Tests.Bench.MapPlay;
using DeployedFleets = Orvex.LocalServer.Fleets.DeployedFleets;
using Ship = Orvex.LocalServer.Fleets.Ship;

namespace Orvex.Game.Tests.Client;

/// <summary>Armadas as a player calls them on the map.</summary>
[Collection("one client")]
public sealed class ArmadaPlayTests : IDisposable
{
    private const long Star = 1203;
    private const int Hunt = 5002;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhoCallsAnArmadaIsTheFirstThereAndFreeWhenNothingComesOfIt()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 23 1");
        _bench.Control("give resource 3 9000");
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Control($"send {Star}");
        _bench.Control("clock 400");
        _bench.StepUntil(static () => Fleet is { CurrentState: FleetState.IdleInSpace, Address.System: Star } && GalaxyNode.Galaxy.GetGalaxyNodeWithId(Star).IsViewable);
        _bench.OpenMap(new NodeAddress(Star));
        _bench.StepUntil(static () => Giant() != null);
        _bench.BringIntoView(Giant()!);
        _bench.StepUntil(static () => HealthShown() == 1);
        _bench.Tap(Giant()!);
        _bench.StepUntil(() => _bench.Shows("orders/gather") && !_bench.Shows("PreScanTargetWidget/scanning"));
        Assert.False(_bench.Shows("orders/engage"));

        // All who come share the loot, so it doesn't matter that it is too much for one.
        Assert.DoesNotContain(_bench.Texts, static words => words.StartsWith("Room in the hold: ", StringComparison.Ordinal));
        _bench.Click("orders/gather");
        _bench.StepUntil(() => _bench.Shows("armada/call"));
        Assert.Equal("Call an armada", _bench.TextOf("armada/caption"));
        _bench.Pass(1);
        _bench.Control("delay attack/create 3");
        _bench.Click("armada/call");
        _bench.Pass(1);
        Assert.True(SemaphoreManager.IsActive(_bench.Find("armada/call").GetComponent<SemaphoreButtonListener>()!.CategoryIdentifier));

        // On its way it says when it is there, not when all attack.
        _bench.StepUntil(static () => Fleet.ActiveCourse != null && ArmadaManager.Instance.GetPlayerArmada() is { IsJoinedByLocalPlayer: true });
        Assert.Same(Fleet.ActiveCourse, Fleet.Timer);

        // Its panel comes now, rather than in place of what the player chooses later.
        Assert.Equal(ChangeViewData.NoPoi, MapPlay.Map.ViewData.ChangeViewData.PoiId);
        _bench.StepUntil(() => MapPlay.Map.IsChosen(ArmadaManager.Instance.GetPlayerArmada()!.Id) && _bench.Shows("ArmadaObjectViewerWidget"));
        _bench.StepUntil(static () => ArmadaManager.Instance.GetPlayerArmada() is { IsJoinedByLocalPlayer: true } armada && armada.HasFleetAsEligible(Fleet.ID));
        Assert.Same(ArmadaManager.Instance.GetPlayerArmada(), Assert.Single(ArmadaManager.Instance.GetSystemArmadas()));
        Assert.Same(ArmadaManager.Instance.GetPlayerArmada(), Fleet.ArmadaAttack);

        // Only a tower of the second level lets it begin sooner.
        _bench.StepUntil(() => _bench.Shows("ArmadaObjectViewerWidget/begin"));
        Assert.False(CanBegin());
        _bench.Control("give module 23 2");
        _bench.StepUntil(CanBegin);
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => _bench.Shows("sign/flag/icon/regular") && _bench.Shows("flag/gathers/regular"));
        _bench.StepUntil(static () => Scenes.FindAll<FleetMeshSelector>().Any(static mark => mark.SceneObject.Find("gathered") is { ActiveInHierarchy: true }));

        // The player thinks about leaving until there is nothing to leave.
        var hasLeft = false;
        DeploymentManager.Instance.PerformFleetActionWithConfirmation(Fleet.ID, () => hasLeft = true, null, isRecall: true);
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the armada?"));

        // The news gets lost.
        _bench.Tolerate("WebSocket got error");
        _bench.Control("cut game");
        _bench.Control("armada off");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetPlayerArmada() == null && ArmadaManager.Instance.GetSystemArmadas().Count == 0 && Fleet is { ArmadaAttack: null, Timer: null }, 90);
        _bench.StepUntil(() => !_bench.Texts.Contains("Leave the armada?"));
        Assert.False(hasLeft);

        bool CanBegin() => _bench.Find("ArmadaObjectViewerWidget/begin").GetComponent<SemaphoreButtonListener>()!.Interactable;
    }

    [Fact]
    public void WhoClosesTheGameBeforeSettingOffReadsWhyNothingCameOfTheArmada()
    {
        GoToTheGiant();
        _bench.Control("give resource 3 9000");
        for (var armada = 0; armada < 2; armada++)
        {
            _bench.OpenMap(new NodeAddress(Star));
            _bench.StepUntil(static () => Giant() != null);
            OrvexApp.Service<ArmadaService>().CreateArmadaAgainstFleet("", Giant()!.ID, Star, null, false);
            _bench.StepUntil(static () => ArmadaManager.Instance.GetPlayerArmada() != null);

            _bench.Restart("MasterScene", _ => _bench.Control("clock 3600"));
            _bench.StepUntil(static () => ToastManager.Instance.HasSessionStarted, 90);
            Assert.Contains(ToastManager.Instance.Context.ToastQueue, static toast => toast.State == ToastState.ArmadaCanceled);
            _bench.ArriveAtHome();
            _bench.StepUntil(() => _bench.Texts.Contains("Your armada has been called off"));
        }

        // Once is enough, for each.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.PassWithout(() => _bench.Texts.Contains("Your armada has been called off"), 10);
    }

    /// <summary>The price was paid and the others were called before one read that the ship can't come.</summary>
    [Fact]
    public void NobodyCallsAnArmadaToWhichTheirShipCannotCome()
    {
        const string Wreck = "This fleet is destroyed. Repair it first.";
        _bench.ArriveAtHome();
        _bench.Control("give module 23 1");
        _bench.Control("give resource 3 9000");
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Control($"send {Star}");
        _bench.Control("clock 400");
        _bench.StepUntil(static () => Fleet is { CurrentState: FleetState.IdleInSpace, Address.System: Star } && GalaxyNode.Galaxy.GetGalaxyNodeWithId(Star).IsViewable);
        DeploymentManager.Instance.RecallFleet(Fleet.ID, false, null);
        _bench.StepUntil(static () => Fleet.ActiveCourse != null);
        _bench.Control("clock 400");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Docked);
        _bench.OpenMap(new NodeAddress(Star));
        _bench.StepUntil(static () => Giant() != null);
        _bench.BringIntoView(Giant()!);
        _bench.Tap(Giant()!);
        _bench.StepUntil(() => _bench.Shows("orders/gather") && !_bench.Shows("PreScanTargetWidget/scanning"));
        Assert.DoesNotContain(Wreck, _bench.Texts);
        _bench.Click("orders/gather");
        _bench.StepUntil(() => _bench.Shows("armada/call"));
        _bench.Pass(1);

        // It may be lost while the player thinks about the price.
        _bench.Control("give damage 1");
        _bench.StepUntil(static () => Fleet.IsDestroyed);
        _bench.Pass(1);
        Assert.Contains(Wreck, _bench.Texts);
        _bench.Click("armada/call");
        _bench.StepUntil(() => !PlayBench.TakesClicks(_bench.Find("armada/call")), 2);
        Assert.False(_bench.Find("orders/gather").GetComponent<SemaphoreButtonListener>()!.Interactable);
        Assert.Equal(0, _bench.Asked("attack/create"));
    }

    /// <summary>They read that it would arrive too late, and could have waited for ever.</summary>
    [Fact]
    public void WhoseShipHasNoWayToAGiantReadsWhy()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 23 1");
        var (server, home, range) = (_bench.Server, Home, (int)Fleet.GetStat(StatType.WarpDistance).CurrentValue);
        var (map, giants, navigator) = (server.Get<StarMap>(), server.Get<Giants>(), server.Get<Navigator>());
        var star = map.Systems.Where(star => giants.In(star).Any(static giant => !Giants.IsAtAGate(giant.Camp)) && navigator.FindWay(home, star.Id, range) == null
            && navigator.FindWay(home, star.Id, int.MaxValue) != null).MinBy(static star => star.Level)!;
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("alliance join AMBER");
            server.Get<Database>().InTransaction(() => server.Get<Orvex.LocalServer.Galaxy.VisitedSystems>().Visit(server.Get<AccountBook>().People().Single(), star.Id));
        });
        _bench.ArriveAtHome();
        _bench.OpenMap(new NodeAddress(star.Id));
        _bench.StepUntil(static () => Giant() != null);
        _bench.BringIntoView(Giant()!);
        _bench.Tap(Giant()!);
        _bench.StepUntil(() => _bench.Texts.Contains("One stretch on the way is too long for this fleet."), 10);
        Assert.False(_bench.Find("orders/gather").GetComponent<SemaphoreButtonListener>()!.Interactable);
    }

    /// <summary>The others were called and paid for before the way asked for its toll.</summary>
    [Fact]
    public void NobodyCallsAnArmadaToWhichTheyCannotPayTheWay()
    {
        const long Ironvar = 2, Near = 1215, Tolled = 1200;
        _bench.ArriveAtHome();
        _bench.Control("give module 23 1");
        _bench.Control("give resource 3 9000");
        var (server, fleet) = (_bench.Server, Fleet.ID);
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("alliance join AMBER");
            server.Get<Database>().InTransaction(() =>
            {
                var player = server.Get<AccountBook>().People().Single();
                server.Get<ResourceStock>().Pay(player, server.Get<ResourceStock>().Of(player).Where(static owned => owned.Key is Ironvar or ShopPlay.Lumerac).ToDictionary());
                server.Get<Orvex.LocalServer.Galaxy.VisitedSystems>().Visit(player, Tolled);
                var there = server.Get<FleetOrders>().Launch(player, fleet);
                there.System = Near;
                server.Get<DeployedFleets>().Save(there);
            });
        });
        _bench.ArriveAtHome();
        _bench.OpenMap(new NodeAddress(Tolled));
        _bench.StepUntil(static () => Giant() != null && Fleet.Address.System == Near);
        _bench.BringIntoView(Giant()!);
        _bench.Tap(Giant()!);
        _bench.StepUntil(() => _bench.Shows("orders/gather") && !_bench.Shows("PreScanTargetWidget/scanning"));
        _bench.Click("orders/gather");
        _bench.StepUntil(() => _bench.Shows("armada/call"));
        _bench.Pass(1);
        _bench.Click("armada/call");
        _bench.StepUntil(() => _bench.Texts.Contains("Buy what is missing?"), 5);
        Assert.Equal(0, _bench.Asked("attack/create"));
    }

    /// <summary>Whoever lacked the price bought it, and only then read that they would be the second.</summary>
    [Fact]
    public void WhoWouldComeAfterOthersReadsItBeforeAnythingIsBought()
    {
        const string Question = "Others were first";
        GoToTheGiant();
        Gather(13);
        OpenCall();
        _bench.Click("armada/call");
        _bench.StepUntil(() => _bench.Texts.Contains(Question), 5);
        _bench.Pass(1);
        _bench.ClickText("CANCEL");
        _bench.PassWithout(() => _bench.Shows("box/close"), 1);

        // Whoever goes on all the same isn't asked once more.
        _bench.Control("give resource 3 9000");
        _bench.Pass(1);
        _bench.Click("armada/call");
        _bench.StepUntil(() => _bench.Texts.Contains(Question), 5);
        _bench.Pass(1);
        _bench.ClickText("CONFIRM");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetPlayerArmada() != null);
        Assert.Equal(1, _bench.Asked("attack/create"));
    }

    /// <param name="isAsked">Others gather there, too, and the player is still reading that.</param>
    [Theory, InlineData(false), InlineData(true)]
    public void WhoseComradeWasFasterIsSoldNothing(bool isAsked)
    {
        const string Question = "Others were first";
        GoToTheGiant();
        if (isAsked)
            Gather(13);
        OpenCall();
        if (isAsked)
        {
            _bench.Click("armada/call");
            _bench.StepUntil(() => _bench.Texts.Contains(Question), 5);
        }

        Gather(_bench.Server.Get<AllianceBook>().Of(_bench.Server.Get<AccountBook>().People().Single().Id)!.Id, isAsked ? 2 : 1);
        _bench.Pass(1);
        if (isAsked)
            _bench.ClickText("CONFIRM");
        else
            _bench.Click("armada/call");
        _bench.Pass(2);
        Assert.False(PlayBench.TakesClicks(_bench.Find("armada/call")));
        Assert.Contains("Your alliance is already gathering against this target. Join it there.", _bench.Texts);
        Assert.DoesNotContain(Question, _bench.Texts);
        Assert.DoesNotContain("Get Crovanite", _bench.Texts);
    }

    /// <summary>They could still buy it, for an armada that the server refused.</summary>
    [Fact]
    public void WhoseComradeWasFasterIsNoLongerAskedWhetherToBuyThePrice()
    {
        const long Crovanite = 3, Package = 302;
        const string Question = "Buy what is missing?";
        GoToTheGiant();
        _bench.Control("give resource 1 1000");
        _bench.ActElsewhere(player => _bench.Server.Get<ResourceStock>().Pay(player, new[] { Crovanite, Package }.ToDictionary(static id => id, ShopPlay.Owned)));
        _bench.StepUntil(static () => ShopPlay.Owned(Crovanite) == 0 && ShopPlay.Owned(Package) == 0);
        OpenCall();
        _bench.Click("armada/call");
        _bench.StepUntil(() => _bench.Texts.Contains(Question));
        _bench.Pass(1);
        Assert.Contains(Question, _bench.Texts);
        Gather(_bench.Server.Get<AllianceBook>().Of(_bench.Server.Get<AccountBook>().People().Single().Id)!.Id);
        _bench.StepUntil(() => !_bench.Texts.Contains(Question), 5);
    }

    /// <summary>They were sold what was missing of the price, and then the server refused.</summary>
    [Fact]
    public void NobodyCallsAnArmadaAgainstAGiantThatIsFighting()
    {
        _bench.BeginWith("module 23 1");
        var (server, armada) = (_bench.Server, Gather(isStronger: false).Armada);
        var (player, fleet) = (server.Get<AccountBook>().People().Single(), Fleet.ID);
        server.Get<Database>().InTransaction(() =>
            server.Get<DeployedFleets>().Save(new FleetInSpace { Id = fleet, Owner = player.Id, Instance = player.Instance, System = armada.System, Position = new Spot(0, 300) }));
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace);
        _bench.Control("armada begin 1");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 0);
        Map.NavigationInteractionUIViewController!.SelectPOI(Giant()!);
        _bench.StepUntil(() => _bench.Texts.Contains("Another fleet is already fighting here."), 5);
        Assert.False(_bench.Find("orders/gather").GetComponent<SemaphoreButtonListener>()!.Interactable);
    }

    /// <summary>They read that others gather there: it was their own alliance.</summary>
    [Fact]
    public void WhoseAllianceGathersAlreadyReadsThatTheyCanJoin()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 23 1");
        _bench.Control("give level 30");
        var server = _bench.Server;
        var (store, player) = (server.Get<Database>(), server.Get<AccountBook>().People().Single());
        var star = server.Get<StarMap>().Systems.Where(static star => star.Bodies.Exists(static body => body.Kind == Body.DeadGate)).MinBy(static star => star.Level)!;
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("alliance join AMBER");
            store.InTransaction(() => server.Get<Orvex.LocalServer.Galaxy.VisitedSystems>().Visit(player, star.Id));
        });
        _bench.ArriveAtHome();
        _bench.OpenMap(new NodeAddress(star.Id));
        _bench.StepUntil(static () => Guard() != null);
        var alliance = server.Get<AllianceBook>().Of(player.Id)!;
        store.InTransaction(() =>
        {
            var (guard, now) = (server.Get<DeployedFleets>().Find(Guard()!.ID)!, server.Get<ServerClock>().Now);
            server.Get<ArmadaBook>().Add(new Armada(
                0, server.Get<AllianceBook>().Members(alliance.Id).First(member => member.Player != player.Id).Player, alliance.Id, player.Instance, star.Id, guard.Position + new Spot(130, 0),
                Orvex.LocalServer.Messages.GameServer.ArmadaTargetType.Fleet, $"{guard.Id}", guard.Owner, default, now, now.AddHours(1), 3, Giants.GateOf(guard)));
        });
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 1);
        Map.NavigationInteractionUIViewController!.SelectPOI(POI.GetOfType(Guard()!.ID, InteractableType.Fleet)!);
        _bench.StepUntil(() => _bench.Texts.Any(static words => words.StartsWith("Three hold this gate", StringComparison.Ordinal)));
        _bench.Pass(1);
        _bench.ClickText("CLOSE");
        _bench.StepUntil(() => _bench.Texts.Contains("Your alliance is already gathering against this target. Join it there."));

        static FleetDeployedData? Guard() => DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).FirstOrDefault(static fleet => fleet.IsMtaNode);
    }

    /// <summary>To those of others, and to one that is about to strike.</summary>
    [Fact]
    public void NobodyIsCalledToAnArmadaThatTheyCannotJoin()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        var armada = FollowTheCall();
        _bench.StepUntil(CanCall);
        var (server, book) = (_bench.Server, _bench.Server.Get<ArmadaBook>());
        var others = server.Get<Database>().InTransaction(() =>
        {
            var (own, stranger) = (book.Find(armada)!, server.Get<AllianceBook>().Members(13)[0]);
            return book.Add(own with { Owner = stranger.Player, Alliance = stranger.Alliance, Place = new Spot(320, -329) }).Id;
        });
        _bench.StepUntil(() => POI.GetOfType(others, InteractableType.Armada) is { SceneObject.ActiveInHierarchy: true });
        Choose(others);
        Assert.False(CanCall());
        Choose(armada);
        Assert.True(CanCall());
        _bench.Control($"clock {(int)ArmadaManager.Instance.GetAllianceAttackingArmadas()[0].TimerDataContext.RemainingTime.TotalSeconds - 9}");
        _bench.StepUntil(() => _bench.Texts.Contains("The attack is about to begin. Nobody can join now."));
        Assert.False(CanCall());

        bool CanCall() => _bench.Shows("orders/callAll") || _bench.Shows("orders/call");

        void Choose(long circle)
        {
            Map.NavigationInteractionUIViewController!.SelectPOI(POI.GetOfType(circle, InteractableType.Armada)!);
            _bench.StepUntil(() => Map.NavigationInteractionUIViewController!.CanvasContext?.Poi?.ID == circle);
            _bench.Pass(1);
            Assert.True(_bench.Shows("orders/about"));
        }
    }

    [Fact]
    public void WhoIsCalledFindsTheCircleThroughTheAlliancesList()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        var armada = FollowTheCall();

        // The player reads at once when it begins and how to join, without a tap on the circle.
        _bench.StepUntil(() => MapPlay.Map.NavigationInteractionUIViewController?.CanvasContext?.Poi?.ID == armada && _bench.Shows("ArmadaObjectViewerWidget"));

        // So does whoever taps anywhere into the circle.
        var map = MapPlay.Map.ViewData.Camera.MainCamera;
        var inside = map.WorldToScreen(POI.GetOfType(armada, InteractableType.Armada)!.Transform.Position + new Vector3(-80, 0, 0));
        Assert.Equal(armada, MapPlay.Map.PoiUnder(new Vector2(inside.X, inside.Y))?.ID);

        // The player's line is down when the armada is called off, which leaves nothing to look for at that star.
        _bench.Tolerate("WebSocket got error");
        _bench.Tolerate("You can't look into this system");
        _bench.Control("cut game");
        _bench.Control("armada off");
        _bench.StepUntil(() => POI.GetOfType(armada, InteractableType.Armada) == null && ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 0, 15);
    }

    /// <summary>Whoever had looked at something from near saw but a part of the circle, and from afar it was small.</summary>
    [Fact]
    public void WhoGoesToAnArmadaSeesItsCircleAndItsTargetFromNearHoweverFarHeWasBefore()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        ComeNear();
        FollowTheCall();
        SeesAll();

        ComeNear();
        ArmadaManager.Instance.GoToArmada(ArmadaManager.Instance.GetAllianceAttackingArmadas()[0]);
        SeesAll();

        _bench.Press(Key.Escape);
        _bench.Pass(2);
        MapPlay.Map.NavigationCamera.SnapToDistance(MapPlay.Map.NavigationCamera.NavZoomCamera.Maximum);
        ArmadaManager.Instance.GoToArmada(ArmadaManager.Instance.GetAllianceAttackingArmadas()[0]);
        SeesAll();

        void ComeNear()
        {
            var zoom = MapPlay.Map.NavigationCamera.NavZoomCamera;
            zoom.Glide(MathF.Log(zoom.Distance / zoom.Minimum), Screen.Size / 2);
            _bench.Pass(2);
            Assert.InRange(zoom.Distance, 0, zoom.Minimum * 1.5f);
        }

        void SeesAll()
        {
            _bench.Pass(2);
            var (camera, circle) = (MapPlay.Map.ViewData.Camera.MainCamera, Scenes.FindAll<NavigationArmadaEntity>().First(static circle => circle.Data != null));
            var seen = new[] { Giant()!.Middle, circle.EdgeAt(Vector2.UnitX), circle.EdgeAt(-Vector2.UnitX), circle.EdgeAt(Vector2.UnitY), circle.EdgeAt(-Vector2.UnitY) };
            Assert.All(seen, place => Assert.True(new Rect(Vector2.Zero, Screen.Size).Contains(camera.WorldToScreen(place) is var at ? new Vector2(at.X, at.Y) : default)));
            Assert.True(camera.WorldToScreen(seen[1]).X - camera.WorldToScreen(seen[2]).X > Screen.Height * 0.3f);
        }
    }

    /// <summary>It read "14K / 14K" in green, and the armada lost.</summary>
    [Fact]
    public void AnArmadaLooksStrongEnoughOnlyWhenItIs()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        FollowTheCall();
        _bench.StepUntil(() => _bench.Shows("ArmadaObjectViewerWidget/strength/number"));
        var giant = DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).First(static fleet => fleet.IsArmadaAttackable);
        _bench.StepUntil(() => Regex.IsMatch(_bench.TextOf("ArmadaObjectViewerWidget/strength/number"), "^[0-9,]+ / [0-9]+,[0-9]{3}$"), 10);
        Assert.False(IsGreen());

        // As strong a fleet comes along.
        var armada = ArmadaManager.Instance.GetAllianceAttackingArmadas()[0];
        armada.CurrentEligibleFleets.Add(giant);
        armada.RaiseEligibleFleetsDirtyFlag();
        _bench.StepUntil(IsGreen, 3);

        bool IsGreen() => _bench.Find("ArmadaObjectViewerWidget/strength/bar/track/fill").GetComponent<Box>()!.Color is var colour && colour.G > colour.R;
    }

    /// <summary>A press on it opened the planet behind it.</summary>
    [Fact]
    public void WhoPressesTheSignOfAnArmadaMeansTheArmadaWhateverLiesBehind()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        var armada = FollowTheCall();

        // Its panel says the same.
        _bench.StepUntil(() => _bench.Shows("ArmadaObjectViewerWidget"));
        _bench.Pass(1);
        Assert.False(HasSign());
        _bench.Press(Key.Escape);
        _bench.StepUntil(() => !_bench.Shows("ArmadaObjectViewerWidget") && HasSign());
        _bench.Pass(2);
        var sign = Sign().Center;
        var place = MathUtils.GetMouseWorldPos(MapPlay.Map.ViewData.Camera.MainCamera, new Vector3(sign, 0));
        foreach (var behind in new[] { Giant()!, Planets().First(static planet => MiningManager.Instance.GetCachedNodeData(planet.ID) != null) })
        {
            var before = behind.Transform.Position;
            behind.Transform.Position += place - behind.Middle;
            Assert.Equal(armada, MapPlay.Map.PoiUnder(sign)?.ID);
            behind.Transform.Position = before;
        }

        _bench.Click(Sign().Center);
        _bench.StepUntil(() => _bench.Shows("ArmadaObjectViewerWidget"));
    }

    /// <summary>It stood above the circle, whatever was there.</summary>
    [Fact]
    public void TheSignOfAnArmadaLeavesPlanetsAndTheTargetInSight()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => CallToARoomyStar());
        _bench.ArriveAtHome();
        GoToTheCircle();
        _bench.Press(Key.Escape);
        foreach (var distance in (float[])[1, 0.8f, 0.6f, 0.4f])
        {
            MapPlay.Map.NavigationCamera.SnapToDistance(MapPlay.Map.NavigationCamera.NavZoomCamera.Maximum * distance);
            _bench.Pass(2);
            Assert.True(HasSign());
            Assert.DoesNotContain(Planets().Append(Giant()!), thing => Picture(thing).Overlaps(Sign()));
            Assert.Contains(Scenes.FindAll<NavigationFleetWidget>(), static name => name.Context is { IsArmadaAttackable: true });
        }

        // The square that fits into it.
        static Rect Picture(POI thing)
        {
            var half = new Vector2(MapPlay.Map.ViewData.Camera.MainCamera.WorldToScreen(thing.Middle + new Vector3(thing.PictureRadius * 0.7f, 0, 0)).X - OnScreen(thing).X);
            return new Rect(OnScreen(thing) - half, half * 2);
        }
    }

    /// <summary>It hid the sun rather than the name of a hostile.</summary>
    [Fact]
    public void TheSignOfAnArmadaLeavesTheSunInSight()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => CallToARoomyStar());
        _bench.ArriveAtHome();
        GoToTheCircle();
        _bench.Press(Key.Escape);
        MapPlay.Map.NavigationCamera.SetFocusPosition(Vector3.Zero);
        MapPlay.Map.NavigationCamera.SnapToDistance(MapPlay.Map.NavigationCamera.NavZoomCamera.Maximum * 0.8f);
        _bench.Pass(2);
        var circle = Scenes.FindAll<NavigationArmadaEntity>().First(static circle => circle.Data != null);
        var sun = MapPlay.Map.ViewData.Camera.GameSpaceToWorldSpace(Vector3.Zero);
        var (seen, half) = (MapPlay.Map.ViewData.Camera.MainCamera.WorldToScreen(sun), new Vector2(20));
        var hidden = new List<string>();
        foreach (var distance in (float[])[150, 200, 250])
            for (var way = 0; way < 16; way++)
            {
                var (right, up) = MathF.SinCos(way * MathF.Tau / 16);
                for (var i = 0; i < 40; i++)
                {
                    circle.Transform.Position = sun + new Vector3(right, 0, up) * distance;
                    _bench.Step();
                }

                if (Sign().Overlaps(new Rect(new Vector2(seen.X, seen.Y) - half, half * 2)))
                    hidden.Add($"{distance} {way}");
            }

        Assert.Empty(hidden);
    }

    /// <summary>Each made way for the other, ten times a second.</summary>
    [Fact]
    public void TheSignsOfTwoArmadasSideBySideKeepStill()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        var armada = FollowTheCall();
        var (server, book) = (_bench.Server, _bench.Server.Get<ArmadaBook>());
        server.Get<Database>().InTransaction(() => book.Add(book.Find(armada)! with { Place = new Spot(320, -329) }));
        _bench.Press(Key.Escape);
        MapPlay.Map.NavigationCamera.SnapToDistance(MapPlay.Map.NavigationCamera.NavZoomCamera.Maximum * 0.8f);
        _bench.StepUntil(static () => Circles().Count == 2);
        _bench.Pass(2);
        var (one, other) = (Circles()[0], Circles()[1]);
        for (var way = 0; way < 16; way++)
        {
            var (right, up) = MathF.SinCos(way * MathF.Tau / 16);
            var beside = one.Transform.Position + new Vector3(right, 0, up) * (server.Get<ArmadaDesk>().Radius * 2 + 2);
            Watch(30);
            Assert.InRange(Watch(30), 0, 1);

            int Watch(int frames)
            {
                var (moves, sides) = (0, (one.SignSide, other.SignSide));
                for (var i = 0; i < frames; i++)
                {
                    other.Transform.Position = beside;
                    _bench.Step();
                    // With news of the armada the circle stands where it was called again, and the signs have to come to rest anew.
                    if (Vector3.Distance(other.Transform.Position, beside) > 1)
                    {
                        Watch(30);
                        return Watch(frames);
                    }

                    moves += sides == (one.SignSide, other.SignSide) ? 0 : 1;
                    sides = (one.SignSide, other.SignSide);
                }

                return moves;
            }
        }

        static List<NavigationArmadaEntity> Circles() => Scenes.FindAll<NavigationArmadaEntity>().FindAll(static circle => circle.Data != null);
    }

    /// <summary>The same button takes it away again.</summary>
    [Fact]
    public void ADoubleClickOfTheLeaderKeepsAPlaceForAFellow()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("alliance join AMBER");
            _bench.Control("armada call 1500");
            var (store, player) = (_bench.Server.Get<Database>(), _bench.Server.Get<AccountBook>().People().Single());
            store.InTransaction(() =>
            {
                store.Run($"update armada set owner = {player.Id}");
                _bench.Server.Get<Rallies>().Arrive(_bench.Server.Get<ArmadaBook>().All(player.Instance).Single());
            });
        });
        _bench.ArriveAtHome();
        var (server, book, id) = (_bench.Server, _bench.Server.Get<ArmadaBook>(), GoToTheCircle());
        _bench.StepUntil(() => _bench.Shows("place/certain"));
        _bench.Pass(1);
        _bench.ClickTwice("place/certain");
        _bench.Pass(1);
        Assert.Single(server.Get<Database>().InTransaction(() => book.Fleets(book.Find(id)!)), static fellow => fellow.IsCertain);
    }

    /// <summary>It mines at the same star, say.</summary>
    [Fact]
    public void NobodyWaitsForAFleetThatIsBusyBesideTheCircle()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        var (server, armada) = (_bench.Server, _bench.Server.Get<ArmadaBook>().Find(FollowTheCall())!);
        server.Get<Database>().InTransaction(() => server.Get<Rallies>().Arrive(armada));
        Place(Fleet, armada.Id, new Spot(2000, 0));
        _bench.StepUntil(() => _bench.Shows("place/aside"), 5);
        Assert.False(_bench.Shows("place/way"));
        _bench.Press(Key.Escape);
        _bench.StepUntil(HasSign);
        _bench.StepUntil(() => Coming() == (_bench.Shows("fleets/coming") ? int.Parse(_bench.TextOf("fleets/coming").Split(' ')[0], CultureInfo.InvariantCulture) : 0), 5);

        int Coming() => server.Get<Database>().InTransaction(() => server.Get<ArmadaBook>().Fleets(armada).Count(companion => server.Get<DeployedFleets>().Find(companion.Fleet) is { Course: not null }));
    }

    /// <summary>Its panel went on saying that it waits there, and an armada without its leader's fleet is called off.</summary>
    [Fact]
    public void AFleetThatWouldNotFightIsNotSaidToWaitInTheArmada()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        Place(Fleet, FollowTheCall(), default);
        _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet));
        _bench.StepUntil(() => _bench.Shows("who/doing") && _bench.TextOf("who/doing") == "Waiting in an armada", 5);

        // Others take all places.
        Fleet.ArmadaAttack!.CurrentEligibleFleets.Clear();
        Fleet.ArmadaAttack.RaiseEligibleFleetsDirtyFlag();
        _bench.StepUntil(() => _bench.TextOf("item/doing/state") == "Not in the armada", 5);
        Assert.Equal("In space", _bench.TextOf("who/doing"));
    }

    /// <summary>Its panel closed again for a talk that began when the player had just come.</summary>
    [Fact]
    public void WhoIsOnTheWayToAnArmadaReadsOfItBeforeAnybodyTalks()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Control("armada call 1500");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 1);
        _bench.LeaveFor(SectionID.Alliance_Armadas);
        _bench.StepUntil(() => _bench.Shows("armada/go"));
        _bench.Control($"give mission {Hunt}");
        _bench.Pass(3);
        _bench.Click("armada/go");
        _bench.StepUntil(() =>
        {
            Assert.False(MissionManager.Instance.MissionDialogueActive);
            return _bench.Shows("ArmadaObjectViewerWidget");
        });
        _bench.PassWithout(static () => MissionManager.Instance.MissionDialogueActive, 5);
        _bench.Press(Key.Escape);
        _bench.StepUntil(static () => MissionManager.Instance.MissionDialogueActive);
    }

    /// <summary>It is at another star until it arrives. The panel closed, and that was all.</summary>
    [Fact]
    public void WhoTapsTheirFleetThatIsStillOnItsWayToAnArmadaIsLedToIt()
    {
        SetOut();
        _bench.Tap(POI.GetOfType(Fleet.ArmadaAttack!.Id, InteractableType.Armada)!);
        _bench.StepUntil(() => _bench.Shows("place/way"));
        _bench.Pass(1);
        _bench.Click(((RectTransform)_bench.Find("place/way").Transform).ScreenRect.Center);
        _bench.StepUntil(static () => MapView.IsAt(NodeDepth.Galaxy));
        _bench.Pass(1);
        Assert.InRange(Vector3.Distance(MapView.Pan!.CurrentPosition, Fleet.GalaxyPosition), 0, MapView.Zoom!.Distance * 0.1f);
    }

    /// <summary>It lay over the edge of the other one, up to its buttons.</summary>
    [Fact]
    public void ThePanelOfAFleetMakesWayForThatOfItsArmada()
    {
        SetOut(FleetState.WarpCharging);
        _bench.Pass(1);
        if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
            _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet));
        Map.NavigationInteractionUIViewController!.SelectPOI(POI.GetOfType(Fleet.ArmadaAttack!.Id, InteractableType.Armada)!);
        _bench.Pass(2);
        Assert.True(_bench.Shows("orders/about") && _bench.Shows("orders/stop"));
        var fleet = ((RectTransform)_bench.Find("FleetBarViewController/panel").Transform).ScreenRect;
        Assert.False(fleet.Overlaps(((RectTransform)_bench.Find("ArmadaObjectViewerWidget").Transform).ScreenRect));
        Assert.False(fleet.Overlaps(Hub.HudManager.FindBody(HUDElements.Chat)!.ScreenRect));
    }

    /// <summary>Nobody looks at its star meanwhile.</summary>
    [Fact]
    public void WhoLeavesTheAllianceHasNoFleetInItsArmada()
    {
        Join();
        _bench.LeaveFor(SectionID.Alliance_Main);
        Assert.NotNull(Fleet.ArmadaAttack);
        AllianceManager.Instance.LeaveAlliance(null);
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile() == null);
        _bench.StepUntil(static () => Fleet.ArmadaAttack == null, 5);
    }

    /// <summary>Another fleet that can't come any more is no reason to tell that the player is too late.</summary>
    [Fact]
    public void WhoHasJoinedReadsSoWhicheverFleetIsChosen()
    {
        Join();
        _bench.Control("armada begin 25");

        var (gathered, other) = (Fleet, FleetsManager.Instance.GetAllPlayerFleets().First(static fleet => fleet.HasShip && fleet != Fleet));
        FleetsManager.Instance.SelectPlayerFleet(other);
        _bench.StepUntil(() => _bench.Texts.Contains("Your fleet is ready to attack."));

        // A hunt is for somebody else.
        _bench.Control($"give mission {Hunt}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Hunt));
        FleetsManager.Instance.SelectPlayerFleet(gathered);
        MissionManager.Instance.GotoTargetInSystemOrGalaxy(MissionManager.Instance.GetActiveMissions().First(static mission => mission.Id == Hunt).ActiveObjective!, isGotoSystemAllowed: false);
        Assert.NotSame(gathered, Fleet);
    }

    /// <summary>They read how many more could join, over the button that begins without those on their way.</summary>
    [Fact]
    public void WhoGathersSeveralFleetsReadsWhyAnotherCannotCome()
    {
        var armada = GatherOwnFleets();
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        var others = FleetsManager.Instance.GetAllPlayerFleets().FindAll(static fleet => fleet.HasShip && fleet != Fleet && !DeploymentManager.Instance.HasInstantWarpAbility(fleet));
        Place(Fleet, armada.Id, default);
        var there = Place(others[0], armada.Id, new Spot(2000, 0));
        server.Get<Database>().InTransaction(() => server.Get<FleetOrders>()
            .Send(player, others[0].ID, [there.System], there.System, there.Place, Orvex.LocalServer.Messages.GameServer.TargetAction.ArmadaAttackJoin, $"{armada.Id}"));
        _bench.StepUntil(() => _bench.Texts.Contains("One more of your fleets can join."), 5);

        _bench.Control("armada begin 45");
        FleetsManager.Instance.SelectPlayerFleet(others[1]);
        _bench.StepUntil(() => _bench.Texts.Contains("Too late to get there"), 5);
        Assert.False(_bench.Shows("ArmadaObjectViewerWidget/begin"));
    }

    /// <summary>"Your ship is home again."</summary>
    [Fact]
    public void WhoHasLostSeveralShipsAtOnceReadsOfAllOfThem()
    {
        var armada = GatherOwnFleets();
        var (ships, lost) = (_bench.Server.Get<Ships>(), FleetsManager.Instance.GetAllPlayerFleets().FindAll(static fleet => fleet.HasShip).Take(2).ToList());
        _bench.Server.Get<Database>().InTransaction(() => ships.In(_bench.Server.Get<ArmadaBook>().Find(armada.Id)!.TargetFleet).ForEach(giant => ships.Store(giant with { Tier = 5, Level = 40 })));
        lost.ForEach(ship => Place(ship, armada.Id, default));
        var fleets = _bench.Server.Get<DeployedFleets>();
        var freight = _bench.Server.Get<Database>().InTransaction(() => lost.Sum(ship =>
        {
            var fleet = fleets.Find(ship.ID)!;
            fleet.Cargo[2] = 500;
            fleets.Save(fleet);
            return _bench.Server.Get<Aftermath>().LootOf(fleet).Values.Sum();
        }));
        _bench.Control("armada begin 1");
        _bench.StepUntil(() => _bench.Texts.Any(static news => news.EndsWith("Your ships are home again. Repair them there.", StringComparison.Ordinal)), 90);
        Assert.Contains($"Defeat. Cargo lost: {freight}", _bench.Texts);
        BattleResultsManager.Instance.ShowBattleReport(OrvexApp.Service<BattleResultService>().GetBattleReportHeaders()[0]);
        _bench.Await(SectionID.Combat_Report);
        _bench.StepUntil(() => _bench.Shows("notes/wayOut"));
        Assert.StartsWith("Your ships are home again.", _bench.TextOf("notes/wayOut"), StringComparison.Ordinal);
        Assert.Contains("LOST", _bench.Texts);
        Assert.Equal($"{freight}", _bench.TextOf("loot/list/price/amount"));

        // One of them is mended, and the report leads to the other.
        for (var mended = 0; mended < 2; mended++)
        {
            var (whole, wreck) = (lost[mended], lost[1 - mended]);
            _bench.ActElsewhere(_ => lost.ForEach(fleet => ships.In(fleet.ID).ForEach(ship => ships.Store(ship with { Damage = fleet == whole ? 0 : ships.HullOf(ship) }))));
            _bench.StepUntil(() => !whole.IsDestroyed && wreck.IsDestroyed);
            _bench.Press(Key.Escape);
            _bench.StepUntil(static () => !SectionID.Combat_Report.IsCurrent);
            BattleResultsManager.Instance.ShowBattleReport(OrvexApp.Service<BattleResultService>().GetBattleReportHeaders()[0]);
            _bench.Await(SectionID.Combat_Report);
            _bench.StepUntil(() => _bench.Shows("notes/wayOut") && _bench.Shows("orders/repair"), 5);
            Assert.StartsWith("Your ship is home again.", _bench.TextOf("notes/wayOut"), StringComparison.Ordinal);
            _bench.Click("orders/repair");
            _bench.Await(SectionID.ShipManagement_Details);
            Assert.Same(wreck, Scenes.FindAny<ShipManagementScreenStateViewController>()!.CanvasContext.CurrentFleet);
            _bench.Press(Key.Escape);
            _bench.Await(SectionID.Combat_Report);
        }
    }

    /// <summary>Only those of the player may come to this armada. None is there yet, and the player looks at it.</summary>
    private ArmadaAttack GatherOwnFleets()
    {
        _bench.ArriveAtHome();
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("give all");
            CallToARoomyStar();
            server.Get<Database>().InTransaction(() =>
            {
                server.Get<Database>().Run($"update armada set owner = {player.Id}, category = {(int)FleetArmadaCategory.Solo}");
                server.Get<Orvex.LocalServer.Galaxy.VisitedSystems>().Visit(player, server.Get<ArmadaBook>().All(player.Instance).Single().System);
            });
        });
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => ArmadaManager.Instance.GetPlayerArmada() != null);
        var armada = ArmadaManager.Instance.GetPlayerArmada()!;
        ArmadaManager.Instance.GoToArmada(armada);
        _bench.StepUntil(() => POI.GetOfType(armada.Id, InteractableType.Armada) is { SceneObject.ActiveInHierarchy: true });
        return armada;
    }

    /// <summary>It flew there for minutes, and then wasn't in the armada. A stronger one takes the place of the first.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(40, true)]
    public void AnotherFleetIsOfferedAPlaceOnlyIfItWillFight(int level, bool isOffered)
    {
        const string OnlyOne = "One fleet per commander fights: the reserved one, or the strongest.";
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("give all");
            _bench.Control("alliance join AMBER");
        });
        _bench.ArriveAtHome();
        var fleets = FleetsManager.Instance.GetAllPlayerFleets();
        var (first, second) = (fleets[0], fleets.First(fleet => fleet.HasShip && fleet != fleets[0]));
        var (server, ships) = (_bench.Server, _bench.Server.Get<Ships>());
        server.Get<Database>().InTransaction(() =>
        {
            foreach (var (fleet, reached) in new[] { (first, 10), (second, level) })
                ships.Store(ships.In(fleet.ID).Single() with { Tier = 3, Level = reached });
        });
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        FollowTheCall();
        _bench.StepUntil(() => _bench.Shows("orders/join") && _bench.Find("orders/join").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Click("orders/join");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Warping);

        var armada = ArmadaManager.Instance.GetAllianceAttackingArmadas()[0].Id;
        FleetsManager.Instance.SelectPlayerFleet(FleetsManager.Instance.GetFleetPlayerData(second.ID)!);
        _bench.Pass(2);
        Map.NavigationInteractionUIViewController!.SelectPOI(POI.GetOfType(armada, InteractableType.Armada)!);
        _bench.StepUntil(() => isOffered ? _bench.Shows("orders/join") : _bench.Texts.Contains(OnlyOne));
        _bench.Pass(2);
        Assert.Equal((isOffered, !isOffered), (_bench.Shows("orders/join"), _bench.Texts.Contains(OnlyOne)));
    }

    /// <summary>One of them fights, whichever is the stronger.</summary>
    [Fact]
    public void TheListCountsTwoFleetsOfOneCommanderOnce()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("give module 18 1");
            _bench.Control("give ship 5");
            _bench.Control("alliance join AMBER");
        });
        _bench.ArriveAtHome();
        var called = FollowTheCall();
        foreach (var ship in FleetsManager.Instance.GetAllPlayerFleets().Where(static fleet => fleet.HasShip).ToList())
            Place(ship, called, default);
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas() is [{ MemberFleets.Count: >= 2, CurrentEligibleFleets.Count: > 0 }]);
        var armada = ArmadaManager.Instance.GetAllianceAttackingArmadas()[0];
        var size = $"Fleets: {armada.MemberFleetIds.Count - 1} of {armada.FleetCapacity}";
        _bench.Go(SectionID.Alliance_Armadas);
        Assert.Equal(size, _bench.TextOf("size/number"));

        // From afar, too.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Go(SectionID.Alliance_Armadas);
        _bench.StepUntil(() => _bench.TextOf("size/number") == size);
    }

    [Fact]
    public void WhoThinksBetterOfLeavingAnArmadaStaysOnTheWayToIt()
    {
        SetOut(FleetState.WarpCharging);
        _bench.Press(Key.Escape);
        _bench.Pass(1);
        if (Hub.HudManager.GetPanelState(HUDElements.FleetBar) != PanelState.Expanded)
            _bench.Click(Scenes.FindAll<FleetBarItem>().Single(static item => item.Context == Fleet));
        _bench.StepUntil(() => _bench.Shows("orders/stop") && PlayBench.TakesClicks(_bench.Find("orders/stop")), 5);
        var asked = _bench.Asked("warp_course");
        _bench.Click("orders/stop");
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the armada?"), 5);
        _bench.Pass(1);
        _bench.ClickText("CANCEL");
        _bench.Pass(3);
        Assert.Equal((asked, true), (_bench.Asked("warp_course"), Fleet.ArmadaAttack != null));
    }

    /// <summary>The price of a leap comes after the question whether to leave at all.</summary>
    [Fact]
    public void WhoCanLeapHomeIsAskedFirstWhetherToLeaveTheArmada()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("give module 18 1");
            _bench.Control("give ship 5");
            _bench.Control("alliance join AMBER");
        });
        _bench.ArriveAtHome();
        var ship = FleetsManager.Instance.GetAllPlayerFleets().First(DeploymentManager.Instance.HasInstantWarpAbility);
        Place(ship, FollowTheCall(), default);
        _bench.Go(SectionID.ShipManagement_Details, ship);
        Recall();
        _bench.ClickText("CANCEL");
        _bench.PassWithout(() => _bench.Shows("answers/right"), 2);
        Assert.NotNull(ship.ArmadaAttack);

        Recall();
        _bench.ClickText("CONFIRM");
        _bench.StepUntil(() => _bench.Shows("answers/right"));

        void Recall()
        {
            _bench.StepUntil(() => _bench.Shows("away/recall") && _bench.Find("away/recall").GetComponent<SemaphoreButtonListener>()!.Interactable);
            _bench.Click("away/recall");
            _bench.StepUntil(() => _bench.Texts.Contains("Leave the armada?"), 5);
            _bench.Pass(1);
        }
    }

    [Fact]
    public void WhoHasOtherWorkForAShipOfAnArmadaIsAskedFirst()
    {
        const string question = "Leave the armada?";
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        var (armada, ship) = (FollowTheCall(), Fleet);
        Place(ship, armada, default);

        // At a mine of another star, to which the player looks now.
        _bench.OpenMapAtHome();
        Assert.NotNull(ship.ArmadaAttack);
        var mine = POI.Get(OrvexApp.Service<MiningService>().CachedNodes.First(static mine => mine.IsFree && mine.Address.System == Home).Address.NodeID)!;
        _bench.BringIntoView(mine);
        _bench.Tap(mine);
        _bench.StepUntil(() => _bench.Shows("MiningObjectViewerWidget/mine") && _bench.Find("MiningObjectViewerWidget/mine").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Click("MiningObjectViewerWidget/mine");
        _bench.StepUntil(() => _bench.Texts.Contains(question), 5);
        _bench.Pass(1);
        _bench.ClickText("CANCEL");
        _bench.StepUntil(() => !_bench.Texts.Contains(question));

        // Or in a fight, on the way into the circle.
        var (server, place) = (_bench.Server, Place(ship, armada, new Spot(2000, 0)));
        server.Get<Database>().InTransaction(() => server.Get<FleetOrders>()
            .Send(server.Get<AccountBook>().People().Single(), ship.ID, [place.System], place.System, place.Place, Orvex.LocalServer.Messages.GameServer.TargetAction.ArmadaAttackJoin, $"{armada}"));
        _bench.StepUntil(() => ship.ActiveCourse?.TargetAction == TargetAction.ArmadaAttackJoin);
        FleetsManager.Instance.SetSystemCourseToTarget(ship.ID, place.System, null, 1, null, TargetAction.Attack);
        _bench.StepUntil(() => _bench.Texts.Contains(question), 5);
        Assert.Equal(0, _bench.Asked("set_fleet_warp_course"));
    }

    /// <summary>Somebody else may attack it there while the player looks at another star.</summary>
    [Fact]
    public void AShipThatWasLostInAnArmadaIsAtHomeWhateverBecomesOfThat()
    {
        Join();
        _bench.OpenMapAtHome();
        var (fleets, ship) = (_bench.Server.Get<DeployedFleets>(), Fleet);
        _bench.Server.Get<Database>().InTransaction(() => fleets.Remove(fleets.Find(ship.ID)!, Orvex.LocalServer.Messages.GameServer.DamageSources.EnemyFleet));
        _bench.StepUntil(() => ship.CurrentState == FleetState.Docked);
        _bench.Control("armada off");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 0);
        _bench.Pass(1);
        Assert.Equal((FleetState.Docked, true, null), (ship.CurrentState, ship.IsHome, ship.ArmadaAttack));
    }

    [Fact]
    public void WhoLeavesTheAllianceIsToldThatItsArmadaExpectsHim()
    {
        Join();
        _bench.LeaveFor(SectionID.Alliance_Management);
        _bench.StepUntil(() => _bench.Texts.Contains("Leave the alliance"));
        _bench.ClickText("Leave the alliance");
        _bench.StepUntil(() => _bench.Texts.Contains("Your fleet is expected"));
        _bench.Pass(1);
        _bench.ClickText("CANCEL");
        _bench.Pass(1);

        // Whoever can't leave isn't asked first.
        _bench.Control("alliance lead");
        _bench.StepUntil(static () => AllianceManager.Instance.GetLocalAllianceProfile()!.IsLeader);
        _bench.ClickText("Leave the alliance");
        _bench.StepUntil(() => _bench.Texts.Contains("Somebody has to lead it"));
        Assert.DoesNotContain("Your fleet is expected", _bench.Texts);
    }

    /// <summary>The player has waited for it, perhaps for ten minutes.</summary>
    [Fact]
    public void NobodyTalksBeforeThePlayerHasSeenHowHisArmadaEnds()
    {
        Join();
        _bench.StepUntil(static () => !ParentObjectViewerLoadAndShow.IsOpen);
        _bench.Control("armada begin 10");
        _bench.Control($"give mission {Hunt}");
        var nearest = MapView.Zoom!.Distance;
        _bench.StepUntil(() =>
        {
            nearest = MathF.Min(nearest, MapView.Zoom.Distance);
            Assert.False(MissionManager.Instance.MissionDialogueActive);
            return _bench.Shows("outcome/all/report");
        }, 90);
        Assert.InRange(nearest, 0, 120);
        _bench.Pass(3);
        Assert.False(MissionManager.Instance.MissionDialogueActive);
        _bench.StepUntil(static () => MissionManager.Instance.MissionDialogueActive);
    }

    /// <summary>Whoever has followed the news to the report isn't led there once more.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void HowAnArmadaEndedIsNeverToldInTwoPlacesAtOnce(bool isFollowed)
    {
        const string Report = "outcome/all/report";
        Join();
        _bench.Control("armada begin 1");
        _bench.StepUntil(IsNews, 60);
        Assert.False(_bench.Shows(Report));
        if (!isFollowed)
        {
            _bench.StepUntil(() => _bench.Shows(Report));
            Assert.False(IsNews());
            return;
        }

        _bench.Pass(1);
        _bench.Click("banner/body");
        _bench.Await(SectionID.Combat_Report);
        _bench.Pass(1);
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Navigation_System);
        _bench.PassWithout(() => _bench.Shows(Report), 8);

        static bool IsNews() => ToastManager.Instance.Context.Shown is { State: ToastState.Victory or ToastState.Defeat };
    }

    /// <summary>It has the name of its leader, whom the game has to ask for first.</summary>
    [Fact]
    public void WhoComesBackAfterTheFightOfHisArmadaReadsWhoseItWas()
    {
        Join();
        _bench.Control("armada begin 1");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 60);
        _bench.RestartAll("MasterScene", away: 120);
        _bench.ArriveAtHome();
        _bench.StepUntil(() => _bench.Shows("banner/body/words/news/title") && _bench.TextOf("banner/body/words/news/title").Split('.')[0] is "Victory" or "Defeat", 90);
        Assert.DoesNotContain(_bench.Texts, static text => text.StartsWith("Unknown", StringComparison.Ordinal));

        // Nor are they told once more on the map, when they have read it.
        _bench.Pass(8);
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => ToastManager.Instance.Context.Shown == null, 60);
        _bench.PassWithout(() => _bench.Shows("outcome/all/report"), 8);
    }

    /// <summary>The alliance fights at a star where the player has never been.</summary>
    [Fact]
    public void WhoOnlyWatchesSeesTheArmadaStrike()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        FollowTheCall();

        _bench.Control("clock 1480");
        _bench.Pass(1);
        _bench.Control("armada begin 1");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 0);
        _bench.Pass(3);
        Assert.Equal(NodeDepth.SolarSystem, MapPlay.Map.ViewData.ViewingAddress.NodeDepth);
    }

    /// <summary>The view comes closer, as it does for the player's own fights, and the wreck burns longer than that of any other ship.</summary>
    [Fact]
    public void WhoOnlyWatchesSeesAGiantFallFromCloseBy()
    {
        Gather(isStronger: true);
        var away = MapView.Zoom!.Distance;
        _bench.Control("armada begin 1");
        _bench.StepUntil(() => MapView.Zoom.Distance < away / 2, 20);

        // Its attackers, which are small beside it, don't stay in their circle, from which they couldn't be seen together with it.
        var fleets = Scenes.FindAll<NavigationFleetEntity>();
        var giant = fleets.Find(static fleet => fleet.IsArmadaAttackable)!;
        var attackers = fleets.FindAll(fleet => fleet.Data?.DeployedFleet?.ClientBattleOpponentFleetId == giant.ID);
        Assert.True(attackers.Count > 1);
        _bench.Pass(1);
        Assert.All(attackers, ship => Assert.True(ship.Transform.WorldScale.X * 2 < giant.Transform.WorldScale.X));
        _bench.StepUntil(() => attackers.TrueForAll(ship => Vector3.Distance(ship.Position, giant.Position) < 60), 6);

        var look = giant.EntityCombatConfig!.SpawnableConfig;

        // It burns, then it loses a part, which drifts beside its wreck in the end.
        _bench.StepUntil(() => IsShown("fire/burst"));
        Assert.False(IsShown("stump"));
        Assert.Empty(Scenes.FindAll<TornPart>(includeInactive: false));
        _bench.StepUntil(() => IsShown("stump/burst"));
        var part = Assert.Single(Scenes.FindAll<TornPart>(includeInactive: false));

        // It doesn't vanish before it breaks up, also if it no longer takes part in the fight.
        giant.DisableSteering();
        _bench.StepUntil(IsBurning);
        Assert.True(giant.SceneObject.ActiveInHierarchy);
        _bench.StepUntil(() => !giant.SceneObject.ActiveInHierarchy, 1.5f);
        _bench.Pass(5);
        Assert.True(IsBurning());
        Assert.False(part.IsDestroyed);
        _bench.StepUntil(() => MapView.Zoom.Distance > away * 0.9f);
        _bench.StepUntil(() => part.IsDestroyed, 5);

        // The next giant gets an explosion that was seen before.
        _bench.StepUntil(static () => !IsBurning(), 10);
        var spawner = new SceneObject("next").AddComponent<CombatSpawner>();
        spawner.Initialize(1);
        spawner.SetupDefaultShipPoolConfigs(1, look, 0);
        Assert.True(spawner.ExplodeShip(1, Vector3.Zero, Quaternion.Identity));
        _bench.StepUntil(IsBurning, 2);

        bool IsShown(string wound) => giant.Wounds!.SceneObject.Find(wound)!.ActiveInHierarchy;
    }

    [Fact]
    public void TheNameAndHealthOfAGiantThatWaitsStandBesideIt()
    {
        Gather(isStronger: true);
        var giant = Scenes.FindAll<NavigationFleetEntity>().Find(static fleet => fleet.IsArmadaAttackable)!;
        _bench.StepUntil(() => Label() != null);
        _bench.Pass(1);
        var place = MapView.Zoom!.SceneCamera.WorldToScreen(giant.Position);
        foreach (var part in new[] { "all/name", "all/health" })
        {
            var area = ((RectTransform)Label()!.SceneObject.Find(part)!.Transform).ScreenRect;
            Assert.True(MathF.Abs(area.Center.Y - place.Y) > area.Height / 2 + giant.Poi!.PictureRadius * (Screen.Height / MapView.Zoom.Distance), part);
        }

        NavigationFleetWidget? Label() => Scenes.FindAll<NavigationFleetWidget>().Find(label => label.Context?.ID == giant.ID);
    }

    [Fact]
    public void WhoLeavesTheWreckOfAGiantComesBackToAViewOfItsStar()
    {
        Gather(isStronger: true);
        LookAround();
        var away = MapView.Zoom!.Distance;
        _bench.Control("armada begin 1");
        _bench.StepUntil(IsBurning, 40);
        Assert.True(MapView.Zoom.Distance < away / 2);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Pass(6);
        _bench.OpenMapAtHome();
        _bench.Pass(3);
        Assert.Equal(away, MapView.Zoom!.Distance, 1f);
    }

    /// <summary>Whoever looked at the gathering from close by would be left with the place where the giant was.</summary>
    /// <param name="leaves">For another page, while the wreck burns.</param>
    /// <param name="presses">Something, just as the camera would go back.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void WhoSawAGiantFallFromNearSeesTheStarOnceNothingIsLeft(bool leaves, bool presses)
    {
        Gather(isStronger: true);
        LookAround();
        var away = MapView.Zoom!.Distance;
        MapView.Zoom.Glide(MathF.Log(away / 250), new Vector2(Screen.Width, Screen.Height) / 2);
        _bench.Pass(1);
        _bench.Control("armada begin 1");
        _bench.StepUntil(IsBurning, 40);
        if (leaves)
        {
            _bench.Pass(1);
            _bench.Go(SectionID.Alliance_Armadas);
            _bench.Pass(3);
            _bench.Press(Key.Escape);
            _bench.StepUntil(static () => MapView.IsInSection && !Hub.SectionManager.IsSectionChangeInProgress);
        }

        if (presses)
        {
            InputQueue.Push(InputEvent.MouseMove(new Vector2(Screen.Width / 2, Screen.Height - 2)));
            InputQueue.Push(InputEvent.MouseDown());
            _bench.Pass(10);
            InputQueue.Push(InputEvent.MouseUp());
        }

        _bench.Pass(10);
        var star = MapView.Zoom!.SceneCamera.WorldToViewport(MapPlay.Map.ViewData.Camera.GameSpaceToWorldSpace(Vector3.Zero));
        Assert.InRange(star.X, 0.3f, 0.7f);
        Assert.InRange(star.Y, 0.3f, 0.7f);
        Assert.InRange(MapView.Zoom.Distance, away * 0.9f, away * 1.1f);
    }

    private void GoToTheGiant()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 23 1");
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Control($"send {Star}");
        _bench.Control("clock 400");
        _bench.StepUntil(static () => Fleet is { CurrentState: FleetState.IdleInSpace, Address.System: Star } && GalaxyNode.Galaxy.GetGalaxyNodeWithId(Star).IsViewable);
        _bench.OpenMap(new NodeAddress(Star));
        _bench.StepUntil(static () => Giant() != null);
    }

    /// <summary>A member of the alliance calls others against the giant.</summary>
    /// <param name="armadas">How many gather there then.</param>
    private void Gather(long alliance, int armadas = 1)
    {
        var server = _bench.Server;
        server.Get<Database>().InTransaction(() =>
        {
            var (giant, leader, now) = (server.Get<DeployedFleets>().Find(Giant()!.ID)!, server.Get<AllianceBook>().Members(alliance)[0], server.Get<ServerClock>().Now);
            server.Get<ArmadaBook>().Add(new Armada(
                0, leader.Player, leader.Alliance, giant.Instance, Star, giant.Position + new Spot(130, 0), Orvex.LocalServer.Messages.GameServer.ArmadaTargetType.Fleet,
                $"{giant.Id}", giant.Owner, default, now, now.AddHours(1), 3, 0));
        });
        _bench.StepUntil(() => ArmadaManager.Instance.GetSystemArmadas().Count == armadas);
    }

    /// <summary>Taps the giant, and opens what calls an armada against it.</summary>
    private void OpenCall()
    {
        _bench.BringIntoView(Giant()!);
        _bench.Tap(Giant()!);
        _bench.StepUntil(() => _bench.Shows("orders/gather") && !_bench.Shows("PreScanTargetWidget/scanning"));
        _bench.Click("orders/gather");
        _bench.StepUntil(() => _bench.Shows("armada/call"));
        _bench.Pass(1);
    }

    /// <summary>Without the armada's panel, beside which the camera is closer.</summary>
    private void LookAround()
    {
        _bench.Press(Key.Escape);
        _bench.Pass(2);
    }

    private static bool IsBurning() =>
        Scenes.FindAll<DebrisCloud>().Any(static cloud => Elements.PathOf(cloud.SceneObject).Contains("GiantExplosion/whole", StringComparison.Ordinal));

    /// <summary>The player comes from another star, say, or has begun the game anew.</summary>
    [Theory]
    [InlineData(0.9f, false, false)]
    [InlineData(0.79f, true, false, "fire")]
    [InlineData(0.6f, true, false)]
    [InlineData(0.44f, true, true, "stump")]
    [InlineData(0.1f, true, true)]
    public void WhoComesLateFindsAGiantAsItIsByNow(float left, bool burns, bool isTorn, string? burst = null)
    {
        _bench.ArriveAtHome();
        _bench.Control($"send {Star}");
        _bench.Control("clock 400");
        _bench.StepUntil(static () => Fleet is { CurrentState: FleetState.IdleInSpace, Address.System: Star } && GalaxyNode.Galaxy.GetGalaxyNodeWithId(Star).IsViewable);
        _bench.OpenMap(new NodeAddress(Star));
        _bench.StepUntil(static () => Wounds() != null);
        var wounds = Wounds()!;
        wounds.Show(left, 10);
        Assert.Equal((burns, isTorn), (IsShown("fire"), IsShown("stump")));
        Assert.Equal((burst == "fire", burst == "stump"), (IsShown("fire/burst"), IsShown("stump/burst")));
        Assert.Equal(isTorn, Scenes.FindAll<TornPart>(includeInactive: false).Count == 1);

        // What came off stays at its star.
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(static () => Scenes.FindAll<TornPart>(includeInactive: false).Count == 0, 1);

        bool IsShown(string wound) => wounds.SceneObject.Find(wound)!.ActiveInHierarchy;

        static GiantWounds? Wounds() => Scenes.FindAll<NavigationFleetEntity>().Find(static fleet => fleet.IsArmadaAttackable)?.Wounds;
    }

    /// <summary>Those who only watch see who wins long before the end, also when the same ships try again.</summary>
    [Fact]
    public void AGiantThatWinsFellsOneAttackerAfterAnother()
    {
        var (armada, ships) = Gather(isStronger: false);
        var (server, book) = (_bench.Server, _bench.Server.Get<ArmadaBook>());
        var companions = book.Fleets(armada);
        WatchThemFall();

        // Nobody calls against a giant that is too strong.
        server.Get<Database>().InTransaction(() => ships.ForEach(server.Get<Ships>().Store));
        _bench.Control("clock 1800");
        _bench.StepUntil(static () => MapView.Zoom!.Distance > 300, 20);
        (armada, _) = Meet(isStronger: false);
        server.Get<Database>().InTransaction(() =>
        {
            foreach (var (fleet, player, _) in companions.ExceptBy(book.Fleets(armada).Select(static companion => companion.Fleet), static companion => companion.Fleet))
            {
                book.Join(armada, fleet, player);
                server.Get<DeployedFleets>().Save(new FleetInSpace { Id = fleet, Owner = player, Instance = armada.Instance, System = armada.System, Position = armada.Place });
            }
        });
        WatchThemFall();
    }

    /// <summary>Another commander's ship comes first in that report. The armada may win without one of its ships, or others beside it at a gate.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void WhoHasLostAShipInTheArmadaOfAnotherIsLedFromTheReportToItsRepair(bool isWon, bool haveOthersWon)
    {
        var (armada, _) = Gather(isWon);
        Place(Fleet, armada.Id, default);
        _bench.Control("give damage 0.98");
        var (server, fleets) = (_bench.Server, _bench.Server.Get<DeployedFleets>());
        var freight = server.Get<Database>().InTransaction(() =>
        {
            var fleet = fleets.Find(Fleet.ID)!;
            fleet.Cargo[2] = 500;
            fleets.Save(fleet);
            return server.Get<Aftermath>().LootOf(fleet).Values.Sum();
        });
        _bench.Control("armada begin 1");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.Battling, 20);
        if (haveOthersWon)
        {
            server.Get<Database>().InTransaction(() =>
            {
                var (book, battle) = (server.Get<BattleBook>(), server.Get<Database>().One($"select id from battle", row => row.GetInt64(0)));
                book.Store(book.Find(battle)! with { Armada = new Orvex.LocalServer.Battles.ArmadaFight(armada.Owner, [server.Get<AccountBook>().All()[0].Id], [armada.Owner], 3) });
            });
        }

        _bench.StepUntil(static () => Fleet.IsDestroyed, 60);
        _bench.StepUntil(() => _bench.Texts.Any(static news => news.EndsWith("Your ship is home again. Repair it there.", StringComparison.Ordinal)), 20);
        _bench.Go(SectionID.ShipManagement_Details, Fleet);
        _bench.StepUntil(() => _bench.Texts.Any(static text => text.StartsWith("Destroyed by ", StringComparison.Ordinal)), 5);
        BattleResultsManager.Instance.ShowBattleReport(OrvexApp.Service<BattleResultService>().GetBattleReportHeaders()[0]);
        _bench.Await(SectionID.Combat_Report);
        _bench.StepUntil(() => _bench.Shows("orders/repair"), 10);
        Assert.True(_bench.Shows("notes/wayOut"));
        Assert.Equal(!isWon, _bench.Texts.Contains("LOST") && _bench.TextOf("loot/list/price/amount") == $"{freight}");
        Assert.Equal(haveOthersWon, _bench.Texts.Contains("Partial victory"));
        Assert.Contains(Scenes.FindAny<BattleReportViewController>()!.CanvasContext.PlayerFleets, static ship => ship.GoodAgainstHullType != HullType.Any);
        // Somebody may have mended it meanwhile, on another device.
        _bench.Control("give damage 0");
        _bench.StepUntil(static () => !Fleet.IsDestroyed);
        _bench.Click("orders/repair");
        _bench.Await(SectionID.ShipManagement_Details);

        // The report no longer says to do it.
        _bench.Press(Key.Escape);
        _bench.Await(SectionID.Combat_Report);
        _bench.StepUntil(() => _bench.Shows("top/outcome"));
        Assert.Equal((false, false), (_bench.Shows("notes/wayOut"), _bench.Shows("orders/repair")));
    }

    private void WatchThemFall()
    {
        _bench.Control("armada begin 1");
        var (attackers, fallen, burning) = (new HashSet<NavigationFleetEntity>(), new HashSet<NavigationFleetEntity>(), new HashSet<DebrisCloud>());
        var (bursts, atOnce) = (0, 0);
        _bench.StepUntil(() => Giant() is { Data.CurrentlyBattling: true });
        var giant = Giant()!;
        _bench.StepUntil(() =>
        {
            Look();
            return !giant.Data.CurrentlyBattling;
        }, 40);
        for (var frames = 60; frames > 0; frames--)
        {
            _bench.Step();
            Look();
        }

        Assert.True(attackers.Count > 1);
        Assert.Equal((attackers.Count, 1, attackers.Count), (fallen.Count, atOnce, bursts));
        Assert.False(giant.Wounds!.SceneObject.ActiveSelf);

        void Look()
        {
            attackers.UnionWith(Scenes.FindAll<NavigationFleetEntity>().Where(fleet => fleet.Data?.DeployedFleet?.ClientBattleOpponentFleetId == giant.ID));
            var before = fallen.Count;
            fallen.UnionWith(attackers.Where(static ship => ship.HasFallen));
            atOnce = Math.Max(atOnce, fallen.Count - before);
            Assert.DoesNotContain(fallen, static ship => ship.MeshSelector.FleetRotationTransform.SceneObject.ActiveInHierarchy);
            var shown = Scenes.FindAll<DebrisCloud>(includeInactive: false);
            bursts += shown.Count(cloud => !burning.Contains(cloud));
            burning = [.. shown];
        }

        static NavigationFleetEntity? Giant() => Scenes.FindAll<NavigationFleetEntity>().Find(static fleet => fleet.IsArmadaAttackable);
    }

    /// <summary>The armada may be forgotten before its fight is shown, and whoever starts the game only then never hears of it. The ships circled where they had gathered.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoLeadsAnArmadaAgainstAStationFightsThere(bool startsAnew)
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Scenes.FindAll<NavigationStarbaseEntity>().Count > 1);
        var server = _bench.Server;
        var player = server.Get<AccountBook>().People().Single();
        var (called, target) = ((Armada?)null, (NavigationStarbaseEntity?)null);
        server.Get<Database>().InTransaction(() =>
        {
            var stations = Scenes.FindAll<NavigationStarbaseEntity>().FindAll(static station => station.Data is { UserData.IsLocalPlayer: false });
            stations.ForEach(station => server.Get<PeaceShields>().Drop(server.Get<AccountBook>().Find(station.Data.PlayerId)!));
            target = stations.Find(station => server.Get<ArmadaTargets>().WhatStops(Against(station)) == default);
            called = server.Get<ArmadaBook>().Add(Against(target!));
        });
        Place(Fleet, called!.Id, new Spot(0, 0));
        _bench.Control("armada begin 3");
        _bench.StepUntil(static () => Fleet.ArmadaAttack is { IsAttacking: true });
        var owner = target!.PlayerId;
        _bench.Frame = 1;
        _bench.Step();
        _bench.Frame = 1 / 30f;
        if (startsAnew)
        {
            _bench.Restart("MasterScene");
            _bench.ArriveAtHome();
            _bench.OpenMapAtHome();
        }

        _bench.StepUntil(static () => Scenes.FindAll<NavigationBattleEntity>().Exists(static fight => fight.InjectedFleet is { Data.IsLocalPlayer: true }));
        var attacked = Scenes.FindAll<NavigationBattleEntity>().Find(static fight => fight.InjectedFleet is { Data.IsLocalPlayer: true })!.Opponent!.GetComponent<NavigationStarbaseEntity>()!.Data;
        Assert.Equal(owner, attacked.PlayerId);
        // Nobody is offered to attack it, too.
        Assert.Equal(Fleet.ID, DeploymentManager.Instance.GetBesieger(attacked)?.ID);

        Armada Against(NavigationStarbaseEntity station) => new(
            0, player.Id, 0, player.Instance, Home, new Spot(station.Data.SystemPosition.X + 130, station.Data.SystemPosition.Z),
            Orvex.LocalServer.Messages.GameServer.ArmadaTargetType.Station, station.Data.PlayerId, station.Data.PlayerId, default, DateTimeUtils.UtcNow, DateTimeUtils.UtcNow.AddHours(1), 3, 0);
    }

    [Fact]
    public void WhoseStationIsThreatenedSeesItComingAndReadsHowItEnded()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");

        // Strong enough to have nothing to repair afterwards.
        _bench.Restart("MasterScene", _ => _bench.Control("give all"));
        _bench.ArriveAtHome();
        _bench.Control("armada siege 300");
        _bench.StepUntil(() => _bench.Shows("shield/alarm"));
        var armada = Assert.Single(ArmadaManager.Instance.GetAllianceDefendingArmadas());
        Assert.Equal((ArmadaTargetType.Station, ArmadaRelationType.HostileToLocalPlayer), (armada.Target?.Type, armada.RelationType));
        Assert.False(AllianceStarbaseManager.Instance.IsAllianceStarbaseUnderAttack);
        Assert.All(ArmadaFleetListWidget.UpdateArmadaListContainers(armada), static place => Assert.True(place.IsTaken));

        // The alarm has a time until they attack, and lasts as long as the fight.
        _bench.Control("armada begin 1");
        _bench.StepUntil(() => _bench.Shows("shield/alarm") && !_bench.Shows("shield/time"));
        _bench.StepUntil(() => _bench.Shows("outcome/all/report"), 60);
        Assert.Empty(ArmadaManager.Instance.GetAllianceDefendingArmadas());
        _bench.StepUntil(() => !_bench.Shows("shield/alarm"));
        _bench.Click("outcome/all/report");
        _bench.Await(SectionID.Combat_Report);
        Assert.False(_bench.Shows("outcome/all/report"));
    }

    /// <summary>Tag and server of the leader lay over each other.</summary>
    [Fact]
    public void WhoseArmadaItIsCanBeReadWhileServersClash()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 25");
        _bench.Control("clash begin 3600");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Control("armada siege 300");
        _bench.StepUntil(() => _bench.Shows("leader/tag"));
        _bench.Pass(1);
        var words = _bench.Find("words/leader").GetComponentsInChildren<Label>().Where(static label => label.SceneObject.ActiveInHierarchy).Select(static label => (RectTransform)label.Transform).ToList();
        Assert.All(words, static word => Assert.InRange(UiLayout.PreferredWidth(word), 1, word.Size.X + 1));
        Assert.InRange(words.Sum(static word => word.Size.X), 1, ((RectTransform)_bench.Find("words/leader").Transform).Size.X);
    }

    /// <summary>The map shows an armada anew with the sign that it has put away.</summary>
    [Fact]
    public void TheSignOfAnArmadaGoesWithItAlsoForWhoHasLookedAwayMeanwhile()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.Control("give level 20");
        _bench.Control("armada siege 300");
        _bench.StepUntil(HasSign);
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.OpenMapAtHome();
        _bench.StepUntil(HasSign);
        _bench.Pass(1);
        _bench.Control("armada off");
        _bench.StepUntil(static () => Scenes.FindAll<NavigationArmadaWidget>().TrueForAll(static sign => sign.Context == null));
    }

    /// <summary>The player's own station was an "armada target", and a destroyed fleet was told what kept it from joining the enemy.</summary>
    [Fact]
    public void FleetsAreWantedForTheDefence()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.Control("give level 20");
        _bench.Control("armada siege 900");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceDefendingArmadas().Count == 1);
        var armada = ArmadaManager.Instance.GetAllianceDefendingArmadas()[0].Id;
        _bench.StepUntil(() => POI.GetOfType(armada, InteractableType.Armada) != null);
        Choose();
        _bench.StepUntil(() => _bench.Shows("orders/join") && _bench.Find("orders/join").GetComponent<SemaphoreButtonListener>()!.Interactable);
        Assert.True(_bench.Shows("title/threat") && !_bench.Shows("title/kind") && _bench.Texts.Contains("DEFEND"));

        _bench.Control("give damage 1");
        Reads("Repair this fleet so that it can help to defend.");
        _bench.Control("give damage 0");
        _bench.StepUntil(() => _bench.Shows("orders/join") && _bench.Find("orders/join").GetComponent<SemaphoreButtonListener>()!.Interactable);

        _bench.Click("orders/join");
        _bench.StepUntil(static () => Fleet.ActiveCourse != null);
        _bench.StepUntil(() => !_bench.Shows("ArmadaObjectViewerWidget") && HasSign());
        _bench.Control($"clock {Fleet.ActiveCourse!.TravelSeconds + 1}");
        _bench.StepUntil(static () => Fleet.CurrentState == FleetState.IdleInSpace);
        Choose();
        Reads("Your fleet is here. Attack their ships before they strike.");

        // It can't, and would fly there again for nothing.
        _bench.Control("give level 60");
        Reads("This commander’s level is too low for you.");
        Assert.False(_bench.Shows("orders/join"));
        _bench.Control("give level 5");
        Reads("Your level is still too low to attack other commanders.");

        void Choose() => Map.NavigationInteractionUIViewController!.SelectPOI(POI.GetOfType(armada, InteractableType.Armada)!);

        void Reads(string words)
        {
            _bench.Pass(2);
            Assert.Equal(words, _bench.TextOf("ArmadaObjectViewerWidget/message/words"));
        }
    }

    /// <summary>Which alliance is the player's own isn't known yet when the armadas come in.</summary>
    [Fact]
    public void WhoSignsInWhileTheStationOfTheAllianceIsThreatenedIsWarned()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Control("yard grow 1");
        _bench.Restart("MasterScene", _ => _bench.Control("armada assault 900"));
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceDefendingArmadas() is [{ RelationType: ArmadaRelationType.HostileToLocalPlayerAlliance }]);
        Assert.True(AllianceStarbaseManager.Instance.IsAllianceStarbaseUnderAttack);
    }

    /// <summary>The button lit up again with the next news of the chosen fleet.</summary>
    [Fact]
    public void NobodyBelowTheLevelForItCallsAnArmadaAgainstTheStationOfAnotherAlliance()
    {
        TapTheStationOfAnotherAlliance();
        _bench.Click("orders/gather");
        _bench.StepUntil(() => _bench.Shows("armada/call"));
        _bench.Pass(1);
        Assert.Equal("LEVEL TOO LOW", _bench.TextOf("armada/call"));
        _bench.Find("armada/call").GetComponentInParent<CanvasController>()!.RefreshAppearance();
        _bench.Pass(1);
        Assert.False(_bench.Find("armada/call").GetComponent<Button>()!.Interactable);
    }

    /// <summary>They were sold what was missing of the price before they read it.</summary>
    [Theory]
    [InlineData(false, "Another fleet is already fighting here.")]
    [InlineData(true, "This fleet is in a battle.")]
    public void NobodyCallsAnArmadaAgainstTheStationOfAnotherAllianceWhileItIsAttackedNorDuringItsTruce(bool isOwnAttack, string reason)
    {
        TapTheStationOfAnotherAlliance();
        _bench.Control("give level 30");
        _bench.StepUntil(IsLit);
        var server = _bench.Server;
        var (accounts, alliances, fleets, ships) = (server.Get<AccountBook>(), server.Get<AllianceBook>(), server.Get<DeployedFleets>(), server.Get<Orvex.LocalServer.Fleets.Ships>());
        var (own, target) = (alliances.Of(accounts.People().Single().Id)!, alliances.Find(11)!);
        server.Get<Database>().InTransaction(() =>
        {
            var leader = isOwnAttack ? accounts.People().Single() : accounts.All().First(other => alliances.Of(other.Id) is { } theirs && theirs.Instance == own.Instance && theirs.Id != own.Id && theirs.Id != target.Id
                && ships.FleetsOf(other).Count > fleets.Of(other.Id).Count && server.Get<Diplomacy>().Between(theirs.Id, target.Id) == default);
            var (station, book, now) = (server.Get<Strongholds>().Find($"{target.Id}")!.Garrison[0], server.Get<ArmadaBook>(), server.Get<ServerClock>().Now);
            var fleet = isOwnAttack ? fleets.Find(Fleet.ID)! : server.Get<FleetOrders>().Launch(leader, ships.FleetsOf(leader).First(fleet => fleets.Find(fleet) == null));
            (fleet.System, fleet.Position) = (station.System, station.Position + new Spot(130, 0));
            fleets.Save(fleet);
            // It wins.
            ships.In(fleet.Id).ForEach(ship => ships.Store(ship with { Damage = -1e9, Changed = now }));
            ships.In(station.Id).ForEach(gun => ships.Store(gun with { Damage = ships.HullOf(gun) - 1, ShieldDamage = 1_000_000, Changed = now }));
            book.Join(book.Add(new Armada(0, leader.Id, alliances.Of(leader.Id)!.Id, own.Instance, fleet.System, fleet.Position,
                Orvex.LocalServer.Messages.GameServer.ArmadaTargetType.AllianceStation, $"{target.Id}", $"{target.Id}", default, now, now.AddHours(1), 5, 0)), fleet.Id, leader.Id);
        });
        _bench.Control("armada begin 2");
        _bench.StepUntil(() => _bench.Texts.Contains(reason), 10);
        _bench.StepUntil(HasTruce, 40);
        Assert.False(IsLit());

        // Its end is seen, too, without another tap.
        server.Get<Database>().InTransaction(() => server.Get<CommonDefences>().Protect(target, server.Get<ServerClock>().Now.AddSeconds(10)));
        ScanningManager.Instance.RetryCurrentBattleTargetScan();
        _bench.Pass(5);
        Assert.True(HasTruce());
        _bench.StepUntil(() => !HasTruce(), 10);

        bool HasTruce() => _bench.Texts.Contains("This station has a truce. Try again when it is over.");
        bool IsLit() => _bench.Find("orders/gather").GetComponent<SemaphoreButtonListener>()!.Interactable;
    }

    private void TapTheStationOfAnotherAlliance()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Control("yard grow 5");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.HasAllianceStarbase() && AllianceStarbaseManager.Instance.GetStarbaseAddress().System > 0);
        var place = new NodeAddress(AllianceStarbaseManager.Instance.GetStarbaseAddress().System);
        _bench.Control($"send {place.System}");
        _bench.Control("clock 4000");
        _bench.StepUntil(() => Fleet.CurrentState == FleetState.IdleInSpace && GalaxyNode.Galaxy.GetGalaxyNodeWithId(place.System).IsViewable);
        _bench.Control("alliance kick");
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join NINE"));
        _bench.ArriveAtHome();
        _bench.Control("yard grow 5");
        _bench.StepUntil(static () => AllianceStarbaseManager.Instance.HasAllianceStarbase() && AllianceStarbaseManager.Instance.GetStarbaseAddress().System > 0);
        _bench.StepUntil(() => _bench.Shows("collect"));
        _bench.Pass(1);
        _bench.Click("collect");
        _bench.Pass(2);
        _bench.OpenMap(place);
        _bench.StepUntil(static () => Scenes.FindAll<NavigationAllianceStarbaseEntity>().Exists(static station => station.Data != null));
        var station = Scenes.FindAll<NavigationAllianceStarbaseEntity>().First().GetComponent<POI>()!;
        _bench.BringIntoView(station);
        _bench.Tap(station);
        _bench.StepUntil(() => _bench.Shows("orders/gather"));
        _bench.Pass(1);
    }

    /// <summary>The panel took the fleet for one in the circle, and told it whom it can't attack.</summary>
    [Fact]
    public void AFleetAtTheSameSpotOfAnotherStarIsWantedForTheDefence()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Control("yard grow 1");
        _bench.Control("armada assault 900");
        var (server, fleet, home) = (_bench.Server, Fleet.ID, Home);
        var player = server.Get<AccountBook>().People().Single();
        var armada = Assert.Single(server.Get<ArmadaBook>().All(player.Instance));
        Assert.NotEqual(home, armada.System);
        _bench.Restart("MasterScene", _ => server.Get<Database>().InTransaction(() =>
            server.Get<DeployedFleets>().Save(new FleetInSpace { Id = fleet, Owner = player.Id, Instance = player.Instance, System = home, Position = armada.Place })));
        _bench.ArriveAtHome();
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceDefendingArmadas().Count == 1 && Fleet.CurrentState == FleetState.IdleInSpace);
        ArmadaManager.Instance.GoToArmada(armada.Id);
        _bench.StepUntil(() => _bench.Shows("orders/join"));
        Assert.Equal("DEFEND", _bench.TextOf("orders/join"));

        // Whoever defends breaks no truce.
        _bench.ActElsewhere(player => server.Get<Truces>().Begin(player, 311));
        _bench.StepUntil(static () => StarbaseManager.Instance.IsShielded);
        _bench.Pass(1);
        _bench.Click("orders/join");
        _bench.StepUntil(static () => Fleet.ActiveCourse != null, 10);
        Assert.True(StarbaseManager.Instance.IsShielded);
    }

    [Fact]
    public void NewsOfAnAttackOnTheStationOfTheAllianceNameIt()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Control("yard grow 1");
        _bench.Control("armada assault 5");
        _bench.StepUntil(static () => Scenes.FindAll<BattleResultToastWidget>().Any(static news => news.Context != null), 100);
        _bench.Pass(0.5f);
        Assert.StartsWith("Alliance station · ", _bench.TextOf("banner/body/words/news/detail"), StringComparison.Ordinal);

        // Whoever has defended it hasn't attacked it, though it belongs to others by now.
        _bench.Restart("MasterScene", _ => _bench.Control("alliance kick"));
        _bench.ArriveAtHome();
        var reports = OrvexApp.Service<BattleResultService>();
        _bench.StepUntil(() => reports.GetBattleReportHeaders().Count > 0);
        Assert.False(Assert.Single(reports.GetBattleReportHeaders()).IsPlayerInitiator);
    }

    /// <summary>The player was in a talk or a duel until the attackers had gone.</summary>
    [Fact]
    public void NobodyIsWarnedOfWhatIsOver()
    {
        _bench.ArriveAtHome();
        _bench.Control("give level 20");
        SemaphoreManager.RaiseSemaphore(ToastViewController.BlockToasts);
        _bench.Control("armada siege 300");
        _bench.StepUntil(static () => News.Any(static news => news.State == ToastState.ArmadaIncomingAttack));
        _bench.Control("armada off");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceDefendingArmadas().Count == 0);

        SemaphoreManager.ClearSemaphore(ToastViewController.BlockToasts, SemaphoreManager.Reason.Unspecified);
        _bench.StepUntil(static () =>
        {
            Assert.DoesNotContain(Scenes.FindAll<ToastWidget>(), static shown => shown.Context is Toast { State: ToastState.ArmadaIncomingAttack });
            return News.Count == 0;
        });
    }

    [Fact]
    public void ArmadasOfWhichOneHasHeardAreListedBeforeTheAnswers()
    {
        _bench.ArriveAtHome();
        _bench.Control("alliance join AMBER");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Control("armada call 1500");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas() is [{ TargetUserProfile.LocaId: not 0 }]);
        _bench.Control("delay armadas/attack 5");
        _bench.LeaveFor(SectionID.Alliance_Armadas);
        _bench.Await(SectionID.Alliance_Armadas);
        _bench.StepUntil(() => _bench.Shows("armada/go"), 1);
    }

    private static Queue<Toast> News => ToastManager.Instance.Context.ToastQueue;

    private static FleetPlayerData Fleet => FleetsManager.Instance.GetSelectedFleetData()!;

    private static POI? Giant() => DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).FirstOrDefault(static fleet => fleet.IsArmadaAttackable) is { } giant
        ? POI.GetOfType(giant.ID, InteractableType.Fleet) : null;

    private static IEnumerable<POI> Planets() => Scenes.FindAll<POI>().Where(static poi => poi.InteractableType == InteractableType.Planet);

    /// <summary>One that was shown before is still there, but can't be seen.</summary>
    private static bool HasSign() => Scenes.FindAll<NavigationArmadaWidget>().Exists(static sign => sign.Context != null);

    private static Rect Sign() => ((RectTransform)Scenes.FindAll<NavigationArmadaWidget>().First(static sign => sign.Context != null).SceneObject.Find("look/sign")!.Transform).ScreenRect;

    /// <summary>Puts a ship of the player's into an armada, so far from the middle of its circle.</summary>
    private Armada Place(FleetPlayerData ship, long id, Spot distance)
    {
        var (server, book) = (_bench.Server, _bench.Server.Get<ArmadaBook>());
        var (player, armada) = (server.Get<AccountBook>().People().Single(), book.Find(id)!);
        server.Get<Database>().InTransaction(() =>
        {
            book.Join(armada, ship.ID, player.Id);
            server.Get<DeployedFleets>().Save(new FleetInSpace { Id = ship.ID, Owner = player.Id, Instance = player.Instance, System = armada.System, Position = armada.Place + distance });
        });
        _bench.StepUntil(() => ship is { CurrentState: FleetState.IdleInSpace, ArmadaAttack: not null });
        return armada;
    }

    /// <summary>The player's alliance waits around a giant, in front of the player, who has no ship there.</summary>
    /// <returns>Also the ships of the stronger side as they were.</returns>
    private (Armada Armada, List<Ship> Ships) Gather(bool isStronger)
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        return Meet(isStronger);
    }

    private (Armada Armada, List<Ship> Ships) Meet(bool isStronger)
    {
        var before = new List<Ship>();
        var (server, armada) = (_bench.Server, _bench.Server.Get<ArmadaBook>().Find(FollowTheCall())!);
        server.Get<Database>().InTransaction(() =>
        {
            server.Get<Rallies>().Arrive(armada);
            var ships = server.Get<Ships>();
            var strong = isStronger ? server.Get<ArmadaBook>().Fleets(armada).Select(static companion => companion.Fleet) : [armada.TargetFleet];
            before.AddRange(strong.SelectMany(ships.In));
            before.ForEach(ship => ships.Store(ship with { Tier = 5, Level = 40 }));
        });
        _bench.Pass(1);
        return (armada, before);
    }

    /// <summary>The chosen fleet waits in the circle of an armada.</summary>
    private void Join()
    {
        SetOut();
        _bench.Control($"clock {Fleet.ActiveCourse!.TravelSeconds}");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas().Any(static armada => armada.HasFleetAsEligible(Fleet.ID)));
    }

    private void SetOut(FleetState until = FleetState.Warping)
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ =>
        {
            _bench.Control("give all");
            _bench.Control("alliance join AMBER");
        });
        _bench.ArriveAtHome();
        FollowTheCall();
        _bench.StepUntil(() => _bench.Shows("orders/join") && _bench.Find("orders/join").GetComponent<SemaphoreButtonListener>()!.Interactable);
        _bench.Click("orders/join");
        _bench.StepUntil(() => Fleet.CurrentState == until);
    }

    /// <summary>The alliance calls an armada, and its list leads to the circle.</summary>
    private long FollowTheCall()
    {
        _bench.Control("armada call 1500");
        return GoToTheCircle();
    }

    /// <summary>Where it is crowded the sign has to hide a part of something, and whoever calls by themselves chooses the star by chance.</summary>
    private void CallToARoomyStar()
    {
        const long roomy = 1173;
        _bench.Control("alliance join AMBER");
        var (server, player) = (_bench.Server, _bench.Server.Get<AccountBook>().People().Single());
        server.Get<Database>().InTransaction(() =>
        {
            server.Get<Camps>().Wake(player.Instance, server.Get<StarMap>().Find(roomy)!);
            var (giant, alliance, now) = (server.Get<DeployedFleets>().In(player.Instance, roomy).Single(Giants.Is), server.Get<AllianceBook>().Of(player.Id)!, server.Get<ServerClock>().Now);
            server.Get<ArmadaBook>().Add(new Armada(
                0, server.Get<AllianceBook>().Members(alliance.Id).First(member => member.Player != player.Id).Player, alliance.Id, player.Instance, roomy, giant.Position * (1 - 130 / giant.Position.Length),
                Orvex.LocalServer.Messages.GameServer.ArmadaTargetType.Fleet, $"{giant.Id}", giant.Owner, default, now, now.AddHours(1), 3, 0));
        });
    }

    private long GoToTheCircle()
    {
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 1);
        var armada = ArmadaManager.Instance.GetAllianceAttackingArmadas()[0].Id;
        _bench.LeaveFor(SectionID.Alliance_Armadas);
        _bench.StepUntil(() => _bench.Shows("armada/go"));
        _bench.Click("armada/go");
        _bench.StepUntil(() => POI.GetOfType(armada, InteractableType.Armada) is { SceneObject.ActiveInHierarchy: true });
        return armada;
    }

    /// <summary>How much of the bar below its name is full.</summary>
    private static float HealthShown() => Scenes.FindAll<NavigationFleetWidget>().First(static label => label.Context is { IsArmadaAttackable: true })
        .SceneObject.Find("all/health/hullBar/hullFill/track/fill") is { Transform: RectTransform fill } ? fill.AnchorMax.X : -1;
}
