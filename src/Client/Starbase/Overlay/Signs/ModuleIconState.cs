namespace Vantro.Orvex.Starbase;

/// <summary>How far a module is on its way to the next level, as its name plate shows it.</summary>
public enum ModuleIconState
{
    Empty,
    UpgradeAvailable,
    UpgradeInProgress,

    /// <summary>The module does its own work.</summary>
    FunctionInProgress,
    ReadyToCollect,
}
