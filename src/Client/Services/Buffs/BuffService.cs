/*
 * Answers as if no buff were active. Queries give false, null or an empty list; the GetBuffed
 * methods that take a base value hand it back as it came, and those without one give 0. Nothing is
 * stored, so the order of calls doesn't matter.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>The buffs that the player has for all he does, and what they make of costs, times and rates.</summary>
public class BuffService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public bool HasData() => false;
    /// <summary>
    /// The caller gets a new list at each call and may change it.
    /// </summary>
    [NotBuilt] public List<BuffData> GetAllActiveUserBuffs() => [];

    [NotBuilt]
    public bool TryGetCurrentActiveUserBuff(long buffId, ref BuffData buffData)
    {
        // Overwrites what the caller had in the variable, even though the answer is false.
        buffData = null;
        return false;
    }

    [NotBuilt] public BuffData GetBuffDataById(long buffId) => null;
    [NotBuilt] public List<BuffData> GetAllActiveBuffsOfType(ClientModifierType buffType) => [];
    [NotBuilt] public List<BuffData> GetAllActiveBuffsOfTypes(List<ClientModifierType> buffTypes) => [];
    /// <summary>
    /// False even for a buff without conditions, as buff isn't looked at.
    /// </summary>
    [NotBuilt] public bool AreAllBuffConditionsMet(IBuffData buff, IBuffComparer comparer, bool excludeFactionBuffs) => false;

    // Nothing is buffed.
    [NotBuilt] public double GetBuffedTime(float time, ClientModifierType buffType, IBuffComparer comparer) => time;
    /// <summary>
    /// Returns the caller's own list, not a copy, so a change to the result changes the input too.
    /// </summary>
    [NotBuilt]
    public List<MutableResourceData> GetBuffedCost(List<MutableResourceData> resources, ClientModifierType buffType, IBuffComparer comparer, bool excludeFactionBuffs) => resources;
    [NotBuilt] public double GetBuffedResourceProducerVal(ClientModifierType buffType, IBuffComparer comparer) => 0;
    [NotBuilt] public double GetBuffedResourceProtectionVal(ClientModifierType buffType, long resourceId) => 0;
    [NotBuilt] public float GetBuffedMiningRate(float baseMiningRate, long resourceId, IBuffComparer comparer) => baseMiningRate;
    /// <summary>
    /// The base rate comes from the fleet here, not from an argument.
    /// </summary>
    [NotBuilt] public float GetBuffedMiningRate(FleetPlayerData fleet, long resourceId, IBuffComparer comparer) => fleet.GetMiningRate();
}
