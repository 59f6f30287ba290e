using System;

namespace Vantro.Client.UI;

/// <summary>
/// The time in words that suit its length. It is written anew once a second, into the same text, so that a running timer allocates
/// next to nothing.
/// </summary>
public class SimpleTimerWidget : TimerWidget
{
    [Stored(Optional = true)] TimerLocaleSettings _localeSettings = new();
    [Stored] TextLocalizer _dynamicText;

    /// <summary>Other words for seconds, minutes, hours and days.</summary>
    [Stored] bool _adaptableTimer = true;
    [Stored] TimerVisualProperties _visualProperties = new();

    readonly BoxedInt _seconds = new();
    readonly BoxedInt _minutes = new();
    readonly BoxedInt _hours = new();
    readonly BoxedInt _days = new();
    object[] _timeValues = [];
    LocaleTextContext? _dynamicTextContext;
    LocaleTextContext? _lastLocaleContext;
    TimeSpan _lastValue = TimeSpan.MaxValue;

    public TimerLocaleSettings TimerLocaleSettingsOverride { set => _localeSettings = value; }

    protected override int ReactiveFlags => m_context.RemapTimerReactiveFlag(TimerReactiveFlags.REMAINING_TIME);

    protected override void OnCreated()
    {
        _timeValues = [_seconds, _minutes, _hours, _days];
        MakeText();
        ShowNow(IsReactive);
    }

    /// <summary>A countdown to a date runs also when nobody ticks it.</summary>
    protected override void OnUpdate()
    {
        if (IsReactive && m_context is { TimerType: TimerTypes.Date } && ShouldRefresh())
            HandleReactiveInt(TimerReactiveFlags.REMAINING_TIME);
    }

    protected override void OnEnabled() => ShowNow((_refreshIfDisabled || IsUndrawn) && IsReactive);

    public void ForceRefreshAppearance()
    {
        if (m_context == null)
            return;

        SetTargetTime(m_context.RemainingTime);
        MakeText();
        UpdateTimer();
    }

    public bool ShouldRefresh() =>
        m_context != null && (long)Math.Floor(_lastValue.TotalSeconds) != (long)Math.Floor(m_context.RemainingTime.TotalSeconds);

    public void SetTargetTime(TimeSpan targetTime)
    {
        _lastValue = targetTime;
        (_seconds.IntValue, _minutes.IntValue, _hours.IntValue, _days.IntValue) = (targetTime.Seconds, targetTime.Minutes, targetTime.Hours, targetTime.Days);
    }

    public void UpdateTimer()
    {
        if (_dynamicTextContext == null)
            return;

        if (!_adaptableTimer)
            _dynamicText.SetTextParameters(_timeValues);
        else if (_localeSettings.GetDynamicContext(m_context.TimerType, m_context.RemainingTime) is { } format)
            ShowAs(_lastLocaleContext = format);
    }

    public void ApplyVisuals()
    {
        if (TryGetJobTierFromContext(out var tier))
            _visualProperties.ApplyVisualsFromTier(tier);
        else
            _visualProperties.SetDefaultVisuals();
    }

    public bool TryGetJobTierFromContext(out int tier)
    {
        var job = m_context as IJob;
        tier = job?.Tier ?? 0;
        return job != null;
    }

    protected override void OnDidBindContext() => ShowNow(IsActiveAndEnabled && IsReactive);

    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if (!IsUndrawn && !ShouldRefresh())
            return;

        SetTargetTime(m_context.RemainingTime);
        RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        if (_lastValue != m_context.RemainingTime)
            SetTargetTime(m_context.RemainingTime);
        UpdateTimer();
        ApplyVisuals();
    }

    protected override void ClearWidgetData()
    {
        if (_lastValue != TimeSpan.MaxValue)
        {
            SetTargetTime(TimeSpan.Zero);
            _lastValue = TimeSpan.MaxValue;
        }

        if (_dynamicTextContext == null)
            return;

        if (_adaptableTimer)
            ShowAs(_lastLocaleContext ?? _localeSettings.SimpleTimer);
        else
            _dynamicText.SetTextParameters(_timeValues);
    }

    void ShowNow(bool wanted)
    {
        if (wanted)
            HandleReactiveInt(DirtyFlagsObservable.AllFlags);
    }

    void MakeText() => _dynamicTextContext = new LocaleTextContext(_localeSettings.SimpleTimer) { TextParameters = _timeValues };

    void ShowAs(LocaleTextContext format)
    {
        _dynamicTextContext?.ValueCopy(format, copyParameters: false);
        _dynamicText.SetContext(_dynamicTextContext);
    }
}
