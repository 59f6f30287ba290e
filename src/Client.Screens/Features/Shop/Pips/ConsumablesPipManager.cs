using System.Linq;
using Vantro.Client.Sections;
using Vantro.Orvex.Shop;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Notifications;

/// <summary>Boosts for sale that the player hasn't looked at. Those with chips count as long as they can be bought.</summary>
public class ConsumablesPipManager() : ShopPipManager(ShopCategory.Consumables)
{
    public override void Initialize()
    {
        base.Initialize();
        SectionManager.Leaving += OnLeaveSection;
    }

    public override void Clear()
    {
        base.Clear();
        SectionManager.Leaving -= OnLeaveSection;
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
        foreach (var offer in Offers.Where(static offer => !(offer.HasTessaricChips && offer.CanBePurchased())))
            ClearNew(offer);
        PipType.Consumables.SetCount(Offers.Count(static offer => offer.HasTessaricChips && offer.CanBePurchased()));
    }

    void Count() => PipType.Consumables.SetCount(Offers.Count(static offer => offer.CanBePurchased() && (offer.HasTessaricChips || IsNew(offer))));

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._04_SectionWasDeactivated && status is { CurrentSection: SectionID.Shop_List, NextSection: SectionID.Consumables })
            ClearPips();
        else
            Count();
        return CheckFeedback.Ignore;
    }
}
