using System;

namespace Vantro.Orvex.Actions;

/// <summary>How an action shall be done.</summary>
[Flags]
public enum ActionBehaviour
{
    Default = 1,

    /// <summary>Done at once, for the price of that.</summary>
    Instant = 2,

    /// <summary>Hurry the running job.</summary>
    Speedup = 4,
    Collect = 8,
    AskHelp = 16,
    RequestConfirmation = 32,
    HardCurrencySpendConfirmed = 64
}
