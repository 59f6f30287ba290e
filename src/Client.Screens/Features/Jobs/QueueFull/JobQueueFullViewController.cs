using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Inventories;

/// <summary>All places for a kind of job are taken: it lists who takes them, each with what frees its place.</summary>
public class JobQueueFullViewController : ViewController<JobQueueFullPopupContext>, IDataContextProvider, IActionHandler, IFallbackActionHandler
{
    static readonly int HasLockedSlotParameter = NameHash.Of("HasLockedSlot");

    [Stored] Animator _animator;
    [Stored] JobsListContainer _jobs;
    [Stored] GenericButtonWidget _shopButton;
    [Stored] SectionID _shopSection = SectionID.Shop_List;
    [Stored] TextLocalizer _title;

    /// <summary>Says that what the player wanted begins when a place is free.</summary>
    [Stored] SceneObject _promise;

    BackButtonViewController? _backButton;

    static JobsManager Jobs => Hub.JobsManager;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => Jobs.GetGenericActionStatus(target, type, behaviourMask);

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Jobs.RequestAction(target, type, index, behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Jobs.RequestAction(target, type, index, costs, behaviourMask, callback);

    public bool CanRequestDefault(Domain domain, ActionType actionType) => domain == Domain.Modules || domain == Domain.Shop && SectionSceneChangeController.IsOpen(_shopSection);

    /// <summary>A row that is nobody's job leads to the shop, or back to the module on the way here.</summary>
    public bool RequestDefault(Domain domain, ActionType actionType)
    {
        if (!CanRequestDefault(domain, actionType))
            return false;
        if (domain == Domain.Shop)
            GoToShop();
        else
            canvasController.Hide();
        return true;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        _backButton = GetComponent<BackButtonViewController>();
    }

    protected override void AboutToShow()
    {
        Hear(ref JobEvents.UserJobsUpdatedEvent, ShowJobs);
        OnClick(_shopButton, GoToShop);
        _shopButton.OverrideInteractable(SectionSceneChangeController.IsOpen(_shopSection));
        if (_backButton != null)
            Hear(ref _backButton.OnBackButtonClicked, OnClosedByPlayer);
        var type = CanvasContext.JobType;
        var places = SpecManager.Instance.GetWorkerSlotSpecOfJobType(type)?.MaxSlots ?? 0;
        _animator.SetInteger(HasLockedSlotParameter, !CanvasContext.IsAllianceJob && SlotManager.Instance.GetWorkerSlotOfJobTypeCount(type, EntityType.Player) < places ? 1 : 0);
        _title.SetIdentifierParams((int)type);
        _promise.SetActive(CanvasContext.NextActionRequestParams != null);
        _jobs.IsAllianceJobList = CanvasContext.IsAllianceJob;
        ShowJobs();
    }

    protected override void AboutToHide() => _jobs.ClearContents();

    void ShowJobs() => _jobs.ClearAndGenerateContents(this, Jobs.GetJobsOfType(CanvasContext.JobType, CanvasContext.IsAllianceJob).ToArray());

    bool OnClosedByPlayer()
    {
        CanvasContext.OnPopupHide?.Invoke();
        return true;
    }

    void GoToShop()
    {
        canvasController.Hide();
        _shopSection.Enter();
        AnalyticsSystem.PostTap("ux", SceneObject.Name);
    }
}
