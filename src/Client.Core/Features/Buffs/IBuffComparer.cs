using System.Collections.Generic;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>What a buff's conditions ask of the thing that it would serve.</summary>
public interface IBuffComparer
{
    int ModuleID { get; }
    long FactionID { get; }
    long HullID { get; }
    HullType HullType { get; }
    int Grade { get; }
    bool IsDeployed { get; }
    bool IsDestroyed { get; }
    bool IsStarbaseModule { get; }
    long ResourceID { get; }

    /// <summary>Its own, beside those of the player.</summary>
    List<IBuffData>? AdditionalBuffs { get; }
}
