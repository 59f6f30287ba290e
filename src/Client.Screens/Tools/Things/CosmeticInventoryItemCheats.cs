/*
 * Lists the cosmetics by type. The groups are the values of the enum, known from the start, so the
 * inherited update only has to refresh the items; the selection begins at index 1 rather than 0.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Inventories;

/// <summary>Portraits, frames and paint.</summary>
public sealed class CosmeticInventoryItemCheats() : InventoryItemCategoryCheats<CosmeticType, Cosmetic>(Enum.GetValues<CosmeticType>(), 1)
{
    public override InventoryItemType Type => InventoryItemType.InventoryCosmetics;
    protected override IEnumerable<Cosmetic> Specs => SpecManager.Instance.GetCosmetics() ?? [];

    protected override CosmeticType GroupOf(Cosmetic spec) => spec.Type;
    protected override long IdOf(Cosmetic spec) => spec.Id;
    protected override string NameOf(Cosmetic spec) => spec.Name;
}
