/*
 * Reads RefId from its parameters, or -1 without them.
 */
namespace Vantro.OrvexServer.Models;

public partial class OfficerShardInventoryItemJson
{
    public override long RefId => Params?.RefId ?? -1;
}
