using System.Collections.Generic;
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

/// <summary>What it costs to finish a kind of job early.</summary>
public struct JobSpeedupSpec
{
    /// <summary>By tier.</summary>
    public Dictionary<int, ResourceConversionSpec> ResourceConversionSpec { get; set; }
    public JobSpeedupResourceSpec SpeedupConversionSpec { get; set; }

    /// <summary>Short times cost nothing.</summary>
    public bool RespectFreeSkip { get; set; }

    [NotBuilt] public readonly long EvaluateSpeedupCostAmount(double totalTimeInSeconds, float speedupModifier, int tier, EntityType entityType) => 0;
}
