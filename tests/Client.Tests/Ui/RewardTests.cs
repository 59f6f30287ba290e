using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.SharedFeatures;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public class RewardTests : EngineTest
{
    [Fact]
    public void RewardsAreClaimedOnceAndAgainAfterAnError()
    {
        var rewards = SettingsAsset.Create<GenericRewardContext>();
        var (chest, owner) = (new object(), new Owner());
        List<CallbackContainer<long>> requests = [];
        rewards.SetClaimAction((_, answer) => requests.Add(answer), chest, owner, ClaimBehaviour.ClaimOnCollect);
        Assert.True(rewards.IsClaimable);

        rewards.ClaimAction!(chest, null);
        Assert.Equal((DataStatus.Loading, false), (rewards.FetchStatus, rewards.IsClaimable));

        requests[0].OnError!(null);
        Assert.Equal((DataStatus.Error, false), (rewards.FetchStatus, rewards.IsClaimed));

        rewards.ClaimAction(chest, null);
        requests[1].OnSuccess!(1);
        Assert.Equal((DataStatus.Done, true, false), (rewards.FetchStatus, rewards.IsClaimed, rewards.IsClaimable));
    }

    [Fact]
    public void AllThatWasInChestsIsSummedUp()
    {
        var first = Item(5);
        List<List<InventoryItem>> chests = [[Item(3)], [Item(4)], [first]];
        var container = new InternalRewardContainer(1, 2, null);
        Assert.Equal(3, container.SetAllItemsList(chests));
        Assert.Equal((5, 2), (container.CurrentItemsListSorted.Single().Count, container.AllItemsList.Count));

        List<InventoryItem>? opened = null;
        Assert.Equal(1, container.PopList(ref opened, false));
        Assert.Equal(4, opened!.Single().Count);

        container.FlattenList(true);
        Assert.Equal(12, container.FlattenedItemsList.Single().Count);
        Assert.Empty(container.AllItemsList);

        // What was found is still what it was.
        Assert.Equal((5, 4), (first.Count, opened!.Single().Count));
    }

    static InventoryItem Item(int count) => new() { Count = count };

    sealed class Owner : IClaimableOwner
    {
        public void TriggerClaim() { }
    }
}
