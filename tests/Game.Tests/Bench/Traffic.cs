using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using Orvex.LocalServer;
using Orvex.LocalServer.Push;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Orvex.Game.Tests.Bench;

/// <summary>
/// All that is on its way between client and server, and all work beside the frames. Whoever lets time pass or looks at a result waits
/// until there is none: so no test depends on how quick the machine is.
/// </summary>
internal static class Traffic
{
    /// <inheritdoc cref="Jobs.Patience"/>
    public static readonly TimeSpan Patience = Jobs.Patience;

    /// <summary>Runs a frame on both sides, with nothing on its way before and behind it.</summary>
    public static void Step(SteppedTime time, float seconds, LocalServerHost server, string? endless = null)
    {
        Await(server, endless);
        time.Advance(seconds);
        // What the time has ended or woken is done before the frame looks at it.
        Await(server, endless);
        Loop.Step(seconds);
        Await(server, endless);
    }

    /// <summary>What the server holds back until a later moment of its time isn't waited for.</summary>
    /// <param name="endless">A part of the name of what is meant to hang because another side than our server does.</param>
    public static void Await(LocalServerHost server, string? endless = null)
    {
        if (!IsStill(server) && !SpinWait.SpinUntil(() => IsStill(server) || Find(server, endless).Count == 0, Patience))
        {
            throw new TimeoutException($"Still on its way after {Patience}: {string.Join(", ", Find(server, endless))}");
        }
    }

    /// <summary>Asked several times a frame, so without the names.</summary>
    private static bool IsStill(LocalServerHost server) =>
        Activity.IsStill && server.IsIdle && Line.SentInAll == WebSocketClient.TakenInAll && Line.OpenInAll == WebSocketClient.OpenInAll;

    private static List<string> Find(LocalServerHost server, string? endless)
    {
        var here = Activity.Names.ToList();
        var there = server.UnderWay.ToList();
        foreach (var (path, id) in server.HeldBack)
        {
            there.Remove(path);
            here.Remove(NameOf(id) ?? here.Find(name => IsFor(name, path)) ?? "");
        }

        return [.. here.Concat(there).Concat(OnSockets()).Where(name => endless is null || !name.Contains(endless, StringComparison.Ordinal))];
    }

    /// <summary>What the client calls the request with this id.</summary>
    private static string? NameOf(string id) =>
        VantroHttpClientDebug.HttpJobs.Find(job => job.WebRequest != null && job.Request.Headers.GetValueOrDefault(HttpRequest.TransactionHeader) == id)?.WebRequest!.Name;

    /// <summary>Files of the game's content are fetched without an id, and called by their address or its end.</summary>
    private static bool IsFor(string name, string path) => name.Split(' ')[^1] is var file && (file.EndsWith(path, StringComparison.Ordinal) || path.EndsWith("/" + file, StringComparison.Ordinal));

    private static IEnumerable<string> OnSockets()
    {
        if (Line.SentInAll - WebSocketClient.TakenInAll is not 0 and var messages)
        {
            yield return $"{messages} messages on sockets";
        }

        if ((Line.OpenInAll, WebSocketClient.OpenInAll) is var (here, there) && here != there)
        {
            yield return $"{here} sockets at the server and {there} at the client";
        }
    }
}
