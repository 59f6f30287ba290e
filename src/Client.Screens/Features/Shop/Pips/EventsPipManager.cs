using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>What events sell, and the events that are on show.</summary>
public class EventsPipManager() : ShopPipManager(ShopCategory.Events)
{
    readonly HashSet<long> _showcaseEventIds = [];

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
        Hear(ref TournamentStaticEvents.ShowcaseEventNewFlagRaisedEvent, OnShowcaseRaised);
        Hear(ref TournamentStaticEvents.ShowcaseEventNewFlagClearedEvent, OnShowcaseCleared);
        Hear(ref TournamentStaticEvents.ShowcaseEventNewFlagPurgedEvent, OnShowcasePurged);
        Hear(ref SectionManager.Leaving, OnLeaveSection);
    }

    protected override void Clear() => _showcaseEventIds.Clear();

    public override void Refresh()
    {
        var affordable = Offers.Where(static offer => IsNew(offer) && offer.CanBePurchased()).ToList();
        affordable.ForEach(SetNew);
        PipType.EventStoreBundlesCanAfford.SetCount(affordable.Count);
        PipType.EventStoreBundlesAvailable.SetCount(Offers.Count);
        CountShowcase();
    }

    void OnResourcesChanged(PlayerResources resources) => Refresh();

    void OnShowcaseRaised(IList<ITournament> events)
    {
        _showcaseEventIds.UnionWith(events.Select(static shown => shown.NewFlagID));
        CountShowcase();
    }

    void OnShowcaseCleared(IList<ITournament> events) => OnShowcasePurged([.. events.Select(static shown => shown.NewFlagID)]);

    void OnShowcasePurged(IList<long> ids)
    {
        _showcaseEventIds.ExceptWith(ids);
        CountShowcase();
    }

    void CountShowcase() => PipType.TournamentShowcase.SetCount(_showcaseEventIds.Count);

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._04_SectionWasDeactivated && status.CurrentSection == SectionID.Tournament_Group_Selection && status.NextSection != SectionID.Shop_Showcase)
        {
            Offers.ToList().ForEach(ClearNew);
            Refresh();
        }

        return CheckFeedback.Ignore;
    }
}
