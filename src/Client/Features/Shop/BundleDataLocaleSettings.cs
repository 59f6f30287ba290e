/// <summary>What the shop says about offers, crates and prices. A place in an identifier is filled by who shows the text, on a copy.</summary>
public class BundleDataLocaleSettings : SettingsAsset
{
    /// <summary>
    /// The keys below are compile-time constants: code that uses them takes in the value itself, so
    /// an assembly built apart from this one keeps the old key until it is built again.
    /// </summary>
    public const string ShopCategoryKey = "shop";
    public const string BundleCategoryKey = "bundle";
    public const string ChestCategoryKey = "chests";
    public const string FactionsCategoryKey = "factions";
    public const string SharedCategory = "shared_common";
    public const string PossibleRewards = "possible_rewards";
    public const string GuaranteedRewards = "guaranteed_rewards";
    public const string RefinementOutputLabel = "shop_refinement_output";
    public const string ChestsOneButtonTypeLabel = "shop_type_chests_one_abreviation_param";
    public const string ChestsMultipleButtonTypeLabel = "shop_type_chests_multiple_abreviation_param";
    /// <summary>
    /// The label for the largest amount has no words of its own. It follows the one for several, so
    /// changing that identifier changes both.
    /// </summary>
    public const string ChestMaxButtonTypeLabel = ChestsMultipleButtonTypeLabel;
    public const string RefiningOneButtonTypeLabel = "shop_type_refining_one_param";
    public const string RefiningMultipleButtonTypeLabel = "shop_type_refining_multiple_param";
    /// <summary>
    /// As with crates, this follows the label for several, and a new identifier there reaches the
    /// refinery's largest amount, too.
    /// </summary>
    public const string RefiningMaxButtonTypeLabel = RefiningMultipleButtonTypeLabel;

    /// <summary>
    /// Private, unlike the other categories: only the two bucket counts below are looked up in it.
    /// </summary>
    const string BucketsCategory = "buckets";

    /// <summary>
    /// Each field starts with the identifier and category given here, made through Plain or Text at
    /// the end of the class. The two helpers call the constructor with different arguments, so
    /// swapping one for the other can change more than the words.
    /// </summary>
    [Stored] LocaleTextContext _possibleRewardsContext = Plain(PossibleRewards, ChestCategoryKey);
    [Stored] LocaleTextContext _guaranteedRewards = Plain(GuaranteedRewards, ChestCategoryKey);
    /// <summary>
    /// Singular and plural are separate texts. Nothing here looks at the number, so whoever shows
    /// the text must choose between them.
    /// </summary>
    [Stored] LocaleTextContext _openedChestsNumberSingular = Text("chest_opened_text", ChestCategoryKey);
    [Stored] LocaleTextContext _openedChestsNumberPlural = Text("chests_opened_text", ChestCategoryKey);
    [Stored] LocaleTextContext _refinementOutputContext = Plain(RefinementOutputLabel, ShopCategoryKey);
    [Stored] LocaleTextContext _chestsOnesButtonType = Plain(ChestsOneButtonTypeLabel, ShopCategoryKey);
    [Stored] LocaleTextContext _chestsMultipleButtonType = Plain(ChestsMultipleButtonTypeLabel, ShopCategoryKey);
    [Stored] LocaleTextContext _refiningOneButtonType = Plain(RefiningOneButtonTypeLabel, ShopCategoryKey);
    [Stored] LocaleTextContext _refiningMultipleButtonType = Plain(RefiningMultipleButtonTypeLabel, ShopCategoryKey);
    /// <summary>
    /// Starts with the same identifier as the button for several, but is an object of its own, so a
    /// change to one context leaves the other as it was. The same goes for the crates' largest
    /// amount below.
    /// </summary>
    [Stored] LocaleTextContext _refiningMaxButtonType = Plain(RefiningMaxButtonTypeLabel, ShopCategoryKey);
    [Stored] LocaleTextContext _chestMaxButtonType = Plain(ChestMaxButtonTypeLabel, ShopCategoryKey);
    /// <summary>
    /// Unlike the title below, this identifier has no place to fill, so all loot offers share one
    /// name whatever their id.
    /// </summary>
    [Stored] LocaleTextContext _lootBundleNameLocale = Text("loot_title", ChestCategoryKey);
    /// <summary>
    /// The place takes the offer's id: for offer 12 the identifier becomes title_12. No property
    /// hands this context out; it leaves the class only as a copy, through GetNameContext.
    /// </summary>
    [Stored] LocaleTextContext _virtualBundleNameLocale = Text("title_{0}", BundleCategoryKey);
    /// <summary>
    /// From here to the popularity label, the identifiers are patterns as well. Until its place is
    /// filled, such a context names no single text, and filling it on the shared object would spoil
    /// the pattern for the next reader.
    /// </summary>
    [Stored] LocaleTextContext _descriptionLabel = Text("description_{0}", BundleCategoryKey);
    [Stored] LocaleTextContext _oddsInfo = Text("odds_info_{0}", BundleCategoryKey);
    [Stored] LocaleTextContext _categoryName = Text("category_{0}", BundleCategoryKey);
    [Stored] LocaleTextContext _discountLabel = Text("bonus_label_{0}", BundleCategoryKey);
    [Stored] LocaleTextContext _marketingLabel = Text("popularity_{0}", BundleCategoryKey);
    [Stored] LocaleTextContext _remainingCountLabel = Text("bundle_purchases_remaining", ShopCategoryKey);
    /// <summary>
    /// Has a place to fill although it is made with Plain, so the choice of helper doesn't tell
    /// whether an identifier is a pattern.
    /// </summary>
    [Stored] LocaleTextContext _shopRequirementMessage = Plain("shop_requirement_{0}", ShopCategoryKey);
    [Stored] LocaleTextContext _noChestsVirtual = Text("no_chests_virtual", ChestCategoryKey);
    [Stored] LocaleTextContext _factionsRankMessage = Text("factions_rank_{0}", FactionsCategoryKey);
    [Stored] LocaleTextContext _factionsRankColorData = Text("Factions/rep_{0}", FactionsCategoryKey);
    [Stored] LocaleTextContext _factionsNameMessage = Text("faction_name_{0}", FactionsCategoryKey);
    [Stored] LocaleTextContext _emptyMessage = Text("shared_empty_string", SharedCategory);
    /// <summary>
    /// These four have no properties. They are reached through GetCantAffordLocaleContext, which
    /// hands out title and message as a pair, so that the two always speak of the same currency.
    /// </summary>
    [Stored] LocaleTextContext _cantAffordTokensTitle = Text("shared_not_enough_faction_tokens_title", SharedCategory);
    [Stored] LocaleTextContext _cantAffordTokensMessage = Text("shared_not_enough_faction_tokens_body", SharedCategory);
    [Stored] LocaleTextContext _cantAffordLumeracTitle = Text("shared_not_enough_lumerac_title", SharedCategory);
    [Stored] LocaleTextContext _cantAffordLumeracMessage = Text("shared_not_enough_lumerac_body", SharedCategory);
    [Stored] LocaleTextContext _singleItemQuantityLocale = Plain("shared_times_value", SharedCategory);
    [Stored] LocaleTextContext _chestQuantityLocale = Plain("chest_times_value", ChestCategoryKey);
    /// <summary>
    /// Two pairs for two failures: the first for a request that failed, the second for content that
    /// is missing.
    /// </summary>
    [Stored] LocaleTextContext _shopBundlesNetworkErrorTitle = Text("shared_error", SharedCategory);
    [Stored] LocaleTextContext _shopBundlesNetworkErrorMessage = Text("shared_content_request_failure", SharedCategory);
    [Stored] LocaleTextContext _shopBundlesMissingContentTitle = Text("shared_content_not_available", SharedCategory);
    [Stored] LocaleTextContext _shopBundlesMissingContentMessage = Text("shared_content_missing", SharedCategory);
    /// <summary>
    /// These three are reached only through TryGetContentAvailabilityLocaleContext, which picks one
    /// by the kind of element.
    /// </summary>
    [Stored] LocaleTextContext _contentAvailabilityGuaranteed = Text("shop_availability_guaranteed", ShopCategoryKey);
    [Stored] LocaleTextContext _contentAvailabilityChance = Text("shop_availability_chance", ShopCategoryKey);
    [Stored] LocaleTextContext _contentAvailabilityGift = Text("shop_availability_gift", ShopCategoryKey);
    [Stored] LocaleTextContext _bucketBundleCountLocaleContext = Plain("store_bucket_bundles_count", BucketsCategory);
    /// <summary>
    /// A text of its own for the count of one pack. The class doesn't compare counts, so the caller
    /// decides when it replaces the one above.
    /// </summary>
    [Stored] LocaleTextContext _bucketBundle1PackCountLocaleContext = Plain("store_bucket_bundles_count_1pack", BucketsCategory);
    [Stored] LocaleTextContext _maxNumberOfMissionsTitle = Plain("max_number_of_missions_reached_title", SharedCategory);
    [Stored] LocaleTextContext _maxNumberOfMissionsBody = Plain("max_number_of_missions_reached_body", SharedCategory);

    /// <summary>
    /// The contexts from here to the refinery's button are templates for GetButtonContext. The
    /// overload with a ref parameter copies them into a button's own context; the other returns the
    /// template itself, which callers should not change.
    /// </summary>
    [Stored] GenericButtonContext _openShowcaseButtonContext = Button(ButtonLayoutType.LabelOnly, "chests_get", ShopCategoryKey);
    [Stored] GenericButtonContext _claimButtonContext = Button(ButtonLayoutType.LabelOnly, "chests_claim", ShopCategoryKey);
    /// <summary>
    /// With no identifier, Button leaves the main text context untouched, as this layout shows only
    /// the cost.
    /// </summary>
    [Stored] GenericButtonContext _priceButtonContext = Button(ButtonLayoutType.CostOnly, null, null, true);
    /// <summary>
    /// Stands in for the button above when several quantities are side by side: a price alone
    /// wouldn't tell which amount it buys, so this one has a label as well.
    /// </summary>
    [Stored] GenericButtonContext _multiplePriceButtonContext = Button(ButtonLayoutType.LabelAndCost, "shop_amount_and_type", ShopCategoryKey, true);
    [Stored] GenericButtonContext _openRefineryShowcaseButtonContext = Button(ButtonLayoutType.LabelOnly, "shop_refinement_button", ShopCategoryKey);
    /// <summary>
    /// The three buttons of the summary don't belong to any BundleButtonType. They are read through
    /// their properties, not through GetButtonContext.
    /// </summary>
    [Stored] GenericButtonContext _summaryOpenNextButtonContext = Button(ButtonLayoutType.LabelOnly, "chests_summary_opennext", ChestCategoryKey, true);
    [Stored] GenericButtonContext _summaryOpenAllButtonContext = Button(ButtonLayoutType.LabelOnly, "chests_summary_openall", ChestCategoryKey, true);
    [Stored] GenericButtonContext _summaryDoneButtonContext = Button(ButtonLayoutType.LabelOnly, "chests_summary_done", ChestCategoryKey, true);

    /// <summary>
    /// One for the whole program, and shared by all who read SharedSettings. It is filled in one of
    /// three ways: by the first instance enabled, by the getter when it is still empty, or by the
    /// setter.
    /// </summary>
    static BundleDataLocaleSettings? _sharedSettings;

    /// <summary>The settings for those without their own: the first that were loaded.</summary>
    public static BundleDataLocaleSettings SharedSettings
    {
        get
        {
            // When nothing was loaded before the first read, an instance with the initial values
            // above is made and kept. Settings enabled later don't replace it, since OnEnabled
            // fills only an empty field, so reading this too early fixes the defaults until
            // someone uses the setter.
            if (_sharedSettings == null)
                _sharedSettings = Create<BundleDataLocaleSettings>();
            return _sharedSettings;
        }
        set
        {
            // Null is ignored, so the shared settings can't be cleared this way. Any other value
            // replaces the current one, even if one was already loaded.
            if (value != null)
                _sharedSettings = value;
        }
    }

    /// <summary>
    /// The properties return the stored objects, not copies. Whoever fills a place or changes a
    /// value must copy first, or the change shows up for every other reader of these settings.
    /// </summary>
    public LocaleTextContext PossibleRewardsContext => _possibleRewardsContext;
    public LocaleTextContext GuaranteedReward => _guaranteedRewards;
    public LocaleTextContext OpenedChestsNumberSingular => _openedChestsNumberSingular;
    public LocaleTextContext OpenedChestsNumberPlural => _openedChestsNumberPlural;
    public LocaleTextContext RefinementOutputContext => _refinementOutputContext;
    public LocaleTextContext ChestsOnesButtonType => _chestsOnesButtonType;
    public LocaleTextContext ChestsMultipleButtonType => _chestsMultipleButtonType;
    public LocaleTextContext RefiningOneButtonType => _refiningOneButtonType;
    public LocaleTextContext RefiningMultipleButtonType => _refiningMultipleButtonType;
    public LocaleTextContext RefiningMaxButtonType => _refiningMaxButtonType;
    public LocaleTextContext ChestMaxButtonType => _chestMaxButtonType;
    public LocaleTextContext LootBundleName => _lootBundleNameLocale;
    public LocaleTextContext DescriptionLabel => _descriptionLabel;
    public LocaleTextContext OddsInfo => _oddsInfo;
    public LocaleTextContext CategoryName => _categoryName;
    public LocaleTextContext DiscountLabel => _discountLabel;
    public LocaleTextContext MarketingLabel => _marketingLabel;
    public LocaleTextContext RemainingCountLabel => _remainingCountLabel;
    public LocaleTextContext ShopRequirementMessage => _shopRequirementMessage;
    public LocaleTextContext NoChestsVirtualMessage => _noChestsVirtual;
    public LocaleTextContext FactionsRankMessage => _factionsRankMessage;
    public LocaleTextContext FactionsRankColorData => _factionsRankColorData;
    public LocaleTextContext FactionsNameMessage => _factionsNameMessage;
    public LocaleTextContext EmptyMessage => _emptyMessage;
    public LocaleTextContext SingleItemQuantityLocale => _singleItemQuantityLocale;
    public LocaleTextContext ChestQuantityLocale => _chestQuantityLocale;
    public LocaleTextContext ShopBundlesNetworkErrorTitle => _shopBundlesNetworkErrorTitle;
    public LocaleTextContext ShopBundlesNetworkErrorMessage => _shopBundlesNetworkErrorMessage;
    public LocaleTextContext ShopBundlesMissingContentTitle => _shopBundlesMissingContentTitle;
    public LocaleTextContext ShopBundlesMissingContentMessage => _shopBundlesMissingContentMessage;
    public LocaleTextContext BucketBundleCountLocaleContext => _bucketBundleCountLocaleContext;
    public LocaleTextContext BucketBundle1PackCountLocaleContext => _bucketBundle1PackCountLocaleContext;
    public LocaleTextContext MaxNumberOfMissionsTitle => _maxNumberOfMissionsTitle;
    public LocaleTextContext MaxNumberOfMissionsBody => _maxNumberOfMissionsBody;
    public GenericButtonContext SummaryOpenNextButtonContext => _summaryOpenNextButtonContext;
    public GenericButtonContext SummaryOpenAllButtonContext => _summaryOpenAllButtonContext;
    public GenericButtonContext SummaryDoneButtonContext => _summaryDoneButtonContext;

    protected override void OnEnabled()
    {
        // The first one enabled wins. A second asset still works for those who hold it directly,
        // but doesn't take over as the shared one.
        if (_sharedSettings == null)
            _sharedSettings = this;
    }

    /// <param name="multipleCostVersion">The button stands beside others for other quantities.</param>
    /// <returns>Null for a button without words.</returns>
    public GenericButtonContext? GetButtonContext(BundleButtonType buttonType, bool multipleCostVersion) => buttonType switch
    {
        BundleButtonType.VirtualShowcase => _openShowcaseButtonContext,
        BundleButtonType.Claim => _claimButtonContext,
        BundleButtonType.VirtualPrice => multipleCostVersion ? _multiplePriceButtonContext : _priceButtonContext,
        BundleButtonType.OpenRefineryShowcase => _openRefineryShowcaseButtonContext,
        _ => null
    };

    /// <summary>Writes it into a button's own context, which is made if it is missing.</summary>
    public void GetButtonContext(BundleButtonType buttonType, ref GenericButtonContext? fillInContext, bool multipleCostVersion)
    {
        // None, WatchAd and OpenBucket have no template. The context is then left as it was: null
        // stays null, and a button used before keeps its earlier words, so the caller has to hide
        // or reset it.
        if (GetButtonContext(buttonType, multipleCostVersion) is not { } found)
            return;
        // An existing context is overwritten in place, so those who already hold a reference to it
        // see the new values. Only a missing one is made, as a copy of the template.
        if (fillInContext == null)
            fillInContext = new GenericButtonContext(found);
        else
            fillInContext.ValueCopy(found);
    }

    /// <summary>A copy, whose place is for the offer's id.</summary>
    public LocaleTextContext? GetNameContext(BundleType bundleType) =>
        bundleType == BundleType.SoftCurrency ? new LocaleTextContext(_virtualBundleNameLocale)
        : bundleType == BundleType.Loot ? new LocaleTextContext(_lootBundleNameLocale)
        : null;

    /// <summary>
    /// Only the Factions shelf speaks of tokens; every other one, Invalid included, gets the
    /// Lumerac pair. Both parameters are pointed at the shared contexts and whatever they held is
    /// dropped, unlike the button method above, which writes into the caller's object.
    /// </summary>
    public void GetCantAffordLocaleContext(ShopCategory type, ref LocaleTextContext title, ref LocaleTextContext message) =>
        (title, message) = type == ShopCategory.Factions ? (_cantAffordTokensTitle, _cantAffordTokensMessage) : (_cantAffordLumeracTitle, _cantAffordLumeracMessage);

    /// <summary>Whether something comes for sure, by chance, or on top.</summary>
    public bool TryGetContentAvailabilityLocaleContext(BundleElementType availability, ref LocaleTextContext? textContext)
    {
        // The parameter is assigned in every case, so a kind without a text sets it to null and
        // doesn't keep the caller's earlier context. Check the result before using it.
        textContext = availability switch
        {
            BundleElementType.Static => _contentAvailabilityGuaranteed,
            BundleElementType.Dynamic => _contentAvailabilityChance,
            BundleElementType.Gifts => _contentAvailabilityGift,
            _ => null
        };
        return textContext != null;
    }

    /// <summary>
    /// Keeps the extra constructor arguments in one place, so changing them here changes all texts
    /// made this way, the labels of the buttons among them.
    /// </summary>
    static LocaleTextContext Text(string identifier, string category) => new(identifier, category, true, false, true, false, 2);

    /// <summary>
    /// Passes only identifier and category and leaves the rest to the constructor.
    /// </summary>
    static LocaleTextContext Plain(string identifier, string category) => new(identifier, category);

    /// <summary>
    /// The category may be null only when the identifier is, since it is read only when there is a
    /// text to make.
    /// </summary>
    static GenericButtonContext Button(ButtonLayoutType layout, string? identifier, string? category, bool showsPrice = false)
    {
        // The label's override is set on all buttons, the resource's only on those that ask for it
        // with showsPrice.
        var button = new GenericButtonContext { LayoutType = layout, OverrideLabelConfiguration = true, OverrideResourceConfiguration = showsPrice };
        if (identifier != null)
            button.MainTextContext = Text(identifier, category!);
        return button;
    }
}
