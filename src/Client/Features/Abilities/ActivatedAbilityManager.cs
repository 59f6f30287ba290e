using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Abilities;

[NotBuilt]
public static class ActivatedAbilityManager
{
    public static long GetActivatedAbilityLocaId(long abilityId) => -1;
    public static long GetActivatedAbilityId(FleetPlayerData fleet, ActivatedAbilityType type) => -1;

    /// <summary>How far an ability is that a fleet has to earn.</summary>
    public static bool TryGetAbilityCounterNormalizedProgressData(long fleetId, BaseFleet owner, long abilityId, ref IProgressData progress) => false;
    public static bool HaveEnoughCounterForAbility(BaseFleet owner, long fleetId, long abilityId) => false;

    /// <summary>In seconds.</summary>
    public static int GetAbilityDuration(long abilityId) => 0;
}
