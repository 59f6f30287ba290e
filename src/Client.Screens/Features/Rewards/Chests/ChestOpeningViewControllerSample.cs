/*
 * Builds a reward context for an opened chest, with texts, a header, six resources and up to three
 * officers. Specs and officers come from the game's services, so these must be ready before Make
 * runs.
 */
using System.Linq;

namespace Vantro.Orvex.Rewards;

public sealed class ChestOpeningViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var (rewards, resources) = (SettingsAsset.Create<GenericRewardContext>(), OrvexApp.Service<ResourcesService>());
        rewards.TitleContext = new LocaleTextContext("chest_opened_title", "inventory");
        rewards.DescriptionContext = new LocaleTextContext("chest_opened", "inventory");
        rewards.SetHeader(2, 1);
        // OfType drops each id for which no officer is found, so the list holds between six and
        // nine items.
        rewards.SetRewardItems(new (long Id, long Amount)[] { (1, 40), (2, 3000), (3, 1000), (4, 300), (304, 1), (311, 1) }
            .Select(gain => new InventoryItem(new ResourceData(resources.GetResourceSpec(gain.Id), gain.Amount), false))
            .Concat(new long[] { 918273645, 1574839201, 266002632 }.Select(OrvexApp.Service<OfficerService>().GetOfficerById).OfType<Officer>()
                .Select(static officer => new InventoryItem(officer, false))).ToList());
        return rewards;
    }
}
