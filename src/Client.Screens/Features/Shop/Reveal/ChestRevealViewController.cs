using System.Collections;

namespace Vantro.Orvex.Shop;

/// <summary>What comes out of a crate, a card for each thing. A tap anywhere turns the next one.</summary>
public class ChestRevealViewController : ViewController<ChestStoryboard>
{
    static readonly int _skipTriggerHash = NameHash.Of("SkipTrigger");
    static readonly int _showGradeAnimHash = NameHash.Of("ShowGrade");

    [Stored] InventoryItemInfoWidget _inventoryItemInfoWidget;

    /// <summary>What the player gets instead of a thing that is of no use any more.</summary>
    [Stored] InventoryItemInfoWidget _convertedInventoryItemInfoWidget;
    [Stored] Animator _animator;
    [Stored] GenericButtonWidget _skipButton;
    [Stored] Button _skipCurrentTileButton;
    [Stored] BackButtonViewController _back;
    [Stored] ProgressBarWidget _progress;
    [Stored] VisibilityController _itemVisibilityController;
    [Stored] ProgressBarWidget _shardBar;

    /// <summary>Seconds from the full bar to the officer who joins.</summary>
    [Stored] float _unlockAnimationDelay = 1;
    [Stored] Animator _officerUnlockAnimator;

    AnimatorParameterInfo _isNewParameterInfo = new("Item.IsNewFlag");
    AnimatorParameterInfo _itemTypeParameterInfo = new("Item.Type");
    AnimatorParameterInfo _itemConvertParameterInfo = new("Item.Convert");
    AnimatorParameterInfo _itemShowNextParameterInfo = new("Item.ShowNext");
    AnimatorParameterInfo _messageShowTrigger = new("Message.ShowTrigger");
    AnimatorParameterInfo _officerUnlockedParam = new("Unlocked");
    AnimatorParameterInfo _iconStateParameterInfo = new("IconState");
    Routine? _unlockRoutine;
    InventoryItem? _currentItem;

    bool NeedUnlockOfficerAnimation => _currentItem is { ItemType: InventoryItemType.InventoryOfficerShard, WasJustUnlocked: true };

    protected override void OnEnabled()
    {
        OnClick(_skipButton, Finish);
        OnClick(_skipCurrentTileButton, Progress);
        Hear(ref _back.OnBackButtonClicked, OnBackKey);
    }

    protected override void AboutToShow()
    {
        _isNewParameterInfo.Rebind(_animator, true);
        _itemTypeParameterInfo.Rebind(_animator, false);
        _itemConvertParameterInfo.Rebind(_animator, false);
        _itemShowNextParameterInfo.Rebind(_animator, false);
        _messageShowTrigger.Rebind(_animator, false);
        _officerUnlockedParam.Rebind(_officerUnlockAnimator, true);
        _iconStateParameterInfo.Rebind(_officerUnlockAnimator, false);
        if (CanvasContext == null)
            return;

        _progress.Present(this, CanvasContext.GetProgressData());
        Hear(ref _itemVisibilityController.DidShowEvent, DidShowItemEventHandler);
        Hear(ref _itemVisibilityController.DidHideEvent, DidHideItemEventHandler);
        Hear(ref CanvasContext.ShowItemCardEvent, OnShowItemCardCallback);
        Hear(ref CanvasContext.ShowNewMessageEvent, OnShowNewMessageCallback);
        if (CanvasContext.ShowFirst())
            SetupItem(CanvasContext.GetCurrentItem());
        else
            ReleaseDataContext();
    }

    protected override void AboutToHide() => StopRoutine(_unlockRoutine);

    void Finish()
    {
        if (CanvasContext == null || CanvasContext.TrySkip(true))
            ReleaseDataContext();
    }

    bool OnBackKey()
    {
        Finish();
        return false;
    }

    /// <summary>The first tap ends the entrance of a card, the next one the card.</summary>
    void Progress()
    {
        if (_itemVisibilityController.VisibilityState == VisibilityState.Visible)
            _itemVisibilityController.Hide();
        else if (_itemVisibilityController.VisibilityState == VisibilityState.Show)
            _animator.SetTriggerSafe(_skipTriggerHash);
    }

    void SetupItem(InventoryItem? item)
    {
        DropItem();
        var shown = _currentItem = item?.SourceItem ?? item;
        _inventoryItemInfoWidget.Present(this, shown);
        _convertedInventoryItemInfoWidget.Present(this, item == shown ? null : item);
        _shardBar.Present(this, shown?.GetProgress(InventoryItemViewState.CurrentInstanceShard) is LerpableProgressData shards ? shards.PreviousValues : null);
        _officerUnlockAnimator.RebindWrapper();
        if (shown is { IsInstanceUnlocked: true, WasJustUnlocked: false })
            _officerUnlockAnimator.SetParameter(_iconStateParameterInfo, 1);
        _animator.SetParameter(_itemTypeParameterInfo, (int)(shown?.ItemType ?? InventoryItemType.InventoryUndefined));
        _animator.SetParameter(_isNewParameterInfo, shown != null && IsNew(shown));
        _animator.SetTriggerSafe(_itemShowNextParameterInfo.ParameterNameHash);
        _animator.SetBoolSafe(_showGradeAnimHash, shown is { ItemType: InventoryItemType.InventoryResource, ResourceData.IsMaterial: true });
        if (item != shown)
            _animator.SetTriggerSafe(_itemConvertParameterInfo.ParameterNameHash);
    }

    static bool IsNew(InventoryItem item) =>
        item.ItemType is InventoryItemType.InventoryOfficerShard or InventoryItemType.InventoryForbiddenTechShard ? item.WasJustUnlocked : item.MetadataParams?.IsNew == true;

    void DropItem()
    {
        StopRoutine(_unlockRoutine);
        _inventoryItemInfoWidget.Drop();
        _convertedInventoryItemInfoWidget.Drop();
        _shardBar.Drop();
        _currentItem = null;
    }

    void OnShowItemCardCallback(InventoryItem? item)
    {
        if (_currentItem == null)
            return;
        _progress.RefreshAppearance();
        _itemVisibilityController.Show((int)_currentItem.Rarity.Value);
    }

    void OnShowNewMessageCallback(InventoryItem? item) => _animator.SetTriggerSafe(_messageShowTrigger.ParameterNameHash);

    void DidShowItemEventHandler(IVisibilityHandler card, object? context) => TriggerShardBarAnimation();

    void DidHideItemEventHandler(IVisibilityHandler card, object? context)
    {
        if (CanvasContext.ShowNext())
            SetupItem(CanvasContext.GetCurrentItem());
        else
            ReleaseDataContext();
    }

    /// <summary>The bar goes on from what there was before, and with the last shard somebody joins.</summary>
    void TriggerShardBarAnimation()
    {
        if (_currentItem?.GetProgress(InventoryItemViewState.CurrentInstanceShard) is not { } shards)
            return;

        _shardBar.Present(this, shards);
        _shardBar.RefreshAppearance();
        if (!NeedUnlockOfficerAnimation)
            return;

        _currentItem.Officer.JustUnlocked = false;
        _unlockRoutine = StartRoutine(ScheduleOfficerUnlockAnimation());
    }

    IEnumerator ScheduleOfficerUnlockAnimation()
    {
        yield return _unlockAnimationDelay;

        // The officer's picture has colours now.
        var shown = _currentItem;
        _inventoryItemInfoWidget.Drop();
        _inventoryItemInfoWidget.Present(this, shown);
        _officerUnlockAnimator.SetTriggerSafe(_officerUnlockedParam.ParameterNameHash);
        CanvasContext.Welcome();
    }

    void ReleaseDataContext()
    {
        DropItem();
        canvasController.Hide();
    }
}
