using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>The buffs that the player has for all he does, and what they make of costs, times and rates.</summary>
[NotBuilt]
public class BuffService(ServerContext ctx) : GSService(ctx)
{
    public bool HasData() => false;
    public List<BuffData> GetAllActiveUserBuffs() => [];

    public bool TryGetCurrentActiveUserBuff(long buffId, ref BuffData buffData)
    {
        buffData = null;
        return false;
    }

    public BuffData GetBuffDataById(long buffId) => null;
    public List<BuffData> GetAllActiveBuffsOfType(ClientModifierType buffType) => [];
    public List<BuffData> GetAllActiveBuffsOfTypes(List<ClientModifierType> buffTypes) => [];
    public bool AreAllBuffConditionsMet(IBuffData buff, IBuffComparer comparer, bool excludeFactionBuffs) => false;

    // Nothing is buffed.
    public double GetBuffedTime(float time, ClientModifierType buffType, IBuffComparer comparer) => time;
    public List<MutableResourceData> GetBuffedCost(List<MutableResourceData> resources, ClientModifierType buffType, IBuffComparer comparer, bool excludeFactionBuffs) => resources;
    public double GetBuffedResourceProducerVal(ClientModifierType buffType, IBuffComparer comparer) => 0;
    public double GetBuffedResourceProtectionVal(ClientModifierType buffType, long resourceId) => 0;
    public float GetBuffedMiningRate(float baseMiningRate, long resourceId, IBuffComparer comparer) => baseMiningRate;
    public float GetBuffedMiningRate(FleetPlayerData fleet, long resourceId, IBuffComparer comparer) => fleet.GetMiningRate();
}
