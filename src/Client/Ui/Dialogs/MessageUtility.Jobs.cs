using System;
using static Vantro.Client.UI.MessageBox;

namespace Vantro.Client.UI;

/// <summary>What stands in the way of new work: something that is finished, or something that still runs.</summary>
public static partial class MessageUtility
{
    static readonly LocaleTextContext CannotBuildTitle = Common("shared_cannot_build");
    static readonly LocaleTextContext JobReadyToCollectTitle = Common("job_ready_to_collect");
    static readonly LocaleTextContext SharedFullQueue = Common("shared_full_queue");
    static readonly LocaleTextContext FinishButton = Common("shared_finish");
    static readonly LocaleTextContext FinishFreeButton = Common("shared_finish_free");
    static readonly LocaleTextContext ModuleJobReadyToCollectDescription = new("module_ready_to_collect_description", "starbase_modules");
    static readonly LocaleTextContext ResearchNameTemplate = new("research_project_name_{0}", "research");
    static readonly LocaleTextContext CannotResearchCollectTitle = new("research_ready_to_collect_title", "research");
    static readonly LocaleTextContext CannotResearchCollectDescription = new("research_ready_to_collect_body", "research");
    static readonly LocaleTextContext ShipName = new("ship_name_{0}", "ships");
    static readonly LocaleTextContext NextShipTitle = new("next_ship_title", "ship_construction");
    static readonly LocaleTextContext NextShipDescription = new("next_ship", "ship_construction");
    static readonly LocaleTextContext NextShipReadyDescription = new("next_ship_ready", "ship_construction");
    static readonly LocaleTextContext ShipyardBusyTitle = new("queue_full_title_0", "inventory");
    static readonly LocaleTextContext BuildButton = new("build_button", "ship_construction");

    /// <param name="autoDismiss">False keeps the box open until the job is collected.</param>
    /// <param name="next">The ship that the callback begins. It may be like the one that is finished, so the player is told that it is another one.</param>
    public static void DoQueueReadyToCollectPopUp(Job job, Action callback, bool autoDismiss, HullSpec? next = null)
    {
        var (title, description) = job.Type switch
        {
            JobType.Research => (CannotResearchCollectTitle, WithParameters(CannotResearchCollectDescription, NameOf(ResearchNameTemplate, job.IdRefs))),
            JobType.StarbaseConstruction => (JobReadyToCollectTitle, ModuleJobReadyToCollectDescription),
            JobType.ShipConstruction when next != null => (NextShipTitle, DescribeNext(NextShipReadyDescription, job, next)),
            _ => (CannotBuildTitle, SharedFullQueue)
        };
        var box = NewBox(ButtonLayoutMode.Custom, ButtonColorMode.NavyGreen, title, description);
        box.AutoDismissOnAccept = autoDismiss;
        box.CustomButtonLeftKey = Button(SharedCancel, ButtonAppearanceType.Secondary);
        box.CustomButtonRightKey = Button(next != null ? BuildButton : FinishButton, ButtonAppearanceType.Primary);
        box.OnSelection = OnAccept(callback);
        Errors.AddError(box);
    }

    /// <summary>Offers to hurry the job that holds the queue.</summary>
    /// <param name="callback">Called when that has come to an end, whatever end.</param>
    /// <param name="next"><inheritdoc cref="DoQueueReadyToCollectPopUp" path="/param[@name='next']"/></param>
    public static void DoQueueNotReadyToCollectPopUp(Job jobInQueue, Action callback, ActionType type, HullSpec? next = null)
    {
        if (jobInQueue == null)
        {
            Debug.LogError("MessageUtility.DoQueueNotReadyToCollectPopUp – Cannot show popup as the IJob is not of type Job.");
            return;
        }

        var box = Hub.JobsManager.GetJobQueueFullContext(jobInQueue.Type);
        if (next != null && jobInQueue.Type == JobType.ShipConstruction)
            (box.TitleContext, box.DescriptionContext) = (new LocaleTextContext(ShipyardBusyTitle), DescribeNext(NextShipDescription, jobInQueue, next));
        if (jobInQueue.GetActionStatus() == ActionStatus.InProgress_Free)
            box.CustomButtonRightKey = Button(FinishFreeButton, ButtonAppearanceType.Primary);
        box.OnSelection += OnAccept(() => Hub.JobsManager.RequestAction(
            jobInQueue, type, 0, ActionBehaviour.Speedup | ActionBehaviour.RequestConfirmation, (_, _) => callback?.Invoke()));
        Show(box);
    }

    static LocaleTextContext DescribeNext(LocaleTextContext words, Job job, HullSpec next) => WithParameters(words, NameOf(ShipName, job.IdRefs), NameOf(ShipName, next.IdRefs));
}
