using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Notifications;

/// <summary>Boosts for sale that the player hasn't looked at. Those with chips count as long as he can buy them.</summary>
public class ConsumablesPipManager() : ShopPipManager(ShopCategory.Consumables)
{
    public override void Initialize()
    {
        base.Initialize();
        Hub.SectionManager.OnLeaveSection += OnLeaveSection;
    }

    public override void Clear()
    {
        base.Clear();
        Hub.SectionManager.OnLeaveSection -= OnLeaveSection;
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
        Set(PipType.Consumables, Offers.Count(static offer => offer.HasTessaricChips && offer.CanBePurchased()));
    }

    void Count() => Set(PipType.Consumables, Offers.Count(static offer => offer.CanBePurchased() && (offer.HasTessaricChips || IsNew(offer))));

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._04_SectionWasDeactivated && status is { CurrentSection: SectionID.Shop_List, NextSection: SectionID.Consumables })
            ClearPips();
        else
            Count();
        return CheckFeedback.Ignore;
    }
}
