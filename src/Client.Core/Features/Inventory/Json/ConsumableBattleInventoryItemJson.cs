/*
 * Supplies the consumable's parameters as ItemParams for the inherited RefId.
 */
namespace Vantro.OrvexServer.Models;

public partial class ConsumableBattleInventoryItemJson
{
    internal ConsumableBattleItemParams? _params;

    public override InventoryItemParamsJson? ItemParams => _params;
}
