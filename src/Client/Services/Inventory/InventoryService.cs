/*
 * Hands out officers made from their specs and kept by id, so that repeated requests give the same
 * object until Reset empties the store. SpecService supplies the specs. The members for items,
 * blueprints, workers, cosmetics and chests work apart from that: they answer null, an empty
 * collection, false or 0, and those that return void do nothing.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class InventoryService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>
    /// Filled only by GetOfficerById. An id without a spec gets no entry, so its spec is looked up
    /// again on the next call.
    /// </summary>
    readonly Dictionary<long, Officer> _officers = new();

    /// <summary>
    /// The service is fetched on first use and then kept; a null result isn't kept, so the next
    /// read asks again.
    /// </summary>
    SpecService SpecService => field ??= Services.GetService<SpecService>();

    /// <summary>Joins an item with what it is an item of.</summary>
    [NotBuilt]
    public void ResolveReference(InventoryItem item, LerpableProgressData previousAmount)
    {
    }

    [NotBuilt] public InventoryItem GetChestItemByID(long id) => null;
    [NotBuilt] public Inventory GetInventory(InventoryId inventoryId) => null;
    [NotBuilt] public InventoryItem FindInventoryItemByRefId(InventoryId inventoryId, long refId) => null;
    [NotBuilt] public List<InventoryItem> GetBlueprintSpecs(BlueprintOutputType type) => [];
    [NotBuilt] public List<InventoryItem> GetInventoryComponentSpecs(ComponentType type) => [];
    [NotBuilt] public List<InventoryItem> GetInventoryByHullSlot(HullSpec hullSpec, int slotIndex) => [];
    /// <summary>
    /// This overload gives null where the one for a HullSpec gives an empty list, so check the
    /// result before looping.
    /// </summary>
    [NotBuilt] public List<InventoryItem> GetInventoryByHullSlot(MutableShip ship, int slotIndex) => null;
    [NotBuilt] public List<InventoryItem> GetAllHullBlueprints(bool excludeSentinels, bool excludeCantViewShips, bool includeSyntheticItem) => [];
    [NotBuilt] public bool IsWorkerTypeOwned(JobType jobType) => false;
    [NotBuilt] public List<InventoryItem> GetAllWorkerOfType(JobType jobType) => null;
    [NotBuilt] public InventoryItem GetWorkerItemWithSubType(long subtype) => null;
    [NotBuilt] public List<InventoryItem> GetAllCosmetics() => null;
    [NotBuilt] public HashSet<long> GetOwnedCosmeticIds() => [];
    [NotBuilt] public List<InventoryItem> GetAllCosmeticsOfType(CosmeticType cosmeticType, bool ownedOnly) => null;
    [NotBuilt] public InventoryItem GetCosmeticOfType(CosmeticType cosmeticType, long cosmeticId) => null;
    [NotBuilt] public InventoryItem GenerateInventoryModel(InventoryItem item) => null;
    [NotBuilt] public int GetMaxChestPerOpenRequestLimit() => 0;

    [NotBuilt]
    public void OpenChestAndGetContent(IList<long> chestRefIDs, CallbackContainer<OpenedChestsContent> callbacks)
    {
    }

    [NotBuilt] public int OpenChestsAndGetContent(long amount, CallbackContainer<OpenedChestsContent> callbacks) => 0;

    [NotBuilt]
    public void TakeSnapshot()
    {
    }

    /// <summary>As the tables know him: on the first level, until players can train their officers.</summary>
    public Officer GetOfficerById(long id)
    {
        // The spec is asked for only when the id isn't stored yet. For a new id with a spec, the
        // first call adds an officer and the second returns that same one; without a spec, officer
        // is still null from TryGetValue, and null is returned.
        if (!_officers.TryGetValue(id, out var officer) && SpecService.GetOfficerSpec(id) is { } spec)
            _officers.Add(id, officer = new Officer(spec, 1, 0, DeployedFleetType.Player) { Id = id });
        return officer;
    }

    [NotBuilt] public InventoryItem GetInventoryBlueprintItemById(long outputId, BlueprintOutputType blueprintType, bool ownedOnly) => null;

    protected override void Reset(ServerContext ctx)
    {
        base.Reset(ctx);
        // Officers handed out earlier live on with their holders, but the next request makes new
        // ones, so don't compare references across a Reset.
        _officers.Clear();
    }
}
