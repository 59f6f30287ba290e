/*
 * Shows one shelf as a tab with its name, whether it is open, and a pip for news. Binding takes
 * the provider as the select handler, names the button and listens to two shop events, which
 * refresh just the pip. A click is passed to the handler and changes nothing here. The owner sets
 * Selected, which redraws nothing by itself: SetWidgetData has to run afterwards.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>The tab of a shelf.</summary>
public class BundleGroupConfigWidget : Widget<BundleGroupConfig>
{
    /// <summary>
    /// Tells which pip counts for a shelf. One that is missing here adds no number, as ShowNews
    /// filters by key before it looks up; a new category needs an entry to be counted.
    /// </summary>
    static readonly Dictionary<ShopCategory, PipType> PipTypes = new()
    {
        [ShopCategory.Resources] = PipType.Resources, [ShopCategory.Resources_DRP] = PipType.DailyOffers, [ShopCategory.Lumerac] = PipType.Lumerac,
        [ShopCategory.Chests] = PipType.Chests, [ShopCategory.Gacha] = PipType.RecruitableOfficers, [ShopCategory.Alliances] = PipType.Alliances,
        [ShopCategory.Refining_Materials] = PipType.CanAffordRefineryMaterials, [ShopCategory.Refining_Resources] = PipType.CanAffordRefineryResources,
        [ShopCategory.Refining_Lumerac] = PipType.CanAffordRefineryLumerac, [ShopCategory.Refining_Event] = PipType.CanAffordRefineryEvent,
        [ShopCategory.Refining_Ship_Parts] = PipType.CanAffordRefineryShipParts, [ShopCategory.Refining_Dunmara] = PipType.CanAffordRefineryDunmara,
        [ShopCategory.Refining_Territory_Capture] = PipType.CanAffordRefineryTerritory, [ShopCategory.Territory_Capture] = PipType.Territory, [ShopCategory.Consumables] = PipType.Consumables,
        [ShopCategory.Away_Teams] = PipType.AwayTeamsBundles, [ShopCategory.Refining_Amalgam] = PipType.CanAffordRefineryAmalgam, [ShopCategory.Refining_YVQ] = PipType.CanAffordRefineryYVQ,
        [ShopCategory.Artifacts] = PipType.Artifacts, [ShopCategory.Refining_Artifacts] = PipType.CanAffordRefineryArtifacts, [ShopCategory.Refining_Corlith] = PipType.CanAffordRefineryCorlith,
        [ShopCategory.Refining_Forbidden_Tech] = PipType.CanAffordRefineryForbiddenTech, [ShopCategory.Refining_Pelvarin] = PipType.CanAffordRefineryPelvarin,
        [ShopCategory.Refining_Sigma_Resources] = PipType.CanAffordRefinerySigma
    };

    static readonly int IsSelected = NameHash.Of("Selected");

    [Stored] GenericButtonWidget _selectButton;
    [Stored(Optional = true)] BundleDataLocaleSettings? _bundleDataLocale;
    [Stored] NotificationPipWidgetHelper _pipHelper;
    [Stored] Animator _animator;

    ISelectRequestHandler<BundleGroupConfig>? _selectHandler;
    CachedService<ShopService> _shop;

    /// <summary>The shelf is open. Set by who owns the tabs.</summary>
    public bool Selected { get; set; }

    protected override void OnDidBindContext()
    {
        // Null when the provider can't take selections; a click then does nothing.
        _selectHandler = m_provider as ISelectRequestHandler<BundleGroupConfig>;
        var name = (_bundleDataLocale != null ? _bundleDataLocale : BundleDataLocaleSettings.SharedSettings).CategoryName;
        _selectButton.OverrideTextContext(new LocaleTextContext(name) { IdentifierParameters = [m_context.Category.Key] });
        OnClick(_selectButton, OnClickForward);
        Hear(ref ShopEvents.BundlesStateChangedEvent, OnOffersChanged);
        Hear(ref ShopEvents.BundleListReadyEvent, OnListReady);
    }

    /// <summary>
    /// Lets go of the handler, so that a click after the release reaches nobody.
    /// </summary>
    protected override void OnAboutToReleaseContext() => _selectHandler = null;

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        // The tab of the open shelf can't be pressed, so it doesn't ask for what is already shown.
        _selectButton.OverrideInteractable(!Selected);
        _animator.SetBoolSafe(IsSelected, Selected);
        ShowNews();
    }

    protected override void ClearWidgetData() => _selectButton.OverrideInteractable(false);

    /// <summary>
    /// The offers that come with the signal are ignored, as the pip is worked out anew from the
    /// shelf.
    /// </summary>
    void OnOffersChanged(List<Bundle> offers) => ShowNews();

    void OnListReady(ShopCategory category, IList<Bundle> offers) => ShowNews();

    /// <summary>Among many boosts for sale nobody would see that one is a gift. The tab that shows all others has no number.</summary>
    void ShowNews()
    {
        // The first match wins. Refining counts nothing, and Consumables with a gift to be had
        // counts the gifts alone. Everything else, Consumables without a gift included, gets one
        // pip type for each of its shelves in the table: a tab with Resources and Chests counts
        // both.
        PipType[] counted = m_context.Category == ShopCategory.Refining ? []
            : m_context.Category == ShopCategory.Consumables && HasGifts() ? [PipType.BoostGifts]
            : [.. m_context.Shelves.Where(PipTypes.ContainsKey).Select(static shelf => PipTypes[shelf])];
        _pipHelper.PipType = counted;
    }

    /// <summary>
    /// A missing service or a list that isn't cached gives null, which the comparison turns into
    /// false. A gift that can't be purchased now doesn't count.
    /// </summary>
    bool HasGifts() => _shop.Service?.GetBundlesFromCache(m_context.Category)?.Any(static offer => offer.IsGift && offer.CanBePurchased()) == true;

    void OnClickForward() => _selectHandler?.RequestSelect(this, m_context);
}
