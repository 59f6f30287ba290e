/*
 * Fetches bundles from a small HTTP server in the same process and watches what the cache on disk
 * keeps. The constructor starts the server and points the static cache folder at a fresh one;
 * Answer then serves _content from another thread and writes each address into _asked, so a test
 * can tell a download from a hit in the cache. Wait steps the loop until a request is done. A
 * version is derived from the bytes, so changing _content makes a new version.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Net;
using System.Threading;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Engine.Content;
using Xunit;

namespace Orvex.Engine.Tests.Content;

[Collection("engine")]
public sealed class BundleRequestTests : IDisposable
{
    private readonly HttpListener _server;
    private readonly List<string> _asked = [];
    private readonly string _address;
    private byte[] _content;

    public BundleRequestTests()
    {
        Loop.Begin(new SteppedTime());
        AppInfo.CacheFolder = Directory.CreateTempSubdirectory("bundles").FullName;
        _server = TestServer.Start(out _address);
        // Has to stand before the server listens for a call, as Answer sends whatever is here.
        _content = Bundle(3);
        _server.BeginGetContext(Answer, null);
    }

    public void Dispose()
    {
        // Closing ends the pending wait for a call, and Answer returns at once. The folder goes
        // last, after the jobs that may still write there.
        _server.Close();
        Loop.End();
        Jobs.Await();
        Directory.Delete(AppInfo.CacheFolder, recursive: true);
    }

    [Fact]
    public void A_bundle_is_fetched_once_for_a_version()
    {
        int version = BundleVersion.Of(_content);
        var kept = Wait(BundleRequest.FromServer(_address + "ships", version, keepOnly: true));
        Assert.Null(kept.Bundle);
        Assert.True(BundleCache.Contains(_address + "ships", version));

        Assert.Equal("courier", Wait(BundleRequest.FromServer(_address + "ships", version)).Bundle!.Assets[0].Name);
        Assert.Single(_asked);

        // The disk has lost a bit since.
        string file = Assert.Single(Directory.GetFiles(AppInfo.CacheFolder, "*", SearchOption.AllDirectories));
        byte[] damaged = File.ReadAllBytes(file);
        damaged[^1] ^= 1;
        File.WriteAllBytes(file, damaged);
        // The flipped bit is found on reading the kept file: this request fails without asking the
        // server, and the next one downloads again, which makes two calls in all.
        Assert.NotNull(Wait(BundleRequest.FromServer(_address + "ships", version)).Error);
        Assert.NotNull(Wait(BundleRequest.FromServer(_address + "ships", version)).Bundle);
        Assert.Equal(2, _asked.Count);

        _content = Bundle(4);
        Wait(BundleRequest.FromServer(_address + "ships", BundleVersion.Of(_content)));
        Assert.Equal(3, _asked.Count);
        Assert.False(BundleCache.Contains(_address + "ships", version));

        Assert.NotNull(Wait(BundleRequest.FromServer(_address + "ships", 0)).Bundle);
        // Version 0 gives a bundle but leaves no file, so the one of the newest version is still
        // alone.
        Assert.Single(Directory.GetFiles(AppInfo.CacheFolder, "*", SearchOption.AllDirectories));
    }

    [Fact]
    public void Halves_of_downloads_do_not_stay_for_ever()
    {
        string folder = Directory.CreateDirectory(Path.Combine(AppInfo.CacheFolder, "bundles")).FullName;
        string left = Path.Combine(folder, "left.part");
        string running = Path.Combine(folder, "running.part");
        File.WriteAllText(left, "half");
        File.WriteAllText(running, "half");
        // Age tells the two apart: a part two days old is given up, while a fresh one may belong
        // to a running download.
        File.SetLastWriteTimeUtc(left, DateTime.UtcNow.AddDays(-2));

        Wait(BundleRequest.FromServer(_address + "ships", 0));
        Assert.False(File.Exists(left));
        Assert.True(File.Exists(running));
    }

    [Fact]
    public void What_goes_wrong_is_said_and_not_kept()
    {
        var missing = Wait(BundleRequest.FromServer(_address + "nowhere", 1));
        Assert.Equal((404, false), (missing.ResponseCode, missing.IsNetworkError));
        Assert.NotNull(missing.Error);

        Assert.NotNull(Wait(BundleRequest.FromServer(_address + "ships", BundleVersion.Of(Bundle(5)))).Error);
        _content = _content[..^1];
        // The version fits these shortened bytes, so the comparison of versions passes and the
        // fault has to come from opening the bundle.
        Assert.NotNull(Wait(BundleRequest.FromServer(_address + "ships", BundleVersion.Of(_content))).Error);
        Assert.False(BundleCache.Contains(_address + "ships", 1));

        _server.Stop();
        Assert.True(Wait(BundleRequest.FromServer(_address + "ships", 1)).IsNetworkError);
        Assert.Empty(Directory.GetFiles(AppInfo.CacheFolder, "*", SearchOption.AllDirectories));
    }

    private static byte[] Bundle(byte content)
    {
        var bundle = new MemoryStream();
        AssetBundle.Write(bundle, [("ships/courier", AssetKind.Data, "", [content])]);
        return bundle.ToArray();
    }

    private static BundleRequest Wait(BundleRequest request)
    {
        Assert.True(SpinWait.SpinUntil(
            () =>
            {
                // Requests finish within steps of the loop, so waiting without stepping would run
                // into the 60 seconds.
                Loop.Step(0.01f);
                return request.IsDone;
            },
            60_000));
        return request;
    }

    private void Answer(IAsyncResult result)
    {
        if (!_server.IsListening)
            return;
        var call = _server.EndGetContext(result);
        // Listens for the next call before answering this one. The address is noted before the
        // answer goes out, so a finished request is already counted.
        _server.BeginGetContext(Answer, null);
        _asked.Add(call.Request.RawUrl!);
        call.Response.StatusCode = call.Request.RawUrl == "/ships" ? 200 : 404;
        call.Response.Close(_content, willBlock: false);
    }
}
