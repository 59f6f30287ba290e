using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Orvex.Challenges;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>Half an hour is long: he looks at something else meanwhile.</summary>
[Collection("one client")]
public sealed class LadderNewsTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Theory]
    [InlineData("win", "The ladder’s ship is beaten. Your prize is waiting")]
    [InlineData("lose", "The ladder’s ship got away")]
    public void HowItHasEndedIsTold(string end, string news)
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 75 1");
        _bench.Control("give resource 2 5000");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(3);
        Hub.SectionManager.TriggerSectionChange(SectionID.ChallengeSelection, null);
        _bench.Await(SectionID.ChallengeSelection);
        _bench.Pass(1);
        _bench.ClickText("OPEN");
        _bench.Await(SectionID.ChallengeLadder);
        _bench.Pass(1);
        _bench.ClickText("SEND IT OUT");
        _bench.StepUntil(static () => ChallengeManager.Instance.MissionOf(ChallengeManager.Instance.ActiveChallengeLadderSlot) is { State: MissionState.InProgress });
        Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_Exterior, null);
        _bench.ArriveAtHome();
        _bench.Control("ladder " + end);
        _bench.StepUntil(() => _bench.Texts.Contains(news), 60);
        _bench.ClickText(news);
        _bench.Await(SectionID.ChallengeLadder);
    }
}
