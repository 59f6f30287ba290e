using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using CoreStatModifier = Vantro.OrvexServer.Models.HullSpec.Types.CoreStatModifier;

namespace Vantro.OrvexServer.Models;

/// <summary>A fleet as stats, buffs and fights see it, whoever's it is.</summary>
public interface IFleet : IShip, IMutabaleStatData, IStatModifierData
{
    long ID { get; }

    /// <summary>The crew by its seats: captain, first and second officer, then those below deck. A free seat holds none.</summary>
    List<Officer?>? FleetOfficers { get; }
    Officer? Captain { get; }
    Officer? FirstOfficer { get; }
    Officer? SecondOfficer { get; }

    List<IBuffData> ActiveBuffs { get; }

    /// <summary>The fleet's own, in effect or not.</summary>
    List<IBuffData?>? NonGlobalBuffs { get; }

    /// <summary>Whether the fleet has a ship, whose hull is known.</summary>
    [MemberNotNullWhen(true, nameof(Ship))]
    bool HasShip { get; }
    IShip? Ship { get; }
    StatModifierContainer FleetStatModifiers { get; }
    List<IBuffData> ActiveCaptainBuffs { get; }
    List<IBuffData> ActiveOfficerBuffs { get; }
    List<IBuffData> ActiveBelowDeckBuffs { get; }
    List<IBuffData> ActiveNonOfficerBuffs { get; }

    /// <summary>What those do by themselves; may be missing.</summary>
    StatModifierContainer? ActiveNonOfficerStatModifiers { get; }
    UserProfile? User { get; }

    void RecalculateStats();
    void ClearStatsAndModifiers();
    CoreStatModifier? GetCoreStatModifier(OfficerCoreStatType type);
}
