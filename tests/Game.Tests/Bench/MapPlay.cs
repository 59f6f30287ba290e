using System;
using System.Linq;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Orvex.Game.Tests.Bench;

/// <summary>The map, as a player gets about on it.</summary>
internal static class MapPlay
{
    public static NavigationManager Map => NavigationSectionManager.Instance.NavigationManager;

    /// <summary>The system of the player's station.</summary>
    public static long Home => Stations.GetStarbaseAddress().System;

    private static StarbaseService Stations => OrvexApp.Service<StarbaseService>();

    /// <summary>Shows a system, or the galaxy, and waits until it can be played.</summary>
    public static void OpenMap(this PlayBench bench, NodeAddress place)
    {
        var focus = place.NodeDepth == NodeDepth.Galaxy ? GameWorldManager.Instance.GetHomePosition() : Stations.GetStarbaseCoordinates();
        NavigationSectionManager.ChangeNavigationSection(place, focus, false, false, null);
        bench.StepUntil(() => NavigationSectionManager.Initialized && !Hub.SectionManager.IsSectionChangeInProgress && !Map.ViewData.ChangeViewData.ChangingView
            && Map.ViewData.ViewingAddress.NodeDepth == place.NodeDepth);
        bench.Pass(2);
    }

    public static void OpenMapAtHome(this PlayBench bench) => bench.OpenMap(new NodeAddress(Home));

    public static void BringIntoView(this PlayBench bench, POI poi)
    {
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(poi.Transform.Position));
        bench.Pass(1.5f);
    }

    public static void Tap(this PlayBench bench, POI poi) => bench.Click(OnScreen(poi));

    /// <summary>A point of the screen where nothing is near.</summary>
    public static Vector2 FreePlace() => Enumerable.Range(0, 100).Select(static i => Screen.Size / 2 + new Vector2(MathF.Cos(i), MathF.Sin(i)) * (100 + 4 * i))
        .Where(RaycastTouchValidator.RayCastBlockersNotValid)
        .MaxBy(static place => Scenes.FindAll<POI>().Min(poi => Vector2.Distance(OnScreen(poi), place)));

    public static Vector2 OnScreen(POI poi)
    {
        var place = Map.ViewData.Camera.MainCamera.WorldToScreen(poi.Middle);
        return new Vector2(place.X, place.Y);
    }
}
