namespace Vantro.Orvex.TerritoryCapture;

/// <summary>A line that says what is needed, and whether it is so. A price shows beside what there is.</summary>
public class TakeoverRequirementWidget : Widget<TakeoverRequirementContext>
{
    static readonly int TypeHash = NameHash.Of("Type");
    static readonly int RequirementCompleteHash = NameHash.Of("RequirementComplete");

    // "Type" of the animator.
    const int Words = 0;
    const int ExplainedWords = 1;
    const int ExplainedWordsAndNumber = 2;
    const int Price = 3;

    [Stored] Animator _animator;

    /// <summary>Gets the type as a part of its text's name, unless the line is about a fight.</summary>
    [Stored] TextLocalizer _mainTextLocalizer;

    /// <summary>How many emissaries it takes.</summary>
    [Stored(Optional = true)] TextLocalizer? _subTextLocalizer;

    /// <summary>Why it is needed. Only lines about fights have one.</summary>
    [Stored(Optional = true)] TooltipTrigger? _tooltipTrigger;
    [Stored] ResourceCostWidget _costWidget;

    protected override void SetWidgetData()
    {
        SceneObject.SetActive(m_context.RequirementType != TakeoverRequirementType.None);
        _costWidget.Present(m_provider, m_context.ResourceCostData);
        _animator.SetBoolSafe(RequirementCompleteHash, m_context.RequirementMet);
        if (_tooltipTrigger != null)
            TellOfFight(_tooltipTrigger);
        else
        {
            _mainTextLocalizer.SetIdentifierParams((int)m_context.RequirementType);
            _animator.SetIntegerSafe(TypeHash, m_context.ResourceCostData == null ? Words : Price);
        }
    }

    protected override void OnAboutToReleaseContext() => _costWidget.Drop();

    void TellOfFight(TooltipTrigger tooltip)
    {
        var texts = TerritoryCaptureManager.Instance.Texts;
        var (words, explanation, layout) = m_context.RequirementType switch
        {
            TakeoverRequirementType.Rank => (texts.TakeoverRequirementRankContext, null, Words),
            TakeoverRequirementType.Adjacent => (texts.TakeoverRequirementAdjacentContext, texts.TakeoverRequirementAdjacentTooltipContext, ExplainedWords),
            TakeoverRequirementType.Emissary => (texts.TakeoverRequirementEmissaryContext, texts.TakeoverRequirementEmissaryTooltipContext, ExplainedWordsAndNumber),
            TakeoverRequirementType.ActiveTakeover => (texts.TakeoverRequirementTakeoverContext, texts.TakeoverRequirementTakeoverTooltipContext, ExplainedWords),
            TakeoverRequirementType.InHomeServer => (texts.InHomeServerRequirementContext, texts.InHomeServerRequirementTooltipContext, ExplainedWords),
            TakeoverRequirementType.Alliance => (texts.TakeoverRequirementAllianceContext, null, Words),
            TakeoverRequirementType.InSystem => (texts.TakeoverRequirementInSystemContext, null, Words),
            TakeoverRequirementType.HasAllianceStarbase => (texts.TakeoverRequirementHasAllianceStarbaseContext, null, Words),
            TakeoverRequirementType.Resource => (null, (LocaleTextContext?)null, Price),
            _ => (new LocaleTextContext("shared_error_title", "shared_common"), null, Words)
        };

        if (words != null)
            _mainTextLocalizer.SetContext(words);
        tooltip.Description = explanation;
        if (_subTextLocalizer != null)
            _subTextLocalizer.SetTextParameters(1);
        _animator.SetIntegerSafe(TypeHash, layout);
    }
}
