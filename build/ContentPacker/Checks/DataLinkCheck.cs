/*
 * Loads the XML files of fixed folders, picks numbers and names out of their attributes by XPath,
 * and reports those whose row, text or person is missing. Two tables drive it: s_links says which
 * rows must answer which names, s_texts which text each name needs. Check runs each path once over
 * all files and keeps the finds under the path itself, so its loops only look them up. People are
 * checked apart, as they go by keys that Faces.Everybody turns into ids. A new link is a new line
 * in a table, as long as its files lie directly in one of s_folders.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using System.Xml.XPath;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// The game's data names its rows, their texts and their models by numbers. One that leads nowhere would be noticed by players: as a failed
/// request, the key of a text, or an empty place.
/// </summary>
internal sealed class DataLinkCheck : IContentCheck
{
    /// <summary>
    /// These paths end in an attribute and can stand in the tables as they are. Find casts each
    /// node to XAttribute, so a path that ends in an element would throw.
    /// </summary>
    private const string Resource = "//resource_specs/@id", Module = "//starbase_specs/@id", Part = "//component_specs/@id", Effect = "//research_effects/@buff_id";
    /// <summary>
    /// These end in an element. They need an attribute behind them, or go through Texts or Picture,
    /// and may get a filter in between.
    /// </summary>
    private const string Talent = "//officer_ability_specs", Machine = "//forbidden_tech_specs", MachineEffect = "//forbidden_tech_buffs_specs";

    /// <summary>Looks, artifacts and ladders have pictures of their own.</summary>
    private const string Project = "//research_projects[@research_tree_id=//research_trees[not(@type) or @type='2' or @type='3']/@id]";
    /// <summary>
    /// Projects of trees of type 4. The inner path starts at the root of the same document, so a
    /// project is only found if its tree stands in the same file.
    /// </summary>
    private const string Artifact = "//research_projects[@research_tree_id=//research_trees[@type='4']/@id]";

    /// <summary>Events with a page of their own, and the stages of the duel among them.</summary>
    private const string Shown = "//event[@kind='standard' or @kind='server_clash_event' or @kind='minigame_stage']", Stage = "//event[@kind='minigame_stage']";

    /// <summary>What the owner of a territory can switch on there.</summary>
    private const string Boost = "/territories/service";

    /// <summary>What is paid, worked for and won, by the names that the messages have for it.</summary>
    private const string Thing = "//*[not(self::resource_specs)]/@*[contains(name(),'resource_id') and name()!='harvesting_resource_id'] | /*/spec/@cost_id | /*/resource_config/@*[contains(name(),'currency_id') or name()='primary_resources']"
        + " | /*/*/*[self::creation_cost or self::allowed_contributions]/@key | /*/resource_conversion_specs[@conversion_type='RESOURCES']/@id | /*/officer_specs/@intel_type"
        + " | /*/*/attributes/@resources | /*/battle_config/@starbase_stealable_resources | /*/starbase_specs/*/@resource_type";

    /// <summary>Each with how much of it, as in "2:120 5:12".</summary>
    private const string Things = "/*/*/@*[name()='craft_costs' or name()='repair_costs' or name()='base_costs' or name()='levelup_costs' or name()='tierup_costs' or name()='forbidden_tech_slot_1_cost']"
        + " | /*/forbidden_tech_removal_costs_specs/@costs | /*/forbidden_tech_upgrade_costs_specs/*/@costs | /*/scrapyard_specs/@resources";

    /// <summary>
    /// The values are keys of people and not numbers, so they are looked up in Faces.Everybody and
    /// stand in neither table.
    /// </summary>
    private const string Person = "//mission//@who | //mission/@from | //task/@leader";
    /// <summary>
    /// People who must be officers as well. Person covers these places too, so a key that nobody
    /// has is reported there and passed over here.
    /// </summary>
    private const string Recruit = "//mission/reward/person/@who | //mission/*[self::recruit or self::train or self::seat]/@who", Officer = "//officer_specs/@id";

    /// <summary>
    /// What the levels of a module cost. Each such resource needs a picture of its own form, and
    /// must also be named by a buff with the modifier code 136.
    /// </summary>
    private const string ModulePrice = "/*/starbase_specs/levels/resources/@resource_id";

    /// <summary>Whatever can be found in a crate, bought or earned.</summary>
    private const string Good = "//*[self::chest or self::offer or self::reward or self::prize or self::winner or self::wave]";

    /// <summary>
    /// Each crate needs three pictures: for the id 7 these are chests/lootchest_7, chests/open_7
    /// and chests/lid_7. The filter keeps other entries out of the set of rows, and so out of the
    /// files that the message names.
    /// </summary>
    private const string Crate = "/chests/chest/@id", CratePicture = "//Entry[starts-with(@identifier,'chests/')]/@identifier";

    /// <summary>
    /// Only the files directly inside are read, which is why folders stand here beside their own
    /// subfolders. Rows in a folder that is not listed count as missing. A folder that does not
    /// exist is skipped.
    /// </summary>
    private static readonly string[] s_folders = ["server", "server/missions", "server/records", "settings/lookups", "models/station", "resources/Consumables", "resources/Events",
        "resources/Interstitials", "resources/Inventory", "resources/Map", "resources/Minigames/Stages", "resources/Officers", "resources/ServerTransfer", "resources/Shop", "resources"];

    /// <summary>Where numbers are named, where they have to stand, and as what.</summary>
    private static readonly (string Names, string Rows, string Form)[] s_links =
    [
        ("//hostile/@hull", "//hull_specs/@id", "{0}"),
        ("//hostile/@cargo", Resource, "{0}"),
        ("//hostile/@crate | //offer/@crate | " + Good + "/chest/@id", Crate, "{0}"),
        (Good + "/resource/@id | //price/@resource | //faction/@money | //donate/@resource | //store/@resource", Resource, "{0}"),
        (Good + "/boost/@id", "/StaticSyncConsumableSpecsResponse/spec/@id", "{0}"),
        (Good + "/plan/@id | //mission/build/@ship", "//blueprint_specs/@id", "{0}"),
        ("//blueprint_specs[@output_type='BLUEPRINT_OUTPUT_HULL']/@id", Good + "/plan/@id | /starter_kit/plan/@id", "{0}"),
        (Good + "/officer/@id", Officer, "{0}"),
        (Good + "/tech/@id", "//forbidden_tech_specs/@id", "{0}"),
        (Good + "/look/@id", "//cosmetics/@id", "{0}"),
        (Crate, CratePicture, "chests/lootchest_{0}"),
        (Crate, CratePicture, "chests/open_{0}"),
        (Crate, CratePicture, "chests/lid_{0}"),
        ("//offer/@picture", "//Entry/@identifier", "{0}"),
        ("//offer/@bucket", "//bucket/@id", "{0}"),
        ("//offer/@part_of", "//offer/@id", "{0}"),
        ("//event/@of", "//event/@key", "{0}"),
        ("//event/@bucket", "//bucket/@name", "{0}"),
        ("//event/@pass | //event/points/@resource", Resource, "{0}"),
        (Shown + "/@picture", "//Entry/@identifier", "Events/{0}/LargeImage"),
        (Shown + "/@picture", "//DynamicSpriteDatabase/@resources", "pictures/events/{0}"),
        (Stage + "/@key", "/StageSettings/@Id", "{0}"),
        ("/StageSettings/@Id", Stage + "/@key", "{0}"),
        ("//standing/@faction | //mission/*/@faction", "//faction_specs/@id", "{0}"),
        ("//mission/raise/@module | //needs/module/@id | //tap/@module", Module, "{0}"),
        ("//mission/mine/@resource | //mission/dock/@resource", "//system/*/@harvesting_resource_id", "{0}"),
        ("//mission//@place | //mission/@at", "//system/*/@id", "{0}"),
        ("//mission//@system | //mission//@star", "//system/@id", "{0}"),
        ("//mission/hunt/@hostile", "/hostiles//@loca", "{0}"),
        ("//mission/needs/mission/@id", "//mission/@id", "{0}"),
        ("//mission/@ship", "//hull_specs/@id", "{0}"),
        ("//mission/@prop", "//MissionPropDefinition/@longKey", "{0}"),
        ("//system/*/@harvesting_resource_id", "//mining_setups/@resource_id", "{0}"),
        ("//hull_specs/@component_defaults", Part, "{0}"),
        ("//component_specs/@upgrade_ids", Part, "{0}"),
        ("//hull_specs/@id", "//ship_tier_specs/@hull_id", "{0}"),
        ("//hull_specs/@activated_abilities_ids", "//spec[@ability_type]/@id", "{0}"),
        ("//starbase_specs/@buff_ids", "//starbase_buffs_specs/@buff_id", "{0}"),
        ("//research_projects/@buff_effects_ids", Effect, "{0}"),
        (Picture(Project), "//Entry[starts-with(@identifier,'research_')]/@identifier", "research_{0}"),
        ("//research_trees/@projects", "//research_projects/@id", "{0}"),
        ("//requirements[@type='REQUIREMENT_TYPE_MODULE_LEVEL']/@target_id", Module, "{0}"),
        ("//requirements[@type='REQUIREMENT_TYPE_RESEARCH_LEVEL']/@target_id", "//research_projects/@id", "{0}"),
        (Thing, Resource, "{0}"),
        (Picture("//resource_specs"), "//Entry[starts-with(@identifier,'resource/icon_')]/@identifier", "resource/icon_{0}"),
        (ModulePrice, "//Entry[starts-with(@identifier,'resource_')]/@identifier", "resource_{0}"),
        (ModulePrice, "//starbase_buffs_specs[@modifier_code='136']/attributes/@resources", "{0}"),
        (Things, Resource, "{0}"),
        ("/galaxy/lane/@toll_resource | /events/event/way/@resource | /starter_kit/resource/@id", Resource, "{0}"),
        ("//officer_specs/@captain_maneuver_id | //officer_specs/@officer_ability_id | //officer_specs/@below_decks_ability_id", Talent + "/@buff_id", "{0}"),
        (Picture(Talent), "//Entry[starts-with(@identifier,'talent_')]/@identifier", "talent_{0}"),
        ("//forbidden_tech_specs/tiers/@buff_effects_ids", MachineEffect + "/@buff_id", "{0}"),
        (Picture(Machine), "//Entry[starts-with(@identifier,'forbiddentech/')]/@identifier", "forbiddentech/token_{0}"),
        ("//spec/@research_id", "//research_projects/@id", "{0}"),
        (Module, "//ModuleDefinition/@longKey", "{0}"),
        (Module, "//Object[starts-with(@name,'locator_')]/@name", "locator_{0}"),
        ("/looks/*/@asset", "//BuildingBlockDefinition/@longKey", "{0}"),
        ("/looks/star/@asset", "/NavigationStarSettings/kinds/kind/@ArtId", "{0}"),
        ("/waves/challenge/@star", "//system[WaveDefenseCentralEntity]/@id", "{0}"),
        ("//system[WaveDefenseCentralEntity]/@id", "/waves/challenge/@star", "{0}"),
        ("/waves/challenge/@resource | /territories//cost/@resource", Resource, "{0}"),
        ("/territories/territory/@systems", "//system/@id", "{0}"),
        ("/territories/territory/@embassy", "//system/Planet/@id", "{0}"),
        ("/territories/territory/@tier | /territories/service/@from_tier", "/territories/tier/@level", "{0}"),
        (Boost + "/@buff", "//consumable_buffs_specs/@buff_id", "{0}"),
        (Boost + "/@id", "//Entry[starts-with(@identifier,'service_')]/@identifier", "service_{0}"),
        ("/messages/message/@place", "//InterstitialPlacement/@PlacementId", "{0}"),
        ("/messages/message/@during", "//event/@key", "{0}"),
        ("/worlds/world/@id", "//DynamicSpriteDatabase/@resources", "pictures/servers/server_{0}"),
        ("/worlds/world/@id", "//Entry/@identifier", "Servers/server_{0}"),
        ("/worlds/world[position()>1]/@id", "/neighbours/neighbour/@world", "{0}"),
        ("/neighbours/neighbour/@world | /alliances/alliance/@world", "/worlds/world/@id", "{0}"),
        ("/news/article[not(@file)]/@picture", "//GameNewsAssetDefinition/@stringKey", "{0}"),
    ];

    /// <summary>
    /// Where numbers are named, and the category and key of the text that each needs. A hostile
    /// whose loca is 12 needs navigation/marauder_name_only_12. The same names may stand on several
    /// lines, one for each text, and a filter in the path leaves out rows that need none.
    /// </summary>
    private static readonly (string Names, string Category, string Key)[] s_texts =
    [
        (Texts("//hull_specs"), "ships", "ship_name_{0}"),
        ("//hostile/@loca", "navigation", "marauder_name_only_{0}"),
        (Crate, "chests", "chest_name_{0}"),
        (Crate, "chests", "chest_description_{0}"),
        ("//offer/@category", "bundle", "category_{0}"),
        ("//BundleGroupConfig[not(starts-with(@category,'refining'))]/@category", "bundle", "keeper_{0}"),
        ("//event[not(@kind='daily_goals' or @pass)]/@key", "event", "title_{0}"),
        ("//event[not(@kind='daily_goals' or @pass or @of)]/@key", "event", "desc_{0}"),
        (Shown + "/@key", "event", "subtitle_{0}"),
        (Module, "starbase_modules", "starbase_module_{0}"),
        (Module, "starbase_modules", "starbase_module_{0}_name"),
        (Module, "starbase_modules", "starbase_module_{0}_description"),
        (Texts("//starbase_buffs_specs"), "starbase_modules", "starbase_module_buff_name_{0}"),
        (Texts("//research_projects"), "research", "research_project_name_{0}"),
        (Texts("//resource_specs"), "materials", "resource_name_{0}"),
        (Texts("//officer_specs"), "officer_names", "officer_name_{0}"),
        (Texts("//officer_specs"), "officers", "officer_desc_{0}"),
        ("//officer_specs/@synergy_loca_id", "officers", "fleet_officer_synergy_group_{0}"),
        (Texts(Talent), "officer_buffs", "officer_ability_name_{0}"),
        (Texts(Talent), "officer_buffs", "officer_ability_short_desc_{0}"),
        (Texts(Talent), "officer_buffs", "officer_ability_desc_{0}"),
        (Texts(Talent + "[@trigger_code='25']"), "officer_buffs", "officer_ability_used_{0}"),
        (Texts(Machine), "forbidden_tech", "forbidden_tech_name_{0}"),
        (Texts(Machine), "forbidden_tech", "forbidden_tech_name_short_{0}"),
        (Texts(Machine), "forbidden_tech", "forbidden_tech_description_{0}"),
        (Texts(MachineEffect), "forbidden_tech", "forbidden_tech_buff_name_{0}"),
        (Texts(MachineEffect), "forbidden_tech", "forbidden_tech_buff_desc_{0}"),
        (Texts(MachineEffect + "[@trigger_code='25']"), "forbidden_tech", "forbidden_tech_short_desc_{0}"),
        (Boost + "/@id", "territory_capture", "service_name_{0}"),
        (Boost + "/@id", "territory_capture", "service_info_{0}"),
        ("/messages/message/@id", "interstitials", "title_{0}"),
        ("/messages/message/@id", "interstitials", "words_{0}"),
        ("/messages/message/button/@text", "interstitials", "{0}"),
        ("/messages/message[@kind='screen']/@id", "interstitial_images", "picture_{0}"),
        ("/worlds/world/@id", "server_transfer", "server_transfer_server_{0}"),
        ("/worlds/world/@id", "server_transfer", "server_transfer_about_{0}"),
        ("/worlds/world/@region", "server_transfer", "server_transfer_region_{0}"),
        ("/news/article/@id", "news", "title_{0}"),
        ("/news/article/@id", "news", "summary_{0}"),
        ("/news/article/@id", "news", "message_{0}"),
        ("/news/article/@id", "news", "long_description_{0}"),
        ("/news/article/@id", "news", "seen_on_{0}"),
        ("//ConsumableCategoryConfig/@locaId", "consumables", "inventory_group_header_caps_{0}"),
        ("//ConsumableCategoryConfig[@id!='99']/@locaId", "inventory", "inventory_group_header_{0}"),
        (Texts(Artifact), "artifact_hall", "artifact_name_{0}"),
        (Texts(Artifact), "artifact_hall", "artifact_description_{0}"),
        (Texts(Artifact), "artifact_hall", "artifact_lore_{0}"),
    ];

    public bool ReadsFilesOnly => true;

    /// <summary>
    /// Texts("//hull_specs") gives the loca_id of each id_refs below a hull, and for hulls without
    /// id_refs their own id.
    /// </summary>
    private static string Texts(string rows) => Named(rows, "loca_id");

    /// <summary>
    /// The same choice with art_id, so a row may share the picture of another by naming its number.
    /// </summary>
    private static string Picture(string rows) => Named(rows, "art_id");

    /// <summary>The server reads it in the same way: without a name of their own, rows have that of their number, and effects that of what they change.</summary>
    private static string Named(string rows, string name) => $"{rows}/id_refs/@{name} | {rows}[not(id_refs)]/@*[name()='id' or name()='modifier_code']";

    /// <summary>
    /// The order matters: all files are loaded first, then all paths are searched, and only then is
    /// anything compared, since a link may lead from one file into another.
    /// </summary>
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        // The content folder is the neighbour of the source folder.
        string root = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content"));
        // Set by the callback while the files load. The ToList below makes that happen before the
        // flag is read, and keeps the files from being loaded anew for each path.
        bool isDamaged = false;
        // The sorting gives the faults the same order on each machine, as the file system promises
        // none.
        var files = s_folders.Select(folder => Path.Combine(root, folder)).Where(Directory.Exists)
            .SelectMany(static folder => Directory.GetFiles(folder, "*.xml")).Order(StringComparer.Ordinal).Select(file => (Path: file, Xml: ContentException.LoadXml(file, fault =>
            {
                // One damaged file is enough, whichever it is: the flag does not tell which rows
                // were lost.
                isDamaged = true;
                report(fault);
            }))).ToList();
        // Distinct is needed because many paths recur in the tables, and ToDictionary would throw
        // on the second. The inner ToList makes each search run on its parallel worker instead of
        // later in the loops. The workers share the documents, so Find must not change them.
        // Person and Recruit stand in no table and are added by hand. Of "2:120 5:12" Find keeps 2
        // and 5, but only when the path is Things itself; a longer path built from it would keep
        // the amounts.
        var found = s_links.SelectMany(static link => new[] { link.Names, link.Rows }).Concat(s_texts.Select(static text => text.Names)).Append(Person).Append(Recruit).Distinct()
            .AsParallel().Select(path => (path, Places: Find(path).ToList())).ToDictionary(static entry => entry.path, static entry => entry.Places);

        // A link looks one way only. Where both sides must answer each other, as stages of the
        // duel and their settings do, the table has a line for each direction.
        foreach (var (names, rows, form) in s_links)
        {
            // Ids are compared as text, so "07" would not find "7". The names of the files are
            // only for the message, which tells where the rows that do exist stand.
            var (known, places) = (found[rows].Select(static row => row.Id).ToHashSet(), string.Join(" or ", found[rows].Select(static row => Path.GetFileName(row.File)).Distinct()));
            // The missing rows stood in the damaged file.
            if (isDamaged && known.Count == 0)
                continue;
            // The form is filled with the name and not taken off the row: 12 with "research_{0}"
            // is known if an entry is called "research_12".
            foreach (var (file, place, id) in found[names].Where(name => !known.Contains(string.Format(null, form, name.Id))))
                report(ContentFault.At(file, place, ContentError.MissingReference, $"{place.Name} {id} leads nowhere: there is no \"{string.Format(null, form, id)}\" in {places}."));
        }

        // No damaged file is excused here, as the texts come from content.Texts and not from the
        // files loaded above.
        foreach (var (names, category, key) in s_texts)
        {
            foreach (var (file, place, id) in found[names].Where(name => !content.Texts.Contains(category, string.Format(null, key, name.Id))))
                report(ContentFault.At(file, place, ContentError.UnknownText, $"There is no text '{category}/{string.Format(null, key, id)}'."));
        }

        // Everybody has the keys of people, each with an id as its value; here only the key has to
        // exist.
        foreach (var (file, place, key) in found[Person].Where(name => !content.Tree.Faces.Everybody.ContainsKey(name.Id)))
            report(ContentFault.At(file, place, ContentError.MissingReference, $"people.csv has nobody called '{key}'."));

        // Officer is not added by hand above: it is among the finds because s_links uses it for
        // rows. Without that line this lookup would throw.
        var officers = found[Officer].Select(static officer => officer.Id).ToHashSet();
        // Goes from the key by way of the person's id to the officers. With no officers at all, as
        // when their table could not be read, nobody is reported. The message may index Everybody
        // directly, since only keys that it has get through the filter.
        foreach (var (file, place, key) in found[Recruit].Where(name => officers.Count > 0 && content.Tree.Faces.Everybody.TryGetValue(name.Id, out string? id) && !officers.Contains(id)))
            report(ContentFault.At(file, place, ContentError.MissingReference, $"'{key}' is no officer: officer_specs.xml has no {content.Tree.Faces.Everybody[key]}."));

        // Several numbers are separated by spaces, and -1 is none. Behind a colon stands how much of it.
        IEnumerable<(string File, XAttribute Place, string Id)> Find(string path) =>
            from file in files
            from XAttribute place in (IEnumerable)file.Xml.XPathEvaluate(path)
            from word in place.Value.Split(' ')
            let id = path == Things ? word.Split(':')[0] : word
            where id is not ("" or "-1")
            select (file.Path, place, id);
    }
}
