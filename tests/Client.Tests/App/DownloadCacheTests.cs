/*
 * Runs the download cache against a small HTTP server on this machine. Ask requests a picture and
 * notes the outcome as text, Finish steps the engine until a given number of outcomes is there,
 * and Serve counts the requests that reach the server. So a test can tell whether a picture came
 * from memory, from disk or over the line. The last test uses TextureMemory alone, without the
 * server.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net;
using System.Threading;
using Orvex.Engine.Tests;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Content;
using Xunit;

namespace Vantro.Client.Tests.App;

public class DownloadCacheTests : HubTest
{
    const byte Broken = 0;

    readonly HttpListener server;
    readonly string address;
    readonly List<string> outcomes = new();
    /// <summary>
    /// The first byte is the side of the picture, 64; the reader ignores the rest.
    /// </summary>
    byte[] answer = [64, 1, 2];
    int requests;

    public DownloadCacheTests()
    {
        server = TestServer.Start(out address);
        server.BeginGetContext(Serve, null);
        // A picture is a byte with its side.
        AssetLibrary.PictureReader = bytes => bytes[0] == Broken ? throw new InvalidDataException() : new Texture(bytes[0], bytes[0]);
    }

    static DownloadCacheManager Cache => Hub.DownloadCacheManager;

    [Fact]
    public void APictureIsFetchedOnceForAllAndOutlastsTheProgram()
    {
        // Both calls come while the download runs and share one object. Both callbacks are served,
        // by a single request.
        Assert.Same(Ask("a"), Ask("a"));
        Finish(2);
        // Null means that nothing had to be downloaded: first the picture is in memory, then, with
        // memory cleared, on disk.
        Assert.Null(Ask("a"));
        Cache.ClearLoadedCache(false);
        Assert.Null(Ask("a"));
        Assert.Equal(1, requests);

        // The file on disk is spoiled, so the cache must fetch the picture again. That makes two
        // requests and five outcomes, all 64.
        File.WriteAllBytes(Directory.GetFiles(Cache.CachePath).Single(), [Broken]);
        Cache.ClearLoadedCache(false);
        Ask("a");
        Finish(5);
        Assert.Equal(2, requests);
        Assert.All(outcomes, outcome => Assert.Equal("64", outcome));
    }

    [Fact]
    public void AWorkerReadsAheadForThoseWhoStillWait()
    {
        Ask("a");
        Finish(1);
        Cache.ClearLoadedCache(false);
        // Two wait for the same file and one withdraws. The reading must go on for the other, and
        // the first must hear nothing.
        Cache.ReadAhead(address + "a", Cancelled);
        Cache.ReadAhead(address + "a", () => outcomes.Add("read"));
        Cache.CancelRead(address + "a", Cancelled);
        Assert.Equal(0, Cache.CachedFileCountMemory);
        Finish(2);
        Assert.Equal(1, Cache.CachedFileCountMemory);
        // Now the picture is in memory, so the callback comes within the call, without a step.
        Cache.ReadAhead(address + "a", () => outcomes.Add("at once"));
        Assert.Equal(["64", "read", "at once"], outcomes);

        void Cancelled() => outcomes.Add("cancelled");
    }

    [Fact]
    public void WhatIsNoPictureFailsAndIsNotKept()
    {
        answer = [Broken];
        Ask("a");
        Finish(1);
        Assert.Equal(["failed"], outcomes);
        Assert.Equal(0, Cache.CachedFileCountDisk);
    }

    [Fact]
    public void TheLongestUnusedPictureGoesAndPinnedOnesGoLast()
    {
        // At 4 bytes a pixel, 64 x 64 takes 16 KB, so three fit into 48.
        var memory = new TextureMemory { LimitKB = 48 };
        var released = new List<string>();
        memory.Released += released.Add;
        memory.Put("pinned", new Texture(64, 64), true);
        memory.Put("old", new Texture(64, 64), false);
        memory.Put("new", new Texture(64, 64), false);
        // The touch makes "new" the longest unused, so it goes when "next" comes in.
        memory.Touch("old");
        memory.Put("next", new Texture(64, 64), false);
        Assert.Equal(["new"], released);
        // 256 KB is above the limit by itself. All others go, the pinned one last, but the
        // newcomer stays.
        memory.Put("huge", new Texture(256, 256), false);
        Assert.Equal(["new", "old", "next", "pinned"], released);
        Assert.Equal((1, 256f), (memory.Count, memory.SizeKB));
    }

    public override void Dispose()
    {
        AssetLibrary.PictureReader = null;
        server.Close();
        base.Dispose();
    }

    object? Ask(string picture) =>
        Cache.DownloadOrGetObject(address + picture, (_, texture) => outcomes.Add(texture.Width.ToString()), () => outcomes.Add("failed"), () => outcomes.Add("late"), false, false);

    /// <summary>
    /// The count must match exactly: an outcome too many fails the wait as well as one too few.
    /// </summary>
    void Finish(int count) => StepUntil(() => outcomes.Count == count);

    void Serve(IAsyncResult result)
    {
        // Closing the listener ends the pending wait and brings the callback here once more, when
        // there is no request to take.
        if (!server.IsListening)
            return;
        var context = server.EndGetContext(result);
        // Requests are served off the test's thread, hence the interlocked count.
        Interlocked.Increment(ref requests);
        context.Response.OutputStream.Write(answer);
        context.Response.Close();
        server.BeginGetContext(Serve, null);
    }
}
