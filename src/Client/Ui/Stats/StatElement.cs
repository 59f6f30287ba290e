/*
 * Fills one stat row: SetLabels takes its texts from the locale settings in force, and the
 * SetValues overloads bind the bars and write word, value, highlight and difference. The owning
 * widget calls Initialise first, hands over description parameters before SetLabels, and calls
 * SetValues when the data or the comparison changes. RefreshAppearance then redraws as far as the
 * row's UpdateType allows. Labels and bars are optional and passed over when absent, so templates
 * with different parts can share this class. ReleaseData and ReleaseComparedData let the bars go
 * and set the label contexts again.
 */
using System;

namespace Vantro.Orvex.Stats;

/// <summary>A row of a widget: one stat with its name, value and bar, and what a change would make of it.</summary>
[Serializable]
public class StatElement
{
    /// <summary>
    /// Decides who redraws the row. In a StatGroupWidget, Default rows are redrawn with the
    /// widget's data, Forced rows in each late update, and ToMaxValue rows in late updates while
    /// the normalized value is below 1. None keeps RefreshAppearance from redrawing the bar and the
    /// word.
    /// </summary>
    public enum UpdateType
    {
        Default, ToMaxValue, Forced, None
    }

    [Stored] TextLocalizerOptions _name = new();
    [Stored] TextLocalizerOptions _description = new();

    /// <summary>The words of a stat whose value is a word: the value chooses it.</summary>
    [Stored] TextLocalizerOptions _textValue = new();
    [Stored(Optional = true)] StatLocaleSetting? _statLocaleSetting;
    [Stored(Optional = true)] LegacyComparableProgressBar? _comparisonWrapper;
    [Stored(Optional = true)] ProgressBarWidget? _valueProgressBar;
    [Stored(Optional = true)] ComparableProgressBarWidget? _comparedValueProgressBar;
    [Stored(Optional = true)] TextLocalizer? _valueLabel;
    [Stored(Optional = true)] TextLocalizer? _diffLabel;
    [Stored(Optional = true)] TooltipTrigger? _tooltip;
    [Stored] UpdateType _refreshType;

    /// <summary>The value is what it would become, beside the difference; otherwise what it is.</summary>
    [Stored] bool _showsComparedValue;

    /// <summary>The colours of the difference, when the change is for the better and for the worse.</summary>
    [Stored] Color _betterColor = Color.White;
    [Stored] Color _worseColor = Color.White;

    /// <summary>
    /// Wins over the stored setting while it is not null; a list can so reuse one row template for
    /// different stats.
    /// </summary>
    StatLocaleSetting? _overrideStatLocaleSetting;
    object?[]? _descParams;

    /// <summary>Writing null gives the row its own settings back.</summary>
    public StatLocaleSetting? LocaleSettings
    {
        get => _overrideStatLocaleSetting != null ? _overrideStatLocaleSetting : _statLocaleSetting;
        set => _overrideStatLocaleSetting = value;
    }

    public LegacyComparableProgressBar? ProgressBar => _comparisonWrapper;
    public UpdateType RefreshType => _refreshType;
    public bool Initialised { get; private set; }
    /// <summary>
    /// Falls back to the default stat type without settings, so a caller can't tell a missing
    /// setting from that type here.
    /// </summary>
    public StatType StatType => LocaleSettings == null ? default : LocaleSettings.StatType;
    public int ParamCount => LocaleSettings == null ? 0 : LocaleSettings.GetParamCount(_description.UseShortLabel);

    public void Initialise()
    {
        foreach (var option in Options)
            option.Initialise();
        Initialised = true;
    }

    /// <summary>Highlighted rows look like all others from now on.</summary>
    public void CopyCurrentTextValuesIntoHighlightedStructs()
    {
        foreach (var option in Options)
        {
            // Initialises first, so that the default style is there to be copied even if
            // Initialise has not run on this row yet.
            option.Initialise();
            option.HighlightedStyle = option.DefaultStyle;
        }
    }

    public StatType[]? GetParamTypes()
    {
        if (LocaleSettings == null)
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.Stats, "StatElement::GetParamTypes – Cannot return param types as the stat locale setting is null.");
            return null;
        }

        StatType[]? types = null;
        LocaleSettings.TryGetDescriptionParamTypes(_description.UseShortLabel, ref types);
        return types;
    }

    /// <summary>
    /// Only stores the values. They reach the text at the next SetLabels, so call this before it.
    /// </summary>
    public void SetDescriptionParams(object?[]? parameters) => _descParams = parameters;

    /// <param name="id">Goes into the ids of the texts.</param>
    /// <returns>Whether a name or a description is shown.</returns>
    public bool SetLabels(string id)
    {
        var settings = LocaleSettings;
        if (settings == null)
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.Ships, "StatElement::SetLabels – Cannot set label as the stat locale setting is null. Earlying out.");
            return false;
        }

        LocaleTextContext? text = null;
        // Show runs only if the settings have a name, since text is not filled otherwise.
        var isShown = settings.TryGetNameContext(_name.UseShortLabel, _name.UseCapsLabel, ref text) && Show(_name.Label, text!, id);
        // The tooltip header prefers the name in capitals and takes the ordinary form only if
        // there is none, whatever form the label itself uses.
        if (_tooltip != null && (settings.TryGetNameContext(_name.UseShortLabel, true, ref text) || settings.TryGetNameContext(_name.UseShortLabel, false, ref text)))
            _tooltip.Header = text;
        if (settings.TryGetDescriptionContext(_description.UseShortLabel, _description.UseCapsLabel, ref text))
        {
            // Null or empty parameters leave the text's own ones in place. Otherwise the values
            // are written into it together with its number options, before Show hands it to the
            // label.
            if (_descParams is { Length: > 0 })
                (text!.TextParameters, text.OverrideNumberSettings, text.TruncateDecimals) = (_descParams, true, false);
            // Uses |= and not ||, so the description is shown even when the name already made the
            // result true.
            isShown |= Show(_description.Label, text!, id);
            if (_tooltip != null)
                _tooltip.Description = text;
        }

        if (_valueLabel != null)
            _valueLabel.SetContext(settings.ValuePresentationContext);
        if (_diffLabel != null)
            _diffLabel.SetContext(settings.DiffPresentationContext);
        return isShown;
    }

    public void SetValues(IDataContextProvider? provider, IProgressData? current, bool highlighted)
    {
        // Without a comparison, the word and the value both come from the current data, and the
        // difference is emptied so that none from an earlier comparison stays visible.
        BindBars(provider, current);
        ShowWord(current, current);
        ShowValue(current);
        Highlight(highlighted);
        if (_diffLabel != null)
            _diffLabel.SetTextParameters("");
    }

    /// <param name="comparison">What the value would become.</param>
    public void SetValues(IDataContextProvider? provider, IProgressData? current, IProgressData? comparison, bool highlighted)
    {
        BindBars(provider, current);
        if (_comparisonWrapper != null)
        {
            // Set before Compare, so that the bar already knows which direction counts as better
            // when it gets the data.
            _comparisonWrapper.OverrideDisplayDiffAsPositive(LocaleSettings != null && LocaleSettings.OverrideDisplayDiffAsPositive);
            _comparisonWrapper.Compare(comparison);
        }

        if (_comparedValueProgressBar != null && comparison != null)
            _comparedValueProgressBar.Compare(comparison);
        ShowWord(current, comparison ?? current);
        ShowValue(_showsComparedValue ? comparison ?? current : current);
        Highlight(highlighted);
        if (_diffLabel == null)
            return;

        // A missing comparison counts as no change, a missing current value as 0. With 100 now and
        // 120 compared this gives 20; with no comparison it gives 0, which is written as an empty
        // text.
        var difference = (comparison?.CurrentValue ?? current?.CurrentValue ?? 0) - (current?.CurrentValue ?? 0);
        _diffLabel.SetTextParameters(difference != 0 ? difference : "");
        // The change is better when "it fell" equals "less is better". A difference of -5 is
        // better if less is better (true == true), and +20 is then worse (false == true); without
        // that setting, +20 is better (false == false).
        if (_diffLabel.Target != null)
            _diffLabel.Target.Color = difference < 0 == (LocaleSettings != null && LocaleSettings.OverrideDisplayDiffAsPositive) ? _betterColor : _worseColor;
    }

    public void RefreshAppearance()
    {
        if (_comparisonWrapper != null)
        {
            // The difference is brought up to date even for rows of type None; only the redraw is
            // withheld from them.
            _comparisonWrapper.UpdateDiff();
            if (_refreshType != UpdateType.None)
                _comparisonWrapper.RefreshAppearance();
        }

        if (_textValue.Label != null && _refreshType != UpdateType.None)
            _textValue.Label.RefreshAppearance();
    }

    public void ReleaseData()
    {
        // Leaves the compared bar alone: ReleaseComparedData handles that one, so an owner giving
        // up its context calls both.
        if (_comparisonWrapper != null)
            _comparisonWrapper.ReleaseDataContext();
        if (_valueProgressBar != null)
            _valueProgressBar.ReleaseDataContext();
        SetLabels("");
    }

    public void ReleaseComparedData()
    {
        if (_comparisonWrapper != null)
            _comparisonWrapper.ReleaseComparedData();
        if (_comparedValueProgressBar != null)
            _comparedValueProgressBar.ReleaseComparedData();
        SetLabels("");
    }

    /// <summary>
    /// The array is new at each call but holds the same option objects, so changes made through it
    /// reach the fields.
    /// </summary>
    TextLocalizerOptions[] Options => [_name, _description, _textValue];

    void BindBars(IDataContextProvider? provider, IProgressData? current)
    {
        Bind(_comparisonWrapper, provider, current);
        Bind(_valueProgressBar, provider, current);
    }

    void ShowWord(IProgressData? current, IProgressData? shown)
    {
        // Both callers pass a shown value that falls back to current, so it is not null once
        // current is not null.
        if (_textValue.Label != null && current != null)
            _textValue.Label.SetIdentifierParams(shown!.CurrentValue);
    }

    void ShowValue(IProgressData? current)
    {
        if (_valueLabel != null && current != null)
            _valueLabel.SetTextParameters(current.CurrentValue);
    }

    void Highlight(bool highlighted)
    {
        _name.TrySetHighlightState(highlighted);
        _description.TrySetHighlightState(highlighted);
    }

    static bool Show(TextLocalizer? label, LocaleTextContext text, string id)
    {
        if (label == null)
            return false;
        text.ApplyIdentifierParameters([id]);
        label.SetContext(text);
        return true;
    }

    static void Bind(ProgressBarWidget? bar, IDataContextProvider? provider, IProgressData? value)
    {
        // Skips data that is already bound, as SetValues runs again for the same object at each
        // refresh. Only the reference is compared, not the value.
        if (bar != null && !ReferenceEquals(bar.Context, value))
            bar.BindDataContext(provider, value);
    }
}
