using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Reflection;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Core.Systems;
using Vantro.Client.Localization;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.FleetManagement;
using Vantro.Orvex.Leaderboards;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.PlayerProfile;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>One listener, row or ship that fails costs the player that one alone.</summary>
[Collection("one client")]
public sealed class SinglePartFaultTests : IDisposable
{
    private const string Fault = "failed on purpose";

    private readonly PlayBench _bench = new("MasterScene");

    public SinglePartFaultTests() => _bench.Tolerate(Fault);

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void AnAnswerThatFailsClosesItsBox()
    {
        _bench.ArriveAtHome();
        _bench.Pass(1);
        MessageBox.Show(MessageBoxContext.Question(new LocaleTextContext(), new LocaleTextContext(), Fail));
        _bench.ClickText("YES");
        _bench.StepUntil(() => !_bench.Shows("box/answers"));
        _bench.Pass(1);
        _bench.Click("screen/map");
        _bench.Await(SectionID.Navigation_Galaxy);
    }

    /// <summary>Rows are used again for others while the list moves.</summary>
    [Fact]
    public void ARowThatFailsLetsGoOfItsPlayerAndKeepsNoRowFromItsOwn()
    {
        _bench.ArriveAtHome();
        _bench.LeaveFor(SectionID.Leaderboard_General);
        _bench.StepUntil(() => _bench.Texts.Contains("The Strongest"));
        _bench.ClickText("The Strongest");
        _bench.Await(SectionID.Leaderboard_Details);
        _bench.StepUntil(static () => Rows().Count > 5);
        var row = Rows()[2];
        var part = row.SceneObject.AddComponent<FailingPart>();
        part.BindDataContext(null, row.Context.UserProfile);
        Put(row, "_userProfileWidget", part);
        _bench.Tolerate(nameof(FailingPart));

        row.SceneObject.GetComponentInParent<SmartScroller>()!.TryScrollToIndex(60, 0.5f, 0.5f, 0, null);
        _bench.Pass(1);
        var places = Rows().ConvertAll(static row => row.Context.Position);
        Assert.Contains(61, places);
        Assert.InRange(row.Context.Position, places[0] - 5, places[^1] + 5);
        Assert.Equal(Enumerable.Range((int)places[0], places.Count), places.Select(static place => (int)place));
    }

    [Fact]
    public void AShipThatCannotBeShownHidesNoOther()
    {
        _bench.ArriveAtHome();
        _bench.Control($"fleets {MapPlay.Home} 9 10000 200");
        _bench.OpenMapAtHome();
        var ships = Scenes.FindAll<NavigationFleetEntity>().ToList();
        Assert.True(ships.Count > 9);
        // Ships are used again: this one stands for another fleet the next time, and others come behind it.
        var broken = ships[ships.Count / 2];
        Put(broken, "_meshSelector", null);
        _bench.Tolerate(nameof(NullReferenceException));
        _bench.OpenMap(NodeAddress.GalaxyAddress);
        _bench.OpenMapAtHome();

        var shown = Scenes.FindAll<NavigationFleetEntity>().ToDictionary(static ship => ship.Data.ID);
        Assert.Contains(broken, shown.Values);
        Assert.Equal(SystemFleets.In(new NodeAddress(MapPlay.Home)).Select(static fleet => fleet.ID).Order(), shown.Keys.Order());
        foreach (var label in Scenes.FindAll<NavigationFleetWidget>().Where(static label => label.Context != null))
        {
            Assert.Equal(label.Context.ID, shown.MinBy(ship => Vector3.Distance(label.Transform.Position, OnScreen(ship.Value))).Key);
        }

        static Vector3 OnScreen(NavigationFleetEntity ship) => MapPlay.Map.ViewData.Camera.MainCamera.WorldToScreen(ship.Transform.Position) with { Z = 0 };
    }

    [Fact]
    public void WhoSharesAQuestionWithOneThatFailsHearsTheAnswer()
    {
        _bench.ArriveAtHome();
        var (territories, heard) = (OrvexApp.Service<TerritoryCaptureService>(), 0);
        List<Territory>? all = null;
        _bench.StepUntil(() => territories.TryGetAllTerritories(ref all));
        foreach (var answer in (Action[])[Fail, () => heard++, () => heard++])
        {
            territories.RequestTerritoryOwnerData(all![0].TerritoryId, new CallbackContainer<TerritoryOwner>(_ => answer(), _ => answer()));
        }

        _bench.StepUntil(() => heard == 2);
    }

    [Fact]
    public void TheDockFollowsAFleetWhoseNewsSomebodyElseCannotTake()
    {
        _bench.ArriveAtHome();
        var fleet = FleetsManager.Instance.GetAllPlayerFleets()[0];
        fleet.OnStateChangedEvent += Fail;
        _bench.Go(SectionID.ShipManagement_Details, fleet);
        Assert.False(StarbaseShipController.Instance!.IsInSpace);
        _bench.Control("send 1002");
        _bench.StepUntil(static () => StarbaseShipController.Instance!.IsInSpace);
    }

    [Fact]
    public void AServiceThatCannotStopDoesNotKeepTheGameFromStartingAnew()
    {
        _bench.ArriveAtHome();
        _ = new EndlessService();
        Hub.App.Reload();
        _bench.StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        _bench.ArriveAtHome();
    }

    private static void Fail() => throw new InvalidOperationException(Fault);

    private static void Put(object part, string field, object? value) =>
        part.GetType().GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(part, value);

    /// <summary>From the top down.</summary>
    private static List<LeaderboardRankItemWidget> Rows() => Scenes.FindAll<LeaderboardRankItemWidget>()
        .Where(static row => row.GetComponentInParent<SmartScroller>() != null && PlayBench.TakesClicks(row.SceneObject)).OrderByDescending(static row => row.Transform.Position.Y).ToList();

    private sealed class FailingPart : UserProfileWidget
    {
        protected override void OnDidBindContext()
        {
        }

        protected override void OnAboutToReleaseContext() => Fail();

        protected override void SetWidgetData() => Fail();
    }

    /// <summary>Fails once: it is known as long as the program runs, and others are stopped after it in later games, too.</summary>
    private sealed class EndlessService() : GSService(new ServerContext())
    {
        private bool _hasFailed;

        public override void Stop()
        {
            if (_hasFailed)
                return;
            _hasFailed = true;
            Fail();
        }
    }
}
