namespace Vantro.Orvex.Actions;

/// <summary>What the player may do now. The hundreds tell how far it has got, the rest what stands against it.</summary>
public enum ActionStatus
{
    Unsupported = -999,
    Unknown = -1,
    Disabled = 0,
    Disabled_Locked = 1,
    Disabled_Cost = 2,
    Disabled_Requirement = 3,
    Disabled_InvalidState = 4,
    Disabled_Maximum = 5,
    Disabled_Battle = 6,
    Ready = 100,
    Ready_Locked = 101,
    Ready_Cost = 102,
    Ready_Requirement = 103,
    Ready_InvalidState = 104,
    Ready_Maximum = 105,
    Ready_Minimum = 106,
    InProgress = 200,

    /// <summary>May be finished for nothing.</summary>
    InProgress_Free = 201,
    InProgress_AskForHelp = 202,
    Complete = 300
}
