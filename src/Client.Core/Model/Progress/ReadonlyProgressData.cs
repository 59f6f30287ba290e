using System.Runtime.CompilerServices;

namespace Vantro.OrvexServer.Models;

public class ReadonlyProgressData(float currentValue, float minValue, float maxValue, ProgressDataDisplayType display) : IProgressData
{
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public double CurrentValue { get; } = currentValue;
    public double MinValue { get; } = minValue;
    public double MaxValue { get; } = maxValue;
    public double NormalizedValue { get; } = ProgressValues.Normalize(currentValue, minValue, maxValue);
    public ProgressDataDisplayType Display { get; } = display;

    public static bool operator ==(ReadonlyProgressData? left, ReadonlyProgressData? right) => left is null ? right is null : left.Equals(right);
    public static bool operator !=(ReadonlyProgressData? left, ReadonlyProgressData? right) => !(left == right);
    public static bool operator ==(ReadonlyProgressData? left, IProgressData? right) => left is null ? right is null : left.Equals(right);
    public static bool operator !=(ReadonlyProgressData? left, IProgressData? right) => !(left == right);
    public static bool operator ==(IProgressData? left, ReadonlyProgressData? right) => right == left;
    public static bool operator !=(IProgressData? left, ReadonlyProgressData? right) => !(right == left);

    public bool Equals(IProgressData? other) =>
        other is not null && CurrentValue == other.CurrentValue && MinValue == other.MinValue && MaxValue == other.MaxValue &&
        NormalizedValue == other.NormalizedValue;

    public override bool Equals(object? obj) => obj is IProgressData other && Equals(other);
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);
}
