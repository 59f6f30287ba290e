namespace Vantro.Orvex.UI;

/// <summary>A filling picture, a number and an animator. It glides from the values before the last change where the context remembers them.</summary>
public class SimpleProgressBarWidget : ProgressBarWidget
{
    /// <summary>Gets the current value and the maximum.</summary>
    [Stored(Optional = true)] TextLocalizer? _currentDynamicValue;
    [Stored] bool _InvertProgressDirection;
    [Stored(Optional = true)] Image? _fillImage;
    [Stored(Optional = true)] Image? _fillImageWithGlow;
    [Stored(Optional = true)] protected Animator? _animator;
    [Stored] NumberSettings _numberSettings;

    /// <summary>The prefix of its layers and parameters, when several bars share an animator.</summary>
    [Stored] string _customAnimatorId = "";
    [Stored] bool _refreshOnValueChange;

    protected BarAnimatorInfo _animatorInfo;

    // The style that the text has now. With the default one it keeps what its template says.
    NumberPresentationStyle _style;

    // Where the next glide starts when the context remembers nothing.
    IProgressData? _localProgressData;
    IHistoryTracker<IProgressData>? _historyTracker;
    int _progressValuesDirtyMask;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        BindAnimator();
        if (_animator != null)
            _animatorInfo.Rebind(_animator, false);
        // An animator takes nothing while it is switched off.
        if (Alive.IsAlive(m_context) && !IsUndrawn)
            SetWidgetData();
    }

    public override bool StartLerp()
    {
        if (_lerper == null)
            return false;

        if (_lerper.IsLerping)
            _localProgressData = _lerper.Result;
        else if (_lerper.Result.IsSameValue(m_context))
            return false;

        _lerper.Lerp(_historyTracker == null ? _localProgressData : _historyTracker.PreviousValues, m_context);
        return _lerper.IsLerpStarted;
    }

    /// <summary>The number gets its format anew, after a change of language for example.</summary>
    public void ClearCachedStyle() => _style = _numberSettings.Style + 1;

    public void SetDynamicVal(float currentVal, float maxVal)
    {
        if (_currentDynamicValue == null)
            return;

        if (_style != _numberSettings.Style && _numberSettings.LocaleSettings != null)
        {
            _currentDynamicValue.SetContext(_numberSettings.LocaleSettings.GetContext(_numberSettings.Style, true));
            _style = _numberSettings.Style;
        }

        _currentDynamicValue.SetTextParameters(currentVal, maxVal);
    }

    protected override void OnDidBindContext()
    {
        _historyTracker = m_context as IHistoryTracker<IProgressData>;
        _localProgressData = _historyTracker?.PreviousValues;
        BindAnimator();
        _progressValuesDirtyMask = ValuesMask;
    }

    protected override void OnAboutToReleaseContext()
    {
        _localProgressData = null;
        _historyTracker = null;
        _lerper?.Reset();
    }

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if (m_context == null)
            return;

        var moved = m_context.RemapReactiveFlag(ProgressDataReactiveFlags.CurrentValue) | m_context.RemapReactiveFlag(ProgressDataReactiveFlags.NormalizedValue);
        if ((dirtyFlags & moved) != 0)
            StartLerp();
        if (_refreshOnValueChange && (dirtyFlags & _progressValuesDirtyMask) != 0)
            RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        var shown = _historyTracker != null && _lerper is { IsLerping: true, Result: { } gliding } ? gliding : m_context;
        SetDynamicVal((float)shown.CurrentValue, (float)shown.MaxValue);
        Fill((float)shown.NormalizedValue);
        if (_lerper != null)
        {
            _animatorInfo.Lerping = _lerper.IsLerping;
            if (_lerper.IsLerpStarted)
                _animatorInfo.SetLerpStartedTrigger();
            if (_lerper.IsLerpCompleted)
                _animatorInfo.SetLerpFinishTrigger();
        }

        _animatorInfo.Progress = (float)shown.NormalizedValue;
        _animatorInfo.Value = (float)shown.CurrentValue;
    }

    protected override void ClearWidgetData()
    {
        SetDynamicVal(0, 0);
        Show(_fillImage, 0);
        Show(_fillImageWithGlow, 0);
        _animatorInfo.Lerping = false;
        _animatorInfo.Progress = 0;
        _animatorInfo.Value = 0;
    }

    void Fill(float share)
    {
        var amount = _InvertProgressDirection ? 1 - share : share;
        Show(_fillImage, amount);
        Show(_fillImageWithGlow, amount);
    }

    void BindAnimator()
    {
        if (!_animatorInfo.IsBound && _animator != null)
            _animatorInfo = new BarAnimatorInfo(_animator, _customAnimatorId);
    }

    static void Show(Image? fill, float amount)
    {
        if (fill != null)
            fill.FillAmount = amount;
    }
}
