/*
 * Builds a context with fixed texts and amounts for the rewards screen, so that nothing has to be
 * earned or loaded to see it. Make fills a new GenericRewardContext with two lists of resources,
 * and the two derived samples inherit it unchanged, so a change here shows in all three.
 */
#nullable enable
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Vantro.Orvex.SharedFeatures;

namespace Vantro.Orvex.Rewards;

public class GenericRewardsScreenViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var rewards = SettingsAsset.Create<GenericRewardContext>();
        rewards.TitleContext = new LocaleTextContext("Captain's first harvest", "");
        rewards.DescriptionContext = new LocaleTextContext("The miners of Kepler thank you for your help.", "");
        rewards.SetRewardItems(Resources((1, 250), (2, 12_480), (3, 940), (5, 3_200)));
        rewards.SetSecondRewardItemsList(Resources((4, 1_200), (6, 75)));
        return rewards;
    }

    /// <summary>
    /// One id serves for the spec, the picture and the name: (2, 12_480) gives 12480 of the
    /// resource with Id, ArtId and LocaId 2.
    /// </summary>
    static List<InventoryItem> Resources(params (int Id, long Amount)[] resources) => resources.Select(static resource => new InventoryItem
    {
        ResourceData = new ResourceData(new ResourceSpec { Id = resource.Id, IdRefs = new IdRefs { ArtId = resource.Id, LocaId = resource.Id } }, resource.Amount)
    }).ToList();
}

public sealed class RewardPreviewMultipleListViewControllerSample : GenericRewardsScreenViewControllerSample;

public sealed class RewardsPreviewSample : GenericRewardsScreenViewControllerSample;
