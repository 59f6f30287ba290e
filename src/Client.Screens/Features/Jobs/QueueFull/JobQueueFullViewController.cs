using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Orvex.Actions;
using Vantro.Orvex.Navigation.Managers;
using Vantro.Orvex.Slots;
using Vantro.OrvexServer.Events;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Inventories;

/// <summary>All places for a kind of job are taken: it lists who takes them, each with what frees its place.</summary>
public class JobQueueFullViewController : ViewController<JobQueueFullPopupContext>, IDataContextProvider, IActionHandler, IFallbackActionHandler
{
    static readonly int HasLockedSlotParameter = NameHash.Of("HasLockedSlot");

    [Stored] Animator _animator = null!;
    [Stored] BaseListContainer _jobs = null!;
    [Stored] GenericButtonWidget _shopButton = null!;
    [Stored] SectionID _shopSection = SectionID.Shop_List;
    [Stored] TextLocalizer _title = null!;

    BackButtonViewController? _backButton;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => Hub.JobsManager.GetGenericActionStatus(target, type, behaviourMask);

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour> callback) =>
        Hub.JobsManager.RequestAction(target, type, index, behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData> costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour> callback) =>
        Hub.JobsManager.RequestAction(target, type, index, costs, behaviourMask, callback);

    public bool CanRequestDefault(Domain domain, ActionType actionType) => false;
    public bool RequestDefault(Domain domain, ActionType actionType) => false;

    protected override void OnCreated()
    {
        base.OnCreated();
        _backButton = GetComponent<BackButtonViewController>();
    }

    protected override void AboutToShow()
    {
        base.AboutToShow();
        JobEvents.UserJobsUpdatedEvent += ShowJobs;
        _shopButton.SubscribeToOnClick(GoToShop);
        _shopButton.OverrideInteractable(SectionSceneChangeController.IsOpen(_shopSection));
        if (_backButton != null)
            _backButton.OnBackButtonClicked += OnClosedByPlayer;
        var type = CanvasContext.JobType;
        var places = SpecManager.Instance.GetWorkerSlotSpecOfJobType(type)?.MaxSlots ?? 0;
        _animator.SetInteger(HasLockedSlotParameter, !CanvasContext.IsAllianceJob && SlotManager.Instance.GetWorkerSlotOfJobTypeCount(type, EntityType.Player) < places ? 1 : 0);
        _title.SetIdentifierParams((int)type);
        ShowJobs();
    }

    protected override void AboutToHide()
    {
        base.AboutToHide();
        JobEvents.UserJobsUpdatedEvent -= ShowJobs;
        _shopButton.UnsubscribeFromOnClick(GoToShop);
        if (_backButton != null)
            _backButton.OnBackButtonClicked -= OnClosedByPlayer;
        _jobs.ClearContents();
    }

    void ShowJobs() => _jobs.ClearAndGenerateContents(this, Hub.JobsManager.GetJobsOfType(CanvasContext.JobType, CanvasContext.IsAllianceJob).ToArray());

    /// <summary>Then nothing is begun later that he no longer thinks of.</summary>
    bool OnClosedByPlayer()
    {
        Hub.InventoryManager.ForgetHeldRequest();
        CanvasContext.OnPopupHide?.Invoke();
        return true;
    }

    void GoToShop()
    {
        canvasController.Hide();
        Hub.SectionManager.TriggerSectionChange(_shopSection, null);
    }
}
