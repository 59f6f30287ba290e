namespace Vantro.Orvex.Shop;

/// <summary>Owns the list of what lies in one bucket. Another shelf leads back to the usual list.</summary>
public class ShopBundleBucketDirector : ShopListDirector
{
    [Stored(Optional = true)] SectionID _normalListingSectionId = SectionID.Shop_List;

    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var argument = storage.LastTriggerArgs ?? storage.GetState(MySectionId);
        var context = (ShopSectionContext)base.InitializeLocalContext(storage)!;
        OpenBucket(context, argument);
        return context;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _shopSectionContext?.DirtyFlagsObservable.Subscribe(LeaveWithGroup, ShopSectionContext.Elements.CurrentGroup);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitCheckIfCurrentOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _shopSectionContext?.DirtyFlagsObservable.Unsubscribe(LeaveWithGroup);
        LeaveBucket(storage);
        return base.OnSectionExitCheckIfCurrentOkToLeave(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        PostClosed("close_shop_bucket");
        return Say(CheckFeedback.Ok, ref answer);
    }

    void LeaveWithGroup(int flags)
    {
        if (!MySectionId.IsCurrent || _shopSectionContext is not { } context)
            return;

        context.DirtyFlagsObservable.Unsubscribe(LeaveWithGroup);
        _normalListingSectionId.Enter(_shopCategories.GetBundleGroupForCategory(context.ShopCategory));
    }
}
