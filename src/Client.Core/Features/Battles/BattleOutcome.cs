using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>Tells the kind of a battle and how it ended for the player, for headers and full reports alike.</summary>
static class BattleOutcome
{
    public static bool IsArmada(BattleType type) =>
        type is BattleType.ARMADA_BASE or BattleType.ARMADA_MARAUDER or BattleType.ARMADA_ASB or BattleType.ARMADA_MTA;

    /// <summary>Several targets are a kind of battle of their own.</summary>
    public static BattleType GetType(BattleType type, int flags) => (flags & BattleResultFlags.MULTI_TARGET_ARMADA) != 0 ? BattleType.ARMADA_MTA : type;

    /// <summary>Only attackers can hide.</summary>
    public static bool IsEnemyHidden(bool isPlayerInitiator, int flags) =>
        !isPlayerInitiator && (flags & (BattleResultFlags.HIDDEN_PLAYER | BattleResultFlags.HIDDEN_ALLIANCE)) != 0;

    /// <param name="firstHulls">What was left of the ships of one side.</param>
    public static BattleResultType GetResult(BattleType type, bool isPlayerWinner, MultiTargetArmadasInfo? targets, IList<long>? firstHulls, IList<long>? secondHulls)
    {
        // Without a single win it was no victory at all.
        if (type == BattleType.ARMADA_MTA && targets is { Size: > 0, Wins: null or { Count: 0 } })
            return BattleResultType.DEFEAT;

        var isPartial = type switch
        {
            BattleType.ARMADA_MTA => targets == null || targets.Size != (targets.Wins?.Count ?? 0),
            BattleType.PVE_CUTTING_BEAM or BattleType.PVP_CUTTING_BEAM => !WasShipDestroyed(firstHulls, secondHulls),
            _ => false
        };
        return isPartial ? BattleResultType.PARTIAL_VICTORY : isPlayerWinner ? BattleResultType.VICTORY : BattleResultType.DEFEAT;
    }

    /// <param name="hulls">What was left of the ships of the player's side.</param>
    public static (int Left, int Sent)? CountShips(IBattleResultHeader battle, IList<long>? hulls) =>
        battle is { IsArmadaBattle: true, IsPlayerInitiator: true } && hulls != null ? (hulls.Count(static hull => hull > 0), hulls.Count) : null;

    /// <summary>Which of the gained chests is the player's; -1 for none.</summary>
    public static int FindChest(ChestDrop? drop, bool isPlayerWinner, string? userId)
    {
        if (!isPlayerWinner || drop?.ChestsGained is not { Count: > 0 } chests)
            return -1;
        var index = drop.RecipientUserIds is { Count: > 0 } recipients ? recipients.IndexOf(userId) : 0;
        return index < chests.Count ? index : -1;
    }

    static bool WasShipDestroyed(IList<long>? firstHulls, IList<long>? secondHulls) =>
        firstHulls is { Count: > 0 } && secondHulls is { Count: > 0 } && firstHulls.Concat(secondHulls).Any(static hull => hull <= 0);
}
