/*
 * Measures how long one player's syncs take on a local server, first alone and then while 32 loops
 * send requests without pause. Measure starts the server on a fresh data folder and hands over to
 * Run, which opens the player's session, awaits Prepare, times the syncs and then lets the loops
 * call Ask. Derived classes supply Name and Ask, may override Prepare, and build their requests
 * with the helpers here. Those use Server, so they work only once Measure has started it.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Text;
using System.Threading;
using System.Threading.Tasks;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Storage;

namespace Orvex.Benchmarks.Goals;

/// <summary>What another player notices while somebody asks the server for far too much.</summary>
public abstract class Nuisance : IGoals
{
    protected const int Connections = 32;

    const int Milliseconds = 10_000;
    const int CalmMilliseconds = 3_000;

    /// <summary>
    /// The crowd may hold one connection per loop. The player has a client of its own, so that its
    /// syncs don't queue for a connection behind the crowd's requests.
    /// </summary>
    readonly HttpClient _http = new(new SocketsHttpHandler { MaxConnectionsPerServer = Connections });
    readonly HttpClient _player = new();

    /// <summary>What the others do: "32 guess a password".</summary>
    protected abstract string Name { get; }

    protected LocalServerHost Server { get; private set; } = null!;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int time = extent.Of(Milliseconds, 100), calmTime = extent.Of(CalmMilliseconds, 100);
        string folder = Directory.CreateTempSubdirectory("orvex-nuisance-").FullName;
        // An iterator can't await, so the work runs on the pool and this thread blocks until it
        // ends. The server is disposed inside, before its folder is deleted.
        var (calm, disturbed, asked) = Task.Run(async () =>
        {
            using (Server = LocalServerHost.Start(new LocalServerOptions { DataFolder = folder, Seed = 1 }))
                return await Run(time, calmTime);
        }).GetAwaiter().GetResult();
        Directory.Delete(folder, recursive: true);

        yield return new("A player's sync on a calm server, median", Median(calm), "ms");
        yield return new("... and the longest", calm.Max(), "ms");
        yield return new($"... while {Name}, median", Median(disturbed), "ms");
        yield return new("... and the longest", disturbed.Max(), "ms", 50);
        yield return new("... who were answered", asked * 1000.0 / time, "a s");
    }

    /// <summary>Runs once before, alone.</summary>
    protected virtual Task Prepare() => Task.CompletedTask;

    /// <summary>One of their requests. The next follows when it is answered.</summary>
    protected abstract HttpRequestMessage Ask();

    /// <returns>The session of somebody new.</returns>
    protected string NewPlayer(string name) => Server.Get<Database>().InTransaction(() =>
        Server.Get<Sessions>().Open(Server.Get<AccountBook>().NewPlayer("master of " + name, Player.FirstInstance, name, "en").Id));

    /// <returns>A new account, and its session with the platform.</returns>
    protected (string Account, string Session) NewMember(string name)
    {
        // The session that NewPlayer returns is dropped here; the one handed out is opened for the
        // master's name instead of the account's Id.
        NewPlayer(name);
        return Server.Get<Database>().InTransaction(() => (Server.Get<AccountBook>().FindByName(Player.FirstInstance, name)!.Id, Server.Get<Sessions>().Open("master of " + name)));
    }

    protected HttpRequestMessage Post(string path, HttpContent content, string session = "")
    {
        var request = new HttpRequestMessage(HttpMethod.Post, Server.Address.Url + path) { Content = content };
        request.Headers.Add("X-AUTH-SESSION-ID", session);
        request.Headers.Add("X-Api-Key", Server.Address.ApiKey);
        request.Headers.Add("X-TRANSACTION-ID", Guid.NewGuid().ToString());
        return request;
    }

    protected Task<bool> Send(HttpRequestMessage request) => Send(_http, request);

    static async Task<bool> Send(HttpClient line, HttpRequestMessage request)
    {
        using (request)
        {
            using var reply = await line.SendAsync(request);
            await reply.Content.ReadAsByteArrayAsync();
            return reply.IsSuccessStatusCode;
        }
    }

    async Task<(List<double> Calm, List<double> Disturbed, int Asked)> Run(int time, int calmTime)
    {
        string session = NewPlayer("Wren");
        await Prepare();
        // The times of this first round are dropped, so that costs of first use don't raise the
        // calm figures.
        await Syncs(session, calmTime);
        var calm = await Syncs(session, calmTime);

        using var end = new CancellationTokenSource();
        int asked = 0;
        var others = Enumerable.Range(0, Connections).Select(_ => Task.Run(async () =>
        {
            for (; !end.IsCancellationRequested; Interlocked.Increment(ref asked))
                await Send(Ask());
        })).ToList();
        var disturbed = await Syncs(session, time);
        // Taken before the loops are told to end, so that replies to their last requests don't
        // raise the rate.
        int answered = asked;
        await end.CancelAsync();
        // Lets requests under way finish before the server goes, and rethrows what failed in a
        // loop.
        await Task.WhenAll(others);
        return (calm, disturbed, answered);
    }

    async Task<List<double>> Syncs(string session, int milliseconds)
    {
        var times = new List<double>();
        for (var all = Stopwatch.StartNew(); all.ElapsedMilliseconds < milliseconds;)
        {
            var request = Post("/game/001/sync", new StringContent("{}", Encoding.UTF8, "application/json"), session);
            request.Headers.Add("X-ORVEX-SYNC", "1");
            var watch = Stopwatch.StartNew();
            if (!await Send(_player, request))
                throw new HttpRequestException("The server refuses the sync.");
            times.Add(watch.Elapsed.TotalMilliseconds);
            // The pause counts towards the round but not towards a sync's time: syncs of 10 ms
            // give about 100 samples in 3000 ms.
            await Task.Delay(20);
        }

        return times;
    }

    /// <summary>
    /// For an even count this is the upper of the two middle values: of 4 times, the third.
    /// </summary>
    static double Median(List<double> times) => times.Order().ElementAt(times.Count / 2);
}
