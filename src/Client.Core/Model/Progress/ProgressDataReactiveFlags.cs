namespace Vantro.OrvexServer.Models;

public static class ProgressDataReactiveFlags
{
    public const int CurrentValue = 1;
    public const int MinValue = 2;
    public const int MaxValue = 4;
    public const int NormalizedValue = 8;

    /// <summary>Show the new value at once.</summary>
    public const int Snap = 16;
}
