using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class InventoryService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>Joins an item with what it is an item of.</summary>
    [NotBuilt]
    public void ResolveReference(InventoryItem item, LerpableProgressData previousAmount)
    {
    }

    [NotBuilt] public InventoryItem GetChestItemByID(long id) => null;
    [NotBuilt] public Officer GetOfficerById(long id) => null;
    [NotBuilt] public InventoryItem GetInventoryBlueprintItemById(long outputId, BlueprintOutputType blueprintType, bool ownedOnly) => null;
}
