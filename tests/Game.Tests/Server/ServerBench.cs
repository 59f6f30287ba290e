using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Xunit;

namespace Orvex.Game.Tests.Server;

/// <summary>A server on a data folder of its own, and plain HTTP to talk to it.</summary>
public class ServerBench : IDisposable
{
    private readonly string _contentFolder;

    public ServerBench()
        : this(LocalServerOptions.ShippedContent)
    {
    }

    protected ServerBench(string contentFolder)
    {
        _contentFolder = contentFolder;
        if (contentFolder == LocalServerOptions.ShippedContent)
        {
            FreshStore.Lay(DataFolder);
        }

        Host = Start();
    }

    /// <summary>The server's time, which passes when a test says so.</summary>
    private protected SteppedTime Time { get; } = new();

    /// <summary>From the next start on: whether new players get the first mission.</summary>
    protected bool TellsStory { get; set; }

    protected DateTime Now => Host.Get<ServerClock>().Now;

    protected string DataFolder { get; } = GameFolder.Create("orvex-server-");

    public LocalServerHost Host { get; private set; }

    public HttpClient Http { get; } = new();

    public string Log
    {
        get
        {
            // A request is noted after its reply.
            Assert.True(SpinWait.SpinUntil(() => Host.UnderWay.Count == 0, Traffic.Patience), "Never answered: " + string.Join(", ", Host.UnderWay));
            using var stream = new FileStream(Path.Combine(DataFolder, "logs", "server.log"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            return new StreamReader(stream).ReadToEnd();
        }
    }

    /// <param name="meanwhile">What happens to the server's files before the start.</param>
    public void Restart(Action? meanwhile = null)
    {
        Host.Dispose();
        meanwhile?.Invoke();
        Host = Start();
    }

    /// <summary>A platform request as the client sends it. A repeated one carries the transaction id of the first.</summary>
    public async Task<HttpResponseMessage> Platform(HttpMethod method, string path, Dictionary<string, string>? form = null, string? session = null, string? transaction = null)
    {
        using var request = new HttpRequestMessage(method, Host.Address.Url + path);
        request.Headers.Add("X-Api-Key", Host.Address.ApiKey);
        request.Headers.Add("X-Suppress-Codes", "1");
        request.Headers.Add("X-TRANSACTION-ID", transaction ?? Guid.NewGuid().ToString());
        if (session != null)
        {
            request.Headers.Add("X-AUTH-SESSION-ID", session);
        }

        request.Content = form == null ? null : new FormUrlEncodedContent(form);
        return await Http.SendAsync(request);
    }

    public async Task<JsonObject> Post(string path, Dictionary<string, string>? form = null, string? session = null, string? transaction = null)
    {
        using var reply = await Platform(HttpMethod.Post, path, form, session, transaction);
        return JsonNode.Parse(await reply.Content.ReadAsStringAsync())!.AsObject();
    }

    public async Task<string> Control(string command)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, Host.Address.Url + "/control") { Content = new StringContent(command) };
        request.Headers.Add("X-Api-Key", Host.Address.ControlKey);
        using var reply = await Http.SendAsync(request);
        return await reply.Content.ReadAsStringAsync();
    }

    public Task<JsonObject> NewAccount(string? transaction = null) =>
        Post("/accounts/v1/accounts/create_account/android", new() { ["language"] = "en" }, transaction: transaction);

    public virtual void Dispose()
    {
        Host.Dispose();
        Http.Dispose();
        AwaitJobs();
        GameFolder.Delete(DataFolder);
        if (_contentFolder != LocalServerOptions.ShippedContent)
        {
            Directory.Delete(_contentFolder, recursive: true);
        }

        GC.SuppressFinalize(this);
    }

    /// <summary>The server has none that outlives it. Whoever starts a client waits here for those of the client.</summary>
    protected virtual void AwaitJobs()
    {
    }

    /// <summary>The shipped content with some tables of the test's own, by the names of their files.</summary>
    protected static string ContentWith(IReadOnlyDictionary<string, string> tables)
    {
        var content = Directory.CreateTempSubdirectory("orvex-content-").FullName;
        Link(LocalServerOptions.ShippedContent, content, "server");
        Link(Path.Combine(LocalServerOptions.ShippedContent, "server"), Directory.CreateDirectory(Path.Combine(content, "server")).FullName, "records");
        Link(Path.Combine(LocalServerOptions.ShippedContent, "server", "records"), Directory.CreateDirectory(Path.Combine(content, "server", "records")).FullName, [.. tables.Keys]);
        foreach (var (name, table) in tables)
        {
            File.WriteAllText(Path.Combine(content, "server", "records", name), table);
        }

        return content;
    }

    private static void Link(string from, string to, params string[] except)
    {
        foreach (var entry in Directory.EnumerateFileSystemEntries(from).Where(entry => !except.Contains(Path.GetFileName(entry))))
        {
            File.CreateSymbolicLink(Path.Combine(to, Path.GetFileName(entry)), entry);
        }
    }

    private LocalServerHost Start() => LocalServerHost.Start(new LocalServerOptions
    {
        DataFolder = DataFolder, ContentFolder = _contentFolder, Time = Time, Seed = 1, OutlivesPowerCuts = false, TellsStory = TellsStory,
    });
}
