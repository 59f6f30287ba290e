using System;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.Starbase;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What the window shows between station and map.</summary>
[Collection("one client")]
public sealed class MapPictureTests : IDisposable
{
    private const long Neighbour = 1101;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>Each place is visited twice: the second time it stands there already.</summary>
    [Fact]
    public void NoPictureMixesStationAndMapOrHasNeither()
    {
        _bench.ArriveAtHome();
        _bench.Control($"send {Neighbour}");
        _bench.StepUntil(static () => GameWorldManager.Instance.GetGalaxyNode(Neighbour).IsViewable, 150);
        var (home, neighbour, galaxy) = (new NodeAddress(MapPlay.Home), new NodeAddress(Neighbour), NodeAddress.GalaxyAddress);
        NodeAddress[][] ways = [[home], [neighbour], [home], [galaxy, neighbour], [galaxy, home]];
        foreach (var way in ways)
        {
            foreach (var place in way)
            {
                NavigationSectionManager.ChangeNavigationSection(place, null, false, false, null);
                Watch(() => MapPlay.Map.ViewData is { ChangeViewData.ChangingView: false } view && view.ViewingAddress.InSameNode(place));
            }

            Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
            Watch(static () => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior);
        }
    }

    /// <summary>The map is there first then, and the station's scene comes behind it.</summary>
    [Fact]
    public void WhoBeginsOnTheMapSeesTheStationAfterwards()
    {
        const int Raider = 5002;
        _bench.ArriveAtHome();
        _bench.Control($"give mission {Raider}");
        _bench.StepUntil(static () => MissionManager.Instance.IsMissionActive(Raider));
        _bench.Restart("MasterScene");
        MissionManager.ConsoleDialoguesEnabled = false;
        _bench.Await(SectionID.Navigation_System);
        Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
        Watch(static () => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior);
    }

    private void Watch(Func<bool> isThere)
    {
        _bench.StepUntil(() =>
        {
            CheckPicture();
            return !Hub.SectionManager.IsSectionChangeInProgress && isThere();
        });
        for (var i = 0; i < 20; i++)
        {
            _bench.Step();
            CheckPicture();
        }
    }

    private static void CheckPicture()
    {
        if (Screen.IsKept)
        {
            return;
        }

        var (station, map) = (RootOf(StarbaseManager.Instance), RootOf(NavigationSectionManager.Instance));
        var cameras = Camera.All.Where(static camera => camera.Target == null).ToList();
        var shown = cameras.Exists(camera => RootOf(camera) == map) ? map : station;
        var wrong = cameras.Concat<Behaviour>(cameras.SelectMany(SeenBy)).Where(part => RootOf(part) == (shown == map ? station : map)).Select(static part => part.Name).Distinct();
        Assert.True(cameras.Count > 0, $"Nothing is seen{Way()}.");
        Assert.False(wrong.Any(), $"{shown.Name} is seen{Way()}, and with it {string.Join(", ", wrong)}.");
        Assert.False(shown == station && Elements.TryFind("controls/home") is { } button && PlayBench.TakesClicks(button), $"The map's buttons lie over the station{Way()}.");
        Assert.False(shown == map && Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior, $"The station's buttons lie over the map{Way()}.");
        Assert.False(
            Hub.SectionManager is { CurrentSection: SectionID.Navigation_Galaxy, IsSectionChangeInProgress: false } && !cameras.SelectMany(SeenBy).Any(static part => part.GetComponentInParent<NavigationStarEntity>() != null),
            $"The galaxy has no stars{Way()}.");

        static string Way() => $" on the way from {Hub.SectionManager.CurrentSection} to {Hub.SectionManager.Activation.NextSection}";
    }

    private static Renderer[] SeenBy(Camera camera)
    {
        var planes = new Plane[6];
        Frustum.FindPlanes(camera, planes);
        return [.. Renderer.All.Where(renderer => camera.Sees(renderer.SceneObject.Layer) && renderer.MeshFor(camera) != null && Frustum.Sees(planes, renderer.Bounds))];
    }

    private static SceneObject RootOf(Behaviour part)
    {
        var top = part.Transform;
        while (top.Parent != null)
        {
            top = top.Parent;
        }

        return top.SceneObject;
    }
}
