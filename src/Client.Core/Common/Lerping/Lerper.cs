namespace Vantro.Client.Lerping;

/// <summary>Glides one value from the old to the new. Its owner ticks it and redraws while that answers true.</summary>
public abstract class Lerper<T> : ITickable
{
    const float Idle = -1;

    protected LerpSettings? _lerpSettings;
    protected T? _result;

    float _duration;

    // Seconds still to run.
    float _currentTime;

    protected Lerper()
    {
        _currentTime = Idle;
        _result = SetupResultInternal(default, default);
    }

    protected Lerper(LerpSettings? settings) => _lerpSettings = settings;

    public T? Result => _result;
    public bool IsLerping => _currentTime > 0;
    public bool IsLerpStarted => _currentTime == _duration;
    public bool IsLerpCompleted => _currentTime != Idle && _currentTime <= 0;

    public void SetLerpSettings(LerpSettings? settings) => _lerpSettings = settings;

    /// <summary>Starts anew, also during a glide.</summary>
    public void Lerp(T? source, T? target)
    {
        _duration = _currentTime = SetupDurationInternal(source, target);
        _result = SetupResultInternal(source, target);
    }

    public virtual bool Tick(float deltaTime)
    {
        if (_currentTime < 0)
        {
            _currentTime = Idle;
            return false;
        }

        _currentTime -= deltaTime;
        _result = LerpInternal(_duration > 0 ? 1 - _currentTime / _duration : 1);
        return true;
    }

    /// <summary>Ends a glide at its target.</summary>
    public void Snap()
    {
        if (_currentTime < 0)
            return;
        _result = LerpInternal(1);
        _currentTime = Idle;
    }

    public virtual void Reset()
    {
    }

    /// <summary>Takes the ends of the glide and answers what to show first.</summary>
    protected abstract T SetupResultInternal(T? source, T? target);

    protected abstract float SetupDurationInternal(T? source, T? target);

    /// <summary>The value after a share of the time, which may be more than 1.</summary>
    protected abstract T LerpInternal(float t);
}
