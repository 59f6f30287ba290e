using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Whatever has a hull.</summary>
public interface IShip
{
    HullSpec? Hull { get; }
    List<BaseShipTierSpec>? AllBaseShipTierSpecs { get; }
    int Tier { get; }
    long HullId { get; }

    /// <summary>The part in each slot of <see cref="ComponentLayout"/>, -1 where it is empty.</summary>
    IList<long> ComponentIds { get; }
    int Level { get; }
}
