/*
 * Checks how a server's reply becomes typed models, and that the two initialisers list the
 * client's services between them. ParsersOf lets an initialiser register its parsers in a new
 * context and returns the registry. RunParsers then reads a parsed view of the reply and gives
 * back entries by key, with "__root" for the envelope, and any error. The generated deserialisers
 * have to be in place before that.
 */
using System;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.JsonDeserialization;
using Vantro.Networking.Core;
using Vantro.OrvexPlatform;
using Vantro.OrvexServer;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Client.Tests.Net;

public class ParserRegistryTests
{
    public ParserRegistryTests()
    {
        // xUnit runs this constructor for each test, but the table is static, so it is filled only
        // while empty.
        if (CodeGenJSONDeserializer.TypeToDeserializer.Count == 0)
            GeneratedJSONDeserializer.Init();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_reply_gives_its_envelope_its_models_and_its_error(bool streaming)
    {
        // The error lies beside the models inside "data", and both must come out. The unknown key
        // holds nested arrays and objects, which a streaming reader has to skip whole to find the
        // keys after it.
        const string reply = """
            {"data":{"server_time":"2030-01-01T00:00:00","unknown":{"a":[1,{"b":2}]},"my_skill_data":null,"parent_system":42,
            "error":{"code":7,"type":"player","error":"No."},"resources":{"1":100}}}
            """;
        GSParserRegistry parsers = ParsersOf(new OrvexInitialiser());
        using IParsable view = streaming
            ? new FullJsonIncrementalParsable(reply, (IncrementalParser?)parsers.GetRootParser(), parsers.GetErrorParser())
            : new FullJsonNetParsable(reply);
        ParserResult result = parsers.RunParsers(view, null);

        Assert.Equal((7, "player", GSError.ErrorType.SERVER), (result.Error!.Code, result.Error.Category, result.Error.Type));
        Assert.Equal(new DateTime(2030, 1, 1), ((ResponseRootData)result.Entries!["__root"]).ServerTime);
        Assert.Equal(42, ((ParentSystem)result.Entries["parent_system"]).ParentSystemID);
        Assert.IsType<PlayerResources>(result.Entries["resources"]);
        Assert.DoesNotContain("unknown", result.Entries.Keys);
    }

    [Fact]
    public void A_named_parser_reads_the_whole_reply()
    {
        const string reply = """{"code":0,"accounts":[],"master_session_id":"m1"}""";
        GSParserRegistry parsers = ParsersOf(new PlatformInitialiser("orvex"));
        using var view = new FullJsonIncrementalParsable(reply, (IncrementalParser?)parsers.GetRootParser(), parsers.GetErrorParser());
        // This reply has no "data" around it. Naming a parser hands it the whole body, and its
        // result is filed under the parser's own name next to the envelope.
        Assert.Equal(["__root", "master_session_parser"], parsers.RunParsers(view, "master_session_parser").Entries!.Keys.Order(StringComparer.Ordinal));
    }

    /// <summary>A class in a namespace of its own would never be made.</summary>
    [Fact]
    public void Every_service_belongs_to_one_server()
    {
        var made = new OrvexInitialiser().ServiceTypes.Concat(new PlatformInitialiser("").ServiceTypes).ToList();
        var services = ClientCode.Types.Where(type => !type.IsAbstract && type.IsSubclassOf(typeof(GSService)));
        // Both sides are sorted because only membership counts here. A service that is missing
        // from both lists, or made by both, makes them differ.
        Assert.Equal(services.Select(type => type.Name).Order(), made.Select(type => type.Name).Order());
        // Here the order does count: this service has to come first.
        Assert.Equal("ConnectivityEventService", new OrvexInitialiser().ServiceTypes.First().Name);
    }

    static GSParserRegistry ParsersOf(ServerInitialiser initialiser)
    {
        var context = new ServerContext();
        initialiser.RegisterParsers(context);
        return context.Internals.Parsers;
    }
}
