using Vantro.Client.Animation;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.UI.Components;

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

    [Stored(Optional = true)] Animator? _animator;
    [Stored(Optional = true)] TextLocalizer? _name;
    [Stored(Optional = true)] TextLocalizer? _bonus;
    [Stored(Optional = true)] TextLocalizer? _additionalBonus;
    [Stored(Optional = true)] TextLocalizer? _tierRequired;
    [Stored(Optional = true)] TooltipTrigger? _tooltip;
    [Stored(Optional = true)] NumberPresentationLocaleSettings? _numberSettings;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        var buff = m_context.BuffData;
        if (_name != null)
            _name.SetIdentifierParams(buff.LocaId);

        // What isn't there yet shows with how much it will begin.
        ShowNumber(_bonus, m_context.GetGainAtRank(m_context.IsLocked ? m_context.BuffsFirstLevel : buff.Rank), SignedNumberVariant.Default);
        var added = m_context.GetBuffNextLevelValueDifference();
        ShowNumber(_additionalBonus, added, SignedNumberVariant.ForceShowSign);
        if (_tooltip != null)
        {
            _tooltip.Header?.ApplyIdentifierParameters([buff.LocaId]);
            _tooltip.Description?.ApplyIdentifierParameters([buff.LocaId]);
        }

        if (_tierRequired != null)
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
        base.ClearWidgetData();
        foreach (var text in new[] { _name, _bonus, _additionalBonus })
        {
            if (text != null)
                text.ClearTextParameters();
        }

        if (_tooltip == null)
            return;
        _tooltip.Header?.ClearParams();
        _tooltip.Description?.ClearParams();
    }

    void ShowNumber(TextLocalizer? text, double value, SignedNumberVariant signed)
    {
        if (text == null)
            return;
        if (_numberSettings != null)
            text.SetContext(_numberSettings.GetContext(m_context.BuffData.ShowPercentage ? NumberPresentationStyle.PercentageValue : NumberPresentationStyle.FlatValue, signed, false));
        text.SetTextParameters(value);
    }
}
