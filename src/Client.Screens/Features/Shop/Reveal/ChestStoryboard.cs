using System.Collections;
using System.Collections.Generic;

namespace Vantro.Orvex.Chests;

/// <summary>
/// A crate that was opened gives its things away one by one. Its animator stages it: it opens the screen with the cards, and says when the next one comes out;
/// the screen says when the player has seen it.
/// </summary>
public class ChestStoryboard : StoryboardBase<ChestActorDefinition>
{
    static readonly int Rarity = NameHash.Of("Rarity");
    static readonly int Joins = NameHash.Of("Joins");

    [Stored] GenericLoadAndShowUI _detailScreen;

    /// <summary>Whoever joins out of a crate.</summary>
    [Stored] ChestActorDefinition _officerActor;

    readonly ProgressData _progress = new(0, 0);
    List<InventoryItem> _filteredItemsForReveal = new(InventoryItem.MaxFilterListCapacity);
    ShopSectionContext? _shopSectionContext;
    Officer? _activeOfficer;
    AnimatorParameterInfo _waitParameter = new("Wait");
    AnimatorParameterInfo _hasNewOfficer = new("HasNewOfficer");
    AnimatorParameterInfo _remainingItemCount = new("RemainingItemCount");

    /// <summary>The card can be shown now.</summary>
    public HubEvent<InventoryItem?> ShowItemCardEvent;

    /// <summary>Raised when the sign that says "new" can be seen.</summary>
    public HubEvent<InventoryItem?> ShowNewMessageEvent;

    public override void TrySkipSequence() => TrySkip(false);

    /// <summary>The first card. All that the player is shown comes in the order of the context's list.</summary>
    public bool ShowFirst()
    {
        Refill();
        return ShowNext();
    }

    /// <returns>False after the last card.</returns>
    public bool ShowNext()
    {
        var left = (int)(_progress.MaxValue - _progress.CurrentValue);
        _animator.SetParameter(_remainingItemCount, left);
        if (left > 0)
        {
            _progress.CurrentValue++;
            var item = GetCurrentItem()!;
            _animator.SetParameter(_hasNewOfficer, item is { WasJustUnlocked: true, ItemType: InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard });
            _animator.SetIntegerSafe(Rarity, (int)(item.SourceItem ?? item).Rarity.Value);
        }
        else
        {
            _shopSectionContext?.Owner.TrySkipToSummary();
        }

        SetWaitFlag(false);
        return left > 0;
    }

    public InventoryItem? GetCurrentItem() => (int)_progress.CurrentValue - 1 is >= 0 and var place && place < _filteredItemsForReveal.Count ? _filteredItemsForReveal[place] : null;

    /// <param name="skipAll">Also the crates that wait. Those that the player has from elsewhere stay closed.</param>
    public bool TrySkip(bool skipAll) => _shopSectionContext is { } context
        && (skipAll && context.TargetBundle?.BundleType == BundleType.SoftCurrency ? context.Owner.TryOpenNext(true) : context.Owner.TrySkipToSummary());

    /// <summary>The player can't wait: what is staged now ends at once.</summary>
    public void Hurry() => _director!.NextSequence();

    /// <summary>Lets the person on the card step out.</summary>
    public void Welcome() => _animator.SetTriggerSafe(Joins);

    // The animator calls these.

    public void ShowDetailScreen() => _detailScreen.LoadAndShowWithContext(this);
    public void EnableWait() => SetWaitFlag(true);
    public void DisableWait() => SetWaitFlag(false);
    public void SetWaitFlag(bool value) => _animator.SetParameter(_waitParameter, value);
    public void TriggerShowItemCardEvent() => ShowItemCardEvent.Raise(GetCurrentItem());
    public void TriggerShowNewMessageEvent() => ShowNewMessageEvent.Raise(GetCurrentItem());
    public IProgressData GetProgressData() => _progress;

    public void SwapOfficer()
    {
        if (GetCurrentItem() is { ItemType: InventoryItemType.InventoryOfficerShard } shard)
            SetOfficer(shard.Officer);
    }

    protected override void SpawnInstance(SceneObject template, ChestActorDefinition actorData)
    {
        base.SpawnInstance(template, actorData);
        ShowRarity();
    }

    protected override void ResetStoryboardInternal()
    {
        _detailScreen.KillController();
        _activeOfficer = null;
        _shopSectionContext = _director!.DataContext as ShopSectionContext;
        ShowRarity();
        if (_shopSectionContext?.CurrentItemsList is not { } items)
            return;

        // The best comes last.
        items.SafeSort((IComparer)ShopSceneManager.RevealSequenceSortingFunction);
        Refill();
        _waitParameter.Rebind(_animator, true);
        _hasNewOfficer.Rebind(_animator, false);
        _remainingItemCount.Rebind(_animator, false);
        _animator.SetParameter(_hasNewOfficer, false);
        _animator.SetParameter(_remainingItemCount, _filteredItemsForReveal.Count);
    }

    /// <summary>The crate may come before or after what it is opened for.</summary>
    void ShowRarity()
    {
        if (_shopSectionContext?.TargetBundle is { } bundle && _director!.TryGetActor((int)ChestActorIds.Chest, out var chest) && chest.Instance.GetComponent<ChestVisual>() is { } visual)
            visual.Rarity = bundle.Rarity;
    }

    void Refill()
    {
        _filteredItemsForReveal.Clear();
        InventoryItem.GetItemsExcludingFilter(_shopSectionContext?.CurrentItemsList, ShowInInventoryRule.Hidden, ref _filteredItemsForReveal);
        (_progress.CurrentValue, _progress.MaxValue) = (0, _filteredItemsForReveal.Count);
    }

    void SetOfficer(Officer? officer)
    {
        if (officer == null || ReferenceEquals(officer, _activeOfficer) || !_director!.TryGetActor(_officerActor.ActorId, out var actor)
            || OfficerShowcaseStoryboard.LookOf(officer) is not { } look)
            return;

        _activeOfficer = officer;
        actor.Instance.GetComponent<StagePicture>()!.Show(look, isLocked: false, fromRight: false);
    }
}
