namespace Vantro.OrvexServer.Models;

/// <summary>A progress as it was, or as it would be after a change.</summary>
public class ProgressDataSnapshot : IProgressData
{
    public static readonly ProgressDataSnapshot Zero = new(ProgressData.Zero);
    public static readonly ProgressDataSnapshot One = new(ProgressData.One);

    public ProgressDataSnapshot(IProgressData source)
    {
        (CurrentValue, MinValue, MaxValue, NormalizedValue) = (source.CurrentValue, source.MinValue, source.MaxValue, source.NormalizedValue);
        Display = source.Display;
    }

    /// <param name="diff">How much its current value adds to that of the source.</param>
    public ProgressDataSnapshot(IProgressData source, IProgressData diff) : this(source)
    {
        CurrentValue += diff.CurrentValue;
        NormalizedValue = ProgressValues.Normalize(CurrentValue, MinValue, MaxValue);
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public double CurrentValue { get; }
    public double MinValue { get; }
    public double MaxValue { get; }
    public double NormalizedValue { get; }
    public ProgressDataDisplayType Display { get; }

    public static bool operator ==(ProgressDataSnapshot? left, ProgressDataSnapshot? right) => Equals(left, right);
    public static bool operator !=(ProgressDataSnapshot? left, ProgressDataSnapshot? right) => !Equals(left, right);

    public bool Equals(IProgressData? other) => ProgressValues.AreEqual(this, other);
    public override bool Equals(object? obj) => obj is ProgressDataSnapshot other && Equals((IProgressData)other);
    public override int GetHashCode() => ProgressValues.Hash(CurrentValue, MinValue, MaxValue, NormalizedValue);

    public override string ToString() =>
        $"CurrentValue: {CurrentValue}, MinValue: {MinValue}, MaxValue: {MaxValue}, NormalizedValue: {NormalizedValue}, DisplayType: {Display}";
}
