namespace Vantro.Orvex.Starbase.UI;

/// <summary>A module that has to reach a level. When it has just reached it, a tap collects the upgrade on the spot.</summary>
public class ModuleActionRequirementWidget : AbstractActionRequirementWidget<ModuleData.ModuleActionRequirement>
{
    static readonly int RequirementReadyHash = NameHash.Of("RequirementReady");

    [Stored(Optional = true)] TextLocalizer? _levelLabel;

    WidgetState _currentState;
    Job? _requirementJob;

    public enum WidgetState
    {
        UNKNOWN, GO_TO_MODULE, COMPLETE_JOB
    }

    protected override object[] GetIdentifierParams(ModuleData.ModuleActionRequirement model) => [model.RequiredModule?.ModuleID ?? 0];

    protected override void OnDidBindContext()
    {
        base.OnDidBindContext();
        if (CastContext is not { } model)
            return;
        if (_levelLabel != null)
            _levelLabel.SetTextParameters(model.RequiredLevel);

        // The module's upgrade may end while the player looks.
        model.RequiredModule?.DirtyFlagsObservable.Subscribe(HandleReactiveInt, ModuleData.DirtyFlagsConsts.BuildStatus);
    }

    protected override void OnAboutToReleaseContext()
    {
        CastContext?.RequiredModule?.DirtyFlagsObservable.Unsubscribe(HandleReactiveInt);
        base.OnAboutToReleaseContext();
    }

    protected override void SetWidgetData()
    {
        (_currentState, _requirementJob) = (WidgetState.UNKNOWN, null);
        if (CastContext is not { } model)
            return;

        _requirementJob = Hub.JobsManager.GetJobForModule(model.RequiredModule?.ModuleID ?? 0, JobType.StarbaseConstruction);
        var isReady = _requirementJob is { State: JobState.Complete };
        _currentState = isReady ? WidgetState.COMPLETE_JOB : WidgetState.GO_TO_MODULE;
        if (isReady)
            _button.SetSemaphoreIdentifiers((int)GameEvents.UI_JOB_BUTTON_COMPLETE, _requirementJob!.Id);
        _animator.SetBoolSafe(RequirementReadyHash, isReady);
        _animator.SetBoolSafe(RequirementCompleteHash, !isReady && model.IsMet);
    }

    protected override void InteractedWithModel(ModuleData.ModuleActionRequirement model)
    {
        if (_currentState == WidgetState.COMPLETE_JOB)
            Hub.JobsManager.RequestAction(_requirementJob, ActionType.Upgrade, 0, ActionBehaviour.Collect, null);
    }
}
