using System.Collections.Generic;
using System.Linq;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Result = Vantro.OrvexServer.Services.ResourcesService.CurrencyConversionResult;

namespace Orvex.Game.Tests.Client;

public sealed class ResourceTests : ClientBench
{
    private const long Lumerac = 1;
    private const long Ironvar = 2;
    private const long Crovanite = 3;

    private ResourcesService Resources => Service<ResourcesService>();

    [Fact]
    public void ANewAmountReachesWhoeverHoldsTheResource()
    {
        Enter();
        Assert.True(Resources.TryGetResourceByID(Ironvar, out var held));
        Assert.True(held.Amount > 0);

        Connection.Models.NotifyModel(new PlayerResources(new Dictionary<long, Dictionary<string, long>>
        {
            [Ironvar] = new() { ["current_amount"] = 7, ["upper_capacity"] = 70 }, [999] = new() { ["current_amount"] = 1 }
        }));
        Assert.Equal(7, held.Amount);
        Assert.Equal((7, 70), Resources.GetDefaultHUDResourcesWithCaps(true, 1, false).Where(shown => ReferenceEquals(shown.Resource, held))
            .Select(shown => (shown.Progress!.CurrentValue, shown.MaxAmount)).Single());
        Assert.Contains("999", Assert.Single(Errors));
    }

    /// <summary>The answer is the one of the first time, and tells of the stock at that time.</summary>
    [Fact]
    public void AnAnswerThatComesAgainDoesntBringBackWhatThePlayerHadBefore()
    {
        Enter();
        Resources.TryGetResourceByID(Ironvar, out var held);
        Control("give level 5").Wait();
        Control("lose create_alliance").Wait();
        var isFounded = false;
        Service<AllianceServerService>().CreateAlliance(new AllianceProfile { Name = "Owls of Weir", Tag = "OWLS" }, new CallbackContainer<AllianceProfile>(_ => isFounded = true, null));
        StepUntil(() => Requests().Contains("alliance/create_alliance"));
        Control("heal").Wait();
        Control("give resource 2 5000").Wait();
        StepUntil(() => isFounded);
        Step(frames: 20);
        var believed = held!.Amount;
        StepUntil(Sync(SyncLevel.Regular));
        Assert.Equal(held.Amount, believed);
    }

    [Fact]
    public void WhatIsMissingHasAPrice()
    {
        Enter();
        Resources.TryGetResourceByID(Ironvar, out var ironvar);
        Assert.True(Resources.TryGetVolatileCost(Ironvar, ironvar!.Amount + 100, out var tooMuch));
        Assert.True(Resources.TryGetVolatileCost(Crovanite, 1, out var affordable));

        MutableResourceData? price = null;
        Assert.Equal(Result.Success, Resources.TryConvertCostShortfallToCurrency([tooMuch, affordable], Resources.GetMainHardCurrency()!.Spec, ref price, out _));
        Assert.Equal(2, price!.Amount);

        price = null;
        Assert.Equal(Result.Unknown, Resources.TryConvertCostShortfallToCurrency([affordable], Resources.GetMainHardCurrency()!.Spec, ref price, out _));
        Assert.True(price is null);
        Assert.Equal(1, Resources.ResourceToHardCurrency(affordable.Spec, 1)!.Amount);
        Assert.Equal(30, Resources.ResourceToHardCurrency(Resources.GetResourceSpec(Lumerac)!, 30)!.Amount);
        Assert.Empty(Errors);
    }
}
