/*
 * Checks how authored XML becomes templates, scenes, settings and materials. A test puts its files
 * into a Library, loads them through the library's Loader, then compares the fault report and the
 * objects that came out. An empty report counts as much as the objects do, because loading goes on
 * after a fault. Gauge.Seen, Loop, Scenes and the shader list are static, so the class belongs to
 * the "engine" collection, whose tests xunit does not run side by side. The constructor and
 * Dispose frame each case with a fresh loop.
 */
using System;
using System.Linq;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Content;

[Collection("engine")]
public sealed class ContentLoaderTests : IDisposable
{
    /// <summary>
    /// The numbers here are traced by the tests: $gap*6 gives 8 * 6 = 48, "accent 50%" gives an
    /// alpha of 0.5, and "strong" takes over what "plain" sets and adds a limit of 9.
    /// </summary>
    private const string Look = """
        <Look>
          <Color name="accent" value="#336699" />
          <Measure name="gap" value="8" />
          <Style name="plain" Title="styled" Mood="Busy" />
          <Style name="strong" like="plain" limit="9" />
        </Look>
        """;

    /// <summary>
    /// Words in braces are filled in by whoever includes the template, and what follows the colon
    /// holds when nobody does: the Title is "untitled" when Meter is loaded alone and "Fuel" when
    /// Screen passes title="Fuel". Children that an including file adds land in the object marked
    /// inside="true".
    /// </summary>
    private const string Meter = """
        <Object at="center 200x40">
          <Object name="dial" at="fill 4"><Gauge style="{style:plain}" Title="{title:untitled}" Tint="accent 50%" /></Object>
          <Object name="body" at="left 0,0 40%x*-8" inside="true" />
        </Object>
        """;

    public ContentLoaderTests()
    {
        // Seen is static and would still hold the names from an earlier test.
        Gauge.Seen.Clear();
        Loop.Begin(new SteppedTime());
    }

    /// <summary>
    /// Pairs with Loop.Begin in the constructor; xunit calls it after each test case, also after a
    /// failed one.
    /// </summary>
    public void Dispose() => Loop.End();

    [Fact]
    public void An_object_takes_in_all_files_of_a_folder()
    {
        // The folder is searched in depth, so parts/inner/Right belongs to it. partsOfOthers/Lost
        // merely begins with the same letters and must stay out.
        var library = new Library(
            ("Root", "<Object><All of=\"parts\" /></Object>"),
            ("parts/Left", "<Object><Gauge Title=\"left\" /></Object>"),
            ("parts/inner/Right", "<Object><Gauge Title=\"right\" /></Object>"),
            ("partsOfOthers/Lost", "<Object />"));

        var root = library.Loader.LoadTemplate("Root")!;

        Assert.Equal("", library.Report());
        // An object that comes from a file is named after the last part of its id:
        // "parts/inner/Right" becomes "Right".
        Assert.Equal(["Left", "Right"], root.Transform.Children.Select(part => part.SceneObject.Name));
        Assert.NotNull(root.Find("Left")!.GetComponent<Gauge>());
    }

    [Fact]
    public void A_template_includes_others_changes_them_and_wires_itself()
    {
        // Panel says nothing of its main gauge, so that field has to be wired by its name,
        // _mainGauge. The "-" states that a reference is empty on purpose and keeps it from being
        // reported, and rows takes two references divided by a space.
        var library = new Library(("look", Look), ("Meter", Meter), ("Screen", """
            <Object at="fill">
              <Panel other="-" rows="#mainGauge #mainGauge/body" />
              <Object name="mainGauge" at="top 0,-24 640x$gap*6">
                <Gauge Range="1,2" Level="7" Steps="1 2.5 infinity" Picture="icon:ship">
                  <Marks><Item Text="low" At="." /><Item Text="high" At="#second/dial" /></Marks>
                </Gauge>
                <Object name="body" />
              </Object>
              <Meter name="second" title="Fuel" style="strong" at="*x30">
                <Change of="dial" active="false"><Gauge Mood="Calm" /></Change>
                <Object name="added" />
              </Meter>
            </Object>
            """));

        // Checks run on a copy, so references between objects have to lead into the copy and not
        // back into the template.
        var screen = EngineObject.Instantiate(library.Loader.LoadTemplate("Screen")!);

        Assert.Equal("", library.Report());
        var panel = screen.GetComponent<Panel>()!;
        Assert.Equal("mainGauge", panel.MainGauge!.Name);
        Assert.Null(panel.Other);
        Assert.Equal(["mainGauge", "body"], panel.Rows.Select(row => row.Name));
        Assert.Equal(new Vector2(640, 48), panel.MainGauge.UiTransform!.Size);
        // A list of numbers is divided by spaces, and "infinity" is a number too.
        Assert.Equal([1, 2.5f, float.PositiveInfinity], panel.MainGauge.Steps);
        Assert.Equal("ship", panel.MainGauge.Picture!.Icon);
        Assert.Equal(7, panel.MainGauge.Level.Value);

        var dial = screen.Find("second/dial")!.GetComponent<Gauge>()!;
        // The mark sits in one gauge and points into an included template, which works just when
        // references are resolved after the whole tree stands.
        Assert.Same(dial, panel.MainGauge.Marks[1].At);
        // Four sources meet in one gauge: Fuel is the parameter and beats the style's "styled",
        // Calm comes from Change and beats the style's Busy, 9 comes from "strong", and 0.5 is the
        // alpha from Meter itself.
        Assert.Equal(("Fuel", Mood.Calm, 9f, 0.5f), (dial.Title, dial.Mood, dial.Limit, dial.Tint.A));
        Assert.False(dial.SceneObject.ActiveSelf);
        // "added" is written directly under the Meter element but ends up in body, the object
        // marked as inside.
        Assert.NotNull(screen.Find("second/body/added"));
        // What Screen changed must not leak into the Meter template that others load.
        Assert.Equal("untitled", library.Loader.LoadTemplate("Meter")!.Find("dial")!.GetComponent<Gauge>()!.Title);
    }

    [Fact]
    public void A_name_that_several_objects_have_means_the_nearest()
    {
        // Three objects are called mainGauge. The panels in row and left have one below
        // themselves, which is the nearest; far has none, and left and right offer theirs at the
        // same distance, so no choice can be made.
        var library = new Library(("look", Look), ("Row", """<Object at="top *x30"><Object name="line"><Object name="mainGauge"><Gauge /></Object></Object></Object>"""), ("Screen", """
            <Object at="fill">
              <Row name="row"><Panel other="-" rows="" /></Row>
              <Object name="left"><Panel other="#right/mainGauge" rows="" /><Object name="mainGauge"><Gauge /></Object></Object>
              <Object name="right"><Object name="mainGauge"><Gauge /></Object></Object>
              <Object name="far"><Panel other="#mainGauge" rows="" /></Object>
            </Object>
            """));
        var screen = library.Loader.LoadTemplate("Screen")!;

        // Both faults belong to the panel in far. Column 29 is its attribute other, whose name
        // fits several objects; column 23 is the element name, which stands for the field
        // _mainGauge that nobody wrote.
        Assert.Equal("""
            Screen(5,29) DuplicateName
            Screen(5,23) UnwiredReference
            """, library.Report());
        Assert.Same(screen.Find("row/line/mainGauge"), screen.Find("row")!.GetComponent<Panel>()!.MainGauge!.SceneObject);
        Assert.Same(screen.Find("left/mainGauge"), screen.Find("left")!.GetComponent<Panel>()!.MainGauge!.SceneObject);
        // A written path wins over nearness: left has a mainGauge of its own, yet the reference
        // goes to the one in right.
        Assert.Same(screen.Find("right/mainGauge"), screen.Find("left")!.GetComponent<Panel>()!.Other!.SceneObject);
    }

    [Fact]
    public void One_run_names_every_fault_with_its_place()
    {
        // Screen includes Loop and Loop uses Screen, which closes a circle. Lines and columns
        // count from 1 in the text without its indentation, so moving a word in it moves the
        // expected places below.
        var library = new Library(("Loop", "<Object><Use template=\"Screen\" /></Object>"), ("Screen", """
            <Object at="fill">
              <Panel _rows="#nobody" />
              <Gauge Titel="x" Mood="Angry"
                     Tint="sand" Level="high" />
              <Object name="twice" at="sideways" />
              <Object name="twice" />
              <Gadget />
              <Use template="Nowhere" />
              <Loop />
            </Object>
            """));

        // Faults are collected rather than thrown, and the template is still handed out.
        Assert.NotNull(library.Loader.LoadTemplate("Screen"));

        // The order shows the passes: first the tree is built (names, elements, includes), then
        // fields are read from top to bottom, then references left empty are reported. The last
        // place appears twice because neither _mainGauge nor _other of the Panel was found.
        Assert.Equal("""
            Screen(6,11) DuplicateName
            Screen(7,4) UnknownElement
            Screen(8,4) MissingReference
            Loop(1,10) IncludeCircle
            Screen(2,10) MissingReference
            Screen(3,10) UnknownField
            Screen(3,20) WrongValue
            Screen(4,10) WrongValue
            Screen(4,22) WrongValue
            Screen(5,24) WrongValue
            Screen(2,4) UnwiredReference
            Screen(2,4) UnwiredReference
            """, library.Report());
        Assert.Contains("Is it 'Title'?", library.Faults.Single(f => f.Error == Vantro.Engine.Content.ContentError.UnknownField).Message);
    }

    [Fact]
    public void States_go_by_the_names_that_code_gives_them()
    {
        // Three ways to name states: members of an enumeration nested in a class, an enumeration
        // given by its full name, and a leading "-" that says no enumeration is meant, so plain
        // numbers stand.
        var library = new Library(("Lamp", """
            <Object><Animator>
              <SwitchLayer Parameter="Light" Enum="Lamp.Light" Default="Full"><SwitchCase Value="Off" /><SwitchCase Value="Full" /></SwitchLayer>
              <SwitchLayer Parameter="Phase" Enum="Orvex.Engine.Tests.Content.Twins.Phase" Default="3"><SwitchCase Value="Waning" /></SwitchLayer>
              <SwitchLayer Parameter="Mood" Enum="- nobody is -1"><SwitchCase Value="-1" /></SwitchLayer>
            </Animator></Object>
            """));

        var layers = library.Loader.LoadTemplate("Lamp")!.GetComponent<Animator>()!.Controller!.Layers.Cast<SwitchLayer>();

        // Off and Full become 0 and 9, and Waning becomes 1. The default 3 belongs to no member of
        // Phase and is kept as a number, while the last layer writes no default and has 0.
        Assert.Equal(["9: 0 9", "3: 1", "0: -1"], layers.Select(static layer => $"{layer.Default}: {string.Join(' ', layer.Cases.Select(static one => one.Value))}"));
        Assert.Empty(library.Faults);
    }

    /// <summary>
    /// A number that has a member name is refused, as 9 is Full. When the enumeration itself is
    /// unknown, the words Of and Ful are not reported on top, since nothing is there to compare
    /// them with. The last row needs the two enumerations called Phase in different namespaces.
    /// </summary>
    [Theory]
    [InlineData("Enum='Lamp.Light'", "Value='Ful'", "'Ful' is none of Off, Low, Full. Is it 'Full'?")]
    [InlineData("Enum='Lamp.Light'", "Value='9'", "'9' is none of Off, Low, Full.")]
    [InlineData("Enum='Lamp.Light' Default='9'", "Value='Off'", "'9' is Full. Write that.")]
    [InlineData("Enum='Lamp.Light' Default='Of'", "Value='Off'", "'Of' is none of Off, Low, Full. Is it 'Off'?")]
    [InlineData("Enum='Lamp.Lihgt' Default='Of'", "Value='Ful'", "There is no enumeration 'Lamp.Lihgt'. Is it 'Lamp.Light'?")]
    [InlineData("Enum='Phase'", "Value='New'", "Several enumerations are called 'Phase'. Write Orvex.Engine.Tests.Content.Phase or Orvex.Engine.Tests.Content.Twins.Phase.")]
    public void A_state_that_code_does_not_have_is_told_once_with_the_right_ones(string layer, string state, string fault)
    {
        var library = new Library(("Lamp", $"<Object><Animator><SwitchLayer Parameter='Light' {layer}><SwitchCase {state} /></SwitchLayer></Animator></Object>"));

        library.Loader.LoadTemplate("Lamp");

        // Single also fails on a second fault, so the message must come exactly once.
        Assert.Equal(fault, Assert.Single(library.Faults).Message);
    }

    [Fact]
    public void A_scene_starts_to_live_when_all_of_it_is_there_and_in_the_order_of_its_file()
    {
        // The first gauge refers to the last one, which stands later in the file, so no gauge may
        // come to life before the whole scene is built.
        var library = new Library(("look", Look), ("Meter", Meter), ("Master", """
            <Scene>
              <Object name="first"><Gauge><Marks><Item At="#last" /></Marks></Gauge></Object>
              <Object name="asleep" active="false"><Gauge /></Object>
              <Object name="last" position="1,2,3"><Gauge /></Object>
            </Scene>
            """));
        // Scenes asks this static builder for its content, so it has to be set before Load.
        Scenes.Builder = library.Loader.BuildScene;

        var master = Scenes.Load("Master");

        Assert.Equal("", library.Report());
        // Each gauge notes its name and the number of roots when it is created. "first" already
        // counts 3, and "asleep" is missing because an inactive object is not created yet.
        Assert.Equal(["first among 3", "last among 3"], Gauge.Seen);
        Assert.Equal(new Vector3(1, 2, 3), master.Roots[0].GetComponent<Gauge>()!.Marks[0].At!.Transform.Position);

        // A load that fails must leave the scene that is already there untouched.
        Assert.Throws<ArgumentException>(() => Scenes.Load("Nowhere"));
        Assert.True(master.IsLoaded);
        Scenes.Unload(master);
        // Unloading a second time does nothing and must not throw.
        Scenes.Unload(master);
        Assert.Empty(Scenes.Loaded);
    }

    [Fact]
    public void Settings_are_shared_and_may_refer_to_each_other()
    {
        // The two files point at each other. Loading ends, and the way from a through b leads back
        // to the same instance, because an id stands for one shared object.
        var library = new Library(("a", "<Tuning Speed=\"3\" Next=\"b\" />"), ("b", "<Tuning Speed=\"4\" Next=\"a\" />"));

        var a = (Tuning)library.Loader.LoadSettings("a")!;

        Assert.Equal("", library.Report());
        Assert.Equal(4, a.Next!.Speed);
        Assert.Same(a, a.Next.Next);
    }

    [Fact]
    public void SettingsOfOneFileAreSharedByTheirNames()
    {
        // The name "fast" is used twice before it is declared, once from another object, so names
        // of settings hold for the whole file and regardless of order. "fast" has no Next, which
        // raises no fault since that field is optional.
        var library = new Library(("row", """
            <Object>
              <Notice text="a" tuning="#fast" />
              <Object><Notices><Tunings><Tuning name="slow" Next="#fast" /><Tuning name="fast" Speed="9" /></Tunings></Notices></Object>
            </Object>
            """));
        // After copying, the notice and the list must still share one Tuning; two equal copies
        // would fail the Same checks.
        var row = EngineObject.Instantiate(library.Loader.LoadTemplate("row")!);
        var tunings = row.GetComponentInChildren<Notices>()!.Tunings;
        Assert.Equal("", library.Report());
        Assert.Same(tunings[1], tunings[0].Next);
        Assert.Same(tunings[1], row.GetComponent<Notice>()!.Tuning);
        Assert.Equal(("fast", 9), (tunings[1].Name, tunings[1].Speed));
    }

    [Fact]
    public void Materials_and_sprites_are_files_or_stand_where_they_are_used()
    {
        // The shader is a name without text, enough for loading; it has to be registered before a
        // material asks for it.
        Shader.Register(new Shader { Name = "pane" });
        var library = new Library(("look", Look), ("glass", "<Material shader=\"pane\" queue=\"3100\" keywords=\"CLEAR\" _Tint=\"accent\" _Size=\"2,3\" />"), ("Window", """
            <Object at="fill">
              <Vantro.Engine.Ui.Box material="glass" />
              <Vantro.Engine.Ui.Image><material shader="pane" _Size="4" /></Vantro.Engine.Ui.Image>
            </Object>
            """));
        var window = library.Loader.LoadTemplate("Window")!;

        Assert.Equal("", library.Report());
        var glass = window.GetComponent<Vantro.Engine.Ui.Box>()!.Material!;
        // Attributes with a leading underscore become shader values: "2,3" fills the vector with
        // zeros to (2, 3, 0, 0), and accent is #336699, whose green is 0x66 / 255 = 0.4. A single
        // number, as in the material written in place, can be read as a float.
        Assert.Equal((3100, true, new Vector4(2, 3, 0, 0), 0x66 / 255f), (glass.Queue, glass.HasKeyword("CLEAR"), glass.Values.GetVector("_Size"), glass.Values.GetColor("_Tint").G));
        Assert.Equal(4, window.GetComponent<Vantro.Engine.Ui.Image>()!.Material!.Values.GetFloat("_Size"));
    }

    [Fact]
    public void Classes_of_one_name_are_told_apart_by_their_full_names()
    {
        // The full name finds its class without a fault; the short name fits two classes and gives
        // the single fault that lists both.
        var library = new Library(("Both", "<Object><Orvex.Engine.Tests.Content.Twins.Switch /><Switch /></Object>"));

        var both = library.Loader.LoadTemplate("Both")!;

        Assert.IsType<Twins.Switch>(both.Components[1]);
        Assert.Contains("Write Orvex.Engine.Tests.Content.Switch or Orvex.Engine.Tests.Content.Twins.Switch", Assert.Single(library.Faults).Message);
    }

    [Fact]
    public void A_label_can_ask_for_a_text_of_the_game_also_through_a_template()
    {
        // A text that begins with "@" names an entry of the game's texts. The sign arrives through
        // the parameter {text}, so it has to be looked for after the parameter is filled in.
        var library = new Library(("Word", "<Object at=\"fill\"><Vantro.Engine.Ui.Label text=\"{text}\" /></Object>"), ("Menu", """
            <Object at="fill"><Word name="plain" text="Orvex" /><Word name="own" text="@menu/play" /></Object>
            """));
        var menu = library.Loader.LoadTemplate("Menu")!;

        Assert.Equal("", library.Report());
        Assert.Null(menu.Find("plain")!.GetComponent<Caption>());
        var caption = menu.Find("own")!.GetComponent<Caption>()!;
        Assert.Equal(("menu", "play"), (caption.Category, caption.Identifier));
    }
}
