using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Describes a thing to the conditions of buffs, which decide whether they serve it. Whoever says nothing is served by buffs without such a condition.</summary>
public interface IBuffComparer
{
    int ModuleID => -1;
    long FactionID => -1;
    long HullID => -1;
    HullType HullType => HullType.Any;
    int Grade => -1;
    bool IsDeployed => false;
    bool IsDestroyed => false;
    bool IsStarbaseModule => false;
    long ResourceID => -1;

    /// <summary>Buffs of this thing alone, beside those of the player.</summary>
    List<IBuffData?>? AdditionalBuffs => null;
}
