namespace Vantro.Orvex.HUD;

/// <summary>The panel shows the list that the whole game shares.</summary>
public class JobPanelShowAndLoad : HUDLoadAndShow<JobPanelDataContext>
{
    protected override void InitializeContext() => Context = Hub.JobsManager.GetPanelSharedContext(resetAsDefault: true, isAllianceJobs: false);
}
