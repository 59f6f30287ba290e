using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ShipScrapping;

public class ScrapPreviewSample : ScreenSample
{
    public override object Make()
    {
        var (preview, ship) = (SettingsAsset.Create<GenericRewardContext>(), FleetsManager.Instance.GetAllPlayerShips().First());
        preview.TitleContext = new LocaleTextContext("preview_title", "ship_scrapping");
        preview.SetRewardItems(ShipScrappingManager.Instance.GetScrappingRewards(ship) ?? new List<InventoryItem>());
        preview.ButtonTimer = new TimerDataContext(ShipScrappingManager.Instance.GetScrappingTime(ship));
        preview.SetHeader(2, [RarityColours.HexOf(ship.Rarity),
            new LocaleTextContext("ship_name_{0}", "ships") { OverrideBaseIdentifier = true, IdentifierParameters = [ship.Hull!.IdRefs.LocaId] }, (long)ship.Level]);
        return preview;
    }
}
