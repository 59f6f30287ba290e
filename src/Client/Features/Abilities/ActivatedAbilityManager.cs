using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Abilities;

[NotBuilt]
public static class ActivatedAbilityManager
{
    public static long GetActivatedAbilityLocaId(long abilityId) => -1;
    public static long GetActivatedAbilityId(FleetPlayerData fleet, ActivatedAbilityType type) => -1;

    /// <summary>In seconds.</summary>
    public static int GetAbilityDuration(long abilityId) => 0;
}
