/*
 * Compares item records by RefId, type and count; derived records supply ItemParams or override
 * RefId.
 */
using System;

namespace Vantro.OrvexServer.Models;

public partial class InventoryItemJson : IEquatable<InventoryItemJson>
{
    public virtual InventoryItemParamsJson? ItemParams => null;

    /// <summary>The spec that the item refers to, -1 without parameters.</summary>
    public virtual long RefId => ItemParams?.RefId ?? -1;

    public virtual bool Equals(InventoryItemJson? other) =>
        other != null && RefId == other.RefId && InventoryItemType == other.InventoryItemType && Count == other.Count;

    public virtual void Add(InventoryItemJson other) => Count += other.Count;

    public override bool Equals(object? obj) => Equals(obj as InventoryItemJson);

    /// <summary>
    /// Count is left out because Add changes it; equal records still get the same hash.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(RefId, InventoryItemType);
}
