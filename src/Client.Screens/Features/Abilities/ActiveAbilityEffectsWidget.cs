using System.Collections.Generic;

namespace Vantro.Orvex.Ships;

/// <summary>What abilities do to a fleet now: what helps it and what harms it as timers, and all of it in a tooltip.</summary>
public class ActiveAbilityEffectsWidget : Widget<IFleet>, IDataContextProvider
{
    [Stored] BaseListContainer _buffTimerList;
    [Stored] BaseListContainer _debuffTimerList;
    [Stored] ActivatedShipAbilitiesSettings _shipAbilitiesSettings;
    [Stored] TooltipTrigger _tooltipTrigger;

    /// <summary>How many timers show in each list.</summary>
    [Stored] int _maxTimersToDisplay = 1;

    readonly List<StatusEffect> _buffEffectDataContexts = [];
    readonly List<StatusEffect> _debuffEffectDataContexts = [];

    protected override void OnCreated() => _tooltipTrigger.Describe = ListInTooltip;

    protected override void OnDidBindContext() => UpdateBuffDisplay();

    protected override void OnAboutToReleaseContext()
    {
        Fill(_buffTimerList, []);
        Fill(_debuffTimerList, []);
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        UpdateBuffDisplay();
    }

    void UpdateBuffDisplay()
    {
        _buffEffectDataContexts.Clear();
        _debuffEffectDataContexts.Clear();
        foreach (var effect in ActiveEffects.Of(m_context.ID))
            Sort(effect);

        Fill(_buffTimerList, _buffEffectDataContexts);
        Fill(_debuffTimerList, _debuffEffectDataContexts);
    }

    /// <summary>Harm that finds no place takes one of the others.</summary>
    void Sort(StatusEffect effect)
    {
        if (!_shipAbilitiesSettings.TryGetStyleContextByStatusEffect(effect.EffectType, out var style))
            return;

        if (style.AbilityEffectCategory == AbilityEffectCategory.Debuff && _debuffEffectDataContexts.Count < _maxTimersToDisplay)
            _debuffEffectDataContexts.Add(effect);
        else if (_buffEffectDataContexts.Count < _maxTimersToDisplay)
            _buffEffectDataContexts.Add(effect);
    }

    /// <summary>Made for each tooltip, as it tells how long each of them still lasts.</summary>
    LocaleTextContext? ListInTooltip()
    {
        var lines = new List<object>();
        foreach (var effect in m_context == null ? [] : ActiveEffects.Of(m_context.ID))
        {
            LocaleTextContext? line = null;
            if (_shipAbilitiesSettings.TryBuildEffectTooltipEntry(effect, ref line))
                lines.Add(Localizer.Localise(line, false, TextLocalizer.TextCase.Default));
        }

        return _shipAbilitiesSettings.ListInOneTooltip(lines);
    }

    void Fill(BaseListContainer? list, List<StatusEffect> effects)
    {
        if (list == null)
            return;

        list.SceneObject.SetActive(effects.Count > 0);
        list.ClearAndGenerateContents(this, effects);
    }
}
