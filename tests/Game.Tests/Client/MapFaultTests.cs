using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Networking.Core;
using Vantro.Orvex.Armadas;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The map while something goes wrong.</summary>
[Collection("one client")]
public sealed class MapFaultTests : IDisposable
{
    private const long Neighbour = 1101;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>Also while the map opens or the view changes: the next session finds home and map as if nothing had been.</summary>
    [Theory]
    [InlineData(1, 0)]
    [InlineData(10, 0)]
    [InlineData(30, 0)]
    [InlineData(90, 2)]
    [InlineData(90, 12)]
    [InlineData(90, 25)]
    public void ANewStartMayBeginAtAnyMomentOfTheWay(int framesOnTheMap, int framesIntoASystem)
    {
        OpenMap();
        _bench.Step(framesOnTheMap);
        if (framesIntoASystem > 0)
        {
            InputQueue.Push(InputEvent.MouseMove(Screen.Size / 2));
            _bench.StepUntil(() =>
            {
                _bench.Scroll(1);
                return Hub.SectionManager.IsSectionChangeInProgress || IsShown(NodeDepth.SolarSystem);
            });
            _bench.Step(framesIntoASystem);
        }

        Hub.App.Reload();
        _bench.StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Login);
        OpenMap();
        _bench.StepUntil(() => IsShown(NodeDepth.Galaxy));
        _bench.Click("controls/home");
        _bench.ArriveAtHome();
    }

    /// <summary>A ship on its way has the star loaded ahead, and the player looks in meanwhile.</summary>
    [Fact]
    public void WhoAsksForAStarThatIsOnItsWayGetsItToo()
    {
        _bench.ArriveAtHome();
        _bench.Control("delay game_world/system 3");
        var (home, answers) = (OrvexApp.Service<StarbaseService>().GetStarbaseAddress().System, new List<long>());
        for (var asker = 0; asker < 2; asker++)
        {
            OrvexApp.Service<GameWorldService>().LoadSolarSystem(home, new CallbackContainer<NodeSystem>(system => answers.Add(system.ID), null), false, CallbackErrorHandling.HandleError, forceFetch: true);
            _bench.Pass(0.5f);
        }

        Assert.Empty(answers);
        _bench.StepUntil(() => answers.Count > 0);
        Assert.Equal([home, home], answers);
    }

    /// <summary>The system was in sight when the player set out.</summary>
    [Fact]
    public void ASystemThatTheServerHidesLeadsBackIntoTheGalaxy()
    {
        _bench.ArriveAtHome();
        _bench.Control($"send {Neighbour}");
        _bench.StepUntil(static () => GameWorldManager.Instance.GetGalaxyNode(Neighbour).IsViewable, 150);
        _bench.Control("refuse game_world/system 7 game_world");
        _bench.ExpectAnyErrors();
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(Neighbour), null, false, false, null);
        _bench.StepUntil(() => _bench.Texts.Contains("This system can’t be viewed any more."));
        _bench.StepUntil(() => IsShown(NodeDepth.Galaxy));
    }

    /// <summary>An alliance sees the star where it gathers; whoever leaves it doesn't.</summary>
    [Fact]
    public void WhoAsksForTheGalaxyIsToldNothingOfTheStarThatWasOnViewBefore()
    {
        _bench.ArriveAtHome();
        _bench.Restart("MasterScene", _ => _bench.Control("alliance join AMBER"));
        _bench.ArriveAtHome();
        _bench.Control("armada call 1500");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 1);
        var star = ArmadaManager.Instance.GetAllianceAttackingArmadas()[0].Address;
        NavigationSectionManager.ChangeNavigationSection(star, null, false, false, null);
        _bench.StepUntil(static () => IsShown(NodeDepth.SolarSystem));
        _bench.Go(SectionID.Alliance_Members);
        _bench.Go(SectionID.Starbase_Exterior);
        _bench.ArriveAtHome();
        _bench.Control("alliance kick");
        _bench.StepUntil(static () => ArmadaManager.Instance.GetAllianceAttackingArmadas().Count == 0);
        _bench.Pass(3);
        _bench.Click("screen/map");
        _bench.StepUntil(static () => IsShown(NodeDepth.Galaxy));
        _bench.Pass(1);
        Assert.DoesNotContain("This system can’t be viewed any more.", _bench.Texts);
    }

    [Fact]
    public void AJumpBetweenTwoSystemsIsHiddenAndNothingStaysInFrontOfTheNextOne()
    {
        _bench.ArriveAtHome();
        _bench.Control($"send {Neighbour}");
        _bench.StepUntil(static () => GameWorldManager.Instance.GetGalaxyNode(Neighbour).IsViewable, 150);
        _bench.OpenMapAtHome();
        Assert.False(IsVeiled());
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(Neighbour), null, false, false, null);
        _bench.StepUntil(IsVeiled);
        _bench.StepUntil(static () => IsShown(NodeDepth.SolarSystem) && NavigationSectionManager.Instance.NavigationManager.ViewData.ViewingAddress.System == Neighbour);
        _bench.StepUntil(static () => !IsVeiled());

        static bool IsVeiled() => Camera.All.Any(static camera => camera.Passes.Exists(static pass => pass.Material.Shader?.Name == "veil"));
    }

    /// <summary>The map is made while the scene of the login goes.</summary>
    [Fact]
    public void WhoBeginsOnTheMapSeesItsShipsAndStars()
    {
        const int Raider = 5002;
        _bench.ArriveAtHome();
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Control($"give mission {Raider}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Raider));
        _bench.Restart("MasterScene");
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Await(SectionID.Navigation_System);
        _bench.StepUntil(static () => Scenes.FindAll<NavigationFleetEntity>().Any());
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.StepUntil(static () => POI.GetOfType(MapPlay.Home, InteractableType.Star) != null);
    }

    /// <summary>The galaxy, which is to show the long lanes from now on, isn't there meanwhile.</summary>
    [Fact]
    public void ALevelMayBeReachedInsideASystem()
    {
        _bench.ArriveAtHome();
        NavigationSectionManager.ChangeNavigationSection(new NodeAddress(OrvexApp.Service<StarbaseService>().GetStarbaseAddress().System), null, false, false, null);
        _bench.StepUntil(() => IsShown(NodeDepth.SolarSystem));
        _bench.Control("give level 20");
        _bench.StepUntil(static () => OrvexApp.Service<GameWorldService>().PlayerCanSeeSuperHighways);
    }

    [Fact]
    public void AStarGetsItsRingWithTheFastLanes()
    {
        const long Crossing = 1244;
        _bench.ArriveAtHome();
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        Assert.True(GameWorldManager.Instance.TryGetGalaxyNode(Crossing, out var star));
        MapPlay.Map.NavigationCamera.SetFocusPosition(star.GalaxyPosition);
        _bench.StepUntil(static () => POI.GetOfType(Crossing, InteractableType.Star) != null);
        _bench.Pass(1);
        Assert.False(HasRing());
        _bench.Control("give level 20");
        _bench.StepUntil(HasRing);

        static bool HasRing() => POI.GetOfType(Crossing, InteractableType.Star)!.SceneObject.Find("body/highway")!.ActiveSelf;
    }

    private void OpenMap()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        _bench.Click("screen/map");
    }

    private static bool IsShown(NodeDepth depth) => NavigationSectionManager.Initialized && !Hub.SectionManager.IsSectionChangeInProgress
        && NavigationSectionManager.Instance.NavigationManager.ViewData is { ChangeViewData.ChangingView: false } view && view.ViewingAddress.NodeDepth == depth;
}
