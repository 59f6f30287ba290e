using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Net.Http.Json;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>A server process that is killed without warning while it is written to.</summary>
public sealed class KillTests : IDisposable
{
    private const int Kills = 20;
    private const int Writers = 4;
    private const int AnswersBeforeEachKill = 25;

    private readonly string _dataFolder = Directory.CreateTempSubdirectory("orvex-kill-").FullName;
    private readonly HttpClient _http = new() { Timeout = Traffic.Patience };
    private readonly ConcurrentDictionary<string, bool> _sent = new();
    private readonly SemaphoreSlim _answers = new(0);
    private string _player = "";
    private string _session = "";
    private ServerProcess? _server;

    // Servers of other tests choose from port 20000 on: one of them could take this one's while it is down.
    public KillTests() => File.WriteAllText(
        Path.Combine(_dataFolder, "server.json"), JsonSerializer.Serialize(new ServerAddress(9_000 + (Environment.ProcessId % 1_000), "clients", "developers")));

    [Fact]
    public async Task EveryAnsweredRequestIsStoredOnce()
    {
        _server = ServerProcess.Start(_dataFolder);
        var account = (await Send("/accounts/v1/accounts/create_account/android", new FormUrlEncodedContent([]), "account"))!;
        (_player, _session) = ((string)account["instance_account"]!["account_id"]!, (string)account["session_id"]!);

        for (var kill = 0; kill < Kills; kill++)
        {
            var writers = Enumerable.Range(0, Writers).Select(writer => Write($"{kill}.{writer}")).ToList();
            for (var answer = 0; answer < AnswersBeforeEachKill; answer++)
            {
                Assert.True(await _answers.WaitAsync(Traffic.Patience), "The writers got no answer.");
            }

            var address = _server.Address;
            _server.Kill();
            await Task.WhenAll(writers);
            _server = ServerProcess.Start(_dataFolder);
            Assert.Equal(address, _server.Address);

            var stored = await Stored();
            Assert.Empty(_sent.Where(line => line.Value).Select(line => line.Key).Except(stored));
            Assert.Equal(stored.Distinct().Count(), stored.Count);
        }

        // Whoever got no answer asks again, as the client does: now everything is there, and still once.
        foreach (var unanswered in _sent.Where(line => !line.Value).Select(line => line.Key).ToList())
        {
            Assert.NotNull(await Say(unanswered));
        }

        Assert.Equal(_sent.Keys.Order(), (await Stored()).Order());
    }

    /// <summary>The game goes on, with the session it had.</summary>
    [Fact]
    public async Task AServerThatEndsByItselfIsThereAgain()
    {
        _server = ServerProcess.Start(_dataFolder);
        var account = (await Send("/accounts/v1/accounts/create_account/android", new FormUrlEncodedContent([]), "account"))!;
        (_player, _session) = ((string)account["instance_account"]!["account_id"]!, (string)account["session_id"]!);
        using (var process = Process.GetProcessById(_server.Id))
        {
            process.Kill();
            await process.WaitForExitAsync();
        }

        var patience = Stopwatch.StartNew();
        while (await Say("still here") == null)
        {
            Assert.True(patience.Elapsed < Traffic.Patience);
            await Task.Delay(50);
        }

        Assert.Equal(["still here"], await Stored());
    }

    public void Dispose()
    {
        _server?.Dispose();
        _http.Dispose();
        Directory.Delete(_dataFolder, recursive: true);
    }

    private async Task Write(string writer)
    {
        for (var line = 0; ; line++)
        {
            var text = $"{writer}.{line}";
            _sent[text] = false;
            if (await Say(text) == null)
            {
                return;
            }

            _sent[text] = true;
            _answers.Release();
        }
    }

    private Task<JsonObject?> Say(string text) =>
        Send($"/chat/v1/messages/{_player}/send", JsonContent.Create(new { chn = "usr_" + _player, txt = text, cno = 1 }), text);

    // Null when the connection broke before the whole answer was there.
    private async Task<JsonObject?> Send(string path, HttpContent? content, string transaction)
    {
        var address = _server!.Address;
        using var request = new HttpRequestMessage(content == null ? HttpMethod.Get : HttpMethod.Post, address.Url + path) { Content = content };
        request.Headers.Add("X-Api-Key", address.ApiKey);
        request.Headers.Add("X-AUTH-SESSION-ID", _session);
        request.Headers.Add("X-TRANSACTION-ID", transaction);
        try
        {
            using var reply = await _http.SendAsync(request);
            var body = JsonNode.Parse(await reply.Content.ReadAsStringAsync())!.AsObject();
            Assert.Equal(200, (int)body["code"]!);
            return body;
        }
        catch (HttpRequestException)
        {
            return null;
        }
    }

    private async Task<List<string>> Stored()
    {
        var texts = new List<string>();
        var until = double.MaxValue;
        while (true)
        {
            var page = await Send($"/chat/v1/messages/{_player}/history/usr_{_player}?limit=100&until={until.ToString(CultureInfo.InvariantCulture)}", null, Guid.NewGuid().ToString());
            var messages = page!["messages"]!.AsArray();
            if (messages.Count == 0)
            {
                return texts;
            }

            texts.AddRange(messages.Select(message => (string)message!["txt"]!));
            until = (double)messages[0]!["ts"]!;
        }
    }
}
