namespace Vantro.OrvexServer.Models;

/// <summary>
/// Remembers each value before its last change, so that a bar can glide from there. Changed through a base type or an
/// interface, it remembers nothing.
/// </summary>
public class LerpableProgressData : ProgressData, IHistoryTracker<IProgressData>
{
    readonly ProgressData _previous;

    public LerpableProgressData() => _previous = new ProgressData(this);

    public LerpableProgressData(float currentValue, float maxValue) : base(currentValue, maxValue) => _previous = new ProgressData(this);

    public LerpableProgressData(float currentValue, float minValue, float maxValue) : base(currentValue, minValue, maxValue) =>
        _previous = new ProgressData(this);

    public LerpableProgressData(IProgressData other) : base(other) => _previous = new ProgressData(this);

    public IProgressData PreviousValues => _previous;

    public new double CurrentValue
    {
        get => base.CurrentValue;
        set
        {
            if (base.CurrentValue != value)
                _previous.CurrentValue = base.CurrentValue;
            base.CurrentValue = value;
        }
    }

    public new double MinValue
    {
        get => base.MinValue;
        set
        {
            if (base.MinValue != value)
                _previous.MinValue = base.MinValue;
            base.MinValue = value;
        }
    }

    public new double MaxValue
    {
        get => base.MaxValue;
        set
        {
            if (base.MaxValue != value)
                _previous.MaxValue = base.MaxValue;
            base.MaxValue = value;
        }
    }

    public new double NormalizedValue
    {
        get => base.NormalizedValue;
        set
        {
            if (base.NormalizedValue != value)
                _previous.NormalizedValue = base.NormalizedValue;
            base.NormalizedValue = value;
        }
    }

    public new void Copy(IProgressData other)
    {
        _previous.Copy(this);
        base.Copy(other);
    }

    public void SetValuesAndStorePrevious(float newCurrentValue, float newMinValue, float newMaxValue)
    {
        (_previous.CurrentValue, _previous.MinValue, _previous.MaxValue) = (CurrentValue, MinValue, MaxValue);
        (CurrentValue, MinValue, MaxValue) = (newCurrentValue, newMinValue, newMaxValue);
    }

    public void CopyPrevious(LerpableProgressData other) => _previous.Copy(other._previous);

    /// <summary>Nothing is left to glide from.</summary>
    public void ResetPrevious() => _previous.Copy(this);
}
