/*
 * Takes over five values from a newer copy in place, so references held elsewhere see the new
 * state.
 */
namespace Vantro.OrvexServer.Models;

public partial class ResourceProducer
{
    public void Update(ResourceProducer updated)
    {
        CurrentAmount = updated.CurrentAmount;
        LastHarvest = updated.LastHarvest;
        LastSnapshot = updated.LastSnapshot;
        IsActive = updated.IsActive;
        TotalAmount = updated.TotalAmount;
    }
}
