using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Hit points that are worked out when somebody reads them, as long as something is missing.</summary>
public abstract class AbstractHPData<T> : IMutableProgressData, IEquatable<AbstractHPData<T>>, IDisposable where T : class
{
    double _currentValue;
    double _maxValue;

    protected AbstractHPData(T targetData)
    {
        TargetData = targetData;
        DirtyFlagsObservable.SetFlag(DirtyFlagsObservable.AllFlags);
        RecalculateValues();
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public double CurrentValue
    {
        get
        {
            if (_currentValue != _maxValue && TargetData != null)
                RecalculateValues();
            return _currentValue;
        }
        set => Refuse("CurrentValue");
    }

    public double MinValue { get => 0; set => Refuse("MinValue"); }
    public double MaxValue { get => _maxValue; set => _maxValue = value; }
    public double NormalizedValue { get => _maxValue == 0 ? 0 : CurrentValue / _maxValue; set => Refuse("NormalizedValue"); }
    public ProgressDataDisplayType Display { get; set; }

    /// <summary>Null once it is disposed.</summary>
    protected T? TargetData { get; private set; }

    public static bool operator ==(AbstractHPData<T> left, AbstractHPData<T> right) => left is null ? right is null : left.Equals((object)right);
    public static bool operator !=(AbstractHPData<T> left, AbstractHPData<T> right) => !(left == right);

    public void Copy(IProgressData other) => UpdateValuesInternal(other.CurrentValue, other.MaxValue);

    public bool Equals(IProgressData? other) =>
        ReferenceEquals(this, other) || other is not null && CurrentValue == other.CurrentValue && MaxValue == other.MaxValue;

    public bool Equals(AbstractHPData<T>? other) => Equals((IProgressData?)other);
    public override bool Equals(object? obj) => obj?.GetType() == GetType() && Equals((IProgressData)obj);
    public override int GetHashCode() => ProgressValues.Hash(_currentValue, _maxValue);

    public virtual void Dispose()
    {
        TargetData = null;
        DirtyFlagsObservable.ClearFlags();
        DirtyFlagsObservable.ClearSubscribers();
    }

    protected abstract void RecalculateValues();

    protected void UpdateValuesInternal(double current, double max)
    {
        Take(ref _currentValue, current, ProgressDataReactiveFlags.CurrentValue);
        Take(ref _maxValue, max, ProgressDataReactiveFlags.MaxValue);
    }

    protected void OnTargetDataUpdatedEventCallback()
    {
        RecalculateValues();
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    static void Refuse(string member) => Debug.LogError($"AbstractHPData::{member}::Set –\u00a0Cannot set.");

    void Take(ref double field, double value, int flag)
    {
        if (EqualityComparer<double>.Default.Equals(field, value))
            return;
        field = value;
        DirtyFlagsObservable.SetFlag(flag | ProgressDataReactiveFlags.NormalizedValue);
    }
}
