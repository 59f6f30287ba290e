namespace Vantro.Orvex.Shop;

public sealed class OfferChancesViewControllerSample : ScreenSample
{
    public override object Make() => new OfferChances(new LocaleTextContext("chest_name_2", "chests"), null, CrateFind.In("chests/chest_finds_{0}", 2));
}
