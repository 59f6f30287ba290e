using System;
using System.Collections.Generic;
using System.IO;
using System.Net;
using System.Threading;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Battles;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Neighbours;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;
using Orvex.LocalServer.Territories;

namespace Orvex.LocalServer;

/// <summary>
/// Both server families of the game, on this machine only. Disposing it ends the open requests and sockets first.
/// </summary>
public sealed class LocalServerHost : IDisposable
{
    private const int MostTries = 5;

    /// <summary>Longer than a game gives its server to end.</summary>
    private static readonly TimeSpan s_patienceWithFormer = TimeSpan.FromSeconds(12);

    /// <summary>For those that take their last answer, when the server ends. Others may never come to the end of their question.</summary>
    private static readonly TimeSpan s_patienceWithLines = TimeSpan.FromSeconds(1);

    private readonly CancellationTokenSource _stopping = new();
    private readonly Components _components;
    private readonly Front _front;
    private readonly WebApplication _web;
    private readonly Loss _loss;
    private FolderClaim? _claim;

    private LocalServerHost(Components components, ServerAddress address, Loss loss)
    {
        (_components, Address, _loss) = (components, address, loss);

        // Everything is made before the first request: the parts lay out their tables while they are made.
        _front = components.Get<Front>();
        var accounts = components.Get<AccountBook>();
        components.Get<Database>().InTransaction(() =>
        {
            if (HasGoneBack)
            {
                components.Get<Sessions>().GoBack();
            }

            accounts.All().ForEach(player => accounts.Welcome(player, isNew: false));
            components.Get<Neighbourhood>().MoveIn();
            components.Get<TakeoversGoOn>().Begin();
            components.Get<Sieges>().Resume();
            components.Get<StoreIsCopied>().Begin();
        });
        components.Get<Timetable>().Start(components.All<IDue>());

        var lines = components.Get<OpenLines>();
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, address.Port, listen => listen.Use(next => line => lines.Hold(line, next)));
            // Each handler has a limit of its own, and RequestBody says so to the caller.
            kestrel.Limits.MaxRequestBodySize = null;
            // Whoever is slow here has a busy machine.
            (kestrel.Limits.MinRequestBodyDataRate, kestrel.Limits.MinResponseDataRate) = (null, null);
        });
        _web = builder.Build();

        // The client pings, and measures by it; pings of our own would only disturb.
        _web.UseWebSockets(new WebSocketOptions { KeepAliveInterval = Timeout.InfiniteTimeSpan });
        _web.Run(context => _front.Serve(context, _stopping.Token));
    }

    public ServerAddress Address { get; }

    /// <summary>What the players should know before they go on; null for nothing.</summary>
    public string? News => _loss.GoesOnFrom is { } time ? ProgramTexts.WentBack(time) : _loss.IsOfAll ? ProgramTexts.StoreGone : null;

    /// <summary>Whoever was in the game meanwhile reads it there, and signs in again.</summary>
    public bool HasGoneBack => _loss.GoesOnFrom != null;

    /// <summary>The store was damaged while it was used: only a new start helps.</summary>
    public CancellationToken Damaged => _components.Get<Database>().Damaged;

    /// <summary>How many are in the game now.</summary>
    public int CountPlayers() => _components.Get<GamePush>().CountPlayers();

    /// <inheritdoc cref="Front.UnderWay"/>
    internal ICollection<string> UnderWay => _front.UnderWay;

    /// <inheritdoc cref="Http.HeldBack.Now"/>
    internal IEnumerable<(string Path, string Id)> HeldBack => _components.Get<HeldBack>().Now;

    internal bool IsIdle => _front.IsIdle;

    /// <summary>A part of the server, for tests that ask it directly.</summary>
    internal T Get<T>() => _components.Get<T>();

    /// <summary>Returns when the server answers.</summary>
    public static LocalServerHost Start(LocalServerOptions options)
    {
        DataFolder.Prepare(options.DataFolder);
        var claim = new FolderClaim(options.DataFolder, FolderClaim.OfServer, options.AwaitsFormer ? s_patienceWithFormer : TimeSpan.Zero);
        try
        {
            var host = StartOnOwn(options);
            host._claim = claim;
            return host;
        }
        catch
        {
            claim.Dispose();
            throw;
        }
    }

    private static LocalServerHost StartOnOwn(LocalServerOptions options)
    {
        var loss = new Loss();
        for (var tries = 1; ; tries++)
        {
            try
            {
                return TryStart(options, loss);
            }
            catch (IOException fault) when (fault.InnerException is AddressInUseException && tries < MostTries)
            {
                // Somebody took the port since it was found free. The next try chooses another one.
            }
            catch (Exception fault) when (loss.GoesOnFrom == null && Database.MayHaveCaused(fault))
            {
                // SQLite takes a store for whole in which a part of the server can't read its rows.
                loss.GoesOnFrom = Database.GoBack(options.DataFolder, copy => Serves(copy, options));
                if (loss.GoesOnFrom == null)
                {
                    throw;
                }
            }
        }
    }

    public void Dispose()
    {
        _stopping.Cancel();
        using var patience = new CancellationTokenSource(s_patienceWithLines);
        _web.StopAsync(patience.Token).GetAwaiter().GetResult();
        _web.DisposeAsync().AsTask().GetAwaiter().GetResult();
        _components.Get<Timetable>().Dispose();
        _components.Get<StoreIsCopied>().End();
        _components.Dispose();
        _stopping.Dispose();
        _claim?.Dispose();
    }

    /// <summary>Whether a server starts on the store: tried in a folder of its own.</summary>
    private static bool Serves(string store, LocalServerOptions options)
    {
        var folder = Directory.CreateDirectory(Path.Combine(options.DataFolder, "trial")).FullName;
        try
        {
            File.Move(store, Database.FileIn(folder), overwrite: true);
            TryStart(options with { DataFolder = folder, KeepsPort = false }, new Loss()).Dispose();
            return true;
        }
        catch (Exception fault) when (Database.MayHaveCaused(fault) || fault is IOException && !Database.IsOutOfRoom(fault))
        {
            return false;
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private static LocalServerHost TryStart(LocalServerOptions options, Loss loss)
    {
        DataFolder.Prepare(options.DataFolder);
        var components = new Components();
        components.Add(options);
        // The one dice. Whoever throws it does so inside a transaction, since only one runs at a time.
        components.Add(options.Seed is { } seed ? new Random(seed) : new Random());
        try
        {
            // The database first: it refuses a folder that another server runs on, whose address has to stay.
            var database = components.Get<Database>();
            loss.GoesOnFrom ??= database.GoesOnFrom;
            loss.IsOfAll |= database.HasLostAll;
            var address = ServerAddress.ReadOrCreate(options.DataFolder, options.KeepsPort);
            components.Add(address);
            var host = new LocalServerHost(components, address, loss);
            host._web.StartAsync().GetAwaiter().GetResult();
            components.Get<ServerLog>().Note($"started on {address.Url}");
            if (host.News is { } news)
            {
                components.Get<ServerLog>().Error(news);
            }

            return host;
        }
        catch (Exception fault)
        {
            if (Database.MayHaveCaused(fault))
            {
                components.Get<ServerLog>().Error("The server doesn't start", fault);
            }

            components.Dispose();
            throw;
        }
    }

    /// <summary>What became of a damaged store. A try that fails for another reason has mended it already, and the next one finds it whole.</summary>
    private sealed class Loss
    {
        /// <summary>When the copy was made on which the game goes on; null for none.</summary>
        public DateTime? GoesOnFrom { get; set; }

        public bool IsOfAll { get; set; }
    }
}
