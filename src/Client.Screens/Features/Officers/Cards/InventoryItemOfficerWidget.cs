namespace Vantro.Orvex.Officers;

/// <summary>An item of the inventory that is an officer, as a card or as a tile to pick.</summary>
public class InventoryItemOfficerWidget : InventoryBaseWidget
{
    [Stored(Optional = true)] OfficerWidget? _officerWidget;
    [Stored(Optional = true)] OfficerAssignmentTileWidget? _officerAssignmentTileWidgetWidget;

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        var officer = m_context.ItemType == InventoryItemType.InventoryOfficer ? m_context.Officer : null;
        _officerWidget.Present(DataProvider, officer);
        _officerAssignmentTileWidgetWidget.Present(DataProvider, officer);
    }

    protected override void OnAboutToReleaseContext()
    {
        base.OnAboutToReleaseContext();
        _officerWidget.Drop();
        _officerAssignmentTileWidgetWidget.Drop();
    }
}
