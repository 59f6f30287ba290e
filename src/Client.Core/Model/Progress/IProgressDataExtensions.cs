namespace Vantro.OrvexServer.Models;

public static class IProgressDataExtensions
{
    /// <summary>Whether two different objects show the same. An object never matches itself.</summary>
    public static bool IsSameValue(this IProgressData? source, IProgressData? target) =>
        !ReferenceEquals(source, target) && source is not null && target is not null &&
        source.CurrentValue == target.CurrentValue && source.MinValue == target.MinValue && source.MaxValue == target.MaxValue;
}
