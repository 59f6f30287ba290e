namespace Vantro.Orvex.PlayerAvatars;

/// <summary>Lets the player choose a portrait and its frame: what is picked is shown at once, and worn after a press.</summary>
public class PlayerAvatarsSelectionViewController : ViewController<PlayerAvatarsSelectionContext>
{
    [Stored] FrameAndAvatarWidget _avatarWidget;
    [Stored] SelectableListBase _scroller;
    [Stored] TextLocalizer _nameLabel;
    [Stored] TextLocalizer _rarityLabel;
    [Stored] TextLocalizer _descriptionLabel;
    [Stored] GenericButtonWidget _genericButtonWidget;
    [Stored] PlayerAvatarLocaleSettings _localeSettings;
    [Stored] TabBarViewController _tabBarViewController;

    FrameAndAvatarContext? _selectedItemContext;

    protected override void AboutToShow()
    {
        if (CanvasContext == null)
            return;

        _avatarWidget.Present(this, CanvasContext.CurrentPlayerAvatar);
        _genericButtonWidget.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)SectionID.AvatarSelection, (int)GameEvents.UI_AVATARS_EQUIP);
        OnClick(_genericButtonWidget, OnAssignButtonClicked);
        Hear(ref _scroller.SelectedElementChangedEvent, OnElementSelected);
        Hear(ref _tabBarViewController.DidChangeSelectedTabEvent, OnTabChanged);
        PopulateScroller();
    }

    protected override void AboutToHide()
    {
        // What lies behind the other tab is still new.
        CanvasContext?.Choices.ForEach(ClearNewFlag);
        _scroller.ClearContents();
        _avatarWidget.Drop();
    }

    /// <summary>What was tried on there and not chosen is taken off.</summary>
    void OnTabChanged(int tab, object? button)
    {
        CanvasContext.Choices.ForEach(ClearNewFlag);
        CanvasContext.SelectedTabIndex = tab;
        CanvasContext.ResetSelectedPlayerAvatar();
        PopulateScroller();
    }

    void PopulateScroller()
    {
        _scroller.ClearAndGenerateContents(this, CanvasContext.Choices);
        var worn = CanvasContext.CurrentlyEquippedIndex;
        _selectedItemContext = worn < 0 ? null : CanvasContext.Choices[worn];
        _scroller.SelectElement((object?)_selectedItemContext);
        ShowPicked();
    }

    void OnElementSelected(int index, object? picked)
    {
        if (picked is not FrameAndAvatarContext choice || choice == _selectedItemContext)
            return;

        _selectedItemContext = choice;
        CanvasContext.Try(choice);
        ClearNewFlag(choice);
        ShowPicked();
    }

    void ShowPicked()
    {
        var isFrame = _selectedItemContext?.Type == CosmeticType.Frame;
        var item = isFrame ? _selectedItemContext!.FrameItem : _selectedItemContext?.AvatarItem;
        _nameLabel.SetShown(item != null);
        _rarityLabel.SetShown(item is { Rarity: > 0 });
        if (item != null)
        {
            _nameLabel.SetContext(Of(isFrame ? _localeSettings.FrameNameTemplate : _localeSettings.AvatarNameTemplate, item.IdRefs.LocaId));
            var description = Of(isFrame ? _localeSettings.FrameDescriptionTemplate : _localeSettings.AvatarDescriptionTemplate, item.IdRefs.LocaId);
            _descriptionLabel.SetShown(LocaleUtilities.HasTranslation(description));
            _descriptionLabel.SetContext(description);
            _rarityLabel.SetContext(Of(_localeSettings.RarityTemplate, item.Rarity));
        }

        var button = _selectedItemContext?.Equipped != false ? _localeSettings.CurrentButtonContext
            : _selectedItemContext.Locked ? _localeSettings.LockedButtonContext
            : _localeSettings.EquipButtonContext;
        _genericButtonWidget.OverrideTextContext(button.MainTextContext);
        _genericButtonWidget.OverrideInteractable(button.Interactable);
    }

    void OnAssignButtonClicked()
    {
        if (_selectedItemContext is { Locked: false } picked)
            InventoryManager.Instance.ChangeUserProfileAvatar(CanvasContext.CurrentPlayerAvatar, picked.Type, new CallbackContainer<long>(_ => OnEquipped(), _ => OnEquipped()));
    }

    void OnEquipped()
    {
        if (CanvasContext == null)
            return;

        CanvasContext.ResetSelectedPlayerAvatar();
        // The player may have picked another one meanwhile.
        if (_selectedItemContext != null)
            CanvasContext.Try(_selectedItemContext);
        ShowPicked();
    }

    static void ClearNewFlag(FrameAndAvatarContext choice)
    {
        if (NewFlagType.InventoryItemCosmetics.IsNew(choice.NewFlagID))
            NewFlagType.InventoryItemCosmetics.SetSeen(choice.NewFlagID);
    }

    static LocaleTextContext Of(LocaleTextContext template, object id) => new(template) { IdentifierParameters = [id] };
}
