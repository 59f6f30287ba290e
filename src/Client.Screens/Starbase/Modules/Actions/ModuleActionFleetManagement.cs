using System.Linq;

namespace Vantro.Orvex.Starbase;

/// <summary>The fleet of a drydock: on its way it can be looked for, damaged it can be repaired, and otherwise fitted out.</summary>
public class ModuleActionFleetManagement : Behaviour, IStarbaseModuleAction, IDataContextProvider
{
    const int RepairLocaId = 5;
    const int ViewLocaId = 6;

    [Stored] JobWidget _ongoingJob;
    [Stored] ModuleJobAwaitingStart _pendingJob;

    FleetPlayerData? _data;
    ModuleActionDatabaseEntry? _actionEntry;
    ActionState _state;
    Job? _job;
    CanvasController? _moduleCanvas;

    public enum ActionState
    {
        View, Repair, Manage, Repairing
    }

    static FleetsManager Fleets => FleetsManager.Instance;
    static JobsManager Jobs => Hub.JobsManager;

    protected override void OnStarted()
    {
        _pendingJob.StartButton.SubscribeToEvent(HandleActionButtonClick);
        (_ongoingJob.OnCompleteClickCallback, _ongoingJob.OnSpeedupClickCallback) = (CompleteRepair, SpeedupRepair);
        JobEvents.UserJobsUpdatedEvent += CheckJobStatus;
        _moduleCanvas = GetComponentInParent<CanvasController>(true);
    }

    public void SetData(ModuleData moduleData, ModuleActionDatabaseEntry actionData)
    {
        _data = Fleets.GetFleetPlayerData(StarbaseManager.Instance.GetFleetIdForDrydock(moduleData.ModuleID));
        _actionEntry = actionData;
        SceneObject.SetActive(_data != null);
        CheckJobStatus();
    }

    void CheckJobStatus()
    {
        if (_data == null)
            return;

        var hadJob = _job != null;
        _job = Jobs.GetJobForFleet(_data.ID, JobType.RepairFleet);
        UpdateDisplay(jobJustCompleted: hadJob && _job == null);
    }

    void UpdateDisplay(bool jobJustCompleted)
    {
        _ongoingJob.SetShown(_job != null);
        _pendingJob.SetShown(_job == null);
        if (_job != null)
        {
            _state = ActionState.Repairing;
            _ongoingJob.Present(this, _job);
        }
        else
        {
            _state = _data!.IsDeployed ? ActionState.View
                : jobJustCompleted || !_data.IsDamaged && !_data.IsDestroyed ? ActionState.Manage
                : ActionState.Repair;
            _pendingJob.DisplayButtonsOnly = _state != ActionState.Repair;
            if (_state == ActionState.Repair)
                OfferRepair(_data);
            else
                _pendingJob.SetData(this, 0, null, null, _state == ActionState.View ? ViewLocaId : _actionEntry!.LocaId);
        }

        if (_moduleCanvas != null)
            _moduleCanvas.RefreshAppearance();
    }

    void OfferRepair(FleetPlayerData fleet)
    {
        var price = Fleets.GetRepairCost(fleet.ID);
        var lines = (price.ResourceCost ?? []).Select(static cost =>
        {
            PlayerResourcesManager.Instance.TryGetOwnedResourceByID(cost.ID, out var owned);
            return new ResourceCostData(cost, owned);
        }).ToArray();
        _pendingJob.SetData(this, (int)price.TimeCost.TotalSeconds, lines, null, RepairLocaId);
    }

    void HandleActionButtonClick()
    {
        GameEvents.UI_MODULE_ACTION_BUTTON_TAP.Post();
        switch (_state)
        {
            case ActionState.Manage:
                SectionID.ShipManagement_Details.Enter(_data);
                break;
            case ActionState.Repair:
                Fleets.RequestAction(_data, ActionType.Repair, 0, ActionBehaviour.Default, null);
                break;
            case ActionState.View when _data != null:
                Fleets.SelectPlayerFleet(_data);
                Fleets.RequestViewFleet(_data, false);
                if (_moduleCanvas != null)
                    _moduleCanvas.Hide();
                break;
        }
    }

    static void SpeedupRepair(JobActionType type, JobWidget widget) =>
        Jobs.RequestAction(widget.Context, ActionType.Repair, 0, ActionBehaviour.Speedup | ActionBehaviour.RequestConfirmation, null);

    static void CompleteRepair(JobActionType type, JobWidget widget) => Jobs.RequestAction(widget.Context, ActionType.Repair, 0, ActionBehaviour.Collect, null);
}
