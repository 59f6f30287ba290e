namespace Vantro.Orvex.AwayTeams;

public class AssignmentTraitWidget : Widget<AssignmentTraitContext>
{
    static readonly int State = NameHash.Of("State");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _traitName;

    /// <summary>Gets what the team has of it, and how much of that counts.</summary>
    [Stored] TextLocalizer _traitLevel;
    [Stored] Widget _progressBar;

    enum TraitState
    {
        TraitNotAssigned, TraitAssigned
    }

    public long AssignedTraitID => m_context?.TraitSpec.Id ?? -1;

    protected override void OnDidBindContext() =>
        m_context.CriticalTraitProgressData.DirtyFlagsObservable.Subscribe(OnCriticalTraitProgressChangedEventHandler, ProgressDataReactiveFlags.CurrentValue);

    protected override void OnAboutToReleaseContext()
    {
        m_context.CriticalTraitProgressData.DirtyFlagsObservable.Unsubscribe(OnCriticalTraitProgressChangedEventHandler);
        _progressBar.Drop();
    }

    protected override void SetWidgetData()
    {
        _traitName.SetIdentifierParams(m_context.TraitSpec.IdRefs.LocaId);
        _progressBar.Present(m_provider, m_context.CriticalTraitProgressData);
        UpdateTraitLevelLabel();
    }

    void UpdateTraitLevelLabel()
    {
        var level = m_context.CriticalTraitProgressData;
        _traitLevel.SetTextParameters((int)level.CurrentValue, (int)level.MaxValue);
        _animator.SetIntegerSafe(State, (int)(level.CurrentValue > 0 ? TraitState.TraitAssigned : TraitState.TraitNotAssigned));
    }

    void OnCriticalTraitProgressChangedEventHandler(int dirtyFlags) => UpdateTraitLevelLabel();
}
