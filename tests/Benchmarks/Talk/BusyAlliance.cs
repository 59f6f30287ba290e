/*
 * Starts a local server on a temporary folder, fills it with one alliance and times the requests
 * its connected members send during about thirty seconds of talk. Measure runs this on the thread
 * pool and turns the times into a table. Run drives the load: sockets and channels first, then a
 * staggered round of game requests for each client beside a steady stream of chat lines. Each
 * request goes through Ask, which puts its time into a shared bag, while the listeners only count
 * what they receive. The listeners end through a token, so it is cancelled after the last answer.
 */
using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Net.WebSockets;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Storage;

namespace Orvex.Benchmarks.Talk;

/// <summary>
/// An alliance whose members talk all at once, while the clients of those who are there ask for what they always ask for.
/// </summary>
public sealed class BusyAlliance : IMeasurement
{
    const int Members = 500;
    const int Connected = 100;
    const int LinesASecond = 10;

    // How often clients look after their alliance, and after everything.
    static readonly TimeSpan s_refresh = TimeSpan.FromSeconds(30);

    /// <summary>
    /// Twice as many connections as clients, since a client's game request and its chat lines can
    /// be under way together and should not queue here for a free connection.
    /// </summary>
    readonly HttpClient _http = new(new SocketsHttpHandler { MaxConnectionsPerServer = Connected * 2 });
    /// <summary>
    /// Answers arrive on many threads at once, so a plain list would not do. Their order is lost,
    /// which does no harm because Row sorts.
    /// </summary>
    readonly ConcurrentBag<(string Request, double Milliseconds)> _answers = [];
    readonly CancellationTokenSource _end = new();
    /// <summary>
    /// Raised by all listeners at once, hence only through Interlocked while they run.
    /// </summary>
    long _heard;

    /// <summary>
    /// Session belongs to the player and goes with game requests; Master belongs to the player's
    /// master and opens the chat and the socket.
    /// </summary>
    sealed record Someone(Player Player, string Session, string Master);

    public string Name => $"answers in an alliance of {Members}, of whom {Connected} are there and say {LinesASecond} lines a second, in milliseconds";

    public string Measure()
    {
        string folder = Directory.CreateTempSubdirectory("orvex-talk-").FullName;
        // Off this thread, to which other measurements make everything come back.
        Task.Run(async () =>
        {
            using var server = LocalServerHost.Start(new LocalServerOptions { DataFolder = folder, Seed = 1 });
            await Run(server);
        }).GetAwaiter().GetResult();

        // The task has disposed the server by now, so the folder goes only after it.
        Directory.Delete(folder, recursive: true);
        var rows = _answers.GroupBy(static answer => answer.Request).OrderBy(static group => group.Key).Select(static group => Row(group.Key, group.Select(static answer => answer.Milliseconds)));
        return string.Join('\n', rows.Append(Row("all", _answers.Select(static answer => answer.Milliseconds))).Prepend($"\n{"",-52} {"number",8} {"median",8} {"99 %",8} {"longest",8}"))
            + $"\n{_heard} lines were heard";
    }

    static string Row(string name, IEnumerable<double> times)
    {
        // Percentiles are taken by position. Of 100 times the median is at index 50 and the 99 %
        // at 100 * 99 / 100 = 99, which is also the longest; of 300 they are at 150 and 297. The
        // list must not be empty.
        var sorted = times.Order().ToList();
        return $"{name,-52} {sorted.Count,8} {sorted[sorted.Count / 2],8:F1} {sorted[sorted.Count * 99 / 100],8:F1} {sorted[^1],8:F1}";
    }

    async Task Run(LocalServerHost server)
    {
        var (alliance, all) = server.Get<Database>().InTransaction(() => Fill(server));
        var here = all.Take(Connected).ToList();
        // Every client asks for the profiles of all 500 members, not only of those who are
        // connected.
        string profiles = new JsonObject { ["user_ids"] = new JsonArray([.. all.Select(static member => JsonValue.Create(member.Player.Id))]) }.ToJsonString();
        string ownAlliance = new JsonObject { ["alliance_id"] = alliance.Id }.ToJsonString();
        var lines = here.Select(member => Listen(server, member)).ToList();
        await Task.WhenAll(here.Select(member => Chat(server, member, "channels/{0}/set", new JsonObject { ["channels"] = new JsonArray(alliance.Channel) })));
        // Setting the channels went through Ask as well, and must not count among the answers
        // under load.
        _answers.Clear();

        // A fixed seed gives the same order of speakers in each run.
        var dice = new Random(1);
        var clock = Stopwatch.StartNew();
        // The first client starts at once, place 50 after 30 s * 50 / 100 = 15 s, and place 99
        // after 29.7 s. Within one client the four requests follow each other.
        var clients = here.Select((member, place) => Task.Run(async () =>
        {
            // Each at another moment, and all of them once.
            await Task.Delay(s_refresh * place / Connected);
            await Game(server, member, "alliance/get_alliance", ownAlliance);
            await Game(server, member, "user_profile/profiles", profiles);
            await Game(server, member, "alliance/get_job_help_info", "{}");
            await Game(server, member, "sync", "{}");
        })).ToList();
        for (int i = 0; clock.Elapsed < s_refresh; i++)
        {
            var speaker = here[dice.Next(here.Count)];
            // Not awaited here, or a slow answer would slow the talk down. The task is kept so
            // that its failure shows at the end.
            clients.Add(Chat(server, speaker, "messages/{0}/send", new JsonObject { ["chn"] = alliance.Channel, ["txt"] = $"Line {i} of many, about nothing at all", ["cno"] = i }));
            var wait = TimeSpan.FromSeconds((i + 1.0) / LinesASecond) - clock.Elapsed;
            await Task.Delay(wait > TimeSpan.Zero ? wait : TimeSpan.Zero);
        }

        await Task.WhenAll(clients);
        await _end.CancelAsync();
        await Task.WhenAll(lines);
    }

    /// <summary>
    /// The first member leads and the others enter as newcomers. The alliance goes in with id 0,
    /// and the one that Add returns is used from then on.
    /// </summary>
    static (Alliance, List<Someone>) Fill(LocalServerHost server)
    {
        var (accounts, sessions, members, rules) = (server.Get<AccountBook>(), server.Get<Sessions>(), server.Get<Membership>(), server.Get<AllianceRules>());
        var alliance = server.Get<AllianceBook>().Add(new Alliance(0, Player.FirstInstance, "Everybody", "ALL", "", "", 0, IsPublic: true, Level: 20));
        return (alliance, Enumerable.Range(0, Members).Select(i =>
        {
            var player = accounts.NewPlayer($"master {i}", Player.FirstInstance, $"Member {i}", "en");
            members.Enter(player, alliance, i == 0 ? rules.Leader : rules.Newcomer);
            return new Someone(player, sessions.Open(player.Id), sessions.Open(player.Master));
        }).ToList());
    }

    /// <summary>
    /// Runs until the token is cancelled, which is its normal end. Another failure stays in the
    /// task and comes out when Run awaits the listeners.
    /// </summary>
    async Task Listen(LocalServerHost server, Someone member)
    {
        using var socket = new ClientWebSocket();
        // Replacing the scheme's letters turns http into ws, and https into wss.
        await socket.ConnectAsync(new Uri($"{server.Address.Url.Replace("http", "ws")}/chat-push/ws/{member.Player.Id}?session_id={member.Master}"), default);
        byte[] frame = new byte[4096];
        try
        {
            while (true)
            {
                await socket.ReceiveAsync(frame, _end.Token);
                Interlocked.Increment(ref _heard);
            }
        }
        catch (OperationCanceledException)
        {
        }
    }

    /// <summary>
    /// The row's name keeps its {0}, so the requests of all members fall into one row instead of
    /// one for each player.
    /// </summary>
    Task Chat(LocalServerHost server, Someone member, string path, JsonObject body) =>
        Ask($"{server.Address.Url}/chat/v1/{string.Format(path, member.Player.Id)}", "chat/" + path, member.Master, server.Address.ApiKey, body.ToJsonString());

    Task Game(LocalServerHost server, Someone member, string path, string body) => Ask($"{server.Address.Url}/game/001/{path}", path, member.Session, "", body);

    async Task Ask(string url, string name, string session, string key, string body)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, url) { Content = new StringContent(body, Encoding.UTF8, "application/json") };
        request.Headers.Add("X-AUTH-SESSION-ID", session);
        request.Headers.Add("X-Api-Key", key);
        request.Headers.Add("X-TRANSACTION-ID", Guid.NewGuid().ToString());
        request.Headers.Add("X-ORVEX-SYNC", name == "sync" ? "1" : "0");
        // The clock runs from sending until the whole body is here, including any wait for a
        // connection. A failed status throws before a time is added.
        var watch = Stopwatch.StartNew();
        using var reply = await _http.SendAsync(request);
        reply.EnsureSuccessStatusCode();
        await reply.Content.ReadAsByteArrayAsync();
        _answers.Add((name, watch.Elapsed.TotalMilliseconds));
    }
}
