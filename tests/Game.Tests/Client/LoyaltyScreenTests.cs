using System;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Loyalty;
using Vantro.Orvex.SharedFeatures.UI.Widgets;
using Xunit;

namespace Orvex.Game.Tests.Client;

[Collection("one client")]
public sealed class LoyaltyScreenTests : IDisposable
{
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    /// <summary>The gift of the day lifts the player a tier; then the gifts of all three are taken one right after the other, each once. They fly out, and the screen stays.</summary>
    [Fact]
    public void EveryGiftIsTakenOnce()
    {
        OpenWithTwoGifts();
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

    /// <summary>The answer comes between the two halves, and the next gift isn't known yet.</summary>
    [Fact]
    public void ADoubleClickTakesTheGiftOfTheDayOnce()
    {
        OpenWithTwoGifts();
        _bench.ClickTwice("daily/claim");
        SeeItFlyOut();
        Assert.Equal(1, _bench.Asked("chests/orders"));
    }

    /// <summary>The gift flies out before the repeated order is answered.</summary>
    [Fact]
    public void AGiftWhoseAnswerWasLostHoldsUpNoOther()
    {
        OpenWithTwoGifts();
        _bench.Control("lose chests/orders");
        _bench.Click(Claims()[0]);
        _bench.StepUntil(() => _bench.Asked("chests/orders") == 1);
        _bench.Control("heal");
        SeeItFlyOut();
        Take(Claims()[0]);
        _bench.StepUntil(() => Gifts() == 0);
    }

    /// <summary>It is back after 20 hours, and the medal at home leads to it.</summary>
    [Fact]
    public void TheMedalShinesWhenTheGiftOfTheDayComesBack()
    {
        _bench.BeginWith("module 0 2");
        OpenWithTwoGifts();
        Take(_bench.Find("daily/claim"));
        while (Gifts() is > 0 and var gifts)
        {
            Take(Claims()[0]);
            _bench.StepUntil(() => Gifts() == gifts - 1);
        }

        _bench.GoHome();
        _bench.StepUntil(() => !Shines());
        _bench.Control("clock 72000");
        _bench.Frame = 0.5f;
        _bench.StepUntil(Shines, 100);

        bool Shines() => _bench.Find("HudLoyaltyViewController/loyalty").GetComponent<Animator>()!.GetBool("HasBundlesToCollect");
    }

    private void OpenWithTwoGifts()
    {
        _bench.ArriveAtHome();
        _bench.Control("give loyalty 2");
        _bench.Go(SectionID.Loyalty);
        _bench.StepUntil(() => Gifts() == 2);
        _bench.Pass(1);
    }

    private void Take(SceneObject claim)
    {
        var place = ((RectTransform)claim.Transform).ScreenRect.Center;
        _bench.Click(claim);
        _bench.Click(place);
        SeeItFlyOut();
    }

    private void SeeItFlyOut()
    {
        _bench.StepUntil(static () => Scenes.FindAll<FlyByComponent>().Any());
        // Over a view of the world a dark band lies behind it. Here that would hide the other gifts.
        Assert.DoesNotContain(Scenes.FindAll<FlyByComponent>(), static card => card.Transform.Children.Any(static part => part.SceneObject is { Name: "band", ActiveSelf: true }));
        _bench.Pass(4);
        Assert.Equal(SectionID.Loyalty, Hub.SectionManager.CurrentSection);
    }

    private static SceneObject[] Claims() => [.. Scenes.FindAll<LoyaltyTierWidget>().SelectMany(static tier => tier.SceneObject.GetComponentsInChildren<GenericButtonWidget>())
        .Select(static button => button.SceneObject).Where(static claim => claim.Name == "claim" && claim.ActiveInHierarchy)];

    /// <summary>The player's tier, and how many stamps the next one takes.</summary>
    private static (int Tier, long Missing) Progress() => (LoyaltyManager.Instance.GetCurrentTierNumber(), LoyaltyManager.Instance.TryGetLoyaltyPointsToNextTier(out var missing) ? missing : 0);

    private static int Gifts() => Claims().Length;
}
