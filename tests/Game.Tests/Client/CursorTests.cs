using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.Cursor;
using Vantro.Orvex.Navigation;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using static Vantro.Orvex.Cursor.CursorManager;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class CursorTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    private static NavigationManager Map => NavigationSectionManager.Instance.NavigationManager;

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void TheMouseShowsWhatAClickWouldChoose()
    {
        _bench.ArriveAtHome();
        var hull = Scenes.FindAll<ColliderEventBroadcaster>().First(static part => part.Name == "way");
        _bench.StepUntil(() => ShownAt(Camera.Main!.WorldToScreen(hull.Transform.Position)) == CursorType.Choose);

        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Hostiles().Any());
        var hostile = Hostiles().First();
        _bench.StepUntil(static () => Scenes.FindAll<NavigationStarbaseEntity>().Any(static station => station.Data?.UserData is { IsLocalPlayer: true }));
        var station = Scenes.FindAll<NavigationStarbaseEntity>().First(static station => station.Data?.UserData is { IsLocalPlayer: true }).Poi;

        // The hostile patrols, so the mouse follows it.
        _bench.StepUntil(() => Shown(POI.GetOfType(hostile.ID, InteractableType.Fleet)!) == CursorType.Attack);
        Assert.Same(CursorManager.Instance.GetCursorDefinition(CursorType.Attack)!.Texture, Mouse.Cursor!.Picture);
        _bench.StepUntil(() => Shown(station!) == CursorType.Choose);

        // What hangs over the map takes the click itself.
        PointAt("controls/home");
        _bench.StepUntil(static () => CursorManager.Instance.Current == CursorType.None);

        // A text that can be written in.
        _bench.LeaveFor(SectionID.Bookmarks_Search_Coordinates, new CoordinateSearchContext());
        _bench.StepUntil(() => _bench.Shows("box/system"));
        PointAt("box/system");
        _bench.StepUntil(static () => CursorManager.Instance.Current == CursorType.Write);
        PointAt("header/back");
        _bench.StepUntil(static () => CursorManager.Instance.Current == CursorType.None);
    }

    /// <summary>Where hostiles come from looks like something, and can't be chosen.</summary>
    [Fact]
    public void WhoeverRestsOnARingOfTheMapReadsWhatItIs()
    {
        _bench.ArriveAtHome();
        _bench.OpenMapAtHome();
        _bench.StepUntil(static () => Scenes.FindAll<SceneHint>().Any());
        var ring = Scenes.FindAll<SceneHint>().First().Transform.Position;
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(ring));
        _bench.Pass(1);

        // Hostiles wait in it and fly about: a click would choose them.
        var angle = 0f;
        PointAt(28, angle);
        _bench.StepUntil(() =>
        {
            if (CursorManager.Instance.Current != CursorType.None)
                PointAt(28, angle += 1);
            return _bench.Texts.Contains("Hostiles appear here");
        });
        PointAt(40, angle);
        Assert.DoesNotContain("Hostiles appear here", _bench.Texts);

        void PointAt(float distance, float angle) =>
            ShownAt(Map.ViewData.Camera.MainCamera.WorldToScreen(ring + new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * distance));
    }

    private void PointAt(string element) => InputQueue.Push(InputEvent.MouseMove(((RectTransform)_bench.Find(element).Transform).ScreenRect.Center));

    private static IEnumerable<FleetDeployedData> Hostiles() =>
        DeploymentManager.Instance.GetDeployedFleets(DeployedFleetScope.NonLocalPlayer).Where(static fleet => fleet.FleetType == DeployedFleetType.Marauder);

    private CursorType Shown(POI thing)
    {
        Map.NavigationCamera.SetFocusPosition(Map.ViewData.Camera.WorldSpaceToGameSpace(thing.Transform.Position));
        _bench.Step();
        return ShownAt(Map.ViewData.Camera.MainCamera.WorldToScreen(thing.Transform.Position));
    }

    private CursorType ShownAt(Vector3 place)
    {
        InputQueue.Push(InputEvent.MouseMove(new Vector2(place.X, place.Y)));
        _bench.Step();
        return CursorManager.Instance.Current;
    }
}
