/*
 * Reads RefId from the shard's parameters, or -1 without them.
 */
namespace Vantro.OrvexServer.Models;

public partial class ForbiddenTechShardInventoryItemJson
{
    public override long RefId => Params?.RefId ?? -1;
}
