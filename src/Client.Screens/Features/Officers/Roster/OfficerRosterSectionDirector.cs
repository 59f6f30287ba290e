namespace Vantro.Orvex.Officers;

/// <summary>Leads to all officers. The way back from one of them leads to the same rows; from elsewhere the list begins anew.</summary>
public class OfficerRosterSectionDirector : OfficerSectionDirector
{
    [Stored] SectionID _keepSelectedIndiceseOnEnterSection = SectionID.OfficerShowcase;

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (status.NextSection != _keepSelectedIndiceseOnEnterSection && _inventorySectionContext is { } officers && officers.SortOptions != null)
        {
            (officers.SortOptions.SelectedSortingOptionIndex, officers.SortOptions.SelectedSortDirection) = (0, SortDirection.Ascending);
            officers.Sort();
            officers.CurrentInventoryItemIndex = 0;
            CarouselIndexPositionManager.Instance.ClearCarouselIndexPosition(CarouselId.Officers);
        }

        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
