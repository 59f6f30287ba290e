using System.Collections.Generic;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Holds the offers of a reply until the store takes them. Their texts are fetched before.</summary>
public class ShopServiceDataContainer : IBinaryDataContainer<EntityGroup, EntityGroup.Types.Type>, ICompositedData<long>
{
    IList<Bundle>? _volatileBundles;

    public IList<string> LocalizationCategories { get; } = ["bundle", "entity"];

    /// <summary>The ids of the offers with the chests in them, and of their missions.</summary>
    public List<List<long>> ContentIdentifiers { get; private set; } = [[], []];

    public bool RequireDynamicTranslation(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type != EntityGroup.Types.Type.StoreOffers)
            return false;

        var bundles = Bundles.Parser.ParseFrom(entityGroup.Group).Bundles_;
        var gifts = bundles.SelectMany(static bundle => bundle.Content?.Gifts?.Items ?? []).ToList();
        var others = bundles.SelectMany(static bundle => (bundle.Content?.Static?.Items ?? []).Concat(bundle.Content?.Dynamic.SelectMany(static list => list.Items) ?? []));
        ContentIdentifiers =
        [
            [.. bundles.Select(static bundle => bundle.BundleId), .. Ids(gifts, "U", "A")],
            [.. Ids(gifts.Concat(others), "mission")]
        ];
        return true;
    }

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        if (entityGroup.Type == EntityGroup.Types.Type.StoreOffers)
            _volatileBundles = Bundles.Parser.ParseFrom(entityGroup.Group).Bundles_;
    }

    /// <summary>False when the last reply had none.</summary>
    public bool TryPopVolatileBundles(out IList<Bundle> bundles)
    {
        var wereThere = _volatileBundles != null;
        (bundles, _volatileBundles) = (_volatileBundles ?? [], null);
        return wereThere;
    }

    public void Clear() => _volatileBundles = null;

    static IEnumerable<long> Ids(IEnumerable<ContentItem> items, params string[] types) =>
        items.Where(item => types.Contains(item.Type)).Select(static item => long.TryParse(item.Id, out var id) ? id : (long?)null).OfType<long>();
}
