/*
 * Builds the showcase context from the inventory item that came as the trigger argument, keeps it
 * for readers and stores its tech as the section's state. An argument of another type reaches the
 * manager as null.
 */
namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>Leads to a tech, to improve it.</summary>
public class ForbiddenTechShowcaseSectionDirector : SectionDirectorLoadAndShow
{
    public ForbiddenTechShowcaseContext? ForbiddenTechShowcaseContext { get; private set; }

    protected override object InitializeLocalContext(SectionStorage storage)
    {
        ForbiddenTechShowcaseContext = ForbiddenTechManager.Instance.GetShowcaseSectionContext(storage.LastTriggerArgs as InventoryItem);
        // All visits share the context.
        storage.SetState(MySectionId, ForbiddenTechShowcaseContext.ForbiddenTech);
        return ForbiddenTechShowcaseContext;
    }
}
