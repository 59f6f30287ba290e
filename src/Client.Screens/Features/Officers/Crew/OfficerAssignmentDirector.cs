namespace Vantro.Orvex.OfficerAssignment;

/// <summary>Leads to the crew of a fleet. Whoever left it in the middle finds it as it was staged.</summary>
public class OfficerAssignmentDirector : SectionDirectorLoadAndShow
{
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var context = storage.LastTriggerArgs switch
        {
            OfficerAssignmentViewContext given => given,
            FleetPlayerData fleet => OfficerAssignmentViewContext.CreateContext(fleet, storage.GetState(MySectionId) as OfficerAssignmentViewContext),
            _ => storage.GetState(MySectionId) as OfficerAssignmentViewContext
        };
        if (context == null)
            Debug.LogErrorFormat((int)OrvexLogGroups.Ships,
                "OfficerAssignmentDirector – Cannot change over to {0} as the data passed is null or not of type {1}! Returning null.", MySectionId, nameof(FleetPlayerData));
        storage.SetState(MySectionId, context);
        return context;
    }
}
