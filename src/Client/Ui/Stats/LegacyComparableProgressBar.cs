/*
 * Two gliding values make up the picture: the main bar runs to the smaller of the own and the
 * compared value, the comparison bar to the larger, and what lies between them is the gain or
 * loss. OnUpdateInternal finds the sign of the difference and both positions and sets these
 * targets; SetWidgetData then writes texts, colours and fills from them. Both work from
 * _comparisonState, so each calls UpdateDiff before it reads the state. The texts also need _min
 * and _max, which FindPositions leaves behind during an update.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>A bar that also shows what its value would become: gain or loss as a segment of another colour, and the difference in words.</summary>
public class LegacyComparableProgressBar : LegacyProgressBar, ICompareHandler<IProgressData>
{
    const string CommonCategory = "shared_common";

    public enum Comparison
    {
        /// <summary>
        /// The numbers are those that Math.Sign returns, because UpdateDiff casts its result
        /// straight to this type.
        /// </summary>
        Negative = -1, Neutral = 0, Positive = 1
    }

    public enum DiffRoundingMethod
    {
        None, TowardsEven, AwayFromZero
    }

    [Stored] Image _compararisonBarImage;

    /// <summary>With a new maximum the texts jump instead of gliding.</summary>
    [Stored] bool _snapOnMaxDirty = true;
    /// <summary>
    /// These three colour the comparison bar; _positiveColor and _negativeColor further down are
    /// for the texts of the difference.
    /// </summary>
    [Stored] Color _barPositiveColor = new(0, 1, 0);
    [Stored] Color _barNegativeColor = new(1, 0, 0);
    [Stored] Color _barNeutralColor = Color.White;
    [Stored] LerpingSettings _comparisonBarLerpSettings = new();
    [Stored(Optional = true)] SceneObject? _diffGroup;
    [Stored(Optional = true)] TextLocalizer? _diffDynamicValue;
    [Stored(Optional = true)] TextLocalizer? _diffValue;

    /// <summary>The difference has its place also when there is none.</summary>
    [Stored] bool _forceShowDiffGroup = true;
    [Stored] Color _positiveColor = new(0, 1, 0);
    [Stored] Color _negativeColor = new(1, 0, 0);
    [Stored]
    PresentationStyleContext[] _numberStyles =
    [
        new(PresentationStyle.Flat, "shared_single_value", CommonCategory),
        new(PresentationStyle.Percentage, "shared_percentage_value", CommonCategory),
        new(PresentationStyle.FlatWithPlus, "shared_plus_no_parentheses", CommonCategory),
        new(PresentationStyle.PercentageWithPlus, "shared_plus_percentage_value", CommonCategory)
    ];
    /// <summary>
    /// Rounding comes before the sign is taken, so it also decides what counts as a difference:
    /// with either rounding, 10 against 10.4 is Neutral, with None it is Positive. The two part at
    /// halves: 2.5 becomes 2 with TowardsEven and 3 with AwayFromZero.
    /// </summary>
    [Stored] DiffRoundingMethod _diffRoundingMethod;
    [Stored] bool _dontSetDiffTextParams;

    /// <summary>The texts say what the value would become.</summary>
    [Stored] bool _showComparedValue = true;

    Comparison _comparisonState;
    /// <summary>
    /// Goes together with the subscription of HandleReactiveInt: whoever replaces it must
    /// unsubscribe from the old data first, as ReleaseComparedData does.
    /// </summary>
    IProgressData? _comparisonValueData;
    /// <summary>
    /// The range that the positions of both bars refer to. It is wider than the own one when the
    /// compared data has other limits.
    /// </summary>
    float _min;
    float _max;
    /// <summary>
    /// Set when data arrives while the widget is inactive; OnEnabled then makes up for the refresh.
    /// </summary>
    bool _pendingRefresh;
    bool _overrideDisplayDiffAsPositive;

    public virtual IProgressData? ComparedContext => _comparisonValueData;
    public Comparison ComparisonState => _comparisonState;

    protected override void OnCreated()
    {
        base.OnCreated();
        _comparisonBarLerpSettings.Initialize();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        _comparisonBarLerpSettings.Initialize();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        _comparisonBarLerpSettings.Initialize();
        if (_pendingRefresh)
            RefreshAppearance();
    }

    public virtual void Compare(IProgressData? data)
    {
        // Without this the old data would go on updating the bar, and comparing the same data
        // twice would subscribe twice.
        ReleaseComparedData();
        _comparisonValueData = data;
        data?.DirtyFlagsObservable.Subscribe(HandleReactiveInt);
        // No flags, so neither bar nor text is told to snap. This runs for null too, which brings
        // both targets back to the own value.
        OnUpdateInternal(0);
    }

    /// <param name="level">Not needed: the data is that of the level.</param>
    public virtual void Compare(IProgressData? data, int level) => Compare(data);

    /// <summary>
    /// Leaves the targets and the state as they are until the next update.
    /// </summary>
    public virtual void ReleaseComparedData()
    {
        _comparisonValueData?.DirtyFlagsObservable.Unsubscribe(HandleReactiveInt);
        _comparisonValueData = null;
    }

    public float GetDiff()
    {
        if (_comparisonValueData == null || m_context == null)
            return 0;

        // Compared minus own: from 40 to 60 is +20, a gain.
        var difference = (float)(_comparisonValueData.CurrentValue - m_context.CurrentValue);
        return _diffRoundingMethod switch
        {
            DiffRoundingMethod.TowardsEven => MathF.Round(difference, MidpointRounding.ToEven),
            DiffRoundingMethod.AwayFromZero => MathF.Round(difference, MidpointRounding.AwayFromZero),
            _ => difference
        };
    }

    /// <summary>The difference as a share of the bar's own value, or of the whole where the bar shows shares.</summary>
    public float GetDiffNormalised() => _comparisonValueData == null || m_context == null ? 0
        : m_context.CurrentValue == 0 ? 1
        : _percentValue != null ? (float)(_comparisonValueData.NormalizedValue - m_context.NormalizedValue)
        : (float)(GetDiff() / m_context.CurrentValue);

    public void UpdateDiff() => _comparisonState = (Comparison)Math.Sign(GetDiff());

    /// <summary>Less is better.</summary>
    public void OverrideDisplayDiffAsPositive(bool value) => _overrideDisplayDiffAsPositive = value;

    public override void OnUpdateInternal(int dirtyFlags)
    {
        // Stands before the null check, so that without a context the state falls back to Neutral.
        UpdateDiff();
        if (m_context == null)
            return;

        var snapText = _snapOnMaxDirty && (dirtyFlags & ProgressDataReactiveFlags.MaxValue) != 0;
        var snapBar = (dirtyFlags & ProgressDataReactiveFlags.Snap) != 0;
        // Must be read before the targets change, or the start of a glide could not be told below.
        var wasLerping = IsGliding;
        var (own, compared) = FindPositions();
        // With 40 of 100 against 60, the main bar goes to 0.4 and the other to 0.6. Against 30,
        // the main bar goes to 0.3 and the other stays at 0.4. When neutral, both go to the own
        // value.
        _legacyLerpSettings.UpdateValuesWithNormalisedTarget(_comparisonState == Comparison.Negative ? compared : own, snapText, snapBar);
        _comparisonBarLerpSettings.UpdateValuesWithNormalisedTarget(_comparisonState == Comparison.Positive ? compared : own, snapText, snapBar);

        if (_forceRefreshWhileLerping && IsGliding && IsReactive)
            RefreshAppearance();
        // Raised on a change only: a new target in the middle of a glide brings no second start.
        if (IsGliding != wasLerping)
            (wasLerping ? LerpCompletedEvent : LerpStartedEvent).Raise(this);
    }

    protected override void SetWidgetData()
    {
        _pendingRefresh = !IsActiveAndEnabled;
        if (_pendingRefresh)
            return;

        UpdateDiff();
        var shown = _showComparedValue && _comparisonValueData != null ? _comparisonValueData : m_context;
        ShowDifference(shown);
        ChooseText(shown.Display);
        _compararisonBarImage.Color = Choose(_barNegativeColor, _barNeutralColor, _barPositiveColor);

        var value = GlidingOf(shown);
        // Takes the limits of the shown data, whereas the value above is reckoned in the range
        // common to both.
        var dynamic = !_snapToValue && _legacyLerpSettings.IsLerping ? _legacyLerpSettings.GetCurrentValue((float)shown.MinValue, (float)shown.MaxValue) : shown.CurrentValue;
        Show(_currentDynamicValue, dynamic, shown.MaxValue);
        Show(_fillImage, shown.NormalizedValue);
        Show(_percentValue, shown.NormalizedValue * 100);
        Show(_currentValue, value);
        Show(_currentValue_X_of_Y, value, shown.MaxValue);
        Show(_compoundValue, _snapToValue ? shown.CurrentValue : _legacyLerpSettings.GetCurrentValue((float)shown.MinValue, (float)shown.MaxValue), shown.MaxValue);
        Show(_minValue, shown.MinValue);
        Show(_maxValue, shown.MaxValue);
        // The cast cuts off the fraction: 0.57 with ten pips gives 5.
        LightPips((int)(shown.NormalizedValue * _pips.Length));
    }

    protected override void ClearWidgetData()
    {
        base.ClearWidgetData();
        Show(_diffDynamicValue, "");
        Show(_diffValue, "");
        _legacyLerpSettings.ClearValue();
        _comparisonBarLerpSettings.ClearValue();
        // Holds for one set of data, so it must be set again after a clear.
        _overrideDisplayDiffAsPositive = false;
    }

    bool IsGliding => _legacyLerpSettings.IsLerping || _comparisonBarLerpSettings.IsLerping;

    /// <summary>Where both values lie on the bar. Two ranges become one that has room for both.</summary>
    (float Own, float Compared) FindPositions()
    {
        (_min, _max) = ((float)m_context.MinValue, (float)m_context.MaxValue);
        // The 0 is not used: without compared data the state is Neutral and both bars take the own
        // position.
        if (_comparisonValueData is not { } other)
            return ((float)m_context.NormalizedValue, 0);
        if (other.MinValue == m_context.MinValue && other.MaxValue == m_context.MaxValue)
            return ((float)m_context.NormalizedValue, (float)other.NormalizedValue);

        (_min, _max) = (Math.Min(_min, (float)other.MinValue), Math.Max(_max, (float)other.MaxValue));
        // 50 in 0 to 100 against 150 in 0 to 200 share the range 0 to 200 and lie at 0.25 and
        // 0.75.
        return (PositionOf(m_context.CurrentValue), PositionOf(other.CurrentValue));

        // An empty range would divide by zero, so everything lies at the start.
        float PositionOf(double value) => _max == _min ? 0 : Math.Clamp(((float)value - _min) / (_max - _min), 0, 1);
    }

    double GlidingOf(IProgressData shown)
    {
        if (_snapToValue || _legacyLerpSettings.SnapText)
            return shown.CurrentValue;
        // In a gain the comparison bar is the one that runs to the compared value, in a loss the
        // main bar.
        var bar = _comparisonValueData != null && _comparisonState == Comparison.Positive ? _comparisonBarLerpSettings : _legacyLerpSettings;
        return bar.GetCurrentValue(_min, _max);
    }

    void ShowDifference(IProgressData shown)
    {
        var difference = GetDiff();
        var isNeutral = _comparisonState == Comparison.Neutral;
        // The override changes the colour of a loss alone; its sign and style stay.
        var colour = _comparisonState == Comparison.Positive || _overrideDisplayDiffAsPositive ? _positiveColor : _negativeColor;
        if (!_dontSetDiffTextParams)
            Show(_diffDynamicValue, isNeutral ? "" : difference.ToString(LocaleUtilities.GetCurrentCulture()));
        if (!isNeutral)
            Paint(_diffDynamicValue, colour);

        // With a _diffValue and _forceShowDiffGroup the group is there even when nothing is
        // compared. Without a _diffValue it needs compared data.
        if (_diffGroup != null)
            _diffGroup.SetActive((_forceShowDiffGroup || !isNeutral) && (_diffValue != null || _comparisonValueData != null));
        if (_diffValue == null)
            return;

        var isShare = shown.Display is ProgressDataDisplayType.Default or ProgressDataDisplayType.Percentage;
        // A loss takes the styles without a plus, since the number brings its own minus.
        var style = isNeutral ? PresentationStyle.Flat
            : _comparisonState == Comparison.Positive ? isShare ? PresentationStyle.PercentageWithPlus : PresentationStyle.FlatWithPlus
            : isShare ? PresentationStyle.Percentage : PresentationStyle.Flat;
        _diffValue.SetContext(_numberStyles.GetStyle(style));
        // From 40 to 50 of 100 this is 25, a quarter of the own value; where the bar has a
        // _percentValue it is 10, the points between 40% and 50%.
        Show(_diffValue, isNeutral ? "" : isShare ? GetDiffNormalised() * 100 : difference);
        if (!isNeutral)
            Paint(_diffValue, colour);
    }

    /// <summary>Chooses one of the three, unless the value doesn't mind.</summary>
    void ChooseText(ProgressDataDisplayType display)
    {
        // Default leaves the three texts enabled or disabled as they were.
        if (display == ProgressDataDisplayType.Default)
            return;
        Enable(_percentValue, display == ProgressDataDisplayType.Percentage);
        Enable(_currentValue, display == ProgressDataDisplayType.Value);
        Enable(_currentValue_X_of_Y, display == ProgressDataDisplayType.XofYValue);
    }

    Color Choose(Color negative, Color neutral, Color positive) => _comparisonState switch
    {
        Comparison.Negative => negative,
        Comparison.Positive => positive,
        _ => neutral
    };

    static void Enable(TextLocalizer? text, bool enabled)
    {
        if (text == null)
            return;
        text.Enabled = enabled;
        if (text.Target != null)
            text.Target.Enabled = enabled;
    }

    static void Paint(TextLocalizer? text, Color colour)
    {
        if (text != null && text.Target != null)
            text.Target.Color = colour;
    }
}
