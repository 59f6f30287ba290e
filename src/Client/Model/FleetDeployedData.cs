/*
 * Answers for a deployed fleet with an empty, non-null hull list and no cosmetic in any slot.
 */
using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class FleetDeployedData
{
    public IList<HullSpec> Hulls => [];

    public bool TryGetCosmeticForSlot(Cosmetic.CosmeticSlot cosmeticSlot, out long appliedCosmeticId)
    {
        appliedCosmeticId = -1;
        return false;
    }
}
