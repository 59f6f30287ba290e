using System;
using System.Globalization;

namespace Vantro.Orvex.Inventories;

/// <summary>
/// One way to pay: the player picks how many, sees what that does, and uses them. What is missing is bought with the same press, for the price on the
/// button.
/// </summary>
public class InventoryUseRowWidget : Widget<InventoryForPopup>
{
    const int _inputCharacterLimit = 12;

    static readonly int ShowSliderParameter = NameHash.Of("ShowSlider");
    static readonly int TypeParameter = NameHash.Of("Type");
    static readonly int CompleteParameter = NameHash.Of("Complete");
    static readonly int CanFinishParameter = NameHash.Of("CanFinish");

    [Stored] GenericButtonWidget _button;
    [Stored] SliderWidget _resourceAmountSlider;
    [Stored] GenericButtonWidget _inputFieldButton;
    [Stored] GenericLoadAndShowUI _inputPopup;
    [Stored] TextLocalizer _amountOwnedLabel;

    /// <summary>What the picked amount does.</summary>
    [Stored] TextLocalizer _totalAmountLabel;
    [Stored] InventoryItemInfoWidget _inventoryWidget;
    [Stored] TextLocalizer _useLumeracLabel;
    [Stored] Animator _animator;
    [Stored] LocaleTextContext _getAndUseContext = new();
    [Stored] LocaleTextContext _useContext = new();
    [Stored] LocaleTextContext _goToShopContext = new();
    [Stored] LocaleTextContext _shieldContext = new();
    [Stored] LocaleTextContext _buyContext = new();
    [Stored] LocaleTextContext _giveContext = new();
    [Stored] LocaleTextContext _inputTitleContext = new();
    [Stored] LocaleTextContext _totalTimeContext = new();
    [Stored] LocaleTextContext _totalResourcesContext = new();
    [Stored] LocaleTextContext _totalShieldContext = new();

    /// <summary>Gets the points that the alliance receives.</summary>
    [Stored] LocaleTextContext _totalPointsContext = new();
    [Stored] LocaleTextContext _useLumeracText = new();
    [Stored] LocaleTextContext _useLumeracTextResourceBatch = new();

    readonly ProgressData _sliderProgress = new(1, 1, 1);
    CachedService<ResourcesService> _resourcesService;
    MutableResourceData? _multipleChestResourceData;

    enum Look
    {
        BuysResources = -2, Premium = -1
    }

    protected override void OnDidBindContext()
    {
        Hear(m_context.InventoryItem?.DirtyFlagsObservable, ItemChanged);
        Hear(m_context.Job?.DirtyFlagsObservable, TimePassed, Job.DirtyFlagsConsts.REMAINING_TIME);
        if (m_context is { IsChestPurchase: true, InstantCost: { } price })
            _multipleChestResourceData = new MutableResourceData(price);
        (_sliderProgress.MinValue, _sliderProgress.MaxValue, _sliderProgress.CurrentValue) = (1, m_context.MaxItemsToUse, Math.Min(m_context.AmountSelected, Math.Max(1, m_context.MaxItemsToUse)));
        _resourceAmountSlider.BindDataContext(null, _sliderProgress);
        _resourceAmountSlider.OnValueChanged = SliderValueChanged;
        OnClick(_inputFieldButton, OnInputFieldClicked);
        var (category, identifier) = m_context switch
        {
            { IsChestPurchase: true } => ((int)GameEvents.SHOP_UI_BUTTON_PURCHASE_BUNDLE, 0),
            { ResourceType: ResourceSubtype.SpeedupToken } => ((int)GameEvents.UI_JOB_BUTTON_SPEEDUP, m_context.Job?.Id ?? 0),
            { ResourceType: ResourceSubtype.PeaceShieldToken } => ((int)GameEvents.UI_JOB_BUTTON_SHIELD, 0),
            { IsLumeracUse: true } => (MessageBox.SemaphoreCategoryAsInt, 0),
            _ => ((int)GameEvents.UI_JOB_BUTTON_RESOURCEBATCH, 0)
        };
        _button.SemaphoreButtonListener.SetSemaphoreIdentifiers(category, identifier);
        OnClick(_button, UseButtonClicked);
        if (m_context.InventoryItem is { } item)
            _inventoryWidget.BindDataContext(null, item);
    }

    protected override void OnAboutToReleaseContext()
    {
        _multipleChestResourceData = null;
        _resourceAmountSlider.OnValueChanged = null;
        _resourceAmountSlider.ReleaseDataContext();

        // With the whole popup, its buttons go first.
        _inventoryWidget.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        if (_sliderProgress.MaxValue != m_context.MaxItemsToUse)
        {
            _sliderProgress.MaxValue = m_context.MaxItemsToUse;
            _sliderProgress.CurrentValue = Math.Clamp(_sliderProgress.CurrentValue, 1, Math.Max(1, m_context.MaxItemsToUse));
            m_context.AmountSelected = (int)_sliderProgress.CurrentValue;
        }

        _resourceAmountSlider.RefreshAppearance();
        var isComplete = m_context is { IsLumeracUse: false, ResourceType: ResourceSubtype.SpeedupToken, InstantCost.Amount: 0 };
        _animator.SetBool(ShowSliderParameter, m_context.MaxItemsToUse > 1);
        _animator.SetBool(CompleteParameter, isComplete);
        _animator.SetBool(CanFinishParameter, m_context.CanFinishJob);
        _animator.SetInteger(TypeParameter, !m_context.IsLumeracUse ? (int)(m_context.InventoryItem?.ClientSideType ?? 0)
            : (int)(m_context.ResourceType == ResourceSubtype.ResourceBatch ? Look.BuysResources : Look.Premium));
        _amountOwnedLabel.SetTextParameters(m_context.AmountOwned);
        ShowTotal();
        ShowButton(isComplete);
        if (m_context.IsLumeracUse)
            ShowLumeracUse();
        else
            _inventoryWidget.RefreshAppearance();
    }

    void ShowTotal()
    {
        if (m_context.InventoryItem is not { } item)
            return;

        var (text, total) = m_context.ResourceType switch
        {
            ResourceSubtype.SpeedupToken => (_totalTimeContext, LocaleUtilities.LocalizeTimeToDynamicDegrees(m_context.TimeSaved.TotalMilliseconds)),
            ResourceSubtype.PeaceShieldToken => (_totalShieldContext, LocaleUtilities.LocalizeTimeToDynamicDegrees((item.ResourceSpec.PeaceShieldParams?.DurationInSeconds ?? 0) * 1000.0)),
            ResourceSubtype.ResourceBatch => (_totalResourcesContext, AmountOf(item.ResourceSpec.BatchParams?.ResourceId, m_context.TotalAmount)),
            _ when m_context.IsDonationUse => (_totalPointsContext, (object)(m_context.AlliancePointsGained * m_context.AmountSelected)),
            _ => (null, "")
        };
        if (text == null)
            return;
        text.TextParameters = [total];
        _totalAmountLabel.SetContext(text);
    }

    void ShowButton(bool isComplete)
    {
        if (_multipleChestResourceData is { } chests)
        {
            chests.UpdateAmount(m_context.InstantCost!.Amount * m_context.AmountSelected);
            Show(_buyContext, chests, ButtonLayoutType.CostOnly, true);
        }
        else if (m_context.IsLumeracUse)
        {
            var isFree = ResourcesUtilities.IsNullOrFree(m_context.InstantCost);
            Show(isFree ? _useContext : _buyContext, isFree ? null : m_context.InstantCost, isFree ? ButtonLayoutType.LabelOnly : ButtonLayoutType.LabelAndCost, true);
        }
        else if (m_context.IsDonationUse)
        {
            var price = m_context.ActionCost[0];
            Show(_giveContext, price.Cost, ButtonLayoutType.LabelAndCost, m_context.MaxItemsToUse > 0);
        }
        else if (isComplete || m_context.AmountOwned >= m_context.AmountSelected && m_context.AmountSelected > 0)
        {
            Show(m_context.ResourceType == ResourceSubtype.PeaceShieldToken ? _shieldContext : _useContext, null, ButtonLayoutType.LabelOnly,
                !isComplete && m_context.HasPermisionToSpeedUpJob && m_context.MaxItemsToUse > 0);
        }
        else if (m_context.IsConvertible)
        {
            Show(_getAndUseContext, m_context.TotalCost, ButtonLayoutType.LabelAndCost, m_context.HasPermisionToSpeedUpJob);
        }
        else
        {
            Show(_goToShopContext, null, ButtonLayoutType.LabelOnly, Hub.InventoryManager.HasUse(m_context.InventoryItem!));
        }
    }

    void Show(LocaleTextContext words, ResourceData? price, ButtonLayoutType layout, bool isOn)
    {
        _button.OverrideTextContext(words);
        _button.OverrideLayout(layout);
        _button.OverrideResourceContext(price);
        _button.OverrideInteractable(isOn);
    }

    void ShowLumeracUse()
    {
        if (m_context is { ResourceType: ResourceSubtype.ResourceBatch, Resource: { } resource })
        {
            _useLumeracTextResourceBatch.TextParameters = [LocaleUtilities.Amount(resource)];
            _useLumeracLabel.SetContext(_useLumeracTextResourceBatch);
        }
        else
        {
            _useLumeracLabel.SetContext(_useLumeracText);
        }
    }

    static string AmountOf(long? resource, long amount) =>
        resource is { } id && OrvexApp.Service<SpecService>().GetResourceSpec(id) is { } spec ? LocaleUtilities.Amount(new ResourceData(spec, amount)) : "";

    void ItemChanged(int flags) => RefreshAppearance();

    void TimePassed(int flags) => ShowTotal();

    void SliderValueChanged()
    {
        m_context.AmountSelected = (int)_resourceAmountSlider.Value;
        RefreshAppearance();
    }

    void OnInputFieldClicked() => _inputPopup.LoadAndShowWithContext(new InputFieldPopupViewControllerContext
    {
        InputText = m_context.AmountSelected.ToString(CultureInfo.InvariantCulture), TitleLocaleContext = _inputTitleContext, CharacterValidation = TextValidation.Integer,
        ContentType = TextContent.Integer, CharacterLimit = _inputCharacterLimit, OnConfirmed = OnInputFieldConfirmed
    });

    /// <summary>Whatever is no amount stands for one.</summary>
    void OnInputFieldConfirmed(string text)
    {
        if (m_context != null)
            _resourceAmountSlider.Value = long.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var amount) && amount > 0 ? Math.Min(amount, m_context.MaxItemsToUse) : 1;
    }

    void UseButtonClicked()
    {
        var row = m_context;
        // What was missing is being bought.
        if (row.ActionTarget is not { } target || SemaphoreManager.IsActive(MessageBox.SemaphoreCategoryAsInt))
            return;

        if (row.IsLumeracUse && row.ResourceType == ResourceSubtype.ResourceBatch)
        {
            PurchaseResourcesWithLumerac();
            return;
        }

        var type = InventoryForPopup.ActionOf(target);
        if (row.IsLumeracUse)
        {
            row.ActionHandler.RequestAction(target, type, 0, row.ActionBehaviour, null);
            return;
        }

        var index = row.ResourceType == ResourceSubtype.SpeedupToken ? (int)row.TotalTime.TotalDuration.TotalSeconds
            : row.IsChestPurchase || row.ResourceType == ResourceSubtype.ResourceBatch ? row.AmountSelected
            : 0;

        // The row's own list is filled anew when the slider goes back.
        row.ActionHandler.RequestAction(target, row.ResourceType == ResourceSubtype.ResourceBatch ? ActionType.Purchase : type, index, [.. row.ActionCost], row.ActionBehaviour, null);
        if (m_context != null && !row.IsChestPurchase)
            _resourceAmountSlider.Value = 1;
    }

    void PurchaseResourcesWithLumerac()
    {
        if (m_context.TotalResourceRequired is { } required && _resourcesService.Required.TryConvertToResourceCost(required) is { } cost)
            Hub.InventoryManager.BuyRest(cost);
    }
}
