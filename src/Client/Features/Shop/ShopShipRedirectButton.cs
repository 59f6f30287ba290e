namespace Vantro.Orvex.Shop;

/// <summary>Leads to the ship that a shelf asks for.</summary>
public class ShopShipRedirectButton : UiBehaviour
{
    const long NoShip = -1;

    [Stored] GenericButtonWidget _shipRedirectButton;
    [Stored] SectionID _sectionId = SectionID.ShipConstruction_Details;

    public long ShipId { get; set; } = NoShip;

    protected override void OnEnabled() => OnClick(_shipRedirectButton, RedirectToShipConstructionDetails);

    /// <summary>Shows the button, if there is a ship.</summary>
    public void UpdateButton(long shipID)
    {
        ShipId = shipID;
        SceneObject.SetActive(shipID != NoShip);
    }

    public void RedirectToShipConstructionDetails()
    {
        if (Hub.InventoryManager.GetInventoryBlueprintItemById(ShipId, BlueprintOutputType.BlueprintOutputHull, ownedOnly: false) is { } ship)
            _sectionId.Enter(new ShipConstructionDetailsInventoryItem(ship));
    }
}
