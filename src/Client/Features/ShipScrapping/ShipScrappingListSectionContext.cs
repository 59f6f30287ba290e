/*
 * Answers CanScrap for every ship, whatever hull and drydock are passed in.
 */
using Vantro.Client.Core;

namespace Vantro.Orvex.ShipScrapping;

[NotBuilt]
public class ShipScrappingListSectionContext
{
    public static ScrappingEligibilityStatus GetScrappingEligibilityStatus(long hullId, long drydockId) => ScrappingEligibilityStatus.CanScrap;
}
