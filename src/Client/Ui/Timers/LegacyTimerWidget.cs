/*
 * Draws a timer context as text, a filling icon and an optional bar, and moves that context
 * forward in each frame. For jobs, dates and times since, OnUpdate then either refreshes the whole
 * widget, when the interval is over, or moves only the icon. SetWidgetData draws the icon first,
 * then the bar and the text, and reports the end of the time. Binding arms the threshold animation
 * and builds the data of the bar; clearing empties the display and makes the next interval check
 * answer yes at once.
 */
using System;

namespace Vantro.Client.UI;

/// <summary>A timer that ticks its context itself, with an icon that fills, a bar, and an animation when the end is near.</summary>
public class LegacyTimerWidget : TimerWidget, IDataContextProvider
{
    const int MinuteInSeconds = 60;
    const int HourInSeconds = 3600;
    const int DayInSeconds = 86400;
    const string TextCategory = "shared_common";

    static readonly int ThresholdAnimTrigger = NameHash.Of("Show");

    [Stored] LocaleTextContext _timerIdentifier = new("shared_timer_{0}", TextCategory);
    [Stored] LocaleTextContext _timeSinceSeconds = new("time_since_seconds", TextCategory);
    [Stored] LocaleTextContext _timeSinceMinutes = new("time_since_minutes", TextCategory);
    [Stored] LocaleTextContext _timeSinceHours = new("time_since_hours", TextCategory);
    [Stored] LocaleTextContext _timerSinceDays = new("time_since_days", TextCategory);
    [Stored] LocaleTextContext _timerSeconds = new("shared_timer_seconds", TextCategory);
    [Stored] LocaleTextContext _timerSimple = new("shared_timer_simple", TextCategory);
    [Stored] LocaleTextContext _timerFull = new("shared_timer_full", TextCategory);
    [Stored] LocaleTextContext _timerDays = new("shared_timer_days", TextCategory);
    [Stored(Optional = true)] Animator? _statusAnimator;
    [Stored(Optional = true)] Image? _statusImage;
    [Stored] Image _progressImage;
    [Stored(Optional = true)] ProgressBarWidget? _progressBar;
    [Stored] TextLocalizer _progressText;
    [Stored(Optional = true)] Label? _stateLabel;

    /// <summary>Seconds between two drawings of the texts. The icon moves in each frame.</summary>
    [Stored] float _updateInterval = 1;
    [Stored] ViewMode _barViewMode = ViewMode.Countup;
    /// <summary>
    /// When set, the wording of the text follows the length of the time; otherwise the text keeps
    /// the context it has and only its numbers change.
    /// </summary>
    [Stored] bool _adaptableTimer = true;
    [Stored] bool _useThresholdAnim;
    /// <summary>
    /// The progress, as a share of 1, from which the animation is due.
    /// </summary>
    [Stored] float _animThreshold = 0.75f;
    [Stored(Optional = true)] Animator? _thresholdAnimator;

    ProgressData? _progressData;
    float _updateIntervalTimer;
    float _elapsedTime;
    bool _thresholdTriggered;

    /// <summary>How the icon fills.</summary>
    public enum ViewMode
    {
        Value = 0, Countdown = 1, Countup = 2
    }

    public enum AnimationStates
    {
        Normal = 0, Highlighted = 1, Pressed = 2, Disabled = 3
    }

    protected override void OnCreated()
    {
        _progressText.TruncateDecimals = false;
        if (_adaptableTimer)
            _progressText.SetContext(new LocaleTextContext(_timerFull));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (IsReactive)
            RefreshAppearance();
    }

    protected override void OnUpdate()
    {
        if (m_context == null)
            return;

        m_context.Tick(Clock.Delta);
        _elapsedTime += Clock.Delta;
        // Timers of other types aren't redrawn from here, though their context is ticked as well.
        if (m_context.TimerType is TimerTypes.Job or TimerTypes.Date or TimerTypes.TimeSince)
            SelectivelyRefreshBasedOnIntervalAndState();
        if (_progressText.Target == null)
            Debug.LogErrorFormat("LegacyTimerWidget::Update -_progressText.Target is null. Section: {0}", Sections?.CurrentSection);
        else
            _progressText.Target.Enabled = m_context.ShowTimerLabel;
    }

    /// <summary>
    /// A date yields the share that has passed, a job the share that remains, other types 0. A date
    /// of 200 s that began 50 s ago gives 0.25, and so does a job of 200 s with 50 s left. A date
    /// past its end gives more than 1.
    /// </summary>
    public float GetProgress()
    {
        switch (m_context.TimerType)
        {
            case TimerTypes.Date:
                _elapsedTime = (float)(DateTimeUtils.UtcNow - m_context.StartTime).TotalSeconds;
                var total = (float)m_context.TotalDuration.TotalSeconds;
                // A start that still lies ahead makes the elapsed time negative and counts as 0. A
                // length of 0 would otherwise be divided by.
                return _elapsedTime <= 0 || total == 0 ? 0 : _elapsedTime / total;
            case TimerTypes.Job:
                var length = (m_context.DueTime - m_context.StartTime).TotalSeconds;
                return length == 0 ? 0 : (float)(m_context.RemainingTime.TotalSeconds / length);
            default:
                return 0;
        }
    }

    public void SetIconProgress(float progress)
    {
        // Progress stays above the threshold for many frames. The flag lets the trigger fire once,
        // until the next binding.
        if (!_thresholdTriggered && _useThresholdAnim && _thresholdAnimator != null && progress >= _animThreshold)
        {
            _thresholdTriggered = true;
            _thresholdAnimator.SetTriggerWrapper(ThresholdAnimTrigger);
        }

        // A progress of 0.25 fills three quarters in Countdown and one quarter in Countup. Value
        // keeps the icon full.
        _progressImage.FillAmount = _barViewMode switch
        {
            ViewMode.Countdown => 1 - progress,
            ViewMode.Countup => progress,
            _ => 1
        };
    }

    public void InterpolateIconProgress() => SetIconProgress(GetProgress());

    public void UpdateTimerView()
    {
        // The bar counts the seconds that have passed: 300 in total with 120 left puts it at 180.
        // There is no data when no bar was bound.
        if (_progressData is not null)
            _progressData.CurrentValue = (m_context.TotalDuration - m_context.RemainingTime).TotalSeconds;
        // A static timer shows its whole length instead of what remains.
        ShowTime(_progressText, m_context.TimerType == TimerTypes.Static ? m_context.TotalDuration : m_context.RemainingTime);
        // Raised at each drawing that finds no time left, so handlers have to bear being called
        // more than once.
        if (m_context.RemainingTime <= TimeSpan.Zero)
            OnComplete.Raise();
    }

    /// <summary>Whether the texts are due. The first call after a clear always answers yes.</summary>
    public bool CheckForTimeToRefresh()
    {
        // Read before the time of this frame is added, or the zero that a clear leaves would go
        // unseen.
        var due = _updateIntervalTimer < 0.00001f;
        _updateIntervalTimer += Clock.Delta;
        if (_updateIntervalTimer < _updateInterval)
            return due;

        // What exceeds the interval is dropped, not carried over. With an interval of 0 every call
        // gets here.
        _updateIntervalTimer = 0;
        return true;
    }

    public void SelectivelyRefreshBasedOnIntervalAndState()
    {
        switch (m_context.TimerState)
        {
            // The last drawing stays as it is.
            case TimerStates.Paused or TimerStates.Complete or TimerStates.Uninitialised:
                break;
            // The check also adds the time of the frame to the interval, so it may run only once
            // per frame. When it says no, the next case moves the icon alone.
            case TimerStates.Counting when CheckForTimeToRefresh():
                RefreshAppearance();
                break;
            case TimerStates.Counting:
                InterpolateIconProgress();
                break;
            default:
                // A new timer state needs a case above, or OnUpdate throws in each frame.
                throw new ArgumentOutOfRangeException(nameof(m_context.TimerState), $"Unhandled state {m_context.TimerState} for timer widget.");
        }
    }

    protected override void OnDidBindContext()
    {
        // Lets the threshold animation play once more for the new context.
        _thresholdTriggered = false;
        _elapsedTime = 0;
        if (_progressBar == null)
            return;

        var total = m_context.TotalDuration;
        // Passed, lowest and highest value, in seconds. UpdateTimerView later changes only the
        // first.
        _progressData = new ProgressData((total - m_context.RemainingTime).TotalSeconds, 0, total.TotalSeconds);
        _progressBar.BindDataContext(this, _progressData);
        _progressBar.RefreshAppearance();
    }

    protected override void SetWidgetData()
    {
        InterpolateIconProgress();
        UpdateTimerView();
    }

    protected override void ClearWidgetData()
    {
        _statusAnimator.SetTriggerWrapper(nameof(AnimationStates.Normal));
        if (_statusImage != null)
            _statusImage.OverrideSprite = null;
        _progressImage.FillAmount = 0;
        _progressText.SetTextParameters(0, 0, 0, 0);
        if (_stateLabel != null)
            _stateLabel.Text = "";
        // Makes the next check due, so that a new context needn't wait out an interval for its
        // texts.
        _updateIntervalTimer = 0;
    }

    void ShowTime(TextLocalizer text, TimeSpan time)
    {
        // Chosen anew at each drawing, since a time that runs down passes from one wording to the
        // next.
        if (_adaptableTimer)
            text.SetContext(FormatOf(time.TotalSeconds, m_context.TimerType == TimerTypes.TimeSince));
        // These are the parts of the time, not totals: 3725 s gives 5 seconds, 2 minutes, 1 hour
        // and 0 days. The texts rely on this order.
        text.SetTextParameters(time.Seconds, time.Minutes, time.Hours, time.Days);
    }

    /// <summary>
    /// The limits are tried from the top and belong to the longer form: 59.9 s takes the one for
    /// seconds, 60 s the one for minutes, 3600 s the one for hours and 86400 s the one for days. A
    /// negative time counts as seconds.
    /// </summary>
    LocaleTextContext FormatOf(double seconds, bool isPast) => seconds switch
    {
        < MinuteInSeconds => isPast ? _timeSinceSeconds : _timerSeconds,
        < HourInSeconds => isPast ? _timeSinceMinutes : _timerSimple,
        < DayInSeconds => isPast ? _timeSinceHours : _timerFull,
        _ => isPast ? _timerSinceDays : _timerDays
    };
}
