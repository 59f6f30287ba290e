/*
 * Takes RefId from OfficerId, or -1 without parameters.
 */
namespace Vantro.OrvexServer.Models;

public partial class OfficerInventoryItemJson
{
    public override long RefId => Params?.OfficerId ?? -1;
}
