/*
 * Setup freezes both timers as snapshots and copies the source into one mutable timer; each step
 * then writes the blended time left into it. That same object is handed out as the result every
 * time, so its holder sees it change.
 */
namespace Vantro.OrvexServer.Models;

/// <summary>Glides the time left of one timer to that of another.</summary>
public class TimerDataLerper : Lerper<ITimerData>
{
    readonly IMutableTimerData _mutableData = new TimerDataContext(0);
    ITimerData? _source;
    ITimerData? _target;

    public TimerDataLerper() => _result = _mutableData;

    public TimerDataLerper(LerpSettings settings) : base(settings) => _result = _mutableData;

    /// <summary>
    /// Live timers would go on running during the glide, hence the snapshots. Without a source the
    /// result keeps its earlier values.
    /// </summary>
    protected override ITimerData SetupResultInternal(ITimerData? source, ITimerData? target)
    {
        (_source, _target) = (new TimerSnapshot(source), new TimerSnapshot(target));
        if (source != null)
            _mutableData.Copy(source);
        return _mutableData;
    }

    protected override float SetupDurationInternal(ITimerData? source, ITimerData? target) =>
        _lerpSettings == null || source == null || target == null
            ? 0
            : _lerpSettings.GetDuration(source.RemainingTime.TotalSeconds, target.RemainingTime.TotalSeconds);

    protected override ITimerData LerpInternal(float t)
    {
        // Writing RemainingTime also sets the total to the blended time and makes the type Static.
        if (_lerpSettings != null && _source != null && _target != null)
            _mutableData.RemainingTime = _lerpSettings.Lerp(_source.RemainingTime, _target.RemainingTime, t);
        return _mutableData;
    }
}
