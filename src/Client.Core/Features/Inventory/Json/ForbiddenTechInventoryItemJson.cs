/*
 * Takes RefId from ForbiddenTechId, or -1 without parameters.
 */
namespace Vantro.OrvexServer.Models;

public partial class ForbiddenTechInventoryItemJson
{
    public override long RefId => Params?.ForbiddenTechId ?? -1;
}
