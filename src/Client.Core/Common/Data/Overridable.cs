using System;
using System.Collections.Generic;

namespace Vantro.Client.Core;

/// <summary>A value of the content that code may replace for a while without losing it.</summary>
[Serializable]
public struct Overridable<T> : IOverridableField<T>
{
    [Stored] T _serializedValue;

    T _currentValue;
    bool _modified;

    public Overridable(T serializedValue) => _serializedValue = _currentValue = serializedValue;

    public readonly T SerializedValue => _serializedValue;
    public readonly T CurrentValue => _modified ? _currentValue : _serializedValue;
    public readonly bool IsModified => _modified;

    public bool TrySet(T newValue)
    {
        if (Same(CurrentValue, newValue))
            return false;

        _currentValue = newValue;
        _modified = true;
        return true;
    }

    public bool TryReset()
    {
        var wasModified = _modified;
        _modified = false;
        return wasModified;
    }

    public override readonly bool Equals(object? other) => other is Overridable<T> field && this == field;
    public override readonly int GetHashCode() => CurrentValue?.GetHashCode() ?? 0;

    public static bool operator ==(Overridable<T> a, Overridable<T> b) => Same(a.CurrentValue, b.CurrentValue);
    public static bool operator !=(Overridable<T> a, Overridable<T> b) => !(a == b);
    public static bool operator ==(Overridable<T> field, T value) => Same(field.CurrentValue, value);
    public static bool operator !=(Overridable<T> field, T value) => !(field == value);
    public static implicit operator T(Overridable<T> field) => field.CurrentValue;

    /// <summary>A destroyed object counts as none.</summary>
    static bool Same(T a, T b) => typeof(T) == typeof(EngineObject)
        ? (EngineObject?)(object?)a == (EngineObject?)(object?)b
        : EqualityComparer<T>.Default.Equals(a, b);
}
