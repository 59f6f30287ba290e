namespace Vantro.Orvex.OfficerPresets;

/// <summary>Leads from a ship's crew to those that the player has saved.</summary>
public class OfficerPresetsDirector : SectionDirectorLoadAndShow
{
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        if (storage.LastTriggerArgs is not OfficerPresetsViewContext context)
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.Officers,
                "OfficerPresetsDirector – Cannot change over to {0} as it requires data of type {1} on SectionStorage! Returning null.", MySectionId, typeof(OfficerPresetsViewContext));
            return null;
        }

        context.IsSaveOptionAvailable = context.CurrentCrew is [not null, ..];
        storage.SetState(MySectionId, context);
        return context;
    }
}
