using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Jobs;

/// <summary>Which jobs the panel of the HUD lists, and how.</summary>
public class JobsManagerSettings : SettingsAsset
{
    [Stored] JobType[] _trackedJobTypes = [JobType.StarbaseConstruction, JobType.Research, JobType.ShipConstruction, JobType.ShipTierUp, JobType.ShipScrap, JobType.RepairFleet, JobType.StarbaseRepair];
    [Stored(Optional = true)] ActionLocaleSetting? _shipConstructionActionSetting;
    [Stored(Optional = true)] ActionLocaleSetting? _stationConstructionActionSetting;
    [Stored(Optional = true)] ActionLocaleSetting? _researchActionSetting;
    [Stored(Optional = true)] ActionLocaleSetting? _scrappingActionSetting;
    [Stored(Optional = true)] ActionLocaleSetting? _repairActionSetting;
    [Stored(Optional = true)] MessageBoxContext? _jobQueueFullMessageBoxContext;

    /// <summary>The types stand in the order of the panel.</summary>
    public JobType[] TrackedJobTypes => _trackedJobTypes;

    public bool IsTracked(JobType type) => _trackedJobTypes.Contains(type);

    public bool TryGetActionSettingForJobType(JobType type, [NotNullWhen(true)] out ActionLocaleSetting? result)
    {
        result = type switch
        {
            JobType.ShipConstruction or JobType.ShipTierUp => _shipConstructionActionSetting,
            JobType.Research => _researchActionSetting,
            JobType.StarbaseConstruction => _stationConstructionActionSetting,
            JobType.ShipScrap => _scrappingActionSetting,
            JobType.RepairFleet or JobType.StarbaseRepair => _repairActionSetting,
            _ => null
        };
        return result != null;
    }

    /// <summary>A box of one's own each time.</summary>
    public MessageBoxContext GetJobQueueFullContext(JobType jobType)
    {
        var box = Create<MessageBoxContext>();
        box.Copy(_jobQueueFullMessageBoxContext != null ? _jobQueueFullMessageBoxContext : QueueFull());
        box.TitleContext.IdentifierParameters = [(int)jobType];
        box.DescriptionContext.IdentifierParameters = [(int)jobType];
        return box;
    }

    static MessageBoxContext QueueFull()
    {
        var box = MessageBoxContext.Message(new LocaleTextContext("shared_cannot_build", MessageBoxContext.SharedCategory),
            new LocaleTextContext("shared_full_queue", MessageBoxContext.SharedCategory));
        box.ButtonMode = MessageBox.ButtonLayoutMode.Custom;
        box.CustomButtonLeftKey = box.CancelContext;
        box.CustomButtonRightKey = new GenericButtonContext { MainTextContext = new LocaleTextContext("shared_button_speedup", MessageBoxContext.SharedCategory) };
        return box;
    }
}
