/*
 * Fixes the exact text JsonParse writes for a record, what it reads back, and how failures are
 * reported. ScanRequest and its base class gather the member types whose form matters, and Loop
 * and Nothing are the extremes. The last test covers the texts that go to the log, where session
 * ids and keys have to be masked by SecretMask or left out by ToString.
 */
using System.Collections.Generic;
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vantro.Client.Core;
using Vantro.OrvexPlatform.Models;
using Xunit;

namespace Orvex.Client.Tests.Json;

public class JsonWriterTests : JsonCase
{
    [Fact]
    public void Writes_a_record_as_the_servers_expect_it()
    {
        var request = new ScanRequest
        {
            TargetIds = new long[] { 5, 6 }, Name = "é\t\"/\u0001", Speed = 5, Rate = 0.5, FleetId = 9, Kind = Kind.Planet,
            Cost = new Dictionary<long, long> { [1] = 100 }, Extra = new Dictionary<string, long> { ["a"] = 0 }, Users = new List<string?> { null, "u" },
            Hidden = 3,
        };
        // Members of the class itself come before those of its base. A dictionary with long keys
        // becomes a list of Key and Value pairs, one with text keys an object. A whole float keeps
        // its ".0", é is escaped but the slash is not, and an enum is written as its number.
        Assert.Equal(
            """{"target_ids":[5,6],"name":"\u00e9\t\"/\u0001","speed":5.0,"rate":0.5,"cost":[{"Key":1,"Value":100}],"extra":{"a":0},"users":[null,"u"],"plain":0,"fleet_id":9,"kind":2,"instant":false}""",
            JsonParse.ToJson(request, false));
        // Members that are null are left out, while numbers, enums and booleans are written even
        // when zero or false. A null inside a list stays, as "users" shows above.
        Assert.Equal("""{"speed":0.0,"rate":0.0,"plain":0,"fleet_id":0,"kind":0,"instant":false}""", JsonParse.ToJson(new ScanRequest(), false));
        Assert.Equal("{}", JsonParse.ToJson(new Nothing(), false));
    }

    [Fact]
    public void Reads_back_what_it_wrote()
    {
        var request = new ScanRequest { Name = "x", FleetId = 9, Kind = Kind.Planet, Cost = new Dictionary<long, long> { [1] = 100 } };
        ScanRequest read = JsonParse.ToObject<ScanRequest>(JsonParse.ToJson(request, true))!;
        Assert.Equal(("x", 9, Kind.Planet, 100), (read.Name, read.FleetId, read.Kind, read.Cost![1]));
        // A text that looks like a date has to come back letter for letter and not be turned into
        // a date on the way.
        Assert.Equal("2024-05-01T10:00:00", JsonParse.ToObject<ScanRequest>("""{"name":"2024-05-01T10:00:00"}""")!.Name);
    }

    [Fact]
    public void Reports_what_it_cannot_write_or_read()
    {
        var loop = new Loop();
        loop.Self = loop;
        // An endless record gives an empty text and a log line instead of an exception.
        Assert.Equal("", JsonParse.ToJson(loop, false));
        Assert.Null(JsonParse.ToObject<ScanRequest>("""{"session_id":"abc","name":""")?.Name);
        // One member that does not fit is given up, and the rest of the record is still read.
        Assert.Equal("y", JsonParse.ToObject<ScanRequest>("""{"fleet_id":"x","name":"y"}""")!.Name);
        Assert.Equal(5, Logged.Count);
        Assert.StartsWith("ERROR Parsing to JSON: ", Logged[0]);
        // The log quotes the text that failed, so the session id in it must already be masked.
        Assert.StartsWith("ERROR Parsing:\n{\"session_id\":***", Logged[1]);
    }

    [Fact]
    public void Log_texts_hold_no_secrets()
    {
        Assert.DoesNotContain("s3cret", new MasterSessionModel("m", "s3cret") { ExtraData = new ExtraDataModel("device", "s3cret") }.ToString());
        Assert.DoesNotContain("s3cret", new InstanceSessionModel("a", "s3cret", []).ToString());
        Assert.DoesNotContain("s3cret", new UrlConfig { PlatformLoggerApiKey = "s3cret" }.ToString());
        // In a path the segment after "sessions" and the one after "instances" are masked. In a
        // query the mask ends at the next "&", so "a=2" stays readable.
        Assert.Equal("http://host/sessions/***/instances/***", SecretMask.Apply("http://host/sessions/s3cret/instances/5"));
        Assert.Equal("ws://host/ws/1?session_id=***&a=2", SecretMask.Apply("ws://host/ws/1?session_id=s3cret&a=2"));
        Assert.Equal("""{"X-AUTH-SESSION-ID":***}""", SecretMask.Apply("""{"X-AUTH-SESSION-ID":"s3cret"}"""));
        // Here the JSON is itself a text inside JSON, so its quotes are escaped and the mask has
        // to recognise them in that form.
        Assert.Equal("""{"data":"{\"master_session_id\":***,\"x\":1}"}""", SecretMask.Apply("""{"data":"{\"master_session_id\":\"s3cret\",\"x\":1}"}"""));
    }

    enum Kind { Fleet, Planet = 2 }

    [DataContract]
    class Request
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
        [DataMember(Name = "kind")] public Kind Kind;
        [DataMember(Name = "instant")] public bool Instant { get; set; }
    }

#pragma warning disable CS0649 // some fields only show what an unset one becomes
    sealed class ScanRequest : Request
    {
        [DataMember(Name = "target_ids")] public long[]? TargetIds;
        [DataMember(Name = "name")] public string? Name;
        [DataMember(Name = "speed")] public float Speed;
        [DataMember(Name = "rate")] public double Rate;
        [DataMember(Name = "cost")] public Dictionary<long, long>? Cost;
        [DataMember(Name = "extra")] public Dictionary<string, long>? Extra;
        [DataMember(Name = "users")] public List<string?>? Users;
        [DataMember(Name = "target")] public long? Target;
        /// <summary>
        /// DataMember without a name: the output uses "plain", with a small first letter.
        /// </summary>
        [DataMember] public int Plain;
        [JsonIgnore] public int Hidden;
    }

    sealed class Nothing
    {
        /// <summary>
        /// Without DataMember it is not written, which leaves "{}".
        /// </summary>
        public int Unmarked = 5;
    }

    sealed class Loop
    {
        [DataMember(Name = "self")] public Loop? Self;
    }
}
