/*
 * Holds a blueprint record's parameters and the specs joined to it.
 */
namespace Vantro.OrvexServer.Models;

public partial class BlueprintInventoryItemJson
{
    internal BlueprintItemParams? _params;

    public BlueprintInventoryItemJson(int count) => Count = count;

    public BlueprintSpec? Spec { get; set; }
    public ComponentSpec? OutputSpec { get; set; }
    public HullSpec? OutputHullSpec { get; set; }

    public override InventoryItemParamsJson? ItemParams => _params;

    /// <summary>
    /// Replaces the whole parameter object, so the inherited RefId gives the new id.
    /// </summary>
    public void SetRefID(long refId) => _params = new BlueprintItemParams { RefId = refId };
}
