namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Leads to a tech, to improve it.</summary>
public class ForbiddenTechShowcaseSectionDirector : SectionDirectorLoadAndShow
{
    public ForbiddenTechShowcaseContext? ForbiddenTechShowcaseContext { get; private set; }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        ForbiddenTechShowcaseContext = ForbiddenTechManager.Instance.GetShowcaseSectionContext(storage.LastTriggerArgs as InventoryItem);
        storage.SetState(MySectionId, ForbiddenTechShowcaseContext);
        return ForbiddenTechShowcaseContext;
    }
}
