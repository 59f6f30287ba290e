namespace Vantro.Client.Sections;

/// <summary>Holds a routine while a section change is in progress.</summary>
public class WaitForSectionChange(SectionManager sectionManager) : IWait
{
    public bool KeepWaiting => sectionManager.IsSectionChangeInProgress;
}
