using System.Collections.Generic;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Core.Systems;

/// <summary>Takes records of one kind for the same when they have the same id, however many of them the server's news have made.</summary>
sealed class SameLocation : IEqualityComparer<IVisibleLocationData>
{
    public static readonly SameLocation Comparer = new();

    public static HashSet<IVisibleLocationData> NewSet() => new(Comparer);

    public bool Equals(IVisibleLocationData? a, IVisibleLocationData? b) => ReferenceEquals(a, b) || a != null && b != null && a.ID == b.ID;

    public int GetHashCode(IVisibleLocationData record) => record.ID.GetHashCode();
}
