namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Leads to the player's techs and the ships that can carry one, and keeps their button right while the player looks at them.</summary>
public class ForbiddenTechManagementSectionDirector : SectionDirectorLoadAndShow
{
    readonly ForbiddenTechManagementStateHandler _stateHandler = new(null);
    ForbiddenTechManagementContext? _managementContext;

    /// <summary>What the screen keeps for the way back, as all visits share the context.</summary>
    sealed record Visit(int Fleet, InventoryItem? Tech);

    protected override void OnUpdate()
    {
        if (_managementContext == null)
            return;
        _managementContext.FilterAndSortComparer.TriggerUpdatedStateEvent();
        _managementContext.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    /// <summary>The argument is the place of a fleet, or what the screen showed before.</summary>
    protected override object InitializeLocalContext(SectionStorage storage)
    {
        _managementContext?.DirtyFlagsObservable.Unsubscribe(OnManagementContextChanged);
        _managementContext = ForbiddenTechManager.Instance.GetManagementSectionContext(FleetsManager.Instance.GetFleetPlayerData(GetFleetIndex(storage)));
        if (storage.LastTriggerArgs is Visit { Tech: { } seen })
            _managementContext.SetCurrentIndex(_managementContext.PlaceOf(seen));
        else
            _managementContext.SelectCurrentShipEquippedForbiddenTech(ForbiddenTechManagementContext.Automatic);
        _managementContext.DirtyFlagsObservable.Subscribe(OnManagementContextChanged);
        _stateHandler.UpdateContext(_managementContext);
        UpdateActionButtonsState();
        return _managementContext;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _managementContext?.DirtyFlagsObservable.Unsubscribe(OnManagementContextChanged);
        storage.SetState(MySectionId, _managementContext is { CurrentFleetElement: { } fleet } shown ? new Visit(fleet.UiOrderIndex, shown.CurrentElement) : null);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }

    /// <summary>A fleet's place among all of the player's: the screen lists only some of them.</summary>
    static int GetFleetIndex(SectionStorage storage) => storage.LastTriggerArgs switch
    {
        int index => index,
        Visit last => last.Fleet,
        _ => FleetsManager.Instance.GetSelectedFleetIndex()
    };

    void OnManagementContextChanged(int dirtyFlags)
    {
        if ((dirtyFlags & (ForbiddenTechManagementContext.DirtyFlagConsts.FORBIDDENTECH_ITEM | ForbiddenTechManagementContext.DirtyFlagConsts.SHIP)) != 0)
            UpdateActionButtonsState();
    }

    void UpdateActionButtonsState()
    {
        if (_managementContext == null)
            return;

        _stateHandler.UpdateActionButtonsState(_managementContext.CurrentFleetElement?.Ship, _managementContext.CurrentElement?.ForbiddenTech);
        var button = _managementContext.ActionButtonsContext;
        var state = _stateHandler.GetActionButtonState();
        button.UpdateContext(state, _stateHandler.GetActionButtonsTooltipState(state));
        button.UpdateRemovalResourceCostData(_stateHandler.SelectedTechRemovalCostData, _stateHandler.EquippedTechInShipRemovalCostData, _stateHandler.IsShipEquippedWithSelectedTech);
        button.DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
