using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>Takes records of one kind for the same when they have the same id, however many of them the server's news have made.</summary>
sealed class SameLocation : IEqualityComparer<IVisibleLocationData>
{
    public static readonly SameLocation Comparer = new();
    static readonly List<IVisibleLocationData> Both = [];

    public static HashSet<IVisibleLocationData> NewSet() => new(Comparer);

    /// <summary>What goes and comes at once stays as it is.</summary>
    public static void CancelOut(HashSet<IVisibleLocationData> gone, HashSet<IVisibleLocationData> come)
    {
        foreach (var record in come)
            if (gone.Remove(record))
                Both.Add(record);
        come.ExceptWith(Both);
        Both.Clear();
    }

    public bool Equals(IVisibleLocationData? a, IVisibleLocationData? b) => ReferenceEquals(a, b) || a != null && b != null && a.ID == b.ID;

    public int GetHashCode(IVisibleLocationData record) => record.ID.GetHashCode();
}
