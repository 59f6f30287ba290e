namespace Vantro.OrvexServer.Models;

/// <summary>The arithmetic that all forms of progress share.</summary>
static class ProgressValues
{
    /// <summary>A progress without a way to go has arrived.</summary>
    public static double Normalize(double current, double min, double max) => max - min != 0 ? (current - min) / (max - min) : 1;

    /// <summary>Compares as <c>Equals</c> does, but "not a number" equals itself.</summary>
    public static bool AreEqual(IProgressData one, IProgressData? other) =>
        ReferenceEquals(one, other) || other is not null &&
        one.CurrentValue.Equals(other.CurrentValue) && one.MinValue.Equals(other.MinValue) && one.MaxValue.Equals(other.MaxValue) &&
        one.NormalizedValue.Equals(other.NormalizedValue);

    public static int Hash(double first, params System.ReadOnlySpan<double> others)
    {
        var hash = first.GetHashCode();
        foreach (var value in others)
            hash = unchecked(hash * 397) ^ value.GetHashCode();
        return hash;
    }
}
