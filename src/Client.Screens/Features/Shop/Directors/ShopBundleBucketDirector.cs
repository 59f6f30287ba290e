using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.OrvexPlatform.Content;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Shop;

/// <summary>Owns the list of what lies in one bucket. Another shelf leads back to the usual list.</summary>
public class ShopBundleBucketDirector : ShopListDirector
{
    [Stored(Optional = true)] SectionID _normalListingSectionId = SectionID.Shop_List;

    /// <summary>The argument is the bucket, or its offers as a link brings them. Who comes back finds the one that he left.</summary>
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var argument = storage.LastTriggerArgs ?? storage.GetState(MySectionId);
        if ((argument as SceneArgs)?[ShopSceneManager.ShopBucketSceneArgumentsKey] is ShopBucketSceneArguments found)
        {
            var context = (ShopSectionContext)base.InitializeLocalContext(storage)!;
            context.BundleGroup = _shopCategories.GetBundleGroupForCategory(found.ShopCategory);
            context.SelectedBundleBucket = null;
            context.PlayerChests = found.BundleBucket.Bundles;
            context.SelectedBundleBucket = found.BundleBucket;
            return context;
        }

        var shared = (ShopSectionContext)base.InitializeLocalContext(storage)!;
        if (argument is Bucket bucket)
            shared.SelectedBundleBucket = shared.GetBundleBucketWithIdOf(bucket.Id);
        return shared;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _shopSectionContext?.DirtyFlagsObservable.Subscribe(LeaveWithGroup, ShopSectionContext.Elements.CurrentGroup);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitCheckIfCurrentOkToLeave(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (_shopSectionContext is { } context)
        {
            storage.SetState(MySectionId, context.SelectedBundleBucket?.Bucket);
            context.DirtyFlagsObservable.Unsubscribe(LeaveWithGroup);
            context.SelectedBundleBucket = null;
        }

        return base.OnSectionExitCheckIfCurrentOkToLeave(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        PostClosed("close_shop_bucket");
        return Say(CheckFeedback.Ok, ref answer);
    }

    void LeaveWithGroup(int flags)
    {
        if (Hub.SectionManager.CurrentSection != MySectionId || _shopSectionContext is not { } context)
            return;

        context.DirtyFlagsObservable.Unsubscribe(LeaveWithGroup);
        Hub.SectionManager.TriggerSectionChange(_normalListingSectionId, _shopCategories.GetBundleGroupForCategory(context.ShopCategory));
    }
}
