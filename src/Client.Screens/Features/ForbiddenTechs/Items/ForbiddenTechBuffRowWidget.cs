namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>One thing that a tech does: its name, how much, what the next step adds, and from which tier on.</summary>
public class ForbiddenTechBuffRowWidget : Widget<ForbiddenTechBuffRowContext>
{
    static readonly int IsLocked = NameHash.Of("IsLocked");
    static readonly int IsNextTierBuff = NameHash.Of("IsNextTierBuff");
    static readonly int UpgradeType = NameHash.Of("UpgradeType");
    static readonly int BuffIndex = NameHash.Of("BuffIndex");
    static readonly int EmptyBuffCount = NameHash.Of("EmptyBuffCount");
    static readonly int HasUpgradeBonus = NameHash.Of("HasUpgradeBonus");

    [Stored] Animator _animator;
    [Stored] TextLocalizer _name;
    [Stored] TextLocalizer _bonus;
    [Stored] TextLocalizer _additionalBonus;
    [Stored] TextLocalizer _tierRequired;
    [Stored] TooltipTrigger _tooltip;
    [Stored] NumberPresentationLocaleSettings _numberSettings;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var buff = m_context.BuffData;
        _name.SetIdentifierParams(buff.LocaId);

        // What isn't there yet shows with how much it will begin.
        ShowNumber(_bonus, m_context.GetGainAtRank(m_context.IsLocked ? m_context.BuffsFirstLevel : buff.Rank), buff.RankedType == BuffRankedValueType.Chance);
        var added = m_context.GetBuffNextLevelValueDifference();
        ShowNumber(_additionalBonus, added, isChance: false);
        _tooltip.Header?.ApplyIdentifierParameters([buff.LocaId]);
        _tooltip.Description?.ApplyIdentifierParameters([buff.LocaId]);

        _tierRequired.SetTextParameters(m_context.TierRequired);
        _animator.SetBoolSafe(IsLocked, m_context.IsLocked);
        _animator.SetBoolSafe(IsNextTierBuff, m_context.IsNextTierBuff);
        _animator.SetBoolSafe(HasUpgradeBonus, added > 0);
        _animator.SetIntegerSafe(UpgradeType, (int)m_context.UpgradeType);
        _animator.SetIntegerSafe(BuffIndex, m_context.BuffIndex);
        _animator.SetIntegerSafe(EmptyBuffCount, m_context.MaxBuffCount - m_context.BuffIndex);
    }

    protected override void ClearWidgetData()
    {
        _tooltip.Header?.ClearParams();
        _tooltip.Description?.ClearParams();
    }

    void ShowNumber(TextLocalizer? text, double value, bool isChance)
    {
        if (text == null)
            return;
        text.SetContext(_numberSettings.ForEffect(m_context.BuffData, isChance));
        text.SetTextParameters(value);
    }
}
