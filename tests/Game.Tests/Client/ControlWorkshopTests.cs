/*
 * Plays the scene "Controls" with clicks, drags and keys and checks that controls tied to the same
 * data agree. Each test opens its own bench and lets some time pass before the first input.
 * Amounts, lists and cargo move with animations, so the tests wait again before they read a
 * result. The helpers at the end find slots by their place among the children of a hold.
 */
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.UI;
using Vantro.Engine;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>The controls that follow data, as a player uses them.</summary>
[Collection("one client")]
public class ControlWorkshopTests
{
    [Fact]
    public void One_amount_is_the_same_in_every_control()
    {
        using var bench = new PlayBench("Controls");
        bench.Pass(1);
        Assert.Equal("12,480 / 20,000", bench.TextOf("ore/number"));
        bench.Click("take");
        bench.Pass(0.2f);
        // The number runs from the old amount to the new one, so shortly after the click it must
        // show neither.
        Assert.DoesNotContain(bench.TextOf("ore/number"), new[] { "12,480 / 20,000", "8,480 / 20,000" });
        bench.Pass(1);
        // 8,480 of 20,000 is 42.4 %, shown without the fraction. Only the capacity text shortens
        // the total.
        Assert.Equal(("8,480 / 20,000", "42 %", "8,480 / 20K"), (bench.TextOf("ore/number"), bench.TextOf("percent"), bench.TextOf("capacityText")));

        var slider = (RectTransform)bench.Find("slider/control").Transform;
        // Two units inside the right end are close enough to count as the full amount.
        bench.Click(new Vector2(slider.ScreenRect.Max.X - 2, slider.ScreenRect.Center.Y));
        bench.Pass(1);
        Assert.Equal(("20,000 / 20,000", "100 %"), (bench.TextOf("ore/number"), bench.TextOf("percent")));
    }

    [Fact]
    public void One_choice_shows_in_toggles_tabs_steps_and_list()
    {
        using var bench = new PlayBench("Controls");
        bench.Pass(0.5f);
        bench.Click("toggles/large");
        Assert.Equal("Cruiser  3 / 5", Chosen(bench));
        bench.Click("step/next");
        bench.Click("step/next");
        Assert.Equal(("Titan  5 / 5", "Titan"), (Chosen(bench), bench.TextOf("dropdown/main")));
        // A step beyond the fifth choice starts again at the first.
        bench.Click("step/next");
        Assert.Equal("Corvette  1 / 5", Chosen(bench));

        bench.Click("dropdown/main");
        bench.Pass(0.5f);
        var list = (RectTransform)bench.Find("dropdown/list/viewport").Transform;
        // Rows are 44 high and begin 56 below the top, so 1.5 rows down is the middle of the
        // second one, the Frigate.
        bench.Click(new Vector2(list.ScreenRect.Center.X, list.ScreenRect.Max.Y - 56 - 1.5f * 44));
        bench.Pass(0.5f);
        Assert.Equal(("Frigate  2 / 5", "Frigate"), (Chosen(bench), bench.TextOf("dropdown/main")));
        bench.Click("drawer");
        bench.Pass(1);
        var drawer = (RectTransform)bench.Find("options/list/viewport").Transform;
        // By the same measure 3.5 rows down is the middle of the fourth row, the Carrier. Choosing
        // it must also close the drawer.
        bench.Click(new Vector2(drawer.ScreenRect.Center.X, drawer.ScreenRect.Max.Y - 56 - 3.5f * 44));
        bench.Pass(1);
        Assert.Equal(("Carrier  4 / 5", false), (Chosen(bench), bench.Find("drawerScreen").GetComponent<CanvasController>()!.Visible));
        bench.Click("step/back");
        bench.Click("step/back");
        // Two steps back from the fourth choice lead to the second, which is the child with index
        // 1.
        Assert.True(bench.Find("items").Transform.Children[1].SceneObject.GetComponent<Animator>()!.GetBool("Selected"));
    }

    [Fact]
    public void A_button_wants_to_be_held_and_a_name_to_be_given()
    {
        using var bench = new PlayBench("Controls");
        bench.Pass(0.5f);
        var hold = ((RectTransform)bench.Find("hold").Transform).ScreenRect.Center;
        // A drag of a single unit is a press that stays in place. 10 frames are too short to count
        // as held, 70 are enough.
        bench.Drag(hold, hold + Vector2.UnitX, frames: 10);
        Assert.Equal("HOLD ME", bench.TextOf("hold"));
        bench.Drag(hold, hold + Vector2.UnitX, frames: 70);
        Assert.Equal("Held 1×", bench.TextOf("hold"));

        bench.Click("input");
        bench.Type("nightingale 7");
        // 13 characters are typed but 12 arrive: the digit is refused, the space before it stays
        // and is still there in the greeting.
        Assert.Equal("12 / 16", bench.TextOf("inputText"));
        bench.Press(Vantro.Engine.Input.Key.Enter);
        Assert.Equal("Ahoy, Nightingale ", bench.TextOf("inputText"));
    }

    [Fact]
    public void Cargo_goes_to_a_free_place_changes_places_or_comes_back()
    {
        using var bench = new PlayBench("Controls");
        bench.Pass(0.5f);
        // The items are kept as objects because the slots change their contents below. What counts
        // is which item lies where.
        var (metal, crystal, gift) = (Item(bench, "hold1", 0), Item(bench, "hold1", 1), Item(bench, "hold2", 2));
        Drag(bench, metal, Slot(bench, "hold2", 0));
        Assert.Same(metal, Item(bench, "hold2", 0));
        // This slot is taken, so the two change places and the gift lands where the crystal came
        // from.
        Drag(bench, crystal, Slot(bench, "hold2", 2));
        Assert.Equal((crystal, gift), (Item(bench, "hold2", 2), Item(bench, "hold1", 1)));
        // The target isn't a slot, so the gift has to return to its place. The next drag can only
        // start there if it did.
        Drag(bench, gift, (RectTransform)bench.Find("flick").Transform);
        Drag(bench, gift, Slot(bench, "hold1", 1));
        Assert.Same(gift, Item(bench, "hold1", 1));

        var pages = ((RectTransform)bench.Find("window").Transform).ScreenRect.Center;
        bench.Drag(pages, pages - new Vector2(200, 0), frames: 4);
        bench.Pass(1);
        // The leaves moved by 200 but rest at 560: a quick drag turns a whole page.
        Assert.Equal(-560, ((RectTransform)bench.Find("leaves").Transform).AnchoredPosition.X);
    }

    private static void Drag(PlayBench bench, DragableItem item, RectTransform to)
    {
        bench.Drag(((RectTransform)item.Transform).ScreenRect.Center, to.ScreenRect.Center);
        bench.Pass(1);
    }

    private static RectTransform Slot(PlayBench bench, string hold, int place) => (RectTransform)bench.Find(hold).Transform.Children[place];

    private static DragableItem Item(PlayBench bench, string hold, int place) => Slot(bench, hold, place).SceneObject.GetComponentInChildren<DragableItem>()!;

    private static string Chosen(PlayBench bench) => bench.TextOf("stepText");
}
