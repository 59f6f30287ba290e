using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>
/// One reply in four is damaged, at random places of the way in and of the game: the player gets on, or reads why not, and once the line is
/// sound the game is as it was. With their digest the client can tell such replies; other servers may send none.
/// </summary>
[Collection("one client")]
public sealed class DamagedReplyTests : IDisposable
{
    private const int OneIn = 4;

    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Theory]
    [InlineData("")]
    [InlineData("bare")]
    public void WhoeverGetsDamagedRepliesGetsOnOrReadsWhyNot(string digest)
    {
        _bench.ArriveAtHome();
        var player = _bench.TextOf("sign/commander");
        _bench.ExpectAnyErrors();
        for (var seed = 1; _bench.ServerLog.Count(static line => line.EndsWith(" damaged", StringComparison.Ordinal)) < 100; seed++)
        {
            _bench.Control($"flip / {seed} {OneIn} {digest}");
            _bench.Restart("MasterScene");
            GoOn(SectionID.Starbase_Exterior, seed);
            GoOn(SectionID.Navigation_Galaxy, seed, "screen/map");
            GoOn(SectionID.Starbase_Exterior, seed, "controls/home");

            _bench.Control("heal");
            _bench.Restart("MasterScene");
            _bench.StepUntil(() => IsAt(SectionID.Starbase_Exterior) && _bench.Shows("sign/commander"), 120, $"home after seed {seed}");
            Assert.Equal(player, _bench.TextOf("sign/commander"));
        }
    }

    /// <summary>Goes somewhere, and presses what the game offers meanwhile.</summary>
    private void GoOn(SectionID wanted, int seed, string? way = null)
    {
        _bench.StepUntil(() =>
        {
            foreach (var button in new[] { "answers/primary", "box/answers", way })
            {
                if (button is not null && _bench.Shows(button) && PlayBench.TakesClicks(_bench.Find(button)))
                {
                    _bench.Click(button);
                    _bench.Pass(1);
                    break;
                }
            }

            return IsAt(wanted);
        }, 400, $"{wanted} with seed {seed}");
    }

    private static bool IsAt(SectionID section) => Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress;
}
