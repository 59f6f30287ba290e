using System;
using System.Collections.Generic;
using System.IO;
using System.Threading;
using System.Threading.Tasks;
using Vantro.Engine;
using Vantro.Game;
using Xunit;

namespace Orvex.Game.Tests.Bench;

[Collection("one client")]
public sealed class LaterStartTests : IDisposable
{
    private const string Link = "drevan://link/settings";

    private readonly string _folder = "/games/Łukasz 李/" + Guid.NewGuid();

    public LaterStartTests() => Loop.Begin(new SteppedTime());

    public void Dispose() => Loop.End();

    [Fact]
    public void TheGameThatRunsFollowsTheLinkOfALaterStart()
    {
        var links = new List<string>();
        using (var game = new LaterStarts(_folder))
        {
            Assert.False(LaterStarts.Call(_folder + "2", Link, Traffic.Patience));
            // It is only starting, and keeps the link for its first frame.
            Assert.True(Call(Link).Result);
            Loop.Step(0);
            var later = Call("");
            while (!later.IsCompleted)
            {
                game.Take(links.Add);
                Thread.Yield();
            }

            Assert.True(later.Result);
        }

        Assert.Equal([Link, ""], links);
        Assert.False(LaterStarts.Call(_folder, Link, Traffic.Patience));
    }

    /// <summary>It would leave the player without any game.</summary>
    [Fact]
    public void AGameThatEndsTakesNobodyOver()
    {
        Loop.Step(0);
        var game = new LaterStarts(_folder);
        var later = Task.Run(() => LaterStarts.Call(_folder, Link, Traffic.Patience));
        game.Dispose();
        Assert.False(later.Result);
    }

    /// <summary>A game that plays on another one would only come forward.</summary>
    [Theory]
    [InlineData("/games/friend", true, "--link", Link)]
    [InlineData("/games/friend", true, "--link", Link, "--join", "/games/friend/")]
    [InlineData("/games/friend", false, "--link", Link, "--join", "/games/other")]
    [InlineData("", false, "--link", Link, "--join", "/games/friend")]
    [InlineData("http://friend", true, "--link", Link, "--server", "http://friend", "--key", "key")]
    public void WhoNamesAServerIsLedOnlyToAGameThatPlaysThere(string server, bool isLed, params string[] words)
    {
        var options = PlayOptions.Parse(words)!;
        Assert.True(options.IsForPlayers);
        var links = new List<string>();
        using var game = new LaterStarts(_folder, server);
        Assert.True(Call("").Result);
        Assert.Equal(isLed, isLed ? Call(Link, options.OtherServer).Result : LaterStarts.Call(_folder, Link, Traffic.Patience, options.OtherServer));
        game.Take(links.Add);
        Assert.Equal(isLed ? ["", Link] : [""], links);
    }

    /// <summary>As soon as somebody listens. Shells add the stroke to the name of a folder.</summary>
    private Task<bool> Call(string link, string server = "") =>
        Task.Run(() => SpinWait.SpinUntil(() => LaterStarts.Call(_folder + Path.DirectorySeparatorChar, link, Traffic.Patience, server), Traffic.Patience));
}
