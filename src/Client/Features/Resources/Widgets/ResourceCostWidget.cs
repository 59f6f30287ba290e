namespace Vantro.Client.UI;

/// <summary>A line of a price beside what the player owns. One that can't be paid leads to where the rest is.</summary>
public class ResourceCostWidget : Widget<ResourceCostData>, IDataContextProvider
{
    public enum ProgressValueType
    {
        Grade, Affortability
    }

    [Stored] bool _onlyShowOwned;

    /// <summary>The text of a line that shows only what is owned.</summary>
    [Stored] string _onlyShowOwnedIdentifier = "";
    [Stored(Optional = true)] TextLocalizer? _nameLocalizer;

    /// <summary>Gets the price and what is owned.</summary>
    [Stored] TextLocalizer _quantityLocalizer;
    [Stored] Label _quantityTextElement;
    [Stored] ImageSelector _imageLocalizer;
    [Stored] ColourSelector _imageColour;
    [Stored(Optional = true)] Animator? _statusAnimator;
    [Stored(Optional = true)] ProgressBarWidget? _progressBar;
    [Stored] ProgressValueType _progressValueType;
    [Stored(Optional = true)] TooltipTrigger? _tooltip;
    [Stored(Optional = true)] InventoryTooltipTriggerWidget? _inventoryTooltipTrigger;
    [Stored(Optional = true)] GenericButtonWidget? _popupTriggerButton;
    [Stored(Optional = true)] GenericButtonContext? _popupTriggerButtonContext;
    [Stored(Optional = true)] GradeSpriteSelector? _gradeSpriteSelector;
    [Stored(Optional = true)] GradeElement? _gradeElement;
    [Stored] Color _shortfallColor = Color.White;
    [Stored] Color _canAffordColor = Color.White;
    [Stored(Optional = true)] Material? _textMaterial;

    AnimatorParameterInfo _canAfford;
    AnimatorParameterInfo _rarityState;
    AnimatorParameterInfo _hasCost;
    ShortfallMaterial _shortfallMaterial;

    static InventoryManager Inventory => InventoryManager.Instance;

    protected override void OnCreated()
    {
        _hasCost = new AnimatorParameterInfo(_statusAnimator, "HasCost", true);
        _rarityState = new AnimatorParameterInfo(_statusAnimator, "RarityState");
        _canAfford = new AnimatorParameterInfo(_statusAnimator, "CanAfford");
        if (_onlyShowOwned)
            _quantityLocalizer.OverrideBaseIdentifier(_onlyShowOwnedIdentifier);
    }

    protected override void OnDidBindContext()
    {
        if (IsReactive)
            m_context.AddUpdateEvents(RefreshAppearance);
        if (_tooltip != null)
            TooltipNames.Fill(_tooltip, m_context.Spec);
        _inventoryTooltipTrigger.Present(this, Inventory.FindInventoryItemByRefId(InventoryId.Resources, m_context.Spec.Id));
        if (_popupTriggerButton != null)
        {
            OnClick(_popupTriggerButton, ShowPopup);
            _popupTriggerButton.BindDataContext(this, _popupTriggerButtonContext);
        }

        if (_gradeSpriteSelector != null)
            _gradeSpriteSelector.IsTerritoryCaptureResource = m_context.SubType == ResourceSubtype.TerritoryCapture;
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_progressBar != null)
            _progressBar.ReleaseDataContext();
        m_context.RemoveUpdateEvents(RefreshAppearance);
        if (_tooltip == null)
            return;
        TooltipNames.Fill(_tooltip, null);
        _tooltip.Enabled = false;
    }

    protected override void SetWidgetData()
    {
        var (canAfford, owned) = (m_context.CanAfford, m_context.Owned?.Amount ?? 0);
        if (_nameLocalizer != null)
        {
            _nameLocalizer.SceneObject.SetActive(true);
            _nameLocalizer.SetIdentifierParams(m_context.Spec.IdRefs?.LocaId ?? 0);
        }

        _quantityLocalizer.SceneObject.SetActive(true);
        if (_onlyShowOwned)
            _quantityLocalizer.SetTextParameters(owned);
        else
            _quantityLocalizer.SetTextParameters(m_context.Cost.Amount, owned);

        ColourQuantity(canAfford);
        _imageLocalizer.SceneObject.SetActive(true);
        ResourceSigns.Show(_imageLocalizer, _imageColour, m_context.Spec);

        _statusAnimator.SetParameter(_canAfford, canAfford);
        _statusAnimator.SetParameter(_rarityState, (int)m_context.Spec.Rarity);
        _statusAnimator.SetParameter(_hasCost, true);
        ShowProgress();
        if (_tooltip != null)
            _tooltip.Enabled = canAfford;
        if (_popupTriggerButton != null)
        {
            _popupTriggerButton.Enabled = !canAfford;
            _popupTriggerButton.SemaphoreButtonListener.Button.Enabled = !canAfford;
        }

        if (_gradeElement != null)
            _gradeElement.SetGradeValue(m_context.Owned?.Grade, m_context.Owned is null ? ResourceSubtype.None : m_context.SubType);
    }

    protected override void ClearWidgetData()
    {
        Hide(_nameLocalizer);
        Hide(_quantityLocalizer);
        Hide(_imageLocalizer);
        _quantityLocalizer.SetTextParameters(_onlyShowOwned ? [0] : [0, 0]);
        if (_progressBar != null)
        {
            _progressBar.ReleaseDataContext();
            _progressBar.SceneObject.SetActive(false);
        }

        if (_tooltip != null)
            _tooltip.Enabled = false;
        _statusAnimator.SetParameter(_hasCost, false);
        if (_inventoryTooltipTrigger != null)
            _inventoryTooltipTrigger.ReleaseDataContext();
        if (_popupTriggerButton != null)
            _popupTriggerButton.ReleaseDataContext();
        if (_gradeElement != null)
            _gradeElement.SetGradeValue(null, ResourceSubtype.None);
    }

    void ColourQuantity(bool canAfford)
    {
        _quantityTextElement.Color = canAfford ? _canAffordColor : _shortfallColor;
        if (canAfford)
            _shortfallMaterial.Remove(_quantityTextElement);
        else
            _shortfallMaterial.Put(_quantityTextElement, _textMaterial);
    }

    void ShowProgress()
    {
        if (_progressBar == null)
            return;

        _progressBar.SceneObject.SetActive(true);
        var ofCost = _progressValueType == ProgressValueType.Affortability;
        if (ofCost && m_context.Owned is null)
            _progressBar.ReleaseDataContext();
        else
            _progressBar.BindDataContext(DataProvider, ofCost ? m_context.CostProgress : m_context.Cost.Grade);
        if (ofCost || m_context.SubType == ResourceSubtype.TerritoryCapture)
            _progressBar.RefreshAppearance();
    }

    void ShowPopup()
    {
        if (m_context.IsNonConvertibleReqSatisfied())
            CostHelperUtility.Pay([m_context], static () => { });
        else
            Inventory.ShowNonConvertibleResourcePopup(m_context, null, null, InventoryManager.ButtonLayoutMode.CancelStore);
    }

    static void Hide(Behaviour? part)
    {
        if (part != null)
            part.SceneObject.SetActive(false);
    }
}
