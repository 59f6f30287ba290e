using System.Collections.Generic;

namespace Vantro.Orvex.Shop;

/// <summary>Owns the refinery's list: what it can do stands beside what it makes.</summary>
public class ShopRefiningListDirector : ShopListDirector
{
    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (_shopSectionContext is { } context)
            context.StatsProvider = StarbaseManager.Instance.GetRefineryModuleData();
        if (_retryContext == null)
            _retryContext = MakeRetryBox(RequestRefinedBundles);
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history)
    {
        if (status.CurrentSection == MySectionId && _shopSectionContext is { } context)
            context.SelectedTabIndex = 0;
        return base.GoBackBehaviour(status, history);
    }

    void RequestRefinedBundles()
    {
        if (SemaphoreManager.IsActive(SemaphoreGameEvent) || _shopSectionContext is not { } context)
            return;

        SemaphoreManager.RaiseSemaphore(SemaphoreGameEvent);
        SceneManager.FetchBundles(CurrencyType.Virtual.Key, context.ShopCategory.Key, new CallbackContainer<List<Bundle>>(OnBundleRequestSuccess, OnRefiningRequestFailed));
    }

    void OnRefiningRequestFailed(GSError? error)
    {
        ReleaseRequests();
        if (error != null && _shopSectionContext is { } context)
            context.PlayerChests = null;
    }
}
