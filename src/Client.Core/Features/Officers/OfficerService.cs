using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class OfficerService(ServerContext ctx) : BaseOfficerService(ctx)
{
    [NotBuilt]
    public List<Officer> CreateSyntheticOfficers(IList<OfficerData> officers, DeployedFleetType fleetType, long fleetId, IdRefs fallbackIdRefs, int fallbackLevel) => [];
    [NotBuilt]
    public List<Officer> CreateSyntheticOfficers(IDictionary<int, OfficerData> officers, DeployedFleetType fleetType, long fleetId, IdRefs fallbackIdRefs, int fallbackLevel) => [];

    [NotBuilt]
    public void PopulateOfficerByRef(long officerId, ref Officer officer)
    {
    }

    [NotBuilt] public int CurrentTotalOfficerLevel => 0;

    [NotBuilt] public void UpdateCurrentTotalOfficerLevel() { }
    [NotBuilt] public override List<ResourceData> GetDefaultCurrencies() => [];
    [NotBuilt] public override Officer? GetOfficerById(long officerId) => null;
    [NotBuilt] public ResourceData? GetOfficerExchangeCurrency() => null;
    [NotBuilt] public void AssignFleetOfficers(long fleetId, List<long> officerIDs, CallbackContainer<long> callbacks) { }
    [NotBuilt] public void AssignOfficers(long fleetId, long shipId, List<long?> officerAssignments, long commanderID, CallbackContainer<long> callbacks) { }
    [NotBuilt] public void AssignOfficers(long fleetId, IDictionary<long, List<long?>> officerAssignments, long commanderID, CallbackContainer<long> callbacks) { }
    [NotBuilt] public void SaveOfficerPreset(string presetName, int order, long slotId, List<long> officerIds, CallbackContainer<int> callbacks) { }
    [NotBuilt] public void LevelUpTrait(long officerId, CallbackContainer<Officer> callbacks) { }
    [NotBuilt] public void SellOfficers(List<long> officerIds, CallbackContainer<List<long>> callbacks) { }
    [NotBuilt] public List<InventoryItem> GetOfficerItems(Inventory officerInventory) => [];
}
