/*
 * Exposes the unlock's parameters as ItemParams, where RefId is read.
 */
namespace Vantro.OrvexServer.Models;

public partial class ConnectionUnlockInventoryItemJson
{
    internal ConnectionUnlockItemParams? _params;

    public override InventoryItemParamsJson? ItemParams => _params;
}
