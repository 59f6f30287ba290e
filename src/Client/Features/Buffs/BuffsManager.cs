using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Buffs;

/// <summary>What acts on the player's ships and station, for screens. Some hulls bring effects of their own, each of which a consumable of the same id gives.</summary>
public class BuffsManager : MonoSingleton<BuffsManager>
{
    const int NoDuration = -1;

    [Stored] HullAutoBuffs[] _hullAutoBuffs = [];

    CachedService<BuffService> _cachedService;

    public sealed class HullAutoBuffs
    {
        [Stored] public long HullId;
        [Stored] public List<long> AutoBuffIds = [];
    }

    /// <summary>The service's own list. What has run out may still be in it.</summary>
    public List<BuffData> GetAllActiveUserBuffs() => _cachedService.Service?.GetAllActiveUserBuffs() ?? [];

    public bool TryGetActiveUserBuff(long buffId, out BuffData? buffData)
    {
        buffData = null;
        return _cachedService.Service?.TryGetCurrentActiveUserBuff(buffId, ref buffData) == true;
    }

    public bool AreAllBuffConditionsMet(IBuffData buffToCompare, IBuffComparer buffComparer) => _cachedService.Required.AreAllBuffConditionsMet(buffToCompare, buffComparer, false);

    /// <summary>Units that the fleet mines in a second.</summary>
    public double GetBuffedMiningRate(FleetPlayerData fleet, long resourceId, IBuffComparer comparer) => _cachedService.Required.GetBuffedMiningRate(fleet, resourceId, comparer);

    /// <summary>What raiders can't take.</summary>
    public float GetProtectedAmountByResourceID(long resourceId) =>
        (float)(_cachedService.Service?.GetBuffedResourceProtectionVal(ClientModifierType.ModVaultResourceStorage, resourceId) ?? 0);

    /// <summary>A module may have the effect from its first level on, and only a later one gives it a value.</summary>
    public bool IsModifierActive(ClientModifierType modifierType) => GetAllActiveUserBuffs().Exists(buff => buff is { HasExpired: false, Value: > 0 } && buff.ModifierType == modifierType);

    public bool SupportsAutoBuffs(long hullId) => _hullAutoBuffs.Any(entry => entry.HullId == hullId);
    public int GetActiveAutoBuffsCount(long hullId) => GetActiveAutoBuffs(hullId).Count;

    public List<BuffData> GetActiveAutoBuffs(long hullId) => _hullAutoBuffs.FirstOrDefault(entry => entry.HullId == hullId) is { AutoBuffIds: { Count: > 0 } ids }
        ? GetAllActiveUserBuffs().FindAll(buff => buff is { HasExpired: false } && ids.Contains(buff.Id))
        : [];

    public static bool TryGetAutoBuffConsumableSpec(BuffData buffData, out ConsumableSpec? consumableSpec) => (consumableSpec = SpecManager.Instance.GetConsumableSpec(buffData.Id)) != null;

    public static bool TryGetAutoBuffDurationInSeconds(BuffData buffData, out int duration)
    {
        duration = TryGetAutoBuffConsumableSpec(buffData, out var consumable) && consumable!.ConsumableBuffSpecParams is { } parameters ? parameters.DurationSeconds : NoDuration;
        return duration != NoDuration;
    }
}
