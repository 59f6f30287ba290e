/*
 * Drives an inventory tile from its bound item. OnCreated prepares the animator parameters,
 * OnDidBindContext hooks up the clicks and the optional id widget, and SetWidgetData sends the
 * item's state to the animator and sets the use button. Clicks lead on to a details popup or to
 * the resource action handler. The animator and the child widgets are optional, so a template
 * without one skips that step.
 */
namespace Vantro.Orvex.Inventories;

/// <summary>
/// A thing in a list: its animator hears what kind it is, how rare, how many there are and whether it is new. Its button does what the thing is for,
/// and isn't there when there is nothing to do.
/// </summary>
public class InventoryBaseWidget : Widget<InventoryItem>
{
    const int Missing = 2;
    const int IconStateUnlocked = 1;

    [Stored(Optional = true)] IdRefsWidget? _idRefsWidget;
    [Stored(Optional = true)] SemaphoreButtonListener? _selectionButton;
    [Stored(Optional = true)] protected Animator? _animator;
    [Stored(Optional = true)] GenericButtonWidget? _getMoreButton;

    /// <summary>Shows all that there is to know about the thing.</summary>
    [Stored(Optional = true)] GenericButtonWidget? _detailsButton;

    /// <summary>What the button says, by the kind of the thing.</summary>
    [Stored(Optional = true)] LocaleTextContext? _getMoreText;
    [Stored] bool _imageOnly;
    [Stored] bool _enableVFX;

    AnimatorParameterInfo _ribbon;
    AnimatorParameterInfo _rarity;
    AnimatorParameterInfo _hasVfx;
    AnimatorParameterInfo _type;
    AnimatorParameterInfo _subType;
    AnimatorParameterInfo _isNegativeReward;
    AnimatorParameterInfo _isImageOnly;
    AnimatorParameterInfo _hasResource;
    AnimatorParameterInfo _quantityLabel;
    AnimatorParameterInfo _iconState;
    AnimatorParameterInfo _avatarUnlocked;

    /// <summary>
    /// The parameters are made even when there is no animator; SetWidgetData and ClearWidgetData
    /// check for one before they use them.
    /// </summary>
    protected override void OnCreated()
    {
        _ribbon = new AnimatorParameterInfo(_animator, "Ribbon", true);
        _rarity = new AnimatorParameterInfo(_animator, "Rarity");
        _hasVfx = new AnimatorParameterInfo(_animator, "HasVFX");
        _type = new AnimatorParameterInfo(_animator, "Item.Type");
        _subType = new AnimatorParameterInfo(_animator, "Item.SubType");
        _isNegativeReward = new AnimatorParameterInfo(_animator, "IsNegativeReward");
        _isImageOnly = new AnimatorParameterInfo(_animator, "ImageOnly");
        _hasResource = new AnimatorParameterInfo(_animator, "HasResource");
        _quantityLabel = new AnimatorParameterInfo(_animator, "EnableRedLabel");
        _iconState = new AnimatorParameterInfo(_animator, "IconState");
        _avatarUnlocked = new AnimatorParameterInfo(_animator, "AvatarUnlocked");
    }

    /// <summary>The tile itself was clicked.</summary>
    protected virtual void OnButtonClickedEventCallback()
    {
    }

    protected override void OnDidBindContext()
    {
        if (_idRefsWidget != null && m_context.IdRefs is { } names)
            _idRefsWidget.BindDataContext(DataProvider, names);
        if (_selectionButton != null)
            Hear(_selectionButton.onClick, OnButtonClickedEventCallback);
        OnClick(_detailsButton, DetailsClicked);
        // Only the setup of the use button may follow this return; what other tiles need as well
        // belongs above it.
        if (_getMoreButton == null)
            return;

        // The category comes from the item, so it is set anew at each bind.
        _getMoreButton.SemaphoreButtonListener.SetSemaphoreIdentifiers(InventoryManager.CategoryOf(m_context), 0);
        OnClick(_getMoreButton, GetMoreClicked);
    }

    protected override void OnAboutToReleaseContext()
    {
        if (_idRefsWidget != null)
            _idRefsWidget.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        if (_idRefsWidget != null)
            _idRefsWidget.RefreshAppearance();
        // Comes before the animator check, so that a tile without an animator still gets its
        // button right.
        ShowButton();
        if (_animator == null)
            return;

        var isReward = m_context.IsRewardOrShopItem;
        var isNew = m_context.IsNew;
        if (m_context.Cosmetic is { } cosmetic)
        {
            _animator.SetParameter(_subType, (int)cosmetic.Type);
            var isLocked = Hub.InventoryManager.IsCosmeticLocked(cosmetic);
            // For a cosmetic this replaces the item's own IsNew: it must be unlocked, require the
            // inventory and carry the new flag under its RefId. A locked one therefore sets
            // neither Ribbon nor AvatarUnlocked, and an unlocked one sets exactly one of the two.
            isNew = !isLocked && cosmetic.InventoryRequired && NewFlagType.InventoryItemCosmetics.IsNew(m_context.RefId);
            _animator.SetParameter(_avatarUnlocked, !isLocked && !isNew);
        }
        else
        {
            _animator.SetParameter(_hasVfx, _enableVFX);
        }

        _animator.SetParameter(_ribbon, isNew);
        _animator.SetParameter(_rarity, (int)m_context.Rarity.Value);
        _animator.SetParameter(_type, (int)m_context.ClientSideType);
        // A resource with Amount -50 counts as negative only as a reward or shop item; elsewhere
        // the same amount gives false.
        _animator.SetParameter(_isNegativeReward, isReward && m_context is { ClientSideType: InventoryItemType.InventoryResource, Amount: < 0 });
        _animator.SetParameter(_isImageOnly, _imageOnly);
        // An owned item with Amount 3 gives 0, and one with Amount 0 gives Missing. A reward or
        // shop item gives 0 whatever its amount, since the player needn't have it yet.
        _animator.SetParameter(_hasResource, m_context.Amount > 0 || isReward ? 0 : Missing);
        // Looks at the amount alone, so a reward with Amount 0 sets this although HasResource is 0
        // for it.
        _animator.SetParameter(_quantityLabel, m_context.Amount == 0);

        // The state is also taken back: the tile may have shown another thing before.
        _animator.SetParameter(_iconState, m_context is { ItemType: InventoryItemType.InventoryBlueprint, IsInstanceUnlocked: true } ? IconStateUnlocked : -1);
    }

    protected override void ClearWidgetData()
    {
        // Only the ribbon is reset here; the other parameters keep their values until
        // SetWidgetData writes them again.
        if (_animator != null)
            _animator.SetParameter(_ribbon, false);
    }

    void ShowButton()
    {
        if (_getMoreButton == null)
            return;

        // The manager decides whether there is anything to do. Without a use the button is hidden
        // and its text left alone; without _getMoreText it is shown with the text that it has.
        var hasUse = Hub.InventoryManager.HasUse(m_context);
        _getMoreButton.SceneObject.SetActive(hasUse);
        if (!hasUse || _getMoreText == null)
            return;
        // A new context is built from the stored one, so this item's identifiers and amount are
        // set on the new one and the template's text stays as it was.
        _getMoreButton.OverrideTextContext(new LocaleTextContext(_getMoreText)
        {
            IdentifierParameters = InventoryManager.WordsOfUse(m_context), TextParameters = [m_context.Amount]
        });
    }

    void DetailsClicked()
    {
        // Forbidden tech has a details popup of its own; other items share the general one.
        if (m_context.ForbiddenTech != null)
            ForbiddenTechManager.Instance.ShowDetailsPopUp(m_context);
        else
            Popups.ShowItemDetailView(m_context);
    }

    /// <summary>How many packages are opened, the player says in a popup.</summary>
    void GetMoreClicked() => Hub.App.ActionHandlerRegistry.GetHandler(Domain.Resources)?.RequestAction(
        m_context, m_context.ClientSideType == InventoryItemType.InventoryResourceBatch ? ActionType.Claim : m_context.InventoryAction, 0, ActionBehaviour.Default, null);
}
