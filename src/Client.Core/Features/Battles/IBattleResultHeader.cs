using System;

namespace Vantro.OrvexServer.Models;

/// <summary>What the inbox, toasts and screens ask of a battle, be it one line of the inbox or the full report.</summary>
public interface IBattleResultHeader
{
    long ID { get; }

    /// <summary><see cref="BattleType.ARMADA_MTA"/> whenever the flags tell of several targets.</summary>
    BattleType BattleType { get; }
    DateTime BattleStartTime { get; }
    TimerDataContext BattleTimeContext { get; }

    UserProfile? PlayerUserProfile { get; }

    /// <summary>Null also for whoever was attacked by one, whatever the report says.</summary>
    UserProfile? PlayerArmadaOwnerUserProfile { get; }
    long PlayerFleetId { get; }
    FleetDataType PlayerFleetDataType { get; }
    OfficerSpec? PlayerFleetCaptain { get; }

    UserProfile? EnemyUserProfile { get; }
    UserProfile? EnemyArmadaOwnerUserProfile { get; }

    /// <summary>The owner of an alliance starbase that was attacked.</summary>
    AllianceProfile? EnemyAllianceProfile { get; }
    long EnemyFleetId { get; }
    FleetDataType EnemyFleetDataType { get; }
    OfficerSpec? EnemyFleetCaptain { get; }

    bool IsPlayerInitiator { get; }
    bool IsPlayerWinner { get; }
    bool IsPartialWin { get; }
    bool IsPlayerStarbase { get; }
    bool IsEnemyStarbase { get; }
    bool IsArmadaBattle { get; }
    bool IsPlayerVersusPlayer { get; }

    /// <summary>Whether the player hasn't seen the report in the inbox yet.</summary>
    bool IsNew { get; set; }

    bool HasReward { get; }
    bool HasMtaReward { get; }

    /// <summary>The item, or -1.</summary>
    long UserChestId { get; }

    /// <inheritdoc cref="UserChestId"/>
    long UserChestMtaId { get; }

    /// <summary>Bits of <see cref="BattleResultFlags"/>.</summary>
    int Flags { get; }
    BattleResultType BattleResultType { get; }
    long SystemId { get; }
    long PlayerShipHullId { get; }

    /// <summary>0 for a station, and for whoever attacked from hiding.</summary>
    long EnemyShipHullId { get; }

    /// <summary>How many ships the player's armada had, and how many of them it has left. Null for any other side.</summary>
    (int Left, int Sent)? ArmadaShips { get; }

    /// <summary>Whether the player's side has lost this ship there.</summary>
    bool HasLost(long ship);

    /// <summary>The earlier battle comes first.</summary>
    int CompareTo(IBattleResultHeader that);

    bool TryGetEnemyAsbAllianceId(out long allianceId);
}
