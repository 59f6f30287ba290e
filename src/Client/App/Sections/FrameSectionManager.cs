using System;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Client.Sections;

/// <summary>
/// Asked for sections in a frame beside the main one. There are none: it refuses all, so callers open the whole section, and nobody
/// who listens here is ever told anything.
/// </summary>
public class FrameSectionManager
{
    public event EnterSectionDelegateSignature OnEnterFrameSection { add { } remove { } }
    public event LeaveSectionDelegateSignature OnLeaveFrameSection { add { } remove { } }
    public event SectionChangeCompletedSignature OnSectionChangeCompleted { add { } remove { } }
    public event Action OnSideFrameClosed { add { } remove { } }

    public SectionID CurrentSection => SectionID.AppInit;

    public bool TriggerFrameSectionChange(SectionID sectionID, object args) => false;

    public bool TriggerCloseFrameSection() => false;
}
