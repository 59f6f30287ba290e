/*
 * Decides whether a buff applies to the thing that an IBuffComparer describes.
 * AreAllBuffConditionsMet hands each of the buff's conditions to IsBuffConditionMet, which tries
 * its rules in a fixed order: exempt buffs, loyalty, factions, hulls, and last a switch over the
 * rest. The first two need no comparer, so they come before the check for null. A condition that
 * no rule knows counts as met, so a new code restricts nothing until a case is added. The
 * calculations of values and costs come in through FilterInvalidBuffs.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Whether a buff serves a thing. What only the server can tell, such as the state of a fight, counts as met.</summary>
public partial class BuffService
{
    const long AmarynFactionId = 2064723306;
    const long VarkeshFactionId = 4153667145;
    const long SolvaneFactionId = 669838839;
    const long PelvarinHullId = 49906243;

    /// <summary>
    /// Buffs with these ids skip the other checks in IsBuffConditionMet, even the one for a missing
    /// comparer.
    /// </summary>
    static readonly HashSet<long> _alwaysAppliedBuffs = [156238802, 1022859147];

    // The hull that each of these conditions names.
    static readonly Dictionary<int, long> _hullConditions = new()
    {
        [150] = 293385368, [151] = 1087128295, [152] = 1307832955, [153] = 593579233, [154] = 2529591723, [155] = 1784814733, [156] = 644714972,
        [157] = 1628890938, [158] = 2016654425, [159] = 2483093372, [160] = 3990933991, [161] = 957865248, [162] = 3432906971, [163] = 3459465041,
        [164] = 1109770210, [165] = 3056258007, [166] = 673187302, [167] = 2004925834, [172] = 1878809713, [173] = 87414807, [174] = 2623051508,
        [175] = 3694387091, [180] = 2704762692, [181] = 3554487827, [182] = 2441576367, [183] = 2165876444, [184] = 1244824002, [185] = 1027217748,
        [186] = 3665388873, [187] = 2254702328, [188] = 1982797639, [189] = 1150511104, [190] = 3426564736, [191] = 701705952, [192] = 1379978713,
        [193] = 1492898704, [195] = 2797581949, [197] = 3261907549, [207] = 1851148569, [238] = 3803001941, [243] = 2802730028, [244] = 1738424547,
        [249] = 987222969, [250] = PelvarinHullId, [253] = 2468986074, [254] = 1577508895, [255] = 3541570803, [256] = 546190599, [257] = 2474117534,
        [258] = 1839370465, [259] = 3602514688, [260] = 2084947256, [261] = 1800726742, [262] = 3682502332, [263] = 4132047263, [264] = 394860549,
        [265] = 407462527, [270] = 1823660918
    };

    // Services that are made after this one.
    UserProfileService UserProfileService => field ??= Services.GetRequiredService<UserProfileService>();
    /// <summary>
    /// Optional: while it is missing it is looked up again at each use, and the condition about the
    /// server clash isn't met.
    /// </summary>
    TournamentService? TournamentService => field ??= Services.GetService<TournamentService>();
    LoyaltyService LoyaltyService => field ??= Services.GetRequiredService<LoyaltyService>();
    ResourcesService ResourcesService => field ??= Services.GetRequiredService<ResourcesService>();

    public long GetPelvarinHullId() => PelvarinHullId;

    /// <param name="excludeFactionBuffs">Conditions about factions count as met.</param>
    public bool AreAllBuffConditionsMet(IBuffData buff, IBuffComparer? comparer, bool excludeFactionBuffs)
    {
        // All conditions have to hold, and the first that fails ends the search. A buff without
        // conditions passes, even with a null comparer.
        foreach (var condition in buff.Conditions)
        {
            if (!IsBuffConditionMet(condition, comparer, buff, excludeFactionBuffs))
                return false;
        }

        return true;
    }

    public bool IsBuffConditionMet(BuffCondition condition, IBuffComparer? comparer, IBuffData buff, bool excludeFactionBuffs)
    {
        if (_alwaysAppliedBuffs.Contains(buff.Spec.BuffId))
            return true;
        // The result says whether this was a loyalty condition; only then does isLoyalEnough hold
        // the answer.
        if (IsLoyaltyBuffConditionMet(condition, out var isLoyalEnough))
            return isLoyalEnough;
        if (comparer == null)
        {
            Debug.LogErrorFormat("{0}::Checking buff condition with null buffComparer, returnning false.", nameof(BuffService));
            return false;
        }

        // True may only mean that the condition isn't about factions, so it settles nothing and
        // the checks go on.
        if (!IsFactionBuffConditionMet(condition, comparer, buff, excludeFactionBuffs))
            return false;
        // A code in this table is settled here and doesn't reach the switch.
        if (_hullConditions.TryGetValue(condition.Value, out var hull))
            return comparer.HullID == hull;

        // The conditions for grades 1 to 6 are lower limits: grade 3 meets those for 1, 2 and 3
        // but not 4, and the comparer's default of -1 meets none. CondSelfShipGrade and
        // CondSelfModuleId want the exact number from the buff's attributes, and fail when it has
        // no attributes. Starbase modules pass for each hull type listed. The home server is asked
        // about the local user, not about the comparer.
        return condition.Value switch
        {
            BuffCondition.Values.SelfExplorer => comparer.IsStarbaseModule || comparer.HullType == HullType.Explorer,
            BuffCondition.Values.SelfInterceptor => comparer.IsStarbaseModule || comparer.HullType == HullType.Destroyer,
            BuffCondition.Values.SelfBattleship => comparer.IsStarbaseModule || comparer.HullType == HullType.Battleship,
            BuffCondition.Values.SelfSurveyor => comparer.IsStarbaseModule || comparer.HullType == HullType.Survey,
            BuffCondition.Values.SelfSentinel => comparer.IsStarbaseModule || comparer.HullType == HullType.Defense,
            BuffCondition.Values.CondSelfAtStation => !comparer.IsDeployed && !comparer.IsDestroyed,
            BuffCondition.Values.CondSelfShipGrade1 => comparer.Grade >= 1,
            BuffCondition.Values.CondSelfShipGrade2 => comparer.Grade >= 2,
            BuffCondition.Values.CondSelfShipGrade3 => comparer.Grade >= 3,
            BuffCondition.Values.CondSelfShipGrade4 => comparer.Grade >= 4,
            BuffCondition.Values.CondSelfShipGrade5 => comparer.Grade >= 5,
            BuffCondition.Values.CondSelfShipGrade6 => comparer.Grade >= 6,
            BuffCondition.Values.CondSelfShipGrade => buff.Spec.Attributes?.Grade == comparer.Grade,
            BuffCondition.Values.CondSelfModuleId => buff.Spec.Attributes?.ModuleId == comparer.ModuleID,
            BuffCondition.Values.CondSelfIsInvader => !UserProfileService.IsLocalUserAtHomeServer(),
            BuffCondition.Values.CondSelfIsDefender => UserProfileService.IsLocalUserAtHomeServer(),
            BuffCondition.Values.CondSelfIsKVKActive => TournamentService?.IsServerClashEventActive() == true,
            BuffCondition.Values.CondSelfAtWaveDefenseChallenge => comparer.IsDeployed,
            _ => true
        };
    }

    /// <summary>
    /// With factions excluded the switch isn't evaluated at all. CondSelfHullFaction fails for a
    /// buff without attributes, as null equals no faction id.
    /// </summary>
    public bool IsFactionBuffConditionMet(BuffCondition condition, IBuffComparer comparer, IBuffData buff, bool excludeFactionBuffs) => excludeFactionBuffs || condition.Value switch
    {
        BuffCondition.Values.CondSelfIsAmaryn => comparer.FactionID == AmarynFactionId,
        BuffCondition.Values.CondSelfIsSolvane => comparer.FactionID == SolvaneFactionId,
        BuffCondition.Values.CondSelfIsVarkesh => comparer.FactionID == VarkeshFactionId,
        BuffCondition.Values.CondSelfIsAmnDraskSln => comparer.FactionID is AmarynFactionId or SolvaneFactionId or VarkeshFactionId,
        BuffCondition.Values.CondSelfHullFaction => buff.Spec.Attributes?.FactionId == comparer.FactionID,
        _ => true
    };

    /// <returns>Whether the condition is about loyalty.</returns>
    public bool IsLoyaltyBuffConditionMet(BuffCondition condition, out bool conditionMet)
    {
        int? tier = condition.Value switch
        {
            BuffCondition.Values.CondSelfLoyaltyLevel30 => 30,
            BuffCondition.Values.CondSelfLoyaltyLevel33 => 33,
            BuffCondition.Values.CondSelfLoyaltyLevel35 => 35,
            _ => null
        };
        // At tier 34 the conditions for 30 and 33 are met and the one for 35 isn't. For other
        // conditions this is false, and the tier isn't looked up.
        conditionMet = tier != null && GetCurrentLoyaltyTier() >= tier;
        return tier != null;
    }

    public int GetCurrentLoyaltyTier()
    {
        // Asks with GetService, so that a missing loyalty service gives tier 0 instead of an
        // exception; an id of 0 counts as having no loyalty resource.
        if (Services.GetService<LoyaltyService>()?.LoyaltyResourceId is not { } id || id == 0)
            return 0;
        if (ResourcesService.TryGetResourceByID(id, out var points))
            return LoyaltyService.GetTierNumberForLoyaltyPoints(points.Amount);
        Debug.LogErrorFormat("{0}::GetCurrentLoyaltyTier() - Failed to get resource data with ID {1}. Will return tier 0.", nameof(BuffService), id);
        return 0;
    }
}
