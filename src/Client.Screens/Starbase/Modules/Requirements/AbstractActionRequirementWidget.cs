namespace Vantro.Orvex.Starbase.UI;

/// <summary>A row for something that has to be so before an action can be done. A tap leads to where it can be brought about.</summary>
public abstract class AbstractActionRequirementWidget<T> : Widget<ActionRequirement>, IDataContextProvider where T : ActionRequirement
{
    protected static readonly int ActionStatusHash = NameHash.Of("ActionStatus");
    protected static readonly int RequirementCompleteHash = NameHash.Of("RequirementComplete");

    [Stored(Optional = true)] protected TextLocalizer? _labelLocalizer;
    [Stored] protected Animator _animator;
    [Stored] protected SemaphoreButtonListener _button;

    /// <summary>Null for a requirement of another kind.</summary>
    protected T? CastContext => m_context as T;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        RefreshAppearance();
    }

    public void OnButtonClicked()
    {
        if (CastContext is { } model)
            InteractedWithModel(model);
    }

    protected abstract void InteractedWithModel(T model);

    /// <summary>What goes into the label's text id.</summary>
    protected abstract object[] GetIdentifierParams(T model);

    protected override void OnDidBindContext()
    {
        Hear(_button.onClick, OnButtonClicked);
        if (_labelLocalizer != null && CastContext is { } model)
            _labelLocalizer.SetIdentifierParams(GetIdentifierParams(model));
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_labelLocalizer != null)
            _labelLocalizer.ClearIdentifierParams();
    }

    protected override void SetWidgetData() => _animator.SetBoolSafe(RequirementCompleteHash, m_context.IsMet);

    protected override void ClearWidgetData() => _animator.SetIntegerSafe(ActionStatusHash, -1);
}
