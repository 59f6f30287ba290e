/*
 * Passes the chest's parameters on as ItemParams, null without them.
 */
namespace Vantro.OrvexServer.Models;

public partial class ChestInventoryItemJson
{
    internal ChestItemParamsJson? _params;

    public override InventoryItemParamsJson? ItemParams => _params;
}
