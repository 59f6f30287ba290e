/*
 * Builds a tiny game in a temporary folder, with content, client sources and server tables, and
 * runs the content packer over it. The constructor writes a base that has no faults beyond
 * warnings; each test then replaces or adds the few files that matter to it through Write, and
 * Build reads the whole folder anew. Most tests compare the faults from Check by file, line and
 * message, so line breaks inside the written texts count. The later ones pack bundles, open them
 * as the game does, and look at what is packed or checked again after a change.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading;
using Orvex.ContentPacker;
using Orvex.Engine.Tests.Text;
using Orvex.Game.Tests.Bench;
using SkiaSharp;
using Vantro.Engine;
using Vantro.Engine.Content;
using Xunit;

namespace Orvex.Engine.Tests.Content;

/// <summary>
/// Loop, AppInfo and AssetLibrary.Current are static and shared with other classes of this
/// collection, which xUnit doesn't run side by side.
/// </summary>
[Collection("engine")]
public sealed class ContentBuildTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each test and each row of a theory, so no test sees the files
    /// of another.
    /// </summary>
    private readonly DirectoryInfo _root = Directory.CreateTempSubdirectory("content");

    /// <summary>
    /// The parts of the base hold each other up: Dock.xml uses the text fleet/name, which would be
    /// told as unused otherwise, and the tuning settings/fast, which makes the bundle of screens
    /// depend on the one of settings. Whoever changes a file here changes the ground of the tests
    /// below, many of which expect exactly one fault.
    /// </summary>
    public ContentBuildTests()
    {
        Loop.Begin(new SteppedTime());
        Write("content/icons.xml", "<icons />");
        Write("content/look.xml", "<Look />");
        Write("content/bundles.xml", """
            <bundles>
              <package folders="look templates scenes" />
              <bundle name="ui/screens" folders="screens" packaged="true" />
              <bundle name="settings" folders="settings" />
            </bundles>
            """);
        Write("content/texts/fleet.csv", "Tag,English,German\nname,Fleet {0},Flotte {0}\n");
        Write("src/Client/Dock.xml", "<Object><Notice text=\"fleet/name\" tuning=\"settings/fast\" /></Object>");
        Write("content/settings/fast.xml", "<Tuning Speed=\"9\" />");
    }

    /// <summary>
    /// The folder is deleted last, since jobs that are still running may have files in it open.
    /// </summary>
    public void Dispose()
    {
        Loop.End();
        Jobs.Await();
        _root.Delete(recursive: true);
    }

    [Fact]
    public void One_build_names_a_wrong_field_a_missing_reference_and_a_wrong_text()
    {
        Write("src/Client/Dock.xml", """
            <Object>
              <Notice txt="x" />
              <Notice tuning="#lost" />
              <Notice text="fleet/nam" tuning="- nobody is in a hurry" />
              <Caption identifier="fleet/name" /><Caption identifier="fleet/nope" />
            </Object>
            """);
        Write("content/texts/fleet.csv", "Tag,English,German\nname,Fleet {0},Flotte {1}\n");
        Write("content/texts/crew.csv", "Tag,English\n");
        Write("src/Client/Dock.cs", """
            const string Texts = "fleet";
            LocaleTextContext lost = new("nobody", Texts), sign = new LocaleTextContext("nobody", "icons"), known = new LocaleTextContext("name", Texts);
            static LocaleTextContext Text(string key) => new(key, Texts);
            LocaleTextContext there = Text("name"), missing = Text("nobody");
            Popups.ShowTransientBox("nobody", Texts);
            Ask(new("nobody", Texts));
            """);

        var faults = Build().Check().Where(fault => !fault.IsWarning);

        Assert.Equal(
            ["crew.csv(1,1) BrokenRule", "fleet.csv(2,1) BrokenRule", "Dock.cs(2,1) UnknownText", "Dock.cs(4,1) UnknownText", "Dock.cs(5,1) UnknownText", "Dock.cs(6,1) UnknownText", "Dock.xml(2,4) UnwiredReference",
                "Dock.xml(2,11) UnknownField", "Dock.xml(3,11) MissingReference", "Dock.xml(4,11) UnknownText", "Dock.xml(5,47) UnknownText"],
            faults.Select(fault => $"{Path.GetFileName(fault.File)}({fault.Line},{fault.Column}) {fault.Error}"));
    }

    /// <summary>
    /// A number in a row is looked up where its attribute leads: hull in the rows of hulls.xml, and
    /// loca as the end of a text's key, so loca 8 needs navigation/marauder_name_only_8. A list is
    /// taken apart first. Of "5 -1 6" the 5 is there, -1 passes as none, and 6 alone is a fault.
    /// </summary>
    [Fact]
    public void Numbers_of_the_games_data_lead_to_rows_and_texts()
    {
        Write("content/server/hostiles.xml", "<hostiles>\n<hostile hull=\"1\" loca=\"7\" />\n<hostile hull=\"2\" loca=\"8\" />\n</hostiles>");
        Write("content/server/records/hulls.xml", "<Hulls>\n<hull_specs id=\"1\" component_defaults=\"5 -1 6\" />\n<component_specs id=\"5\" /><ship_tier_specs hull_id=\"1\" />\n</Hulls>");
        Write("content/texts/navigation.csv", "Tag,English,German\nmarauder_name_only_7,Raider,Plünderer\n");

        Assert.Equal(
            ["hostiles.xml(3) There is no text 'navigation/marauder_name_only_8'.", "hostiles.xml(3) hull 2 leads nowhere: there is no \"2\" in hulls.xml.",
                "hulls.xml(2) There is no text 'ships/ship_name_1'.", "hulls.xml(2) component_defaults 6 leads nowhere: there is no \"6\" in hulls.xml."],
            Build().Check().Where(fault => !fault.IsWarning).Select(fault => $"{Path.GetFileName(fault.File)}({fault.Line}) {fault.Message}").Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_crate_has_words_and_is_seen_closed_and_open()
    {
        Write("content/server/chests.xml", "<chests>\n<chest id=\"1\" />\n<chest id=\"2\" />\n</chests>");
        Write("content/server/records/pictures.xml",
            "<Rows><Entry identifier=\"chests/lootchest_1\" /><Entry identifier=\"chests/open_1\" /><Entry identifier=\"chests/lid_1\" /><Entry identifier=\"chests/lootchest_2\" /></Rows>");
        Write("content/texts/chests.csv", "Tag,English,German\nchest_name_1,Crate,Kiste\nchest_description_1,Metal,Metall\nchest_name_2,Basket,Korb\n");

        Assert.Equal(
            ["(3) There is no text 'chests/chest_description_2'.", "(3) id 2 leads nowhere: there is no \"chests/lid_2\" in pictures.xml.", "(3) id 2 leads nowhere: there is no \"chests/open_2\" in pictures.xml."],
            Build().Check().Where(static fault => Path.GetFileName(fault.File) == "chests.xml").Select(static fault => $"({fault.Line}) {fault.Message}").Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// A promise has to lead to something that can be given. The person potts exists with the
    /// number 8, but officers.xml has a row for 7 alone, so venn passes and potts doesn't. A plan
    /// whose output is a hull has to be in the starter kit; the same id with the output WARP
    /// doesn't.
    /// </summary>
    [Theory]
    [InlineData("missions/1", "<mission><reward><person who=\"potts\" /></reward></mission>", "'potts' is no officer: officer_specs.xml has no 8.")]
    [InlineData("missions/1", "<mission><reward><person who=\"venn\" /></reward></mission>", null)]
    [InlineData("records/plans", "<blueprint_specs id=\"2\" output_type=\"BLUEPRINT_OUTPUT_HULL\" />", "id 2 leads nowhere: there is no \"2\" in starter_kit.xml.")]
    [InlineData("records/plans", "<blueprint_specs id=\"1\" output_type=\"BLUEPRINT_OUTPUT_HULL\" /><blueprint_specs id=\"2\" output_type=\"BLUEPRINT_OUTPUT_WARP\" />", null)]
    public void What_players_are_promised_can_be_had(string table, string row, string? fault)
    {
        Write("content/faces.xml", "<faces />");
        Write("content/server/people.csv", "Id,Key,Gender,Group,Role,Line,English\n7,venn,f,crew,officer,,Orla Venn\n8,potts,m,crew,host,,Ferris Potts\n");
        Write("content/server/records/officers.xml", "<Officers><officer_specs id=\"7\" /></Officers>");
        Write("content/server/starter_kit.xml", "<starter_kit><plan id=\"1\" /></starter_kit>");
        Write($"content/server/{table}.xml", $"<rows>{row}</rows>");

        // Other kinds of fault and other files are left out, because these short tables lack much
        // that a full game has, such as texts.
        Assert.Equal(fault == null ? [] : [fault], Build().Check().Where(found => found.Error == ContentError.MissingReference && found.File.EndsWith($"{table}.xml", StringComparison.Ordinal)).Select(static found => found.Message));
    }

    /// <summary>
    /// A file that can't be read is told once, with the line where reading broke off. What points
    /// into it is not told as well: icon:star and crew/join stay silent, since icons.xml and
    /// crew.csv are damaged themselves. The wrong fleet/nam is still found, because fleet.csv can
    /// be read.
    /// </summary>
    [Fact]
    public void Damaged_files_are_told_beside_all_other_faults_and_not_what_misses_them()
    {
        Write("content/server/hostiles.xml", "<hostiles>\n<hostile hull=\"1\"\n</hostiles>");
        Write("content/server/territories.xml", "<territories>\n<territory></territories>");
        Write("content/server/galaxy.xml", "<galaxy>");
        Write("content/server/people.csv", "Id\n\"Venn");
        Write("content/server/settings.json", "{\n\"a\" 1 }");
        Write("content/faces.xml", "<faces>\n<face></faces>");
        Write("content/icons.xml", "<icons>\n<icon name=\"star\">\n</icons>");
        Write("content/texts/crew.csv", "Tag,English,German\n\"join,Join,Dabei\n");
        Write("src/Client/Crew.xml", "<Object><Image sprite=\"icon:star\" /><Notice text=\"crew/join\" tuning=\"-\" />\n<Notice text=\"fleet/nam\" tuning=\"-\" /></Object>");

        // The names are sorted by their bytes first. The second, stable sort then moves the
        // UnknownText to the end, as false comes before true.
        Assert.Equal(
            ["crew.csv(2) UnreadableFile", "faces.xml(2) UnreadableFile", "galaxy.xml(1) UnreadableFile", "hostiles.xml(3) UnreadableFile",
                "icons.xml(3) UnreadableFile", "people.csv(2) UnreadableFile",
                "settings.json(2) UnreadableFile", "territories.xml(2) UnreadableFile", "Crew.xml(2) UnknownText"],
            Build().Check().Where(static fault => !fault.IsWarning).Select(static fault => $"{Path.GetFileName(fault.File)}({fault.Line}) {fault.Error}").Order(StringComparer.Ordinal)
                .OrderBy(static fault => fault.EndsWith("UnknownText", StringComparison.Ordinal)));
    }

    /// <summary>
    /// The words that a table may use are taken from the source of the server: the strings that it
    /// asks for as elements and attributes, and the cases in ReadGoal, ReadCondition and Find.Read.
    /// The place counts too. The word ring is a step but no condition, and ship a condition but no
    /// reward, so both are refused in the wrong place although the server knows them.
    /// </summary>
    [Fact]
    public void The_server_knows_every_word_of_its_tables()
    {
        Write("src/LocalServer/Missions/MissionReader.Goals.cs", """
            file.Root.Elements("mission"), element.Elements("reward"), element.Element("needs"), Read(element, "id");
                private Goal ReadGoal(XElement goal)
                {
                    case "visit" or "ring": Read(goal, "place");
                }
                private Condition ReadCondition(XElement condition)
                {
                    case "ship" when condition.Attribute("grade") != null:
                }
            """);
        Write("src/LocalServer/Inventory/Find.cs", "    static Find Read(TableFile file, XElement line)\n    {\n        \"boost\" => Boost,\n    }");
        Write("content/server/missions/1.xml", """
            <missions>
              <mission id="1"><needs><ship grade="1" /></needs><ring place="1" /><reward><boost id="1" /><person id="1" /></reward></mission>
              <mission id="1"><place id="1" /></mission>
              <mission id="1"><needs><ring /></needs></mission>
              <mission id="1"><visit plaice="1" /></mission>
              <mission id="1"><reward><ship id="1" /></reward></mission>
            </missions>
            """);

        Assert.Equal(
            ["2 The server knows no <person>.", "3 <place> is no step of a mission. There are ring, visit.", "4 <ring> is no condition of a mission. There are ship.",
                "5 The server knows no 'plaice' of <visit>.", "6 <ship> is no reward. There are boost."],
            Build().Check().Where(static fault => fault.Error is ContentError.UnknownElement or ContentError.UnknownField).Select(static fault => $"{fault.Line} {fault.Message}"));
    }

    /// <summary>
    /// Covers three pairs of table and text: talk, places of the galaxy and missions. Each is
    /// compared in both directions, so a line that nobody says is a fault as much as a missing one.
    /// Ids have to be unique as well, across kinds of element (a Planet and a Station with 101) and
    /// across files (mission 7 in 1.xml and 2.xml).
    /// </summary>
    [Fact]
    public void Whoever_speaks_on_the_server_has_lines_in_every_language_and_each_row_a_number_of_its_own()
    {
        Write("content/server/talk.xml", "<talk>\n<moment name=\"hello\" />\n<moment name=\"bye\" />\n</talk>");
        Write("content/texts/hud.csv", "Tag,English,German\n");
        Write("content/server/talk.csv", "Tag,English,German\nhello.1,Hi {name},Hallo {nam}\nhello.dry.1,Yes?,\nlate.1,Late,Spät\n");
        Write("content/server/galaxy.xml", "<galaxy>\n<system id=\"1\"><Planet id=\"101\" /><Station id=\"102\" /></system>\n<system id=\"2\"><Station id=\"101\" place=\"dock\" /></system>\n</galaxy>");
        Write("content/server/place_names.csv", "Tag,English,German\nmine,{0} Mine,Mine {0}\n");
        Write("content/server/missions/1.xml", """
            <missions>
              <mission id="7"><visit><before lines="1 2" /><tap says="3" /></visit><choose next="3 4" /></mission>
            </missions>
            """);
        Write("content/server/missions/1.csv", "Tag,English,German\ntitle_7,A,B\nnarrative_7,A,B\nline_7001,A,B\nline_7003,A,B\nchoice_703,A,B\nline_7004,A,B\n");
        Write("content/server/missions/2.xml", "<missions>\n<mission id=\"7\" />\n</missions>");
        Write("content/server/missions/2.csv", "Tag,English\ntitle_7,A\nnarrative_7,A\n");

        Assert.Equal(
            ["1.csv(7) Nobody says 'line_7004': 1.xml doesn't name it.", "1.xml(2) 1.csv has no 'choice_704'.", "1.xml(2) 1.csv has no 'line_7002'.",
                "2.csv(1) The first line lacks the columns German, which other texts have.", "2.xml(2) The id 7 belongs to the <mission> in 1.xml(2) already.",
                "galaxy.xml(3) The id 101 belongs to the <Planet> in galaxy.xml(2) already.", "galaxy.xml(3) place_names.csv has no 'dock'.",
                "place_names.csv(2) Nobody says 'mine': galaxy.xml doesn't name it.",
                "talk.csv(2) 'hello.1' has the placeholders \"{name\" in English, but \"{nam\" in \"Hallo {nam}\".", "talk.csv(3) 'hello.dry.1' has no text in the column German.",
                "talk.csv(4) Nobody says 'late.1': talk.xml doesn't name it.", "talk.xml(3) talk.csv has no 'bye.1'."],
            Build().Check().Where(static fault => !fault.IsWarning).Select(static fault => $"{Path.GetFileName(fault.File)}({fault.Line}) {fault.Message}").Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// The tables of stars, people and ships say what a name is in each language, and a text whose
    /// English has the name must have it too. Russian may bend the ending, as in Корвейны for
    /// Корвейна. Of a person's full name the surname is enough, so クレイン is asked for. Two stars
    /// with one name in a language are a fault of the table itself.
    /// </summary>
    [Fact]
    public void Texts_call_stars_ships_and_people_as_the_game_does_in_their_language()
    {
        const string languages = "English,French,German,Spanish,Russian,Japanese\n";
        Write("content/server/galaxy.xml", "<galaxy>\n<system name=\"Branwick\" />\n<system name=\"Corvane\" />\n<system name=\"Halden\" />\n</galaxy>");
        Write("content/server/star_names.csv", "English,Russian,Japanese\nBranwick,Бранвик,ブランウィック\nCorvane,Корвейна,ブランウィック\n");
        Write("content/server/people.csv", "Id,Key,Gender,Group,Role,Line," + languages + "1,crane,f,home,officer,,Ibby Crane,Ibby Crane,Ibby Crane,Ibby Crane,Ибби Крейн,イビー・クレイン\n");
        Write("content/texts/ships.csv", "Tag," + languages + "ship_name_1,Gleaner,Glaneur,Raupe,Hormiga,Глинер,グリーナー\nship_name_60,Station,Station,Station,Estación,Станция,ステーション\n");
        // The first line is about a machine, a crane, which each language calls by its own word,
        // and the last about a plain station. Neither is told, although a person and a ship have
        // these names. In the third, French and German keep Crane as a name, and there Japanese is
        // held to it.
        Write("content/texts/fleet.csv", "Tag," + languages
            + "name,Crane at Branwick,Grue à Branwick,Kran bei Branwick,Grúa en Branwick,Кран в Бранвике,ブランウィックのクレーン\n"
            + "far,Off to Corvane,Vers Corvane,Auf nach Corvane,A Corvane,До Корвейны,Corvaneへ\n"
            + "crew,Crane’s Gleaner,Le Glaneur de Crane,Cranes Raupe,La Hormiga de Crane,Сборщик Крейн,クレーンのグリーナー\n"
            + "home,Station,Base,Station,Base,База,基地\n");

        Assert.Equal(
            ["fleet.csv(3) 'far' lacks ブランウィック, as the game calls Corvane in Japanese.", "fleet.csv(4) 'crew' lacks Глинер, as the game calls Gleaner in Russian.",
                "fleet.csv(4) 'crew' lacks クレイン, as the game calls Crane in Japanese.", "galaxy.xml(4) star_names.csv has no 'Halden'.",
                "star_names.csv(3) 'Corvane' is called 'ブランウィック' in Japanese, as is 'Branwick' in star_names.csv(2)."],
            Build().Check().Where(static fault => !fault.IsWarning).Select(static fault => $"{Path.GetFileName(fault.File)}({fault.Line}) {fault.Message}").Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// Upper and lower case count as equal, so Night shift collides with Night Shift. One language
    /// is enough: Tresor is told in German although the English names differ. Not everything alike
    /// is a fault: a name and its short form may agree, as may boost 7 and research 7, the titles
    /// of an event and of its news, and the two spellings of module 6.
    /// </summary>
    [Fact]
    public void No_two_things_have_one_name_in_any_language()
    {
        Write("content/server/people.csv", "Id,Key,Gender,Group,Role,Line,English,German\n1,night_shift,,,officers,,Night Shift,Nachtschicht\n");
        Write("content/texts/boosts.csv", "Tag,English,German\nboost_name_1,Night shift,Überstunden\nboost_name_short_1,Overtime,Überstunden\nboost_name_7,Gun Drill,Drill\nboost_buff_name_2,Vault,Tresor\n");
        Write("content/texts/event.csv", "Tag,English,German\ntitle_safe,A Safe Place,Tresor\n");
        Write("content/texts/news.csv", "Tag,English,German\ntitle_3,A Safe Place,Tresor\n");
        Write("content/texts/station.csv", "Tag,English,German\nstarbase_module_6,VAULT,TRESOR\nstarbase_module_6_name,Vault,Tresor\nresearch_name_7,Gun Drill,Drill\n");

        Assert.Equal(
            ["boosts.csv(2) 'boost_name_1' is called 'Night shift' in English, as is 'night_shift' in people.csv(2).",
                "station.csv(3) 'starbase_module_6_name' is called 'Tresor' in German, as is 'title_safe' in event.csv(2)."],
            Build().Check().Where(static fault => fault.Error == ContentError.DuplicateName).Select(static fault => $"{Path.GetFileName(fault.File)}({fault.Line}) {fault.Message}").Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Signs_stand_beside_their_numbers_as_the_language_has_them()
    {
        Write("content/texts/numbers.csv", "Tag,English,German,Arabic\nnumber_percent,{0:0.#%},{0:0.# %},{0:0.#%}\n");
        Write("content/texts/fleet.csv", "Tag,English,German,Arabic\nname,Fleet {0},Flotte {0},{0}\n"
            + "fine,25% <size=80%>of {0:0%},25 % <size=80%>von {0:0 %},{0:0%}\ngain,+{0},+{0},+{0}\n"
            + "blank,25 %,25%,25%\nplus,{1} +{0},{1} +{0},{1} +{0}\nshare,{0:0%},{0:0},{0:0%}\n");

        Assert.Equal(["fleet.csv(5)", "fleet.csv(5)", "fleet.csv(6)", "fleet.csv(7)"],
            Build().Check().Where(static fault => fault.Error == ContentError.BrokenRule).Select(static fault => $"{Path.GetFileName(fault.File)}({fault.Line})").Order(StringComparer.Ordinal));
    }

    [Fact]
    public void A_button_leads_to_a_section_that_there_is()
    {
        Write("src/Client/Dock.xml", "<Object><Notice section=\"Dock_List\" /></Object>");
        Write("src/Client/Dock.cs", "SectionID.Dock_List.Enter();\nSectionID.Dock.Enter();");
        // The hash takes each character in turn, multiplies the sum so far by 31 and adds the
        // character, in 32 bits that may overflow. Dock gives ((68 * 31 + 111) * 31 + 99) * 31 +
        // 107 = 2135635 and is right. Dock_List runs over into -1647426774, so 5 is wrong. Old is
        // let off by the remark behind it.
        Write("src/Client/SectionID.cs", "{\n    Dock = 2135635,\n    Dock_List = 5,\n    Old = 6, // of its first name\n}");

        var faults = Build().Check().Select(static fault => $"{Path.GetFileName(fault.File)}({fault.Line}) {fault.Message}").ToList();
        Assert.Contains("Dock.cs(2) No file makes the section Dock, so nobody gets there. There are Dock_List.", faults);
        Assert.Equal("SectionID.cs(3) The id of a section is the hash of its name: Dock_List = -1647426774,", Assert.Single(faults, static fault => fault.StartsWith("SectionID.cs")));
    }

    /// <summary>
    /// A quote is an @ with the key of another text. It is looked up once, so the missing hud/gone
    /// makes one fault for both languages, and it is compared like a placeholder, so German can't
    /// quote another text than English. In the last row the quote ends before the colon and may
    /// stand elsewhere in the sentence.
    /// </summary>
    [Fact]
    public void A_text_quotes_one_that_is_there_and_the_same_in_every_language()
    {
        Write("content/texts/hud.csv", "Tag,English,German\ngo,GO,LOS\nlost,Press @hud/gone,Klick auf @hud/gone\nother,Press @hud/go,Klick auf @hud/lost\nfaster,@hud/go: 20% faster,20% schneller: @hud/go\n");

        Assert.Equal(
            ["3 There is no text 'hud/gone' to quote.", "4 'other' has the placeholders \"@hud/go\" in English, but \"@hud/lost\" in \"Klick auf @hud/lost\"."],
            Build().Check().Where(static fault => !fault.IsWarning).Select(static fault => $"{fault.Line} {fault.Message}").Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Players_can_read_each_reason_that_the_server_gives()
    {
        Write("src/LocalServer/Docks/DockRefused.cs", """
            private const string Category = "dock";
            public static Refusal Full() => new(1, Category, "The dock is full.");
            public static Refusal Shut() => new(2, Category, "The dock is shut.");
            public static Refusal Gone() => Refusal.ForClient(3, Category, "The dock is gone.");
            """);
        Write("content/texts/shared_common.csv", "Tag,English\ndock_error_1,No room is left.\n");
        // Nobody looks there.
        Write("content/texts/dock.csv", "Tag,English\ndock_error_2,It is shut.\n");

        var fault = Assert.Single(Build().Check(), static fault => fault.Error == ContentError.UnknownText);
        Assert.Equal(("DockRefused.cs", 3), (Path.GetFileName(fault.File), fault.Line));
    }

    [Fact]
    public void What_events_count_has_its_text_its_icon_and_its_way()
    {
        Write("src/LocalServer/Tournaments/Deed.cs", """
            On<Feat.Arrived>("flown", icon: "leap", way: 2, Once),
            On<Feat.Sung>("sung", icon: "song", way: 3, Once),
            On<Feat.Slept>("slept", icon: "leap", way: Nowhere, Once),
            On<Feat.Woken>("woken", "leap", 2, Once),
            On<Feat.Dreamt>("dreamt", icon: "leap", way: 4, Once),
            """);
        Write("src/LocalServer/Beds/Bed.cs", "witnesses.Tell(player.Id, new Feat.Arrived()); new Feat.Sung(); new Feat.Dreamt();");
        Write("content/texts/event.csv", "Tag,English\ndeed_flown,Fly\ndeed_slept,Sleep\ndeed_dreamt,Dream\ngoal_flon,Fly {0} times\ngoal_count,{0}: {1}\n");
        Write("content/resources/Signs.xml", "<SpriteDatabase><assetTable><Entry identifier=\"Events/Icons/icon_leap\" /></assetTable></SpriteDatabase>");
        // The way of a deed is the id of a row here, whose domain and type need an entry in
        // Actions.xml. 2 has one under poi, 4 is a row without an entry, and 3 is no row at all.
        Write("content/server/records/action_specs.xml", """
            <Rows>
              <action_specs id="2" domain="DOMAIN_POI" action_type="ACTION_TYPE_VIEW" />
              <action_specs id="4" domain="DOMAIN_BED" action_type="ACTION_TYPE_VIEW" />
            </Rows>
            """);
        Write("content/resources/Missions/Actions.xml", "<ActionLocaleDomainSettingsList><poi domain=\"poi\"><view domain=\"poi\" actionType=\"view\" /></poi></ActionLocaleDomainSettingsList>");
        Write("content/server/events.xml", """
            <events>
              <event kind="daily_goals"><points for="flown" /></event>
              <event kind="daily_goals"><points for="slept" /></event>
              <event kind="standard"><points for="slept" /><points for="flwn" /><points for="flown" abroad="true" /></event>
            </events>
            """);

        // This small game has more faults than these, so the filter picks the messages that the
        // test is about by pieces of their words.
        var faults = Build().Check().Where(static fault => fault.Message.Contains("'sung'") || fault.Message.Contains("icon_song") || fault.Message.Contains("GO") || fault.Message.Contains("A deed begins")
            || fault.Message.Contains("'flwn'") || fault.Message.Contains("_abroad'") || fault.Message.Contains("Nobody can earn") || fault.Message.StartsWith("Nothing uses 'goal_"));
        Assert.Equal(["Deed.cs(2)", "Deed.cs(2)", "Deed.cs(2)", "Deed.cs(3)", "Deed.cs(4)", "Deed.cs(5)", "event.csv(5)", "events.xml(3)", "events.xml(4)", "events.xml(4)"],
            faults.Select(static fault => $"{Path.GetFileName(fault.File)}({fault.Line})").Order(StringComparer.Ordinal));
    }

    [Theory]
    [InlineData("territories", "<service id=\"1\" buff=\"31001\" from_tier=\"1\" />", "buff 31001 leads nowhere")]
    [InlineData("territories", "<service id=\"1\" buff=\"7\" from_tier=\"4\" />", "from_tier 4 leads nowhere")]
    [InlineData("territories", "<territory id=\"9\" overlay=\"1\" tier=\"1\" systems=\"1901 3\" embassy=\"5\" />", "systems 3 leads nowhere")]
    [InlineData("waves", "<challenge star=\"1902\" resource=\"2\" />", "star 1902 leads nowhere")]
    [InlineData("waves", "<challenge star=\"1901\" resource=\"2\"><wave><chest id=\"9\" /></wave></challenge>", "id 9 leads nowhere")]
    [InlineData("messages", "<message for=\"User:level >= 6 AND (User:level &lt; 9 OR Device:Name = &quot;x&quot;)\"><button to=\"drevan://link/star?id=1\" /></message>", null)]
    [InlineData("messages", "<message for=\"User:lvl > 6\" />", "Nobody answers for User:lvl. There are level.")]
    [InlineData("messages", "<message for=\"level over 6\" />", "The rule \"level over 6\" can't be read.")]
    [InlineData("messages", "<message for=\"(User:level > 6\" />", "The rule \"(User:level > 6\" can't be read.")]
    [InlineData("messages", "<message><button to=\"drevan://link/moon\" /></message>", "\"drevan://link/moon\" leads nowhere. There are drevan://link/star.")]
    public void What_wars_and_messages_name_exists(string table, string row, string? fault)
    {
        Write("src/Client/Star.links.xml", "<Object uriPath=\"drevan://link/star?id={0}\" />");
        Write("src/Client/Player.cs", "class Player : IAttributesProvider { [\"level\"] = static player => 1 }");
        Write("content/server/galaxy.xml", "<galaxy><system id=\"1901\" x=\"0\" y=\"0\"><WaveDefenseCentralEntity /><Planet id=\"5\" /></system></galaxy>");
        Write("content/server/records/rows.xml", "<Rows><resource_specs id=\"2\" /><consumable_buffs_specs buff_id=\"7\" /><Entry identifier=\"service_1\" /></Rows>");
        Write($"content/server/{table}.xml", $"<{table}>\n<tier level=\"1\" />\n{row}\n</{table}>");

        var found = Build().Check().Where(found => Path.GetFileName(found.File) == $"{table}.xml" && found.Error is ContentError.MissingReference or ContentError.WrongValue).ToList();
        Assert.Equal(fault == null ? 0 : 1, found.Count);
        // The row gives just the start of the message, so the message is cut to that length. With
        // a null fault the list is empty and this is not run, so fault is not null here.
        Assert.All(found, found => Assert.Equal((3, fault), (found.Line, found.Message[..fault!.Length])));
    }

    /// <summary>
    /// Costs are pairs of resource and amount, so in "2:9 9:120" the 9 in front of 120 is looked
    /// up, and the 9 behind 2 is an amount. The last row proves the other side: a 9 that is an
    /// amount, or stands in costs of an armada, is not taken for a resource.
    /// </summary>
    [Theory]
    [InlineData("<spec resource_id=\"9\" />", "resource_id 9")]
    [InlineData("<blueprint_specs craft_costs=\"2:9 9:120\" />", "craft_costs 9")]
    [InlineData("<alliance_config><creation_cost key=\"9\" value=\"2\" /></alliance_config>", "key 9")]
    [InlineData("<resource_conversion_specs id=\"9\" conversion_type=\"RESOURCES\" />", "id 9")]
    [InlineData("<armada costs=\"9 9\" /><blueprint_specs craft_costs=\"2:9\" /><spec resource_id=\"2\" cost_id=\"2\" />", null)]
    public void Prices_are_paid_with_what_there_is(string row, string? fault)
    {
        Write("content/server/records/resource_specs.xml", "<Resources><resource_specs id=\"2\" resource_id=\"Ironvar\" /><Entry identifier=\"resource/icon_2\" /></Resources>");
        Write("content/server/records/prices.xml", $"<Prices>\n{row}\n</Prices>");

        var found = Build().Check().Where(static found => found.Error == ContentError.MissingReference).ToList();
        Assert.Equal(fault == null ? [] : [$"prices.xml(2) {fault} leads nowhere: there is no \"9\" in resource_specs.xml."], found.Select(static found => $"{Path.GetFileName(found.File)}({found.Line}) {found.Message}"));
    }

    [Fact]
    public void A_row_without_names_of_its_own_has_those_of_its_number()
    {
        Write("content/server/records/rows.xml", """
            <Rows>
              <starbase_specs id="1" buff_ids="11 12"><levels /><levels><resources resource_id="7" /></levels></starbase_specs>
              <starbase_buffs_specs buff_id="11" modifier_code="108" ranked_buff_values="0 0.01" />
              <starbase_buffs_specs buff_id="12" modifier_code="136" ranked_buff_values="500"><id_refs loca_id="1054" /><attributes resources="7" /></starbase_buffs_specs>
              <resource_specs id="7" /><Entry identifier="resource/icon_2" />
            </Rows>
            """);

        Assert.Equal(
            ["3 There is no text 'starbase_modules/starbase_module_buff_name_108'.", "4 1 values stand here for the 2 levels of the module.", "4 There is no text 'starbase_modules/starbase_module_buff_name_1054'.",
                "5 There is no text 'materials/resource_name_7'.", "5 id 7 leads nowhere: there is no \"resource/icon_7\" in rows.xml."],
            Build().Check().Where(static fault => fault.Line > 2 && !fault.IsWarning).Select(static fault => $"{fault.Line} {fault.Message}").Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// Dock has a file of links and Yard has none, so Yard can stand in the menu without a way to
    /// reach it. Each of the two places wants to come after the other, and this circle adds no
    /// fault of the same kind, or Single would fail.
    /// </summary>
    [Fact]
    public void A_place_in_a_menu_has_a_link()
    {
        Write("src/Client/Dock.links.xml", "<Object sectionId=\"Dock\" />");
        Write("src/Client/Dock.place.xml", "<Object sectionID=\"Dock\" icon=\"icon:dock\" text=\"menu/dock\" after=\"Yard\" />");
        Write("src/Client/Yard.place.xml", "<Object sectionID=\"Yard\" icon=\"icon:yard\" text=\"menu/yard\" after=\"Dock\" />");

        var fault = Assert.Single(Build().Check(), static fault => fault.Error == ContentError.BrokenRule);
        Assert.Equal(("Yard.place.xml", "No link leads to 'Yard'."), (Path.GetFileName(fault.File), fault.Message[..24]));
    }

    /// <summary>It can be tried, but neither shipped nor left so.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_text_in_English_alone_is_told_and_refused_only_for_players(bool isForPlayers)
    {
        Write("content/texts/hud.csv", "Tag,English,French,German\nhi,Hello\n");
        Write("src/Client/Page.xml", "<Object tag=\"@hud/hi\" />");
        // Makes the build by hand, because Build leaves the last argument at its default. The
        // words of the fault stay the same; the flag decides whether it is a warning or stops the
        // build.
        var fault = Assert.Single(
            new ContentBuild(_root.FullName, [typeof(ContentBuildTests).Assembly], new ClientCode(_root.FullName), isForPlayers).Load().Check(), static fault => fault.Message.Contains("'hi'"));
        Assert.Equal(("'hi' has no text in French, German.", !isForPlayers), (fault.Message, fault.IsWarning));
    }

    /// <summary>
    /// Reads the texts of the real game and not those of the temporary folder. Missing translations
    /// fail the test, while other faults pass here. Assert.All goes on after a failure, so one run
    /// names all files that lack something.
    /// </summary>
    [Fact]
    public void Every_text_of_the_game_is_there_in_every_language() => Assert.All(
        Directory.EnumerateFiles(GameFonts.ContentFolder, "*.csv", SearchOption.AllDirectories).Where(static file => !file.Contains("node_modules")),
        static file => TextBook.Read(file, static fault => Assert.NotEqual(ContentError.MissingTranslation, fault.Error), out _));

    /// <summary>
    /// Page.xml uses both widgets as elements, and a template can be named like this when its first
    /// element has an id. Single looks at warnings as well, so this base must have no other fault
    /// of any kind.
    /// </summary>
    [Fact]
    public void A_template_beside_its_widget_has_an_id()
    {
        Write("src/Client.Screens/Features/Shop/NewThing.xml", "<Object />");
        Write("src/Client.Screens/Features/Shop/OldThing.xml", "<Object id=\"templates/OldThing\" />");
        Write("src/Client.Screens/Features/Shop/Page.xml", "<Object><NewThing /><OldThing /></Object>");

        Assert.Equal("<NewThing> can be included once the first element of its file has id=\"templates/NewThing\".", Assert.Single(Build().Check()).Message);
    }

    [Fact]
    public void An_empty_list_leads_to_where_it_can_be_filled()
    {
        Write("content/templates/EmptyList.xml", "<Object tag=\"{way}{words}\" />");
        // Page hands its own attributes on to the list, so the faults have to be found where Page
        // is used, in Dock.xml, and not in here.
        Write("content/templates/Page.xml", "<Object><EmptyList way=\"{way}\" words=\"{words}\" /></Object>");
        Write("src/Client/Dock.links.xml", "<Object uriPath=\"drevan://link/dock\" />");
        Write("src/Client/Dock.xml", """
            <Object>
              <EmptyList way="drevan://link/dock" words="x" /><Page way="- nobody can" />
              <EmptyList />
              <Page way="drevan://link/dokc" words="x" />
              <EmptyList way="drevan://link/dock" />
              <EmptyList way="- " />
            </Object>
            """);

        Assert.Equal([3, 4, 5, 6], Build().Check().Where(static fault => fault.Message.StartsWith("An empty list needs way")).Select(static fault => fault.Line));
    }

    /// <summary>
    /// A modifier in a record has an effect if the server asks for its number, and the proto ties
    /// the number to the name in code: MOD_SPEED = 1 is ClientModifierType.ModSpeed. Where it is
    /// asked for counts too. Modifier 2, which the rules of battle ask for, passes with
    /// trigger_code 25, but modifier 1 with the same trigger doesn't. Number 3 isn't in the
    /// enumeration at all.
    /// </summary>
    [Fact]
    public void The_server_asks_for_every_modifier()
    {
        Write("src/Client.Core/Protocol/Schemas/GameServer/Shared/enums.proto", "enum ClientModifierType {\n  MOD_SPEED = 1;\n  MOD_ALL_DAMAGE = 2;\n}");
        Write("src/LocalServer/Ships.cs", "Grow(ClientModifierType.ModSpeed)");
        Write("src/LocalServer/Battles/Rules.cs", "Effect(ClientModifierType.ModAllDamage)");
        Write("content/server/records/talents.xml", """
            <Talents>
              <talent modifier_code="1" trigger_code="24" /><talent modifier_code="2" trigger_code="25" />
              <talent modifier_code="1" trigger_code="25" />
              <talent modifier_code="3" />
            </Talents>
            """);

        Assert.Equal([(3, ContentError.BrokenRule), (4, ContentError.MissingReference)], Build().Check().Where(fault => !fault.IsWarning).Select(fault => (fault.Line, fault.Error)));
    }

    /// <summary>
    /// A text counts as used when code or a template could come to its key, also in parts: deed_won
    /// fits the interpolated deed_{kind}, in_port fits in_{0}, and ask_title comes from the
    /// argument "ask" and the ending that Ask adds. The server's Refuse keeps refused alive. The
    /// name of an object and a comment in XML don't count, so nobody is left over.
    /// </summary>
    [Fact]
    public void Texts_that_nobody_uses_are_told_and_those_that_are_put_together_are_not()
    {
        Write("content/texts/crew.csv", "Tag,English\njoin,Join\ndeed_won,Won\nask_title,Sure?\nin_port,In port\nlisted,Listed\nrefused,Refused\nnobody,Nobody\n");
        Write("src/Client/Crew.cs", """
            Say("join"); Say($"deed_{kind}"); Ask("ask"); Say("in_{0}"); Say("{0}_{1}");
            void Ask(string question) => Say(question + "_title");
            """);
        Write("src/Client/Crew.xml", "<Object name=\"nobody\"><Notice text=\"fleet/name\" tuning=\"-\" /><!-- crew/nobody --><Notice text=\"crew/listed\" tuning=\"-\" /></Object>");
        Write("src/LocalServer/Crew.cs", "Refuse(\"refused\");");

        Assert.Equal("Nothing uses 1 of these texts: nobody", Assert.Single(Build().Check(), static fault => fault.Error == ContentError.UnusedText).Message);
    }

    [Fact]
    public void An_effect_whose_chance_alone_grows_says_so()
    {
        Write("content/server/records/talents.xml", """
            <Talents>
              <officer_specs captain_maneuver_id="1" /><officer_specs captain_maneuver_id="2" />
              <talent buff_id="1" ranked_buff_values="1 0 0" ranked_chances="0.1 0.05 0.1" />
              <talent buff_id="2" ranked_buff_values="0.1 0.02 0.04" ranked_chances="1 0 0" />
              <talent buff_id="3" ranked_buff_values="1" ranked_chances="0.1 0.2" />
              <talent buff_id="4" ranked_buff_values="1" ranked_chances="0.1 0.2" ranked_value_type="BUFF_RANKED_VALUE_TYPE_CHANCE" />
              <talent buff_id="5" ranked_buff_values="0.1 0.2" ranked_chances="1 1" />
            </Talents>
            """);

        Assert.Equal([3, 5], Build().Check().Where(static fault => fault.Error == ContentError.BrokenRule).Select(static fault => fault.Line));
    }

    /// <summary>
    /// A hashed name is checked against the parameters of animators unless it is seen to go to a
    /// semaphore. That may happen by a field in the same class, by a property that another file
    /// uses, as Ship.cs does, or directly in the call. IsOpne goes nowhere, so it is taken for a
    /// parameter and not found.
    /// </summary>
    [Fact]
    public void A_semaphore_may_have_any_name_and_an_animator_only_what_it_knows()
    {
        Write("src/Client/Dock.cs", """
            static readonly int Open = NameHash.Of("IsOpne");
            static readonly int RenameCategory = NameHash.Of("rename_dock");
            public static int LeaveCategory { get; } = NameHash.Of("leave_dock");
            void Bind() => _rename.SetSemaphoreIdentifiers(RenameCategory, 0);
            void Ask() => SemaphoreManager.RaiseSemaphore(NameHash.Of("ask_dock"));
            """);
        Write("src/Client/Ship.cs", "new SemaphoreCallbackContainer<int>(null, null, Dock.LeaveCategory, 0);");
        // Neither an enumeration nor its member is a name that an animator knows.
        Write("src/Client/Lamp.cs", "NameHash.Of(\"State\"), NameHash.Of(\"Mood\"), NameHash.Of(\"Busy\")");
        Write("src/Client/Lamp.xml", "<Object><Animator><SwitchLayer Parameter=\"State\" Enum=\"Mood\" Default=\"Busy\" /></Animator></Object>");

        // The part between the first two quotes of the message is the name that was not found.
        Assert.Equal(["Busy", "IsOpne", "Mood"], Build().Check().Where(fault => !fault.IsWarning).Select(static fault => fault.Message.Split('\'')[1]).Order());
    }

    [Fact]
    public void A_class_tells_its_animator_only_what_one_of_its_templates_knows()
    {
        Write("src/Client/Lamp.cs", """
            static readonly int Lit = NameHash.Of("Lit");
            static readonly int Busy = NameHash.Of("Busy");
            void Show() { _animator.SetBoolSafe(Lit, true); _animator.SetBoolSafe(Busy, true); }
            """);
        Write("src/Client/Lamp.xml", "<Object><Animator><SwitchLayer Parameter=\"Lit\" /></Animator><Lamp animator=\".\" /></Object>");
        Write("src/Client/Gate.cs", "");
        Write("src/Client/Gate.xml", "<Object><Animator><SwitchLayer Parameter=\"Busy\" /></Animator></Object>");
        var fault = Assert.Single(Build().Check(), static fault => !fault.IsWarning);
        Assert.Equal((3, "The animator in _animator doesn't know 'Busy'."), (fault.Line, fault.Message[..46]));

        Write("src/Client/Gate.xml", "<Object><Animator><SwitchLayer Parameter=\"Busy\" /></Animator><Lamp animator=\".\" /></Object>");
        Assert.DoesNotContain(Build().Check(), static fault => !fault.IsWarning);
    }

    /// <summary>
    /// When a class sets a parameter from an enumeration, the layer has to name that enumeration
    /// and use its members as values. A missing Enum and a wrong one get the same fault. A reason
    /// after a dash takes the place of the Enum and allows a bare -1. IsBusy and Ships have no
    /// enumeration behind them, so their numbers may stay.
    /// </summary>
    [Theory]
    [InlineData("Parameter='Glow'", "1", "Beacon sets 'Glow' from Lamp.Light. Write Enum=\"Lamp.Light\" behind it, and members as values.")]
    [InlineData("Parameter='Glow' Enum='Mood'", "Busy", "Beacon sets 'Glow' from Lamp.Light. Write Enum=\"Lamp.Light\" behind it, and members as values.")]
    [InlineData("Parameter='Mood'", "1", "Beacon sets 'Mood' from Mood. Write Enum=\"Mood\" behind it, and members as values.")]
    [InlineData("Parameter='Glow' Enum='Lamp.Light'", "Full", null)]
    [InlineData("Parameter='Mood' Enum='- nobody is -1'", "-1", null)]
    [InlineData("Parameter='IsBusy'", "1", null)]
    [InlineData("Parameter='Ships'", "1", null)]
    public void States_that_code_has_names_for_go_by_these(string layer, string state, string? fault)
    {
        Write("src/Client/Beacon.xml", $"<Object>\n<Animator><SwitchLayer {layer}><SwitchCase Value='{state}' /></SwitchLayer></Animator><Beacon animator='.' /></Object>");

        Assert.Equal(fault == null ? [] : [(2, fault)], Build().Check().Where(static found => !found.IsWarning).Select(static found => (found.Line, found.Message)));
    }

    /// <summary>
    /// The rule goes over all files together: a slot that each of them leaves empty needs one
    /// reason somewhere. A dash says that the slot is empty on purpose, and the words behind it are
    /// the reason, so "-" and "- " are not enough.
    /// </summary>
    [Fact]
    public void A_slot_that_no_file_fills_has_its_reason_beside_it()
    {
        // A blank is no reason.
        foreach (string none in new[] { "- ", "-" })
        {
            Write("src/Client/Dock.xml", $"<Object>\n<Notice text=\"fleet/name\" tuning=\"{none}\" /></Object>");
            var fault = Assert.Single(Build().Check(), static fault => !fault.IsWarning);
            Assert.Equal((2, "Every file leaves 'tuning' of Notice empty"), (fault.Line, fault.Message[..42]));
        }

        // One reason is enough, and one file that fills the slot needs none.
        foreach (string other in new[] { "- nobody is in a hurry", "settings/fast" })
        {
            // Dock.xml still has the bare dash from the loop above, so whatever clears the fault
            // comes from this second file.
            Write("src/Client/Yard.xml", $"<Object><Notice text=\"fleet/name\" tuning=\"{other}\" /></Object>");
            Assert.DoesNotContain(Build().Check(), static fault => !fault.IsWarning);
        }
    }

    [Fact]
    public void News_name_icons_that_exist()
    {
        Write("content/resources/Signs.xml", "<Object><Entry identifier=\"toast_ship\" /><Entry identifier=\"armada_1\" /></Object>");
        Write("src/Client.Screens/ToastLocaleSettings.cs", """
            [Stored] public string ShipIconId = "toast_ship";
            [Stored] public string ArmadaIconId = "armada_{0}";
            [Stored] public string CaptainIconId = "people/tile_{0}";
            [Stored] public string ChestIconIdentifier = "toast_shop";
            """);
        var fault = Assert.Single(Build().Check(), static fault => fault.Error == ContentError.MissingReference);
        Assert.Equal((4, "There is no icon 'toast_shop'"), (fault.Line, fault.Message[..29]));
    }

    [Fact]
    public void A_screen_needs_what_shows_it()
    {
        Write("src/Client/Dock.xml", """
            <Object at="fill">
              <Canvas /><CanvasController />
              <Object><CanvasGroup /><Animator><VisibilityLayer /></Animator></Object>
              <Object><Canvas /><CanvasController /></Object>
            </Object>
            """);
        var fault = Assert.Single(Build().Check(), fault => !fault.IsWarning);
        Assert.Equal((4, ContentError.BrokenRule), (fault.Line, fault.Error));
    }

    [Fact]
    public void What_a_press_beside_it_closes_is_closed_by_Escape_too()
    {
        Write("src/Client/Dock.xml", """
            <Object>
              <Object name="tip"><VisibilityController closesFirst="true" /><Button clicked="#tip.Hide" /></Object>
              <Object name="question"><VisibilityController /><Button clicked="#question.Hide" /></Object>
            </Object>
            """);
        var fault = Assert.Single(Build().Check(), fault => !fault.IsWarning);
        Assert.Equal((3, ContentError.BrokenRule), (fault.Line, fault.Error));
    }

    [Fact]
    public void Only_what_a_class_can_do_without_may_be_none()
    {
        Write("src/Client/Dock.xml", "<Object>\n<Notice text=\"fleet/name\" tuning=\"- nobody is in a hurry\" />\n<Dial tuning=\"- nobody is in a hurry\" />\n</Object>");
        var fault = Assert.Single(Build().Check(), fault => !fault.IsWarning);
        Assert.Equal((3, ContentError.BrokenRule), (fault.Line, fault.Error));
    }

    /// <summary>
    /// Dock.xml lies in src/Client, but its class is found in src/Client.Screens alone at first. A
    /// Dock.cs in the right project ends the fault, even with the other one still there. The base,
    /// where no Dock.cs exists, isn't told either.
    /// </summary>
    [Fact]
    public void A_template_stands_in_the_project_of_its_class()
    {
        Write("src/Client.Screens/Dock.cs", "");
        Assert.Equal(ContentError.BrokenRule, Assert.Single(Build().Check(), fault => !fault.IsWarning).Error);

        Write("src/Client/Dock.cs", "");
        Assert.DoesNotContain(Build().Check(), fault => !fault.IsWarning);
    }

    /// <summary>
    /// The folder below src/Client isn't part of the name, so both files would be Dock in the
    /// bundle ui/screens. The fault comes from PackBundles, which returns what it finds as Check
    /// does.
    /// </summary>
    [Fact]
    public void Two_assets_of_a_bundle_need_two_names()
    {
        Write("src/Client/Old/Dock.xml", "<Object />");
        var fault = Assert.Single(Build().PackBundles(new OutputFolder(Path.Combine(_root.FullName, "out"))));
        Assert.Equal(ContentError.DuplicateName, fault.Error);
    }

    /// <summary>
    /// Goes the whole way from sources to a loaded object. There are two indexes: the one shipped
    /// with the game lists ui/screens, marked as packaged, and has settings under Missing, while
    /// master_index knows all bundles. Both must agree on the hash, or the game would take its own
    /// copy for an old one.
    /// </summary>
    [Fact]
    public void The_game_finds_what_the_build_packed()
    {
        var build = Build();
        Assert.DoesNotContain(build.Check(), fault => !fault.IsWarning);
        string packed = Path.Combine(_root.FullName, "out", "content");
        Assert.Empty(build.PackBundles(new OutputFolder(packed)));

        // The package folder is the parent of content, and it has to be set before OpenPackage
        // reads from it.
        AppInfo.PackageFolder = Path.GetDirectoryName(packed)!;
        var library = AssetLibrary.OpenPackage(typeof(ContentBuildTests).Assembly);
        var shipped = BundleIndex.Read(PackagedResources.Load<byte[]>("prebundle_master_index")!);
        var master = AssetBundle.Open(Path.Combine(packed, "bundles", "master_index"));
        var all = BundleIndex.Read(master.Read(master.Assets[0]));

        var screens = Assert.Single(shipped.Bundles);
        Assert.Equal("settings", Assert.Single(shipped.Missing).Name);
        Assert.Equal(screens.Hash, all.Bundles[screens.Id].Hash);
        // The id of a bundle is its position in the list of the master index, which is why it
        // serves as an index here and for dependencies.
        Assert.Equal("settings", all.Bundles[Assert.Single(screens.Dependencies)].Name);
        Assert.Equal(NameHash.Of("screens/Dock"), Assert.Single(screens.Assets).HashedId);

        // Opened ahead of the screens, so that the tuning which Dock refers to can be found when
        // Dock is loaded.
        var settings = Open(Path.Combine(packed, "bundles", "settings"));
        var request = Open(Path.Combine(packed, "Pre-Bundles", "ui", "screens.bundle")).LoadAsync("Dock");
        Assert.False(request.IsDone);
        // The load ends in a step of the loop, not in the call, so the asset may be taken only
        // after this.
        Loop.Step(0.1f);
        var dock = Assert.IsType<SceneObject>(request.Asset);
        var tuning = dock.GetComponent<Notice>()!.Tuning!;
        Assert.Equal(9, tuning.Speed);

        // Unloading destroys the assets as well. The variable keeps its reference, and the
        // engine's == reports it as null; the library must not hand it out again either.
        settings.Unload(withAssets: true);
        Assert.True(tuning == null);
        Assert.Null(library.Load("settings/fast", typeof(Tuning)));
    }

    /// <summary>
    /// A bundle with variants is written three times, and each one halves the width of its
    /// pictures: 64, 32, 16. The game asks for "sun" whichever it has loaded. The index lists the
    /// three behind master_index, so hd has the id 1 and names 2 and 3 as its others.
    /// </summary>
    [Fact]
    public void Pictures_come_in_three_qualities_under_one_name()
    {
        Write("content/bundles.xml", "<bundles><package folders=\"look\" /><bundle name=\"art\" folders=\"pictures screens settings\" variants=\"true\" /></bundles>");
        Directory.CreateDirectory(Path.Combine(_root.FullName, "content", "pictures"));
        // The content of the bitmap doesn't matter, as the test reads back just the bounds.
        using (var picture = new SKBitmap(64, 32))
        using (var png = picture.Encode(SKEncodedImageFormat.Png, 100))
            File.WriteAllBytes(Path.Combine(_root.FullName, "content", "pictures", "sun.png"), png.ToArray());

        string packed = Path.Combine(_root.FullName, "out");
        Assert.Empty(Build().PackBundles(new OutputFolder(packed)));

        var master = AssetBundle.Open(Path.Combine(packed, "bundles", "master_index"));
        var index = BundleIndex.Read(master.Read(master.Assets[0]));
        Assert.Equal(["master_index", "art.hd", "art.md", "art.ld"], index.Bundles.Select(bundle => bundle.FullName));
        Assert.Equal([2, 3], index.Bundles[1].OtherVariants.Select(id => (int)id));
        Assert.Equal([64, 32, 16], index.Bundles.Skip(1).Select(bundle =>
        {
            var file = AssetBundle.Open(Path.Combine(packed, "bundles", bundle.FullName));
            return SKBitmap.DecodeBounds(file.Read(file.Find("sun")!)).Width;
        }));
    }

    /// <summary>
    /// Follows what each bundle is made from. The picture scout.hull is drawn from models/Scout, so
    /// a wider hull changes art as well as ships, while a change of Dock.xml touches ui alone.
    /// </summary>
    [Fact]
    public void A_bundle_is_packed_anew_after_a_change_of_what_it_shows()
    {
        Write("content/bundles.xml", "<bundles><package folders=\"look\" /><bundle name=\"ui\" folders=\"screens settings\" /><bundle name=\"art\" folders=\"pictures\" /><bundle name=\"ships\" folders=\"models\" /></bundles>");
        Write("content/pictures/scout.hull", "models/Scout");
        WriteHull(1);
        string packed = Path.Combine(_root.FullName, "out");
        string[] all = ["art", "ships", "ui"];
        Assert.Equal(all, Changed());
        Assert.Empty(Changed());

        Write("src/Client/Dock.xml", "<Object><Notice text=\"fleet/name\" /></Object>");
        Assert.Equal(["ui"], Changed());
        WriteHull(0.25);
        Assert.Equal(["art", "ships"], Changed());
        // With the file of origins gone, nothing is known about the last run. The emptied ui comes
        // back whole, and the others must have the same bytes as before, so packing is repeatable.
        File.WriteAllText(Path.Combine(packed, "bundles", "ui"), "");
        File.Delete(packed + ".origins");
        Assert.Equal(["ui"], Changed());

        // The numbers of a hull are separated by commas, so 0.25 written with a decimal comma
        // would turn into two numbers.
        void WriteHull(double width) => Write("content/models/Scout.xml", FormattableString.Invariant($"<Object><Hull parts=\"rod steel 0,0,-2,1 0,0,2,{width}\" /></Object>"));

        // Packs with a new build and names the bundles whose bytes differ from those before, in
        // the order of all. A missing file counts as empty, so the first call reports all three.
        // RememberOrigins has to follow the packing, since the next run compares with what it
        // stores.
        string[] Changed()
        {
            var before = all.ToDictionary(name => name, Bytes);
            var output = new OutputFolder(packed);
            Assert.Empty(Build().PackBundles(output));
            output.RememberOrigins();
            return all.Where(name => !Bytes(name).AsSpan().SequenceEqual(before[name])).ToArray();
        }

        byte[] Bytes(string name) => File.Exists(Path.Combine(packed, "bundles", name)) ? File.ReadAllBytes(Path.Combine(packed, "bundles", name)) : [];
    }

    /// <summary>
    /// Walks through changes that may or must not let the last result stand. Each Last() is a new
    /// object, so what Keep stores has to come back from disk. Keep is called again after each
    /// refusal, so the next step starts from a result that holds and one change alone can break it.
    /// </summary>
    [Fact]
    public void Content_is_checked_anew_only_after_a_change_that_it_could_notice()
    {
        string packed = Path.Combine(_root.FullName, "out");
        Directory.CreateDirectory(packed);
        Write("src/Client/Fleets/Fleet.cs", "new LocaleTextContext(\"name\", \"fleet\")");
        string code = Path.Combine(_root.FullName, "game.dll");
        // A copy, so that the test can replace the assembly later without touching the one that is
        // running.
        File.Copy(typeof(ContentBuildTests).Assembly.Location, code);
        LastCheck Last() => new(_root.FullName, new ClientCode(_root.FullName), [code], packed);

        Assert.False(Last().StillHolds());
        Last().Keep();
        Assert.True(Last().StillHolds());

        // A constant without any name in it and a comment before the text are nothing that a check
        // of content reads, so the result still holds. Another key in the same file is.
        Write("src/Client/Fleets/Speed.cs", "const int Speed = 2;");
        Write("src/Client/Fleets/Fleet.cs", "// Its name.\nnew LocaleTextContext(\"name\", \"fleet\")");
        Assert.True(Last().StillHolds());
        Write("src/Client/Fleets/Fleet.cs", "new LocaleTextContext(\"rank\", \"fleet\")");
        Assert.False(Last().StillHolds());

        Last().Keep();
        // The same file that didn't matter before matters now, because it speaks to an animator.
        Write("src/Client/Fleets/Speed.cs", "void Show() => _animator.SetIntegerSafe(State, (int)speed);");
        Assert.False(Last().StillHolds());

        Last().Forget();
        Last().Keep();
        File.Copy(typeof(LastCheck).Assembly.Location, code, overwrite: true);
        Assert.False(Last().StillHolds());

        Last().Keep();
        Write("content/texts/fleet.csv", "Tag,English,German\nname,Ships {0},Flotte {0}\n");
        Assert.False(Last().StillHolds());

        Last().Keep();
        // The server gives the reasons for refusals, so a new file of that kind counts even while
        // it is empty.
        Write("src/LocalServer/DockRefused.cs", "");
        Assert.False(Last().StillHolds());
    }

    /// <summary>
    /// Waits until the reading in the background is over, then takes the one step that hands the
    /// result to the request. It adds the bundle to the current library, so there must be one, as
    /// OpenPackage leaves it; references between bundles are resolved through that.
    /// </summary>
    private static AssetBundle Open(string path)
    {
        var request = BundleRequest.FromFile(path);
        Assert.True(SpinWait.SpinUntil(() => Activity.IsIdle, 60_000));
        Loop.Step(0.1f);
        Assert.Null(request.Error);
        AssetLibrary.Current!.Add(request.Bundle!);
        return request.Bundle!;
    }

    /// <summary>
    /// Makes a new build each time, because Load reads the folder once and later changes would go
    /// unseen. The components that templates may use come from this test assembly. Painted pictures
    /// go below the root, so a second build of the same test finds them and Dispose removes them.
    /// </summary>
    private ContentBuild Build() =>
        new ContentBuild(_root.FullName, [typeof(ContentBuildTests).Assembly], new ClientCode(_root.FullName)) { Pictures = new(Path.Combine(_root.FullName, "painted")) }.Load();

    /// <summary>
    /// Replaces a file that exists, which is how tests change the base, and makes the folders on
    /// the way. The path is relative to the root.
    /// </summary>
    private void Write(string path, string text)
    {
        string file = Path.Combine(_root.FullName, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
