namespace Vantro.Orvex.Alliances;

/// <summary>A step of the ladder of levels.</summary>
public class AlliancePerkListWidget : Widget<AlliancePerkListWidgetContext>
{
    static readonly int _active = NameHash.Of("Active");
    static readonly int _positioning = NameHash.Of("Positioning");
    static readonly int _state = NameHash.Of("State");
    static readonly int _stageComplete = NameHash.Of("StageComplete");

    [Stored] TextLocalizer _levelText;
    [Stored] TextLocalizer _memberMaximumText;
    [Stored] TextLocalizer _helpLimitText;
    [Stored] TextLocalizer _emissaryMaximumText;
    [Stored] SceneObject _helpLimit;
    [Stored] Animator _animator;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        SetWidgetAnimation();
    }

    protected override void SetWidgetData()
    {
        _levelText.SetTextParameters(m_context.Level);
        _memberMaximumText.SetTextParameters(m_context.LevelDetail.MemberCap);
        _helpLimitText.SetTextParameters(m_context.LevelDetail.HelpLimit);
        _emissaryMaximumText.SetTextParameters(m_context.LevelDetail.TerritorySlots);
        _helpLimit.SetActive(!m_context.DisableHelpLimitText);
        SetWidgetAnimation();
    }

    void SetWidgetAnimation()
    {
        if (m_context == null)
            return;

        _animator.SetBoolSafe(_active, m_context.IsCurrent || m_context.IsComplete);
        _animator.SetIntegerSafe(_positioning, AlliancePerkListWidgetContext.TreeStructure.Top - m_context.TreeDisplay);
        _animator.SetIntegerSafe(_state, m_context.IsComplete ? 2 : m_context.IsCurrent ? 1 : 0);
        if (m_context.ShouldShowCompleteAnimation)
            _animator.SetTrigger(_stageComplete);
    }
}
