using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A fleet is in one of the first; the others gather those in which something can or can't be done.</summary>
[Flags]
public enum FleetState
{
    Unknown = 0,
    IdleInSpace = 1,
    Docked = 2,
    Mining = 4,
    Destroyed = 8,
    TieringUp = 16,
    Repairing = 32,
    Battling = 64,
    WarpCharging = 128,
    Warping = 256,
    Impulsing = 512,
    Capturing = 1024,

    CannotLaunch = Destroyed | TieringUp | Repairing,
    CannotMove = CannotLaunch | Battling | WarpCharging | Warping,
    CanRecall = IdleInSpace | Mining | Impulsing | Capturing,
    CanRemove = WarpCharging | Warping,
    CanManage = IdleInSpace | Docked | CanRemove | Impulsing,
    CanEngage = CanRecall | Docked,
    CanLocate = CanEngage | Battling | CanRemove,
    Deployed = CanRecall | Battling | CanRemove,
    CanReplaceOfficers = Docked | TieringUp,
    CanActivateAbility = IdleInSpace | Impulsing,
    CanBeTargetedByAbility = CanRecall,
    CanDisco = IdleInSpace | Docked | Impulsing
}
