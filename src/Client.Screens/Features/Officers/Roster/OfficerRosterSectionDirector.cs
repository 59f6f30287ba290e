namespace Vantro.Orvex.Officers;

/// <summary>Leads to all officers. The way back leads to the same rows; any other way finds the list as new.</summary>
public class OfficerRosterSectionDirector : OfficerSectionDirector
{
    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isReady = base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (!status.isGoBackStep && _inventorySectionContext is { } officers && officers.SortOptions != null)
        {
            (officers.SortOptions.SelectedSortingOptionIndex, officers.SortOptions.SelectedSortDirection) = (0, SortDirection.Ascending);
            officers.Sort();
            officers.CurrentInventoryItemIndex = 0;
            CarouselIndexPositionManager.Instance.ClearCarouselIndexPosition(CarouselId.Officers);
        }

        return isReady;
    }
}
