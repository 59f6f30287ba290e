using System;
using System.Collections.Generic;
using System.Linq;
using Orvex.ContentPacker.Filming;
using Orvex.Game.Tests.Bench;
using SkiaSharp;
using Vantro.Engine;
using Vantro.Engine.Desktop.Drawing;
using Xunit;

namespace Orvex.Engine.Tests.Films;

[Collection("engine")]
public sealed class VideoPlayerTests : IDisposable
{
    private readonly VideoPlayer player;
    private readonly List<string> news = [];

    public VideoPlayerTests()
    {
        Loop.Begin(new SteppedTime());
        VideoPlayer.FilmReader = FilmFile.Read;
        player = new SceneObject("film").AddComponent<VideoPlayer>();
        player.PrepareCompleted += () => news.Add("prepared");
        player.Started += () => news.Add("started");
        player.LoopPointReached += () => news.Add("end");
        player.SeekCompleted += () => news.Add("found");
        player.ErrorReceived += _ => news.Add("error");
    }

    public void Dispose()
    {
        VideoPlayer.FilmReader = null;
        Loop.End();
        Jobs.Await();
    }

    [Fact]
    public void Pictures_come_in_their_time_and_the_end_is_told()
    {
        player.Clip = Film(SKColors.Red, SKColors.Lime, SKColors.Blue);
        player.Prepare();
        player.Play();
        Assert.Equal((3, 10f), (player.FrameCount, player.FrameRate));
        var seen = new List<char>();
        for (var i = 0; i < 200 && !news.Contains("end"); i++)
        {
            Pass(0.02f);
            if (news.Contains("started") && seen.LastOrDefault() != Shown())
                seen.Add(Shown());
        }

        Assert.Equal("rgb", string.Concat(seen));
        Assert.Equal(["prepared", "started", "end"], news);
        Assert.False(player.IsPlaying);
    }

    [Fact]
    public void Who_is_late_leaves_pictures_out_and_who_jumps_is_told()
    {
        player.Clip = Film(SKColors.Red, SKColors.Lime, SKColors.Lime, SKColors.Blue, SKColors.Blue);
        player.Prepare();
        player.Play();
        PassUntil("started");
        Pass(0.35f);
        Pass(0);
        Pass(0);
        Assert.Equal('b', Shown());
        player.Pause();
        player.Frame = 1;
        PassUntil("found");
        Assert.Equal('g', Shown());
        player.Stop();
        Assert.Equal((0, true), (player.Time, player.IsPrepared));
    }

    [Theory]
    [InlineData("file:///etc/passwd")]
    [InlineData("nowhere")]
    public void Films_come_only_from_the_web(string address)
    {
        player.Url = address;
        player.Prepare();
        Assert.Equal(["error"], news);
    }

    private static VideoClip Film(params SKColor[] colours) => new(AnimatedWebP.Join(16, 16, 100, [.. colours.Select(static colour =>
    {
        using var picture = new SKBitmap(new SKImageInfo(16, 16, SKColorType.Rgba8888, SKAlphaType.Opaque));
        picture.Erase(colour);
        return picture.Encode(SKEncodedImageFormat.Webp, 90).ToArray();
    })]));

    private char Shown()
    {
        var color = player.Picture!.GetPixel(8, 8);
        return color.R > 0.5f ? 'r' : color.G > 0.5f ? 'g' : 'b';
    }

    private void PassUntil(string wanted)
    {
        for (var i = 0; i < 100 && !news.Contains(wanted); i++)
            Pass(0.001f);
        Assert.Contains(wanted, news);
    }

    private static void Pass(float seconds)
    {
        Assert.True(System.Threading.SpinWait.SpinUntil(static () => Activity.IsIdle, 60_000));
        Loop.Step(seconds);
    }
}
