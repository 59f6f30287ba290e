/*
 * Hands the mission's parameters to the base through ItemParams.
 */
namespace Vantro.OrvexServer.Models;

public partial class MissionInventoryItemJson
{
    internal MissionItemParams? _params;

    public override InventoryItemParamsJson? ItemParams => _params;
}
