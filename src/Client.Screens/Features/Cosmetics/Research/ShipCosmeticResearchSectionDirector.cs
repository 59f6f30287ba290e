namespace Vantro.Orvex.Cosmetics;

/// <summary>Leads to the looks that can be researched, or to one of their tabs by its number. The way back leads to the same tab.</summary>
public class ShipCosmeticResearchSectionDirector : SectionDirectorLoadAndShow
{
    [Stored] LocaleTextContext _tabLocaleContext = null!;

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        var context = storage.LastTriggerArgs switch
        {
            ShipCosmeticsResearchContext given => given,
            int tab => new ShipCosmeticsResearchContext { SelectedTabIndex = tab },
            _ => new ShipCosmeticsResearchContext()
        };
        context.Populate(_tabLocaleContext);
        return context;
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        storage.SetState(MySectionId, _context);
        return base.OnSectionExitSleepOrDrop(status, storage, ref answer);
    }
}
