namespace Vantro.Orvex.Inventories;

/// <summary>The large picture of a thing. Its key is "KIND/item_ART", as in "chest/item_2".</summary>
public class InventoryItemDefinition : AssetDefinition
{
    /// <summary>Stands for all things without a text of their own.</summary>
    public const string AnyItem = "chest_item_default/item_0";

    [Stored(Optional = true)] AssetBundleResource? _customMaterial;

    public AssetBundleResource? CustomMaterial => _customMaterial;
}
