using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Ships;

/// <summary>
/// What acts on a fleet now. Results of abilities tell of it at once; the fleet's own record, which comes with the next state, has the rest.
/// </summary>
public static class ActiveEffects
{
    public static List<StatusEffect> Of(long fleetId)
    {
        ActivatedAbilityManager.Instance.TryGetActiveStatusEffects(EntityType.DeployedFleet, fleetId, out var effects);
        var hasResults = effects.Count > 0;
        var own = LocalPlayer.FindFleet(fleetId);
        foreach (var effect in Recorded(own) ?? Recorded(DeploymentManager.Instance.GetDeployedFleet(fleetId)) ?? [])
        {
            // Where the manager knows any effects, the record adds only what others have done to the fleet.
            if (!effects.Exists(known => known.EffectType == effect.EffectType) && (!hasResults || effect.EffectType is StatusEffectType.Detected or StatusEffectType.Debuffed))
                effects.Add(effect);
        }

        return effects;
    }

    static List<StatusEffect>? Recorded(BaseFleet? fleet) => fleet is { StatusEffects.Count: > 0 } ? fleet.StatusEffects.Values.Where(static effect => effect.IsStatusActive).ToList() : null;
}
