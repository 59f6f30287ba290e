using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>What the player can do with a fleet, and the doing of it.</summary>
public class FleetActionHandlerWidget : Widget<FleetPlayerData>, IActionHandler, IDataContextProvider
{
    const int UsualTimeout = -1;
    const ActionBehaviour OfJobs = ActionBehaviour.Instant | ActionBehaviour.Speedup | ActionBehaviour.Collect | ActionBehaviour.AskHelp;

    [Stored] ActionElementWidget?[] _actionGroupElement = [];

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Ready;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, ActionCosts.For(target, type, behaviourMask), behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback)
    {
        if (target == null || m_context == null)
            return false;

        var category = ((IActionData)m_context).GetCategoryHash(type);
        switch (type.Value)
        {
            case ActionType.Values.View:
                View(category);
                return true;
            case ActionType.Values.Promote:
                if ((behaviourMask & OfJobs) != 0)
                    Hub.JobsManager.RequestAction(target, type, index, costs, behaviourMask, callback);
                return true;
            case ActionType.Values.Manage:
                SectionID.ShipManagement_Details.Enter(new ShipManagementViewContext { CurrentFleet = m_context });
                return true;
            case ActionType.Values.Recall:
                Recall(category, (behaviourMask & ActionBehaviour.Instant) != 0);
                return true;
            case ActionType.Values.Repair:
                return Hub.App.ActionHandlerRegistry.TryGetHandler(Domain.Fleet, out var fleets) && fleets.RequestAction(target, type, index, costs, behaviourMask, callback);
            default:
                return false;
        }
    }

    protected override void OnDidBindContext()
    {
        foreach (var element in _actionGroupElement)
        {
            if (element != null)
                element.BindDataContext(this, m_context);
        }
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var element in _actionGroupElement)
        {
            if (element != null)
                element.ReleaseDataContext();
        }
    }

    protected override void SetWidgetData() => RefreshElements();

    protected override void ClearWidgetData() => RefreshElements();

    void RefreshElements()
    {
        foreach (var element in _actionGroupElement)
        {
            if (element != null)
                element.RefreshAppearance();
        }
    }

    void View(int category)
    {
        SemaphoreManager.RaiseSemaphore(category, m_context.ID, UsualTimeout);
        var panel = NavigationSectionManager.Initialized ? NavigationManager.Current.NavigationInteractionUIViewController : null;
        if (panel != null)
            panel.HideInteraction();
        FleetsManager.Instance.RequestViewFleet(m_context, true);
        SemaphoreManager.ClearSemaphore(category, m_context.ID, SemaphoreManager.Reason.Success);
        GameEvents.UI_FLEETBAR_PANEL_BUTTON.Post();
    }

    void Recall(int category, bool instant)
    {
        // The fleet that was asked for, whatever the widget shows when the answer comes.
        var fleet = m_context;
        var callbacks = new CallbackContainer<int>(_ => Release(SemaphoreManager.Reason.Success), error =>
        {
            Release(SemaphoreManager.Reason.Error);
            error.Show();
        }, CallbackErrorHandling.Ignore);

        if (instant)
        {
            FleetsManager.Instance.InstantRecallWithConfirmation(fleet.ID, callbacks).RunApart();
            return;
        }

        SemaphoreManager.RaiseSemaphore((int)GameEvents.UI_FLEETBAR_PANEL_BUTTON, ActionType.Recall.Value, UsualTimeout);
        SemaphoreManager.RaiseSemaphore(category, fleet.ID, UsualTimeout);
        GameEvents.UI_FLEETBAR_PANEL_BUTTON.Post();
        DeploymentManager.Instance.RecallFleet(fleet.ID, fleet.IsInWaveDefense, callbacks);

        void Release(SemaphoreManager.Reason outcome)
        {
            SemaphoreManager.ClearSemaphore((int)GameEvents.UI_FLEETBAR_PANEL_BUTTON, ActionType.Recall.Value);
            SemaphoreManager.ClearSemaphore(category, fleet.ID, outcome);
        }
    }
}
