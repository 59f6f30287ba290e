/*
 * Builds a ready-made reward context, so that a rewards screen can be looked at without a real
 * claim. Make puts a locked officer, three cosmetics and four resources in the main list and two
 * resources in the second, then passes an away team task that is ready for collection to
 * SetClaimAction. The items are looked up through the running game's managers and services, so
 * their data must be loaded before Make is called. The two empty subclasses give the same data
 * under their own types.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.AwayTeams;

namespace Vantro.Orvex.Rewards;

public class AnimatedRewardsScreenViewControllerSample : ScreenSample
{
    const long Starwalker = 23;
    const long Starlight = 36;
    const long StormFront = 1107;

    public override object Make()
    {
        var rewards = SettingsAsset.Create<GenericRewardContext>();
        rewards.TitleContext = new LocaleTextContext("Captain's first harvest", "");
        rewards.DescriptionContext = new LocaleTextContext("The miners of Kepler thank you for your help.", "");
        rewards.SetRewardItems([.. Newcomer(), .. Looks(Starwalker, Starlight, StormFront), .. Resources((1, 250), (2, 12_480), (3, 940), (5, 3_200))]);
        rewards.SetSecondRewardItemsList(Resources((4, 1_200), (6, 75)));
        rewards.SetClaimAction(null, AwayTeamSamples.Task(1, 101, Rarity.Rare, AwayAssignmentState.ReadyForCollection), null, ClaimBehaviour.Unknown);
        return rewards;
    }

    /// <summary>
    /// Yields nothing when no officer is locked, and the main list then simply starts with the
    /// cosmetics. The officers' inventory itself has to exist.
    /// </summary>
    static IEnumerable<InventoryItem> Newcomer() => Hub.InventoryManager.GetInventory(InventoryId.Officers)!.Items.Select(static item => item.Officer)
        .Where(static officer => officer.State == OfficerState.Locked).Take(1).Select(static officer => new InventoryItem(officer, false) { Count = 1 });

    static IEnumerable<InventoryItem> Looks(params long[] looks) => SpecManager.Instance.GetCosmetics(looks).Select(static look => new InventoryItem(look, false));

    /// <summary>
    /// Each pair becomes one item that holds the whole amount: (2, 12_480) is a single entry with
    /// 12480 of resource 2.
    /// </summary>
    static List<InventoryItem> Resources(params (int Id, long Amount)[] resources) => resources
        .Select(static resource => new InventoryItem(new ResourceData(OrvexApp.Service<ResourcesService>().GetResourceSpec(resource.Id), resource.Amount), false)).ToList();
}

public sealed class RewardPreviewMultipleListViewControllerSample : AnimatedRewardsScreenViewControllerSample;

public sealed class RewardsPreviewSample : AnimatedRewardsScreenViewControllerSample;
