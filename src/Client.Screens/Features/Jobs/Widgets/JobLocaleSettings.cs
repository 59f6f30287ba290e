namespace Vantro.Orvex.HeadsUpDisplay.UI.JobPanel;

/// <summary>What jobs are called.</summary>
public class JobLocaleSettings : SettingsAsset
{
    [Stored] LocaleTextContext _shipConstructionAndRefitLocale = new();
    [Stored] LocaleTextContext _componentConstructionLocale = new();
    [Stored] LocaleTextContext _starbaseResearchLocale = new();
    [Stored] LocaleTextContext _starbaseConstructionLocale = new();
    [Stored] LocaleTextContext _repairFleetLocale = new();
    [Stored] LocaleTextContext _refinementLocale = new();
    [Stored] LocaleTextContext _starbaseRepairLocale = new();
    [Stored] LocaleTextContext _startMissionLocale = new();
    [Stored] LocaleTextContext _scrapShipLocale = new();
    [Stored] LocaleTextContext _awayAssignmentLocale = new();
    [Stored] LocaleTextContext _jobCompleteLocale = new();
    [Stored] LocaleTextContext _jobTypeNameLocale = new();
    [Stored] LocaleTextContext _jobTypeLockedLocale = new();

    /// <summary>The text of all jobs of the kind; null for those that the player never sees.</summary>
    public LocaleTextContext? GetJobLocaleTextContext(JobType jobType) => jobType switch
    {
        JobType.ShipConstruction or JobType.ShipRefit or JobType.ShipTierUp => _shipConstructionAndRefitLocale,
        JobType.ComponentConstruction => _componentConstructionLocale,
        JobType.Research => _starbaseResearchLocale,
        JobType.StarbaseConstruction => _starbaseConstructionLocale,
        JobType.RepairFleet => _repairFleetLocale,
        JobType.Refinement => _refinementLocale,
        JobType.StarbaseRepair => _starbaseRepairLocale,
        JobType.StartMission => _startMissionLocale,
        JobType.ShipScrap => _scrapShipLocale,
        JobType.AwayAssignment => _awayAssignmentLocale,
        _ => null
    };

    /// <summary>Writes a text with the kind in its id into a context of the caller, which is made when there is none.</summary>
    public static void GetJobLocale(JobType jobType, LocaleTextContext source, ref LocaleTextContext? target)
    {
        target ??= new LocaleTextContext();
        target.ValueCopy(source, copyParameters: false);
        object?[] parameters = target.IdentifierParameters is { Length: > 0 } own ? own : new object[1];
        parameters[0] = (int)jobType;
        target.IdentifierParameters = parameters;
    }

    public void GetJobTypeName(JobType jobType, ref LocaleTextContext? target) => GetJobLocale(jobType, _jobTypeNameLocale, ref target);
    public void GetJobTypeLocked(JobType jobType, ref LocaleTextContext? target) => GetJobLocale(jobType, _jobTypeLockedLocale, ref target);
    public LocaleTextContext CreateJobCompleteLocaleTextContext(JobType jobType) => new(_jobCompleteLocale) { IdentifierParameters = [(int)jobType] };
}
