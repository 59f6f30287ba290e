using Vantro.Client.Core;

namespace Vantro.Orvex.Abilities;

[NotBuilt]
public static class ActivatedAbilityManager
{
    public static long GetActivatedAbilityLocaId(long abilityId) => -1;
}
