/*
 * Adds a level to the parameters that items share.
 */
namespace Vantro.OrvexServer.Models
{
    public class ComponentItemParams : InventoryItemParamsJson
    {
        public int Level { get; set; }
    }
}
