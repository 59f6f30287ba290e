using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Sections;
using Vantro.Orvex.Treasury;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class TreasuryTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    private static TreasuryEventState State => TreasuryManager.Instance.GetTreasuryData().GetCurrentTreasuryEventState();

    public void Dispose() => _bench.Dispose();

    /// <summary>Nothing has to be claimed on the way there, and the bought key opens the hold at once.</summary>
    [Fact]
    public void TheHoldFillsIsLockedAndOpensWithTheKeyThatHeBuys()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 13 1");
        _bench.Control("give resource 1 1000");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(4);
        _bench.Go(SectionID.Treasury);
        _bench.StepUntil(() => State == TreasuryEventState.FillingTreasuryInProgress);
        _bench.Pass(1);
        Assert.Contains("It’s filling", _bench.Texts);
        Assert.Contains(_bench.Texts, static text => text.StartsWith("Recommendations for "));
        _bench.Control("event vault points 30");
        _bench.StepUntil(static () => TreasuryManager.Instance.GetTreasuryData().EventProgressData!.CurrentValue == 30);

        _bench.Control("event vault points 1000");
        _bench.StepUntil(() => State == TreasuryEventState.PlayerRequiresKey);
        _bench.StepUntil(() => _bench.Asked("claim_reward/1/vault") == 1);
        _bench.Pass(2);
        _bench.Click("hold/open");
        _bench.Pass(1);
        _bench.Click("key/window/buy");
        _bench.Await(SectionID.RewardScreen);
        _bench.StepUntil(() => _bench.Asked("claim_reward/1/vault_prize") == 1);
        _bench.Pass(1);
        _bench.ClickText("CONTINUE");
        _bench.Await(SectionID.Treasury);
        _bench.StepUntil(() => State == TreasuryEventState.CannotParticipate);
        _bench.Pass(1);
        Assert.False(_bench.Shows("hold/open"));

        // The points go on growing, and are no news any more.
        _bench.LeaveFor(SectionID.Starbase_Exterior);
        _bench.PassWithout(() => _bench.Texts.Contains("The Sealed Hold is full"), 5);
        _bench.Control("clock 90000");
        _bench.Control("event vault points 5");
        _bench.PassWithout(() => _bench.Texts.Contains("The Sealed Hold is full"), 15);
    }

    [Fact]
    public void ThatTheHoldIsFullIsTold()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 13 1");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(4);
        _bench.Control("event vault points 1000");
        _bench.StepUntil(() => _bench.Texts.Contains("The Sealed Hold is full"));
    }

    [Fact]
    public void TheQuestionAboutTheKeyGoesWithTheHold()
    {
        _bench.ArriveAtHome();
        _bench.Control("give module 13 1");
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.Pass(4);
        _bench.Go(SectionID.Treasury);
        _bench.StepUntil(() => State == TreasuryEventState.FillingTreasuryInProgress);
        _bench.Control("event vault points 1000");
        _bench.StepUntil(() => State == TreasuryEventState.PlayerRequiresKey);
        _bench.Pass(2);
        _bench.Click("hold/open");
        _bench.StepUntil(() => PlayBench.TakesClicks(_bench.Find("key/window/buy")));

        _bench.Control("event vault end");
        _bench.StepUntil(() => !PlayBench.TakesClicks(_bench.Find("key/window/buy")));
    }
}
