/*
 * Draws a buff's name, level, and present and next values from a BuffUpgradeData. SetWidgetData
 * fills the tooltip, icon and name, then ShowValues writes the shown rank and the one after it
 * through Write. Military might decides the end: with it the might widget appears, without it a
 * buff that is worth nothing at both ranks hides the whole object. VisualRank lives in the
 * context, not in the widget, and is reset when the context is released.
 */
using System.Numerics;

namespace Vantro.Orvex.Buffs;

/// <summary>What something does now, and what it will do a level higher.</summary>
public class BuffUpgradeWidget : Widget<BuffUpgradeData>, IDataContextProvider
{
    /// <summary>
    /// Means that no rank was set, which leaves 0 free as a rank that can be shown.
    /// </summary>
    const int NoRank = -1;

    [Stored] protected NumberPresentationLocaleSettings _numberSettings;
    [Stored(Optional = true)] BuffConditionCheckLocaleSettings? _buffConditionCheckSettings;

    /// <summary>At the last level the value moves to where the next one stood.</summary>
    [Stored] bool _useOffsetOnMaxed;

    /// <summary>A buff without values has a dash.</summary>
    [Stored] bool _useEmptyValue;
    [Stored] float _maxedPositionOffset = 0.8f;
    [Stored(Optional = true)] SceneObject? _arrow;
    [Stored(Optional = true)] TooltipTrigger? _tooltip;
    [Stored(Optional = true)] ImageSelector? _icon;
    [Stored(Optional = true)] TextLocalizer? _nameLabel;
    [Stored(Optional = true)] TextLocalizer? _levelLabel;
    [Stored] TextLocalizer _currentValueLabel;
    [Stored(Optional = true)] TextLocalizer? _nextValueLabel;
    [Stored(Optional = true)] LocalMilitaryMightWidget? _localMilitaryMightWidget;

    CachedService<BuffService> _buffs;
    /// <summary>
    /// Must not become readonly: Put stores the starting position inside the struct, and on a
    /// readonly field it would change only a copy.
    /// </summary>
    MaxedPlace _place;

    protected BuffData Buff => m_context.BuffData;

    /// <summary>The rank that is shown.</summary>
    protected int Rank => m_context.VisualRank == NoRank ? Buff.Rank : m_context.VisualRank;

    /// <summary>Lets a list have a row for each level.</summary>
    public void SetVisualRank(int rank)
    {
        // Works only once a context is bound; before that the rank is dropped.
        if (m_context != null)
            m_context.VisualRank = rank;
    }

    protected override void SetWidgetData()
    {
        // An earlier draw may have hidden the object at its end, so each draw begins by showing
        // it.
        SceneObject.SetActive(true);
        Explain();
        if (_icon != null)
            _icon.SetIdentifierParams(Buff.ArtId);
        ShowName();
        if (_levelLabel != null)
            _levelLabel.SetTextParameters(Rank);
        if (Buff.Spec?.RankedBuffValues.Count > 0)
            ShowValues();
        else if (_useEmptyValue)
            _currentValueLabel.OverrideLocalizedText("-");

        if (m_context.MilitaryMightUpgradeData is { } might)
        {
            _localMilitaryMightWidget.SetShown(true);
            _localMilitaryMightWidget.Present(this, might);
        }
        else
        {
            _localMilitaryMightWidget.SetShown(false);
            // At rank 0, for example, a value of 0 now and 5 at rank 1 keeps the row, while 0 at
            // both hides it.
            if (Buff.GetValueAtRank(Rank) == 0 && Buff.GetValueAtRank(Rank + 1) == 0)
                SceneObject.SetActive(false);
        }
    }

    protected override void ClearWidgetData()
    {
        foreach (var label in new[] { _nameLabel, _levelLabel, _currentValueLabel, _nextValueLabel })
        {
            if (label == null)
                continue;
            label.ClearIdentifierParams();
        }

        if (_icon != null)
            _icon.ClearIdentifierParams();
        _localMilitaryMightWidget.Drop();
        _localMilitaryMightWidget.SetShown(false);
    }

    /// <summary>
    /// Otherwise a widget that binds the same context later would start with this rank instead of
    /// the buff's own.
    /// </summary>
    protected override void OnAboutToReleaseContext() => m_context.VisualRank = NoRank;

    void Explain()
    {
        if (_tooltip == null)
            return;
        if (_tooltip.Header is { } header)
            header.IdentifierParameters = [Buff.LocaId];
        if (_tooltip.Description is not { } description)
            return;
        description.IdentifierParameters = [Buff.LocaId];
        // With military might the description gets only its identifier, and no chance or value.
        if (m_context.MilitaryMightUpgradeData == null)
            description.TextParameters = [Buff.Chance, Buff.Value];
    }

    void ShowName()
    {
        if (_nameLabel == null)
            return;
        if (_buffConditionCheckSettings == null)
        {
            _nameLabel.SetIdentifierParams(Buff.LocaId);
            return;
        }

        // The buff's id is set on a new context, not on the one that the settings hold.
        var name = new LocaleTextContext(_buffConditionCheckSettings.BuffNameContext) { IdentifierParameters = [Buff.LocaId] };
        if (!_buffConditionCheckSettings.CheckBuffConditions)
        {
            _nameLabel.SetContext(name);
            return;
        }

        // The name goes into the coloured text as a parameter, so it has to be turned into words
        // first. If there are none, the filled identifier stands in: id 7 gives
        // starbase_module_buff_name_7 with the default settings.
        var words = LocaleUtilities.Localize(name, false, false);
        if (string.IsNullOrEmpty(words))
            words = string.Format(name.Identifier, Buff.LocaId);
        // Comparing with true makes a missing service count as conditions not met.
        var colour = _buffs.Service?.AreAllBuffConditionsMet(Buff, Buff.ModuleData, false) == true
            ? _buffConditionCheckSettings.ConditionsMetColor
            : _buffConditionCheckSettings.ConditionsNotMetColor;
        // Takes the first seven characters of the colour text; a shorter one would throw.
        _nameLabel.SetContext(new LocaleTextContext(_buffConditionCheckSettings.ConditionalBuffNameContext) { TextParameters = [colour.ToHex()[..7], words] });
    }

    void ShowValues()
    {
        Write(_currentValueLabel, Rank);
        // Written even at the last level, where the label is hidden a few steps later.
        Write(_nextValueLabel, Rank + 1);
        var isMaxed = m_context.IsMaxed;
        if (_arrow != null)
            _arrow.SetActive(!isMaxed);
        _nextValueLabel.SetShown(!isMaxed);
        // The offset 0 matters too: it brings the label back when a widget that showed a maxed
        // buff gets one that is not.
        if (_useOffsetOnMaxed)
            _place.Put(_currentValueLabel.Transform, isMaxed ? _maxedPositionOffset : 0);
    }

    void Write(TextLocalizer? label, int rank)
    {
        if (label == null)
            return;

        // Removes the dash that an earlier buff without values may have left as an override.
        label.ClearTextOverride();
        var isChance = Buff.RankedType == BuffRankedValueType.Chance;
        // The buff's type decides which number grows with rank, and the same choice goes to the
        // number format below.
        double value = isChance ? Buff.GetChanceAtRank(rank) : Buff.GetValueAtRank(rank);
        var number = _numberSettings.ForEffect(Buff, isChance);
        number.TextParameters = [value];
        label.SetContext(number);
        return;
    }

    /// <summary>Moves a label from the place that its template has for it, however often it is drawn.</summary>
    internal struct MaxedPlace
    {
        Vector3? _home;

        public void Put(Transform label, float offset)
        {
            // Remembered only at the first call and added to afresh each time: from x = 2 with
            // offset 0.8 the label stands at 2.8 after one draw and after ten.
            _home ??= label.LocalPosition;
            label.LocalPosition = _home.Value + Vector3.UnitX * offset;
        }
    }
}
