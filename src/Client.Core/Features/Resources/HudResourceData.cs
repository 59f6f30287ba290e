namespace Vantro.OrvexServer.Models;

/// <summary>A resource in the bar at the top: so much of so much, and more can be bought.</summary>
public class HudResourceData : IActionData
{
    static readonly ActionTypeMask _supportedActionTypes = ActionType.Purchase;

    public HudResourceData(ResourceData resource) => Resource = resource;

    public HudResourceData(ResourceData resource, long maxAmount) : this(resource)
    {
        Progress = new ProgressData(resource.Amount, 0, (float)maxAmount);
        MaxAmount = maxAmount;
    }

    public HubEvent DataChanged;

    public ResourceData Resource { get; }

    /// <summary>Null for a resource without a limit.</summary>
    public ProgressData? Progress { get; }
    public long MaxAmount { get; set; }
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public ActionTypeMask SupportedActions => _supportedActionTypes;
    public ActionTypeMask EnabledActions => _supportedActionTypes;
    public Domain Domain => Domain.Resources;
    public long Id => Resource?.ID ?? 0;

    public void RefreshProgressData(long maxAmount)
    {
        if (Progress == null)
            return;
        var changed = Progress.CurrentValue != Resource.Amount || maxAmount != MaxAmount;
        Progress.CurrentValue = Resource.Amount;
        Progress.MaxValue = (float)maxAmount;
        MaxAmount = maxAmount;
        if (changed)
            DataChanged.Raise();
    }

    public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Ready;

    /// <summary>Tells of everything but help, under the usual bits.</summary>
    public int RemapReactiveFlag(int type) => ActionDataReactiveFlags.InRow(type, 1, ActionDataReactiveFlags.JobStatus);
}
