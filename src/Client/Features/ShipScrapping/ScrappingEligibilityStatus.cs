/*
 * Tells whether a ship can be scrapped or what prevents it; an unset value is 0, thus CanScrap.
 */
namespace Vantro.Orvex.ShipScrapping;

public enum ScrappingEligibilityStatus
{
    Unknown = -1, CanScrap, CannotScrap_Assigned, CannotScrap_LevelTooLow, CannotScrap_ScrappingLocked
}
