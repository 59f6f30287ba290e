namespace Vantro.Orvex.Cosmetics;

public class ShipCosmeticsResearchViewControllerSample : ScreenSample
{
    public override object Make() => Fill(new ShipCosmeticsResearchContext());

    protected static T Fill<T>(T tabs) where T : ShipCosmeticTabs
    {
        tabs.Populate(new LocaleTextContext("research_tree_name_{0}", "research"));
        return tabs;
    }
}

public sealed class ShipCosmeticsPreviewViewControllerSample : ShipCosmeticsResearchViewControllerSample
{
    public override object Make() => Fill(new ShipCosmeticsResearchContext()).GetSelectedTabResearchContexts()[0];
}

public sealed class ShipCosmeticsManagementViewControllerSample : ShipCosmeticsResearchViewControllerSample
{
    public override object Make() => Fill(new ShipCosmeticsManagementContext(LocalPlayer.Fleets[0]));
}
