/*
 * Runs the parsers of single reply keys on small values and compares the models they give. Parse
 * feeds each value to the parser twice, once from a stream and once from a whole document, so the
 * two ways of reading cannot drift apart. Most tests loop over both models, and a value that gets
 * logged therefore shows up in Logged twice. The last two tests cover the envelope around the
 * models and the rule that no two parsers share a key.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Parsers;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class ModelParserTests : JsonCase
{
    static readonly DateTimeFactory Clock = new();

    /// <summary>Reads the value both as it streams by and from a whole document; the stream must end behind it.</summary>
    static IEnumerable<T> Parse<T>(BaseModelParser parser, string value) where T : GSModel
    {
        // The "next" key behind the value is the probe: a parser that reads too little or too much
        // leaves the stream somewhere else, and the key is not found.
        using var stream = new FullJsonIncrementalParsable($$"""{"{{parser.Key}}":{{value}},"next":1}""");
        using IEnumerator<string> keys = stream.GetIncrementalKeyEnumerator(true);
        Assert.True(keys.MoveNext());
        // The method runs only as far as the caller enumerates, so the checks after this line need
        // a caller that goes through both models.
        yield return Assert.IsType<T>(parser.Parse(stream));
        Assert.True(keys.MoveNext());
        Assert.Equal("next", keys.Current);
        yield return Assert.IsType<T>(parser.Parse(new FullJsonNetParsable(value)));
    }

    [Fact]
    public void Inactive_fleets_of_others_are_dropped()
    {
        const string fleets = """{"1":{"is_active":true},"2":{"is_active":false},"3":null}""";
        // Only fleet 1 is active. Fleet 2 and the null entry are dropped for other players, but
        // one's own fleets are kept, all three of them.
        foreach (DeployedFleets model in Parse<DeployedFleets>(new DeployedFleetParser(Clock), fleets))
            Assert.Equal(new long[] { 1 }, model.Fleets.Keys);
        foreach (MyDeployedFleets model in Parse<MyDeployedFleets>(new MyDeployedFleetParser(Clock), fleets))
            Assert.Equal(3, model.Fleets.Count);
    }

    /// <summary>
    /// An amount comes either as an object with a possible cap or as a bare number. Without a cap
    /// the resource is missing from ResourceCaps and nothing is printed after the slash.
    /// </summary>
    [Theory]
    [InlineData("""{"2":{"current_amount":500,"upper_capacity":1000},"3":{"current_amount":7}}""", "2=500/1000 3=7/")]
    [InlineData("""{"2":500,"3":7}""", "2=500/ 3=7/")]
    [InlineData("{}", "")]
    public void Resources_come_with_or_without_their_caps(string value, string expected)
    {
        foreach (PlayerResources model in Parse<PlayerResources>(new ResourcesParser(Clock), value))
            Assert.Equal(expected, string.Join(' ', model.Resources.Select(entry =>
                $"{entry.Key}={entry.Value}/{(model.ResourceCaps.TryGetValue(entry.Key, out long cap) ? cap : null)}")));
    }

    [Fact]
    public void Scan_results_are_all_of_the_kind_of_the_first()
    {
        const string scans = """
            {"7":{"target_type":"PLANET","attributes":{"num_fleets":4}},"8":{"attributes":{"num_fleets":5},"target_type":0},"9":{"target_type":2}}
            """;
        // The first scan sets the kind for the whole reply, and the type may be a name or a number
        // and may follow the attributes. Scan 9 is of another kind, so it is left out and logged,
        // once for each way of reading.
        foreach (QuickScanResults model in Parse<QuickScanResults>(new QuickScanResultsParser(Clock), scans))
            Assert.Equal(new[] { ("7", 4, QuickScanTargetType.PLANET), ("8", 5, QuickScanTargetType.PLANET) },
                model.Results.Select(scan => (scan.Key, ((QuickScanPlanetResult)scan.Value).FleetCount, scan.Value.TargetType)));
        Assert.Equal(2, Logged.Count);
        // This parser takes a list instead of a map, makes the key from target_fleet_id and passes
        // over null.
        foreach (QuickScanResults model in Parse<QuickScanResults>(new MarauderQuickScanParser(Clock), """[{"target_fleet_id":5},null,{"target_fleet_id":9}]"""))
            Assert.Equal(new[] { "5", "9" }, model.Results.Keys);
    }

    [Fact]
    public void Opened_chests_hold_items_of_every_kind_and_further_chests()
    {
        // The type comes as a number or a name, before or after its params, and params that mean
        // nothing to an item are skipped. Type 8 cannot be handled, so it is left out and the
        // resource moves up to index 1. The chest holds items of its own, read by the same rules.
        const string chests = """
            {"12":[
              {"type":0,"count":5,"params":{"x":[1]}},
              {"type":8,"count":1},
              {"params":{"ref_id":7,"amount":0},"type":"InventoryResource","count":12},
              {"type":2,"count":1,"params":{"ref_id":3,"id":4,"items":[{"type":3,"count":1,"params":{"ref_id":8,"amount":9}},{"type":11,"count":2,"params":{"ref_id":6}}],"rarity":2},"expiry_time":null}
            ]}
            """;
        foreach (OpenedChests model in Parse<OpenedChests>(new OpenedChestParser(Clock), chests))
        {
            List<InventoryItem> items = model.Items[12];
            Assert.Equal("InventoryComponent:5 InventoryResource:12 InventoryChest:1", Describe(items));
            Assert.Equal(7, items[1].CommonParams.RefId);
            Assert.Equal("InventoryResource:9 InventoryOfficer:2", Describe(items[2].ChestParams.ChestItems));
        }
        // One line for each of the two readings of the same unhandled item.
        Assert.Equal(new[] { "Unable to handle item of type InventoryConsumable", "Unable to handle item of type InventoryConsumable" }, Logged);

        static string Describe(IEnumerable<InventoryItem> items) => string.Join(' ', items.Select(item => $"{item.Type}:{item.Count}"));
    }

    [Fact]
    public void Other_models_take_the_value_of_their_key()
    {
        Assert.All(Parse<ParentSystem>(new ParentSystemParser(Clock), "42"), model => Assert.Equal(42, model.ParentSystemID));
        Assert.All(Parse<AllianceLeaderModel>(new AllianceLeaderParser(Clock), "17"), model => Assert.Equal("17", model.UserId));
        // The map is turned round, from slot to planet. "A" stands under both 10 and 11, and the
        // later entry wins.
        Assert.All(Parse<PlayerBaseSlots>(new PlayerBaseSlotsParser(Clock), """{"10":["A","None"],"11":["A"]}"""), model => Assert.Equal(11, model.PlayerPlanets["A"]));
        Assert.All(Parse<UserProfiles>(new UserProfilesParser(Clock), """{"u1":{"user_id":"u1","name":"Ada","level":7}}"""),
            model => Assert.Equal(("Ada", 7), (model.PBProfiles!["u1"].Name, model.PBProfiles["u1"].Level)));
    }

    [Fact]
    public void The_envelope_is_read_wherever_its_keys_stand()
    {
        var parser = new RootResponseParser(Clock);
        // The model is fetched before the walk and filled while the keys go by, so its values are
        // complete only after the loop.
        GSModel model = parser.GetIncrementalParseModel();
        using var view = new FullJsonIncrementalParsable(
            """{"user_id":5,"a":{"user_id":"no"},"server_time":"2024-05-01T10:00:00Z","data":{"b":1,"server_version":"7"}}""", parser);
        using IEnumerator<string> keys = view.GetIncrementalKeyEnumerator(true);
        var others = new List<string>();
        while (keys.MoveNext())
        {
            others.Add(keys.Current);
            view.SkipEntry();
        }
        var root = Assert.IsType<ResponseRootData>(model);
        // The "user_id" inside "a" is skipped with its object and does not replace the 5, while
        // "server_version" is found even inside "data". The time stays at ten o'clock and is not
        // shifted to the local zone.
        Assert.Equal(("5", "7", new DateTime(2024, 5, 1, 10, 0, 0)), (root.UserId, root.ServerVersion, root.ServerTime));
        Assert.Equal(new[] { "a", "b" }, others);
    }

    [Fact]
    public void Each_root_key_has_one_parser()
    {
        // Finds the parsers by reflection, so a new one in this namespace is checked without being
        // listed here. It needs a constructor that takes just the clock, or CreateInstance throws.
        // Parsers without a key are left out.
        var keys = typeof(BaseModelParser).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(BaseModelParser)) && !type.IsAbstract && type.Namespace == typeof(StarbaseParser).Namespace)
            .Select(type => ((BaseModelParser)Activator.CreateInstance(type, [Clock])!).Key)
            .Where(key => key != null)
            .ToList();
        Assert.Equal(keys.Distinct(), keys);
        // Without this, a search that finds no parser would pass the comparison above.
        Assert.NotEmpty(keys);
    }
}
