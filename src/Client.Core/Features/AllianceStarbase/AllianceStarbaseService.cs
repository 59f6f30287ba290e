#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

public class AllianceStarbaseService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public ModuleData GetModuleData(int moduleId) => null;
    [NotBuilt] public StarbaseState AllianceStarbaseState => StarbaseState.IDLE;

    [NotBuilt] public IDictionary<int, ModuleData> AllModules => null;
    [NotBuilt] public bool HasAllianceStarbaseInfo() => false;
    [NotBuilt] public bool HasAllianceStarbase() => false;
    [NotBuilt] public int GetCurrentLevel(int moduleId) => 0;
    [NotBuilt] public NodeAddress GetStarbaseAddress() => default;
    [NotBuilt] public double RemainingRelocationCooldown() => 0;
    [NotBuilt] public ResourceData GetAllianceStarbaseRelocationCost() => null;
    [NotBuilt] public float GetMaxWarpRange() => 0;
    [NotBuilt] public void UpgradeAllianceStarbaseModule(int moduleId, int level, bool instant, long allianceId, CallbackContainer<int> callbacks) { }
    [NotBuilt] public void GetAllianceStarbaseInfo(long allianceId, CallbackContainer<int> callbacks) { }
    [NotBuilt] public void RelocateAllianceStarbase(long nodeId, long allianceId, long[] relocationPath, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void RecallStarbase(long allianceId, CallbackContainer<bool> callbacks) { }
    [NotBuilt] public void ClearData() { }
}
