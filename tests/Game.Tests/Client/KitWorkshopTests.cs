/*
 * Opens workshop scenes by name, one bench for each test, clicks their buttons and reads the
 * labels, sizes and positions that result. There is no shared bench as each test needs another
 * scene; the using declaration closes it even when an assertion fails. The steps of a test build
 * on each other, since a click works on the state the previous ones left. A short Pass between
 * click and check gives animations and delayed work the time they need, and StepUntil is used
 * where the moment isn't known, as with loading.
 */
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Client.AR;
using Vantro.Client.Audio;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Orvex.Combat;
using Vantro.Orvex.Tools;
using Xunit;
using GameEvents = Vantro.Orvex.GeneratedEvents.GeneratedGameEvents.GameEvents;

namespace Orvex.Game.Tests.Client;

/// <summary>The small parts that no screen needs yet, tried as a developer tries them.</summary>
[Collection("one client")]
public class KitWorkshopTests
{
    [Fact]
    public void The_parts_of_the_kit_work()
    {
        using var bench = new PlayBench("Kit");
        bench.Pass(0.5f);

        bench.Click("countFive");
        bench.Pass(0.1f);
        Assert.Equal("5", bench.TextOf("counter/count"));
        bench.Click("countAll");
        Assert.False(bench.Shows("counter/count"));

        bench.Click("more");
        bench.Click("more");
        bench.Click("fewer");
        // Two more and one fewer leave one pip, 0 + 2 - 1, so the one taken away has to be gone
        // from the children and not just hidden.
        Assert.Single(bench.Find("pips").Transform.Children);

        // Yes is chosen before anybody clicks. Choosing no has to take its mark away again, as the
        // two exclude each other.
        Assert.True(bench.Shows("yesMark/on"));
        bench.Click("no");
        Assert.True(bench.Shows("noMark/on"));
        Assert.False(bench.Shows("yesMark/on"));

        var row = bench.Find("row8").GetComponent<LayoutElement>()!.UiTransform!;
        var list = bench.Find("list").GetComponent<ScrollView>()!.UiTransform!;
        // The row has to be out of sight at first, or finding it inside the list after the click
        // would prove no scrolling.
        Assert.False(list.ScreenRect.Contains(row.ScreenRect.Center));
        bench.Click("last");
        bench.Pass(2);
        Assert.True(list.ScreenRect.Contains(row.ScreenRect.Center));

        bench.Click("stop3");
        var (arrow, stop) = ((RectTransform)bench.Find("arrow").Transform, (RectTransform)bench.Find("stop3").Transform);
        // Compares the centres across, with one unit of tolerance; the height of the arrow is left
        // open.
        Assert.Equal(stop.ScreenRect.Center.X, arrow.ScreenRect.Center.X, 1f);

        bench.Click("longer");
        bench.Pass(0.1f);
        Assert.Equal(200, ((RectTransform)bench.Find("growing").Transform).Size.X);

        bench.Click("wave");
        bench.Pass(0.6f);
        Assert.Equal("is there", bench.TextOf("told"));
        bench.Click("load");
        bench.Pass(0.2f);
        // The cover is looked at twice, 0.2 and 1.7 seconds after the click: it must be there
        // while the loading runs and gone once it is over.
        Assert.True(bench.Shows("cover/turning"));
        bench.Pass(1.5f);
        Assert.False(bench.Shows("cover/turning"));
    }

    [Fact]
    public void More_parts_answer_to_somebody_else()
    {
        using var bench = new PlayBench("Parts");
        bench.Pass(1);
        // Single throws unless the scene has exactly one spawner, so a second one would be noticed
        // here.
        var note = Scenes.FindAll<DebugScreenSpawner>().Single().ControllerInstance!;
        Assert.Equal(1, note.GetComponent<CanvasGroup>()!.Alpha);
        Assert.True(bench.Shows("letters"));

        bench.Click("raise");
        Assert.True(bench.Shows("bell"));
        bench.Click("turn");
        bench.Pass(0.1f);
        Assert.True(bench.Shows("gate/light"));
        // The same button switches the light on and off, so both directions are tried.
        bench.Click("turn");
        bench.Pass(0.1f);
        Assert.False(bench.Shows("gate/light"));
        bench.Click("call");
        // The time itself differs from run to run, so the unit at the end is what is checked.
        Assert.EndsWith(" s", bench.TextOf("clock"));
        bench.Click("redraw");
        Assert.NotEqual("", bench.TextOf("drawn"));
        bench.Click("instant");
        Assert.Equal("Done at once", bench.TextOf("told"));
        bench.Click("grow");
        Assert.True(bench.Shows("start"));
        bench.Click("grow");
        bench.Pass(0.1f);
        Assert.False(bench.Shows("start"));
        bench.Click("late");
        Assert.Equal("Watch 2: late", bench.TextOf("watch"));
        bench.Click("moor");
        var (pier, guest) = (((RectTransform)bench.Find("pier").Transform).ScreenRect, ((RectTransform)bench.Find("guest").Transform).ScreenRect);
        // The guest is moored one pier's width to the right of the pier's centre: with a centre of
        // 100 and a width of 40 it belongs at 140, give or take one unit.
        Assert.Equal(pier.Center.X + pier.Size.X, guest.Center.X, 1f);
        bench.Click("greet");
        Assert.Equal("Hello", bench.TextOf("told"));

        bench.Click("join");
        Assert.Equal("Welcome", bench.TextOf("joined"));
        // The second click on the same button has to get another answer, which shows that the
        // first joining was remembered.
        bench.Click("join");
        Assert.Equal("Is here", bench.TextOf("joined"));
        Assert.Equal("Courier", bench.TextOf("ship"));
        bench.Click("before");
        bench.Click("choose");
        Assert.Equal("Hauler", bench.TextOf("chosen"));
        Assert.Equal("Hurry", bench.TextOf("hurryButton"));

        bench.Click("draw");
        bench.Pass(0.1f);
        Assert.Equal(("1", "1"), (bench.TextOf("left/number"), bench.TextOf("right/number")));
        bench.Click("load");
        bench.Pass(0.1f);
        Assert.Equal("72%", bench.TextOf("percent"));
        bench.Click("blur");
        Assert.Equal(0, bench.Find("roomy").GetComponent<CanvasGroup>()!.Alpha);
        bench.Click("goToScience");
        // Waits for the whole change: the new section shown, the old one gone and the canvas that
        // belongs to science alone switched on.
        bench.StepUntil(() => bench.Shows("science") && !bench.Shows("letters") && bench.Find("onlyScience").GetComponent<Canvas>()!.Enabled);
        bench.Click("goToLetters");
        // Being shown isn't enough here. The next click starts another change, so this one has to
        // be over first.
        bench.StepUntil(() => bench.Shows("letters") && !bench.Shows("science") && !Hub.SectionManager.IsSectionChangeInProgress);
        bench.Click("follow");
        bench.StepUntil(() => bench.Shows("science") && !bench.Shows("letters"));
    }

    [Fact]
    public void Each_button_has_steps_of_its_own()
    {
        using var bench = new PlayBench("Steps");
        bench.Pass(0.5f);
        // Asked before anything is kept, so that the later "Found" can only come from the keeping
        // in between.
        Assert.Equal("Nothing is kept yet", AnswerTo("find"));
        bench.Click("note");
        bench.Type("Lark");
        Assert.Equal("Kept", AnswerTo("keep"));
        Assert.Equal("Found", AnswerTo("find"));
        Assert.Equal("Lark", bench.Find("note").GetComponent<TextField>()!.Text);
        Assert.Equal("All is well", AnswerTo("ask"));
        Assert.Contains(Scenes.FindAll<ParticleSystem>(), static burst => burst.Name.StartsWith("Firework"));
        // The same question is put a second time and must be answered differently from the first,
        // so the button has to know how often it was asked.
        Assert.Equal("All is still well", AnswerTo("ask"));
        bench.Click("leave");
        bench.StepUntil(() => bench.Shows("openThings"));

        // The buttons write to one common label, so it is read after half a second and before the
        // next click replaces the answer.
        string AnswerTo(string button)
        {
            bench.Click(button);
            bench.Pass(0.5f);
            return bench.TextOf("answer");
        }
    }

    [Fact]
    public void A_view_begins_where_its_sheet_says_and_ears_go_aboard()
    {
        using var bench = new PlayBench("Views");
        bench.Pass(0.5f);
        bench.Click("turn");
        bench.Pass(0.5f);
        // The length of the position is the distance from the origin, whichever way the camera has
        // turned. It begins at 30 and has to follow the slider to 50.
        Assert.Equal(30, Camera.Main!.Transform.Position.Length(), 1f);
        bench.Find("distance").GetComponent<Slider>()!.Value = 50;
        bench.Pass(0.5f);
        Assert.Equal(50, Camera.Main!.Transform.Position.Length(), 1f);
        bench.Click("aboard");
        Assert.Equal(7, Scenes.FindAny<AudioListener>()!.Transform.Position.Z);
    }

    [Fact]
    public void Ships_and_figures_come_out_of_their_bundles()
    {
        using var bench = new PlayBench("Art");
        var ships = Scenes.FindAny<ShipPreviewLoader>()!;
        bench.StepUntil(() => ships.FocusedShip != null);
        var first = ships.FocusedShip;
        // Whoever goes on at once sees only the last one.
        bench.Click("next");
        bench.Click("next");
        // The focused ship may be null while the next one loads, so it has to be both another one
        // and there.
        bench.StepUntil(() => ships.FocusedShip != first && ships.FocusedShip != null);
        // Gives a ship that was overtaken by the second click the time to turn up late. The single
        // child below then shows that it didn't stay.
        bench.Pass(0.5f);
        Assert.Equal(ships.FocusedShip, Assert.Single(ships.Transform.Children).SceneObject);

        bench.StepUntil(() => bench.Find("frame/figure").GetComponentInChildren<Image>() != null);
        // The button switches back and forth: the first click locks the figure and the second
        // unlocks it.
        foreach (var isLocked in new[] { true, false })
        {
            bench.Click("locked");
            // Reads as (Material != null) == isLocked, so a locked figure must have a material of
            // its own and an unlocked one none. The pattern before it covers the time in which
            // there is no image.
            bench.StepUntil(() => bench.Find("frame/figure").GetComponentInChildren<Image>() is { } figure && figure.Material != null == isLocked);
        }
    }

    [Fact]
    public void Each_piece_of_music_has_its_button()
    {
        using var bench = new PlayBench("Music");
        bench.StepUntil(() => bench.Shows("Karsk"), 10);
        bench.Click("Karsk");
        // Waits for the piece itself to be active, as a click that was taken says nothing yet
        // about the music.
        bench.StepUntil(static () => Scenes.FindAll<MusicResource>().Single(static piece => piece.Name == "Karsk").IsActive, 10);
    }

    [Fact]
    public void A_ship_stands_on_the_table_of_the_room()
    {
        using var bench = new PlayBench("Room");
        bench.Pass(1);
        bench.Click(Screen.Size / 2);
        bench.StepUntil(() => bench.TextOf("news").StartsWith("Drag"), 5);
        // The ship's height must be that of the table top, 0.95, within a hundredth; on the floor
        // or in the air it would fail.
        Assert.Equal(0.95f, Scenes.FindAny<ArManager>()!.Transform.Children[0].Position.Y, 0.01f);
    }

    [Fact]
    public void The_last_pieces_follow_what_they_show()
    {
        using var bench = new PlayBench("Pieces");
        bench.Pass(1);

        Assert.False(bench.Shows("facts/rest"));
        bench.Click("detail");
        bench.Pass(0.1f);
        Assert.True(bench.Shows("facts/rest"));
        bench.Click("addName");
        Assert.Equal("Alnair, Bellatrix, Castor", bench.TextOf("written"));
        Assert.Equal("+2", bench.TextOf("crowd/others"));
        bench.Click("leave");
        bench.Click("leave");
        // Two leave and the count goes from +2 to +1 to nothing, at which the label has to
        // disappear and not read "+0".
        Assert.False(bench.Shows("crowd/others"));
        Assert.Equal("360", bench.TextOf("change"));
        bench.Click("worse");
        Assert.Equal("-340", bench.TextOf("change"));
        Assert.Equal("8,200", bench.TextOf("statValue"));
        bench.Click("shields");
        Assert.Equal("3,150", bench.TextOf("statValue"));
        bench.Click("recall");
        Assert.Equal("RecallFleet", bench.TextOf("order"));

        var panel = (RectTransform)bench.Find("panel").Transform;
        bench.Click("page2");
        bench.Pass(0.5f);
        // Compared without tolerance, so the panel must have come to rest within the half second.
        Assert.Equal(440, panel.AnchoredPosition.X);
        bench.Click("page3");
        Assert.False(bench.Shows("panel"));

        var card = bench.Find("card").GetComponent<VisibilityController>()!;
        bench.Click("fly");
        bench.Pass(0.6f);
        // The card is seen at 0.6 seconds and hidden at 2.1, so it must come and go by itself
        // after one click.
        Assert.Equal(VisibilityState.Visible, card.VisibilityState);
        bench.Pass(1.5f);
        Assert.Equal(VisibilityState.Hidden, card.VisibilityState);
    }

    [Fact]
    public void Things_of_a_scene_hide_and_hear_clicks()
    {
        using var bench = new PlayBench("Things");
        bench.Pass(0.5f);
        bench.Click("fire");
        bench.Click("show");
        bench.Click("hide");
        var ship = Assert.Single(Scenes.FindAll<SemaphoreColliderListener>());
        // The click is aimed by projecting the ship's place in the scene onto the screen, so it
        // still hits if the camera or the ship is moved in the scene.
        bench.Click(Camera.Main!.WorldToScreen(ship.Transform.Position).AsVector2());
        bench.Pass(0.2f);
        Assert.Equal("clicked", bench.TextOf("state"));
    }

    [Fact]
    public void A_shot_of_ones_own_hurts_a_ship_of_the_fight()
    {
        using var bench = new PlayBench("Range");
        var shots = 0;
        Hub.Events.EventMessenger.AddSpecificEventListener(GameEvents.BATTLE_KINETIC_WEAPON_FIRED, (_, _) => shots++);
        // The fight has to be under way before anything is aimed, and the first shot heard is the
        // sign of that. The listener is added before the waiting so that no shot is missed during
        // it.
        bench.StepUntil(() => shots > 0, 60);
        bench.Find("grade").GetComponent<Slider>()!.Value = 3;
        bench.Find("side").GetComponent<Slider>()!.Value = 2;
        var enemy = Scenes.FindAny<BattleReplay>()!.Ships.First(static ship => ship is { IsEnemy: true, IsDestroyed: false });
        // Shields and hull are added up, since a hit may be taken by either. Of 5,000 in all, at
        // most 4,000 may be left for the torpedo to count.
        var whole = enemy.ShipHealth + enemy.ShipShields;
        bench.Click("fireTorpedo");
        bench.StepUntil(() => (bench.TextOf("lastShot"), bench.TextOf("target")) == ("Nothing is heavier", "at the Varkesh"), 2);
        bench.StepUntil(() => enemy.ShipHealth + enemy.ShipShields <= whole - 1_000, 4);
    }

    [Fact]
    public void Test_beds_change_what_they_show()
    {
        using var bench = new PlayBench("Beds");
        bench.Pass(1);
        Assert.True(bench.Shows("rows/viewport/content"));
        Assert.Contains("25", bench.Texts);
        Assert.DoesNotContain("0 - 2", bench.Texts);
        bench.Find("current").GetComponent<Slider>()!.Value = 80;
        bench.Click("update");
        bench.Pass(1);
        // One display jumps and the other glides to its number. After a second both have to show
        // the value of the slider, so the gliding one must have arrived.
        Assert.Equal(["80 / 100", "80 / 100"], new[] { bench.TextOf("plain/number"), bench.TextOf("gliding/number") });
    }
}
