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

    /// <summary>The game that runs may play on another one, and would only come forward.</summary>
    [Theory]
    [InlineData(true, "--link", Link)]
    [InlineData(false, "--join", "/games/friend")]
    [InlineData(false, "--server", "http://friend", "--key", "key")]
    public void WhoNamesAServerIsNotLedToTheGameThatRuns(bool isLed, params string[] words) => Assert.Equal(isLed, PlayOptions.Parse(words)!.IsForPlayers);

    /// <summary>As soon as somebody listens. Shells add the stroke to the name of a folder.</summary>
    private Task<bool> Call(string link) => Task.Run(() => SpinWait.SpinUntil(() => LaterStarts.Call(_folder + Path.DirectorySeparatorChar, link, Traffic.Patience), Traffic.Patience));
}
