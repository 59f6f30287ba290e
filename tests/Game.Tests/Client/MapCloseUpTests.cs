using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Armadas;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using static Orvex.Game.Tests.Bench.MapPlay;

namespace Orvex.Game.Tests.Client;

/// <summary>The view comes closer to what is chosen and to fights, and whatever comes between, the player has their own view again afterwards.</summary>
[Collection("one client")]
public sealed class MapCloseUpTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");
    private readonly float _before;

    public MapCloseUpTests()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Stations().Count > 1);
        _before = Zoom.Distance;
        Assert.True(_before > 600);
    }

    private static NavigationZoom Zoom => MapView.Zoom!;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void WhoBacksOffFromWhatTheyHaveChosenStaysThere()
    {
        Zoom.Distance = 300;
        _bench.Pass(1);
        Choose(Stations()[0]);
        Assert.InRange(Zoom.Distance, 290, 310);
        // As the keys do, which leave the choice.
        Zoom.Glide(-1, Screen.Size / 2);
        _bench.Pass(3);
        var chosen = Zoom.Distance;
        Assert.True(chosen > 450, $"{chosen}");
        LetGo();
        Assert.InRange(Zoom.Distance, chosen * 0.97f, chosen * 1.03f);
    }

    [Fact]
    public void WhoChoosesAgainAtOnceSeesItFromNearBy()
    {
        Choose(Stations()[0]);
        var near = Zoom.Distance;
        Map.NavigationInteractionUIViewController!.HideInteraction();
        _bench.Pass(0.2f);
        Choose(Stations()[0]);
        Assert.InRange(Zoom.Distance, near * 0.95f, near * 1.05f);
        LetGo();
        AssertBack();
    }

    /// <summary>The view of the armada, which is from further away, was taken for the player's own.</summary>
    [Fact]
    public void WhoChoosesAnArmadaAndThenAStationGetsTheirOwnViewBack()
    {
        _bench.Control("give level 20");
        _bench.Control("armada siege 900");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceDefendingArmadas() is [var armada] && POI.GetOfType(armada.Id, InteractableType.Armada) != null);
        Map.NavigationInteractionUIViewController!.SelectPOI(POI.GetOfType(ArmadaManager.Instance.GetAllianceDefendingArmadas()[0].Id, InteractableType.Armada)!);
        _bench.Pass(3);
        Assert.True(Zoom.Distance < _before * 0.9f);
        Choose(Stations()[0]);
        LetGo();
        AssertBack();
    }

    [Fact]
    public void WhoLeavesForTheGalaxyAtOnceHasTheirViewAfterwards()
    {
        Map.NavigationInteractionUIViewController!.SelectPOI(Stations()[0].Poi!);
        _bench.Pass(0.1f);
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.OpenMapAtHome();
        AssertBack();
    }

    /// <summary>One saw but its sun.</summary>
    [Fact]
    public void WhoHasLookedAtSomethingFromNearBySeesTheNextStarAsAWhole()
    {
        Zoom.Glide(1.5f, Screen.Size / 2);
        _bench.Pass(2);
        Assert.True(Zoom.Distance < 400);
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.Tap(POI.Get(Home)!);
        _bench.StepUntil(() => _bench.Shows("orders/view"));
        _bench.Pass(1);
        _bench.Click("orders/view");
        _bench.StepUntil(static () => MapView.IsAt(NodeDepth.SolarSystem));
        _bench.Pass(1);
        AssertBack();
    }

    [Fact]
    public void WhoReadsAPageMeanwhileGetsTheirViewBack()
    {
        Choose(Stations()[0]);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.Pass(1);
        _bench.Go(SectionID.Navigation_System);
        _bench.Pass(3);
        LetGo();
        AssertBack();
    }

    [Theory]
    [InlineData(0.15f, 0)]
    [InlineData(3, 0.1f)]
    public void WhoIsSpokenToMeanwhileGetsTheirViewBack(float later, float afterwards)
    {
        Map.NavigationInteractionUIViewController!.SelectPOI(Stations()[0].Poi!);
        _bench.Pass(later);
        if (afterwards > 0)
            Map.NavigationInteractionUIViewController.HideInteraction();
        _bench.Pass(afterwards);
        Gestures.IsBlocked = true;
        LetGo();
        Gestures.IsBlocked = false;
        _bench.Pass(3);
        AssertBack();
    }

    /// <summary>The panel closes as the fight begins, or the player has another look during it.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFightIsSeenFromNearByWhateverIsChosen(bool choosesLater)
    {
        _bench.Control("give level 20");
        _bench.Pass(1);
        var home = Stations().Find(static station => station.Data.UserData.IsLocalPlayer)!;
        _bench.Control("raid station");
        if (!choosesLater)
        {
            _bench.StepUntil(static () => Scenes.FindAll<NavigationBattleEntity>().Exists(static fight => fight.Data != null) || Raiders().Any(), 600);
            Choose(home);
        }

        _bench.StepUntil(static () => Siege() != null, 600);
        _bench.Pass(2);
        Assert.InRange(Zoom.Distance, 0, 130);
        if (choosesLater)
            Choose(home);
        _bench.StepUntil(static () => Siege() == null, 60);
        _bench.Pass(6);
        LetGo();
        AssertBack();

        static IEnumerable<FleetDeployedData> Raiders() => DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).Where(Enemies.IsOnItsWay);
    }

    /// <summary>In the moment of a tap the view flew to the fight, and the tap opened the hostile.</summary>
    [Fact]
    public void WhoGivesOrdersToAnotherFleetKeepsTheirView()
    {
        _bench.Control("give module 18 1");
        _bench.Control("give ship 7");
        _bench.Control($"send {Home}");
        _bench.StepUntil(static () => FleetsManager.Instance.GetAllPlayerFleets().Count(static fleet => fleet.CurrentState == FleetState.IdleInSpace) == 2, 100);
        _bench.Pass(2);
        var (fighter, other) = (FleetsManager.Instance.GetAllPlayerFleets()[0], FleetsManager.Instance.GetAllPlayerFleets()[1]);
        FleetsManager.Instance.SelectPlayerFleet(fighter);
        var hostile = DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer)
            .Where(static fleet => fleet.FleetType == DeployedFleetType.Marauder).MinBy(static fleet => fleet.Level)!;
        Map.NavigationInteractionUIViewController!.SelectPOI(POI.Get(hostile.ID)!);
        _bench.StepUntil(() => _bench.Shows("orders/engage"));
        _bench.Pass(1);
        _bench.Click("orders/engage");
        _bench.Pass(0.5f);
        LetGo();
        FleetsManager.Instance.SelectPlayerFleet(other);
        var before = Zoom.Distance;
        _bench.StepUntil(() => fighter.CurrentState == FleetState.Battling, 100);
        _bench.Pass(4);
        Assert.Equal(FleetState.Battling, fighter.CurrentState);
        Assert.InRange(Zoom.Distance, before * 0.95f, before * 1.05f);
    }

    private static NavigationBattleEntity? Siege() =>
        Scenes.FindAll<NavigationBattleEntity>().FirstOrDefault(static fight => fight.InjectedFleet is { FleetEntitySteeringState: NavigationFleetEntity.SteeringState.VehicleSteer });

    private static List<NavigationStarbaseEntity> Stations() => Scenes.FindAll<NavigationStarbaseEntity>().FindAll(static station => station.Data != null && station.Poi != null);

    private void Choose(NavigationStarbaseEntity station)
    {
        Map.NavigationInteractionUIViewController!.SelectPOI(station.Poi!);
        _bench.Pass(2.5f);
    }

    private void LetGo()
    {
        Map.NavigationInteractionUIViewController!.HideInteraction();
        _bench.Pass(3);
    }

    private void AssertBack() => Assert.InRange(Zoom.Distance, _before * 0.95f, _before * 1.05f);
}
