namespace Vantro.Orvex.Cosmetics;

/// <summary>Says what looks are for. Their list is beside it.</summary>
public class ShipCosmeticsResearchViewController : ViewController<ShipCosmeticsResearchContext>
{
    [Stored] GenericButtonWidget _infoButton;
    [Stored] ShipCosmeticsLocaleSettings _shipCosmeticsLocaleSettings;

    protected override void AboutToShow() => OnClick(_infoButton, ShowInfo);

    void ShowInfo() => Popups.ShowInfoBox(new GenericInfoPopupContext
    {
        Title = _shipCosmeticsLocaleSettings.ShipCosmeticsResearchInfoTitleContext, Narrative = _shipCosmeticsLocaleSettings.ShipCosmeticsResearchInfoBodyContext
    });
}
