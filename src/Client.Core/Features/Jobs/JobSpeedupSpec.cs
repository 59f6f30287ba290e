using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What it costs to finish a kind of job early.</summary>
public struct JobSpeedupSpec
{
    /// <summary>What time costs, by tier.</summary>
    public Dictionary<int, ResourceConversionSpec> ResourceConversionSpec { get; set; }
    public JobSpeedupResourceSpec? SpeedupConversionSpec { get; set; }

    /// <summary>Short times cost nothing.</summary>
    public bool RespectFreeSkip { get; set; }

    /// <summary>The price before it is multiplied for the resource that pays. Time counts in minutes, and at least as one.</summary>
    public static float PriceTime(long seconds, ResourceConversionSpec? conversion, float modifier, bool respectFreeSkip) =>
        conversion == null || respectFreeSkip && seconds < conversion.FreeSkipThreshold
            ? 0
            : ResourcesUtilities.InterpolateConversionMultiplier(seconds, conversion.Rates) * Math.Max(1, seconds / 60f) * modifier;

    public readonly long EvaluateSpeedupCostAmount(double totalTimeInSeconds, float speedupModifier, int tier, EntityType entityType)
    {
        ResourceConversionSpec? conversion = null;
        if (ResourceConversionSpec?.TryGetValue(tier, out conversion) != true || SpeedupConversionSpec?.GetCostForEntity(entityType) is not { } cost)
            return 0;
        return (long)MathF.Ceiling(PriceTime((long)totalTimeInSeconds, conversion, speedupModifier, RespectFreeSkip) * cost.Modifier);
    }
}
