namespace Vantro.Client.Sections;

/// <summary>Asked for sections in a frame at the side. There are none, so it refuses all, and callers open the whole section.</summary>
public class FrameSectionManager
{
    public SectionID CurrentSection => SectionID.AppInit;

    public bool TriggerFrameSectionChange(SectionID sectionID, object args) => false;

    public bool TriggerCloseFrameSection() => false;
}
