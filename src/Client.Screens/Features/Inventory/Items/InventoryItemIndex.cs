/*
 * An asset index of inventory item definitions, with strings as primary keys.
 */
namespace Vantro.Orvex.Inventories;

public class InventoryItemIndex : AssetIndex<InventoryItemDefinition>
{
    public override KeyTypes PrimaryKey => KeyTypes.String;
}
