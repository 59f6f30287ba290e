/*
 * Gives a component record a place for its spec.
 */
namespace Vantro.OrvexServer.Models;

public partial class ComponentInventoryItemJson
{
    public ComponentSpec? Spec { get; set; }
}
