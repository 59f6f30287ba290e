using System;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>Where players get what money can't buy.</summary>
public class NonConvertibleResourceOriginLookup : SettingsAsset
{
    [Stored] LookupEntry[] _lookup = [];
    [Stored] LookupEntry _fallbackEntry = new();

    [Serializable]
    public class LookupEntry
    {
        /// <summary>The names by which texts know the resource.</summary>
        [Stored] public long ResourceLocaID;
        [Stored] public bool IsStoreSection;
        [Stored] public ShopCategory StoreCategory;
        [Stored] public SectionID Section = SectionID.Shop_List;

        /// <summary>The faction at whose stars players earn the resource; 0 for none.</summary>
        [Stored] public long Faction;

        public BundleGroupConfig StoreConfig => new(StoreCategory, CurrencyType.Virtual, false);
    }

    public LookupEntry Find(long resourceLocaID) => _lookup.FirstOrDefault(entry => entry.ResourceLocaID == resourceLocaID) ?? _fallbackEntry;

    public SectionID GetDestinationSection(long resourceLocaID, out BundleGroupConfig config, out bool isStoreSection)
    {
        var entry = Find(resourceLocaID);
        (config, isStoreSection) = (entry.StoreConfig, entry.IsStoreSection);
        return entry.Section;
    }
}
