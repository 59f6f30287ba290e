namespace Vantro.Orvex.Officers;

/// <summary>Leads to all officers. The way back from one of them leads to the same rows; from elsewhere the list begins anew.</summary>
public class OfficerRosterSectionDirector : OfficerSectionDirector
{
    [Stored] SectionID _keepSelectedIndiceseOnEnterSection = SectionID.OfficerShowcase;

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        var isReady = base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (status.CurrentSection != _keepSelectedIndiceseOnEnterSection && _inventorySectionContext is { } officers && officers.SortOptions != null)
        {
            (officers.SortOptions.SelectedSortingOptionIndex, officers.SortOptions.SelectedSortDirection) = (0, SortDirection.Ascending);
            officers.Sort();
            officers.CurrentInventoryItemIndex = 0;
            CarouselIndexPositionManager.Instance.ClearCarouselIndexPosition(CarouselId.Officers);
        }

        return isReady;
    }
}
