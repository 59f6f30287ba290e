using System;

namespace Vantro.OrvexServer.Models;

/// <summary>What holds for a fleet beside its state.</summary>
[Flags]
public enum FleetStateAttributes
{
    None = 0,
    Damaged = 1,
    HasCargo = 2,
    CargoFull = 4,
    NoCaptain = 8,
    NoShip = 16,
    AttackingShip = 32,
    AttackingBase = 64,
    AttackingMine = 128,
    Home = 256,
    MineDepleted = 512,
    UnableToMine = 1024,
    PreBattle = 2048,
    BattleQueued = 4096,
    ReadyToCollect = 8192,
    FreeToSkip = 16384,
    InArmada = 32768,
    TieringUp = 65536,
    CanCancelWarp = 131072,
    IsCloaking = 262144,

    /// <summary>At another star than its station, with a disrupted drive.</summary>
    HeldAbroad = 524288,

    CannotLaunch = NoCaptain | NoShip,
    CannotMove = NoCaptain | NoShip,
    NotMining = CargoFull | MineDepleted | UnableToMine,
    CannotPerformFleetAction = Damaged
}
