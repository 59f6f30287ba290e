/*
 * Checks the comparison of the paths and records that client and local server name in their
 * sources. The constructor writes a small source tree into a temporary folder. Each case first
 * makes sure that this tree has no faults, then replaces one word in one file and compares the
 * complete list of messages. Faults runs Wire.Read over the tree and both checks of WireFaults
 * over the result.
 */
using System;
using System.IO;
using System.Linq;
using Orvex.Build.Analyzers;
using Xunit;

namespace Orvex.Client.Tests.Net;

/// <summary>What the build says when client and local server don't agree.</summary>
public sealed class WireTests : IDisposable
{
    /// <summary>
    /// Each case gets its own folder, as xUnit builds a new instance for it, so an edit can't reach
    /// the next case.
    /// </summary>
    private readonly DirectoryInfo _source = Directory.CreateTempSubdirectory("wire");

    public WireTests()
    {
        Write("Client/Sdk/Metrics.cs", """const string Path = "/v1/metrics";""");
        // The messages name lines of this text, so moving a constant changes what the cases
        // expect. NOBODY_USES_IT has no handler, which is no fault until a call uses it.
        Write("Client.Core/Net/GameServerEndpoints.cs", """
            class GameServerEndpoints { const string GAME_SERVER_URL_KEY = "gs_url";
            const string REPAIR = "fleet/repair";
            const string SCRAP = "fleet/scrap"; // unanswered: ships are for ever
            const string NOBODY_USES_IT = "fleet/paint";
            """);
        // The path has placeholders and a query, and its route on the server has a longer
        // beginning; the untouched tree must pass all the same.
        Write("Client.Core/Fleets/FleetService.cs", """
            const string NamePath = "/names/{0}?language={1}";
            Dispatcher.PostToGame(GameServerEndpoints.REPAIR); Dispatcher.PostToGame(GameServerEndpoints.SCRAP);
            registry.TryRegisterDataContainer(this, Type.Fleets);
            """);
        // Gives the client its reader for the JSON key "fleets"; the registration in FleetService
        // does so for records of the type Fleets.
        Write("Client.Core/Fleets/Fleets.readers", "parser FleetParser fleets Fleets.All\n");
        Write("LocalServer/Fleets/RepairFleet.cs", """
            [Route("POST /game/{instance}/fleet/repair")]
            reply.Json["fleets"] = fleets; reply.Add(EntityGroup.Types.Type.Fleets, fleets);
            """);
        // The route for everything must not count as an answer: otherwise the remark at SCRAP
        // would be reported as outdated. Nor is it a fault that no client text asks for the
        // pictures.
        Write("LocalServer/Others.cs", """
            [Route("GET /accounts/v1/names/{account}")]
            [Route("POST /sdk/metrics/v1/metrics")]
            [Route("* /game/{instance}/{path...}")]
            [Route("GET /pictures/{file}")]
            """);
    }

    public void Dispose() => _source.Delete(recursive: true);

    /// <summary>
    /// A similar path on the other side is offered as a suggestion, as with repair and repare;
    /// fleet/paint has none and gets the general advice.
    /// </summary>
    [Theory]
    [InlineData("", "", "")]
    [InlineData("LocalServer/Fleets/RepairFleet.cs", "fleet/repair", "fleet/repare",
        "GameServerEndpoints.cs(2) No handler of the local server answers \"fleet/repair\". Is it \"fleet/repare\"?",
        "RepairFleet.cs(1) The client never asks for \"fleet/repare\". Is it \"fleet/repair\"?")]
    [InlineData("Client.Core/Fleets/FleetService.cs", "SCRAP", "NOBODY_USES_IT",
        "GameServerEndpoints.cs(4) No handler of the local server answers \"fleet/paint\". Add one, or say behind the path why there is none: // unanswered: ...")]
    [InlineData("Client.Core/Fleets/FleetService.cs", "Dispatcher.PostToGame(GameServerEndpoints.SCRAP)", "Order(\"fleet/repairs\", SyncLevel.None)",
        "FleetService.cs(2) No handler of the local server answers \"fleet/repairs\". Is it \"fleet/repair\"?")]
    [InlineData("LocalServer/Others.cs", "* /game/{instance}/{path...}", "POST /game/{instance}/fleet/scrap",
        "GameServerEndpoints.cs(3) \"fleet/scrap\" is answered by now: take the remark away.")]
    [InlineData("LocalServer/Fleets/RepairFleet.cs", "Json[\"fleets", "Json[\"fleet",
        "RepairFleet.cs(2) The client has no reader for \"fleet\". Add a line \"parser NAME fleet MODEL\" to a .readers file.")]
    [InlineData("LocalServer/Fleets/RepairFleet.cs", "Type.Fleets", "Type.Ships",
        "RepairFleet.cs(2) The client has no reader for records of the type Ships. Let a service register for them.")]
    public void EachSideHearsWhatTheOtherNoLongerSays(string file, string word, string mistake, params string[] faults)
    {
        // Without this check, a fault of the tree itself could pass for the result of the edit.
        Assert.Empty(Faults());
        if (file != "")
        {
            // Replace changes every occurrence and does nothing if the word is missing, so `word`
            // must match the text above exactly.
            Write(file, File.ReadAllText(Path.Combine(_source.FullName, file)).Replace(word, mistake));
        }
        Assert.Equal(faults, Faults());
    }

    private string[] Faults()
    {
        var words = Wire.Read(_source.FullName);
        // Paths come before records, and the cases rely on that order. Where.Line counts from
        // zero, hence the + 1.
        return WireFaults.Paths(words).Concat(WireFaults.Records(words)).Select(static fault => $"{Path.GetFileName(fault.Where.File)}({fault.Where.Line + 1}) {fault.What}").ToArray();
    }

    private void Write(string file, string text)
    {
        string path = Path.Combine(_source.FullName, file);
        // Does nothing if the folder exists, so the same method can also overwrite a file for a
        // case.
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
