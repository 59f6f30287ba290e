/*
 * Previews the popup with a cost of 500 of the main hard currency, set against what the player
 * owns.
 */
namespace Vantro.Orvex.Inventories;

public sealed class NonConvertibleResourceViewControllerSample : ScreenSample
{
    /// <summary>Lumerac, of which there is never enough.</summary>
    public override object Make()
    {
        var owned = OrvexApp.Service<ResourcesService>().GetMainHardCurrency()!;
        return new NonConvertibleResourcePopupContext { CostData = new(new ResourceCostData(new ResourceData(owned.Spec, 500), owned)) };
    }
}
