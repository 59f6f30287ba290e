using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Missions;

/// <summary>The buttons of a mission. The main one is always for what comes next: take it, go on with the objective, collect.</summary>
public class MissionActionGroup : Widget<IMission>
{
    [Stored(Optional = true)] ActionElementWidget? _deleteActionElement;
    [Stored] ActionElementWidget _mainActionElement;

    protected override int ReactiveFlags => IMissionDirtyFlags.State | IMissionDirtyFlags.ActiveObjective;

    protected override void OnDidBindContext()
    {
        Hear(ref JobEvents.JobCreatedEvent, OnJobCreated);
        Hear(ref JobEvents.UserJobsStateChangedEvent, OnJobsChanged);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, OnFleetsChanged);
        if (_deleteActionElement != null && m_context.Domain == Domain.Missions && m_context.EnabledActions.Contains(ActionType.Remove))
            _deleteActionElement.BindDataContext(DataProvider, m_context);
        BindMainAction();
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_deleteActionElement != null)
            _deleteActionElement.ReleaseDataContext();
        _mainActionElement.ReleaseDataContext();
    }

    protected override void HandleReactiveInt(int dirtyFlags) => BindMainAction();

    /// <summary>What was to be built may be begun now.</summary>
    void OnJobCreated(IJob job) => BindMainAction();

    /// <summary>What was to be built may wait to be collected now.</summary>
    void OnJobsChanged(List<IJob> jobs) => BindMainAction();

    /// <summary>Whoever was to come home may be on the way now.</summary>
    void OnFleetsChanged(List<FleetPlayerData> fleets) => BindMainAction();

    void BindMainAction()
    {
        _mainActionElement.ReleaseDataContext();
        var hasAction = TryGetMainAction(out var target, out var words);
        _mainActionElement.SceneObject.SetActive(hasAction);
        if (!hasAction)
            return;
        _mainActionElement.LocaleSettings = words;
        _mainActionElement.BindDataContext(DataProvider, target!);
        _mainActionElement.RefreshAppearance();
    }

    bool TryGetMainAction([NotNullWhen(true)] out IActionData? target, out ActionLocaleSetting? words)
    {
        words = null;
        if (!m_context.TryGetMainActionTarget(out target, out var type) || target.Domain == Domain.Invalid)
            return false;
        if (MissionManager.Instance.DomainLocaleSettings is var all && all != null && all.TryGetSettingsForType(target.Domain, type, ref words))
            return true;

        Debug.LogErrorFormat((int)OrvexLogGroups.Missions, "No settings found for {0} / {1}", target.Domain, type);
        return false;
    }
}
