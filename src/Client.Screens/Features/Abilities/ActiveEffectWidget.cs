namespace Vantro.Orvex.Ships;

/// <summary>One effect on a fleet: its icon and name, how long it lasts, and whether there are more.</summary>
public class ActiveEffectWidget : Widget<StatusEffect>
{
    const int SingleTimer = 0;
    const int StackedTimer = 1;

    static readonly int Stack = NameHash.Of("Stack");
    static readonly int DetectedState = NameHash.Of("DetectedState");

    [Stored] ImageSelector _iconSelector;
    [Stored(Optional = true)] ProgressBarWidget? _progressBarWidget;
    [Stored] SimpleTimerWidget _simpleTimerWidget;
    [Stored(Optional = true)] Animator? _animator;
    [Stored(Optional = true)] TextLocalizer? _stackCount;
    [Stored(Optional = true)] TextLocalizer? _effectName;
    [Stored(Optional = true)] TooltipTrigger? _tooltip;
    [Stored] ActivatedShipAbilitiesSettings _abilitiesSettings;

    protected override void OnDidBindContext()
    {
        _progressBarWidget.Present(DataProvider, m_context.ProgressData);
        _simpleTimerWidget.Present(DataProvider, m_context.TimerData);
        _iconSelector.SetIdentifierParams((int)m_context.EffectType);

        var count = CountEffects();
        _animator.SetIntegerSafe(Stack, count > 1 ? StackedTimer : SingleTimer);
        _animator.SetBoolSafe(DetectedState, m_context.EffectType == StatusEffectType.Detected);
        if (_stackCount != null)
            _stackCount.SetTextParameters(count);
        if (_effectName != null && _abilitiesSettings.TryGetLocaleSettings(m_context.EffectType, out var texts))
            _effectName.SetContext(new LocaleTextContext(texts.EffectName) { IdentifierParameters = [_abilitiesSettings.GetAbilityLocaId(m_context.EffectType)] });

        LocaleTextContext? entry = null;
        if (_tooltip != null && _abilitiesSettings.TryBuildEffectTooltipEntry(m_context, ref entry))
            _tooltip.Description = entry;
    }

    protected override void OnAboutToReleaseContext()
    {
        _progressBarWidget.Drop();
        _simpleTimerWidget.Drop();
    }

    int CountEffects() => ActiveEffects.Of(m_context.EntityId).Count;
}
