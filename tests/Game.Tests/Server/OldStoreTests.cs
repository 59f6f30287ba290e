using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Microsoft.Data.Sqlite;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Inventory;
using Orvex.LocalServer.Messages.GameServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>Players keep what they have when a new version lays out its tables otherwise.</summary>
public sealed class OldStoreTests : GameBench
{
    /// <summary>The tables as players have had them since the first version. Leave them as they are: they show whether each of them still becomes today's.</summary>
    private const string FirstForm = """
        create table moved_clock (ticks int);
        create table sign_in (source text, name text, master text, secret text, created text, primary key (source, name));
        create table player (
            id text primary key, master text, instance int, name text collate nocase, language text, accepted_terms int, created text,
            unique (instance, name), unique (master, instance));
        create table welcome (player text, feature text, primary key (player, feature)) without rowid;
        create table session (fingerprint text primary key, owner text, opened text);
        create table static_table (name text primary key, fingerprint text, message text, content blob);
        create table battle (id integer primary key autoincrement, initiator int, target int, battle text);
        create table battle_rest (fleet integer primary key, until text);
        create table peace_shield (player text primary key, resource int, since text, until text) without rowid;
        create table starbase (
            player text primary key, instance int, system int, planet int, place int, relocated text, unique (instance, planet, place));
        create table research (player text, project int, level int, primary key (player, project)) without rowid;
        create table due (id integer primary key autoincrement, kind text, subject text, time text, unique (kind, subject));
        create table boost_place (player text, id int, consumable int, until text, primary key (player, id)) without rowid;
        create table consumable (player text, id int, count int, primary key (player, id)) without rowid;
        create table boost (player text, buff int, since text, until text, primary key (player, buff)) without rowid;
        create table fleet (id integer primary key, player text, drydock int);
        create table ship (
            id integer primary key, player text, fleet int, hull int, tier int, level int, damage real, shield_damage real, changed text);
        create table docking_point (
            instance int, id int, left int, changed text, owner text, fleet int, collectable int, bonus real, primary key (instance, id)) without rowid;
        create table status_effect (fleet int, effect int, ends int, primary key (fleet, effect)) without rowid;
        create table deployed_fleet (
            id integer primary key, owner text, instance int, type int, name int, system int, x real, y real, state int, course text, docking_point int,
            cargo text, opponent int, battle_start text, battle_won int);
        create table resource (player text, id int, amount int, capacity int, primary key (player, id)) without rowid;
        create table owned_cosmetic (player text, id int, primary key (player, id)) without rowid;
        create table starbase_module (player text, id int, level int, primary key (player, id)) without rowid;
        create table profile (player text primary key, level int, xp int, first_steps int);
        create table worn_cosmetic (player text, type int, id int, primary key (player, type)) without rowid;
        create table text_category (name text primary key, fingerprint text, changed text);
        create table producer (player text, module int, amount int, counted text, harvested text, primary key (player, module)) without rowid;
        create table attack_warning (attacker integer primary key, id text, player text, fleet int, told text, lands text);
        create table notice (id integer primary key, player text, told text, content blob);
        create table job (uuid text primary key, player text, record blob);
        create table chest (id integer primary key autoincrement, player text, kind int);
        create table visited_system (player text, system int, primary key (player, system)) without rowid;
        create table journal (id integer primary key autoincrement, initiator text, target text, type int, header text, report text);
        create table ability_rest (ship int, ability int, ends int, primary key (ship, ability)) without rowid;
        create table skill_place (player text, id int, skill int, free_at text, primary key (player, id)) without rowid;
        create table shared_data (player text primary key, granted int) without rowid;
        create table taken_crate (guard integer primary key, back text);
        create table station_guns (id integer primary key, player text unique);
        create table deed (player text, name text, amount int, primary key (player, name)) without rowid;
        create table person (email text primary key, name text, secret text);
        create table cloud_file (player text, name text, data blob, primary key (player, name));
        create table group_member (owner text, list text, member text, primary key (owner, list, member)) without rowid;
        create table chat_message (
            id integer primary key, sender text, sender_name text, channel text, text text, time real, number int);
        create table first_reply (id text primary key, status int, type text, etag text, body blob, given text) without rowid;
        """;

    [Fact]
    public async Task TheFirstTablesBecomeTodaysAndLoseNothing()
    {
        await SignIn();
        var before = Json(await Game("POST sync"));
        var today = new List<string>();
        Restart(() =>
        {
            today = Form();
            BringBackTheFirstForm();
            Assert.NotEqual(today, Form());
        });

        var after = Json(await Game("POST sync"));
        foreach (var part in new[] { "starbase", "starbase_modules", "resources", "fleets", "ships" })
        {
            Assert.Equal(before[part]!.ToJsonString(), after[part]!.ToJsonString());
        }

        Restart(() => Assert.Equal(today, Form()));
    }

    /// <summary>A column may be declared wherever it belongs: rows are read by the places of their columns, also in a store that lacked it.</summary>
    [Fact]
    public async Task AColumnThatComesLaterStandsInItsPlace()
    {
        await SignIn();
        var before = Json(await Game("POST sync"));
        List<string> form = [], rows = [];
        var lacking = new Dictionary<string, string>();
        Restart(() =>
        {
            form = Form();
            foreach (var table in Ask("select name from sqlite_schema where type = 'table' and name not like 'sqlite_%' and name <> 'table_change'"))
            {
                // From its middle, and no key, which SQLite would not take out.
                var middle = Ask($"""
                    select name from pragma_table_info('{table}') where pk = 0 and cid < (select max(cid) from pragma_table_info('{table}'))
                    and name not in (select c.name from pragma_index_list('{table}') i, pragma_index_info(i.name) c) order by cid desc limit 1
                    """).SingleOrDefault();
                if (middle != null)
                {
                    Ask($"alter table {table} drop column {middle}");
                    lacking.Add(table, middle);
                }
            }

            rows = Rows();
        });
        Assert.True(lacking.Count > 20);
        Restart(() =>
        {
            Assert.Equal(form, Form());
            Assert.Equal(rows, Rows());
        });

        // All that the columns of others say, under their own names.
        List<string> Rows() => lacking.SelectMany(lack => Ask($"select '{lack.Key}', {string.Join(", ", Ask($"select name from pragma_table_info('{lack.Key}') where name <> '{lack.Value}' order by cid"))} from {lack.Key} order by 2, 3")).ToList();
    }

    /// <summary>Missions have got other steps since somebody left: they go on where they are about the same, and what they have done is paid.</summary>
    [Theory]
    [InlineData(5005, 500502, MissionState.ObjectivesComplete, 500503)]
    [InlineData(5006, 500602, MissionState.InProgress, 500601)]
    [InlineData(5006, 500602, MissionState.ObjectivesComplete, 500601)]
    [InlineData(5201, 520101, MissionState.ObjectivesComplete, 520102)]
    [InlineData(5209, 520901, MissionState.ObjectivesComplete, 520902)]
    public async Task WhoStandsAtAStepThatIsGoneFindsHisMissionAgain(long mission, long step, MissionState state, long today)
    {
        await SignIn();
        await Control($"give mission {mission}");
        Restart(() =>
        {
            var history = state == MissionState.ObjectivesComplete ? $"{step - 1} {step}" : $"{step - 1}";
            Ask($"update mission set step = {step}, state = {(int)state}, history = '{history}' where id = {mission}; delete from table_change where name = 'mission'");
        });

        var record = (await Game("POST sync")).PlayerEntityGroups.Single(static record => record.Type == EntityGroup.Types.Type.ActiveMissions).Group;
        var found = ActiveMissionsResponse.Parser.ParseFrom(record).ActiveMissions.Single(active => active.Id == mission);
        Assert.Equal((today, state), (found.ActiveObjective.Id, found.State));
        Assert.Equal(state == MissionState.ObjectivesComplete, found.ObjectiveHistory.Contains(today));
        if (state == MissionState.ObjectivesComplete)
        {
            Assert.Null((await Game("POST missions/complete_mission", $$"""{"mission_id": {{mission}}}""")).Error);
        }
    }

    /// <summary>Once an empty place on a ship was stored as the player's country writes -1, and none of their ships could be read any more.</summary>
    [Theory]
    [InlineData("\u061c-1")]
    [InlineData("\u22121")]
    public async Task ShipsThatWereStoredWithTheMinusOfACountryAreBack(string empty)
    {
        await SignIn();
        var before = Json(await Game("POST sync"))["ships"]!;
        var parts = before.AsObject().First().Value!["components"]!.AsArray().Select(static part => (long)part!).ToList();
        Assert.Contains(-1, parts);
        Restart(() => Ask($"update ship set parts = '{string.Join(' ', parts.Select(part => part == -1 ? empty : $"{part}"))}' where player = (select player from ship limit 1); delete from table_change where name = 'ship'"));
        Assert.Equal(before.ToJsonString(), Json(await Game("POST sync"))["ships"]!.ToJsonString());
    }

    /// <summary>The dock asks the headers who has destroyed a ship. Those of before named only fleets, and one that can't be read is in nobody's way.</summary>
    [Fact]
    public async Task ReportsOfBeforeTellWhichShipsWereLost()
    {
        const string Header = """{"id":1,"battle_type":0,"fleet_summary":[{"fleet_id":7,"final_ship_hps":[0]},{"fleet_id":8,"final_ship_hps":[5]}]}""";
        await SignIn();
        var player = (string)Account["instance_account"]!["account_id"]!;
        Restart(() => Ask($$"""
            insert into journal (initiator, target, type, header, report) values
                ('{{player}}', '', 0, '{{Header}}', '{"initiator_fleet_data":{"ship_ids":[70]},"target_fleet_data":{"ship_ids":[80,81]} }'), ('nobody', '', 0, '{', '');
            delete from table_change where name = 'journal'
            """));
        var sides = Json(await Game("POST sync"))["battle_result_headers"]!.AsArray().Single()!["fleet_summary"]!.AsArray();
        Assert.Equal(["[70]", "[80,81]"], sides.Select(static side => side!["ship_ids"]?.ToJsonString()));
    }

    /// <summary>They lay on a page of the alliance, which is closed to whoever has none.</summary>
    [Theory, InlineData("", 0), InlineData("alliance join AMBER", 1)]
    public async Task PresentsOfAnAllianceThatWasLeftAreInTheHold(string alliance, int apart)
    {
        await SignIn();
        if (alliance != "")
        {
            await Control(alliance);
        }

        await Control("give present 1");
        Restart(() => Ask("delete from table_change where name = 'chest'"));
        Assert.Equal(apart, Host.Get<Chests>().Of(Host.Get<AccountBook>().People().Single(), arePresents: true).Count());
    }

    private void BringBackTheFirstForm()
    {
        var (store, newer) = (Path.Combine(DataFolder, "server.db"), Path.Combine(DataFolder, "newer.db"));
        File.Move(store, newer);
        Ask(FirstForm);
        foreach (var line in Ask("select name, (select group_concat(name) from pragma_table_info(t.name)) from sqlite_schema t where type = 'table' and name not like 'sqlite_%'"))
        {
            var words = line.Split(' ');
            Ask($"attach '{newer}' as newer; insert into {words[0]} ({words[1]}) select {words[1]} from newer.{words[0]}");
        }

        Ask("update fleet set drydock = drydock - 16");

        // Officers came later: nobody had met them yet.
        Ask("delete from welcome where feature = 'FirstCrew'");
    }

    /// <summary>What tables and indexes hold, however they came to it.</summary>
    private List<string> Form() =>
    [
        .. Ask("select t.name, c.cid, c.name, c.type, c.\"notnull\", c.dflt_value, c.pk from sqlite_schema t, pragma_table_info(t.name) c where t.type = 'table' order by t.name, c.cid"),
        .. Ask("""
            select t.name, i."unique", (select group_concat(name) from pragma_index_info(i.name))
            from sqlite_schema t, pragma_index_list(t.name) i where t.type = 'table' order by 1, 2, 3
            """),
    ];

    private List<string> Ask(string sql)
    {
        using var store = new SqliteConnection($"Data Source={Path.Combine(DataFolder, "server.db")};Pooling=False");
        store.Open();
        using var command = new SqliteCommand(sql, store);
        using var reader = command.ExecuteReader();
        var rows = new List<string>();
        while (reader.Read())
        {
            rows.Add(string.Join(' ', Enumerable.Range(0, reader.FieldCount).Select(i => reader[i])));
        }

        return rows;
    }
}
