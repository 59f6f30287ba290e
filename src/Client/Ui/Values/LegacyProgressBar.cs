/*
 * Runs two things side by side: a redraw of texts, fill and pips from the context, and
 * LerpingSettings, which moves a displayed share towards the context's and drives its own animator
 * or slider. OnUpdateInternal advances both; OnUpdate calls it without flags, binding with all of
 * them, a reactive change with its own. SetWidgetData reads the moving share back for some of the
 * texts, unless _snapToValue is set.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>A bar with any of many texts, and with pips. It looks at its context in each frame or once in a while.</summary>
public class LegacyProgressBar : ProgressBarWidget
{
    const int AllFlags = -1;

    [Stored(Optional = true)] protected TextLocalizer? _currentDynamicValue;
    [Stored(Optional = true)] protected TextLocalizer? _currentValue;
    [Stored(Optional = true)] protected TextLocalizer? _currentValue_X_of_Y;
    [Stored(Optional = true)] protected TextLocalizer? _compoundValue;
    [Stored(Optional = true)] protected TextLocalizer? _percentValue;
    [Stored(Optional = true)] protected TextLocalizer? _minValue;
    [Stored(Optional = true)] protected TextLocalizer? _maxValue;
    [Stored(Optional = true)] protected Image? _fillImage;
    [Stored] protected SceneObject[] _pips = [];

    /// <summary>Seconds between two looks; 0 looks in each frame.</summary>
    [Stored] float _refreshPeriod;

    /// <summary>Pips light up from the last one backwards.</summary>
    [Stored] bool _rightAligned;

    /// <summary>Shows every value at once and exactly.</summary>
    [Stored] protected bool _snapToValue = true;
    [Stored] protected bool _forceRefreshWhileLerping;
    [Stored] protected LerpingSettings _legacyLerpSettings = new();

    float _currentUpdateTime;

    /// <summary>
    /// Turns the displayed share back into a value: from 10 to 50, a share of 0.25 gives 20.
    /// </summary>
    double GlidingValue => m_context.MinValue + (m_context.MaxValue - m_context.MinValue) * _legacyLerpSettings.CurrentDisplayedNormalisedValue;

    protected override void OnCreated()
    {
        // The base makes the lerper here, which its OnEnabled and RefreshAppearance use without a
        // null check.
        base.OnCreated();
        _legacyLerpSettings.Initialize();
    }

    protected override void OnStarted() => _legacyLerpSettings.Initialize();

    protected override void OnEnabled()
    {
        base.OnEnabled();
        // Has to come before the update below, which writes to the animator through what this sets
        // up.
        _legacyLerpSettings.Initialize();
        if (!_snapToValue && m_context != null)
            _legacyLerpSettings.UpdateValuesWithNormalisedTarget((float)m_context.NormalizedValue, false, false);
        RefreshAppearance();
    }

    protected override void OnUpdate() => OnUpdateInternal(0);

    public virtual void OnUpdateInternal(int dirtyFlags)
    {
        // With a period of 0 the countdown stays at 0 and each call redraws. With 0.5 the first
        // call redraws, and then none does until half a second has been counted off.
        if (_refreshPeriod > 0)
            _currentUpdateTime -= Clock.Delta;
        if (_currentUpdateTime <= 0)
        {
            RefreshAppearance();
            _currentUpdateTime = _refreshPeriod;
        }

        // A bar that has just arrived has its end still to tell.
        if (_snapToValue || m_context == null || !_legacyLerpSettings.IsLerping && (float)m_context.NormalizedValue == _legacyLerpSettings.CurrentDisplayedNormalisedValue)
            return;

        var wasLerping = _legacyLerpSettings.IsLerping;
        // A new maximum makes _currentValue exact during the glide that it starts; Snap puts the
        // bar on its target within this step. Binding passes -1, which has both bits, so a fresh
        // bar stands at its value instead of climbing from 0.
        var snapText = (dirtyFlags & ProgressDataReactiveFlags.MaxValue) != 0;
        var snapBar = (dirtyFlags & ProgressDataReactiveFlags.Snap) != 0;
        _legacyLerpSettings.UpdateValuesWithNormalisedTarget((float)m_context.NormalizedValue, snapText, snapBar);
        // With a long period the gliding texts would otherwise move only at each redraw above.
        if (_forceRefreshWhileLerping && _legacyLerpSettings.IsLerping)
            RefreshAppearance();
        // A glide that ends in this step raises completed, one that begins raises started. A snap
        // from rest begins and ends inside the step and raises neither.
        if (_legacyLerpSettings.IsLerping != wasLerping)
            (wasLerping ? LerpCompletedEvent : LerpStartedEvent).Raise(this);
    }

    public void SetPip(int index, bool IsActive)
    {
        if (index >= 0 && index < _pips.Length && _pips[index] != null)
            _pips[index].SetActive(IsActive);
    }

    protected override void OnDidBindContext() => OnUpdateInternal(AllFlags);

    /// <summary>
    /// A bar that isn't reactive drops the news here and finds the change by itself in OnUpdate.
    /// </summary>
    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if (!IsReactive)
            return;

        OnUpdateInternal(dirtyFlags);
        base.HandleReactiveInt(dirtyFlags);
    }

    protected override void SetWidgetData()
    {
        // These are the exact values. Fill, percentage and pips use them even in mid-glide; only
        // _currentValue, _currentValue_X_of_Y and _compoundValue take the gliding one.
        var (current, max, share) = (m_context.CurrentValue, m_context.MaxValue, m_context.NormalizedValue);
        var gliding = _snapToValue ? current : GlidingValue;
        Show(_currentDynamicValue, current, max);
        Show(_fillImage, share);
        Show(_percentValue, share * 100);
        Show(_currentValue, _legacyLerpSettings.SnapText ? current : gliding);
        Show(_currentValue_X_of_Y, gliding, max);
        Show(_compoundValue, gliding, max);
        Show(_minValue, m_context.MinValue);
        Show(_maxValue, max);
        // A maximum below the number of pips limits how many can light. With five pips, a maximum
        // of 3 and a share of 0.5, 1.5 is cut to 1 pip.
        LightPips((int)(share * Math.Min(max, _pips.Length)));
    }

    protected override void ClearWidgetData()
    {
        foreach (var text in new[] { _currentDynamicValue, _currentValue_X_of_Y, _compoundValue })
            Show(text, 0f, 0f);
        foreach (var text in new[] { _currentValue, _percentValue, _minValue, _maxValue })
            Show(text, 0f);
        Show(_fillImage, 0);
        LightPips(0);
    }

    protected void LightPips(int count)
    {
        // Pips past the count are switched off too, so a falling value puts them out. Of five pips
        // with a count of 2, right alignment lights 4 and 3.
        for (var i = 0; i < _pips.Length; i++)
            SetPip(_rightAligned ? _pips.Length - 1 - i : i, i < count);
    }

    protected static void Show(TextLocalizer? text, params object[] values)
    {
        if (text != null)
            text.SetTextParameters(values);
    }

    protected static void Show(Image? fill, double share)
    {
        if (fill != null)
            fill.FillAmount = (float)share;
    }
}
