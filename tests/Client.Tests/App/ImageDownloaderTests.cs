using System;
using System.Collections.Generic;
using System.Net;
using System.Numerics;
using System.Reflection;
using Orvex.Engine.Tests;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Ui;
using Xunit;

namespace Vantro.Client.Tests.App;

public sealed class ImageDownloaderTests : HubTest
{
    static readonly byte[] Compressed = new byte[24];

    readonly HttpListener server;
    readonly string address;
    readonly List<string> asked = new();
    readonly ImageDownloader display;
    readonly RawImage image;

    public ImageDownloaderTests()
    {
        server = TestServer.Start(out address);
        server.BeginGetContext(Serve, null);
        AssetLibrary.PictureReader = static _ => new Texture(512, 256);

        image = new SceneObject("promo", ui: true).AddComponent<RawImage>();
        image.UiTransform!.SetSize(new Vector2(256));
        display = image.SceneObject.AddComponent<ImageDownloader>();
        Set("_rawImage", image);
        Set("_crop", true);
    }

    [Fact]
    public void APlainPictureTakesThePlaceOfACompressedOneAndStandsUpright()
    {
        Show("both.png");
        Assert.Equal(["/both.pkm"], asked);
        Assert.Equal(new Rect(0, 1, 1, -1), image.UvRect);

        Show("plain.png");
        Assert.Equal(["/both.pkm", "/plain.pkm", "/plain.png"], asked);
        Assert.Equal(new Rect(0.25f, 0, 0.5f, 1), image.UvRect);

        // From now on nobody asks for compressed ones there.
        Show("plainer.png");
        Assert.Equal(["/both.pkm", "/plain.pkm", "/plain.png", "/plainer.png"], asked);
    }

    [Fact]
    public void APictureThatIsNowhereLeavesThePlaceEmpty()
    {
        var failures = 0;
        display.ImageLoadingFailedEvent += () => failures++;
        display.DownloadImageAtPath(address + "nowhere.png", false);
        StepUntil(() => failures > 0);
        Step(5);
        Assert.Equal(1, failures);
        Assert.False(image.Enabled);
    }

    [Fact]
    public void APictureThatIsOnItsWayWhenTheCacheIsClearedStillComes()
    {
        display.DownloadImageAtPath(address + "both.png", false);
        Step();
        DownloadCacheManager.ReleasePictures();
        StepUntil(() => image.Enabled && image.Texture != null);
    }

    public override void Dispose()
    {
        AssetLibrary.PictureReader = null;
        server.Close();
        base.Dispose();
    }

    void Set(string field, object value) => typeof(ImageDownloader).GetField(field, BindingFlags.Instance | BindingFlags.NonPublic)!.SetValue(display, value);

    void Show(string picture)
    {
        display.DownloadImageAtPath(address + picture, false);
        StepUntil(() => image.Enabled && image.Texture != null);
    }

    void Serve(IAsyncResult result)
    {
        if (!server.IsListening)
            return;

        var context = server.EndGetContext(result);
        var path = context.Request.Url!.AbsolutePath;
        asked.Add(path);
        context.Response.StatusCode = path is "/both.pkm" or "/plain.png" or "/plainer.png" ? 200 : 404;
        if (context.Response.StatusCode == 200)
            context.Response.OutputStream.Write(Compressed);
        context.Response.Close();
        server.BeginGetContext(Serve, null);
    }
}
