/*
 * Runs the factions store as a shop section with one tab per faction. InitializeLocalContext works
 * out from the trigger arguments which faction to open at, then Prepare builds the faction lists
 * and hands the tabs to the ShopSceneManager. Bundles that arrive go to the FactionsManager, and
 * OnResourcesListChanged has SectionResourcesSetter gather the currencies of the selected faction.
 * Leaving for another section clears the shop data and the faction list.
 */
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Factions;

/// <summary>The store of the factions: a list of the shop with a tab for each of them.</summary>
public class FactionsDirector : ShopStoreDirector
{
    const string _factionsIconFormat = "Factions/icon_{0}";
    const long NoFaction = -1;

    static readonly SortFunction FactionBundleSortingFunction = SortFunction.Generate("", DataModelSortingPredicates.BundleDataSortByPriorityFactionTierAscending);

    /// <summary>
    /// Shared templates: Named builds a new context from one and sets the parameter there, so the
    /// tabs don't overwrite each other's text.
    /// </summary>
    static readonly LocaleTextContext s_name = Text("faction_name_{0}");
    static readonly LocaleTextContext s_standing = Text("factions_rank_{0}");
    static readonly LocaleTextContext s_unknown = Text("factions_unmet");

    static FactionsManager Factions => FactionsManager.Instance;

    public FactionsDirector() => _bundleSortingFunction = FactionBundleSortingFunction;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var context = base.InitializeLocalContext(storage);
        // Any other context, null included, is handed back as it is, without tabs.
        if (context is not ShopSectionContext shop)
            return context;

        // FactionMainSceneArgs.For(7) ends as 7 here, as does a bare long of 7; null or an
        // argument of another type gives -1.
        shop.Extensions.JumpToFactionID = storage.LastTriggerArgs switch
        {
            FactionsData faction => faction.ID,
            long id => id,
            SceneArgs arguments => (arguments[FactionMainSceneArgs.FactionMainSceneKey] as FactionMainSceneArgs)?.JumpToFactionID ?? NoFaction,
            _ => NoFaction
        };
        Prepare(shop);
        return shop;
    }

    /// <summary>One tab for each faction, in their own order.</summary>
    public static void Prepare(ShopSectionContext context)
    {
        (context.Extensions.FactionsWithBanner, context.Extensions.Factions) = (GetFactionsWithBanner(), GetFactions());
        var factions = context.Extensions.Factions;
        // Names, standings and icons are drawn from one list in one order, so the same index means
        // the same faction in each.
        ShopSceneManager.Instance.InjectTabData(SectionID.Shop_MainFactions,
            [.. factions.Select(static faction => Named(s_name, faction.RefId!.LocaId))],
            [.. factions.Select(StandingOf)],
            [.. factions.Select(static faction => string.Format(CultureInfo.InvariantCulture, _factionsIconFormat, faction.RefId!.ArtId))], true, true);
    }

    /// <summary>What its tab says.</summary>
    public static LocaleTextContext StandingOf(FactionsData faction) =>
        faction is { Discovered: true, CurrentTierSpec: { } tier } ? Named(s_standing, tier.IdRefs.LocaId) : new LocaleTextContext(s_unknown);

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitSleep(status, storage, ref answer);
        // A move to this same section keeps the data. The check follows the base call, so this
        // answer replaces whatever the base left there.
        if (status.NextSection == SectionID.Shop_MainFactions)
        {
            answer = CheckFeedback.Ignore;
            return false;
        }

        Factions.ClearShopData();
        // GetFactions builds a new list each time, so clearing this one doesn't touch the
        // manager's factions.
        _shopSectionContext?.Extensions.Factions.Clear();
        return true;
    }

    /// <summary>All visits share the tabs.</summary>
    protected override void StoreSectionData(SectionStorage storage) => storage.SetState(MySectionId, _shopSectionContext?.SelectedFactionData);

    protected override void OnResourcesListChanged()
    {
        if (_shopSectionContext is not { } context)
            return;
        // GetSelectedFaction logs an error when the list is null, so a missing one is built first.
        context.Extensions.Factions ??= GetFactions();
        SectionResourcesSetter.SetSectionResources(context);
    }

    protected override void ShopDataUpdated(List<Bundle> bundleList)
    {
        // Only fills a gap: once data is set, an update doesn't add to it, whereas
        // OnBundleRequestSuccess passes on its bundles regardless.
        if (bundleList.Count > 0 && !Factions.IsFactionBundleDataSet)
            Factions.AddShopData(bundleList);
    }

    protected override void OnBundleRequestSuccess(List<Bundle> bundleList)
    {
        base.OnBundleRequestSuccess(bundleList);
        if (bundleList.Count > 0)
            Factions.AddShopData(bundleList);
    }

    /// <summary>
    /// Needs a Spec on each primary faction. Equal SortingIndex values keep the manager's order, as
    /// OrderBy is stable.
    /// </summary>
    static List<FactionsData> GetFactions() => [.. Factions.PrimaryFactionsData.OrderBy(static faction => faction.Spec!.SortingIndex)];

    /// <summary>
    /// The banner takes index 0, so a faction sits one place later here than in GetFactions: three
    /// factions make four entries.
    /// </summary>
    static List<FactionsData> GetFactionsWithBanner() => [FactionsManager.GetDummyFactionsObject(ListItemType.InfoBanner), .. GetFactions()];

    static LocaleTextContext Text(string identifier) => new(identifier, FactionsLocaleSettings.FactionsStaticCategory) { OverrideBaseIdentifier = true };

    static LocaleTextContext Named(LocaleTextContext template, long id) => new(template) { IdentifierParameters = [id.ToString(CultureInfo.InvariantCulture)] };

    /// <summary>Puts into the bar above the wares what the chosen faction takes for them.</summary>
    public static new class SectionResourcesSetter
    {
        static CachedService<ResourcesService> _resourcesService;

        public static void SetSectionResources(ShopSectionContext context)
        {
            var hard = _resourcesService.Required.GetMainHardCurrency();
            // With no faction or no list of wares, ResourceList is left as it was.
            if (GetSelectedFaction(context)?.ShopItems is not { } wares)
                return;

            List<ResourceData> soft = [];
            // The order of the wares sets that of the currencies: sort orders 5, 2 and 9, paid in
            // A, B and A, give B and then A.
            wares.Sort(static (a, b) => SortOrderOf(a).CompareTo(SortOrderOf(b)));
            foreach (var ware in wares)
            {
                // The main hard currency is passed on separately below, so it is left out here;
                // the others are listed once however many wares take them.
                if (ware.Tokens?.Owned is { } owned && owned.ID != hard?.ID && !soft.Contains(owned))
                    soft.Add(owned);
            }

            context.ResourceList = new GenericHudResourcesData(soft, hard);
        }

        /// <summary>The first one, when none is chosen.</summary>
        public static FactionsData? GetSelectedFaction(ShopSectionContext context)
        {
            // An index outside the list, negative ones included, falls back to the first faction;
            // an empty list gives null.
            if (context.Extensions?.Factions is { } factions)
                return factions.ElementAtOrDefault(context.SelectedFactionIdx) ?? factions.FirstOrDefault();
            Debug.LogErrorFormat("FactionsDirector::Get Selected Faction – Cannot get faction as {0} is null!", context.Extensions == null ? "content.Extensions" : "Factions");
            return null;
        }

        /// <summary>
        /// Wares that aren't a Bundle have no order of their own and sort to the end.
        /// </summary>
        static uint SortOrderOf(IFactionBundle ware) => (ware as Bundle)?.SortOrder ?? uint.MaxValue;
    }
}
