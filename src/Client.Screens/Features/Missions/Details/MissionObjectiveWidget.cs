namespace Vantro.Orvex.Missions;

/// <summary>A step of a mission, or a condition for taking it: what it asks for, and how much of that is done.</summary>
public class MissionObjectiveWidget : Widget<IMissionElement>, IDataContextProvider
{
    static readonly int ProgressState = NameHash.Of("ProgressState");
    static readonly int HasCounter = NameHash.Of("HasCounter");

    [Stored] Animator _statusAnimator;
    [Stored] ProgressBarWidget _progress;
    [Stored] IdRefsWidget _titleAndIcon;

    /// <summary>The icon of its kind: steps and conditions have icons of their own.</summary>
    [Stored] ImageSelector _icon;
    [Stored(Optional = true)] TooltipTrigger? _tooltipTrigger;
    [Stored] MissionsLocaleSettings _localeSettings;

    readonly MinedProgress _dug = new();
    bool _needsRefresh;

    protected override void OnUpdate()
    {
        if (_progress.Context == _dug)
            _dug.Update();
        if (!_needsRefresh)
            return;
        _needsRefresh = false;
        RefreshAppearance();
    }

    protected override void OnDidBindContext()
    {
        if (m_context.IdRefs is { } names)
            _titleAndIcon.BindDataContext(this, names);
        if (m_context.Progress is { } progress)
            _progress.BindDataContext(this, MinedProgress.IsFor(m_context) ? _dug.Of(m_context) : progress);
    }

    protected override void OnAboutToReleaseContext()
    {
        _titleAndIcon.ReleaseDataContext();
        _progress.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        _statusAnimator.SetIntegerSafe(ProgressState, (int)m_context.State);
        _statusAnimator.SetBoolSafe(HasCounter, m_context is { State: ObjectiveState.Active, Progress.MaxValue: > 1 });
        _icon.Identifier = (m_context.ElementType == MissionElementTypes.Requirement ? "condition_" : "objective_") + m_context.IdRefs.ArtStringId;
        UpdateTitleAndTooltipContext();
        _titleAndIcon.RefreshAppearance();
        _progress.RefreshAppearance();
    }

    public void UpdateTitleAndTooltipContext()
    {
        LocaleTextContext? title = null, narrative = null;
        if (m_context is IMissionObjective { IdRefs.LocaId: 0 })
            _titleAndIcon.OverrideLocaleContextTemplate(_localeSettings.UnknownStep);
        else if (_localeSettings.TryGetElementInfo(m_context.ElementType, m_context.State, ref title, ref narrative))
            _titleAndIcon.OverrideLocaleContextTemplate(title, m_context is IMissionRequirement requirement ? _localeSettings.GetRequirementTextParameters(requirement) : null);

        if (_tooltipTrigger == null)
            return;
        _tooltipTrigger.Enabled = _localeSettings.TryGetTooltip(m_context.ElementType, m_context.State, ref title, ref narrative);
        if (_tooltipTrigger.Enabled)
            (_tooltipTrigger.Header, _tooltipTrigger.Description) = (With(title!), With(narrative!));
    }

    /// <summary>Several changes come at once, and are shown with the next picture.</summary>
    protected override void HandleReactiveInt(int dirtyFlags) => _needsRefresh |= (dirtyFlags & MissionElementDirtyFlags.OBJECTIVE_State) != 0
        || (dirtyFlags & MissionElementDirtyFlags.PROGRESS) != 0 && m_context.State == ObjectiveState.Active;

    LocaleTextContext With(LocaleTextContext text) => new(text) { IdentifierParameters = [m_context.IdRefs.LocaId] };
}
