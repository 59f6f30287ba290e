using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Boosts for sale that the player hasn't looked at. Gifts and those with chips count as long as they can be had.</summary>
public class ConsumablesPipManager() : ShopPipManager(ShopCategory.Consumables)
{
    public override void Initialize()
    {
        base.Initialize();
        Hear(ref SectionManager.Leaving, OnLeaveSection);
    }

    public override void Refresh()
    {
        foreach (var offer in Offers.Where(IsNew))
            SetNew(offer);
        Count();
    }

    /// <summary>The player has opened the shelf.</summary>
    public void ClearPips()
    {
        foreach (var offer in Offers.Where(static offer => !Stays(offer)))
            ClearNew(offer);
        PipType.Consumables.SetCount(Offers.Count(Stays));
    }

    static bool Stays(Bundle offer) => (offer.IsGift || offer.HasTessaricChips) && offer.CanBePurchased();

    void Count() => PipType.Consumables.SetCount(Offers.Count(static offer => Stays(offer) || IsNew(offer) && offer.CanBePurchased()));

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._04_SectionWasDeactivated && status is { CurrentSection: SectionID.Shop_List, NextSection: SectionID.Consumables })
            ClearPips();
        else
            Count();
        return CheckFeedback.Ignore;
    }
}
