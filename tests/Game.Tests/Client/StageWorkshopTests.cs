using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Navigation;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The interface before ships of the scene, and its moving pictures, as a player uses them.</summary>
[Collection("one client")]
public class StageWorkshopTests
{
    [Fact]
    public void Ships_change_places_when_one_is_dragged_to_another()
    {
        using var bench = new PlayBench("Stage");
        bench.Pass(0.5f);
        var (courier, hauler) = (Ship("Courier"), Ship("Hauler"));
        var (left, right) = (courier.Position, hauler.Position);
        DragShip(bench, courier, hauler);
        Assert.Equal(("Hauler, Cruiser, Courier", right, left), (bench.TextOf("order"), courier.Position, hauler.Position));

        DragShip(bench, courier, Ship("Cruiser"));
        Assert.Equal("Hauler, Courier, Cruiser", bench.TextOf("order"));

        // Let go between two places.
        var middle = courier.Position;
        var from = OnScreen(courier);
        bench.Drag(from, from + new Vector2(0, 200));
        bench.Pass(0.2f);
        Assert.Equal(("Hauler, Courier, Cruiser", middle), (bench.TextOf("order"), courier.Position));
    }

    [Fact]
    public void A_tap_chooses_the_ship_that_it_is_nearest_to()
    {
        using var bench = new PlayBench("Stage");
        bench.Pass(0.5f);
        DragShip(bench, Ship("Courier"), Ship("Hauler"));
        foreach (var (place, name) in new[] { (2, "Courier"), (1, "Cruiser"), (0, "Hauler") })
        {
            bench.Click(OnScreen(Ship(name)) + new Vector2(30, 0));
            bench.Step(2);
            Assert.Equal((name, place), (name, Scenes.FindAny<FleetSelector>()!.SelectedShipIndex));
        }
    }

    [Fact]
    public void Ships_can_still_be_dragged_when_the_view_has_changed()
    {
        using var bench = new PlayBench("Stage");
        bench.Pass(0.5f);
        DragShip(bench, Ship("Courier"), Ship("Hauler"));
        var slider = (RectTransform)bench.Find("distance").Transform;
        bench.Click(slider.ScreenRect.Center);
        bench.Pass(0.2f);
        DragShip(bench, Ship("Courier"), Ship("Cruiser"));
        Assert.Equal("Hauler, Courier, Cruiser", bench.TextOf("order"));
        Assert.Equal(1, NameGroup(bench).Alpha);
        bench.Click(new Vector2(slider.ScreenRect.Max.X - 2, slider.ScreenRect.Center.Y));
        bench.Pass(0.2f);
        Assert.Equal(0, NameGroup(bench).Alpha);
    }

    [Fact]
    public void A_film_begins_when_it_is_shown_and_a_bar_says_what_it_would_be()
    {
        using var bench = new PlayBench("Stage");
        bench.Pass(0.5f);
        bench.Click("fire");
        Assert.InRange(bench.Find("burst").GetComponent<Image>()!.Material!.Values.GetFloat("_StartTime"), (float)Clock.Time - 0.2f, (float)Clock.Time);

        bench.Click("engine");
        bench.Pass(0.3f);
        Assert.Equal((0.75f, 0.4f), (Share(bench, "preview"), Share(bench, "fill")));
        bench.Click("build");
        bench.Pass(1);
        Assert.Equal(("1,500 / 2,000", 0.75f), (bench.TextOf("strength/number"), Share(bench, "fill")));

        bench.Click("roundTab");
        bench.Pass(0.5f);
        Assert.Equal((VisibilityState.Hidden, VisibilityState.Visible), (StateOf(bench, "slide"), StateOf(bench, "round")));
        bench.Click("on");
        bench.Pass(1);
        Assert.Equal(1, bench.Find("models").GetComponent<Carousel>()!.GetSetSelectedIndex());
    }

    [Fact]
    public void A_view_of_ships_turns_with_a_drag_and_shows_one_alone_after_a_double_click()
    {
        using var bench = new PlayBench("Framing");
        // The models aren't there without a window.
        foreach (var ship in Ship("framed").Children)
        {
            var hull = new SceneObject("hull");
            hull.AddComponent<MeshRenderer>().Mesh = Sphere.OfDetail(1);
            hull.Transform.SetParent(ship, false);
            hull.Transform.LocalScale = new Vector3(40);
        }

        bench.Pass(5);
        var view = Camera.Main!.Transform;
        var (place, direction) = (view.Position, view.Forward);
        var ships = Ship("framed").Children;
        Assert.All(ships, static ship => Assert.True(InView(ship)));

        bench.Drag(Screen.Size / 2, Screen.Size / 2 + new Vector2(200, 0));
        bench.Pass(2);
        Assert.InRange(Vector3.Dot(direction, view.Forward), 0.5f, 0.99f);
        bench.Pass(30);
        Assert.InRange(Vector3.Distance(place, view.Position), 0, 5);

        ClickTwice(ships[0]);
        Assert.InRange(Vector3.Distance(ships[0].Position, view.Position), 50, Vector3.Distance(ships[0].Position, place) / 2);

        // Numbers do the same.
        Assert.True(IsOn("1"));
        bench.Click("chosen/2");
        bench.Pass(4);
        Assert.InRange(Vector3.Distance(ships[1].Position, view.Position), 50, Vector3.Distance(ships[1].Position, place) / 2);
        Assert.False(IsOn("1") || bench.Shows("chosen/9"));

        // The mouse leaves the scene, so the hostile ships are shown.
        bench.Click(((RectTransform)bench.Find("ownSlider").Transform).ScreenRect.Center - new Vector2(100, 0));
        bench.Pass(4);
        Assert.All(Ship("framed").Children.Skip(1), static ship => Assert.True(InView(ship)));
        Assert.False(IsOn("2"));

        bool IsOn(string number) => bench.Find($"chosen/{number}").GetComponent<Toggle>()!.IsOn;

        void ClickTwice(Transform ship)
        {
            bench.Click(OnScreen(ship));
            bench.Click(OnScreen(ship));
            bench.Pass(4);
        }
    }

    private static bool InView(Transform ship) => new Rect(Vector2.Zero, Screen.Size).Contains(OnScreen(ship));

    private static Transform Ship(string name) => Scenes.FindAll<Transform>().Single(t => t.SceneObject.Name == name);

    private static VisibilityState StateOf(PlayBench bench, string page) => bench.Find(page).GetComponent<VisibilityController>()!.VisibilityState;

    private static float Share(PlayBench bench, string part) => ((RectTransform)bench.Find($"strength/bar/track/{part}").Transform).AnchorMax.X;

    private static CanvasGroup NameGroup(PlayBench bench) => bench.Find("names").Transform.Children.First().SceneObject.GetComponent<CanvasGroup>()!;

    private static Vector2 OnScreen(Transform ship)
    {
        var point = Camera.Main!.WorldToScreen(ship.Position);
        return new Vector2(point.X, point.Y);
    }

    private static void DragShip(PlayBench bench, Transform ship, Transform to)
    {
        bench.Drag(OnScreen(ship), OnScreen(to));
        bench.Pass(0.2f);
    }
}
