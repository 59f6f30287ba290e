/*
 * Supplies a search context whose coordinate fields begin with 120 and -80.
 */
namespace Vantro.Orvex.Bookmarks;

public sealed class SearchCoordinatesViewControllerSample : ScreenSample
{
    public override object Make() => new CoordinateSearchContext { DefaultXCoordinate = "120", DefaultYCoordinate = "-80" };
}
