using System;
using System.Linq;

namespace Vantro.Orvex.FleetManagement;

/// <summary>A destroyed fleet can't fly. The player is offered its repair, or the rest of it at once for the premium currency.</summary>
public partial class FleetsManager
{
    [Stored] LocaleTextContext _fleetDestroyedTitle = new("fleet_destroyed_title", NavigationTexts);
    [Stored] LocaleTextContext _fleetDestroyedBody = new("fleet_destroyed_body", NavigationTexts);
    [Stored] LocaleTextContext _fleetRepairingTitle = new("fleet_repairing_title", NavigationTexts);
    [Stored] LocaleTextContext _fleetRepairingBody = new("fleet_repairing_body", NavigationTexts);
    [Stored] LocaleTextContext _fleetRepairButton = new("fleet_repair_button", NavigationTexts);
    [Stored] LocaleTextContext _fleetName = new("fleet_common_name_{0}_long", "fleet_names");

    CachedService<JobService> _jobServiceCache;

    /// <summary>What the selected fleet does as soon as it can fly.</summary>
    Action? _playerNotDestroyedAction;

    /// <summary>Goes on at once with a fleet that can fly. After a repair that takes its time the player orders again.</summary>
    public void ValidateFleetStateAndThen(Action onSuccess)
    {
        _playerNotDestroyedAction = onSuccess;
        if (GetSelectedFleetData() is { } fleet)
            PopulateFleetValidationTree(fleet).EvaluateAndExecute();
        else
            GoOn();
    }

    void RepairFleet(long fleetId, CallbackContainer<int> callbacks) => FleetService.RepairFleet(fleetId, new CallbackContainer<int>(
        callbacks.OnSuccess,
        error =>
        {
            error.Mention();
            callbacks.OnError?.Invoke(error);
        },
        CallbackErrorHandling.Ignore));

    ValidationNode PopulateFleetValidationTree(FleetPlayerData fleet)
    {
        var speedup = new ValidationNode(() => fleet.Job?.GetInstantCost()?.CanAfford == true,
            new ValidationMessageBox(() => AskForSpeedup(fleet), () => DoSpeedupRepair(fleet)),
            () => MessageUtility.ShowCannotAffordInListForm(fleet.Job?.GetInstantCost() is { } price ? [price] : []));
        var repair = new ValidationNode(() => fleet.GetActionCost(ActionType.Repair)?.All(static cost => cost.CanAfford) != false,
            new ValidationMessageBox(() => AskForRepair(fleet), () => RequestAction(fleet, ActionType.Repair, 0, ActionBehaviour.Default, null)),
            () => MessageUtility.ShowCannotAffordInListForm((fleet.GetActionCost(ActionType.Repair) ?? []).ToList()));
        return new ValidationNode(() => fleet.IsDestroyed, new ValidationNode(() => fleet.IsRepairing, speedup, repair), GoOn);
    }

    /// <summary>Another fleet may be under repair too; the price is that of this one.</summary>
    void DoSpeedupRepair(FleetPlayerData fleet)
    {
        if (fleet.Job is { Type: JobType.RepairFleet } job)
            _jobServiceCache.Required.SpeedupJob(job, new CallbackContainer<string>(_ => GoOn(), static error => error.Show()));
        else
            GoOn();
    }

    void GoOn() => _playerNotDestroyedAction?.Invoke();

    MessageBoxContext AskForRepair(FleetPlayerData fleet) => Ask(fleet, _fleetDestroyedTitle, _fleetDestroyedBody, new GenericButtonContext
    {
        MainTextContext = _fleetRepairButton,
        LayoutType = ButtonLayoutType.LabelOnly,
    });

    MessageBoxContext AskForSpeedup(FleetPlayerData fleet) => Ask(fleet, _fleetRepairingTitle, _fleetRepairingBody, new GenericButtonContext
    {
        MainTextContext = _fleetRepairButton,
        LayoutType = ButtonLayoutType.LabelAndCost,
        ResourceData = fleet.Job?.GetInstantCost()?.Cost,
    });

    MessageBoxContext Ask(FleetPlayerData fleet, LocaleTextContext title, LocaleTextContext body, GenericButtonContext button)
    {
        var name = LocaleUtilities.Localize(new LocaleTextContext(_fleetName) { IdentifierParameters = [fleet.Index] }, false, false);
        var question = MessageBoxContext.Message(title, new LocaleTextContext(body) { TextParameters = [name] });
        question.ButtonMode = MessageBox.ButtonLayoutMode.Custom;
        question.ButtonColorMode = MessageBox.ButtonColorMode.Blue;
        question.TitleDecorMode = MessageBox.TitleDecorMode.Warning;
        question.CustomButtonLeftKey = question.CancelContext;
        question.IsStillTrue = () => fleet.IsDestroyed || fleet.IsRepairing;
        question.CustomButtonRightKey = button;
        return question;
    }
}
