namespace Vantro.Orvex.HUD;

/// <summary>The buttons of job widgets within the panel. Whoever bought or collected something new is led to it.</summary>
public partial class JobQueuePanelViewController : IJobWidgetHandler
{
    const int DefaultTimeout = -1;

    public void RequestAction(JobActionType actionType, JobWidget jobWidget)
    {
        if (jobWidget == null || jobWidget.Context is not { } job)
            return;

        switch (actionType)
        {
            case JobActionType.Speedup when job.GetInstantCost() is { CanAfford: false }:
                MessageUtility.ShowCannotAffordHardCost();
                break;
            case JobActionType.Speedup:
                Jobs.SpeedupJob(job, Locked(job, GameEvents.UI_JOB_BUTTON_SPEEDUP));
                break;
            case JobActionType.Complete when job.IsAllianceJob:
                Jobs.CompleteJob(job.Uuid, LocalPlayer.AllianceId, Locked(job, GameEvents.UI_JOB_BUTTON_COMPLETE));
                break;
            case JobActionType.Complete:
                Jobs.CompleteJob(job.Uuid, Locked(job, GameEvents.UI_JOB_BUTTON_COMPLETE));
                break;
            case JobActionType.AskHelp:
                SemaphoreManager.RaiseSemaphore((int)GameEvents.UI_JOB_BUTTON_HELP, 0, DefaultTimeout);
                Jobs.RequestHelpJob(job, new CallbackContainer<string>(_ =>
                {
                    Clear(GameEvents.UI_JOB_BUTTON_HELP, 0);
                    RegenerateLists();
                }, _ => Clear(GameEvents.UI_JOB_BUTTON_HELP, 0)));
                break;
        }
    }

    /// <summary>The job's buttons of that kind are busy until the answer comes.</summary>
    CallbackContainer<string> Locked(Job job, GameEvents category)
    {
        var id = job.GetSemaphoreIdentifier();
        SemaphoreManager.RaiseSemaphore((int)category, id, DefaultTimeout);
        return new CallbackContainer<string>(_ =>
        {
            Clear(category, id);
            RegenerateLists();
            ShowResult(job);
        }, error =>
        {
            Clear(category, id);
            RegenerateLists();
            error.Show();
        }, CallbackErrorHandling.HandleError);
    }

    static void Clear(GameEvents category, long id) => SemaphoreManager.ClearSemaphore((int)category, id);

    static void ShowResult(Job job)
    {
        if (Sections.IsSectionChangeInProgress)
            return;

        if (job.Type == JobType.ShipTierUp)
        {
            if (OrvexApp.Service<FleetService>().GetFleetPlayerDataForShip(job.TargetId) is { } fleet)
                ShipManagementUpgradeViewController.OpenWithNewTier(fleet);
            else
                Debug.LogErrorFormat((int)OrvexLogGroups.UI, "JobQueuePanelViewController::Finished job ID is {0} – Cannot fetch data with this ID.", job.TargetId);
        }
        else if (job.Type == JobType.ShipConstruction && SectionSceneChangeController.IsOpen(SectionID.ShipConstruction_Details))
        {
            SectionID.ShipConstruction_Details.Enter(OrvexApp.Service<InventoryService>().GetInventoryBlueprintItemById(job.TargetId, BlueprintOutputType.BlueprintOutputHull, ownedOnly: true));
        }
    }
}
