namespace Vantro.Orvex.ShipScrapping;

public class ShipScrappingListViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var scrapyard = new ShipScrappingListSectionContext(null);
        scrapyard.InitSortComparer();
        scrapyard.SortComparer!.SelectedSortingOptionIndex = 1;
        scrapyard.UpdateScrappingShips(FleetsManager.Instance.GetAllPlayerShips());
        return scrapyard;
    }
}
