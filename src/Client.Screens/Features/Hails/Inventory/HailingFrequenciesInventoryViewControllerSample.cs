/*
 * Builds the data of the greetings inventory for a sample: it wraps what GetAllHailingFrequencies
 * returns in item contexts, one for each greeting, and adds the local player's fleets with a
 * comparer on their dock ids.
 */
namespace Vantro.Orvex.HailingFrequencies;

public sealed class HailingFrequenciesInventoryViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = new HailingFrequenciesInventoryContext();
        context.Populate(new LocaleTextContext("hail_inventory_title", "hailing_frequencies"),
            HailingFrequenciesManager.Instance.GetAllHailingFrequencies().ConvertAll(static hail => new HailingFrequencyInventoryItemContext(hail)),
            [.. LocalPlayer.Fleets], null, new SortComparer([SortFunction.Generate("", SortingPredicates.FleetPlayerDataDockIdPredicate)], selectFirst: true));
        return context;
    }
}
