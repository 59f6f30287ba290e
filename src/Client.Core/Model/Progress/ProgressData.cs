using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>A progress that its owner changes. Listeners hear of it at the owner's next <see cref="Tick"/>.</summary>
public class ProgressData : IMutableProgressData
{
    public static readonly IProgressData Null = new ReadonlyProgressData(-1, -1, -1, ProgressDataDisplayType.Default);
    public static readonly IProgressData Zero = new ReadonlyProgressData(0, 0, 0, ProgressDataDisplayType.Default);
    public static readonly IProgressData One = new ReadonlyProgressData(1, 0, 1, ProgressDataDisplayType.Default);

    const int AllFlags = -1;

    double _currentValue;
    double _minValue;
    double _maxValue;
    double _rangeValue;
    double _normalizedValue;

    public ProgressData()
    {
    }

    public ProgressData(double currentValue, double maxValue) : this(currentValue, 0, maxValue)
    {
    }

    public ProgressData(double currentValue, double minValue, double maxValue)
    {
        (_currentValue, _minValue, _maxValue) = (currentValue, minValue, maxValue);
        Measure(AllFlags);
    }

    public ProgressData(IProgressData other)
    {
        (_currentValue, _minValue, _maxValue, _normalizedValue) = (other.CurrentValue, other.MinValue, other.MaxValue, other.NormalizedValue);
        DirtyFlagsObservable.SetFlag(AllFlags);
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public double CurrentValue { get => _currentValue; set => Set(ref _currentValue, value, ProgressDataReactiveFlags.CurrentValue); }
    public double MinValue { get => _minValue; set => Set(ref _minValue, value, ProgressDataReactiveFlags.MinValue); }
    public double MaxValue { get => _maxValue; set => Set(ref _maxValue, value, ProgressDataReactiveFlags.MaxValue); }

    /// <summary>Writing it moves the current value.</summary>
    public double NormalizedValue
    {
        get => _currentValue == 0 && _minValue == 0 && _maxValue == 0 ? 0 : _normalizedValue;
        set
        {
            if (NormalizedValue == value)
                return;
            _rangeValue = _maxValue - _minValue;
            _normalizedValue = value;
            _currentValue = _minValue + _rangeValue * value;
            DirtyFlagsObservable.SetFlag(ProgressDataReactiveFlags.CurrentValue | ProgressDataReactiveFlags.NormalizedValue);
        }
    }

    public ProgressDataDisplayType Display { get; set; }

    public static bool operator ==(ProgressData? left, IProgressData? right) => left is null ? right is null : left.Equals((object?)right);
    public static bool operator !=(ProgressData? left, IProgressData? right) => !(left == right);

    /// <summary>Adds to the left one itself, and tells nobody.</summary>
    public static ProgressData operator +(ProgressData left, ProgressData right)
    {
        left._currentValue += right._currentValue;
        return left;
    }

    /// <summary>A full bar of a value with its modifiers.</summary>
    public static void InitAndSetData<T>([NotNull] ref T? mutableProgressData, double value, double modifierValue, double modifierPercentage)
        where T : class, IMutableProgressData, new() =>
        Fill(ref mutableProgressData, (value + modifierValue) * (modifierPercentage + 1));

    public static void InitAndSetRoundData<T>([NotNull] ref T? mutableProgressData, double value, double modifierValue, double modifierPercentage)
        where T : class, IMutableProgressData, new() =>
        Fill(ref mutableProgressData, MathUtils.RoundDouble((value + modifierValue) * (modifierPercentage + 1)));

    public void Copy(IProgressData other)
    {
        Take(ref _currentValue, other.CurrentValue, ProgressDataReactiveFlags.CurrentValue);
        Take(ref _minValue, other.MinValue, ProgressDataReactiveFlags.MinValue);
        Take(ref _maxValue, other.MaxValue, ProgressDataReactiveFlags.MaxValue);
        Take(ref _normalizedValue, other.NormalizedValue, ProgressDataReactiveFlags.NormalizedValue);
    }

    public void Tick() => DirtyFlagsObservable.TriggerReactiveEvent();

    public bool Equals(IProgressData? other) => ProgressValues.AreEqual(this, other);
    public override bool Equals(object? obj) => obj?.GetType() == GetType() && Equals((IProgressData)obj);
    public override int GetHashCode() => ProgressValues.Hash(_currentValue, _minValue, _maxValue, _rangeValue, _normalizedValue);

    public override string ToString() =>
        $"[ProgressData: CurrentValue={CurrentValue}, MinValue={MinValue}, MaxValue={MaxValue}, NormalizedValue={NormalizedValue}, DirtyFlags={DirtyFlagsObservable.DirtyFlags}]";

    static void Fill<T>([NotNull] ref T? data, double value) where T : class, IMutableProgressData, new()
    {
        data ??= new T();
        data.MinValue = 0;
        data.CurrentValue = value;
        data.MaxValue = value;
    }

    void Set(ref double field, double value, int flag)
    {
        if (field == value)
            return;
        field = value;
        Measure(flag | ProgressDataReactiveFlags.NormalizedValue);
    }

    void Measure(int flags)
    {
        _rangeValue = _maxValue - _minValue;
        _normalizedValue = _minValue <= 0 && _maxValue <= 0 ? 0 : (float)_rangeValue == 0 ? 1 : (_currentValue - _minValue) / _rangeValue;
        DirtyFlagsObservable.SetFlag(flags);
    }

    void Take(ref double field, double value, int flag)
    {
        if (field == value)
            return;
        field = value;
        DirtyFlagsObservable.SetFlag(flag);
    }
}
