using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Resources;
using Orvex.LocalServer.Storage;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class FactionTests : ClientBench
{
    private const int Karsk = 1;

    [Fact]
    public void WhoeverIsHatedSeesHowFarItIsToTheNextRank()
    {
        Enter();
        Host.Get<Database>().InTransaction(() => Host.Get<ResourceStock>().Give(Host.Get<AccountBook>().People().Single(), 401, -2500));
        StepUntil(Sync(SyncLevel.Full));
        Step(frames: 3);
        Assert.True(Service<FactionsService>().TryGetFaction(Karsk, out var karsk));
        Assert.Equal((0, 1500), (karsk.CurrentTierIndex, karsk.NumPointsToNextTier));
        Assert.Equal(0.25, karsk.CurrentTierProgress.NormalizedValue, 0.01);
    }

    [Fact]
    public void RespectMakesAFriend()
    {
        var risen = new List<long>();
        FactionEvents.OnFactionLevelUpEvent += risen.Add;
        Enter();
        Step(frames: 3);
        Assert.True(Service<FactionsService>().TryGetFaction(Karsk, out var karsk));
        Assert.Equal((2, OverallFactionStanding.Neutral, 500), (karsk.CurrentTierIndex, karsk.OverallFactionStanding, karsk.NumPointsToNextTier));
        Assert.Empty(risen);

        Control("give resource 401 12000").Wait();
        StepUntil(Sync(SyncLevel.Full));
        Step(frames: 3);
        Assert.Equal((5, OverallFactionStanding.Positive, 12000), (karsk.CurrentTierIndex, karsk.OverallFactionStanding, karsk.Points!.Amount));
        Assert.Equal([Karsk], risen);
        FactionEvents.OnFactionLevelUpEvent -= risen.Add;
        Assert.Empty(Errors);
    }
}
