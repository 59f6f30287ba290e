using static Vantro.Client.Sections.SectionDirectorBase;

namespace Vantro.Client.Tools;

/// <summary>A section that has a director, and how far it is loaded.</summary>
public sealed class DebugSection(SectionID id)
{
    public State State;
    public MemorySetting Memory;
    public bool WasUnloadedLast;

    public SectionID Id => id;
}
