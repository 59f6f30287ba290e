using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Loyalty;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class LoyaltyScreenTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>The gift of the day lifts him a tier; then the gifts of all three are taken one right after the other, each once.</summary>
    [Fact]
    public void EveryGiftIsTakenOnce()
    {
        _bench.ArriveAtHome();
        _bench.Control("give loyalty 2");
        _bench.Go(SectionID.Loyalty);
        _bench.StepUntil(() => Gifts() == 2);
        _bench.Pass(1);
        Assert.Equal((2, 20), Progress());

        Take(_bench.Find("daily/claim"));
        Assert.Equal((3, 30), Progress());
        Assert.True(_bench.Shows("daily/wait/time"));
        for (var gifts = 3; gifts > 0; gifts--)
        {
            Take(Claims()[0]);
            _bench.StepUntil(() => Gifts() == gifts - 1);
        }

        Assert.Equal(4, _bench.Asked("chests/orders"));
    }

    private void Take(SceneObject claim)
    {
        _bench.Click(claim);
        _bench.Await(SectionID.Shop_Summary);
        _bench.Pass(1);
        _bench.ClickText("DONE");
        _bench.Await(SectionID.Loyalty);
        _bench.Pass(1);
    }

    private static SceneObject[] Claims() => [.. Scenes.FindAll<LoyaltyTierWidget>().SelectMany(static tier => tier.SceneObject.GetComponentsInChildren<GenericButtonWidget>())
        .Select(static button => button.SceneObject).Where(static claim => claim.Name == "claim" && claim.ActiveInHierarchy)];

    /// <summary>His tier, and how many stamps the next one takes.</summary>
    private static (int Tier, long Missing) Progress() => (LoyaltyManager.Instance.GetCurrentTierNumber(), LoyaltyManager.Instance.TryGetLoyaltyPointsToNextTier(out var missing) ? missing : 0);

    private static int Gifts() => Claims().Length;
}
