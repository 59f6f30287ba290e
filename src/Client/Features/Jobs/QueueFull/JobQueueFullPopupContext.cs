using System;

namespace Vantro.Orvex.Inventories;

/// <summary>Which places are all taken, and what waits for one of them.</summary>
public class JobQueueFullPopupContext
{
    /// <summary>The player has closed it.</summary>
    public Action? OnPopupHide;
    public JobType JobType;
    public ActionRequestParams? NextActionRequestParams;
    public IActionHandler? NextActionHandler;
    public bool IsAllianceJob;
}
