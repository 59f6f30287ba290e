namespace Vantro.Orvex.Inventories;

/// <summary>
/// A thing with its name, its picture, what it does and how many there are: in the inventory, among rewards, in the shop. A template leaves out what it
/// has no room for.
/// </summary>
public class InventoryItemInfoWidget : Widget<InventoryItem>, IDataContextProvider
{
    static readonly int RarityParameter = NameHash.Of("Rarity");
    static readonly int ItemTypeParameter = NameHash.Of("ItemType");
    static readonly int IsSpeedUpParameter = NameHash.Of("IsSpeedUp");
    static readonly int ConsumableLevelParameter = NameHash.Of("ConsumableLevel");
    static readonly int JoinsParameter = NameHash.Of("Joins");

    [Stored(Optional = true)] TextLocalizer? _name;
    [Stored] bool _useShortNameOnMainTitle;

    /// <summary>Whoever joins with the item is called by name: the template says that they join.</summary>
    [Stored] bool _namesNewcomer;
    [Stored(Optional = true)] TextLocalizer? _description;
    [Stored] bool _useShortDescription;
    [Stored(Optional = true)] TextLocalizer? _amount;

    /// <summary>The most that there can be of it.</summary>
    [Stored(Optional = true)] TextLocalizer? _accumulatedAmount;

    /// <summary>The amount brings its own words, "x3" or "+20"; otherwise those of the template stay.</summary>
    [Stored] bool _decoratesAmount;

    /// <summary>What kind of thing it is.</summary>
    [Stored(Optional = true)] TextLocalizer? _type;

    /// <summary>What a package or a token holds. Without room for it, that is its name.</summary>
    [Stored(Optional = true)] TextLocalizer? _typeSpecificLabel;
    [Stored] bool _useShortNameOnTypeSpecificLabel;

    /// <summary>Parts of a blueprint, shards of an officer: only those have a progress.</summary>
    [Stored(Optional = true)] SceneObject? _progressHolder;
    [Stored(Optional = true)] ProgressBarWidget? _progress;

    /// <summary>Which of its progresses.</summary>
    [Stored] InventoryItemViewState _state;
    [Stored(Optional = true)] ProgressBarWidget? _grade;
    [Stored(Optional = true)] GradeElement? _gradeElement;
    [Stored(Optional = true)] GradeSpriteSelector? _gradeSpriteSelector;

    /// <summary>Shows what only things of this kind have.</summary>
    [Stored(Optional = true)] Widget? _detailsWidget;

    /// <summary>Says what the thing is for where there is no room for it.</summary>
    [Stored(Optional = true)] InventoryTooltipTriggerWidget? _tooltip;
    [Stored(Optional = true)] FrameAndAvatarWidget? _frameAndAvatarWidget;
    [Stored(Optional = true)] HailingFrequencyItemWidget? _hailingFrequencyWidget;
    [Stored(Optional = true)] Animator? _itemRarityBackground;
    [Stored(Optional = true)] ColourSelector? _itemRarityColourSelector;
    [Stored(Optional = true)] TextLocalizer? _itemRarityLabel;
    [Stored(Optional = true)] ImageSelector? _imageSelector;

    /// <summary>A large picture, where the content has one.</summary>
    [Stored(Optional = true)] ImageResourceLoader? _highResImageLoader;
    [Stored] bool _clearAssetOnRelease = true;

    LocaleTextContext? _nameContext;
    AssetBundleResource? _largePicture;

    static InventoryItemLocaleSettings Texts => InventoryItemLocaleSettings.SharedSettings;

    bool HasProgress => m_context.ItemType is InventoryItemType.InventoryBlueprint or InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard;

    /// <summary>Shows the item as it stands where time is shortened.</summary>
    public void ShowSpeedup()
    {
        if (_itemRarityBackground != null)
            _itemRarityBackground.SetBoolSafe(IsSpeedUpParameter, true);
    }

    protected override void OnDidBindContext() => ShowLargePicture();

    protected override void OnAboutToReleaseContext()
    {
        _grade.Drop();
        _progress.Drop();
        _detailsWidget.Drop();
        _tooltip.Drop();
        _frameAndAvatarWidget.Drop();
        _hailingFrequencyWidget.Drop();
        Follow(null);
        if (_highResImageLoader != null)
            _highResImageLoader.Clear(_clearAssetOnRelease);
    }

    protected override void SetWidgetData()
    {
        ShowWords();
        ShowAmounts();
        ShowPicture();
        _tooltip.Present(this, m_context);
        if (_progressHolder != null)
            _progressHolder.SetActive(HasProgress);
        _progress.Present(this, HasProgress ? ProgressOf(m_context) : null);
        _grade.Present(this, m_context.Grade);
        _gradeElement?.SetGradeValue(m_context.Grade, m_context.ResourceData?.ResourceType ?? ResourceSubtype.None);
        if (_gradeSpriteSelector != null)
            _gradeSpriteSelector.IsTerritoryCaptureResource = m_context.ResourceData?.ResourceType == ResourceSubtype.TerritoryCapture;
        ShowDetails();

        var rarity = (int)m_context.Rarity.Value;
        if (_itemRarityColourSelector != null)
            _itemRarityColourSelector.SetIdentifierParams(rarity);
        if (_itemRarityLabel != null)
        {
            _itemRarityLabel.SceneObject.SetActive(rarity > 0);
            if (rarity > 0)
                _itemRarityLabel.SetIdentifierParams(rarity);
        }

        if (_itemRarityBackground == null)
            return;
        _itemRarityBackground.SetIntegerSafe(RarityParameter, rarity);
        _itemRarityBackground.SetIntegerSafe(ItemTypeParameter, (int)m_context.ItemType);
        _itemRarityBackground.SetBoolSafe(IsSpeedUpParameter, m_context.ClientSideType is InventoryItemType.InventorySpeedup or InventoryItemType.InventoryShield);
        _itemRarityBackground.SetIntegerSafe(ConsumableLevelParameter, (int)(m_context.ResourceSpec?.ConsumableLevel ?? 0));
        _itemRarityBackground.SetBoolSafe(JoinsParameter, m_context.BringsOfficer);
    }

    /// <summary>A widget for things of another kind stays away, and forgets the thing before.</summary>
    void ShowDetails()
    {
        if (_detailsWidget == null)
            return;

        IDataContextReceiver receiver = _detailsWidget;
        var details = m_context.GetSpecificTypeData();
        if (receiver.Context != details)
            receiver.ReleaseDataContext();
        _detailsWidget.Present(this, details);
        _detailsWidget.SetShown(receiver.Context != null && _detailsWidget is not StatGroupWidget { HasValues: false });
    }

    IProgressData? ProgressOf(InventoryItem item) => item.ItemType == InventoryItemType.InventoryBlueprint
        ? new ProgressData(System.Math.Max(0, item.Owned?.Amount ?? 0), 0, item.BlueprintSpec?.PartsNeeded ?? 0)
        : item.TryGetProgress(_state, out var progress) ? progress : null;

    void ShowWords()
    {
        object[]? worth = m_context.ConsumableSpec is { ConsumableType: ConsumableType.Buff } boost ? ConsumableManager.ValuesOf(boost) : null;
        if (_name != null)
        {
            _nameContext = _namesNewcomer && m_context.BringsOfficer ? Texts.GetOfficerNameContext(_useShortNameOnMainTitle) : Texts.GetNameContext(m_context, _useShortNameOnMainTitle, _nameContext);
            Show(_name, _typeSpecificLabel == null ? Texts.GetTypeSpecificLabelContext(m_context.ClientSideType, _useShortNameOnMainTitle) ?? _nameContext : _nameContext, worth);
        }

        var talents = _useShortDescription ? null : Texts.GetOfficerTooltip(m_context, false);
        if (_description != null && talents != null)
            _description.SetContext(talents);
        else
            ShowOrHide(_description, Texts.GetDescriptionContext(m_context, _useShortDescription, false) ?? Texts.GetTooltipDescriptionContext(m_context, _useShortDescription, false), worth);
        ShowOrHide(_typeSpecificLabel, Texts.GetTypeSpecificLabelContext(m_context.ClientSideType, _useShortNameOnTypeSpecificLabel), null);

        if (_type == null)
            return;
        var type = Texts.GetTypeContext(m_context.ClientSideType, false);
        if (type != null)
            type.IdentifierParameters = [(int)(m_context.Cosmetic?.Type ?? 0) + (int)(m_context.ConsumableSpec?.ConsumableType ?? 0)];
        _type.SceneObject.SetActive(type != null);
        _type.SetContext(type);
    }

    void ShowOrHide(TextLocalizer? label, LocaleTextContext? text, object[]? worth)
    {
        if (label == null)
            return;
        label.SceneObject.SetActive(text != null);
        Show(label, text, worth);
    }

    void Show(TextLocalizer label, LocaleTextContext? text, object[]? worth)
    {
        if (text == null)
            return;
        text.IdentifierParameters = [m_context.IdRefs?.LocaId ?? 0];
        text.TextParameters = worth ?? text.TextParameters;
        label.SetContext(text);
    }

    void ShowAmounts()
    {
        // Whoever has a look has it once, whatever the item counts.
        ShowAmount(_amount, m_context.ItemType == InventoryItemType.InventoryCosmetics ? 1 : m_context.Amount, NumberPresentationStyle.MultipliedByPrefix);
        ShowAmount(_accumulatedAmount, m_context.AccumulatedAmount, NumberPresentationStyle.UpTo);
    }

    void ShowAmount(TextLocalizer? label, long amount, NumberPresentationStyle style)
    {
        if (label == null)
            return;

        // What hides an amount lies over the label, which keeps its own text for the next item.
        label.ClearTextOverride();
        if (m_context.ItemType == InventoryItemType.InventoryUndefined)
        {
            label.OverrideLocalizedText(LocaleUtilities.Localize(Texts.ResourceHiddenAmountLocale, false, false));
            return;
        }

        // Whoever comes aboard has a name and no number.
        if (m_context is { ItemType: InventoryItemType.InventoryOfficer, Count: <= 1, Officer.Spec.IdRefs: { } person })
        {
            label.OverrideLocalizedText(_name == null ? OfficerUtils.GetOfficerShortName(person.LocaId) : "");
            return;
        }

        if (!_decoratesAmount)
        {
            label.SetTextParameters(amount);
            return;
        }

        // Points with a faction can also be lost.
        var isStanding = m_context.ResourceData?.ResourceType == ResourceSubtype.FactionPoint;
        label.SetContext(isStanding ? Texts.GetAmountContext(NumberPresentationStyle.Default, SignedNumberVariant.ColourisedSign) : Texts.GetAmountContext(style, SignedNumberVariant.Default));
        if (isStanding)
        {
            var sign = amount > 0 ? NumberPresentationColourSign.Positive : amount < 0 ? NumberPresentationColourSign.Negative : NumberPresentationColourSign.Neutral;
            label.SetTextParameters(Texts.GetColourHash(sign), amount > 0 ? "+" : amount < 0 ? "-" : "", (float)System.Math.Abs(amount));
        }
        else
        {
            label.SetTextParameters(amount);
        }
    }

    /// <summary>Portraits, frames and greetings look as they do where they are worn.</summary>
    void ShowPicture()
    {
        var cosmetic = m_context.ItemType == InventoryItemType.InventoryCosmetics ? m_context.Cosmetic : null;
        var isPortrait = cosmetic?.Type is CosmeticType.Avatar or CosmeticType.Frame && _frameAndAvatarWidget != null;
        _frameAndAvatarWidget.SetShown(isPortrait);
        _imageSelector.SetShown(!isPortrait);
        _highResImageLoader.SetShown(!isPortrait);
        if (!isPortrait)
            ItemPictures.Show(_imageSelector, m_context);
        _frameAndAvatarWidget.Present(this, !isPortrait ? null : new FrameAndAvatarContext(true,
            cosmetic!.Type == CosmeticType.Frame ? cosmetic
                : SpecManager.Instance.GetDefaultCosmetic(CosmeticType.Frame), cosmetic.Type == CosmeticType.Avatar ? cosmetic
                : null, CosmeticType.Unknown));
        _hailingFrequencyWidget.SetShown(cosmetic?.Type == CosmeticType.HailingFrequency);
        _hailingFrequencyWidget.Present(this, cosmetic?.Type == CosmeticType.HailingFrequency ? new HailingFrequencyItemContext(cosmetic, m_context.IsOwned) : null);
    }

    void ShowLargePicture()
    {
        if (_highResImageLoader == null)
            return;

        var (picture, material) = ItemPictures.FindLarge(m_context);
        Follow(picture);
        _highResImageLoader.Set(picture, material, _clearAssetOnRelease);
    }

    /// <summary>The picture for all stands in for one that can't be had.</summary>
    void Follow(AssetBundleResource? picture)
    {
        if (_largePicture != null)
            _largePicture.DidFailLoadEvent -= ShowAnyPicture;
        _largePicture = picture;
        if (_largePicture != null)
            _largePicture.DidFailLoadEvent += ShowAnyPicture;
    }

    void ShowAnyPicture(AssetBundleResource failed, string error)
    {
        Follow(null);
        if (ItemPictures.AnyLarge is { } any && any != failed)
            _highResImageLoader!.Set(any, null, _clearAssetOnRelease);
    }
}
