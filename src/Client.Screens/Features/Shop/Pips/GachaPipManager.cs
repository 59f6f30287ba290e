using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Ways to meet an officer that cost nothing.</summary>
public class GachaPipManager() : ShopPipManager(ShopCategory.Gacha)
{
    static SectionManager Sections => Hub.SectionManager;

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        Hear(ref Sections.OnLeaveSection, OnLeaveSection);
    }

    protected override void Clear() => TutorialManager.OnTutorialCompleted -= OnTutorialCompleted;

    public override void Refresh() => PipType.RecruitableOfficers.SetCount(Offers.Count(static offer => offer.IsGift && offer.CanBePurchased()));

    /// <summary>The player has looked at them.</summary>
    public void ClearPips() => Offers.ToList().ForEach(ClearNew);

    protected override void OnGameSessionStarted()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        if (TutorialManager.IsActive)
            TutorialManager.OnTutorialCompleted += OnTutorialCompleted;
        else
            FetchBundles();
    }

    protected override void OnListReady(ShopCategory category, IList<Bundle> offers)
    {
        if (category != ShopCategory.Gacha)
            return;
        foreach (var offer in offers.Where(static offer => !NewFlagType.AffordableStoreItem.IsKnown(offer.Id)))
            SetNew(offer);
        Refresh();
    }

    void OnTutorialCompleted()
    {
        TutorialManager.OnTutorialCompleted -= OnTutorialCompleted;
        OnGameSessionStarted();
    }

    void OnResourcesChanged(PlayerResources resources) => Refresh();

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && status.PreviousSection is SectionID.Shop_List or SectionID.OfficerInventory
            && (SectionSceneChangeController.IsNavigationSection(status.NextSection) || SectionSceneChangeController.IsStarbaseSection(status.NextSection)))
            ClearPips();
        return CheckFeedback.Ignore;
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._04_SectionWasDeactivated && status is { CurrentSection: SectionID.Shop_List, NextSection: SectionID.OfficerInventory })
            ClearPips();
        return CheckFeedback.Ignore;
    }
}
