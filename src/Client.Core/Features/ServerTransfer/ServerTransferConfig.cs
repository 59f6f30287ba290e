using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What it costs to move to another server, by the player's level.</summary>
public partial class ServerTransferConfig
{
    public bool Initialised { get; set; }

    /// <summary>Called once: joins the costs with their resources.</summary>
    public void Initialise(IDictionary<long, ResourceSpec> specs)
    {
        if (Initialised)
            return;

        Initialised = true;
        foreach (var cost in Costs)
        {
            if (specs.TryGetValue(cost.ResourceId, out var spec))
                cost.Spec = spec;
        }
    }

    /// <param name="tokenAcquirableInStore">The first token is given, not sold.</param>
    /// <returns>Null above the highest level.</returns>
    public ServerTransferCost? GetServerTransferCost(int playerLevel, out bool tokenAcquirableInStore)
    {
        for (var i = 0; i < Costs.Count; i++)
        {
            if (Costs[i].MaxLevel < playerLevel)
                continue;
            tokenAcquirableInStore = i > 0;
            return Costs[i];
        }

        tokenAcquirableInStore = false;
        return null;
    }
}

public partial class ServerTransferCost
{
    public ResourceSpec Spec { get; set; }
}
