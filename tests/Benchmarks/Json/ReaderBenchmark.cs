/*
 * Builds three JSON texts in memory and sets our reader against System.Text.Json on each, both
 * working from the same bytes. Contests hands a text and its metadata to Read, which encodes the
 * text once and wraps the two ways of reading it in a Contest. The two sides fill different types:
 * our models on one, the rows of RowContext on the other.
 */
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using Vantro.Client.JsonDeserialization;
using Vantro.Networking.Core;
using Vantro.Networking.RTC;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Orvex.Benchmarks.Json;

/// <summary>Our readers against the framework's serializer with metadata made at build time.</summary>
public sealed class ReaderBenchmark : IBenchmark
{
    public IEnumerable<Contest> Contests()
    {
        // Contests is an iterator, so this runs when the first contest is asked for, ahead of any
        // reading.
        GeneratedJSONDeserializer.Init();
        yield return Read<List<AccountModel>, List<AccountRow>>("200 accounts", Accounts(), RowContext.Default.ListAccountRow);
        yield return Read<RealtimeData, FrameRow>("frame with 20 pushes", Frame(), RowContext.Default.FrameRow);
        yield return Read<Dictionary<long, DeployedFleetJSON>, Dictionary<long, FleetRow>>("100 fleets", Fleets(), RowContext.Default.DictionaryInt64FleetRow);
    }

    static Contest Read<TOurs, TOther>(string name, string json, JsonTypeInfo<TOther> metadata)
    {
        // Encoded outside the two actions, so that only the reading is timed.
        byte[] bytes = Encoding.UTF8.GetBytes(json);
        return new Contest($"{name}, {bytes.Length / 1024} KB",
            () =>
            {
                using var view = new FullJsonIncrementalParsable(bytes);
                if (view.ToObject<TOurs>() == null) throw new InvalidDataException();
            },
            () =>
            {
                if (JsonSerializer.Deserialize(bytes, metadata) == null) throw new InvalidDataException();
            });
    }

    static string Accounts() => $"[{string.Join(',', Enumerable.Range(1, 200).Select(i =>
        $$"""{"instance_id":{{i}},"instance_id_current":{{i}},"status":1,"account_id":"a{{i * 7919}}","created":"2024-05-01T10:00:00.250","master_id":"m{{i * 104729}}","name":"Captain {{i}}","country_code":"NL"}"""))}]";

    /// <summary>
    /// Data is serialized once more, so each fleet arrives as a quoted and escaped string instead
    /// of a nested object, and PushRow.Data takes it as text.
    /// </summary>
    static string Frame() => $$"""{"server_time":"2024-05-01T10:00:00.250","payload":[{{string.Join(',', Enumerable.Range(1, 20).Select(i =>
        $$"""{"timestamp":"2024-05-01T10:00:00.250","type":"fleet","channel_id":"user:{{i}}","key":"deployed_fleet:change","source":"server","data":{{JsonSerializer.Serialize(Fleet(i))}}}"""))}}]}""";

    static string Fleets() => "{" + string.Join(',', Enumerable.Range(1, 100).Select(i => $"\"{i}\":{Fleet(i)}")) + "}";

    /// <summary>
    /// With four dollar signs only four braces open a hole, so the two that end the JSON stay text.
    /// Fleet(2) has node_id 62 and fleet_id 2018.
    /// </summary>
    static string Fleet(int i) => $$$$"""
        {"uid":"u{{{{i}}}}","state":1,"course_id":{{{{i}}}},"node_id":{{{{i * 31}}}},"ship_levels":{"{{{{i}}}}":12},"ship_level_percentages":{"{{{{i}}}}":0.25},"ship_tiers":{"{{{{i}}}}":2},"type":1,"fleet_id":{{{{i * 1009}}}},"is_active":true,"latest_course_vector_x":0.731,"latest_course_vector_y":-0.682,"last_update_time":"2024-05-01T10:00:00.250","ship_ids":[{{{{i}}}}],"hull_ids":[501],"attributes":{"1":3.5,"2":120,"105":0.75},"stats":{"1":3.5,"2":120,"105":0.75,"7":11.25},"is_mining":false,"marauder_group_id":0,"ship_components":{"{{{{i}}}}":[11,12,13,14,15]},"internal_stats":{"2":1.5}}
        """;
}
