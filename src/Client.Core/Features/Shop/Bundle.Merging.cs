using System;
using System.Globalization;

namespace Vantro.OrvexPlatform.Content;

/// <summary>How an offer follows what the server says, and the time.</summary>
public partial class Bundle
{
    /// <summary>Takes over all that a newer version says. False for another offer.</summary>
    public bool TryUpdate(Bundle platformChest, InventoryService? inventoryService, ResourcesService? resourcesService)
    {
        if (platformChest.BundleId != BundleId)
        {
            Debug.LogErrorFormat("Unable to update bundle with ID {0} as the passed element returned from platform does not have the right ID.", BundleId);
            return false;
        }

        var isNews = !Equals(platformChest);

        // A merge would keep what the newer version has no longer, and add its prices to the old ones.
        Cost.Clear();
        Cost.Add(platformChest.Cost);
        Requirements.Clear();
        Requirements.Add(platformChest.Requirements);
        (BundleTypeString, Priority, SortOrder, IsSpecial) = (platformChest.BundleTypeString, platformChest.Priority, platformChest.SortOrder, platformChest.IsSpecial);
        (Category, Metadata, Content, Hinting) = (platformChest.Category, platformChest.Metadata, platformChest.Content, platformChest.Hinting);
        (ExternalId, OldExternalId, OfferDetails) = (platformChest.ExternalId, platformChest.OldExternalId, platformChest.OfferDetails);
        (IsPlayerlifecycle, AllowCustomQuantity) = (platformChest.IsPlayerlifecycle, platformChest.AllowCustomQuantity);
        Complete();
        PopulateClientData(inventoryService, resourcesService);
        if (isNews)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.OFFER);
        return true;
    }

    /// <summary>Counts what was bought; the server's next word tells what is left.</summary>
    public void CountPurchase(uint quantity)
    {
        if (_amount < 1)
            return;
        Amount -= quantity;
        if (OfferDetails is { } details)
            details.ValidCount = (int)_amount;
    }

    /// <summary>The server sells it no more. Whoever still shows it shows that none are left.</summary>
    public void Withdraw()
    {
        (Amount, OfferDetails.ValidCount) = (0, 0);
        EvaluateState(DateTimeUtils.UtcNow);
    }

    /// <summary>True when one has run out. Listeners hear of that when somebody triggers the observable.</summary>
    public bool TickTimer(float deltaTime)
    {
        var hasChanged = Tick(_cooldownTimerData, deltaTime) | Tick(_expiryTimerData, deltaTime);
        if (hasChanged)
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.TIMER);
        return hasChanged;
    }

    /// <summary>True when its state has changed.</summary>
    static bool Tick(TimerDataContext? timer, float deltaTime)
    {
        if (timer == null)
            return false;
        var state = timer.TimerState;
        if (timer.Tick(deltaTime))
            timer.DirtyFlagsObservable.TriggerReactiveEvent();
        return timer.TimerState != state;
    }

    partial void OnMergeFrom(Bundle other) => Complete();

    /// <summary>Works out what follows from the server's words.</summary>
    void Complete()
    {
        // An offer without details can be had as often as one likes. In those that came, 0 means none: it isn't sent.
        OfferDetails ??= new OfferDetails { ValidCount = -1 };
        _amount = OfferDetails.ValidCount;
        SingleItemQuantity = Content?.Static?.Items is [var only] ? only.Quantity : -1;
        BundleType = BundleTypeString;
        IdRefs.LocaId = BundleId;
        IdRefs.LocaStringId = BundleId.ToString(CultureInfo.InvariantCulture);
        if (Metadata != null)
            (IdRefs.ArtStringId, IdRefs.ArtFileReference) = (Metadata.AssetId, Metadata.AssetFilename);
        var (from, until) = (OfferDetails.ValidFrom, OfferDetails.ValidUntil);
        Follow(ref _cooldownTimerData, default, from > DateTimeUtils.UtcNow ? from : default);
        Follow(ref _expiryTimerData, from, until);
        TickTimer(0);
        CheckForShopRequirements();
    }

    /// <summary>Clocks are bound to the timer: it stays the same object as long as there is something to count.</summary>
    void Follow(ref TimerDataContext? timer, DateTime start, DateTime due)
    {
        if (due == default ? timer == null : timer?.DueTime == due && (start == default || timer.StartTime == start))
            return;

        if (due == default)
            timer = null;
        else if (timer == null)
            timer = start == default ? new TimerDataContext(due) : new TimerDataContext(start, due);
        else if (start == default)
            timer.SetNewData(due, TimerTypes.Date);
        else
            timer.SetNewData(start, due);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.TIMER);
    }
}
