#nullable disable
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>The elite commanders.</summary>
public class DrevanerService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public Officer GetFirstCommander() => null;
    [NotBuilt] public List<ResourceData> GetResourceData(List<long> resourceIds) => [];
    [NotBuilt] public List<long> GetCommanderStandardLevelUpAndRankUpResourceIds() => [];
    [NotBuilt] public List<ResourceData> GetDefaultCurrencies() => [];
    [NotBuilt] public List<ResearchTreeSpec> GetCommanderSkillTrees(Officer commander) => [];
    [NotBuilt] public List<long> GetCommanderSkillIds(Officer commander) => [];
    [NotBuilt] public List<long> GetCommanderGenericSkillResourceIds(Officer commander) => [];
    [NotBuilt] public List<long> GetCommanderSkillResourceIds(Officer commander) => [];
    [NotBuilt] public CommanderSkillSpec GetCommanderSkillSpecFromResearchId(long researchId) => null;
    [NotBuilt] public Officer GetOfficerById(long officerId) => null;

    [NotBuilt]
    public void UpdateOfficerSkillStrength(Officer officer)
    {
    }

    [NotBuilt]
    public void RequestUpdateCommanderInSlot(long commanderId, long slotId, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void PopulateOfficerByRef(long officerId, ref Officer officer)
    {
    }
}
